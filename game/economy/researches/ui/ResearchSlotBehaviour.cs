/*
 * Builds and runs one row of the list of researches. The list hands a research to ScrollCellIndex,
 * SetResearch keeps it and Setup writes all that depends on it alone. What depends on money,
 * tickets and running researches is looked up again at each update by SetupButtons, which leaves
 * texts and places alone while its remembered answers hold. Taps start the research or spend a
 * ticket on it. LeadsTo and GainOf are static, so the lens can use the same words without a row.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>One research that can be done: what it brings, how long it takes and what it costs.</summary>
public sealed class ResearchSlotBehaviour : Component, IListCell
{
    /// <summary>Two lines of description, however large small type is in this window.</summary>
    internal static float Height => 71 + Math.Max(42, Look.HeightOf(Description, lines: 2));

    private const float SizeOfBeing = 84;
    private const string TAG_MOD_FORMAT = "+{0} {1}";

    private static readonly TextStyle Description = Look.Body with { Size = 16, Color = SKColor.Parse("#CFC3FA"), Place = TextPlace.Top, SmallestSize = 12, MaxLines = 2 };
    private static readonly TextStyle Detail = Look.Small with { Size = 18, SmallestSize = 0, Wraps = false };

    internal readonly ButtonLoader _buttonInvent;
    internal readonly ButtonLoader _buttonSkipForTicket;
    internal readonly Label _nameLabel = new("", Look.Heading with { Size = 22, SmallestSize = 13 });
    internal readonly Label _descriptionLabel = new("", Description);
    internal readonly Label _timeLabel = new("", Detail with { Color = SKColors.White }) { FitsWidth = true };
    internal readonly Label _familyModLabel = new("", Detail with { Color = Look.Good }) { FitsWidth = true };
    internal readonly Label _unlocksLabel = new("", Look.Small with { Size = 18, SmallestSize = 10 });
    internal readonly BeingWindow _preview = new();
    internal readonly FamilyIconBehaviour _familyIcon = new();

    private Research? _research;
    /// <summary>
    /// Null means not yet decided. It equals neither true nor false, so the next check always
    /// writes the button anew.
    /// </summary>
    private bool? _isNext;
    private bool? _isTicketOffered;
    /// <summary>
    /// Made once, when taps first pay, and then kept on the button for whatever research the row
    /// shows later.
    /// </summary>
    private TapFill? _fill;

    public ResearchSlotBehaviour()
    {
        // Made here and not at the fields, because a field initializer cannot refer to this
        // object's own click methods.
        _buttonInvent = new ButtonLoader("BUTTON_INVENT", ButtonColor.Green, OnClickInvent) { IsPriceBelow = true };
        _buttonSkipForTicket = new ButtonLoader("BTN_INSTANT_RESEARCH", ButtonColor.Ocean, OnClickInstantResearch) { IsMeantOnce = true };
    }

    public static SceneObject Create()
    {
        var slot = new ResearchSlotBehaviour();
        return new SceneObject("Research", new Panel(Look.Card), slot)
        {
            slot._preview.Create("Picture", 98, 98, 49).At(Anchor.Left, 8),
            new SceneObject("Family", new Panel(new PanelStyle { Fill = Look.Night, Corners = 17 }) { CatchesPointer = false })
            {
                new SceneObject("Icon", new Picture { CatchesPointer = false }, slot._familyIcon).Fill(5, 5, 5, 5),
            }.Size(34, 34).At(Anchor.TopLeft, 5, -7),
            new SceneObject("About")
            {
                new SceneObject("Name", slot._nameLabel).FillTop(28, 6),
                new SceneObject("Description", slot._descriptionLabel).Fill(0, 36, 0, 33),
                new SceneObject("Details", new Row { Spacing = 6, CrossAlign = Align.Stretch })
                {
                    // Clock, time and gain take their own widths, and the flexible label for what
                    // it unlocks gets the rest.
                    new SceneObject("Clock") { Look.Icon("clock", 20).At(Anchor.Left) }.Size(16, 0),
                    new SceneObject("Time Left", slot._timeLabel).Size(0, 24),
                    new SceneObject("Multiplier", slot._familyModLabel).Size(0, 24),
                    new SceneObject("Unlocks", slot._unlocksLabel, new LayoutElement { Flexible = 1 }),
                }.FillBottom(24, 7),
            }.Fill(120, 0, 152, 0),
            new SceneObject("Invent", slot._buttonInvent).Size(140, 82).At(Anchor.Right, -8),
            new SceneObject("Use Ticket", slot._buttonSkipForTicket).Size(140, 40).At(Anchor.BottomRight, -8, 6),
        };
    }

    /// <summary>What this research opens, in one line; empty when it opens nothing.</summary>
    internal static string LeadsTo(Research research) => NextOf(research) is { Length: > 0 } next ? GameManager.Language.Get("RESEARCH_UNLOCKS", next) : "";

    /// <summary>
    /// The names come one to a line. Without the trim, a line break at the end would count as one
    /// more name.
    /// </summary>
    private static string NextOf(Research research) => research.GetUnlockedResearchInfo() is { Length: > 0 } unlocked ? InOneLine(unlocked.TrimEnd().Split('\n')) : "";

    /// <summary>
    /// Three names, "A", "B" and "C", become "A +2"; a single one stands alone.
    /// </summary>
    private static string InOneLine(string[] names) => names.Length > 1 ? $"{names[0]} +{names.Length - 1}" : names[0];

    /// <summary>What the player has of it: his family earns more or grows by itself, or somebody new raises all that he earns.</summary>
    internal static string GainOf(Research research)
    {
        // The first that applies wins: a new specie, then growing by itself, then the multiplier.
        if (GameManager.Species.GetById(research.SpecieIdToUnlock) is { } specie)
            return SpecieSlotBehaviour.GainOf(specie);
        if (research.Data.IncomeTargetWillBeAutomaticalyCreated)
            return GameManager.Language.Get("RESEARCH_GROWS_BY_ITSELF");
        // Without a target and a multiplier above zero there is no gain to show. A multiplier
        // above 1 counts as a factor, so 1.5 is shown as a gain of 0.5 in percents, while 0.5 is
        // taken as the gain itself.
        if (research is not { IncomeObjectTargetId: > 0, IncomeObjectMultiplier: > 0 and var multiplier })
            return "";
        // With the picture of Jules it would promise more from everybody.
        return string.Format(null, TAG_MOD_FORMAT, StringFormatter.FormatToPercents(multiplier > 1 ? multiplier - 1 : multiplier),
            GameManager.IncomeObjects.GetById(research.IncomeObjectTargetId)?.GetFamilyName() ?? IconStringGetter.GetIcon(TextIcon.Jule));
    }

    /// <summary>
    /// Anything that is not a research becomes null and leaves the row blank.
    /// </summary>
    public void ScrollCellIndex(int index, object data) => SetResearch(data as Research);

    public void SetResearch(Research? research)
    {
        _research = research;
        SceneObject.Name = research?.Name ?? "Research";
        Setup();
    }

    /// <summary>
    /// Forgets both remembered answers first, because the row may have been given another research.
    /// Otherwise the checks could find nothing changed and keep the text and layout of the one
    /// before. It also works without a research.
    /// </summary>
    public void Setup()
    {
        (_isNext, _isTicketOffered) = (null, null);
        _buttonInvent.UpdateIcon(_research == null ? TextIcon.Unknown : TextIcon.Jule);
        _buttonInvent.UpdatePrice(_research == null ? null : StringFormat.FormatJulesCurrency(_research.InventionCost));
        // Must come after the price is written, since ShowTaps may replace it with the paid share.
        SetupButtons();
        _nameLabel.Text = _research?.Name ?? "";
        _descriptionLabel.Text = _research?.Description ?? "";
        _timeLabel.Text = _research == null ? "" : StringFormat.Duration(_research.CalculatedInventionTime);
        _preview.Show(_research?.GraphicId ?? 0, this, GameManager.Species.GetById(_research?.SpecieIdToUnlock ?? 0)?.Rarity);
        // A missing or negative target is taken as 0, so that the cast never gets a negative
        // number.
        var family = (Family)Math.Max(0, _research?.IncomeObjectTargetId ?? 0);
        _familyIcon.Setup(family);
        // The parent is the dark disc around the icon, which has to go with it.
        _familyIcon.SceneObject.Parent!.SetActive(family != Family.Unknown);
        // In a row there is no room for the words before it.
        _unlocksLabel.Text = _research != null && NextOf(_research) is { Length: > 0 } next ? "› " + next : "";
        _familyModLabel.Text = _research == null ? "" : GainOf(_research);
        _familyModLabel.SceneObject.SetActive(_familyModLabel.Text.Length > 0);
    }

    /// <summary>What has begun moves from the list under the lens.</summary>
    public void OnClickInvent()
    {
        // A start that fails, or a row without research, raises nothing, so the list stays as it
        // is. On success the event makes the panel sort out lens and rows again.
        if (_research?.Start() == true)
            EventManager.OnDeactivateResearchSlot.Invoke();
    }

    public void OnClickInstantResearch()
    {
        // Asked again at the tap, because the button shows only what was true at the last update.
        if (_research is not { } research || !research.IsAbleToBeSkippedWithTicket())
            return;
        // Place and research are both taken before the ticket is used: if that refreshes the list,
        // this row may show another research by the time the being is brought. The name must match
        // the one given in Create.
        var from = SceneObject.Find("Picture")!.Box.WorldCenter;
        research.InstantByTicket();
        WorldView.Current?.Bring(research.Id, (Family)research.IncomeObjectTargetId, from, SizeOfBeing, 0);
    }

    protected override void OnUpdate() => SetupButtons();

    /// <summary>The very first research fills with the player's taps.</summary>
    private void ShowTaps(bool canStart)
    {
        // Once the fill exists this goes on even when taps no longer pay, so that the share
        // returns to 0 and the plain price comes back.
        if (_research == null || (_fill == null && !GuidingLight.IsPaidByTaps(PopAbleType.Researches)))
            return;
        if (_fill == null)
        {
            // While no active button is found there is nothing to put the fill in, and the next
            // update tries again.
            if (_buttonInvent.SceneObject.GetInChildren<TarvelloButton>(includeInactive: false).FirstOrDefault() is not { } button)
                return;
            var fill = new SceneObject("Taps", _fill = new TapFill { CatchesPointer = false }).Fill();
            button.SceneObject.Add(fill);
            fill.MakeFirstSibling();
        }

        // Rounded down, so that the row never claims more than was earned: 7.9 of 10 shows as 7
        // and fills 0.7. The lower bound of 1 below keeps a free research from dividing by zero.
        var (paid, cost) = (Math.Floor(GameManager.Pocket.Jules.Amount), _research.InventionCost);
        _fill.Share = canStart || !GuidingLight.IsPaidByTaps(PopAbleType.Researches) ? 0 : (float)(paid / Math.Max(1, cost));
        _buttonInvent.UpdatePrice(_fill.Share > 0 ? $"{StringFormat.FormatCurrency(paid)}/{StringFormat.FormatJulesCurrency(cost)}" : StringFormat.FormatJulesCurrency(cost));
    }

    /// <summary>Grey alone would say that there are too few Jules.</summary>
    private void ShowWhatItWaitsFor()
    {
        // True when the Jules suffice but another research is running, so the button says later
        // instead of merely turning grey.
        var isNext = _research != null && GameManager.Researches.IsInventing && GameManager.Pocket.Jules.IsEnough(_research.InventionCost);
        if (isNext == _isNext)
            return;
        _isNext = isNext;
        _buttonInvent.UpdateText(GameManager.Language.Get(isNext ? "RESEARCH_LATER" : "BUTTON_INVENT"), true);
    }

    private void SetupButtons()
    {
        // Whether the ticket is offered and whether anything can be started are separate
        // questions: the first shows the ticket button, the second enables both.
        var canSkip = _research is { IsInProgress: false } && _research.IsAbleToBeSkippedWithTicket();
        var canStart = _research?.InventCanBeStarted() == true;
        _buttonInvent.IsEnabled = canStart;
        ShowWhatItWaitsFor();
        OfferTicket(canSkip);
        // The ticket comes on top of the price, so this button too needs a research that can be
        // started.
        _buttonSkipForTicket.IsEnabled = canStart;
        ShowTaps(canStart);
    }

    /// <summary>Whoever saves his tickets waits, and whoever is in a hurry adds one to the price.</summary>
    private void OfferTicket(bool isOffered)
    {
        if (_isTicketOffered == isOffered)
            return;
        _isTicketOffered = isOffered;
        // In the lowest row, 113 high, the smaller button reaches from 5 to 65 and the ticket
        // button from 67 to 107. Alone, the button is 82 high and centred.
        _buttonInvent.SceneObject.Size(140, isOffered ? 60 : 82).At(isOffered ? Anchor.TopRight : Anchor.Right, -8, isOffered ? -5 : 0);
        _buttonSkipForTicket.SceneObject.SetActive(isOffered);
        _buttonSkipForTicket.UpdateText(GameManager.Language.Get("BTN_INSTANT_RESEARCH") + " +", true);
        _buttonSkipForTicket.UpdateIcon(TextIcon.SpeedTicket);
    }
}
