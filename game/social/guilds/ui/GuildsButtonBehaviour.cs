namespace Tarvello;

/// <summary>The way to the player's guild, or to all guilds. Below the level that opens them it says which one that is.</summary>
public sealed class GuildsButtonBehaviour : Component
{
    private static GuildsButtonBehaviour? _instance;

    internal readonly SceneObject _minLevelInfoGo;
    internal readonly Label _minLevelInfoLabel = new("", Look.Body with { Align = TextAlign.Center, MaxLines = 1 });

    public GuildsButtonBehaviour() =>
        _minLevelInfoGo = new SceneObject("Level", new Panel(Look.Hollow) { CatchesPointer = false }) { new SceneObject("Text", _minLevelInfoLabel).Fill(12, 2, 12, 4) };

    public static GuildsButtonBehaviour? Instance => _instance is { IsDestroyed: false } button ? button : null;

    private static int UnlockLevel => GameManager.Backend.NetworkConfiguration.GuildsUnlockLevelV2;

    private static bool IsOpen => GameManager.Player.GetCurrentLevel() >= UnlockLevel;

    /// <param name="picture">What the player taps; the button gives it its sense.</param>
    public SceneObject Create(string name, SceneObject picture, float size) => new SceneObject(name, new HitArea(), new Button(OnClick), this)
    {
        picture, _minLevelInfoGo.Size(170, 36).At(Anchor.Bottom),
    }.Size(size, size);

    public static void OpenCorrectGuildPopup()
    {
        if (!IsOpen)
            AlertManager.Show("REQUAIRED_LEVEL", UnlockLevel);
        else if (GameManager.Backend.Guilds.IsInGuild)
            Screens.Open(PopAbleType.GuildPopup, GameManager.Backend.LoggedInUser!.GuildId);
        else
            Screens.Open(PopAbleType.GuildsListPopup);
    }

    public void OnClick() => OpenCorrectGuildPopup();

    public void SetupLabels()
    {
        _minLevelInfoGo.SetActive(!IsOpen);
        _minLevelInfoLabel.Text = GameManager.Language.Get("LEADERBOARDS_LEVEL", UnlockLevel);
    }

    public void Refresh() => SetupLabels();

    protected override void OnCreate() => _instance = this;

    protected override void OnEnable()
    {
        Listen(GameMaster.Events.OnRequestFinished, SetupLabels);
        SetupLabels();
    }
}
