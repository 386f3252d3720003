using System.Numerics;
using SkiaSharp;

namespace Tarvello.MiniGames;

/// <summary>An animal made of cells: a skin that is filled with them, and arms that are chains. Its middle is zero, y grows downwards.</summary>
internal sealed record CellAnimal
{
    private const float Row = 60;
    private const float Column = 74;
    private const float Rim = 34;
    private const float Step = 5;

    private static readonly List<CellAnimal> All = GameContent.List<CellAnimal>("dots/animals");

    public string Name { get; init; } = "";

    /// <summary>As in SVG.</summary>
    public string Skin { get; init; } = "";

    public List<Arm> Arms { get; init; } = [];

    public SKPath Outline => field ??= SKPath.ParseSvgPathData(Skin);

    /// <summary>Its cells, the arms' first.</summary>
    public List<Member> Members => field ??=
    [
        .. Arms.SelectMany(static arm => arm.Points.Select((point, index) => new Member(new Vector2(point[0], point[1]), arm.Colour, index, 0.86f - (0.03f * index)))),
        .. FillSkin(),
    ];

    /// <summary>Halfway between its highest and its lowest cell.</summary>
    public float Middle => (Math.Min(Outline.Bounds.Top, Members.Min(static member => member.Place.Y)) + Members.Max(static member => member.Place.Y)) / 2;

    /// <summary>Each level makes the next one.</summary>
    public static CellAnimal OfLevel(int number) => All[(number - 1) % All.Count];

    private IEnumerable<Member> FillSkin()
    {
        var colour = 0;
        var bounds = Outline.Bounds;
        for (var y = bounds.Top + Rim + 14; y < bounds.Bottom - (Rim / 2); y += Row)
        {
            var inside = Enumerable.Range(0, (int)(bounds.Width / Step)).Select(step => bounds.Left + (step * Step))
                .Where(x => Outline.Contains(x, y) && Outline.Contains(x, y - (Rim / 2))).ToList();
            if (inside.Count * Step < 2 * Rim)
                continue;
            var (left, right) = (inside[0] + Rim, inside[^1] - Rim);
            var count = (int)((right - left) / Column) + 1;
            // Neighbours differ, also those of the next row.
            colour += 2;
            for (var i = 0; i < count; i++)
                yield return new Member(new Vector2(count == 1 ? (left + right) / 2 : left + ((right - left) * i / (count - 1)), y), (colour++ % Cells.Count) + 1, -1, 0.92f);
        }
    }

    public sealed record Arm(int Colour, List<float[]> Points);

    /// <param name="Link">Its number along the arm; below 0 it belongs to the body.</param>
    public readonly record struct Member(Vector2 Place, int Colour, int Link, float Size);
}
