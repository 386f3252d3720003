using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// Where a page has nothing to do, somebody makes the best of it: a painted place from edge to edge, a few words in its upper air, and
/// below them who is there. All distances are from the middle of its lower edge, upwards, so more height gives more sky.
/// </summary>
internal sealed class QuietPlace : Component
{
    private const float PlaceWidth = 800;
    private const float PlaceHeight = 900;

    /// <summary>The sheet's own violet, so that no line is seen where the sky begins.</summary>
    private const float Fade = 26;

    /// <summary>Below this height words and things share the room; above the other one both grow.</summary>
    private const float Low = 300;
    private const float High = 500;
    private const float Largest = 1.3f;

    private static readonly SKColor Sheet = SKColor.Parse("#2E1F68");
    private static readonly TextStyle Words = Look.Body with { Size = 22, Align = TextAlign.Center, Place = TextPlace.Top, Outline = 3, MaxLines = 3 };

    private readonly string _ground;
    private readonly Label _words = new("", Words);
    private readonly SceneObject _stage = new SceneObject("Stage").Size(0, 0).At(Anchor.Bottom).PivotAt(0.5f, 0);
    private readonly Drawing _sky;
    private float _height;

    private QuietPlace(string ground)
    {
        _ground = ground;
        _sky = new Drawing(DrawSky) { CatchesPointer = false };
    }

    /// <summary>What stands at its sides must be seen whole, so it grows no wider than the page.</summary>
    public bool IsWide { get; private init; }

    /// <param name="ground">One of the pictures in things/quiet.</param>
    /// <param name="tag">What the page says.</param>
    public static SceneObject Create(string name, string ground, string tag, params ReadOnlySpan<SceneObject> things)
    {
        var place = new QuietPlace(ground) { IsWide = ground == "lab" };
        foreach (var thing in things)
            place._stage.Add(thing);
        return new SceneObject(name, new Mask(), place)
        {
            new SceneObject("Sky", place._sky).Fill(),
            place._stage,
            new SceneObject("Text", place._words, new TranslatorBehaviour(tag)),
        };
    }

    /// <summary>A painted thing; x and up lead to its foot, or to its middle when it floats.</summary>
    public static SceneObject Thing(string name, string id, float x, float up, float scale = 1, params ReadOnlySpan<Component> motions)
    {
        var place = PaintedThing.PlaceOf(id);
        var size = 2 * new Vector2(Math.Max(-place.Left, place.Right), Math.Max(-place.Top, place.Bottom));
        var thing = new SceneObject(name, new PaintedThing { Id = id, CatchesPointer = false }).Size(size.X, size.Y).At(Anchor.Bottom).PivotAt(0.5f, 0.5f);
        (thing.Box.Position, thing.Box.Scale) = (new Vector2(x, up), new Vector2(scale));
        foreach (var motion in motions)
            thing.Add(motion);
        return thing;
    }

    protected override void OnEnable() => _height = 0;

    protected override void OnUpdate()
    {
        if (_height == Box.Height)
            return;
        _height = Box.Height;
        var isHigh = _height > High;
        _stage.Box.Scale = new Vector2(ScaleIn(Box.Width, _height));
        _words.Style = Words with { Size = isHigh ? 25 : 22 };
        _words.SceneObject.FillTop(90, isHigh ? 80 : _height < Low ? 8 : 28, 130, 130);
    }

    /// <summary>Who is there and the ground below them, which reaches from edge to edge.</summary>
    private float ScaleIn(float width, float height) => Math.Max(width / PlaceWidth, IsWide || height < High ? 0 : Math.Min(Largest, 1 + ((height - High) / 800)));

    private void DrawSky(Painter painter, SKRect bounds)
    {
        var scale = ScaleIn(bounds.Width, bounds.Height);
        var (width, height) = (PlaceWidth * scale, PlaceHeight * scale);
        painter.Picture(PictureStore.Current.Get("things/quiet/" + _ground, height * painter.Scale), SKRect.Create(bounds.MidX - (width / 2), bounds.Bottom - height, width, height));
        // Above the sky is the sheet.
        painter.Cached(nameof(QuietPlace), SKRect.Create(bounds.Left, Math.Max(bounds.Top, bounds.Bottom - height), bounds.Width, Fade), static (canvas, size) =>
        {
            using var violet = new SKPaint { Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height), [Sheet, Sheet.WithAlpha(0)], SKShaderTileMode.Clamp) };
            canvas.DrawRect(SKRect.Create(size), violet);
        });
    }
}
