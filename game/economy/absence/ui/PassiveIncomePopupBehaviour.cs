/*
 * Offers the player what absences earned, pays it on a claim and plays the emptying of a basket.
 * Create builds the tree around one behaviour; Setup takes the offer into a static field and has
 * the buttons and texts written from it. All three buttons end in Claim, the video button after
 * its ticket was used; Claim pays first, then animates and hides the window on timers. ComeBack
 * shows an offer that is not over again when nothing else is open, and a big bang withdraws it.
 */
using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>Offers what the world has earned while the player was away.</summary>
public sealed class PassiveIncomePopupBehaviour : PopableObject
{
    /// <summary>One for all: there is only one absence to tell of.</summary>
    private static PassiveIncomeInformation? _incomeInformation;

    /// <summary>
    /// The first filling throws 26 and each further one adds 8, so four fillings make 50.
    /// </summary>
    private const int BoltsOfAFilling = 26;
    /// <summary>
    /// Four fillings last 1.05 + 3 × 0.15 = 1.5 seconds; the fades and the hiding in Claim are
    /// timed from that sum.
    /// </summary>
    private const float SecondsToEmpty = 1.05f;
    private const float BetweenFillings = 0.15f;

    private static readonly TextStyle Amount = Look.Floating with { Size = 112, Outline = 9, Shadow = 5, SmallestSize = 40 };
    private static readonly PanelStyle Dusk = new() { Fill = Look.Night.WithAlpha(0xB0), FillBottom = Look.Night.WithAlpha(0) };

    internal readonly CountingLabel _passiveIncomeInformation;
    internal readonly Label _time = new("", Look.Heading with { Size = 23, Align = TextAlign.Center }) { FitsWidth = true };
    internal readonly ButtonLoader _buttonVipOnly;
    internal readonly ButtonLoader _buttonVideo;

    private readonly Label _amount = new("", Amount) { FitsWidth = true };
    private readonly PaintedThing _basket = new() { CatchesPointer = false };
    private readonly Bounce _press = new();
    /// <summary>
    /// Buttons and words are separate groups because Claim fades the buttons at once and the words
    /// near the end; the basket is in neither and stays until the window is hidden.
    /// </summary>
    private readonly CanvasGroup _choices = new();
    private readonly CanvasGroup _words = new();
    /// <summary>
    /// Turned on by Setup and not turned off again; until then ComeBack shows nothing.
    /// </summary>
    private bool _isOffered;

    public PassiveIncomePopupBehaviour()
    {
        (IsTopBarVisible, IsBottomMenuVisible, IsNotAbleToCloseWithBackButton, TakesPlaceOfWorld) = (true, false, true, true);
        _buttonVideo = new ButtonLoader("", ButtonColor.Gold, OnClickClaimForVideo2x) { IsPriceBelow = true };
        _buttonVipOnly = new ButtonLoader("", ButtonColor.Gold, OnClickVipOnlyButton2x);
        // 0.8 seconds is shorter than the 1.05 that one filling takes, so after a claim the sum
        // has reached 0 before the window goes.
        _passiveIncomeInformation = new CountingLabel(_amount) { Seconds = 0.8f };
    }

    /// <summary>The world itself is the ground, whatever eon it is in, and its animals look at the basket.</summary>
    public static SceneObject Create()
    {
        var popup = new PassiveIncomePopupBehaviour();
        return Look.Popup("Welcome Back", popup,
            new SceneObject("Shield", new HitArea()).Fill(-Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn),
            new SceneObject("Words", popup._words)
            {
                Look.DuskAbove("Dusk", Dusk, 600),
                Look.Translated("PASSIVE_INCOME_HEADER", Look.Title with { Size = 46, Outline = 6, Shadow = 4 }, "Header").FillTop(60, 124, 20, 20),
                Look.Translated("PASSIVE_INCOME_TEXT", Look.Body with { Size = 20, Align = TextAlign.Center, Outline = 3 }, "Explanation").FillTop(40, 188, 30, 30),
                new SceneObject("Gathered", new Row { Spacing = 14, Align = Align.Center, CrossAlign = Align.Stretch })
                {
                    new SceneObject("Earned", popup._amount, popup._passiveIncomeInformation),
                    new SceneObject("Bolt") { Look.Icon("jules", 92).At(Anchor.Center) }.Size(84, 0),
                }.FillTop(130, 244, 20, 20),
                new SceneObject("Time", new Panel(Look.Plaque with { Corners = 22 }), new Row { FitsContent = true, Padding = new Padding(28, 0), CrossAlign = Align.Stretch })
                {
                    new SceneObject("Time Away", popup._time),
                }.Size(0, 44).At(Anchor.Top, 0, -382),
            }.Fill(),
            new SceneObject("Basket", popup._press, new Sway(1.6f, 4.5))
            {
                new SceneObject("Bolts", popup._basket).Size(10, 10).At(Anchor.Center),
            }.Size(10, 10).At(Anchor.Top, 216, -658).PivotAt(0.5f, 0.5f),
            new SceneObject("Choices", popup._choices, new Column { Spacing = 18, Align = Align.End })
            {
                // The video and VIP buttons exclude each other, so at most two buttons stand here:
                // 100 + 18 + 90 = 208, which fits the column's 230.
                new SceneObject("Claim Four Times", popup._buttonVideo).Size(0, 100),
                new SceneObject("Claim as VIP", popup._buttonVipOnly).Size(0, 100),
                new SceneObject("Claim", new ButtonLoader("BUTTON_CLAIM", ButtonColor.Green, popup.OnClickClaim)).Size(0, 90),
            }.FillBottom(230, 60, 110, 110));
    }

    public override void OnSpawned()
    {
        base.OnSpawned();
        // Any change among the popups can be the moment at which nothing else is open, which
        // ComeBack checks itself.
        ListenAlways(OrrisKit.EventManager.OnPopupsStateChanged, ComeBack);
        // It belonged to the run that has ended.
        ListenAlways(EventManager.OnBigBangDone, static () => _incomeInformation?.Withdraw());
    }

    public override void Setup(object? parameter)
    {
        // Comes first because the three setups below read it. Null or a parameter of another type
        // leaves no offer: the amount stays 0, the video button is hidden, and a plain claim just
        // logs and closes.
        _incomeInformation = parameter as PassiveIncomeInformation;
        _isOffered = true;
        // Claim leaves both groups faded out and the basket without its bolts; without this reset
        // the window would come back blank the next time.
        _choices.Alpha = _words.Alpha = 1;
        _choices.BlocksRaycasts = _choices.IsInteractable = true;
        _basket.Id = "things/return/basket-bolts";
        SetupVipOnlyButton();
        SetupVideoButton();
        SetupText();
    }

    public void SetupVipOnlyButton()
    {
        _buttonVipOnly.SceneObject.SetActive(GameManager.Player.IsVip());
        _buttonVipOnly.UpdateText(Multiplied("VIP_ONLY_CLAIM", "VIP_ONLY_CLAIM_SUM"), true);
    }

    public void SetupVideoButton()
    {
        // Without an offer the pattern fails as well, so the button is hidden then too. OnUpdate
        // asks again while it is hidden, so the way to the early return has to stay cheap.
        var isShown = !GameManager.Player.IsVip() && VideoTicket.IsUsable && _incomeInformation is { IsWorthMultiplying: true };
        _buttonVideo.SceneObject.SetActive(isShown);
        if (!isShown)
            return;
        _buttonVideo.UpdateColor(ButtonColor.Gold);
        _buttonVideo.UpdateText(Multiplied("BUTTON_PASSIVE_INCOME_BUTTON_VIDEO", "BUTTON_PASSIVE_INCOME_BUTTON_SUM"), true);
        // Whoever takes it knows for how long it was the last time.
        var rest = PassiveIncomeInformation.SecondsOfRest;
        // While the rest runs, the button stays visible but disabled, with the remaining time as
        // its price line. Otherwise that line names the length of the rest in whole days: 129600
        // seconds are 1.5 days and become 2, as Math.Round takes halves to the even number.
        _buttonVideo.UpdateIcon(rest > 0 ? TextIcon.Unknown : VideoTicket.Icon);
        _buttonVideo.UpdatePrice(rest > 0
            ? StorePrice.RestText(rest)
            : GameManager.Language.Get("PASSIVE_INCOME_MULTIPLIED_RESTS", Math.Round(GameManager.Config.SecondsBetweenMultipliedIncomes / 86400)));
        _buttonVideo.IsEnabled = rest <= 0;
    }

    public void SetupText()
    {
        // Written before the null check, so that no sum of an earlier offer remains, and so that
        // CountTo below climbs from 0.
        _passiveIncomeInformation.Write(0);
        if (_incomeInformation is not { } information)
        {
            _time.Text = "";
            Log.Error("_income information is null");
            return;
        }

        _passiveIncomeInformation.CountTo(information.BasicCurrency);
        var away = StringFormatter.TimeWithSymbols((int)information.SecondsInBackground, forceSymbols: true);
        // Both times are cut to whole seconds before they are compared, so a mere fraction does
        // not bring up the longer text. Minutes and seconds are dropped when the counted time is
        // less than a minute past a full hour: 7230 leaves 30 and reads as hours alone, 7290
        // leaves 90 and keeps them.
        var counted = (int)information.SecondsThatCount;
        if (counted < (int)information.SecondsInBackground)
            away = GameManager.Language.Get("PASSIVE_INCOME_TIME", away, StringFormatter.TimeWithSymbols(counted, forceSymbols: true, withoutMinutesAndSeconds: counted % 3600 < 60));
        _time.Text = IconStringGetter.GetIcon(TextIcon.Clock) + " " + away;
    }

    public void OnClickClaim() => Claim(static information => information.Claim(false), 1);

    /// <summary>
    /// The multiplier doubles as the number of fillings, so a larger one also means more bolts and
    /// a longer animation.
    /// </summary>
    public void OnClickVipOnlyButton2x() => Claim(static information => information.ClaimX2(), PassiveIncomeInformation.Multiplied);

    public void OnClickClaimForVideo2x()
    {
        if (_incomeInformation == null)
        {
            _buttonVideo.IsEnabled = false;
            Log.Error("Can't claim income information for the video, information is null");
        }
        // The window still takes taps while it fades: no ticket is spent for nothing.
        else if (!_incomeInformation.IsOver)
        {
            // By the time the callback runs, the offer may be gone or over; success therefore goes
            // through Claim, which checks both again. A failure sets both buttons up anew and
            // leaves the offer open.
            VideoTicket.Use("passive_income_x2", result =>
            {
                if (result)
                {
                    OnClickVipOnlyButton2x();
                    return;
                }

                SetupVipOnlyButton();
                SetupVideoButton();
            });
        }
    }

    /// <summary>Whoever has seen it all off goes on to what lies in the shop for the first time. In his first run he has enough that is new.</summary>
    public override void OnHideAnimationFinished()
    {
        base.OnHideAnimationFinished();
        if (_incomeInformation is { IsOver: true } && GameManager.Player.NumberOfDoneBigBangs > 0 && !GameMaster.PopupManager.IsAnythingOpened()
            && GameManager.Shop.GetAllFeatured().Exists(static product => !GameMaster.Settings.IdsOfShownOffers.Contains(product.Id)))
            GameMaster.SceneManager.ShowShop();
    }

    /// <summary>At the start of the game the first video may still be on its way.</summary>
    protected override void OnUpdate()
    {
        if (!_buttonVideo.SceneObject.IsActiveSelf)
            SetupVideoButton();
    }

    /// <summary>Only the best absence counts so many times: where an older one waits, the sum says what that comes to.</summary>
    private static string Multiplied(string times, string sum) => _incomeInformation is { } offered && offered.OfOneAbsence < offered.BasicCurrency
        ? GameManager.Language.Get(sum, StringFormat.FormatJulesCurrency(offered.MultipliedIncome))
        : GameManager.Language.Get(times, PassiveIncomeInformation.Multiplied);

    /// <summary>Whatever else was opened meanwhile, the basket still stands there.</summary>
    private void ComeBack()
    {
        if (_isOffered && _incomeInformation is { IsOver: false } offered && !GameMaster.PopupManager.IsAnythingOpened() && GameMaster.SceneManager.GetCurrentGameScene() == null)
            GameMaster.PopupManager.Show(PopAbleType.PassiveIncomePopup, offered);
    }

    /// <summary>The basket gives it all back, in a fountain over the heads of those who waited.</summary>
    /// <param name="fillings">How often it is full.</param>
    private void Claim(Action<PassiveIncomeInformation> claim, int fillings)
    {
        // Whatever the window shows once it is hidden, this is what the player was offered.
        if (_incomeInformation is not { } offered)
        {
            // The back button cannot close this window, so a claim without an offer has to hide
            // it, or the player would be stuck here.
            Log.Error("Can't claim income information, passive income information is null");
            GameMaster.PopupManager.Hide(PopAbleType.PassiveIncomePopup);
            return;
        }

        // Once the offer is over, a further tap during the fade ends here, so nothing is paid or
        // animated twice.
        if (offered.IsOver)
            return;
        var from = _basket.Box.WorldCenter + new Vector2(0, 90);
        var seconds = SecondsToEmpty + (BetweenFillings * (fillings - 1));
        var bolts = BoltsOfAFilling + ((fillings - 1) * 8);
        // Gains that the claim makes inside this block start at the basket. Rhythm spreads the
        // pieces over the whole time less 0.5 seconds: one filling gives 0.55 / 26 / 0.035, about
        // 0.6.
        using (new ShownGains((_, _) => (from, new FlightHome.Way(58, 0.5f, 0.08f, Pieces: bolts, Spread: 80, Rhythm: (seconds - 0.5f) / bolts / 0.035f))))
            claim(offered);
        AudioManagerBehaviour.PlayRewardClip();
        _passiveIncomeInformation.CountTo(0);
        this.Fade(_choices, false, 0.15f);
        // The words start to fade 0.4 seconds before the end and need 0.3, so they are gone just
        // before the window is hidden: with one filling from 0.65 to 0.95 of 1.05.
        this.Fade(_words, false, 0.3f, delay: seconds - 0.4f);
        for (var i = 0; i < fillings; i++)
            RoutineInvoker.RunAfterSeconds(BetweenFillings * i, () => _press.Play(0.1f));
        RoutineInvoker.RunAfterSeconds(seconds - 0.45, () => _basket.Id = "things/return/basket");
        RoutineInvoker.RunAfterSeconds(seconds, static () => GameMaster.PopupManager.Hide(PopAbleType.PassiveIncomePopup));
    }
}
