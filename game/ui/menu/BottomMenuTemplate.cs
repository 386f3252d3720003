namespace Tarvello;

internal static class BottomMenuTemplate
{
    private const int ButtonsInRow = 7;

    public static SceneObject Create()
    {
        var menu = new BottomMenuBehaviour { _mainCanvas = new Canvas(), _canvasGroup = new CanvasGroup(), _menuMoreCnvGroup = new CanvasGroup(), _moreButtonCnvGroup = new CanvasGroup() };
        var more = Button("More", "MENU_MORE", "more", menu.ShowHideMenuMore);
        more.Add(menu._moreButtonCnvGroup);
        var less = Button("Less", "MENU_LESS", "more", menu.ShowHideMenuMore);
        // A plus that is turned closes.
        less.Find("Icon")!.Box.Rotation = 45;
        menu._menuMoreCnvGroup.Enable(false);
        return new SceneObject("Menu", menu._mainCanvas, menu._canvasGroup, menu)
        {
            new SceneObject("Row", new Panel(Look.Menu), new Row { CrossAlign = Align.Stretch, Padding = new Padding(3, 6) })
            {
                Button("World", "MENU_WORLD", "world", menu.ShowWorld, PopAbleType.IncomeObjects),
                Button("Research", "MENU_RESEARCH", "researches", menu.ShowResearches, PopAbleType.Researches),
                Button("Quests", "MENU_QUESTS", "quests", menu.ShowQuests, PopAbleType.Quests),
                Button("Eons", "MENU_EONS", "eons", menu.ShowAges, PopAbleType.Age),
                Button("Species", "MENU_SPECIES", "species", menu.ShowSpecies, PopAbleType.Species),
                Button("Big Bang", "MENU_BIG_BANG", "big bang", menu.ShowBigBang, PopAbleType.BigBang),
                more,
            }.Fill(),
            new SceneObject("More Panel", menu._menuMoreCnvGroup)
            {
                // A tap beside the panel folds it, and does no more.
                new SceneObject("Beside", new HitArea(), new Button(menu.ShowHideMenuMore)).Fill(-Look.BeyondTheColumn, -Screen.DesignSize.Y, -Look.BeyondTheColumn, Look.MenuHeight),
                new SceneObject("Panel", new Panel(Look.Window), new Grid { Columns = 4, CellSize = new(162, 92), Spacing = new(6), Padding = new Padding(14) })
                {
                    Button("Daily Tasks", "MENU_DAILY_TASKS", "daily tasks", menu.OnClickShowDailyTasks),
                    Button("Chat", "MENU_CHAT", "chat", menu.ShowChat),
                    Button("Friends", "MENU_FRIENDS", "friends", menu.OnClickFriends),
                    Button("Statistics", "MENU_STATISTICS", "statistics", menu.ShowStatistics),
                    Button("Heaven", "MENU_HEAVEN", "heaven", menu.OnClickShowHeaven),
                    Button("Events", "MENU_EVENTS", "events", menu.OnClickShowEvents),
                    Button("Mailbox", "MENU_MAILBOX", "mailbox", menu.OnClickShowMailbox),
                    Button("Leaderboard", "MENU_LEADERBOARD", "leaderboard", menu.OnClickedLeaderboard),
                }.Size(694, 218).At(Anchor.BottomRight, -13, Look.MenuHeight + 10),
                InLastPlace(less),
            }.Fill(),
        }.FillBottom(Look.MenuHeight);
    }

    private static SceneObject Button(string name, string tag, string picture, Action onClick, PopAbleType? screen = null)
    {
        var icon = Look.Icon(picture, 46).At(Anchor.Top, 0, -7);
        icon.PivotAt(0.5f, 0.5f);
        var label = new Label("", Look.Tiny with { Size = 16 }) { Color = Look.Lilac };
        var button = new SceneObject(name, new Panel(new PanelStyle()), new Button(onClick), new LayoutElement { Flexible = 1 })
        {
            icon,
            new SceneObject("Text", label, new TranslatorBehaviour(tag)).FillBottom(24, 2),
        };
        if (screen is not { } shown)
            return button;
        button.Add(new MenuButton(shown, icon, label));
        foreach (var (_, badge) in Features.All.SelectMany(static feature => feature.Badges).Where(entry => entry.Screen == shown))
            button.Add(badge().Create().At(Anchor.Top, 28, 6));
        return button;
    }

    /// <summary>Where the row ends, in place of the button that opened the panel.</summary>
    private static SceneObject InLastPlace(SceneObject button)
    {
        button.Fill(0, 6, 3, 6);
        button.Box.AnchorMin = button.Box.AnchorMin with { X = (ButtonsInRow - 1f) / ButtonsInRow };
        return button;
    }
}
