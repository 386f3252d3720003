/*
 * Draws the head of the members list for choosing officers or a new leader. Create lays out the
 * scene once, with either a crown or an empty row and a label for the limit. In officer mode Setup
 * adds shields until the configured maximum is reached, then fills them with the officers found
 * among the members. Arrive makes whatever stands in the row spring up, so it belongs after Setup.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>As many shields as there may be officers; a face fills one that is taken. For handing over the leadership there is one crown instead.</summary>
internal sealed class OfficerShields(bool isCrown) : IMembersHead
{
    /// <summary>
    /// Taken in turn by position: with four grounds, the fifth shield starts again at the first.
    /// </summary>
    private static readonly int[] Grounds = [502, 501, 503, 505];

    internal readonly Label _officerLimitText = new("", Look.Body with { Align = TextAlign.Center, MaxLines = 1 });

    private readonly SceneObject _row = new("Shields", new Row { Align = Align.Center, CrossAlign = Align.Center, Spacing = 20 });
    /// <summary>
    /// Kept from one Setup to the next; only missing shields are added, the others are filled anew.
    /// </summary>
    private readonly List<(SceneObject Shield, GuildEmblemBehaviour Emblem, Picture Face, SceneObject Free)> _shields = [];

    /// <summary>
    /// The list takes this as the height of its first entry, and Create builds the land to the same
    /// height.
    /// </summary>
    public float Height => 426;

    public SceneObject Create()
    {
        var place = new SceneObject("Officers")
        {
            GuildLand.Evening.Place(Height, 92, isCrown ? SkyLamp.Sun(158, "#FFDE8C", 410).At(Anchor.Top, 0, -334) : null).Fill(),
            isCrown ? _row.FillTop(190, 74) : _row.FillTop(260, 92),
        };
        // The crown is put in here for good, which is why Setup has nothing to do in that mode.
        if (isCrown)
        {
            // The sun tries it on.
            _row.Add(Look.Icon("crown", 184));
        }
        else
        {
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                place.Find("Land")!.Add(FireLamp.Pot(84, 220, side).At(Anchor.Bottom, side * 182, 26));
            place.Add(new SceneObject("Limit", new Panel(Look.Hollow)) { new SceneObject("Text", _officerLimitText).Fill(16, 2, 16, 4) }.Size(240, 38).At(Anchor.Bottom, 0, 24));
        }

        place.Add(GuildPieces.EdgeOfSheet());
        return place;
    }

    public void Setup(Guild guild, List<SafeUser> members)
    {
        if (isCrown)
            return;
        var most = GameManager.Backend.NetworkConfiguration.GuildMaximumOfficersCount;
        _officerLimitText.Text = GameManager.Language.Get("LIMIT_OFFICERS", most);
        // Keeps the order of the members, not that of the officer ids, so shields fill from the
        // first in that order.
        var officers = members.FindAll(member => guild.GuildOfficerIds.Contains(member.UserId));
        while (_shields.Count < most)
            Add(most);
        for (var i = 0; i < _shields.Count; i++)
        {
            var (_, emblem, face, free) = _shields[i];
            // With 3 shields and 2 officers, shields 0 and 1 show faces and shield 2 shows the
            // plus.
            var isTaken = i < officers.Count;
            emblem.Setup(isTaken ? Grounds[i % Grounds.Length] : 506, 0, 531);
            emblem._frame.Id = "things/guilds/frame-silver";
            // An avatar that has no graphic falls back to the profile picture.
            face.Id = isTaken ? GameMaster.ScriptableObjectConfigsManager.Items.GetGraphic(officers[i].Avatar) ?? "profile" : "";
            free.SetActive(!isTaken);
        }
    }

    public void Arrive(Component owner)
    {
        // Grows each child of the row from 0.8 to full size, in unscaled time.
        foreach (var child in _row.Children)
            new TweenScale(child.Box, new Vector2(0.8f), Vector2.One) { Creator = owner, Time = 0.3f, UnscaledTime = true, AnimationCurve = Curves.Spring }.Play();
    }

    private void Add(int most)
    {
        // The middle one stands in front.
        var size = most == 3 && _shields.Count == 1 ? 228 : Math.Min(196, 620f / most);
        var (emblem, face) = (new GuildEmblemBehaviour(), new Picture { CatchesPointer = false });
        // Two crossing strokes make a plus, the sign of a place still free.
        var free = new SceneObject("Free", new Drawing(static (painter, bounds) =>
        {
            painter.Line(bounds.MidX, bounds.Top, bounds.MidX, bounds.Bottom, SKColor.Parse("#CFC2F6"), bounds.Width * 0.26f);
            painter.Line(bounds.Left, bounds.MidY, bounds.Right, bounds.MidY, SKColor.Parse("#CFC2F6"), bounds.Width * 0.26f);
        }) { CatchesPointer = false }).Size(size * 0.36f, size * 0.36f).At(Anchor.Center, 0, size * 0.05f);
        var shield = emblem.Create("Shield", size);
        shield.Add(new SceneObject("Face", face).Size(size * 0.58f, size * 0.58f).At(Anchor.Center, 0, size * 0.04f));
        shield.Add(free);
        _row.Add(shield);
        _shields.Add((shield, emblem, face, free));
    }
}
