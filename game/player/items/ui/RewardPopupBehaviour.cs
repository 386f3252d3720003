using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>
/// Shows what the player gets and nobody has shown yet: dusk falls on his world, and one thing after the other hangs over the beach like a
/// small sun. What has a green button waits; all else goes on by itself, and a tap is only faster. Everything is his already.
/// </summary>
public sealed class RewardPopupBehaviour : Component
{
    internal const int Depth = 6000;

    /// <summary>More kinds than that are one picture.</summary>
    private const int MostAlone = 5;

    private const float SecondsToMiss = 0.5f;

    /// <summary>Each a little higher than the one before, by steps that keep its open fifths in the music's scale.</summary>
    private static readonly SoundSource[] Sounds = [.. new[] { 0, 1, 3, 5 }.Select(static step => new SoundSource("reward") { Pitch = Melody.Climb(step) })];

    internal static readonly Notice LightChanged = new();

    private static RewardPopupBehaviour? _instance;

    private readonly RewardStage _stage;
    private readonly List<Gain> _itemsToDisplay = [];
    private RewardAct? _currentlyDisplayed;
    private (string Title, string Words)? _together;
    private double _notBefore;
    private int _shownInThisLight;
    private bool _isVisible;
    private bool _isSilent;

    private RewardPopupBehaviour() => _stage = new RewardStage(OnRewardTapped, OnRewardTapped);

    /// <summary>The next thing comes silently: whoever gives it has played a sound of its own.</summary>
    public static bool DontPlayAudioHack { get; set; }

    /// <summary>Whatever becomes of this purchase, the next reward is heard again.</summary>
    public static bool Silently(Func<bool> buy)
    {
        DontPlayAudioHack = true;
        try
        {
            return buy();
        }
        finally
        {
            DontPlayAudioHack = false;
        }
    }

    /// <summary>Something hangs in the light, or is about to.</summary>
    public static bool IsShowing => _instance is { IsDestroyed: false } reveal && (reveal._isVisible || reveal._itemsToDisplay.Count > 0);

    public static SceneObject Create()
    {
        var reveal = new RewardPopupBehaviour();
        return new SceneObject("Reward", new Canvas(), reveal) { reveal._stage.Root }.Fill();
    }

    /// <summary>The back key never reaches what the light covers: it sends home all that doesn't wait, or puts away what does.</summary>
    public static bool TryTake()
    {
        if (_instance is not { IsDestroyed: false, _isVisible: true } reveal)
            return false;
        reveal.PutAway();
        return true;
    }

    public void OnItemClaimed(Item? item, double amount)
    {
        if (item == null)
        {
            Log.Error("Given item is null");
            return;
        }

        var gain = Gain.Of(item, amount) with { Untold = FlightHome.Hold(item, amount) };
        if (ShownGains.Current is { } shown)
            shown.Take(gain);
        else
            Display(gain);
    }

    public void OnRewardTapped() => _currentlyDisplayed?.Tap();

    /// <summary>What was claimed just now is one picture, however little it is.</summary>
    internal static void ShowTogether(string title, string words) => _instance?._together = (title, words);

    internal static void DisplayLater(Gain gain, double seconds)
    {
        if (_instance is not { } reveal)
            return;
        reveal._notBefore = Time.UnscaledNow + seconds;
        reveal.Display(gain);
    }

    /// <summary>Something on the page shows first where it comes from.</summary>
    internal static void HoldBack(double seconds) => _instance?._notBefore = Time.UnscaledNow + seconds;

    protected override void OnCreate() => _instance = this;

    protected override void OnEnable()
    {
        Listen(EventManager.OnItemClaimed, OnItemClaimed);
        Listen(RootCanvasBehaviour.RoomChanged, () =>
        {
            if (!_isVisible)
                return;
            _stage.Raise();
            if (_currentlyDisplayed is { IsOver: false } act)
                act.PlaceAgain();
        });
    }

    protected override void OnUpdate()
    {
        if (_currentlyDisplayed is { IsOver: false } act)
        {
            act.Update();
            Hurry(act);
        }

        if (_currentlyDisplayed is null or { IsOver: true })
            DisplayNext();
    }

    /// <summary>These tell of gains themselves, and the next thing waits until they have finished.</summary>
    private static bool IsAbleToDisplay() =>
        !GameMaster.PopupManager.IsOpened(PopAbleType.PassiveIncomePopup) && !GameMaster.PopupManager.IsOpened(PopAbleType.NewAgePresentation);

    private void Display(Gain gain)
    {
        _isSilent |= DontPlayAudioHack;
        DontPlayAudioHack = false;
        if (gain is { Kind: GainKind.First, Item.Type: ItemType.Trophy })
        {
            NewTrophy.Show(gain.Item);
            return;
        }

        _itemsToDisplay.Add(gain);
        RewardThing.Prepare(gain.Item, RewardStage.ThingSize);
    }

    private void DisplayNext()
    {
        var isMissed = _currentlyDisplayed is { WasHurried: false };
        _currentlyDisplayed = null;
        if (_itemsToDisplay.Count == 0 || Time.UnscaledNow < _notBefore || !IsAbleToDisplay())
        {
            Hide(isMissed);
            return;
        }

        var gains = Gain.AddUp(_itemsToDisplay);
        _itemsToDisplay.Clear();
        var isTogether = _together != null || gains.Count > MostAlone;
        _itemsToDisplay.AddRange(isTogether ? Gain.WaitingAmong(gains) : gains.Skip(1));
        Show(isBeachFree: !isTogether && gains[0].Kind != GainKind.Passing);
        _currentlyDisplayed = isTogether ? TellTogether(gains)
            : gains[0].Kind == GainKind.Closed ? new ClosedBox(_stage, gains[0])
            : new ThingInLight(_stage, gains[0], _shownInThisLight);
        _together = null;
        _currentlyDisplayed.Begin();
        _stage.ShowNext(isTogether ? [] : [.. _itemsToDisplay.Select(static gain => gain.Item)]);
        if (!_isSilent && !isTogether)
            Sounds[Math.Min(Sounds.Length - 1, _shownInThisLight)].Play();
        _isSilent = false;
        _shownInThisLight++;
        Screen.ShowEveryPicture(1.2);
    }

    private AllTogether TellTogether(List<Gain> gains)
    {
        var (title, words) = _together ?? (GameManager.Language.Get("REWARD_MANY"), GameManager.Language.Get("REWARD_MANY_TEXT"));
        return new AllTogether(_stage, gains, title, words);
    }

    private void Show(bool isBeachFree)
    {
        if (_isVisible)
        {
            _stage.FreeBeach(isBeachFree);
            return;
        }

        _isVisible = true;
        _shownInThisLight = 0;
        _stage.Root.SetActive(true);
        _stage.Raise(isBeachFree);
        this.Fade(_stage.Group, true, time: 0);
        this.Fade(_stage.Evening, true);
        LightChanged.Invoke();
    }

    /// <param name="isMissed">It went by itself, and a tap may still be on its way to it. On a page that tap would buy something.</param>
    private void Hide(bool isMissed)
    {
        if (!_isVisible)
            return;
        _isVisible = false;
        isMissed &= GameMaster.PopupManager.IsAnythingOpened();
        this.Fade(_stage.Group, false, isMissed ? SecondsToMiss : PopableObject.TIME_FOR_FADE, () =>
        {
            _stage.Root.SetActive(false);
            _stage.Evening.Alpha = 0;
            _stage.Clear();
            _stage.Dusk.Lift();
        });
        _stage.Group.BlocksRaycasts = isMissed;
        LightChanged.Invoke();
    }

    private void Hurry(RewardAct act)
    {
        if (TextField.Focused != null)
            return;
        if (Pointers.TakeKeyAsTap())
            act.Tap();
        else if (act.CanBeHurried && Input.IsPointerDown)
            act.Tap();
    }

    private void PutAway()
    {
        var isPassing = _currentlyDisplayed is { Waits: false };
        _currentlyDisplayed?.PutAway();
        if (!isPassing)
            return;
        foreach (var (index, gain) in _itemsToDisplay.Where(static gain => gain.Kind == GainKind.Passing).Index())
            FlightHome.Begin(gain, _stage.OnPicture(_stage.LightPlace), new FlightHome.Way(160, Delay: 0.06f * (index + 1)));
        _itemsToDisplay.RemoveAll(static gain => gain.Kind == GainKind.Passing);
    }
}
