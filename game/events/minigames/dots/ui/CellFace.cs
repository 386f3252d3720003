using SkiaSharp;

namespace Tarvello.MiniGames;

/// <summary>A cell with the face that it makes now. Who laughs, shines.</summary>
internal sealed class CellFace(string kind, SKColor light) : Graphic
{
    public const string Awake = "awake";
    public const string Blinking = "blink";
    public const string Laughing = "laugh";
    public const string Asleep = "asleep";

    private const float Glow = 76;

    private CellPicture _picture = Find(kind, Awake);

    public string Mood
    {
        get;
        set
        {
            if (Set(ref field, value))
                _picture = Find(kind, value);
        }
    } = Awake;

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (Mood == Laughing)
            painter.Spark(SKRect.Create(bounds.MidX - Glow, bounds.MidY - Glow, Glow * 2, Glow * 2), light.WithAlpha(0x60));
        _picture.Draw(painter, bounds.MidX, bounds.MidY);
    }

    /// <summary>Not everything that lies on a board has a face.</summary>
    private static CellPicture Find(string kind, string mood)
    {
        var thing = CellPicture.Of(kind);
        return thing.Place.IsEmpty ? CellPicture.Of($"{kind}-{mood}") : thing;
    }
}
