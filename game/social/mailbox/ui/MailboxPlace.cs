/*
 * Builds the scene above the list of letters and keeps four letters drifting across it. Create
 * puts the parts together, Show sets the mailbox, letters and parcels by what the panel has
 * counted, and Sail moves the letters on enabling and whenever _pace is due. Their positions come
 * from the clock and not from the last step, so a missed update makes no letter fall behind.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>Where the letters arrive: the mailbox on its hill, a parcel beside it for each gift that waits, and letters that sail past.</summary>
internal sealed class MailboxPlace : Component
{
    /// <summary>
    /// The panel lets its sheet begin at this height and places the claim button by it, so a change
    /// here moves them too.
    /// </summary>
    public const float Height = 361;

    /// <summary>Behind the sheet's round corners.</summary>
    private const float BelowSheet = 30;

    private const double SecondsToSail = 9;
    private const string Full = "things/mailbox/mailbox";

    /// <summary>Without their dark edge: they lie in the grass.</summary>
    private const string Toys = "things/items/";

    /// <summary>
    /// Show takes these from the front, so this is the order in which parcels appear. X counts from
    /// the middle and Foot from the bottom.
    /// </summary>
    private static readonly (string Picture, float X, float Foot, float Size)[] Parcels =
    [
        ("gift", 82, 27, 80), ("gift-blue", -156, 38, 96), ("gift-green", 155, 38, 98), ("gift", -225, 27, 80), ("gift-violet", -84, 30, 74), ("gift-violet", 228, 29, 78),
    ];

    private readonly SceneObject[] _parcels = [.. Parcels.Select(static parcel => new SceneObject("Parcel")
    {
        new SceneObject("Shadow", new Drawing(static (painter, bounds) => painter.Cached("Parcel's shadow", bounds, DrawShadow)) { CatchesPointer = false })
            .Size(parcel.Size * 1.3f, parcel.Size * 0.26f).At(Anchor.Bottom, 0, -parcel.Size * 0.05f),
        Look.Icon(Toys + parcel.Picture, parcel.Size).At(Anchor.Bottom),
    }.Size(parcel.Size, parcel.Size).At(Anchor.Bottom, parcel.X, parcel.Foot - (parcel.Size * 0.07f)))];

    private readonly SceneObject[] _letters = [.. Enumerable.Range(0, 4).Select(static index =>
        Look.Icon(index % 2 == 0 ? "love letter" : "letter", 74 - (8 * index), "Letter").At(Anchor.Bottom))];
    private readonly StandingPicture _mailbox = new() { Id = Full, CatchesPointer = false };
    private Pace _pace = new(20);

    public SceneObject Create()
    {
        // What is added later lies in front, so the letters pass behind the lamp, the mailbox and
        // the parcels.
        var place = new SceneObject("Place", this) { PaintedLand.Village.Place().Fill(0, 0, 0, -BelowSheet) };
        foreach (var letter in _letters)
            place.Add(letter);
        place.Add(StreetLamp.Create().At(Anchor.Bottom, 206, 56));
        place.Add(new SceneObject("Mailbox", _mailbox).Size(194, 240).At(Anchor.Bottom, 0, 40));
        foreach (var parcel in _parcels)
            place.Add(parcel);
        return place.FillTop(Height);
    }

    /// <param name="hasLetters">Without any the flag is down, and none are on their way.</param>
    public void Show(bool hasLetters, int gifts)
    {
        _mailbox.Id = hasLetters ? Full : "things/mailbox/mailbox-empty";
        foreach (var letter in _letters)
            letter.SetActive(hasLetters);
        // Two gifts show the first two parcels, and beyond six gifts there are still six parcels.
        foreach (var (index, parcel) in _parcels.Index())
            parcel.SetActive(index < gifts);
    }

    private static void DrawShadow(SKCanvas canvas, SKSize size)
    {
        // The canvas is flattened first, so the circle below comes out as an ellipse that fills
        // the bounds. At 104 by 20.8 the scale is 0.2, and the radius of 52 becomes 10.4 in
        // height.
        canvas.Scale(1, size.Height / size.Width);
        var middle = new SKPoint(size.Width / 2, size.Width / 2);
        using var shadow = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(middle, size.Width / 2,
                [new SKColor(10, 30, 50, 0x90), new SKColor(10, 30, 50, 0x60), new SKColor(10, 30, 50, 0)], [0, 0.5f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawCircle(middle, size.Width / 2, shadow);
    }

    protected override void OnEnable() => Sail();

    protected override void OnUpdate()
    {
        if (_pace.IsDue())
            Sail();
    }

    /// <summary>From the right to the left, up and down on the wind.</summary>
    private void Sail()
    {
        for (var i = 0; i < _letters.Length; i++)
        {
            // Share of the crossing, from 0 to just under 1, with the letters 0.27 apart. At 4.5
            // seconds letter 0 is at 0.5 and so at x = 0, while letter 3 is at 1.31, which wraps
            // to 0.31 and x = 167.
            var way = (float)(((Time.UnscaledNow / SecondsToSail) + (i * 0.27)) % 1);
            var wind = MathF.Sin((way * 3 * MathF.PI) + i);
            _letters[i].Box.Position = new System.Numerics.Vector2(440 - (way * 880), 150 + (26 * (i % 3)) + (16 * wind));
            _letters[i].Box.Rotation = 10 * wind;
        }
    }
}
