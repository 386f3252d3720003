/*
 * The head above a list of applicants: up to three of them stand before the guild's gate with
 * their luggage. The guests are built along with the object, one for each entry of Places, and the
 * same index joins both arrays throughout. Create puts them into the scene, Setup fills or hides
 * them from the front of the list, and Arrive lets them slide in from the right.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>Whoever wants to get in stands at the open door, with what he has brought.</summary>
internal sealed class DoorQueue : IMembersHead
{
    /// <summary>
    /// Offset from the middle and size; the first applicant stands in front and is the largest.
    /// Another entry here brings another guest, since the array below is built from it.
    /// </summary>
    private static readonly (float X, float Size)[] Places = [(0, 176), (156, 122), (270, 98)];
    private static readonly string[] Luggage = ["suitcase", "inventory", "basket"];

    private readonly GuildEmblemBehaviour _emblem = new();
    private readonly (SceneObject Place, MemberFace Face, Picture Luggage)[] _guests =
    [
        .. Places.Select(static place =>
        {
            var (face, luggage) = (new MemberFace(place.Size), new Picture { CatchesPointer = false });
            return (new SceneObject("Guest")
            {
                face.Object.At(Anchor.Center), new SceneObject("Luggage", luggage).Size(place.Size * 0.42f, place.Size * 0.42f).At(Anchor.BottomRight, place.Size * 0.2f, -6),
            }.Size(place.Size, place.Size), face, luggage);
        }),
    ];

    public float Height => 536;

    public SceneObject Create()
    {
        var place = new SceneObject("Door")
        {
            GuildLand.Night.Place(Height, 104).Fill(),
            new SceneObject("Gate", new Picture("things/guilds/door") { CatchesPointer = false }).Size(346, 456).At(Anchor.TopLeft, 33, -76),
            _emblem.Create("Emblem", 104).At(Anchor.Top, -138, -70),
        };
        // 33 + 173 is the middle of the gate, which begins at 33 and is 346 wide. The light is
        // added to the land itself and so stays behind gate and guests.
        place.Find("Land")!.Add(new Glow(SKColor.Parse("#FFCE6E").WithAlpha(0xD0)).Create(480).At(Anchor.TopLeft, 33 + 173 - 480, 480 - 330));
        // From the last to the first, so that the first guest is added last and stands before the
        // others where they overlap.
        for (var i = _guests.Length - 1; i >= 0; i--)
            place.Add(_guests[i].Place.At(Anchor.Bottom, Places[i].X, 54));
        place.Add(GuildPieces.EdgeOfSheet());
        return place;
    }

    public void Setup(Guild guild, List<SafeUser> applicants)
    {
        GameManager.Backend.GuildEmblems.GetGuildEmblem(guild.GuildId, emblem => _emblem.Setup(emblem ?? GuildEmblems.BaseEmblem));
        for (var i = 0; i < _guests.Length; i++)
        {
            // Places without an applicant are hidden, not removed, because the next Setup may need
            // them again.
            _guests[i].Place.SetActive(i < applicants.Count);
            if (i >= applicants.Count)
                continue;
            _guests[i].Face.Setup(applicants[i], null);
            // His row says when he was here; the light would only look out from behind the luggage.
            _guests[i].Face._loggedInGreenLight.SetActive(false);
            _guests[i].Face._activeWhileAgoYellowLight.SetActive(false);
            // Chosen by the sum of the letters' codes, so a player keeps his luggage from one
            // visit to the next. An id of "b" gives 98, and 98 % 3 = 2 is the basket.
            _guests[i].Luggage.Id = Luggage[applicants[i].UserId.Sum(static letter => letter) % Luggage.Length];
        }
    }

    /// <summary>The queue moves up.</summary>
    public void Arrive(Component owner)
    {
        foreach (var (index, guest) in _guests.Index())
        {
            // The goal comes from Places, not from the present position, so that a second arrival
            // does not shift anybody. At the start a guest is 110 to the right of it, halfway 55.
            var to = Places[index].X;
            new TweenFloat(at => guest.Place.Box.Position = guest.Place.Box.Position with { X = to + (110 * (1 - at)) }, 0, 1)
            {
                // The owner is named as creator of the tween, since this class is no component
                // itself.
                Creator = owner, Time = 0.3f, UnscaledTime = true, AnimationCurve = Curves.EaseOut,
            }.Play();
        }
    }
}
