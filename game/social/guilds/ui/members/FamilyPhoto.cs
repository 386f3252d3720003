/*
 * The head above a list of members: up to nine faces around a camp fire, together with the
 * contract that such heads share. The faces are built with the object, one for each entry of
 * Places, and the same index joins faces, places and list. Create puts them into the scene, and
 * Setup gives them members and hides those left over. Arrive then lets the visible ones spring up
 * from back to front, so it has to follow Setup.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The first nine of the list around their fire: the leader in the middle, officers beside, and whoever is away is asleep.</summary>
internal sealed class FamilyPhoto : IMembersHead
{
    private const float SecondsToHop = 0.25f;
    /// <summary>
    /// Delay between neighbours, much shorter than the hop itself, so that several faces are in the
    /// air together.
    /// </summary>
    private const float BetweenHops = 0.04f;

    /// <summary>In the order of the list; the last ones stand behind.</summary>
    private static readonly (float X, float Y, float Size)[] Places =
    [
        (0, 184, 140), (-132, 218, 116), (132, 218, 116), (-222, 314, 106), (222, 314, 106), (-230, 178, 88), (230, 178, 88), (-310, 246, 80), (310, 246, 80),
    ];

    /// <summary>
    /// One for each of the four front places; Arrive picks by index, and the faces behind stay
    /// silent.
    /// </summary>
    private static readonly SoundSource[] Voices = [new("voice 1"), new("voice 2"), new("voice 3"), new("voice 4")];

    private readonly GuildEmblemBehaviour _emblem = new();
    private readonly (SceneObject Place, MemberFace Face, SceneObject Sleep)[] _faces;

    public FamilyPhoto() => _faces = [.. Places.Select(static place =>
    {
        var (face, sleep) = (new MemberFace(place.Size), Sleep());
        // The sign of sleep is moved inwards for those on the left and outwards for the others.
        return (new SceneObject("Member") { face.Object.At(Anchor.Center), sleep.At(Anchor.TopRight, place.X < 0 ? -14 : 8, 30) }.Size(place.Size, place.Size), face, sleep);
    })];

    public float Height => 436;

    public SceneObject Create()
    {
        var photo = new SceneObject("Photo") { GuildLand.Dusk.Place(Height, 156).Fill(), _emblem.Create("Emblem", 92).At(Anchor.TopLeft, 26, -20) };
        photo.Find("Land")!.Add(FireLamp.Camp(116, 510).At(Anchor.Bottom, 0, 36));
        // Added from the back, so that the front ones cover them. Places names the middles, while
        // the anchor counts from the upper edge, hence half the size: the first one begins at 184
        // - 70 = 114. The pivot at the bottom makes a face grow out of the ground in Arrive.
        for (var i = _faces.Length - 1; i >= 0; i--)
            photo.Add(_faces[i].Place.At(Anchor.Top, Places[i].X, -Places[i].Y + (Places[i].Size / 2)).PivotAt(0.5f, 0));
        photo.Add(GuildPieces.EdgeOfSheet());
        return photo;
    }

    public void Setup(Guild guild, List<SafeUser> members)
    {
        GameManager.Backend.GuildEmblems.GetGuildEmblem(guild.GuildId, emblem => _emblem.Setup(emblem ?? GuildEmblems.BaseEmblem));
        for (var i = 0; i < _faces.Length; i++)
        {
            _faces[i].Place.SetActive(i < members.Count);
            if (i >= members.Count)
                continue;
            // The face has to know its member before it can be asked whether he is asleep in the
            // next line.
            _faces[i].Face.Setup(members[i], guild);
            _faces[i].Sleep.SetActive(_faces[i].Face.IsAsleep);
        }
    }

    /// <summary>From the back to the front.</summary>
    public void Arrive(Component owner)
    {
        for (var i = 0; i < _faces.Length; i++)
        {
            // Copies for the callbacks below. They run after the loop, when i has already reached
            // the number of faces.
            var (place, front) = (_faces[i].Place, i);
            if (!place.IsActiveSelf)
                continue;
            // At once, because the tween waits for its delay first and the face would stand there
            // in full size until then.
            place.Box.Scale = Vector2.Zero;
            // The spring may swing beyond its ends; a scale below zero would turn the face over.
            new TweenFloat(at => place.Box.Scale = new Vector2(Math.Max(0, at)), 0, 1)
            {
                // The last index starts first: with nine faces number 8 waits 0.04 seconds and
                // number 0 waits 0.36, so the leader's place is the last to fill.
                Creator = owner, Time = SecondsToHop, Delay = BetweenHops * (_faces.Length - i), UnscaledTime = true, AnimationCurve = Curves.Spring,
                OnFinished = () =>
                {
                    if (front < Voices.Length)
                        Voices[front].Play();
                },
            }.Play();
        }
    }

    private static SceneObject Sleep() => new SceneObject("Asleep")
    {
        new SceneObject("Z", new Label("z", Look.Heading with { Size = 24, Outline = 4, Align = TextAlign.Center })).Size(26, 30).At(Anchor.BottomLeft),
        new SceneObject("Small Z", new Label("z", Look.Heading with { Size = 16, Outline = 3, Align = TextAlign.Center })).Size(20, 22).At(Anchor.TopRight),
    }.Size(44, 50).Hidden();
}

/// <summary>What crowns a list of members; it scrolls away with it.</summary>
internal interface IMembersHead
{
    /// <summary>
    /// The room the picture needs in the list; the implementations also pass it to their landscape.
    /// </summary>
    float Height { get; }

    SceneObject Create();

    /// <summary>
    /// May get more or fewer users than there are places: the surplus is left out, and places
    /// without a user are hidden.
    /// </summary>
    void Setup(Guild guild, List<SafeUser> members);

    /// <summary>
    /// The owner becomes the creator of the tweens. It is asked for because a head need not be a
    /// component.
    /// </summary>
    void Arrive(Component owner);
}
