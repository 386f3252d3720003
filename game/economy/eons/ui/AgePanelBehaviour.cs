namespace Tarvello;

/// <summary>The current eon and the next one, with all that it takes to get there.</summary>
public sealed class AgePanelBehaviour : PopableObject
{
    /// <summary>How much of the coming world can be made out before anything is done for it.</summary>
    private const float ThickestMist = 0.82f;

    private static readonly TextStyle EonName = Look.Title with { Align = TextAlign.Left, Size = 36, SmallestSize = 18 };
    private static readonly TextStyle Caption = Look.Small with { Size = 17, Color = Look.Gold, Outline = 3, OutlineColor = Look.Ink };

    /// <summary>Lets texts be read over any landscape.</summary>
    private static readonly PanelStyle Dusk = new() { Fill = Look.Night.WithAlpha(0), FillBottom = Look.Night.WithAlpha(0xE0), Corners = Corners.Bottom(20) };

    internal readonly ButtonLoader _buttonInvent;
    internal readonly FinishSooner _sooner = new("age_time_skip", Look.Amount with { Size = 23 }, Look.GoldBar) { Finished = GameMaster.PopupManager.Hide };
    internal readonly Label _currentAgeName = new("", EonName);
    internal readonly Label _currentAgeDescription = new("", Look.Body with { Size = 17, Place = TextPlace.Top, SmallestSize = 12 });
    internal readonly Label _nextAgeName = new("", EonName);
    internal readonly Label _requirement = new("", Look.Body with { Size = 19, SmallestSize = 10 });
    internal readonly Picture _currentAgeImage = new() { CatchesPointer = false };
    internal readonly EonView _currentAgeView = new();
    internal readonly EonView _nextAgeView = new();
    internal readonly RewardChips _reward = new(82);
    internal readonly SceneObject _rewardGo;

    /// <summary>All that there is to say of the next eon.</summary>
    internal readonly SceneObject _nextAgeGo;

    /// <summary>Shown when the last eon is reached.</summary>
    internal readonly SceneObject _noNextAgeGo = Look.Translated("EON_NONE_LEFT", Look.Body with { Size = 24, Align = TextAlign.Center }, "None Left");

    private Age? _currentAge;
    private Age? _nextAge;

    public AgePanelBehaviour()
    {
        _buttonInvent = new ButtonLoader("", ButtonColor.Green, OnClickInvent) { IsPriceBelow = true };
        _rewardGo = new SceneObject("Reward")
        {
            Look.Translated("EON_REWARD", Look.Small with { Align = TextAlign.Center, Size = 17 }, "Caption").FillTop(26),
            _reward.In("Items").FillTop(90, 32),
        };
        _nextAgeGo = new SceneObject("Coming")
        {
            Look.Translated("EON_NEXT", Caption, "Caption").FillTop(24, 118, 22, 20),
            new SceneObject("Name", _nextAgeName).FillTop(44, 140, 20, 20),
            _sooner.Progress.FillTop(16, 228, 18, 18),
            new SceneObject("Time") { Look.Icon("clock", 28).At(Anchor.Left), _sooner.TimeLeft.Fill(36, 0, 0, 0) }.Size(220, 34).At(Anchor.TopLeft, 20, -256),
            new SceneObject("Needs", new Panel(Look.IconHollow)) { new SceneObject("Requirements", _requirement).Fill(14, 8, 12, 8) }.Fill(18, 300, 300, 112),
            _rewardGo.Size(270, 150).At(Anchor.TopRight, -16, -260),
        };
    }

    private bool IsComingSoon => _nextAge is { IsComingSoon: true };

    public static SceneObject Create()
    {
        var panel = new AgePanelBehaviour { IsTopBarVisible = true, HideAll = true };
        return Look.Page("Eons", panel, "EONS_HEADER", panel.Now().Fill(0, 0, 0, 554), panel.Next().FillBottom(540));
    }

    public override void Setup(object? parameter)
    {
        _currentAge = GameManager.Ages.GetCurrent();
        _nextAge = GameManager.Ages.GetNextAge();
        SetupCurrentAge();
        _nextAgeName.Text = _nextAge == null ? "" : IsComingSoon ? GameManager.Language.Get("COMMING_SOON") : _nextAge.Name;
        _nextAgeView.Show(_nextAge?.Type);
        _nextAgeView.SceneObject.SetActive(_nextAge != null);
        _nextAgeGo.SetActive(_nextAge != null);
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
        if (_nextAge?.Start() == true)
            Refresh();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnResearchesStateChanged, Refresh);
        Listen(EventManager.OnIncomeStateChanged, Refresh);
        Listen(EventManager.OnCurrencyChanged, OnCurrencyChanged);
    }

    protected override void OnUpdate()
    {
        SetupInventButton();
        SetupProgress();
    }

    private SceneObject Now() => new("Now", new Panel(Look.Card))
    {
        _currentAgeView.In(20).Fill(3, 3, 3, 3),
        new SceneObject("Dusk", new Panel(Dusk)).Fill(3, 130, 3, 3),
        new SceneObject("Picture", _currentAgeImage).Size(96, 96).At(Anchor.BottomRight, -18, 18),
        Look.Translated("EON_CURRENT", Caption, "Caption").FillBottom(24, 98, 22, 130),
        new SceneObject("Name", _currentAgeName).FillBottom(44, 56, 20, 130),
        new SceneObject("Description", _currentAgeDescription).FillBottom(44, 10, 22, 130),
    };

    private SceneObject Next() => new("Next", new Panel(Look.Card), _sooner)
    {
        _nextAgeView.In(Corners.Top(20)).FillTop(210, 3, 3, 3),
        _nextAgeGo.Fill(),
        _noNextAgeGo.Fill(60, 60, 60, 110),
        new SceneObject("Choices", new Row { Spacing = 14, Align = Align.Center, CrossAlign = Align.Stretch })
        {
            new SceneObject("Process", _buttonInvent).Size(340, 78),
            _sooner.ForGems.Size(250, 78),
            _sooner.ForVideo.Size(250, 78),
            _sooner.ForVip.Size(250, 78),
        }.FillBottom(78, 18, 16, 16),
    };

    private void OnCurrencyChanged()
    {
        SetupInventButton();
        SetupInventButtonText();
    }

    private void SetupCurrentAge()
    {
        _currentAgeName.Text = _currentAge?.Name ?? "";
        _currentAgeDescription.Text = _currentAge?.Description ?? "";
        _currentAgeImage.Id = _currentAge == null ? "" : Resources.LoadAgeSprite(_currentAge.Type) ?? "";
        _currentAgeView.Show(_currentAge?.Type);
        _currentAgeView.Mist = 0;
    }

    private void SetupInventButton()
    {
        _buttonInvent.SceneObject.SetActive(_nextAge is not { IsInProgress: true });
        _buttonInvent.IsEnabled = _nextAge?.InventCanBeStarted() == true;
    }

    private void SetupInventButtonText()
    {
        _buttonInvent.UpdateText(GameManager.Language.Get(IsComingSoon ? "COMMING_SOON" : "BUTTON_AGE_PROCEES"), true);
        var hasPrice = _nextAge != null && !IsComingSoon;
        _buttonInvent.UpdatePrice(hasPrice ? StringFormat.FormatJulesCurrency(_nextAge!.GetInventionCost()) : null);
        _buttonInvent.UpdateIcon(hasPrice ? TextIcon.Jule : TextIcon.Unknown);
    }

    /// <summary>The mist over the coming world clears as the eon nears.</summary>
    private void SetupProgress()
    {
        var progress = _nextAge?.GetProgress() ?? 0;
        _nextAgeView.Mist = IsComingSoon ? 1 : ThickestMist * (1 - progress);
    }

    private void SetupReward()
    {
        var reward = _nextAge != null && !IsComingSoon && _nextAge.Reward.ItemIdsAmount.Count > 0 ? _nextAge.Reward : null;
        _rewardGo.SetActive(reward != null);
        _reward.SetupReward(reward, isRevealed: false);
    }

    private void SetupRequirements() => _requirement.Text =
        _nextAge == null ? "" : IsComingSoon ? GameManager.Language.Get("COMMING_SOON") : Look.Conditions(_nextAge.Requirements);
}
