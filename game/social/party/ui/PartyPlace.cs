using SkiaSharp;

namespace Tarvello;

/// <summary>Where guilds cook: a clearing at night. Who has taken a second helping sees it warm, with rays and fireworks.</summary>
internal sealed class PartyPlace
{
    /// <summary>From the nearer hill's top down to the sheet.</summary>
    private const float Grass = 190;

    private static readonly GuildLand Night = new("party", ["#130B3E", "#2A1E78", "#5240A4", "#8A64B8"], "#FFE0A8", "#54409C", "#40318A", "#2F7A70", "#1A4450");
    private static readonly GuildLand Feast = new("feast", ["#160E46", "#43268E", "#A84CA4", "#F0849C", "#FFB88A"], "#FFE0A8", "#7A50A8", "#5C4098", "#3E8A74", "#205058");

    private static readonly (string Name, float X, float Foot, float Width, float Height)[] Guests =
    [
        ("dinosaur", -272, 172, 176, 176), ("mammoth", 274, 162, 162, 150), ("penguin", -296, 30, 88, 88), ("otter", -200, 8, 76, 68), ("flamingo", 302, 36, 90, 114), ("hedgehog", 214, 6, 66, 50),
    ];

    public SceneObject Normal { get; } = Of(Night, false);

    public SceneObject Boosted { get; } = Of(Feast, true);

    /// <summary>They stand still: the pot is what moves.</summary>
    public static SceneObject CreateGuests()
    {
        var guests = new SceneObject("Guests").Fill();
        foreach (var (name, x, foot, width, height) in Guests)
        {
            guests.Add(new SceneObject("Shadow", new Drawing(static (painter, bounds) => painter.Cached("Guest's shadow", bounds, DrawShadow)) { CatchesPointer = false }).Size(width * 0.9f, 20).At(Anchor.Bottom, x, foot - 11));
            guests.Add(new SceneObject(name, new StandingPicture { Id = "things/party/" + name, CatchesPointer = false }).Size(width, height).At(Anchor.Bottom, x, foot));
        }

        return guests;
    }

    private static void DrawShadow(SKCanvas canvas, SKSize size)
    {
        canvas.Scale(1, size.Height / size.Width);
        var middle = size.Width / 2;
        using var dark = new SKPaint { Shader = SKShader.CreateRadialGradient(new SKPoint(middle, middle), middle, [new SKColor(8, 12, 40, 0xA0), new SKColor(8, 12, 40, 0)], SKShaderTileMode.Clamp) };
        canvas.DrawCircle(middle, middle, middle, dark);
    }

    private static SceneObject Of(GuildLand land, bool isFeast)
    {
        var place = land.Place(10, Grass, 470).Fill();
        place.Name = land.Name;
        if (isFeast)
            place.Add(new SceneObject("Fireworks", new Fireworks { CatchesPointer = false }).Fill());
        else
            place.Find("Rays")!.SetActive(false);
        return place;
    }

    /// <summary>Three of them, one after another, each a wheel of dots that opens and goes out.</summary>
    internal sealed class Fireworks : Graphic
    {
        private const int Rays = 22;
        private const double Seconds = 3.6;

        private static readonly (float X, float Y, float Size, SKColor Color)[] Places =
            [(0.24f, 0.5f, 78, SKColor.Parse("#FFB0E0")), (0.77f, 0.48f, 86, SKColor.Parse("#8CD8FF")), (0.5f, 0.34f, 64, SKColor.Parse("#FFE08A"))];

        private Pace _pace = new(20);

        protected override void OnUpdate()
        {
            if (_pace.IsDue())
                MarkDirty();
        }

        protected override void Draw(Painter painter, SKRect bounds)
        {
            foreach (var (index, (x, y, size, color)) in Places.Index())
            {
                var age = (float)(((Time.UnscaledNow / Seconds) + (index * 0.37)) % 1);
                var open = 1 - MathF.Pow(1 - Math.Min(1, age * 2.2f), 3);
                var light = Math.Clamp((1 - age) * 2, 0, 1);
                if (light <= 0.02f)
                    continue;
                for (var i = 0; i < Rays; i++)
                {
                    var (sin, cos) = MathF.SinCos(i / (float)Rays * MathF.Tau);
                    for (var ring = 0; ring < 3; ring++)
                    {
                        var reach = size * open * (0.5f + (0.25f * ring));
                        painter.Circle(bounds.Left + (x * bounds.Width) + (cos * reach), bounds.Top + (y * bounds.Height) + (sin * reach) + (age * age * 16), ring == 0 ? 3.4f : 2.2f - (0.4f * ring),
                            (ring == 0 ? SKColors.White : color).WithAlpha((byte)(light * 220)));
                    }
                }
            }
        }
    }
}
