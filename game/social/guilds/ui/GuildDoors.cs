/*
 * Makes the buttons of a guild's page and decides who sees which. The constructor builds three
 * separate trees, Common, ForLeader and ForOfficer, which the caller adds to its page. Setup must
 * run before Place, because Place reads from the leave door whether the player is a member and
 * moves the bag accordingly. Place lays out only Common; the two rows divide their own width. Hop
 * and Settle animate the doors that Setup shows to members only.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The ways on from a guild's page: things on the grass around its fire. Leaders and officers have a row of their own below.</summary>
internal sealed class GuildDoors
{
    /// <summary>
    /// Height of a name under its thing. The 8 added to it elsewhere is the gap between the two, so
    /// things stand 36 above the lower edge of their box.
    /// </summary>
    private const float LabelHeight = 28;
    private const float SecondsBetweenHops = 0.05f;

    private static readonly TextStyle Name = Look.Heading with { Size = 20, Align = TextAlign.Center, Outline = 4, SmallestSize = 13 };
    private static readonly PanelStyle Row = new() { Fill = SKColor.Parse("#140B38"), Corners = 20 };

    private readonly SceneObject _members;
    private readonly Door _ranking;
    private readonly Door _shop;
    private readonly Door _bag;
    private readonly Door _leave;

    public GuildDoors(GuildPopup page, GuildFire fire)
    {
        _ranking = new Door("Ranking", "leaderboard", 76, page.OnClickGuildsRanking);
        _shop = new Door("Shop", "things/places/shop", 92, page.OnClickGuildShopButton);
        _bag = new Door("Bag", "inventory", 76, page.OnClickShowInventory);
        _leave = new Door("Leave", "boot", 70, page.OnClickLeaveGuild, isQuiet: true);
        _members = new SceneObject("Members", new HitArea(), new Button(Clicking(page.OnClickMembers)) { PressedScale = 0.98f })
        {
            // Raised by the label and its gap, so that the fire's foot comes to lie on page.Foot
            // once Place has set the box.
            fire.Create().At(Anchor.Bottom, 0, LabelHeight + 8),
            Label("Members", isQuiet: false).FillBottom(LabelHeight),
        };
        Common = new SceneObject("Doors") { _ranking.Object, _shop.Object, _bag.Object, _leave.Object, _members }.Fill();
        ForLeader = RowOf("Leader's Doors", Way("Edit", "edit", page.OnClickEditGuild), Way("Applications", "things/guilds/door", page.OnClickManageApplications),
            Way("Skills", "things/guilds/fruit-1", page.OnClickSkillsLeaderButton), Way("Officers", "shield", page.OnClickManageOfficers),
            Way("Crown", "crown", page.OnClickAssignNewLeader), Way("Invitations", "bell", page.OnClickShowManageAutoInvite));
        ForOfficer = RowOf("Officer's Doors",
            Way("Applications", "things/guilds/door", page.OnClickManageApplications), Way("Invitations", "bell", page.OnClickShowManageAutoInvite));
    }

    public SceneObject Common { get; }

    public SceneObject ForLeader { get; }

    public SceneObject ForOfficer { get; }

    public void Setup(Guild guild, bool isLeader, bool isOfficer)
    {
        // Bag and members are left out, as visitors may use them too.
        foreach (var door in (ReadOnlySpan<Door>)[_ranking, _shop, _leave])
            door.Object.SetActive(guild.IsMyGuild);
        ForLeader.SetActive(isLeader);
        // A leader who is also an officer gets only the leader's row, which has the officer's ways
        // in it.
        ForOfficer.SetActive(isOfficer && !isLeader);
        // Somebody waits, and only those who may open should see it.
        foreach (var row in (ReadOnlySpan<SceneObject>)[ForLeader, ForOfficer])
            row.Find("Waiting")!.SetActive(guild.PendingApplications.Count > 0);
    }

    public void Place(GuildMeasures page, float width)
    {
        var (camp, half) = (page.Camp, width / 2);
        // The pivot is the lower edge, set 36 below the foot for the label. At a camp of 1 the box
        // is 292 by 186.
        _members.Size(292 * camp, (150 * camp) + LabelHeight + 8).PivotAt(0.5f, 0).Put(0, page.Foot + LabelHeight + 8);
        // The fire is built at its largest and scaled to fit: a camp of 1.25 gives a scale of 1, a
        // camp of 1 gives 0.8.
        _members.Find("Fire")!.Box.Scale = new Vector2(camp / GuildFire.Largest);
        // Asks for the door's own switch, as set by Setup, not whether the whole page is showing.
        var isAlone = !_leave.Object.IsActiveSelf;
        _ranking.Place(58 - half, page.Foot, camp);
        // X counts from the page's middle. On a width of 720 the shop is 158 from the left edge;
        // on 920 it is 158 + 100 * 0.4 = 198, so wider pages move shop and bag inwards.
        _shop.Place(158 - half + ((half - 360) * 0.4f), page.Foot, camp);
        _bag.Place(isAlone ? half - 108 : half - 162 - ((half - 360) * 0.4f), page.Foot, camp);
        _leave.Place(half - 58, page.Foot, camp);
    }

    /// <summary>What only members have comes up out of the grass.</summary>
    public void Hop(Component owner)
    {
        // They start 0, 0.05 and 0.1 seconds in, so with 0.3 seconds each the last is up after
        // 0.4.
        foreach (var (index, door) in new[] { _ranking, _shop, _leave }.Index())
            door.Hop(owner, index * SecondsBetweenHops);
    }

    /// <summary>All of them have come up.</summary>
    public void Settle()
    {
        // Writes the end of the hop directly, for doors whose tween was cut short or never played.
        // It stops no tween, and one still running would write the scale again.
        foreach (var door in (ReadOnlySpan<Door>)[_ranking, _shop, _leave])
            door.Object.Box.Scale = Vector2.One;
    }

    private static Action Clicking(Action onClick) => () =>
    {
        AudioManagerBehaviour.PlayButtonClick();
        onClick();
    };

    /// <summary>
    /// The object's name is also the end of its translation key: "Ranking" asks for
    /// GUILD_DOOR_RANKING. Renaming a door or a way therefore needs a new text too.
    /// </summary>
    private static SceneObject Label(string name, bool isQuiet) =>
        Look.Translated("GUILD_DOOR_" + name.ToUpperInvariant(), isQuiet ? Name with { Color = Look.Lilac } : Name, "Name");

    private static SceneObject RowOf(string name, params ReadOnlySpan<SceneObject> ways)
    {
        var row = new SceneObject(name, new Panel(Row), new Row { CrossAlign = Align.Stretch, Padding = new Padding(4, 0) });
        foreach (var way in ways)
            row.Add(way);
        return row;
    }

    private static SceneObject Way(string name, string picture, Action onClick)
    {
        // An equal Flexible lets the ways share the row evenly, six for the leader and two for an
        // officer.
        var way = new SceneObject(name, new HitArea(), new Button(Clicking(onClick)), new LayoutElement { Flexible = 1 })
        {
            Look.Icon(picture, 42).At(Anchor.Top, 0, -12),
            Look.Translated("GUILD_DOOR_" + name.ToUpperInvariant(),
                Look.Small with { Align = TextAlign.Center, Size = 18, SmallestSize = 12, Color = SKColors.White }).FillBottom(26, 6, 2, 2),
        };
        // Setup looks for "Waiting" in both rows and relies on finding it, so each row needs a way
        // with exactly this name.
        if (name == "Applications")
            way.Add(Look.Badge("!", Look.RedBadge, "Waiting").At(Anchor.Top, 28, -6));
        // Each of its levels brings a point that only the leader can give.
        if (name == "Skills")
        {
            // Unlike the mark above, this one doesn't wait for Setup: it is given the events after
            // which the answer may change. Without a guild the comparison with true gives false.
            way.Add(new PlaceBadge(null, static () => GameManager.Backend.Guilds.MyGuild?.IsAbleToUpgradeGuildSkill == true, EventManager.OnGuildRefreshed, EventManager.OnGuildSkillAssigned)
                .Create().At(Anchor.Top, 28, -6));
        }

        return way;
    }

    /// <summary>One thing on the grass, with its name below.</summary>
    private sealed class Door
    {
        /// <summary>
        /// Carries the scale of the camp, while Object carries that of the hop. On one box, Place
        /// and a running hop would overwrite each other, and the label would shrink with the camp.
        /// </summary>
        private readonly SceneObject _thing;
        private readonly float _size;

        public Door(string name, string picture, float size, Action onClick, bool isQuiet = false)
        {
            _size = size;
            _thing = new SceneObject("Thing")
            {
                GuildPieces.Shadow(size * 1.3f, 22).At(Anchor.Bottom, 0, -9),
                new SceneObject("Picture", new StandingPicture { Id = picture, CatchesPointer = false }).Fill(),
            }.Size(size, size).At(Anchor.Bottom, 0, LabelHeight + 8);
            Object = new SceneObject(name, new HitArea(), new Button(Clicking(onClick))) { _thing, Label(name, isQuiet).FillBottom(LabelHeight) };
        }

        public SceneObject Object { get; }

        public void Place(float x, float foot, float scale)
        {
            // Only the thing's share of the height follows the scale. A size of 76 at 1.25 gives
            // 95 + 28 + 8 = 131, with the thing's lower edge on the foot line.
            Object.Size(100, (_size * scale) + LabelHeight + 8).PivotAt(0.5f, 0).Put(x, foot + LabelHeight + 8);
            _thing.Box.Scale = new Vector2(scale);
        }

        public void Hop(Component owner, float delay)
        {
            // Set at once and not by the tween, or the door would stand there at full size during
            // its delay.
            Object.Box.Scale = Vector2.Zero;
            new TweenFloat(at => Object.Box.Scale = new Vector2(at), 0, 1)
            {
                Creator = owner, Delay = delay, Time = 0.3f, UnscaledTime = true, AnimationCurve = Curves.Spring, OnFinished = () => Object.Box.Scale = Vector2.One,
            }.Play();
        }
    }
}
