using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// A thing on its little violet stand: what has one explains itself when it is tapped, and what has none is a price. Under the pointer
/// the stand turns gold and the thing rises; pressed, it gives way like a button.
/// </summary>
internal sealed class ThingStand : Graphic
{
    // Of the whole height.
    private const float ThingSize = 0.92f;
    private const float StandWidth = 0.865f;
    private const float Rise = 0.065f;

    // Of the stand's width.
    private const float TopHeight = 0.23f;
    private const float Side = 0.075f;
    private const float ShadowBeyond = 0.055f;

    private const float SecondsToRise = 0.12f;
    private const float SecondsToSink = 0.06f;

    private static readonly SKColor Missing = SKColor.Parse("#6B5A94");
    private static readonly SKColor[] Violet = [SKColor.Parse("#7A58E6"), SKColor.Parse("#A487FF"), SKColor.Parse("#CDBCFF"), SKColor.Parse("#3D2899"), SKColor.Parse("#6B4AD6")];
    private static readonly SKColor[] Golden = [SKColor.Parse("#FFD36A"), SKColor.Parse("#FFF0B8"), SKColor.Parse("#FFFFFF"), SKColor.Parse("#C2741A"), SKColor.Parse("#F2AC3C")];

    private Button? _button;
    private string _id = "";
    private bool _isLacking;
    private bool _isGrey;

    /// <summary>1 is risen, -1 is pressed down.</summary>
    private float _height;

    /// <summary>Empty shows the stand alone.</summary>
    public string Id
    {
        get => _id;
        set => Set(ref _id, value);
    }

    /// <summary>The player has too little of it: it lies in the dark.</summary>
    public bool IsLacking
    {
        get => _isLacking;
        set => Set(ref _isLacking, value);
    }

    public bool IsGrey
    {
        get => _isGrey;
        set => Set(ref _isGrey, value);
    }

    /// <summary>The middle of its foot on the screen, how high it is and when it was: what opens then can come from there.</summary>
    public static (Vector2 Foot, float Size, double Time) LastTapped { get; private set; }

    /// <summary>It comes on top of what is paid for, and always stands on gold.</summary>
    public bool IsPrize { get; init; }

    private ControlState State => _button?.State ?? ControlState.Normal;

    private float Aim => State switch { ControlState.Hovered => 1, ControlState.Pressed => -1, _ => 0 };

    /// <param name="explain">Mostly <see cref="ItemExtensions.ShowPopup"/>.</param>
    public static SceneObject Create(string name, ThingStand stand, Action explain) => new(name, new Button(() =>
    {
        var box = stand.Box;
        LastTapped = (Vector2.Transform(new Vector2(box.Width / 2, 0), box.ToWorld), box.Height, Time.UnscaledNow);
        explain();
    }) { PressedScale = 1 }, stand);

    /// <summary>For stands that are part of a larger picture; its shadow reaches a little further.</summary>
    public static void Paint(SKCanvas canvas, SKRect place, bool isGolden = false, bool isPressed = false)
    {
        var colors = isGolden ? Golden : Violet;
        var (side, sunk) = (place.Width * Side, isPressed ? place.Width * Side / 2 : 0);
        var top = new SKRect(place.Left, place.Top + sunk, place.Right, place.Bottom - side + sunk);
        var foot = new SKRect(place.Left, place.Top + side, place.Right, place.Bottom);
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(0x12, 0x07, 0x2E, 0x80) };
        var shadow = foot;
        shadow.Inflate(place.Width * ShadowBeyond, place.Width * 0.02f);
        shadow.Offset(0, place.Width * 0.03f);
        canvas.DrawOval(shadow, paint);
        // Rounder where the light lies on it.
        using (var round = SKShader.CreateLinearGradient(new SKPoint(place.Left, 0), new SKPoint(place.Right, 0), [colors[3], colors[4], colors[3]], [0, 0.45f, 1], SKShaderTileMode.Clamp))
        {
            (paint.Shader, paint.Color) = (round, SKColors.Black);
            canvas.DrawOval(foot, paint);
            canvas.DrawRect(new SKRect(place.Left, top.MidY, place.Right, foot.MidY), paint);
        }

        paint.Shader = null;
        paint.Color = colors[2];
        canvas.DrawOval(top, paint);
        // Only its front edge is bright.
        var face = top;
        face.Bottom -= place.Width * 0.018f;
        using var shade = SKShader.CreateLinearGradient(new SKPoint(0, face.Top), new SKPoint(0, face.Bottom), [colors[0], colors[1]], SKShaderTileMode.Clamp);
        (paint.Shader, paint.Color) = (shade, SKColors.Black);
        canvas.DrawOval(face, paint);
        // Where the thing takes the light away.
        paint.Shader = null;
        paint.Color = new SKColor(0x2A, 0x14, 0x6E, 0x78);
        canvas.DrawOval(top.MidX, top.MidY, top.Width * 0.32f, top.Height * 0.31f, paint);
    }

    /// <summary>How high such a stand is.</summary>
    public static float HeightOf(float width) => width * (TopHeight + Side);

    protected override void OnEnable()
    {
        base.OnEnable();
        if (_button != null)
            return;
        _button = Get<Button>();
        _button?.StateChanged += _ => MarkDirty();
    }

    protected override void OnUpdate()
    {
        var aim = Aim;
        if (_height == aim)
            return;
        var step = (float)(Time.UnscaledDelta / (aim < 0 ? SecondsToSink : SecondsToRise));
        _height = Math.Abs(aim - _height) <= step ? aim : _height + (step * Math.Sign(aim - _height));
        MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var size = Math.Min(bounds.Width, bounds.Height);
        var width = size * StandWidth;
        var place = SKRect.Create(bounds.MidX - (width / 2), bounds.Bottom - HeightOf(width), width, HeightOf(width));
        var (isGolden, isPressed) = (IsPrize || State == ControlState.Hovered, State == ControlState.Pressed);
        if (State == ControlState.Hovered)
            painter.Spark(SKRect.Create(bounds.MidX - (size * 0.75f), bounds.Bottom - (size * 1.3f), size * 1.5f, size * 1.5f), Look.Gold.WithAlpha(0x60));
        var room = SKRect.Inflate(place, width * 0.1f, width * 0.1f);
        painter.Cached((nameof(ThingStand), isGolden, isPressed), room, (canvas, whole) => Paint(canvas, SKRect.Inflate(SKRect.Create(whole), -width * 0.1f, -width * 0.1f), isGolden, isPressed));
        if (_id.Length == 0)
            return;
        // Its feet stand a little before the middle.
        var feet = place.Top + (width * TopHeight * 0.62f) - (_height > 0 ? _height * size * Rise : _height * width * Side / 2);
        var thing = size * ThingSize;
        StandingPicture.Paint(painter, _id, SKRect.Create(bounds.MidX - (thing / 2), feet - thing, thing, thing), PictureStyle.Default with { Tint = _isLacking ? Missing : Color, IsGrey = _isGrey });
    }
}
