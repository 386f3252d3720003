using SkiaSharp;

namespace Tarvello;

/// <summary>Where guilds cook: a clearing at night. Who has taken a second helping sees it warm, with rays and fireworks.</summary>
internal sealed class PartyPlace
{
    /// <summary>From the nearer hill's top down to the sheet.</summary>
    private const float Grass = 190;

    private const float Overlap = 30;

    /// <summary>Behind everything.</summary>
    public static readonly PanelStyle Dark = new() { Fill = SKColor.Parse("#160E46") };

    private static readonly GuildLand Night = new("party", ["#130B3E", "#2A1E78", "#5240A4", "#8A64B8"], "#FFE0A8", "#54409C", "#40318A", "#2F7A70", "#1A4450");
    private static readonly GuildLand Feast = new("feast", ["#160E46", "#43268E", "#A84CA4", "#F0849C", "#FFB88A"], "#FFE0A8", "#7A50A8", "#5C4098", "#3E8A74", "#205058");

    private static readonly (string Name, float X, float Foot, float Width, float Height)[] Guests =
    [
        ("dinosaur", -286, 166, 300, 284), ("mammoth", 338, 156, 260, 190), ("penguin", -296, 30, 88, 88), ("otter", -200, 8, 76, 68), ("flamingo", 302, 36, 90, 114), ("hedgehog", 214, 6, 66, 50),
    ];

    private static readonly (float X, float Y, float Size, string Color)[] Fireworks = [(-92, 438, 168, "#FFB0E0"), (182, 432, 192, "#8CD8FF"), (44, 396, 130, "#FFE08A")];

    public SceneObject Normal { get; } = Of(Night, false);

    public SceneObject Boosted { get; } = Of(Feast, true);

    /// <summary>The same clearing at the end of the evening, when the cake comes.</summary>
    public static SceneObject CreateStage()
    {
        var stage = new SceneObject("Stage", new Panel(Dark)) { Of(Feast, true) };
        foreach (var (name, x, foot, width, height) in Guests.Skip(2))
            stage.Add(new SceneObject(name, new StandingPicture { Id = "things/party/" + name, CatchesPointer = false }).Size(width, height).At(Anchor.Bottom, x, foot + 14));
        return stage;
    }

    /// <summary>They stand still: the pot is what moves.</summary>
    public static SceneObject CreateGuests()
    {
        var guests = new SceneObject("Guests").Fill();
        foreach (var (name, x, foot, width, height) in Guests)
        {
            guests.Add(GuildPieces.Shadow(width * 0.9f, 20).At(Anchor.Bottom, x, foot - 11));
            guests.Add(new SceneObject(name, new StandingPicture { Id = "things/party/" + name, CatchesPointer = false }).Size(width, height).At(Anchor.Bottom, x, foot));
        }

        return guests;
    }

    /// <param name="start">The share of its time that one is ahead of the others.</param>
    internal static SceneObject CreateFirework(float x, float y, float size, string color, double start) =>
        new SceneObject("Firework", new Firework(SKColor.Parse(color), start) { CatchesPointer = false }).Size(size, size).At(Anchor.Top, x, -y + (size / 2));

    private static void AddFireworks(SceneObject place)
    {
        foreach (var (index, (x, y, size, color)) in Fireworks.Index())
            place.Add(CreateFirework(x, y, size, color, index * 0.37));
    }

    private static SceneObject Of(GuildLand land, bool isFeast)
    {
        // Its ground goes on behind the sheet's round corners.
        var place = land.Place(10, Grass + Overlap, 470).Fill(0, 0, 0, -Overlap);
        place.Name = land.Name;
        if (isFeast)
            AddFireworks(place);
        else
            place.Find("Rays")!.SetActive(false);
        return place;
    }

    /// <summary>A wheel of dots that opens and goes out, again and again.</summary>
    private sealed class Firework(SKColor color, double start) : Graphic
    {
        private const int Rays = 22;
        private const int Rings = 5;
        private const double Seconds = 3.6;

        private Pace _pace = new(12);

        protected override void OnUpdate()
        {
            if (_pace.IsDue())
                MarkDirty();
        }

        protected override void Draw(Painter painter, SKRect bounds)
        {
            var age = (float)(((Time.UnscaledNow / Seconds) + start) % 1);
            var open = 1 - MathF.Pow(1 - Math.Min(1, age * 2.2f), 3);
            var light = Math.Clamp((1 - age) * 2, 0, 1);
            if (light <= 0.02f)
                return;
            for (var i = 0; i < Rays; i++)
            {
                var (sin, cos) = MathF.SinCos(i / (float)Rays * MathF.Tau);
                for (var ring = 0; ring < Rings; ring++)
                {
                    var reach = bounds.Width * 0.46f * open * (0.5f + (0.12f * ring));
                    painter.Circle(bounds.MidX + (cos * reach), bounds.MidY + (sin * reach) + (age * age * 12), ring == 0 ? 3.8f : 2.4f - (0.35f * ring),
                        (ring == 0 ? SKColors.White : color).WithAlpha((byte)(light * 220)));
                }
            }
        }
    }
}
