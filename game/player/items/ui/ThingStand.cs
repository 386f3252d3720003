using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The little violet stand: what stands on it explains itself when it is tapped, and what has none is a price. Under the pointer it turns
/// gold and the thing rises; pressed, it gives way like a button.
/// </summary>
internal sealed class ThingStand : Component
{
    private const float Width = 0.86f;
    private const float Height = 0.23f;
    private const float Side = 0.075f;

    /// <summary>Of the thing's size by which it rises.</summary>
    private const float Rise = 0.07f;
    private const float SecondsToRise = 0.12f;

    private static readonly SKColor[] Violet = [SKColor.Parse("#7A58E6"), SKColor.Parse("#A487FF"), SKColor.Parse("#CDBCFF"), SKColor.Parse("#3D2899")];
    private static readonly SKColor[] Golden = [SKColor.Parse("#FFD36A"), SKColor.Parse("#FFF0B8"), SKColor.Parse("#FFFBE8"), SKColor.Parse("#A8641C")];

    private readonly Button _button;
    private readonly Drawing _stand;
    private readonly SceneObject _thing;
    private readonly float _size;
    private readonly bool _isPrize;
    private float _raised;

    private ThingStand(SceneObject thing, float size, Action explain, bool isPrize)
    {
        (_thing, _size, _isPrize) = (thing, size, isPrize);
        _button = new Button(explain) { PressedScale = 1 };
        _button.StateChanged += _ => _stand!.Redraw();
        _stand = new Drawing(Draw) { CatchesPointer = false };
    }

    private bool IsGolden => _isPrize || _button.State is ControlState.Hovered or ControlState.Pressed;

    private float SideHeight => _size * Width * Side;

    /// <summary>A square with the thing on its stand.</summary>
    /// <param name="thing">Stands on the lower edge of its box, such as a <see cref="StandingPicture"/>.</param>
    /// <param name="explain">Mostly <see cref="Item.ShowPopup()"/>.</param>
    /// <param name="isPrize">It comes on top of what is paid for, and always stands on gold.</param>
    public static SceneObject Create(string name, SceneObject thing, float size, Action explain, bool isPrize = false)
    {
        var stand = new ThingStand(thing, size, explain, isPrize);
        return new SceneObject(name, new HitArea(), stand._button, stand)
        {
            new SceneObject("Stand", stand._stand).Size(size * Width, (size * Width * Height) + stand.SideHeight).At(Anchor.Bottom),
            thing.Size(size, size).At(Anchor.Bottom, 0, stand.Foot),
        }.Size(size, size);
    }

    /// <summary>The thing's feet stand a little before the middle of the top.</summary>
    private float Foot => SideHeight + (_size * Width * Height * 0.36f);

    protected override void OnUpdate()
    {
        var aim = _button.State switch { ControlState.Hovered => 1f, ControlState.Pressed => -SideHeight / 2 / (_size * Rise), _ => 0 };
        if (_raised == aim)
            return;
        var step = (float)(Time.UnscaledDelta / SecondsToRise);
        _raised = Math.Abs(aim - _raised) <= step ? aim : _raised + (step * Math.Sign(aim - _raised));
        _thing.Box.Position = _thing.Box.Position with { Y = Foot + (_raised * _size * Rise) };
    }

    private void Draw(Painter painter, SKRect bounds) =>
        painter.Cached((nameof(ThingStand), IsGolden, _button.State == ControlState.Pressed), bounds, (canvas, size) => Paint(canvas, size, IsGolden, _button.State == ControlState.Pressed));

    /// <summary>For stands that are part of a larger picture.</summary>
    public static void Paint(SKCanvas canvas, SKSize size, bool isGolden = false, bool isPressed = false)
    {
        var colors = isGolden ? Golden : Violet;
        var side = size.Width * Side;
        var height = size.Height - side;
        var sunk = isPressed ? side / 2 : 0;
        using var paint = new SKPaint { IsAntialias = true, Color = colors[3] };
        canvas.DrawOval(new SKRect(0, side, size.Width, size.Height), paint);
        canvas.DrawRect(0, sunk + (height / 2), size.Width, side - sunk, paint);
        var top = new SKRect(0, sunk, size.Width, sunk + height);
        paint.Color = colors[2];
        canvas.DrawOval(top, paint);
        top.Inflate(-size.Width * 0.018f, -size.Width * 0.012f);
        using var shade = SKShader.CreateLinearGradient(new SKPoint(0, top.Top), new SKPoint(0, top.Bottom), [colors[0], colors[1]], SKShaderTileMode.Clamp);
        paint.Shader = shade;
        canvas.DrawOval(top, paint);
        // Where the thing takes the light away.
        paint.Shader = null;
        paint.Color = colors[3].WithAlpha(0x90);
        canvas.DrawOval(top.MidX, top.MidY, top.Width * 0.3f, top.Height * 0.3f, paint);
    }
}
