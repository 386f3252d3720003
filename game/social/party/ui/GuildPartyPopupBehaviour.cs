/*
 * Runs the guild party's popup: the pot with its score, the countdown, the log, the player's
 * ingredients and the doors to other popups. Setup writes the present state, and after that events
 * and UpdateTimer bring in the changes. A contribution goes to _pot.Throw, and the pot's Splashed
 * event then calls SetupCurrentScore, so the number moves when the thing lands; Refresh steps in
 * when nothing is falling. _lastId, _lastScore and _lastSeconds remember what was shown last and
 * decide what has to be done again.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The party: everybody throws in what he has, and the pot belongs to all.</summary>
public sealed class GuildPartyPopupBehaviour : PopableObject
{
    /// <summary>
    /// Used twice in Make: the place with the pot leaves this much free, and the sheet with the
    /// items fills it.
    /// </summary>
    private const float SheetHeight = 414;
    private const float SmallSlot = 75;
    private const int LargeSlots = 6;
    /// <summary>
    /// Refresh ignores a score change up to this size; a whole point gets through.
    /// </summary>
    private const double SmallestChange = 0.9;
    private const float SecondsToSeeIt = 0.1f;
    /// <summary>
    /// The finale starts when the count passes this mark: 11 to 10 plays it, 10 to 9 does not. A
    /// first look at 7 seconds plays it too, because _lastSeconds is still -1.
    /// </summary>
    private const int SecondsOfFinale = 10;

    private static readonly SKColor[] Colors = [SKColors.White, SKColor.Parse("#FF9AA8"), Look.Gold];

    internal readonly GuildPartyLogBehaviour _log = new();
    internal readonly Label _seasonScore = new("", Look.Heading with { Size = 23 });
    internal readonly Label _timeLeftLabel = new("", Look.Title with { Size = 44, Outline = 4 });
    internal readonly Label _timeLeftTitleLabel = new("", Look.Body with { Size = 19, Align = TextAlign.Center, Outline = 3 });
    internal readonly SKColor[] _timerColors = Colors;
    internal readonly SceneObject _items = new SceneObject("Items", new Row { Spacing = 10, CrossAlign = Align.End }).FillBottom(112, 40, 24, 24);
    internal readonly GuildPartyIngredientDropZoneBehaviour _pot;
    internal readonly GuildPartyIngredientInformationBehaviour _information = new();

    private readonly PartyPlace _place = new();
    private readonly SceneObject _guests = PartyPlace.CreateGuests();
    private readonly SceneObject _afterParty = QuietPlace.AfterParty().Fill(0, 84, 0, 0);
    private readonly GuildPartyMilestonesBarBehaviour _lights = new();
    private readonly CountingLabel _season;
    private readonly SceneObject _waiting;
    private readonly Label _waitingCount;
    private readonly SceneObject _offer;
    private readonly SceneObject _price;
    private readonly Label _priceText;
    /// <summary>
    /// What MarkChosen restyles, filled by Slot and emptied together with _items. Things shown as
    /// missing are not in it.
    /// </summary>
    private readonly List<(int Item, Panel Panel, CanvasGroup Thing)> _slots = [];
    private int _lastId;
    /// <summary>
    /// -1 means that no second has been seen since Setup.
    /// </summary>
    private int _lastSeconds = -1;
    private double _lastScore;

    private GuildPartyPopupBehaviour()
    {
        (IsBottomMenuVisible, TakesPlaceOfWorld, _isSheet, CameraCullingMode) = (false, true, true, CameraCullingMode.Nothing);
        // The pot is given the same _information that the sheet shows, and both report back:
        // Splashed brings the new score in, Inserted starts the throw.
        _pot = new GuildPartyIngredientDropZoneBehaviour(_information);
        _pot.Chosen += MarkChosen;
        _pot.Splashed += SetupCurrentScore;
        _information.Inserted = ShowInserted;
        _season = new CountingLabel(_seasonScore, static score => StringFormat.Grouped(score)) { Seconds = 0.6f };
        _waiting = Look.Badge("0", Look.RedBadge, "Waiting");
        // Look.Badge builds its own label, so it is fetched here to let the count be rewritten
        // later.
        _waitingCount = _waiting.GetInChildren<Label>(true).First();
        _offer = Door("Offer", "coupon", OnClickSpecialOffer).At(Anchor.TopLeft, 14, -378);
        _price = Look.Badge("", Look.GreenBadge, "Price");
        _priceText = _price.GetInChildren<Label>(true).First();
        _offer.Add(_price.At(Anchor.TopRight, 8, 8));
    }

    private static GuildParty Party => GameManager.Backend.GuildParty;

    private static SpecialOffer? Offer => GameManager.SpecialOffersManager.GetGuildPartyOffer();

    public static SceneObject Create()
    {
        var popup = new GuildPartyPopupBehaviour();
        return popup.Make();
    }

    /// <summary>
    /// Writes the scores without counting up, as the starting point for later changes. The
    /// parameter is not read, so Refresh can pass null.
    /// </summary>
    public override void Setup(object? parameter)
    {
        _lastId = Party.Id;
        _lastScore = Party.GuildPartyScore;
        SetupInventoryItems(false);
        _pot.Counting.Write(Party.GuildPartyScore);
        _pot.Colour(isWater: Party.GuildPartyScore < 1, atOnce: true);
        SetupPartyLog();
        SetupBackground();
        _season.Write(Party.TotalScore);
        SetupWaiting();
        _lastSeconds = -1;
    }

    public void Refresh()
    {
        // Another id means another party, for which the remembered score is no base to count from.
        if (Party.Id != _lastId)
        {
            Setup(null);
            return;
        }

        if (Math.Abs(Party.GuildPartyScore - _lastScore) <= SmallestChange)
            return;
        _lastScore = Party.GuildPartyScore;
        // What has made it better is still in the air: the number jumps with the splash.
        RoutineInvoker.RunAfterSeconds(SecondsToSeeIt, () =>
        {
            // Asked after the delay, since the popup may be gone by then. If something is falling,
            // the Splashed event sets the score instead.
            if (!IsDestroyed && !_pot.IsAnythingFalling)
                SetupCurrentScore();
        });
        SetupTotalGuildScore();
        SetupWaiting();
    }

    public void SetupPartyLog() => _log.Setup(Party.Save.Log);

    /// <param name="instant">Otherwise they hop in one after another.</param>
    public void SetupInventoryItems(bool instant)
    {
        // Copied first, so that destroying slots can't disturb the walk over the children.
        foreach (var slot in _items.Children.ToArray())
            slot.Destroy();
        _slots.Clear();
        // After the party the list is empty whatever the bag holds, hence the further checks of
        // IsActive below.
        var items = Party.IsActive ? Party.GetAllPossibleItemsToInsertFromInventory() : [];
        var size = items.Count > LargeSlots ? SmallSlot : 104;
        foreach (var item in items)
            _items.Add(Slot(item, size, instant));
        if (Party.IsActive && items.Count == 0)
        {
            foreach (var ingredient in Party.Ingredients ?? [])
                _items.Add(Missing(ingredient, Party.Ingredients!.Count > LargeSlots ? SmallSlot : 104));
        }

        // There is only one penguin, and he has work to do.
        _afterParty.SetActive(!Party.IsActive);
        _guests.Find("penguin")!.SetActive(Party.IsActive);
        _information._hint.SceneObject.FillTop(130, Party.IsActive ? 48 : 30, 60, 60);
        // Once the party is over the cases are tried in this order: no guild, no milestone
        // reached, the player took part, the player did not. A null Milestones list counts as none
        // reached, as null != true holds. During the party the text depends on whether the bag
        // holds anything usable.
        _information._hint.Text = !Party.IsActive ? GameManager.Language.Get(!GameManager.Backend.Guilds.IsInGuild ? "GUILD_PARTY_OVER_WITHOUT_GUILD"
                : Party.Milestones?.Exists(static milestone => milestone.GetProgress() >= 1) != true ? "GUILD_PARTY_OVER_TOO_EARLY"
                : Party.IsAnyIngredientInsertedByUser ? "GUILD_PARTY_OVER" : "GUILD_PARTY_OVER_WITHOUT_YOU")
            : items.Count > 0 ? GameManager.Language.Get("GUILD_PARTY_PUT_HERE")
            : GameManager.Language.Get("GUILD_PARTY_EMPTY_BAG", string.Join(", ", (Party.Ingredients ?? []).Select(static ingredient => ingredient.Item?.GetName())));
    }

    /// <summary>
    /// Runs at the splash, or from Refresh when nothing is in the air. Below one point the pot
    /// holds plain water.
    /// </summary>
    public void SetupCurrentScore()
    {
        _pot.Counting.CountTo(Party.GuildPartyScore);
        _pot.Colour(isWater: Party.GuildPartyScore < 1);
    }

    public void SetupTotalGuildScore() => _season.CountTo(Party.TotalScore);

    public void SetupBackground()
    {
        var isBoosted = Party.IsBoosted;
        _place.Boosted.SetActive(Party.IsOpened && isBoosted);
        _place.Normal.SetActive(!isBoosted);
    }

    public void OnGuildPartyChanged()
    {
        AlertManager.Show("GUILD_PARTY_CHANGED");
        GameMaster.PopupManager.Hide(PopAbleType.GuildPartyPopup);
    }

    /// <summary>
    /// Slots, pot and badge are renewed for any new log entry. The falling thing is shown for other
    /// players' entries that are at most 10 seconds old and whose ingredient is known, so a log
    /// that arrives late doesn't rain old items.
    /// </summary>
    public void OnNewItemInserted(GuildPartyLogLine line)
    {
        SetupInventoryItems(true);
        _pot.Setup();
        SetupWaiting();
        // The player's own has fallen already, as soon as it was his turn.
        if (line.UserId == GameManager.Backend.LoggedInUser?.UserId || Timer.ServerTimestamp() - line.Timestamp > 10 || Party.GetIngredientById(line.ItemId) is not { Item: { } item } ingredient)
            return;
        _pot.Throw(item.Graphic, ingredient.GetPointsForAmount(line.Amount, line.IsBoosted), false);
    }

    public void OnClickMilestones()
    {
        if (Party.Milestones is { } milestones)
            Screens.Open(PopAbleType.Milestones, new List<Milestone>(milestones));
        else
            AlertManager.Show("WE_CANT_CONNECT_TO_SERVER");
    }

    public void OnClickLeaderboardButton() => Screens.Open(PopAbleType.GuildLeaderboardParty);

    /// <summary>While the basket rests, what doubles the points may lie in the backpack.</summary>
    public void OnClickSpecialOffer()
    {
        if (Offer is not { } offer)
            return;
        // Null when the offer holds no such booster; null >= 1 is false, so the offer's popup
        // opens then.
        var booster = offer.GetThingsToBuy()?.GetItems().OfType<Item>().FirstOrDefault(static item => item.Type == ItemType.GuildPartyBooster);
        // A product that the store does not find also counts as resting, since the pattern fails
        // on null.
        var isResting = GameMaster.PurchaseProcessing.Store.Find(offer.GetProductId()) is not { IsAvailableToPurchase: true };
        if (isResting && booster?.GetOwnedAmount() >= 1 && Party is { IsActive: true, IsBoosted: false })
        {
            ItemExtensions.UseBooster(booster, () =>
            {
                SetupBackground();
                _pot.Setup();
            });
        }
        else
        {
            Screens.Open(PopAbleType.FlashSalePopup, offer);
        }
    }

    public void OnClickShowGuildMembersRanking()
    {
        if (Party.Leaderboard is { Count: > 0 } scores)
            Screens.Open(PopAbleType.UserScores, scores);
        else
            AlertManager.Show("GUILD_PARTY_NOBODY_COOKED");
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnGuildPartyRefreshed, Refresh);
        Listen(EventManager.OnGuildPartyLogRefreshed, line =>
        {
            SetupPartyLog();
            OnNewItemInserted(line);
        });
        Listen(EventManager.OnGuildPartyTotalScoreRefreshed, SetupTotalGuildScore);
        Listen(EventManager.GuildPartyChanged, OnGuildPartyChanged);
        Listen(EventManager.GuildPartyMilestoneClaimsStateChanged, SetupWaiting);
        _offer.SetActive(Offer != null);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        UpdateTimer();
    }

    private void UpdateTimer()
    {
        var isActive = Party.IsActive;
        var seconds = isActive ? Party.SecondsLeftTillFinish : Party.SecondsLeftToNextDay;
        // The rest runs when the number changes, about once a second, and not on each frame.
        if (seconds == _lastSeconds)
            return;
        // The hour ends while somebody looks: the fire goes down, and what waits is shown.
        if (_lastSeconds >= 0 && !isActive && seconds > _lastSeconds)
        {
            // The seconds to the next day count down as well, so a rise while inactive marks the
            // switch: 1 second of party, then say 7200 to wait. Opening the popup after the party
            // does not lead here, because _lastSeconds is -1 then.
            SetupInventoryItems(true);
            _pot.Setup();
        }

        // Everybody is there for the last ones, also who has come only now.
        if (isActive && seconds <= SecondsOfFinale && (_lastSeconds < 0 || _lastSeconds > SecondsOfFinale))
            _place.PlayFinale();
        _lastSeconds = seconds;
        // Asked again with each new second, as the product may become available or rest while the
        // popup is open.
        if (_offer.IsActiveSelf)
            ShowPrice();
        _timeLeftTitleLabel.Text = GameManager.Language.Get(isActive ? "GUILD_PARTY_TIME_LEFT" : "GUILD_PARTY_CLOSING_IN").ToUpperInvariant();
        // White at first. The party's last two minutes take entry 1, so 120 is still white and 119
        // is not; the last half hour before the next day takes entry 2, from 1799 down.
        _timeLeftLabel.Color = _timerColors[isActive ? (seconds >= 120 ? 0 : 1) : seconds >= 1800 ? 0 : 2];
        _timeLeftLabel.Text = StringFormatter.TimeWithSymbols(seconds, forceSymbols: true);
    }

    /// <summary>Otherwise the door with the price tag looks as if one had to pay. While the basket rests it has none.</summary>
    private void ShowPrice()
    {
        var product = GameMaster.PurchaseProcessing.Store.Find(Offer?.GetProductId());
        _priceText.Text = product?.LocalizedPrice ?? "";
        _price.SetActive(product is { IsAvailableToPurchase: true });
    }

    private void SetupWaiting()
    {
        // Whoever has thrown nothing in gets no count, even if milestones are reached.
        var count = Party.IsAnyIngredientInsertedByUser ? (Party.Milestones ?? []).Count(static milestone => milestone.GetIsAbleToBeClaimed()) : 0;
        _waitingCount.Text = count.ToString(System.Globalization.CultureInfo.InvariantCulture);
        _waiting.SetActive(count > 0);
    }

    /// <summary>
    /// Called by _information for the player's own contribution. There is no log entry to ask here,
    /// so the boost is taken from the party as it is now.
    /// </summary>
    private void ShowInserted(GuildPartyIngredient ingredient, double amount)
    {
        _pot.Throw(ingredient.Item?.Graphic ?? "", ingredient.GetPointsForAmount(amount, Party.IsBoosted), true);
        SetupInventoryItems(true);
    }

    /// <summary>
    /// With null no slot matches, so the marks are taken away from all of them.
    /// </summary>
    private void MarkChosen(GuildPartyIngredient? ingredient)
    {
        foreach (var (item, panel, thing) in _slots)
        {
            panel.Style = item == ingredient?.ItemId ? Look.Hollow with { Border = Look.Gold, BorderWidth = 3 } : Look.Hollow;
            thing.Alpha = item == ingredient?.ItemId ? 0.45f : 1;
        }
    }

    private SceneObject Slot(Item item, float size, bool instant)
    {
        var panel = new Panel(Look.Hollow);
        var thing = new CanvasGroup();
        var hop = new Bounce();
        _slots.Add((item.Id, panel, thing));
        // The button hands the item straight to the drop zone, so a tap does the work of a drop.
        // The height is capped: a size of 104 gives 112 instead of 112.32, while 75 gives 81.
        var slot = new SceneObject(item.GetName(), panel, new Draggable { Cargo = item }, new Button(() => _pot.OnGameItemDropped(item)))
        {
            new SceneObject("Thing", new StandingPicture { Id = item.Graphic, CatchesPointer = false }, thing, hop).Fill(size * 0.16f, size * 0.13f, size * 0.16f, size * 0.24f),
            Look.Badge(StringFormat.FormatCurrency(item.Amount), Look.GreenBadge, "Owned", 16).At(Anchor.BottomRight, 6, -8),
        }.Size(size, Math.Min(112, size * 1.08f));
        // This slot is counted already, so the first hops after 0.05 s and the fourth after 0.2 s.
        if (!instant)
            RoutineInvoker.RunAfterSeconds(0.05 * _slots.Count, () =>
            {
                // SetupInventoryItems may have destroyed the slot before its turn comes.
                if (!hop.IsDestroyed)
                    hop.Play(0.2f);
            });
        return slot;
    }

    /// <summary>What the recipe asks for and the bag doesn't hold.</summary>
    private static SceneObject Missing(GuildPartyIngredient ingredient, float size) => new SceneObject("Missing", new Panel(Look.Hollow) { CatchesPointer = false })
    {
        new SceneObject("Thing", new StandingPicture { Id = ingredient.Item?.Graphic ?? "", CatchesPointer = false }, new CanvasGroup { Alpha = 0.4f }).Fill(size * 0.16f, size * 0.13f, size * 0.16f, size * 0.24f),
    }.Size(size, Math.Min(112, size * 1.08f));

    /// <summary>
    /// The name is also the end of the translation key: "Offer" looks up GUILD_PARTY_OFFER, so
    /// renaming a door changes its text.
    /// </summary>
    private static SceneObject Door(string name, string picture, Action onClick) =>
        new SceneObject(name, new Panel(Look.Plaque with { Fill = SKColor.Parse("#2A1C68").WithAlpha(0xE8) }), new Button(() =>
        {
            AudioManagerBehaviour.PlayButtonClick();
            onClick();
        }))
        {
            Look.Icon(picture, 46).At(Anchor.Top, 0, -10),
            Look.Translated("GUILD_PARTY_" + name.ToUpperInvariant(), Look.Small with { Size = 18.5f, SmallestSize = 18.5f, Align = TextAlign.Center, Color = SKColors.White }).FillBottom(26, 4, -2, -2),
        }.Size(92, 84);

    private SceneObject Make()
    {
        var rewards = Door("Rewards", "gift", OnClickMilestones).At(Anchor.TopLeft, 14, -282);
        rewards.Add(_waiting.At(Anchor.TopRight, 8, 8));
        return Look.Popup("Guild Party", this, new SceneObject("Party", new Mask(), new Panel(PartyPlace.Dark), new RoundInColumn())
        {
            new SceneObject("Place")
            {
                _place.Normal, _place.Boosted,
                _guests,
                _pot.Create().At(Anchor.Bottom, 0, 20),
            }.Fill(0, 0, 0, SheetHeight),
            new SceneObject("Season", new Panel(Look.Plaque) { CatchesPointer = false })
            {
                Look.Icon("leaderboard", 38).At(Anchor.Left, 12), Look.Translated("GUILD_PARTY_SEASON", Look.Small, "Caption").FillTop(24, 6, 58, 8), new SceneObject("Score", _seasonScore, _season).FillTop(30, 27, 58, 8),
            }.Size(168, 62).At(Anchor.TopLeft, 16, -20),
            new SceneObject("Title", _timeLeftTitleLabel).Size(330, 28).At(Anchor.Top, 0, -14),
            new SceneObject("Time", _timeLeftLabel).Size(330, 54).At(Anchor.Top, 0, -38),
            Look.CloseButton(this).At(Anchor.TopRight, -16, -24),
            _lights.Create().At(Anchor.TopLeft, 30, -112),
            _log.Create().Size(496, 88).At(Anchor.Top, 0, -268),
            rewards, _offer,
            Door("Guilds", "leaderboard", OnClickLeaderboardButton).At(Anchor.TopRight, -14, -282),
            Door("Cooks", "cook", OnClickShowGuildMembersRanking).At(Anchor.TopRight, -14, -378),
            new SceneObject("Sheet", new Panel(Look.Sheet)) { _afterParty, _information.Create().Fill(), _items }.FillBottom(SheetHeight),
        }.Fill());
    }
}
