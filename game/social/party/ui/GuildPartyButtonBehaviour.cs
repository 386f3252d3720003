/*
 * Shows the state of the guild's party as a mark on the world and handles a tap on it. Refresh
 * works out from guild, party and remote config whether the mark is there and what it says; guild
 * events and a timer in OnUpdate both call it. OnUpdate then places and moves the mark by _risen,
 * which runs from 0 on the ground to 1 in the air. The component sits on the outer object and only
 * the inner _sign is switched off, so updates go on while there is no news.
 */
using System.Collections;
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The party's pot under a balloon, tied to a peg on the shore. It flies while there is a party; while one can still be opened it stands
/// on the ground. The time is written on the pot.
/// </summary>
public sealed class GuildPartyButtonBehaviour : Component
{
    private const double TIME_BETWEEN_REFRESH = 0.2;
    private const int MostLooks = 10;

    private const float X = 59;
    private const float PegX = 24;
    private const float Ground = 574;

    /// <summary>Of the pot's bottom above the ground.</summary>
    private const float Height = 121;

    private const float Lowest = 56;

    /// <summary>A smaller one can't be seen, and would ask for a new picture.</summary>
    private const int ProgressSteps = 50;

    private const float BalloonHeight = 136;
    private const float SecondsToRise = 0.9f;
    private const float Bob = 4;
    private const double BobSeconds = 6;

    private static readonly PaintedSet Painted = new("waiting");

    internal readonly Label _time = new("", PendantLine.Writing with { SmallestSize = 12, Outline = 3 });

    /// <summary>What the time is for, while the fire can still be lit.</summary>
    private readonly SceneObject _caption = Look.Translated("GUILD_PARTY_TIME_LEFT_FOR_OPENING", PendantLine.Writing with { Size = 16, SmallestSize = 12, Outline = 3 }, "Caption");

    /// <summary>How far the party is.</summary>
    internal readonly Bar _finishProgress = new(Look.GoldBar);

    private readonly SceneObject _balloon;
    private readonly SceneObject _peg = Painted.Create("peg", PegX, name: "Peg");
    private readonly Rope _rope = new() { CatchesPointer = false };
    private readonly SceneObject _ropeObject;
    private readonly SceneObject _sign;
    private readonly CanvasGroup _all = new();
    private double _nextRefresh;
    private bool _isBigBang;
    private float _risen;
    private Pace _pace = new(20);

    private GuildPartyButtonBehaviour()
    {
        _balloon = new SceneObject("Party", new HitArea(), new Button(OnClick))
        {
            new SceneObject("Bottom") { Painted.Create("balloon", name: "Balloon") }.Size(0, 0).At(Anchor.Bottom),
            new SceneObject("Time", _time).Size(62, 22).At(Anchor.Bottom, 0, 10),
            _caption.Size(104, 22).At(Anchor.Bottom, 0, -16),
            new SceneObject("Progress", _finishProgress).Size(60, 10).At(Anchor.Bottom, 0, -2),
            new GuildPartyMilestoneBadge().Create().At(Anchor.Bottom, 36, 27),
        }.Size(94, BalloonHeight).At(Anchor.BottomLeft).PivotAt(0.5f, 0);
        _ropeObject = new SceneObject("Rope", _rope).Size(60, 60).At(Anchor.BottomLeft);
        _sign = new SceneObject("Shore") { _ropeObject, _peg, _balloon }.Size(0, 0).At(Anchor.BottomLeft);
    }

    private static Guilds Guilds => GameManager.Backend.Guilds;

    private static GuildParty Party => GameManager.Backend.GuildParty;

    private static bool MayOpen => Guilds.IsLeader || Guilds.IsOfficer;

    /// <summary>
    /// The seconds are the window for opening: at zero the offer is gone, and members without a
    /// rank don't get it at all.
    /// </summary>
    private static bool CanBeOpened => !Party.IsOpened && Party.SecondsLeftTillOpeningIsPossible > 0 && MayOpen;

    private static bool IsClosed
    {
        get
        {
            var (now, config) = (Timer.ServerTimestamp(), GameMaster.Firebase.Config);
            return now > config.GetLongValue(FirebaseRemoteDefaultConfig.GUILD_PARTY_CLOSE_TS) && now < config.GetLongValue(FirebaseRemoteDefaultConfig.GUILD_PARTY_OPEN_TS);
        }
    }

    public static SceneObject Create()
    {
        var button = new GuildPartyButtonBehaviour();
        return new SceneObject("Guild Party", new Canvas(), button._all, button) { button._sign.Hidden() }.Fill();
    }

    public void Refresh()
    {
        if (GameManager.PlayerOrNone == null)
            return;
        // The world has better things to show than a party that nobody can go to.
        var isNews = Guilds.IsInGuild && (IsClosed || Party.IsOpened || CanBeOpened);
        // Back on the ground, so that the next party rises from there and doesn't appear already
        // aloft.
        if (!isNews)
            _risen = 0;
        _sign.ChangeActive(isNews);
        if (!isNews)
            return;
        // Closing comes first and counts down to the reopening, whatever the party does. Then
        // follow the time to the party's end, zero for one that is opened but not active, and last
        // the window for opening.
        var seconds = IsClosed ? (int)(GameMaster.Firebase.Config.GetLongValue(FirebaseRemoteDefaultConfig.GUILD_PARTY_OPEN_TS) - Timer.ServerTimestamp())
            : Party.IsActive ? Party.SecondsLeftTillFinish : Party.IsOpened ? 0 : Party.SecondsLeftTillOpeningIsPossible;
        _finishProgress.SceneObject.ChangeActive(Party.IsActive && !IsClosed);
        // Steps of one fiftieth: with 900 of 3600 seconds left, 50 × 0.75 = 37.5 is cut to 37,
        // thus 0.74. Math.Max keeps a party time of zero from being a divisor.
        _finishProgress.Fraction = MathF.Floor(ProgressSteps * (1 - (seconds / (float)Math.Max(1, Party.Config.GuildPartyTime)))) / ProgressSteps;
        _caption.ChangeActive(CanBeOpened && !IsClosed);
        _time.Text = seconds == 0 ? "" : seconds switch
        {
            < 3600 => StringFormat.TimeLeft(seconds),
            < 86400 => $"{seconds / 3600}h",
            _ => $"{seconds / 86400}d",
        };
    }

    /// <summary>The way to the party, from the mark over the world as from the party's place in heaven.</summary>
    public static void OnClick()
    {
        AudioManagerBehaviour.PlayButtonClick();
        // The order matters: closing beats everything, and any member may enter an opened party,
        // so the rank is asked only when there is none yet.
        if (IsClosed)
            AlertManager.Show("COMMING_SOON");
        else if (!Guilds.IsInGuild)
            AlertManager.Show("ALERT_GUILD_PARTY_NOT_IN_GUILD");
        else if (Party.IsOpened)
            Screens.Open(PopAbleType.GuildPartyPopup);
        else if (!MayOpen)
            AlertManager.Show("ALERT_GUILD_PARTY_NOT_OPENED");
        else
            GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isYes =>
            {
                // The rank is asked again because it may have changed while the question stood
                // open.
                if (isYes && MayOpen)
                    Party.OpenParty(static () => RoutineInvoker.Run(Enter()));
            }, "CONFIRM_OPEN_GUILD_PARTY", StringFormatter.TimeWithSymbols((int)Party.Config.GuildPartyTime)) { CreateView = FireView.Create });
    }

    /// <summary>Whoever has lit the fire stands at it as soon as it burns.</summary>
    private static IEnumerator Enter()
    {
        // Party may not say that it is opened yet when OpenParty calls back, so it is looked at up
        // to 10 times, 0.2 seconds apart: about 2 seconds. If it is open already, there is no
        // wait.
        for (var i = 0; i < MostLooks && !Party.IsOpened; i++)
            yield return Wait.RealSeconds((float)TIME_BETWEEN_REFRESH);
        if (Party.IsOpened && !GameMaster.PopupManager.IsAnythingOpened())
            Screens.Open(PopAbleType.GuildPartyPopup);
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnGuildRefreshed, Refresh);
        Listen(EventManager.OnGuildPartyRefreshed, Refresh);
        Listen(EventManager.OnBigBangStarted, () => _isBigBang = true);
        Listen(EventManager.OnBigBangDone, () => _isBigBang = false);
        Refresh();
    }

    protected override void OnUpdate()
    {
        // Math.Abs lets a clock that has jumped back cause a refresh too, instead of waiting until
        // it has caught up.
        if (Math.Abs(Time.UnscaledNow - _nextRefresh) >= TIME_BETWEEN_REFRESH)
        {
            _nextRefresh = Time.UnscaledNow;
            Refresh();
        }

        // Hidden through alpha and raycasts only, so this update keeps running and can bring the
        // mark back.
        var isSeen = !_isBigBang && GameMaster.SceneManager.GetCurrentGameScene() == null && Arrival.Age > 0.45f;
        (_all.Alpha, _all.BlocksRaycasts) = (isSeen ? 1 : 0, isSeen);
        if (!isSeen || !_sign.IsActiveSelf || WorldView.Current is not { } world)
            return;
        // It belongs to the world and glides with it.
        var shore = new Vector2(0, MathF.Round(Box.FromWorld(world.PlaceOf(new Vector2(0, Ground))).Y));
        if (_sign.Box.Position != shore)
            _sign.Box.Position = shore;
        var goal = Party.IsOpened ? 1 : 0;
        // While it rises or sinks, each frame counts; once it is there only the bobbing is left,
        // and _pace thins that out.
        if (_risen == goal && !_pace.IsDue())
            return;
        // Sign gives 1, 0 or -1, so it moves towards the goal or stays. A frame of 0.09 seconds is
        // a step of 0.1, and Clamp catches the overshoot at either end.
        _risen = Math.Clamp(_risen + (MathF.Sign(goal - _risen) * Time.UnscaledDelta / SecondsToRise), 0, 1);
        var at = Curves.EaseOut(_risen);
        // The longer the pendant above it, the lower it floats.
        var highest = Math.Clamp(RootCanvasBehaviour.GetSafeArea().Bottom - 12 - IncomeModifiersBarBehaviour.End - shore.Y - BalloonHeight, Lowest, Height);
        // The phase is cut to one turn while still a double, since a float loses fine steps when
        // the time is large. The factor at lets the bobbing grow with the height and stop on the
        // ground.
        var bob = GameMaster.Settings.IsLowBatteryUsageEnabled ? 0 : Bob * MathF.Sin((float)(Time.UnscaledNow / BobSeconds % 1 * Math.Tau)) * at;
        var bottom = MathF.Round((highest * at) + bob);
        _balloon.Box.Position = new Vector2(X, bottom);
        // It grows only on the way up, from a quarter of its size: with at = 0.5 it is 0.625.
        // Standing or sinking, it has its full size.
        _balloon.Box.Scale = new Vector2(goal == 1 ? 0.25f + (0.75f * at) : 1);
        // The rope begins 12 above the ground; with the pot at 121 it is 35 wide and 109 high.
        // Math.Max keeps the size positive near the ground, where the rope is hidden.
        _ropeObject.Box.Size = new Vector2(X - PegX, Math.Max(1, bottom - 12));
        _ropeObject.Box.Position = new Vector2(PegX, 12);
        _ropeObject.SetActive(bottom > 14);
    }

    /// <summary>From the peg, which is at its lower left corner, up to the pot; it hangs a little.</summary>
    private sealed class Rope : Graphic
    {
        protected override void Draw(Painter painter, SKRect bounds)
        {
            using var way = new SKPathBuilder();
            way.MoveTo(bounds.Left, bounds.Bottom);
            // Y grows downwards. The control point lies near the right edge and only 28% up, which
            // pulls the line below the straight way.
            way.QuadTo(new SKPoint(bounds.Right - 2, bounds.Bottom - (bounds.Height * 0.28f)), new SKPoint(bounds.Right, bounds.Top));
            using var line = way.Detach();
            painter.Path(line, MarksColumn.Cord, 3);
        }
    }
}
