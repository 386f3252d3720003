/*
 * Opens the login calendar as a scrollable hill, lets its days appear one by one and claims the
 * present of today. Create builds the tree once; Setup runs for an opening and fills the progress,
 * the hill and the button from GameManager.DailyLoginCalendar. StartSpawnRoutine lays out the hill
 * first, then runs SpawnDaySlots, which places each slot by BadgersHill and calls in the badger at
 * today's. The slots are kept by position and used again. Calendar days count from 1, while
 * positions and the tunnel count from 0. Hide stops the routine before the popup closes.
 */
using System.Collections;
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The badger digs one chamber further each day, and in each lies a present. His tunnel shows how far he has come.</summary>
public sealed class DailyCalendarPopupBehaviour : PopableObject
{
    private const float _delayBetweenSpawns = 0.03f;
    private const float SecondsToWalkIn = 0.5f;

    /// <summary>The grass hangs over the earth from here.</summary>
    private const float Grass = 320;
    /// <summary>
    /// The sky reaches 56 below the line where the earth begins, 376 against 320, and that overlap
    /// is where the grass hangs over.
    /// </summary>
    private const float SkyHeight = 376;
    private const float EarthWidth = 960;
    private const float EarthHeight = 1000;
    private const float BadgerWidth = 112;

    /// <summary>The last week can be scrolled up from behind the button and the menu.</summary>
    private const float FootHeight = 112;

    /// <summary>The month with its button.</summary>
    private const float WeeksHeight = 960;

    private static readonly PanelStyle Depth = new() { Fill = SKColor.Parse("#2A1848").WithAlpha(0), FillBottom = SKColor.Parse("#2A1848") };
    private static readonly SoundSource[] Digging = [new("ground 1"), new("ground 2"), new("ground 3")];

    internal readonly ButtonLoader _claimButton = new("", ButtonColor.Green);
    internal readonly Label _progressLabel = new("", Look.Heading with { Size = 21, Align = TextAlign.Center }) { FitsWidth = true };
    internal readonly BadgersTunnel _progressBar = new() { CatchesPointer = false };
    internal readonly SceneObject _gridForSlots = new SceneObject("Days").Fill();

    /// <summary>
    /// Keyed by position from 0, not by day number. Slots stay here between openings, hidden until
    /// the routine reaches them.
    /// </summary>
    private readonly Dictionary<int, SceneObject> _spawnedSlots = [];
    private readonly SceneObject _hill = new SceneObject("Hill").Size(0, 800);
    private readonly ScrollView _scroll;
    private readonly SceneObject _badger = Look.Icon("things/daily/badger", BadgerWidth, "Badger").Hidden();
    private readonly SceneObject _light = new SceneObject("Light")
    {
        new SceneObject("Glow", new Drawing(static (painter, bounds) => painter.Spark(bounds, SKColor.Parse("#FFB85A").WithAlpha(0xD8))) { CatchesPointer = false }).Size(470, 470).At(Anchor.Center),
        new Rays(SKColor.Parse("#FFE7A8").WithAlpha(0xE0), 20, softness: 0.2f).Create().Size(640, 640).At(Anchor.Center),
    }.Size(10, 10).Hidden();

    /// <summary>
    /// Stays set when the routine has run to its end; only StopSpawnRoutine clears it.
    /// </summary>
    private Routine? _spawnRoutine;

    private DailyCalendarPopupBehaviour()
    {
        // It comes by itself, so whatever it covers comes back.
        IsTopBarVisible = true;
        _scroll = new ScrollView { Content = _hill };
    }

    private static DailyLoginCalendar Calendar => GameManager.DailyLoginCalendar;

    public static SceneObject Create()
    {
        var popup = new DailyCalendarPopupBehaviour();
        popup._hill.Add(new SceneObject("Earth", new Picture("things/daily/earth") { CatchesPointer = false }).Size(EarthWidth, EarthHeight).At(Anchor.Top));
        // The light lies lowest, then the tunnel, the days and the badger. The tunnel's place is
        // 60 wider on each side, which BadgersTunnel takes back by shifting its canvas, so its
        // path shares the coordinates of the slots. SetupHill finds this object by its name.
        popup._hill.Add(new SceneObject("Inside")
        {
            popup._light, new SceneObject("Tunnel", popup._progressBar).Fill(-BadgersTunnel.Aside, 0, -BadgersTunnel.Aside, 0), popup._gridForSlots, popup._badger,
        }.FillTop(0));
        var earth = new SceneObject("Earth", popup._scroll, new Mask(), new HitArea()).Fill(0, Grass, 0, 0);
        var meadow = new SceneObject("Meadow", new Mask())
        {
            new SceneObject("Sky", new Picture("things/daily/hill") { CatchesPointer = false }).Size(EarthWidth, SkyHeight).At(Anchor.Bottom),
        }.Size(EarthWidth, SkyHeight).At(Anchor.Top);
        return Look.Place("Daily Calendar", popup, "DAILY_LOGIN_HEADER",
            new SceneObject("Hill Side", new Panel(SKColor.Parse("#331D55")), new HeroRoom(meadow, earth, WeeksHeight) { Between = Grass - SkyHeight, Smallest = 0.84f, IsStage = true })
            {
                earth, meadow,
            },
            new SceneObject("Progress", new Panel(Look.Plaque with { Corners = 20 }), new Row { FitsContent = true, Padding = new Padding(32, 0), CrossAlign = Align.Stretch })
            {
                new SceneObject("Text", popup._progressLabel),
            }.Size(0, 40).At(Anchor.Top, 0, 12),
            // What still lies deeper grows dark below the button.
            new SceneObject("Foot", new Panel(Depth) { CatchesPointer = false }).FillBottom(FootHeight + 40, -16, -16, -16),
            new SceneObject("Claim", popup._claimButton).Size(360, 78).At(Anchor.Bottom, 0, -6));
    }

    public override void Setup(object? parameter)
    {
        SetupProgressBar();
        StartSpawnRoutine();
        SetupButton();
    }

    public void SetupProgressBar()
    {
        // Day 17 is position 16. A current day of 0 is held at the first chamber.
        _progressBar.Today = Math.Max(0, Calendar.GetCurrentCalendarDay() - 1);
        _progressLabel.Text = GameManager.Language.Get("DAILY_LOGIN_PROGRESS", Calendar.GetCurrentCalendarDay(), Calendar.TotalDaysNumber);
    }

    public void StartSpawnRoutine()
    {
        // Two routines at once would set up the same slots, so the old one has to end first. All
        // slots are hidden too, as a shorter calendar would not reach the last of them. SetupHill
        // comes before the run because the routine reads the scroll offset.
        StopSpawnRoutine();
        foreach (var slot in _spawnedSlots.Values)
            slot.SetActive(false);
        SetupHill();
        _spawnRoutine = RoutineInvoker.Run(SpawnDaySlots());
    }

    public SceneObject GetSlot(int position)
    {
        // A slot that was destroyed in the meantime is replaced under the same position. A new one
        // starts hidden, so it can't show before it is placed.
        if (_spawnedSlots.TryGetValue(position, out var slot) && !slot.IsDestroyed)
            return slot;
        slot = DailyCalendarDaySlotBehaviour.Create().Hidden();
        _gridForSlots.Add(slot);
        return _spawnedSlots[position] = slot;
    }

    public void StopSpawnRoutine()
    {
        RoutineInvoker.Stop(_spawnRoutine);
        _spawnRoutine = null;
    }

    public void SetupButton()
    {
        _claimButton.IsEnabled = Calendar.IsAbleToBeDisplayed();
        _claimButton.UpdateText(GameManager.Language.Get("BUTTON_CLAIM_REWARD"), true);
        // Setup may run again on the same button. Without this the listeners would pile up and one
        // click would claim several times.
        _claimButton.OnClick.RemoveAllListeners();
        _claimButton.OnClick.AddListener(OnClickClaim);
    }

    /// <summary>It closes whatever comes of it, as it stands: as long as a present waits, it opens again.</summary>
    public void OnClickClaim() => Calendar.ClaimCurrentDay(isAccepted =>
    {
        // The answer may come after the popup was closed or destroyed. Then there is nothing left
        // to hide, and the sound is left out too.
        if (IsDestroyed || !GameMaster.PopupManager.IsOpened(PopupType))
            return;
        if (isAccepted)
            AudioManagerBehaviour.PlayRewardClip();
        GameMaster.PopupManager.Hide(PopupType);
    });

    public override void Hide()
    {
        StopSpawnRoutine();
        base.Hide();
    }

    private IEnumerator SpawnDaySlots()
    {
        // On a current day of 0 this is -1: PlaceOf then widens no chamber, and no position
        // matches, so the badger stays away.
        var today = Calendar.GetCurrentCalendarDay() - 1;
        foreach (var (position, day) in Calendar.GetAllDays().Index())
        {
            if (IsDestroyed)
                yield break;
            var slot = GetSlot(position);
            var (middle, size) = BadgersHill.PlaceOf(position, today);
            // PlaceOf gives a middle counted downwards, but the anchor wants the upper left corner
            // with up as positive. For day 17 the middle (280, 492) and the size 192 by 138 give
            // (184, -423).
            slot.Size(size.X, size.Y).At(Anchor.TopLeft, middle.X - (size.X / 2), -middle.Y + (size.Y / 2));
            var behaviour = slot.Get<DailyCalendarDaySlotBehaviour>()!;
            behaviour.Setup(day);
            slot.SetActive(true);
            behaviour.LightUp();
            // One sound for each week begun: positions 0, 7, 14 and 21 play the first, second,
            // third and again the first.
            if (position % BadgersHill.InRow == 0)
                Digging[position / BadgersHill.InRow % Digging.Length].Play();
            if (position == today)
                LetBadgerIn(middle, size);
            // Nobody waits for what lies above the view.
            if (middle.Y > _scroll.Offset.Y)
                yield return Wait.Seconds(_delayBetweenSpawns);
        }
    }

    /// <summary>As high as its weeks need. One that is higher than the window begins with today in view.</summary>
    private void SetupHill()
    {
        var (days, today) = (Calendar.TotalDaysNumber, Math.Max(0, Calendar.GetCurrentCalendarDay() - 1));
        var height = BadgersHill.HeightFor(days);
        // 28 days make four rows and a height of 848; the foot brings the content to 960.
        _hill.Box.Size = _hill.Box.Size with { Y = height + FootHeight };
        _hill.Find("Inside")!.Size(BadgersHill.Width, height).At(Anchor.Top);
        var (middle, _) = BadgersHill.PlaceOf(today, today);
        // The light's holder is 10 by 10, so 5 each way centres it on the chamber. Light and
        // badger are hidden again here and wait for the routine to reach today.
        _light.At(Anchor.TopLeft, middle.X - 5, -middle.Y + 5).SetActive(false);
        _badger.SetActive(false);
        // This asks for today's middle about 468 below the upper edge of the view. For day 28,
        // whose middle is at 668, that is an offset of about 200, so the first row at 140 appears
        // without delay.
        _scroll.Offset = new Vector2(0, middle.Y - (BadgersHill.RowHeight * 2.66f));
    }

    private void LetBadgerIn(Vector2 middle, Vector2 chamber)
    {
        // The badger stands near the chamber's lower left. The middle (280, 492) of day 17 gives
        // (190, -460).
        var end = new Vector2(middle.X - (chamber.X / 2) + 6, -middle.Y - (chamber.Y / 2) + 101);
        _light.SetActive(true);
        _badger.At(Anchor.TopLeft).SetActive(true);
        // He slides in from 130 to the left, while the sine over three half turns makes three
        // little hops of 3. At 1 both parts are gone and he stands exactly at the end.
        new TweenFloat(at => _badger.Box.Position = end + new Vector2(-130 * (1 - at), 3 * MathF.Abs(MathF.Sin(at * MathF.PI * 3))), 0, 1)
        {
            Creator = this, Time = SecondsToWalkIn, UnscaledTime = true, AnimationCurve = Curves.EaseOut,
        }.Play();
        // The same place the tween has at 0, set by hand so that he doesn't depend on its first
        // step to stand there.
        _badger.Box.Position = end - new Vector2(130, 0);
    }
}
