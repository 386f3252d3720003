using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// Celebrates a new eon: where sun and sea meet a ring of light opens, and inside it lies the new world. When it closes, the player stands in
/// that very world.
/// </summary>
public sealed class NewEonPresentationPanelBehaviour : PopableObject
{
    /// <summary>Until the menu can be seen again.</summary>
    private const float SecondsToClose = 0.3f;

    /// <summary>Until it has come, or another screen has taken its place.</summary>
    private const float SecondsToCome = 2;

    private const float RiseFrom = 0.2f;
    private const float RingFrom = 0.72f;
    private const float RingSeconds = 1.38f;
    private const float WordsFrom = 0.75f;
    private const float BetweenWords = 0.1f;
    private const float RewardFrom = 2.1f;
    private const float End = 2.6f;

    /// <summary>Past the edges of a phone's window; a wider one needs more.</summary>
    private const float LeastReach = 1180;

    /// <summary>Beside the words the ring stays, around the hero.</summary>
    private const float RadiusBeside = 547;

    /// <summary>So that the words can be read over any sky.</summary>
    private static readonly PanelStyle DuskAbove = new() { Fill = Look.Night.WithAlpha(0xE0), FillBottom = Look.Night.WithAlpha(0) };
    private static readonly PanelStyle DuskBelow = new() { Fill = Look.Night.WithAlpha(0), FillBottom = Look.Night.WithAlpha(0xE0) };

    internal readonly Label _eonName = new("", Look.Title with { Size = 86, Outline = 10, Shadow = 6, SmallestSize = 34 });
    internal readonly Label _eonDescription =
        new("", Look.Body with { Size = 22, Color = SKColors.White, Align = TextAlign.Center, Place = TextPlace.Top, Outline = 5, MaxLines = 3 });
    internal readonly SceneObject _button;
    internal readonly RewardChips _reward = new(100);

    private static readonly PerGame<bool> OldWorldIsNeeded = new(static () => false);

    private readonly Label _header = new("", Look.Title with { Size = 31, Color = Look.Gold, Outline = 6 });
    private readonly WorldBehind _behind = new();
    private readonly CanvasGroup _doorShown = new();
    private readonly SunriseSky _sky = new() { CatchesPointer = false };
    private readonly EonDoor _door = new();
    private readonly SceneObject _stage;

    /// <summary>Whoever taps anywhere has seen enough. It is gone when there is a button: then there is only one way on.</summary>
    private readonly SceneObject _skip;
    private readonly SceneObject _dusk;
    private readonly (SceneObject Object, CanvasGroup Group)[] _words;
    private WorldPhoto[] _photos = [];
    private SceneObject? _world;
    private AgeType _currentAgeType;
    private AgeType _before;
    private bool _rewardClaimed = true;
    private float _age;
    private bool _isMoving;
    private int _shows;

    public NewEonPresentationPanelBehaviour()
    {
        (IsBottomMenuVisible, IsNotAbleToCloseWithBackButton) = (false, true);
        _button = new SceneObject("Continue", new ButtonLoader("BUTTON_CONTINUE", ButtonColor.Green, OnClickContinue)).Hidden();
        _dusk = new SceneObject("Dusk", new CanvasGroup())
        {
            Look.DuskAbove("Above", DuskAbove, 460),
            new SceneObject("Below", new Panel(DuskBelow) { CatchesPointer = false }).FillBottom(500, -40, -Look.BeyondTheColumn, -Look.BeyondTheColumn),
        };
        _words = [.. new[]
        {
            new SceneObject("Header", _header, new TranslatorBehaviour("NEW_EON_HEADER")), new SceneObject("Name", _eonName), new SceneObject("Description", _eonDescription),
        }.Select(static words =>
        {
            var group = new CanvasGroup { Alpha = 0 };
            words.Add(group);
            return (words, group);
        })];
        _skip = new SceneObject("Skip", new HitArea(), new Button(Skip) { PressedScale = 1, TakesEveryTap = true });
        _stage = new SceneObject("Stage", new HitArea())
        {
            new SceneObject("Old World", _behind).Fill(), new SceneObject("Sky", _sky).Fill(), new SceneObject("Door", _door, _doorShown).Fill(), _skip.Fill(),
        };
    }

    /// <summary>The world must not change before the door opens: the old one is still being painted.</summary>
    internal static bool KeepsOldWorld => OldWorldIsNeeded.Value;

    public static SceneObject Create()
    {
        var panel = new NewEonPresentationPanelBehaviour();
        var words = new SceneObject("Words") { panel._reward.In("Reward"), panel._button };
        words.Add(panel._words.Select(static entry => entry.Object));
        return Look.Popup("New Eon", panel, panel._stage, panel._dusk.Fill(), words.Fill());
    }

    public override void OnSpawned()
    {
        base.OnSpawned();
        // It listens while it is switched off: that is how it learns that it is wanted.
        ListenAlways(EventManager.OnAgeStateChanged, CheckIfIsAboutToShow);
        ListenAlways(EventManager.OnGameStarted, TakeLastShown);
        ListenAlways(EventManager.OnBigBangDone, TakeLastShown);
        ListenAlways(GameMaster.Events.OnGameSceneChanged, OnGameSceneChanged);
    }

    public void CheckIfIsAboutToShow()
    {
        if (_currentAgeType == AgeType.Unknown)
            TakeLastShown();
        var current = GameManager.Ages.CurrentAge();
        if (current == _currentAgeType || GameMaster.SceneManager.GetCurrentGameScene() is { DontSwitchAges: true })
            return;
        (_before, _currentAgeType) = (_currentAgeType, current);
        GameManager.Ages.SaveCurrentAgeAsShown();
        if (!GameManager.Autoresearch.IsAbleToUseAutoResearch() || GameMaster.PopupManager.IsOpened(PopAbleType.Age))
            Announce();
    }

    public override void Setup(object? parameter)
    {
        if (GameManager.Ages.GetCurrent() is not { } age)
        {
            Log.Error("Current Age is null");
            GameMaster.PopupManager.Hide();
            return;
        }

        _eonName.Text = age.Name;
        _eonDescription.Text = age.Description;
        OpenDoorAsync(_before == AgeType.Unknown || _before >= age.Type ? age.Type - 1 : _before, age.Type);
    }

    public override void Show()
    {
        base.Show();
        _rewardClaimed = false;
        _isMoving = false;
        _skip.SetActive(true);
        _button.SetActive(false);
        _reward.SetupReward(null, isRevealed: false);
        _age = 0;
        _doorShown.Enable(true);
        TakePlace();
        Play();
    }

    /// <summary>No other screen comes back: the player is to see the world that he has just been promised.</summary>
    public void OnClickContinue() => GameMaster.PopupManager.HideAll();

    internal override void GoBack()
    {
        if (_button.IsActiveSelf)
            OnClickContinue();
        else
            Skip();
    }

    public override void OnHideAnimationFinished()
    {
        base.OnHideAnimationFinished();
        _button.SetActive(false);
        Forget();
    }

    /// <summary>The little plates leave with everything else; what lay on them flies home as soon as the menu is back, where most of it goes.</summary>
    public override void Hide()
    {
        SendHome();
        base.Hide();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        TakeLastShown();
        Listen(RootCanvasBehaviour.RoomChanged, TakePlace);
    }

    /// <summary>The page in front fades away first, and what appears behind it must still be the old world.</summary>
    private void Announce()
    {
        OldWorldIsNeeded.Value = true;
        GameMaster.PopupManager.Show(PopAbleType.NewAgePresentation);
        RoutineInvoker.RunAfterSeconds(SecondsToCome, () => OldWorldIsNeeded.Value &= IsVisible);
    }

    /// <summary>The interface around it may be laid out anew a little later than the window.</summary>
    private void CoverWindow() => _stage.Box.Position = (Screen.Size / 2) - SceneObject.Box.WorldCenter;

    protected override void OnUpdate()
    {
        base.OnUpdate();
        CoverWindow();
        if (!_isMoving)
            return;
        _age = Math.Min(End, _age + (float)Time.UnscaledDelta);
        Play();
    }

    /// <summary>The eon has paid it already, and the player has just read it. A new world is the present: nothing stands before it.</summary>
    private void SendHome()
    {
        if (_rewardClaimed)
            return;
        _rewardClaimed = true;
        using var shown = new ShownGains((item, index) => (
            (_reward.SceneObject.Find(item.GetName()) ?? _reward.SceneObject).Box.WorldCenter,
            new FlightHome.Way(72, 0.42f, SecondsToClose + (0.1f * index), IsSeenBefore: true, Tone: index))) { NothingWaits = true };
        foreach (var item in GameManager.Ages.GetCurrent()?.Reward.GetItems().OfType<Item>() ?? [])
            EventManager.OnItemClaimed.Invoke(item, item.Amount);
    }

    /// <summary>Beside the interface's column there is room for both: the ring around the hero, and the words.</summary>
    private static bool IsWide => RootCanvasBehaviour.IsColumn;

    private static float Between(float age, float from, float seconds) => Math.Clamp((age - from) / seconds, 0, 1);

    /// <summary>Dusk falls meanwhile. Without photos, as when the memory is short, the door opens all the same.</summary>
    private async void OpenDoorAsync(AgeType before, AgeType now)
    {
        var show = ++_shows;
        OldWorldIsNeeded.Value = true;
        WorldPhoto[] photos = [];
        try
        {
            photos = await Task.WhenAll(
                WorldPhoto.TakeAsync(before, WorldLife.OfPlayer, Time.Now, Screen.FreeWidth), WorldPhoto.TakeAsync(now, WorldLife.OfPlayer, Time.Now, Screen.FreeWidth));
        }
        catch (Exception fault) when (fault is not OutOfMemoryException)
        {
            Log.Error($"A new eon comes without its pictures: {fault}");
        }

        if (show != _shows || IsDestroyed || !SceneObject.IsActiveSelf)
        {
            OldWorldIsNeeded.Value = false;
            Array.ForEach(photos, static photo => photo.Dispose());
            return;
        }

        if (photos is [var old, var young])
            (_behind.Photo, _door.NewWorld, _photos) = (old, young, photos);
        AudioManagerBehaviour.PlayNewEon();
        _isMoving = true;
        if (GameMaster.Settings.IsLowBatteryUsageEnabled)
            Skip();
        Screen.ShowEveryPicture(End);
    }

    /// <summary>The photo was the new world's first moment. Now it lives.</summary>
    private void WakeWorld()
    {
        _world = WorldTemplate.CreateScenery(GameManager.Ages.CurrentAge(), WorldLife.OfPlayer).Fill();
        _stage.Add(_world);
        _world.SiblingIndex = 2;
        this.Fade(_doorShown, false, 0.6f, then: ForgetPhotos, delay: 0.2f);
    }

    private void Forget()
    {
        _shows++;
        _isMoving = false;
        OldWorldIsNeeded.Value = false;
        _world?.Destroy();
        _world = null;
        ForgetPhotos();
    }

    private void ForgetPhotos()
    {
        (_behind.Photo, _door.NewWorld) = (null, null);
        Array.ForEach(_photos, static photo => photo.Dispose());
        _photos = [];
    }

    private void TakePlace()
    {
        var (window, place) = (Screen.Size, WorldPlace.In(Screen.Size, Screen.FreeWidth));
        _stage.Size(window.X, window.Y).At(Anchor.Center);
        CoverWindow();
        // Beside the words the hero stands in the middle of what is left, wherever he stands in the world.
        var meeting = new Vector2(IsWide ? Screen.FreeWidth / 2 : place.Middle, place.Down(WorldPlace.SeaLine));
        _sky.Put(meeting, meeting.Y, place.Scale);
        _door.Put(meeting, place.Scale, meeting.X - place.Middle);
        _dusk.SetActive(!IsWide);
        _header.Style = _header.Style with { Size = IsWide ? 44 : 31 };
        _eonName.Style = _eonName.Style with { Size = IsWide ? 124 : 86 };
        _eonDescription.Style = _eonDescription.Style with { Size = IsWide ? 33 : 22 };
        if (IsWide)
        {
            PlaceWords(264, 158, 62);
            _reward.SceneObject.Size(680, 108).At(Anchor.Center, 0, -158);
            _button.Size(402, 94).At(Anchor.Center, 0, -312);
            return;
        }

        var middle = SceneObject.Box.Height / 2;
        PlaceWords(middle - 90, middle - 152, middle - 214);
        _reward.SceneObject.Size(680, 108).At(Anchor.Bottom, 0, 172);
        _button.Size(340, 84).At(Anchor.Bottom, 0, 56);
    }

    /// <summary>From the middle up: of the first two their own, of the last one the upper edge.</summary>
    private void PlaceWords(float header, float name, float description)
    {
        _words[0].Object.Size(680, 64).At(Anchor.Center, 0, header);
        _words[1].Object.Size(700, 160).At(Anchor.Center, 0, name);
        _words[2].Object.Size(IsWide ? 660 : 560, 120).At(Anchor.Center, 0, description - 60);
    }

    private void Play()
    {
        // From now on nobody sees what lies behind.
        if (_isMoving && _age >= RiseFrom + 0.05f)
            OldWorldIsNeeded.Value = false;
        var (sun, opened) = (Between(_age, RiseFrom, RingFrom - RiseFrom), Between(_age, RingFrom, RingSeconds));
        _sky.Dusk = Between(_age, 0, RiseFrom);
        // The ring takes the light along.
        _sky.Light = 0.75f * Between(_age, RiseFrom, 0.4f) * (1 - (0.7f * Between(_age, RingFrom + 0.2f, 0.4f)));
        _door.Show(Curves.EaseOut(sun), RadiusAt(opened));
        // Until then the words stand before the evening of the old world.
        _dusk.Get<CanvasGroup>()!.Alpha = Between(_age, RingFrom + (RingSeconds * 0.55f), 0.5f);
        for (var i = 0; i < _words.Length; i++)
        {
            var share = Curves.EaseOut(Between(_age, WordsFrom + (BetweenWords * i), 0.25f));
            _words[i].Group.Alpha = share;
            _words[i].Object.Box.Scale = new Vector2(0.9f + (0.1f * share));
        }

        if (_age >= RewardFrom && _reward.SceneObject.Children.Count == 0)
            _reward.SetupReward(GameManager.Ages.GetCurrent()?.Reward, isRevealed: true);
        if (_age < End)
            return;
        _isMoving = false;
        _skip.SetActive(false);
        _button.SetActive(true);
        if (!IsWide)
            WakeWorld();
    }

    /// <summary>As large as the sun at first. It hesitates, then it runs.</summary>
    private static float RadiusAt(float share)
    {
        if (share <= 0)
            return 0;
        var scale = WorldPlace.In(Screen.Size, Screen.FreeWidth).Scale;
        var (first, last) = (EonDoor.SunRadius * scale, IsWide
            ? Math.Min(RadiusBeside * scale, Math.Min(Screen.FreeWidth * 0.46f, Screen.Size.Y * 0.43f))
            : Math.Max(LeastReach * scale, Screen.Size.Length()));
        return first + ((last - first) * (IsWide ? Curves.EaseInOut(share) : MathF.Pow(share, 1.7f)));
    }

    private void Skip()
    {
        if (!_isMoving || _age >= End)
            return;
        _age = End;
        Play();
    }

    private void OnGameSceneChanged(SceneManager.GameScene? scene) => CheckIfIsAboutToShow();

    private void TakeLastShown() => _currentAgeType = GameManager.Ages.GetLastShownAgeType();
}
