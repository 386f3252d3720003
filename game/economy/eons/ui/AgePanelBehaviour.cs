/*
 * Shows the way from the current eon to the next and lets the player start or shorten it. Create
 * lays out the parts that the fields and the constructor made; Setup then reads both eons from
 * GameManager.Ages and fills every part from them. Events about researches and income run the
 * whole Setup again, a change of currency only renews the button, and OnUpdate keeps button and
 * hourglass in step with the time. Three cases run through all of it: no next eon, one that is
 * only announced, and one that can be processed.
 */
namespace Tarvello;

/// <summary>The current eon and the next one, with all that it takes to get there.</summary>
public sealed class AgePanelBehaviour : PopableObject
{
    private static readonly TextStyle OnGlass = Look.Body with { Size = 19, Align = TextAlign.Center, Outline = 3, Color = Look.Floating.Color };

    internal readonly ButtonLoader _buttonInvent;
    internal readonly FinishSooner _sooner = new("age_time_skip", Look.Title with { Size = 46, Outline = 5, Shadow = 3, SmallestSize = 22 }, Look.GoldBar) { Finished = GameMaster.PopupManager.Hide };
    internal readonly Hourglass _hourglass = new();
    internal readonly Label _description = new("", Look.Body with { Size = 19, Align = TextAlign.Center, SmallestSize = 12 });
    internal readonly Label _requirement = new("", Look.Heading with { Size = 20, Align = TextAlign.Center, SmallestSize = 11, MaxLines = 4 });
    internal readonly RewardChips _reward = new(72, 2);
    internal readonly SceneObject _rewardGo;
    internal readonly SceneObject _timeGo;
    internal readonly SceneObject _toGo = Look.Translated("EON_TO_GO", OnGlass, "Caption");

    /// <summary>Shown when the last eon is reached.</summary>
    internal readonly SceneObject _noNextAgeGo = Look.Translated("EON_NONE_LEFT", Look.Body with { Size = 23, Align = TextAlign.Center }, "None Left");

    private Age? _currentAge;
    private Age? _nextAge;

    /// <summary>
    /// These parts are made here because they need the instance: the button calls OnClickInvent,
    /// and the two groups take in children from other fields.
    /// </summary>
    public AgePanelBehaviour()
    {
        _buttonInvent = new ButtonLoader("", ButtonColor.Green, OnClickInvent) { IsPriceBelow = true };
        _rewardGo = new SceneObject("Reward")
        {
            Look.Translated("EON_REWARD", OnGlass, "Caption").FillTop(26),
            _reward.In("Items").FillTop(156, 30),
        };
        _timeGo = new SceneObject("Time")
        {
            _sooner.TimeLeft.FillTop(52),
            _toGo.FillBottom(26),
        };
    }

    /// <summary>
    /// False when there is no next eon, so that case has to be asked for separately.
    /// </summary>
    private bool IsComingSoon => _nextAge is { IsComingSoon: true };

    public static SceneObject Create()
    {
        var panel = new AgePanelBehaviour { IsTopBarVisible = true, HideAll = true };
        var glass = new SceneObject("Glass", panel._sooner)
        {
            new Glow(SkiaSharp.SKColor.Parse("#FFC864").WithAlpha(0xB8)).Create(330).At(Anchor.Center),
            panel._hourglass.Create().At(Anchor.Center),
            panel._timeGo.Size(190, 84).At(Anchor.Center, -190, 0),
            panel._rewardGo.Size(190, 186).At(Anchor.Center, 192, 0),
        }.Size(688, Hourglass.Height).At(Anchor.Top, 0, 10);
        var next = new SceneObject("Next")
        {
            new SceneObject("Ground", new Panel(Look.Sheet)).Fill(-16, -4, -16, -16 - Look.MenuHeight),
            new SceneObject("Requirements", panel._requirement).FillTop(50, 0, 10, 10),
            new SceneObject("Description", panel._description).FillTop(58, 50, 10, 10),
            panel._noNextAgeGo.Fill(40, 10, 40, 10),
            new SceneObject("Choices", new Row { Spacing = 12, Align = Align.Center, CrossAlign = Align.Stretch })
            {
                new SceneObject("Process", panel._buttonInvent).Size(420, 0),
                panel._sooner.ForGems.Size(326, 0), panel._sooner.ForVideo.Size(326, 0), panel._sooner.ForVip.Size(326, 0),
            }.FillBottom(100),
        }.Fill();
        // The sum is the height of requirements, description and buttons in the lower part, and
        // has to follow when one of those heights changes.
        return Look.Place("Eons", panel, "EONS_HEADER", Look.NightSky(0.42f),
            new SceneObject("Eon", new HeroRoom(glass, next, 50 + 58 + 100) { Between = -2 }) { next, glass }.Fill());
    }

    public override void Setup(object? parameter)
    {
        // Both eons are read before anything else, as all the steps below work with these fields.
        // The parameter is not used.
        _currentAge = GameManager.Ages.GetCurrent();
        _nextAge = GameManager.Ages.GetNextAge();
        _hourglass.Show(_currentAge, _nextAge, _nextAge == null ? "?" : IsComingSoon ? GameManager.Language.Get("COMMING_SOON") : _nextAge.Name, IsComingSoon);
        _description.Text = _nextAge == null || IsComingSoon ? "" : _nextAge.Description;
        _timeGo.SetActive(_nextAge != null && !IsComingSoon);
        _noNextAgeGo.SetActive(_nextAge == null);
        SetupInventButton();
        _sooner.Show(_nextAge);
        SetupProgress();
        SetupReward();
        SetupInventButtonText();
        SetupRequirements();
    }

    public void Refresh() => Setup(null);

    public void OnClickInvent()
    {
        // Without a next eon, or when Start refuses, nothing changes on the panel.
        if (_nextAge?.Start() == true)
            Refresh();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // A completed eon raises this event after the new age is set, so Setup already finds the
        // next pair of eons.
        Listen(EventManager.OnResearchesStateChanged, Refresh);
        Listen(EventManager.OnIncomeStateChanged, Refresh);
        Listen(EventManager.OnCurrencyChanged, OnCurrencyChanged);
    }

    protected override void OnUpdate()
    {
        // Time passes without an event, so what depends on it is asked for on every update. Texts
        // and price are left to the events.
        SetupInventButton();
        SetupProgress();
    }

    private void OnCurrencyChanged()
    {
        SetupInventButton();
        SetupInventButtonText();
    }

    private void SetupInventButton()
    {
        // An announced eon keeps the button visible but disabled, since InventCanBeStarted is
        // false for it. Without a next eon, or while one is in progress, the button is hidden.
        _buttonInvent.SceneObject.SetActive(_nextAge is { IsInProgress: false });
        _buttonInvent.IsEnabled = _nextAge?.InventCanBeStarted() == true;
        // Before that, it is how long it will take.
        _toGo.SetActive(_nextAge is { IsInProgress: true });
    }

    private void SetupInventButtonText()
    {
        _buttonInvent.UpdateText(GameManager.Language.Get(IsComingSoon ? "COMMING_SOON" : "BUTTON_AGE_PROCEES"), true);
        var hasPrice = _nextAge != null && !IsComingSoon;
        // The price is the one after the player's skill modifier. An announced eon gets no price,
        // only the text that it is coming.
        _buttonInvent.UpdatePrice(hasPrice ? StringFormat.FormatJulesCurrency(_nextAge!.GetInventionCost()) : null);
        _buttonInvent.UpdateIcon(hasPrice ? TextIcon.Jule : TextIcon.Unknown);
    }

    /// <summary>
    /// Without a next eon the hourglass gets a progress of 0 and does not count as running.
    /// </summary>
    private void SetupProgress() => _hourglass.Fill(_nextAge?.GetProgress() ?? 0, _nextAge is { IsInProgress: true });

    private void SetupReward()
    {
        // An eon whose reward holds no items is treated like one without a reward, so that the
        // caption does not stand over an empty space.
        var reward = _nextAge != null && !IsComingSoon && _nextAge.Reward.ItemIdsAmount.Count > 0 ? _nextAge.Reward : null;
        _rewardGo.SetActive(reward != null);
        _reward.SetupReward(reward, isRevealed: false);
    }

    private void SetupRequirements() => _requirement.Text =
        _nextAge == null ? "" : IsComingSoon ? GameManager.Language.Get("COMMING_SOON") : Look.Conditions(_nextAge.Requirements);
}
