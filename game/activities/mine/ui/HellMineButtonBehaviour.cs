using SkiaSharp;

namespace Tarvello;

/// <summary>The way into the mine, on a cloud of its own. Its plate says when it closes or opens, or which level it takes.</summary>
public sealed class HellMineButtonBehaviour : Component
{
    private const double REFRESH_TIME = 0.5;
    private const int LastHours = 7200;

    private static readonly SKColor Red = new(255, 0, 0);

    internal readonly Label _plateText = new("", Look.Heading with { Size = 20, Align = TextAlign.Center }) { FitsWidth = true };

    private readonly Picture _cloud = new("things/sky/cloud-1") { CatchesPointer = false };
    private readonly StandingPicture _entrance = new() { Id = "things/mine/entrance" };
    private double _sinceRefresh;

    private static HellMine Mine => GameManager.Backend.HellMine;

    private static int RequiredLevel => GameManager.Backend.NetworkConfiguration.HellMineUnlockLevel;

    public static SceneObject Create()
    {
        var button = new HellMineButtonBehaviour();
        return new SceneObject("Hell Mine", button)
        {
            new SceneObject("Cloud", button._cloud).Size(294, 130).At(Anchor.Bottom, 0, 14),
            new SceneObject("Entrance", button._entrance, new Button(button.OnClickGoToHellMine)).Size(204, 140).At(Anchor.Bottom, 0, 84),
            Look.Translated("MENU_MINE", Look.Title with { Size = 26 }, "Name").Size(260, 40).At(Anchor.Bottom, 0, 44),
            new SceneObject("Plate", new Panel(Look.Hollow with { Fill = SKColor.Parse("#3B1E63"), Corners = 16 }) { CatchesPointer = false }, new Row { FitsContent = true, Padding = new Padding(16, 0), CrossAlign = Align.Stretch })
            {
                new SceneObject("Text", button._plateText),
            }.Size(0, 32).At(Anchor.Bottom, 0, 8),
        }.Size(294, 240);
    }

    public void OnClickGoToHellMine()
    {
        if (!Mine.IsMinLevelMet)
            AlertManager.Show("REQUAIRED_LEVEL", RequiredLevel);
        else if (Mine.IsOpened)
            Screens.Open(PopAbleType.HellMinePopup);
        else
            AlertManager.Show("HELL_MINE_IS_CLOSED_NOTICE");
    }

    protected override void OnEnable()
    {
        Listen(GameMaster.Events.OnRequestFinished, Refresh);
        Refresh();
    }

    protected override void OnUpdate()
    {
        _sinceRefresh += Time.UnscaledDelta;
        if (_sinceRefresh >= REFRESH_TIME)
            Refresh();
    }

    private void Refresh()
    {
        if (GameManager.PlayerOrNone == null)
            return;
        _sinceRefresh = 0;
        var isOpen = Mine is { IsMinLevelMet: true, IsOpened: true };
        var seconds = isOpen ? Mine.SecondsLeftToClose : Mine.SecondsLeftToStartNew;
        _entrance.IsShape = !Mine.IsMinLevelMet;
        _cloud.IsGrey = !Mine.IsMinLevelMet;
        _plateText.Text = !Mine.IsMinLevelMet ? GameManager.Language.Get("MINE_LEVEL", RequiredLevel)
            : isOpen ? $"{IconStringGetter.GetIcon(TextIcon.Clock)} {StringFormatter.TimeWithSymbols(seconds)}"
            : GameManager.Language.Get("MINE_OPENS_IN", StringFormatter.TimeWithSymbols(seconds));
        _plateText.Color = isOpen && seconds < LastHours ? Red : SKColors.White;
    }
}
