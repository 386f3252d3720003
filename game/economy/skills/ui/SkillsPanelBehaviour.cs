/*
 * Lists the levels that offer skills, begins at the first one without a choice, and lets the
 * player take the choices back with an item or for gems. Enabling runs Setup, which reads the
 * levels anew, while later skill changes run Refresh, which shows the same levels again. Both end
 * in SetupButtons, which decides between the hint and the reset buttons and notes in _wasAnyChosen
 * whether anything is chosen. Refresh compares that note with the present state to recognise a
 * reset, and then lets the visible rows go out one after another.
 */
using System.Globalization;
using SkiaSharp;

namespace Tarvello;

/// <summary>The skill tree: level by level the choices that were made, the open ones and those to come.</summary>
public sealed class SkillsPanelBehaviour : CharacterPopupContent
{
    private const float FootHeight = 92;
    private const float BetweenTwo = 0.06f;

    /// <summary>What somebody has to say about the first choice.</summary>
    internal readonly int _storyToDisplay = 13;

    internal readonly VirtualList _loopScroll = new()
    {
        Cell = SkillsPerLevelSlotBehaviour.Create, HeightOf = SkillsPerLevelSlotBehaviour.HeightOf, Padding = new Padding(0, 12, 0, 20),
    };

    private readonly SceneObject _hint = Look.Translated("SKILLS_HINT", Look.Body with { Size = 20, Align = TextAlign.Center, Color = Look.Lilac, MaxLines = 2 }, "Hint");
    private readonly SceneObject _reset;
    private readonly SceneObject _resetForGems;
    private readonly Label _resetItems = new("", Look.ButtonText) { FitsWidth = true };
    private readonly Label _resetPrice = new("", Look.ButtonText) { FitsWidth = true };
    /// <summary>
    /// Levels in ascending order, boxed because the list takes objects; the rows cast each entry
    /// back to int.
    /// </summary>
    private List<object> _numbers = [];
    /// <summary>
    /// The state when SetupButtons last ran. Refresh has to read it before calling SetupButtons,
    /// which overwrites it.
    /// </summary>
    private bool _wasAnyChosen;

    /// <summary>
    /// The buttons are made here because a field initializer can't refer to the instance's own
    /// reset methods and labels.
    /// </summary>
    public SkillsPanelBehaviour()
    {
        _reset = ResetButton("Reset", Look.Orange, "skill reset", _resetItems, ResetSkillTree);
        _resetForGems = ResetButton("Reset for Gems", Look.Purple, "gems", _resetPrice, ResetSkillTreeForGems);
        // It has the same flexible share as the buttons, but is never shown beside them:
        // SetupButtons hides it once anything is chosen.
        _hint.Add(new LayoutElement { Flexible = 1 });
    }

    public static SceneObject Create()
    {
        var panel = new SkillsPanelBehaviour();
        return new SceneObject("Skills", panel)
        {
            new SceneObject("Wall", new Drawing(static (painter, bounds) => painter.Cached("Skills' wall", bounds, DrawWall))).Fill(),
            new SceneObject("Shine", new Mask()) { new ListLight(panel._loopScroll).Create() }.Fill(0, 0, 0, FootHeight),
            Look.List("Levels", panel._loopScroll).Fill(0, 0, 0, FootHeight),
            new SceneObject("Foot", new Panel(Look.Menu), new Row { Spacing = 14, Padding = new Padding(16, 12, 16, 12), CrossAlign = Align.Stretch })
            {
                panel._hint, panel._reset, panel._resetForGems,
            }.FillBottom(FootHeight),
        };
    }

    public override void Enable(bool enable)
    {
        base.Enable(enable);
        if (enable)
            Setup();
    }

    /// <summary>
    /// Needs one reset item. A missing item template is logged and ends the attempt, and the
    /// player's choices are touched only after a yes in the popup.
    /// </summary>
    public void ResetSkillTree()
    {
        if (GameManager.Items.GetItem(GameManager.Config.IdOfitemThatResetsSkillTree) is not { } item)
        {
            Log.Error("Can't get reset item template");
            return;
        }

        if (ItemExtensions.IsEnough(item, 1, true))
            Ask("ARE_YOU_SURE_SKILLS_RESET", GameManager.Player.ResetActiveSkills);
    }

    public void ResetSkillTreeForGems()
    {
        // The price is checked before the question, so a player with too few gems isn't asked to
        // confirm.
        if (GameManager.Pocket.Premium.IsEnoughWithAlert(GameManager.Player.GemsSkillTreeResetCost()))
            Ask("ARE_YOU_SURE_SKILLS_RESET_BY_GEMS", GameManager.Player.ResetActiveSkillsByGems);
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnSkillsStateChanged, Refresh);
        // The inventory changes only the number of reset items, so the buttons are set up again
        // and the rows are left alone.
        Listen(EventManager.InventoryStateChanged, SetupButtons);
        GameManager.StoryLine.DisplayManuallyTheStory(_storyToDisplay);
    }

    /// <summary>
    /// The amount label comes from the caller, which keeps it in a field so that SetupButtons can
    /// change its text later.
    /// </summary>
    private static SceneObject ResetButton(string name, ControlLook look, string picture, Label amount, Action onClick) =>
        new(name, new Panel(look.Normal), new Button(onClick) { Look = look }, new LayoutElement { Flexible = 1 },
            new Row { Spacing = 9, Align = Align.Center, CrossAlign = Align.Stretch, Padding = new Padding(8, 0, 8, 6) })
        {
            new SceneObject("Text", new Label("", Look.ButtonText) { FitsWidth = true }, new TranslatorBehaviour("BUTTON_RESET")),
            new SceneObject("Icon") { Look.Icon(picture, 36).At(Anchor.Center) }.Size(36, 0),
            new SceneObject("Amount", amount),
        };

    /// <summary>
    /// A no closes the matter without calling reset.
    /// </summary>
    private static void Ask(string tag, Action reset) => GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isSure =>
    {
        if (isSure)
            reset();
    }, tag));

    /// <summary>Begins where a choice is open, or where the next one will be.</summary>
    private void Setup()
    {
        // The list holds only levels that offer skills, so an index in it is not a level: with
        // skills on levels 5, 10 and 15, index 1 is level 10.
        _numbers = [.. Enumerable.Range(1, GameManager.Skills.GetHighestLevelWhereSkillAvaiable()).Where(GameManager.Skills.AreSkillsAvailableForLevel).Cast<object>()];
        _loopScroll.RefillFromStart(_numbers);
        var open = _numbers.FindIndex(static level => !GameManager.Player.IsSkillChosenOnLevel((int)level));
        // What follows is in view too, as far as there is room below it.
        _loopScroll.ScrollTo(Math.Min(open + 2, _numbers.Count - 1));
        // Comes second so that the open level has the last word. With the first open one at index
        // 3 of 10, the list is sent to 5 and then to 3; at index 9 both calls go to 9.
        _loopScroll.ScrollTo(open);
        SetupButtons();
    }

    private void Refresh()
    {
        _loopScroll.Replace(_numbers);
        var isAnyChosen = GameManager.Player.ActiveSkills is { Count: > 0 };
        // Something was chosen before and nothing is now, so this change was a reset and not a new
        // choice.
        if (_wasAnyChosen && !isAnyChosen)
        {
            // The cell with the highest key starts at once and each one before it waits 0.06
            // longer: 0, 0.06, 0.12 and so on.
            foreach (var (place, cell) in _loopScroll.Cells.OrderByDescending(static cell => cell.Key).Index())
                cell.Value.Get<SkillsPerLevelSlotBehaviour>()?.GoOut(place * BetweenTwo);
        }

        SetupButtons();
    }

    /// <summary>Boards of dark wood.</summary>
    private static void DrawWall(SKCanvas canvas, SKSize size)
    {
        // The fixed seed makes each painting give the same boards. An added or moved call to
        // chance shifts all the numbers after it and so changes the wall.
        var chance = new Random(9);
        using var paint = new SKPaint { IsAntialias = true };
        for (var x = 0f; x < size.Width;)
        {
            // Boards are 68 to just under 120 wide, and the last one may reach beyond the right
            // edge.
            var width = 68 + (chance.NextSingle() * 52);
            var wood = Shades.Mixed(SKColor.Parse("#2C2070"), SKColor.Parse("#241A60"), chance.NextSingle());
            paint.Color = wood;
            canvas.DrawRect(x, 0, width, size.Height, paint);
            paint.Color = SKColor.Parse("#140C44").WithAlpha(0x70);
            // One stroke for each begun 150 of height: 600 gives 4, 601 gives 5. They begin at
            // least 8 inside the board's edges.
            for (var i = 0; i < size.Height / 150; i++)
                canvas.DrawRoundRect(x + 8 + (chance.NextSingle() * (width - 16)), chance.NextSingle() * size.Height, 1.6f, 30 + (chance.NextSingle() * 60), 1, 1, paint);
            paint.Color = SKColor.Parse("#130B40");
            canvas.DrawRect(x + width - 3, 0, 3, size.Height, paint);
            paint.Color = SKColors.White.WithAlpha(0x0C);
            canvas.DrawRect(x + width, 0, 2, size.Height, paint);
            x += width;
        }
    }

    private void SetupButtons()
    {
        // Before the first choice there is nothing to take back.
        var isAnyChosen = GameManager.Player.ActiveSkills is { Count: > 0 };
        _wasAnyChosen = isAnyChosen;
        _hint.SetActive(!isAnyChosen);
        // They are paid with what the player has, so a button with a 0 would look free.
        var resets = GameManager.Player.GetInventory().GetAmount(GameManager.Config.IdOfitemThatResetsSkillTree);
        // Without a reset item only the gem button remains. That one stays whatever the player
        // owns, since its click checks the price.
        _reset.SetActive(isAnyChosen && resets >= 1);
        _resetForGems.SetActive(isAnyChosen);
        _resetItems.Text = resets.ToString("0", CultureInfo.InvariantCulture);
        _resetPrice.Text = StringFormat.FormatPremiumCurrency(GameManager.Player.GemsSkillTreeResetCost());
    }
}
