/*
 * Builds and runs a guild event's craft page: a sky with the event log or a message above, and an
 * earth panel below with two tabs and a list of recipes. Create makes the tree and Setup fills it
 * for one event. A tab's choice goes through Turn, which sets _isShowingLeaderCrafts, the field by
 * which Shown picks the recipes to list. Every refill ends in PlaceEarth, which moves the earth's
 * upper edge by whether the log has lines.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>Where the guild's ants work: their harvest above the ground, and the recipes in their tunnels.</summary>
public sealed class GuildCraftEventContent : CraftsContent
{
    private const int ForEverybody = 1;
    private const int ForTheLeader = 2;

    /// <summary>Where the grass grows, with a log above it and without.</summary>
    private const float Meadow = 564;
    /// <summary>
    /// Serves twice: as the earth's upper inset while the log is empty, and as the height of the
    /// message that fills that space.
    /// </summary>
    private const float NearMeadow = 292;
    private const float AboveRecipes = 112;
    private const float QueenHeight = 336;

    /// <summary>
    /// CellHeight must be the height that a row is built for; OnUpdate multiplies the same number
    /// to find the room left below the rows.
    /// </summary>
    internal readonly VirtualList _scrollRect = new() { Cell = TunnelCraftSlotBehaviour.Create, CellHeight = TunnelCraftSlotBehaviour.Height, Padding = new Padding(0, 8, 0, 24) };

    private readonly TabMenu _tabs = new();
    private readonly EventLogComponent _log = new();
    private readonly SceneObject _earth;
    private readonly SceneObject _nobody;
    private readonly Label _why = new("", Look.Body with { Size = 20, Align = TextAlign.Center, Outline = 3, MaxLines = 3 });
    private readonly SceneObject _guilds;

    /// <summary>Where the recipes leave room for her.</summary>
    private readonly SceneObject _queen = QuietPlace.AntQueen().FillBottom(QueenHeight).Hidden();
    private bool _isShowingLeaderCrafts;

    private GuildCraftEventContent()
    {
        _additionalComponents = [_log];
        _guilds = new SceneObject("Guilds", new ButtonLoader("CHAT_FIND_GUILD", ButtonColor.Green, GuildsButtonBehaviour.OpenCorrectGuildPopup)).Size(250, 58).At(Anchor.Top, 92, -212);
        _nobody = new SceneObject("Nobody Yet") { Ant.Create(170).At(Anchor.TopLeft, 30, -180), new SceneObject("Why", _why).FillTop(84, 122, 214, 30), _guilds }.FillTop(NearMeadow);
        _earth = new SceneObject("Earth", new Panel(SKColor.Parse("#1C1250")))
        {
            new SceneObject("Soil", new Picture("things/leafcutters/soil") { CatchesPointer = false, KeepsAspect = false }).FillTop(720),
            Look.Tabs("Tabs", _tabs, (ForEverybody, "EVENT_CRAFTS_FOR_EVERYBODY", 0), (ForTheLeader, "EVENT_CRAFTS_FOR_LEADER", 0)).FillTop(58, 48, 20, 20),
            _queen,
            Look.List("Recipes", _scrollRect).Fill(0, AboveRecipes, 0, 0),
            new SceneObject("Grass", new Picture("things/leafcutters/turf") { CatchesPointer = false, KeepsAspect = false }).FillTop(96, -34),
        };
    }

    /// <summary>
    /// Null while the event or its crafts are missing; OnUpdate then counts zero rows.
    /// </summary>
    protected override IReadOnlyList<EventCraft>? Shown => _isShowingLeaderCrafts ? Event?.Crafts?.GuildLeaderCrafts : Event?.Crafts?.GuildAndNormalCrafts;

    private protected override VirtualList List => _scrollRect;

    public static SceneObject Create()
    {
        var content = new GuildCraftEventContent();
        return new SceneObject("Leafcutters", content)
        {
            new SceneObject("Sky", new Panel(SKColor.Parse("#1D1158"))) { new SceneObject("Meadow", new Picture("things/leafcutters/meadow") { CatchesPointer = false, KeepsAspect = false }).FillBottom(580) }.FillTop(Meadow + 16),
            content._nobody, content._log.Create(), content._earth,
        }.Fill();
    }

    public override void Setup(int eventId)
    {
        base.Setup(eventId);
        // The field isn't reset here, so another Setup keeps the tab that was chosen last.
        _tabs.Setup(id => Turn(id == ForTheLeader), _isShowingLeaderCrafts ? ForTheLeader : ForEverybody);
    }

    public void Refresh() => Refill(fromStart: false);

    public void OnClickLeaderCrafts() => Turn(true);

    public void OnClickMmeberCrafts() => Turn(false);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnEventLogReceived, _ =>
        {
            // The log itself sleeps as long as it is empty.
            if (_log.HasLines)
                return;
            // The first line wakes the log. Its Setup has to come before PlaceEarth, which reads
            // HasLines.
            _log.Setup(EventId);
            PlaceEarth();
        });
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        // She shows only where the rows leave her whole height. With an earth of 1000, three rows
        // leave 1000 - 112 - 480 = 408 and she is there; four leave 248, less than 336, and she is
        // gone.
        _queen.SetActive(_earth.Box.Height - AboveRecipes - ((Shown?.Count ?? 0) * TunnelCraftSlotBehaviour.Height) >= QueenHeight);
    }

    protected override void Refill(bool fromStart)
    {
        base.Refill(fromStart);
        PlaceEarth();
    }

    private void Turn(bool isForLeader)
    {
        // Set before Refill, because Shown reads it to choose the list.
        _isShowingLeaderCrafts = isForLeader;
        _tabs.SetCurrentId(isForLeader ? ForTheLeader : ForEverybody);
        Refill(fromStart: true);
    }

    /// <summary>Without a harvest the tunnels lie higher, and somebody says why.</summary>
    private void PlaceEarth()
    {
        var isInGuild = GameManager.Backend.Guilds.IsInGuild;
        _log.SceneObject.SetActive(_log.HasLines);
        _nobody.SetActive(!_log.HasLines);
        // The button lies inside _nobody, so it is seen only without a guild and without log
        // lines.
        _guilds.SetActive(!isInGuild);
        _why.Text = GameManager.Language.Get(isInGuild ? "EVENT_LEAFCUTTERS_NOBODY_YET" : "EVENT_LEAFCUTTERS_ALONE");
        // An empty log lifts the edge from 564 to 292, which gives the recipes 272 more.
        _earth.Fill(0, _log.HasLines ? Meadow : NearMeadow, 0, 0);
    }
}
