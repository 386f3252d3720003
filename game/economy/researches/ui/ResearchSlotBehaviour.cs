using SkiaSharp;

namespace Tarvello;

/// <summary>One research: what it brings, what it costs, and while it runs the ways to have it sooner.</summary>
public sealed class ResearchSlotBehaviour : Component, IListCell
{
    internal const float Height = 150;

    private static readonly TextStyle Description = Look.Body with { Size = 16, Color = SKColor.Parse("#CFC3FA"), Place = TextPlace.Top, SmallestSize = 12 };

    private const string TAG_MOD_FORMAT = "+{0} {1}";

    internal readonly ButtonLoader _buttonInvent;
    internal readonly ButtonLoader _buttonSkipForTicket;
    internal readonly SceneObject _buttonCancel;
    internal readonly FinishSooner _sooner = new("research", Look.Body with { Size = 18, SmallestSize = 12, Wraps = false }, Look.GreenBar)
    {
        WaitsForStory = true, Finished = EventManager.OnDeactivateResearchSlot.Invoke,
    };
    internal readonly Label _nameLabel = new("", Look.Heading with { Size = 23, SmallestSize = 13 });
    internal readonly Label _descriptionLabel = new("", Description);
    internal readonly Label _unlocksLabel = new("", Look.Small with { Size = 15, SmallestSize = 10 });
    internal readonly Label _familyModLabel = new("", Look.Tiny with { Size = 17, SmallestSize = 11 });
    internal readonly Picture _preview = new();
    internal readonly FamilyIconBehaviour _familyIcon = new();
    internal readonly SceneObject _unlocksGo;
    internal readonly SceneObject _familyModGo;
    internal readonly Panel _card = new(Look.Card);

    private Research? _research;

    public ResearchSlotBehaviour()
    {
        _buttonInvent = new ButtonLoader("BUTTON_INVENT", ButtonColor.Green, OnClickInvent) { IsPriceBelow = true };
        _buttonSkipForTicket = new ButtonLoader("BTN_INSTANT_RESEARCH", ButtonColor.Ocean, OnClickInstantResearch) { IsPriceBelow = true };
        _buttonCancel = Look.IconButton("Cancel", "close", OnClickCancel, Look.Red, 20).Hidden();
        _unlocksGo = new SceneObject("Unlocks", _unlocksLabel);
        _familyModGo = new SceneObject("Multiplier", new Panel(Look.GreenBadge) { CatchesPointer = false })
        {
            new SceneObject("Text", _familyModLabel).Fill(4, 0, 4, 0),
        };
    }

    public static SceneObject Create()
    {
        var slot = new ResearchSlotBehaviour();
        return new SceneObject("Research", slot._card, slot, slot._sooner)
        {
            Look.Framed(slot._preview, 96).At(Anchor.TopLeft, 12, -12),
            new SceneObject("Family", new Picture { CatchesPointer = false }, slot._familyIcon).Size(34, 34).At(Anchor.TopLeft, 4, -4),
            slot._familyModGo.Size(96, 26).At(Anchor.TopLeft, 12, -114),
            new SceneObject("About")
            {
                new SceneObject("Name", slot._nameLabel).FillTop(30, 8),
                new SceneObject("Description", slot._descriptionLabel).FillTop(42, 40),
                slot._unlocksGo.FillTop(20, 84),
                new SceneObject("Time")
                {
                    Look.Icon("clock", 24).At(Anchor.Left),
                    slot._sooner.TimeLeft.FillLeft(96, 30),
                    slot._sooner.Progress.Fill(128, 13, 50, 13),
                    slot._buttonCancel.Size(40, 40).At(Anchor.BottomRight, 0, 0),
                }.FillBottom(40, 4),
            }.Fill(120, 0, 200, 0),
            new SceneObject("Choices", new Column { Spacing = 8, Align = Align.Center })
            {
                new SceneObject("Invent", slot._buttonInvent).Size(0, 78),
                new SceneObject("Use Ticket", slot._buttonSkipForTicket).Size(0, 78),
                slot._sooner.ForGems.Size(0, 62),
                slot._sooner.ForVideo.Size(0, 62),
                slot._sooner.ForVip.Size(0, 58),
            }.FillRight(176, 12, 8, 8),
        }.Size(0, Height);
    }

    public void ScrollCellIndex(int index, object data) => SetResearch(data as Research);

    public void SetResearch(Research? research)
    {
        _research = research;
        SceneObject.Name = research?.Name ?? "Research";
        Setup();
    }

    public void Setup()
    {
        _buttonInvent.UpdateIcon(_research == null ? TextIcon.Unknown : TextIcon.Jule);
        _buttonInvent.UpdatePrice(_research == null ? null : StringFormat.FormatJulesCurrency(_research.InventionCost));
        SetupInventButton();
        SetupTicketButton();
        _sooner.Show(_research);
        _nameLabel.Text = _research?.Name ?? "";
        _descriptionLabel.Text = _research?.Description ?? "";
        SetupProgress();
        SetupPreview();
        _familyIcon.Setup((Family)Math.Max(0, _research?.IncomeObjectTargetId ?? 0));
        SetupUnlocks();
        SetupModifier();
    }

    public void OnClickInvent()
    {
        if (_research?.Start() == true)
            Setup();
    }

    public void OnClickInstantResearch()
    {
        if (_research?.IsAbleToBeSkippedWithTicket() == true)
            _research.InstantByTicket();
    }

    public void OnClickCancel()
    {
        if (_research is not { } research)
            return;
        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isSure =>
        {
            if (!isSure || !research.IsInProgress)
                return;
            research.CancelResearch();
            if (!IsDestroyed)
                Setup();
        }, "ARE_YOU_SURE_CANCEL_RESEARCH"));
    }

    protected override void OnUpdate()
    {
        SetupInventButton();
        SetupTicketButton();
        SetupProgress();
        if (_research?.IsCompleted == true)
            EventManager.OnDeactivateResearchSlot.Invoke();
    }

    private void SetupInventButton()
    {
        _buttonInvent.SceneObject.SetActive(_research == null || !(_research.IsInProgress || _research.IsAbleToBeSkippedWithTicket()));
        _buttonInvent.IsEnabled = _research?.InventCanBeStarted() == true;
    }

    private void SetupTicketButton()
    {
        var isPossible = _research is { IsInProgress: false } && _research.IsAbleToBeSkippedWithTicket();
        _buttonSkipForTicket.SceneObject.SetActive(isPossible);
        if (!isPossible)
            return;
        _buttonSkipForTicket.UpdateIcon(TextIcon.SpeedTicket);
        _buttonSkipForTicket.UpdatePrice("1");
        _buttonSkipForTicket.UpdateIcon2(TextIcon.Jule);
        _buttonSkipForTicket.UpdatePrice2(StringFormat.FormatJulesCurrency(_research!.InventionCost));
        _buttonSkipForTicket.IsEnabled = _research.InventCanBeStarted();
    }

    private void SetupProgress()
    {
        var isInProgress = _research?.IsInProgress == true;
        _buttonCancel.SetActive(isInProgress);
        _card.Style = isInProgress ? Look.CardChosen : Look.Card;
    }

    private void SetupPreview()
    {
        _preview.Id = "";
        if (_research is not { SpecieIdToUnlock: <= 0, GraphicId: > 0 and var graphicId })
            return;
        Resources.LoadResearchSprite(graphicId, picture =>
        {
            if (!IsDestroyed && _research?.GraphicId == graphicId)
                _preview.Id = picture ?? "";
        }, this);
    }

    private void SetupUnlocks()
    {
        var unlocked = _research?.GetUnlockedResearchInfo();
        _unlocksGo.SetActive(!string.IsNullOrEmpty(unlocked));
        if (!string.IsNullOrEmpty(unlocked))
            _unlocksLabel.Text = GameManager.Language.Get("RESEARCH_UNLOCKS", unlocked.TrimEnd().Replace("\n", ", ", StringComparison.Ordinal));
    }

    private void SetupModifier()
    {
        var isShown = _research is { IncomeObjectTargetId: > 0, IncomeObjectMultiplier: > 0 };
        _familyModGo.SetActive(isShown);
        if (!isShown)
            return;
        var multiplier = _research!.IncomeObjectMultiplier;
        _familyModLabel.Text = string.Format(null, TAG_MOD_FORMAT,
            StringFormatter.FormatToPercents(multiplier > 1 ? multiplier - 1 : multiplier), IconStringGetter.GetIcon(TextIcon.Jule));
    }
}
