using System.Numerics;

namespace Tarvello;

/// <summary>The table is laid, and nothing is on it but two crumbs. An ant leaves with the last cookie.</summary>
internal sealed class EmptyTable : Component
{
    private const double SecondsToCross = 26;
    private const float Reach = 290;

    private readonly SceneObject _thief = QuietPlace.Thing("Thief", "things/quiet/thief", 0, 0);
    private Pace _pace = new(8);

    /// <summary>On the whole picture.</summary>
    public Vector2 Thief => _thief.Box.WorldCenter;

    public SceneObject Create() => new SceneObject("No Food", this)
    {
        Look.Translated("GLUTTONY_NO_FOOD", Look.Body with { Size = 21, Align = TextAlign.Center, MaxLines = 2 }).FillTop(58, 6, 60, 60),
        QuietPlace.Thing("Table", "things/quiet/table", 0, 26),
        _thief,
    };

    protected override void OnUpdate()
    {
        if (!_pace.IsDue())
            return;
        // Along the front edge, from the plate to its own supper.
        var way = (float)(Time.UnscaledNow / SecondsToCross % 1);
        _thief.Box.Position = new Vector2(Reach * ((2 * way) - 1), 52 + (2 * MathF.Abs(MathF.Sin((float)Time.UnscaledNow * 6))));
    }
}
