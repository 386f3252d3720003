using SkiaSharp;

namespace Tarvello;

/// <summary>Where guilds cook: a clearing at night. Who has taken a second helping sees it warm, with fireworks.</summary>
internal sealed class PartyPlace
{
    /// <summary>From the nearer hill's top down to the sheet.</summary>
    private const float Grass = 190;

    private const float Overlap = 30;

    /// <summary>Of the fire below the pot.</summary>
    private const float Reach = 470;

    /// <summary>Behind everything.</summary>
    public static readonly PanelStyle Dark = new() { Fill = SKColor.Parse("#160E46") };

    private static readonly GuildLand Night = new("party", ["#130B3E", "#2A1E78", "#5240A4", "#8A64B8"], "#FFE0A8", "#54409C", "#40318A", "#2F7A70", "#1A4450");
    private static readonly GuildLand Feast = new("feast", ["#0D0739", "#1D1062", "#452489", "#8C4AA0", "#E88CA4"], "#FFE0A8", "#7A50A8", "#5C4098", "#3E8A74", "#205058");

    private static readonly (string Name, float X, float Foot, float Width, float Height)[] Guests =
    [
        ("dinosaur", -286, 166, 300, 284), ("mammoth", 338, 156, 260, 190), ("penguin", -296, 30, 88, 88), ("otter", -200, 8, 76, 68), ("flamingo", 302, 36, 90, 114), ("hedgehog", 214, 6, 66, 50),
    ];

    /// <summary>Beside what comes out of the pot, and a small one higher up.</summary>
    private static readonly (float X, float Y, float Radius)[] Sky = [(-212, 368, 236), (205, 362, 250), (150, 176, 120)];

    private readonly Fireworks _lastOnes = new(Sky) { IsFeast = static () => false };
    private readonly Fireworks _feast = new(Sky) { IsFeast = static () => GameManager.Backend.GuildParty.IsActive };

    public PartyPlace() => (Normal, Boosted) = (_lastOnes.In(WithFire(Of(Night), 0xA8)), _feast.In(WithFire(Of(Feast), 0xD8)));

    public SceneObject Normal { get; }

    public SceneObject Boosted { get; }

    /// <summary>The evening ends for everybody.</summary>
    public void PlayFinale()
    {
        _lastOnes.PlayFinale();
        _feast.PlayFinale();
    }

    /// <summary>The same clearing at the end of the evening, when the cake comes.</summary>
    public static SceneObject CreateStage()
    {
        var stage = new SceneObject("Stage", new Panel(Dark)) { Of(Feast) };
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
            guests.Add(new SceneObject(name)
            {
                GuildPieces.Shadow(width * 0.9f, 20).At(Anchor.Bottom, 0, -11),
                new SceneObject("Guest", new StandingPicture { Id = "things/party/" + name, CatchesPointer = false }).Size(width, height).At(Anchor.Bottom),
            }.Size(0, 0).At(Anchor.Bottom, x, foot));
        }

        return guests;
    }

    private static SceneObject Of(GuildLand land)
    {
        // Its ground goes on behind the sheet's round corners.
        var place = land.Place(10, Grass + Overlap).Fill(0, 0, 0, -Overlap);
        place.Name = land.Name;
        return place;
    }

    private static SceneObject WithFire(SceneObject place, byte strength)
    {
        place.Add(new Glow(SKColor.Parse("#FFAA46").WithAlpha(strength)).Create(Reach, LampLife.Flickers).At(Anchor.Bottom, 0, Overlap + 60 - Reach));
        return place;
    }
}
