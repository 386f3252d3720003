/*
 * Shows what can be done with the chosen ingredient and sends it to the party. Two switches pick
 * the view: a hint when nothing is chosen, a countdown while the ingredient rests, else the slider
 * with its outcome. Setup fills it in, InvalidateValue follows the slider and ShowRest runs with
 * each update. The button leads through OnClickInsert and a confirm question to Insert;
 * _isPutIngredientAttepmtInProgress blocks a second try on the way. Create has to wire the
 * switches before Setup is called.
 */
namespace Tarvello;

/// <summary>How much of the chosen ingredient goes into the pot, and what comes of it.</summary>
public sealed class GuildPartyIngredientInformationBehaviour : Component
{
    /// <summary>
    /// Slightly under 1, as repeated multiplying by ten can leave something like 0.9999999 that has
    /// to count as one whole point.
    /// </summary>
    private const double Whole = 0.999;
    /// <summary>
    /// Ends the loop in Worth for an ingredient worth nothing, which would never reach Whole.
    /// </summary>
    private const int MostSteps = 100;

    private static readonly TextStyle Caption = Look.Small with { Align = TextAlign.Center, Size = 17 };

    internal readonly Label _itemName = new("", Look.Heading with { Size = 28 });
    internal readonly Label _ownedAmount = new("", Look.Small);
    internal readonly Label _pointsToGet = new("", Look.Amount with { Align = TextAlign.Center, Size = 27, Color = Look.Gold });
    internal readonly Label _cooldownToGet = new("", Look.Amount with { Align = TextAlign.Center, Size = 27 });
    internal readonly Label _pointsPerItem = new("", Look.Small with { Size = 18 });
    internal readonly Label _currentAmountToInsert = new("", Look.Heading with { Size = 26, Align = TextAlign.Right });
    internal readonly Label _maxAmountToInsert = new("", Look.Small with { Size = 18, Align = TextAlign.Right });
    internal readonly Label _cooldownTimer = new("", Look.Amount with { Align = TextAlign.Center, Size = 32 });
    internal readonly Slider _amountToInsert = Look.NewSlider();
    internal readonly SwitchBehaviour _isCooldownActive = new();
    internal readonly SwitchBehaviour _isEmpty = new();
    internal readonly Bar _cooldownProgressBar = new(Look.VioletBar);
    internal readonly ButtonLoader _insert;
    internal readonly Label _hint = new("", Look.Body with { Size = 22, Align = TextAlign.Center, Color = Look.Lilac });
    internal readonly SceneObject _limit = Look.Translated("GUILD_PARTY_LIMIT", Look.Body with { Align = TextAlign.Center, Color = Look.Gold }, "Limit").FillTop(44, 94, 24, 24).Hidden();

    /// <summary>Of them the one that can be seen splashes.</summary>
    internal Particles[] _insertFx = [];

    private GuildPartyIngredient? _ingredient;
    private double _most;
    private int _lastSeconds;
    private bool _isPutIngredientAttepmtInProgress;

    public GuildPartyIngredientInformationBehaviour()
    {
        _insert = new ButtonLoader("GUILD_PARTY_INSERT", ButtonColor.Green, OnClickInsert);
        _amountToInsert.IsWhole = true;
    }

    /// <summary>The player's own has been taken: it falls into the pot.</summary>
    internal Action<GuildPartyIngredient, double>? Inserted { get; set; }

    private static GuildParty Party => GameManager.Backend.GuildParty;

    /// <summary>The slider can't tell millions apart to the last Watt. At its end is all that may go in.</summary>
    private double Amount => _amountToInsert.Value < _amountToInsert.Max ? Math.Floor((double)_amountToInsert.Value) : _most;

    internal SceneObject Create()
    {
        var slider = Look.Slider("Amount", _amountToInsert).FillTop(44, 86, 36, 36);
        var boxes = new SceneObject("Outcome", new Row { Spacing = 12, CrossAlign = Align.Stretch })
        {
            Plate("Points", "GUILD_PARTY_YOU_GET", _pointsToGet), Plate("Rest", "GUILD_PARTY_THEN_RESTS", _cooldownToGet),
            new SceneObject("Throw", _insert, new LayoutElement { Flexible = 1 }).Size(292, 82),
        }.FillTop(82, 142, 24, 24);
        _isCooldownActive._falseObject = new SceneObject("Choose") { slider, boxes }.Fill();
        _isCooldownActive._trueObject = new SceneObject("Resting")
        {
            Look.Translated("GUILD_PARTY_RESTS", Look.Small with { Align = TextAlign.Center, Size = 19 }, "Caption").FillTop(28, 92, 24, 24),
            new SceneObject("Time", _cooldownTimer).FillTop(44, 122, 24, 24),
            new SceneObject("Progress", _cooldownProgressBar).FillTop(22, 180, 24, 24),
        }.Fill().Hidden();
        _isEmpty._trueObject = new SceneObject("Hint", _hint).FillTop(130, 48, 60, 60);
        _isEmpty._falseObject = new SceneObject("Ingredient")
        {
            new SceneObject("Name", _itemName).FillTop(36, 12, 24, 200), new SceneObject("Worth", _pointsPerItem).FillTop(26, 46, 24, 300),
            new SceneObject("Amount Text", _currentAmountToInsert).FillTop(36, 12, 300, 24), new SceneObject("Most", _maxAmountToInsert).FillTop(26, 46, 300, 24),
            _isCooldownActive._falseObject, _isCooldownActive._trueObject, _limit,
        }.Fill().Hidden();
        return new SceneObject("Information", this, _isEmpty, _isCooldownActive) { _isEmpty._trueObject, _isEmpty._falseObject };
    }

    public void Setup(GuildPartyIngredient? ingredient)
    {
        // What somebody else throws in meanwhile doesn't change what the player has chosen.
        var isChosenAnew = ingredient != _ingredient;
        _ingredient = ingredient;
        _isEmpty.SetValue(ingredient == null, false);
        var item = ingredient?.Item;
        var owned = item?.GetOwnedAmount() ?? 0;
        _pointsPerItem.Text = ingredient == null ? "" : Worth(ingredient.PointsPerItem * (Party.IsBoosted ? 2 : 1));
        _itemName.Text = item?.GetName() ?? "";
        _ownedAmount.Text = item == null ? "0" : StringFormatter.FormatCurrency(owned);
        var left = ingredient?.MaxToInsert ?? 0;
        // One more piece than makes a full point: at 0.25 points each, 1 / 0.25 + 1 = 5. From one
        // point each upwards, and for a worth of zero, a single piece is enough.
        var least = ingredient is { PointsPerItem: > 0 and < 1 } ? (1 / (float)ingredient.PointsPerItem) + 1 : 1;
        // The smaller of what is owned and what the limit leaves, in whole pieces: 7.9 owned with
        // 5 left gives 5.
        _most = item == null ? 1 : Math.Floor(Math.Min(owned, left));
        // Listeners go first, so that a change of range or position doesn't call InvalidateValue
        // halfway through, and repeated Setups don't pile up handlers.
        _amountToInsert.RemoveAllListeners();
        // Max can't fall below 1, nor Min rise above Max. With nothing owned the range is 1 to 1;
        // the slider then stands at its end, so Amount gives _most, which is 0, and not the
        // slider's 1.
        _amountToInsert.SetRange((float)Math.Min(least, Math.Max(1, _most)), (float)Math.Max(1, _most));
        if (isChosenAnew)
            _amountToInsert.NormalizedValue = 0;
        _amountToInsert.Changed += _ => InvalidateValue();
        InvalidateValue();
        _maxAmountToInsert.Text = ingredient == null ? ""
            : $"{StringFormat.FormatCurrency(left)} ({GameManager.Language.Get("LIMIT_V2", StringFormat.FormatCurrency(ingredient.PossibleAmountToInsert))})";
        _limit.SetActive(ingredient != null && left <= 0);
        _amountToInsert.SceneObject.SetActive(left > 0);
        // Too few pieces for a full point keep the button off: with 3 owned and 5 needed the
        // slider runs from 3 to 3, but nothing can be thrown in.
        _insert.IsEnabled = _most >= least && Party.IsActive;
        // Makes ShowRest write everything anew; otherwise a new ingredient with the same seconds
        // left as the old one would keep the old progress.
        _lastSeconds = -1;
        ShowRest();
    }

    public void InvalidateValue()
    {
        var amount = Amount;
        var owned = _ingredient?.Item?.GetOwnedAmount() ?? 0;
        _pointsToGet.Text = _ingredient == null ? "" : GameManager.Language.Get("GUILD_PARTY_POINTS_TO_GET_FORMAT", _ingredient.GetPointsForAmount(amount, Party.IsBoosted));
        // The cast drops fractions: 0.5 seconds for each of 5 pieces count as 2.
        _cooldownToGet.Text = _ingredient == null ? "" : IconStringGetter.GetIcon(TextIcon.Clock) + " " + StringFormatter.Stopper((int)(_ingredient.CooldownPerItem * (float)amount));
        _currentAmountToInsert.Text = _ingredient == null ? "" : $"{StringFormat.FormatCurrency(amount)}/{StringFormat.FormatCurrency(owned)}";
    }

    public void OnClickInsert()
    {
        if (_ingredient is not { Item: { } item } ingredient || _isPutIngredientAttepmtInProgress)
            return;
        _isPutIngredientAttepmtInProgress = true;
        // Ingredient and amount are held from here on, so what goes in is what the question said,
        // even if the choice or the slider changes meanwhile.
        var amount = Amount;
        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isYes =>
        {
            _isPutIngredientAttepmtInProgress = false;
            if (isYes)
                Insert(ingredient, amount);
        }, "GUILD_PARTY_CONFIRM_INSERT", StringFormat.FormatCurrency(amount), item.GetName())
        {
            // Leaving without a yes or no has to free the button as well, or it would do nothing
            // until the next OnEnable.
            CreateView = FireView.Create, ExitButtonAction = () => _isPutIngredientAttepmtInProgress = false,
        });
    }

    /// <summary>The question may have ended without an answer, when all screens were closed at once.</summary>
    protected override void OnEnable() => _isPutIngredientAttepmtInProgress = false;

    protected override void OnUpdate() => ShowRest();

    /// <summary>"Points for 1m: 2": small worths in amounts that one can imagine.</summary>
    private static string Worth(double points)
    {
        var count = 1.0;
        // A worth of 0.05 becomes 0.5 and then 5, while count goes to 100: five points for a
        // hundred. From 0.999 upwards it stays as it is, for one piece.
        for (var i = 0; i < MostSteps && points < Whole; i++)
            (points, count) = (points * 10, count * 10);
        return GameManager.Language.Get("GUILD_PARTY_POINTS_PER_ITEM", Math.Round(points, 3), StringFormat.FormatCurrency(count));
    }

    private static SceneObject Plate(string name, string tag, Label value) => new SceneObject(name, new Panel(Look.Hollow) { CatchesPointer = false })
    {
        Look.Translated(tag, Caption, "Caption").FillTop(26, 6, 4, 4), new SceneObject("Value", value).FillTop(40, 32, 6, 6),
    }.Size(178, 82);

    private void Insert(GuildPartyIngredient ingredient, double amount)
    {
        // The answer to the question has cleared the flag; it is set again until the party
        // replies.
        _isPutIngredientAttepmtInProgress = true;
        Party.InsertIngredient(ingredient.ItemId, amount, isDone =>
        {
            _isPutIngredientAttepmtInProgress = false;
            // The reply can come when the panel is already gone, and what follows touches its
            // controls.
            if (IsDestroyed)
                return;
            if (isDone)
            {
                // Setup leaves the slider alone while the ingredient is the same, so it is put
                // back to the start here.
                _amountToInsert.NormalizedValue = 0;
                Inserted?.Invoke(ingredient, amount);
            }

            // If the player has chosen something else during the wait, that display isn't
            // overwritten.
            if (_ingredient == ingredient)
                Setup(ingredient);
        });
    }

    private void ShowRest()
    {
        // Who has nothing left to give doesn't wait for anything.
        var seconds = _ingredient is { MaxToInsert: > 0 } ? _ingredient.GetCooldown() : 0;
        // This runs with each update, so texts are made only when the seconds have changed.
        if (seconds == _lastSeconds)
            return;
        _lastSeconds = seconds;
        _isCooldownActive.SetValue(seconds > 0, false);
        if (seconds == 0)
            return;
        _cooldownTimer.Text = IconStringGetter.GetIcon(TextIcon.Clock) + " " + StringFormatter.Stopper(seconds);
        // The ingredient can't be null here: without one the seconds are 0 and the method has
        // already returned.
        _cooldownProgressBar.Fraction = _ingredient!.GetCooldownProgress();
    }
}
