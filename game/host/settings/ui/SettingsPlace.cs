/*
 * Builds the painted header of the settings page and keeps its four cogs turning. Create places
 * the cogs in the land and brings the hills in front; OnUpdate then turns them whenever the pace
 * says it is due. Cogs and _cogs are matched by position, so their order must stay the same.
 */
namespace Tarvello;

/// <summary>Behind the hills turn the wheels that keep the world going.</summary>
internal sealed class SettingsPlace : Component
{
    public const float Height = 196;

    /// <summary>Behind the sheet's round corners.</summary>
    private const float BelowSheet = 30;

    private const double SecondsPerTurn = 40;

    /// <summary>Teeth meet teeth, so the smaller ones turn faster, and the other way.</summary>
    private static readonly (string Picture, float Size, float X, float Y, float Speed, float Start)[] Cogs =
    [
        ("things/lands/cog-gold", 211, -232, 14, 1, 0), ("things/lands/cog-violet", 140, -76, 28, -1.5f, 8),
        ("things/lands/cog-gold", 211, 222, 10, 1, 8), ("things/lands/cog-violet", 140, 66, 24, -1.5f, 20),
    ];

    private readonly SceneObject[] _cogs = [.. Cogs.Select(static cog => new SceneObject("Cog", new Picture(cog.Picture) { CatchesPointer = false })
        .Size(cog.Size, cog.Size).At(Anchor.Bottom, cog.X, cog.Y).PivotAt(0.5f, 0.5f))];

    private Pace _turning = new(12);

    public SceneObject Create()
    {
        var land = PaintedLand.Works.Place().Fill(0, 0, 0, -BelowSheet);
        foreach (var cog in _cogs)
            land.Add(cog);
        // The cogs were added last and would cover the hills.
        land.Find("Hills")!.MakeLastSibling();
        return new SceneObject("Place", this) { land }.FillTop(Height);
    }

    protected override void OnEnable() => Turn();

    protected override void OnUpdate()
    {
        if (_turning.IsDue())
            Turn();
    }

    private void Turn()
    {
        // The angle comes from the clock and is not added up, so skipped updates cause no drift:
        // after 10 seconds a gold cog has turned 90 degrees and a violet one -135, each plus its
        // start.
        foreach (var (cog, shape) in _cogs.Zip(Cogs))
            cog.Box.Rotation = shape.Start + (float)(Time.UnscaledNow / SecondsPerTurn * 360 * shape.Speed % 360);
    }
}
