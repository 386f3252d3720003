using System.Numerics;
using Newtonsoft.Json;
using SkiaSharp;

namespace Tarvello;

internal enum GluttonMouth
{
    Smile,
    Half,
    Open,
    Left,
    Right,
    Sad,
}

internal enum GluttonLids
{
    Awake,
    Closed,
    Sad,
}

/// <summary>How he holds himself at a moment.</summary>
internal record struct GluttonPose
{
    public GluttonMouth Mouth { get; set; }
    public GluttonLids Lids { get; set; }

    /// <summary>Where he looks: -1 to 1, down is positive.</summary>
    public Vector2 Look { get; set; }

    /// <summary>Degrees; positive lowers the hand.</summary>
    public float LeftArm { get; set; }

    public float RightArm { get; set; }

    /// <summary>From -2 to 2: few steps, each of which is drawn once and kept.</summary>
    public int Breath { get; set; }

    /// <summary>Above 0 he is flatter and wider, below 0 he stretches.</summary>
    public float Squash { get; set; }

    /// <summary>So far his feet are off the ground.</summary>
    public float Hop { get; set; }
}

/// <summary>The glutton, put together from his parts. He stands on the lower edge of his rectangle.</summary>
internal sealed class GluttonFigure : Graphic
{
    /// <summary>What his parts were painted for.</summary>
    public const float Width = 630;
    public const float Height = 580;

    private const string Folder = "things/glutton/";
    private const float Wider = 0.08f;
    private const int FullnessSteps = 8;

    private static readonly Vector2 Eye = new(82, -458);
    private static readonly Vector2 Shoulder = new(178, -178);

    private GluttonPose _pose;
    private int _fullness;

    /// <summary>The middle of his mouth, from the middle of the lower edge, upwards, in shares of the height.</summary>
    public static Vector2 MouthPlace => new(0, 270 / Height);

    public GluttonPose Pose { get => _pose; set => Set(ref _pose, value); }

    /// <summary>From 0 to 1. It shows at his belly.</summary>
    public float Fullness { set => Set(ref _fullness, (int)MathF.Round(Math.Clamp(value, 0, 1) * FullnessSteps)); }

    private static Dictionary<string, Part> Parts => field ??=
        JsonConvert.DeserializeObject<Part[]>(File.ReadAllText(ContentFolder.File("art/" + Folder + "things.json")))!.ToDictionary(static part => part.Name);

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var canvas = painter.Canvas;
        var scale = bounds.Height / Height;
        canvas.Save();
        canvas.Translate(bounds.MidX, bounds.Bottom - (6 * scale));
        canvas.Save();
        canvas.Scale(scale * (1 - (0.003f * _pose.Hop)));
        painter.Cached("Glutton's shadow", SKRect.Create(-250, -26, 500, 60), static (target, size) =>
        {
            using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 11);
            using var shadow = new SKPaint { MaskFilter = blur, Color = SKColor.Parse("#123048").WithAlpha(0x80) };
            target.DrawOval(size.Width / 2, size.Height / 2, 215, 15, shadow);
        });
        canvas.Restore();
        canvas.Translate(0, -_pose.Hop * scale);
        if (scale != 1 || _pose.Squash != 0)
            canvas.Scale(scale * (1 + (0.7f * _pose.Squash)), scale * (1 - _pose.Squash));
        DrawArm(painter, canvas, 1, _pose.RightArm);
        DrawArm(painter, canvas, -1, _pose.LeftArm);
        DrawBody(painter);
        Put(painter, "mouth-" + _pose.Mouth.ToString().ToLowerInvariant(), new Vector2(0, -_pose.Breath));
        canvas.Translate(0, -1.6f * _pose.Breath);
        if (_pose.Lids != GluttonLids.Closed)
        {
            var look = new Vector2(8 * _pose.Look.X, 8 * _pose.Look.Y);
            Put(painter, "pupil", Eye + look);
            Put(painter, "pupil", Eye with { X = -Eye.X } + look);
        }

        if (_pose.Lids != GluttonLids.Awake)
            Put(painter, "lids-" + _pose.Lids.ToString().ToLowerInvariant(), default);
        canvas.Restore();
    }

    private static SKImage? Get(Painter painter, string name, Part part) => PictureStore.Current.Get(Folder + name, Math.Max(part.Width, part.Height) * painter.Scale);

    private static void Put(Painter painter, string name, Vector2 at)
    {
        var part = Parts[name];
        painter.Picture(Get(painter, name, part), SKRect.Create(at.X - part.X, at.Y - part.Y, part.Width, part.Height));
    }

    private static void DrawArm(Painter painter, SKCanvas canvas, int side, float turn)
    {
        canvas.Save();
        canvas.Translate(side * Shoulder.X, Shoulder.Y);
        canvas.Scale(side, 1);
        canvas.RotateDegrees(turn);
        Put(painter, "arm", default);
        canvas.Restore();
    }

    /// <summary>The fuller he is, the wider he is around his middle; his head stays as it is.</summary>
    private void DrawBody(Painter painter)
    {
        var part = Parts["body"];
        if (Get(painter, "body", part) is not { } body)
            return;
        var room = part.Width * Wider / 2;
        var rise = 2 * _pose.Breath;
        painter.Cached(("Glutton's body", body.UniqueId, _fullness, rise),
            SKRect.Create(-part.X - room, -part.Y - rise, part.Width + (2 * room), part.Height + rise), (canvas, size) =>
        {
            const int strips = 96;
            for (var i = 0; i < strips; i++)
            {
                var (from, to) = (i / (float)strips, (i + 1f) / strips);
                // Widest at his belly, as he always was at eyes and feet.
                var belly = MathF.Max(0, MathF.Sin((from - 0.3f) / 0.68f * MathF.PI));
                var width = part.Width * (1 + (Wider * belly * _fullness / FullnessSteps));
                canvas.DrawImage(body, new SKRect(0, body.Height * from, body.Width, body.Height * to),
                    new SKRect((size.Width - width) / 2, size.Height * from, (size.Width + width) / 2, size.Height * to), Sampling.Small);
            }
        });
    }

    private sealed record Part(string Name, float Width, float Height, float X, float Y);
}
