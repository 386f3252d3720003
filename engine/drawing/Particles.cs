using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>How sparks, dust and confetti look and fly. Angles are degrees, 90 is upwards; a pair is the least and the most.</summary>
public sealed record ParticleLook
{
    /// <summary>Id of a picture; empty draws soft round sparks.</summary>
    public string Picture { get; init; } = "";

    public (float Least, float Most) Life { get; init; } = (0.6f, 1.2f);

    /// <summary>Units a second at the start.</summary>
    public (float Least, float Most) Speed { get; init; } = (80, 200);

    public (float Least, float Most) Direction { get; init; } = (0, 360);

    public (float Least, float Most) Size { get; init; } = (6, 14);

    /// <summary>Size at the end of a life, as a multiple of the first.</summary>
    public float EndScale { get; init; } = 0.3f;

    /// <summary>Units a second, each second, downwards.</summary>
    public float Gravity { get; init; }

    /// <summary>Share of the speed that is lost in a second.</summary>
    public float Drag { get; init; }

    /// <summary>Colours through a life; one is picked for the start, each particle moves towards the last.</summary>
    public SKColor[] Colors { get; init; } = [SKColors.White];

    /// <summary>Share of a life after which a particle begins to fade.</summary>
    public float FadesFrom { get; init; } = 0.5f;
}

/// <summary>
/// Throws particles from its rectangle: a steady stream, bursts, or both. The graphic's own colour multiplies theirs.
/// </summary>
public sealed class Particles(ParticleLook look) : Graphic
{
    private const int Most = 400;
    private const int ColorSteps = 6;

    private static readonly Random Chance = new(11);

    private readonly List<Particle> _all = [];
    private ParticleLook _look = look;
    private float _due;

    public ParticleLook Look
    {
        get => _look;
        set => Set(ref _look, value);
    }

    /// <summary>New particles a second while <see cref="IsEmitting"/>.</summary>
    public float Rate { get; set; }

    public bool IsEmitting { get; set; } = true;

    /// <summary>On: goes on flying while game time stands still.</summary>
    public bool IgnoresTimeScale { get; set; }

    public int Count => _all.Count;

    /// <summary>Throws some at once.</summary>
    /// <param name="from">A point of the whole picture; without one they come from everywhere in the rectangle.</param>
    public void Emit(int count, Vector2? from = null)
    {
        if (!IsRunning)
            return;
        var size = Box.ActualSize;
        var start = from is { } point ? Box.FromWorld(point) : default;
        for (var i = Math.Min(count, Most - _all.Count); i > 0; i--)
        {
            var (sin, cos) = MathF.SinCos(Between(_look.Direction) * MathF.PI / 180);
            _all.Add(new Particle
            {
                Place = from == null ? new Vector2(size.X * Chance.NextSingle(), size.Y * Chance.NextSingle()) : start with { Y = size.Y - start.Y },
                Speed = new Vector2(cos, -sin) * Between(_look.Speed),
                Life = Between(_look.Life),
                Size = Between(_look.Size),
                Color = _look.Colors.Length == 0 ? SKColors.White : _look.Colors[Chance.Next(_look.Colors.Length)],
            });
        }

        MarkDirty();
    }

    public void Clear()
    {
        _all.Clear();
        MarkDirty();
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        _all.Clear();
    }

    protected internal override void OnUpdate()
    {
        var delta = IgnoresTimeScale ? Time.UnscaledDelta : Time.Delta;
        if (IsEmitting && Rate > 0)
        {
            _due += Rate * delta;
            if (_due >= 1)
                Emit((int)_due);
            _due -= MathF.Floor(_due);
        }

        if (_all.Count == 0)
            return;
        for (var i = _all.Count - 1; i >= 0; i--)
        {
            var one = _all[i];
            one.Age += delta;
            one.Speed *= Math.Max(0, 1 - (_look.Drag * delta));
            one.Speed.Y += _look.Gravity * delta;
            one.Place += one.Speed * delta;
            if (one.Age < one.Life)
                _all[i] = one;
            else
                _all.RemoveAt(i);
        }

        MarkDirty();
    }

    protected internal override void Draw(Painter painter, SKRect bounds)
    {
        var opacity = painter.Opacity;
        foreach (var one in _all)
        {
            var share = one.Age / one.Life;
            var size = one.Size * (1 + ((_look.EndScale - 1) * share));
            var fade = share <= _look.FadesFrom ? 1 : (1 - share) / (1 - _look.FadesFrom);
            painter.Opacity = opacity * fade * Color.Alpha / 255f;
            var place = SKRect.Create(one.Place.X - (size / 2), one.Place.Y - (size / 2), size, size);
            if (_look.Picture.Length > 0)
                painter.Picture(PictureStore.Current.Get(_look.Picture, size * painter.Scale), place, Color == SKColors.White ? null : new PictureStyle { Tint = Color.WithAlpha(255) });
            else
                painter.Spark(place, Blend(one.Color, _look.Colors is [.., var last] ? last : one.Color, MathF.Floor(share * ColorSteps) / ColorSteps));
        }

        painter.Opacity = opacity;
    }

    private static float Between((float Least, float Most) range) => range.Least + ((range.Most - range.Least) * Chance.NextSingle());

    private SKColor Blend(SKColor from, SKColor to, float share)
    {
        return new SKColor(Mix(from.Red, to.Red, Color.Red), Mix(from.Green, to.Green, Color.Green), Mix(from.Blue, to.Blue, Color.Blue));

        byte Mix(byte a, byte b, byte tint) => (byte)((a + ((b - a) * share)) * tint / 255);
    }

    private struct Particle
    {
        public Vector2 Place;
        public Vector2 Speed;
        public float Age;
        public float Life;
        public float Size;
        public SKColor Color;
    }
}
