/*
 * Seats one golden quest at a time on a hanging swing, with a badge that counts them all, and
 * opens the seated one when clicked. Game events call Refresh, which picks the quest; if it is
 * another one, Seated changes the figure and makes it wait to fall. OnUpdate draws the fall, the
 * dip, the badge and the swinging from the time since _landed. OnClick puts the quest at the end
 * of _heard, which the next Refresh uses for its choice. While _quest is null, updates and clicks
 * do nothing.
 */
using System.Globalization;
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The swing at the end of the string. On it sits somebody who has a wish; after he was asked about it, the next one takes his place.
/// The number tells how many there are.
/// </summary>
internal sealed class GoldenQuestsIndicators : HangingThing
{
    private const float Seat = -113;
    private const float SwingSeconds = 3.2f;
    private const float Swing = 3;
    private const float FallHeight = 70;
    private const float SecondsToFall = 0.24f;
    private const float SecondsToSettle = 0.5f;
    private const float GivesWay = 9;
    private const float SecondsOfBlink = 0.14f;
    /// <summary>
    /// Id of the one who is drawn as the owl, the only figure that blinks.
    /// </summary>
    private const int Minerva = 3;

    private static readonly PaintedSet Painted = new("waiting");
    private static readonly SoundSource Lands = new("ground 1") { Volume = 0.3f };
    private static readonly PanelStyle Red = Look.RedBadge with { Corners = 15, Border = SKColors.White, BorderWidth = 2.5f };
    private static readonly PanelStyle Green = Red with { Fill = Look.GreenBadge.Fill };

    private readonly StandingPicture _others = new() { CatchesPointer = false };
    private readonly Picture _owlPicture;
    private readonly SceneObject _owl = Painted.Create("owl", name: "Owl");
    private readonly SceneObject _sitter = new SceneObject("Sitter").Size(0, 0).At(Anchor.Top);
    private readonly SceneObject _ropes;
    private readonly Panel _badge = new(Red) { CatchesPointer = false };
    private readonly Label _count = new("", Look.BadgeText with { Size = 18, SmallestSize = 12 });
    private readonly SceneObject _badgeObject;

    /// <summary>Who has told his wish already sits at the end of the line.</summary>
    private readonly List<int> _heard = [];
    private Quest? _quest;
    /// <summary>
    /// Unscaled time of the landing. It lies in the future during the fall, and infinity means that
    /// the fall hasn't begun.
    /// </summary>
    private double _landed = double.PositiveInfinity;
    private double _nextBlink;
    private bool _hasNews;
    private bool _hasLanded;
    private Pace _pace = new(20);

    internal readonly SceneObject _bg;

    private GoldenQuestsIndicators()
    {
        _owlPicture = _owl.Get<Picture>()!;
        _sitter.Add(_owl);
        _sitter.Add(new SceneObject("Other", _others).Size(78, 88).At(Anchor.Bottom));
        // Swing and sitter share this object, so they dip and turn together; the badge is outside
        // it and stays upright.
        _ropes = new SceneObject("Ropes") { Painted.Create("swing", name: "Swing"), _sitter }.Size(0, 0).At(Anchor.Top);
        _badgeObject = new SceneObject("Count", _badge) { new SceneObject("Number", _count).Fill() }.Size(30, 30).At(Anchor.Top, 34, -18);
        _bg = new SceneObject("Wish", new HitArea(), new Button(OnClick)) { _ropes, _badgeObject }.Fill().Hidden();
    }

    public override float Length => 127;

    public static SceneObject Create()
    {
        var indicators = new GoldenQuestsIndicators();
        return new SceneObject("Golden Quests", indicators) { indicators._bg }.Size(95, 125);
    }

    public void Refresh()
    {
        if (!GameManager.IsPlaying)
            return;
        var quests = GameManager.Quests.ActiveGoldenQuests;
        IsThere = quests.Count > 0 && Arrival.KnowsTheFirstSteps;
        _bg.SetActive(IsThere);
        if (!IsThere)
        {
            // Forgotten, so that whoever comes next is seated and falls anew, even if it is the
            // same quest.
            _quest = null;
            return;
        }

        // What is done first, and then whoever has waited longest.
        var next = quests.OrderByDescending(static quest => quest.IsAbleToBeClaimed).ThenBy(quest => _heard.IndexOf(quest.Id)).First();
        // Compared by id, so a refresh that picks the same quest doesn't make its figure fall
        // again.
        if (next.Id != _quest?.Id)
            Seated(next);
        var isDone = _quest!.IsAbleToBeClaimed;
        _badge.Style = isDone ? Green : Red;
        _count.Text = quests.Count.ToString(CultureInfo.InvariantCulture);
        // A single quest that is seen and not yet done gets no badge; a second quest, a new one or
        // a finished one brings it back.
        _hasNews = isDone || quests.Count > 1 || !_quest.IsSeen;
    }

    /// <summary>
    /// Fits the event that passes a dialog; the dialog itself isn't needed.
    /// </summary>
    public void Refresh(SingleDialog dialog) => Refresh();

    public void OnClick()
    {
        if (_quest is not { } quest)
            return;
        // Removed first, so an id is listed once and moves to the end. With 4 and 1 in the list,
        // quest 2 gets -1 from IndexOf and comes before both, then 4, then 1, as long as all are
        // equally ready.
        _heard.Remove(quest.Id);
        _heard.Add(quest.Id);
        GameMaster.PopupManager.Show(PopAbleType.Quest, quest);
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnAgeStateChanged, Refresh);
        Listen(EventManager.OnBigBangDone, Refresh);
        Listen(EventManager.OnResearchesStateChanged, Refresh);
        Listen(EventManager.OnIncomeStateChanged, Refresh);
        Listen(EventManager.OnQuestsStateChanged, Refresh);
        Listen(EventManager.OnDialogReceived, Refresh);
        Listen(EventManager.OnQuestMarkedAsSeen, Refresh);
        Listen(EventManager.OnGameStarted, Refresh);
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, Refresh);
        // Events aren't relied on for the first state, so it is read at once.
        Refresh();
    }

    protected override void OnUpdate()
    {
        if (_quest == null || !_pace.IsDue())
            return;
        // He comes when the string hangs, and anew only while the player can see it.
        if (double.IsPositiveInfinity(_landed) && Arrival.Age > 0.36f && Arrival.IsWorldFree)
            _landed = Time.UnscaledNow + SecondsToFall;
        // Negative during the fall. If the landing is set for 10.24 at time 10, this runs from
        // -0.24 to 0. While the figure waits it is held at -0.24, the very start.
        var since = double.IsPositiveInfinity(_landed) ? -SecondsToFall : (float)(Time.UnscaledNow - _landed);
        var height = since >= 0 ? 0 : FallHeight * (1 - Curves.EaseIn(Math.Clamp((since + SecondsToFall) / SecondsToFall, 0, 1)));
        // A fading wave: close to 9 on landing, about -2 after 0.2 seconds, so the line springs
        // back past its rest, and cut to 0 after half a second.
        var dip = since is > 0 and < SecondsToSettle ? GivesWay * MathF.Exp(-7 * since) * MathF.Cos(14 * since) : 0;
        _sitter.Box.Position = new Vector2(0, MathF.Round(Seat + height));
        // Strictly greater, so the figure is hidden as long as it waits at the start of the fall.
        _sitter.SetActive(since > -SecondsToFall);
        _badgeObject.ChangeActive(_hasNews && since > 0.2f);
        // Grows from the 0.2 seconds at which it appears to full size at 0.4. At 0.25 the spring
        // curve is given 0.5.
        _badgeObject.Box.Scale = new Vector2(since < 0.4f ? Curves.Spring(Math.Clamp((since - 0.1f) / 0.3f, 0.3f, 1)) : 1);
        // Plays once for each landing: a newly seated figure makes the time negative again, which
        // resets _hasLanded below.
        if (since >= 0 && !_hasLanded)
            Lands.Play();
        _hasLanded = since >= 0;
        // Sways up to 3 to either side in 3.2 seconds, or hangs still when low battery usage is
        // on.
        var swing = GameMaster.Settings.IsLowBatteryUsageEnabled ? 0 : Swing * MathF.Sin((float)(Time.UnscaledNow / SwingSeconds % 1 * Math.Tau));
        _ropes.Box.Position = new Vector2(0, -MathF.Round(dip));
        // Rounded to thirds, so 2.4 becomes 2.33 and the angle changes only in small steps.
        _ropes.Box.Rotation = MathF.Round(swing * 3) / 3;
        Blink();
    }

    /// <summary>
    /// Changes the figure only. Infinity makes OnUpdate wait until the world is free before it lets
    /// the figure fall.
    /// </summary>
    private void Seated(Quest quest)
    {
        _quest = quest;
        _landed = double.PositiveInfinity;
        // A quest without anybody to ask for it gets the owl too, so Npc can't be null where the
        // other picture is chosen.
        var isOwl = quest.Npc is not { } npc || npc.Id == Minerva;
        _owl.SetActive(isOwl);
        _others.Id = isOwl ? "" : quest.Npc!.NpcSprite;
    }

    private void Blink()
    {
        if (!_owl.IsActiveSelf)
            return;
        var now = Time.UnscaledNow;
        // Once a blink is over, the next is set 5 to 9 seconds ahead. _nextBlink begins at 0, so
        // the first call normally just sets a time. The closed eyes last from that time for 0.14
        // seconds.
        if (now > _nextBlink + SecondsOfBlink)
            _nextBlink = now + 5 + (4 * Luck.Dice.NextDouble());
        _owlPicture.Id = now >= _nextBlink ? "things/waiting/owl-blink" : "things/waiting/owl";
    }
}
