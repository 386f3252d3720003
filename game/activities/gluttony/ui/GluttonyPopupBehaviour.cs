/*
 * Lets the player feed items to a character, start the digestion and claim what comes of it. The
 * amounts live in GameManager.Backend.Gluttony; Setup copies them into tiles, bar and labels, and
 * runs again when OnGluttonyRefreshed is raised. A tap on a tile leads through the amount popup
 * and the confirm popup to Gluttony.Insert, whose answer decides between throwing the food and
 * OnIconExit. _isOffering stays true while those questions are open, so that a dropped offer is
 * noticed. Feeding and digesting are two panels in one place, of which SetupMode shows one.
 */
using System.Numerics;
using Dazadozer;
using Fellcwright;
using SkiaSharp;

namespace Tarvello;

/// <summary>Supper with the glutton: what the player has for him, how much he has eaten, and what comes of it.</summary>
public sealed class GluttonyPopupBehaviour : PopableObject
{
    private const float SheetTop = 756;
    private const float SheetHeight = 508;
    /// <summary>
    /// His feet, measured down from the top of the guest area: offset by figure height minus 736,
    /// his lower edge lands 20 above the area's end at 756.
    /// </summary>
    private const float Ground = 736;
    /// <summary>
    /// Six tiles of 108 and five gaps of 8 make a row of 688, which is 720 less the sheet's two
    /// margins of 16.
    /// </summary>
    private const int Columns = 6;
    private const float TileSize = 108;

    private readonly GluttonyCharacterBehaviour _glutton = new();
    private readonly FoodFlights _flights;
    private readonly FullnessBar _progressBar = new();
    private readonly Label _progressBarText = new("", Look.Heading with { Size = 24, Align = TextAlign.Center, Outline = 4 });
    private readonly Label _powder = new("", Look.Title with { Size = 45, Align = TextAlign.Left, Color = Look.Gold, Outline = 0 });
    private readonly Label _powderRecord = new("", Look.Body with { Size = 20, Align = TextAlign.Right, Color = SKColor.Parse("#CDBEFA"), MaxLines = 1 });
    private readonly Label _secondsLeft = new("", Look.Title with { Size = 62, Outline = 0 });
    private readonly SceneObject _food = new("Food", new Grid
    {
        CellSize = new Vector2(TileSize), Spacing = new Vector2(8, 10), Columns = Columns, Align = Align.Center, FitsContent = true, Padding = new Padding(0, 4, 12, 10),
    });
    private readonly SceneObject _noFood = QuietPlace.Food();
    private readonly SceneObject _digesting = Look.Translated("GLUTTONY_DIGESTING", Look.Body with { Size = 23, Align = TextAlign.Center, Color = Look.Lilac }, "Says");
    private readonly ButtonLoader _startButton;
    private readonly ButtonLoader _claimButton;
    private readonly SceneObject _feedingMode;
    private readonly SceneObject _workingMode;
    /// <summary>
    /// The second that is on the label now; OnUpdate compares with it to write the text only when
    /// it changes.
    /// </summary>
    private int _lastSeconds = int.MaxValue;
    /// <summary>
    /// True from the tap on a tile until the player says yes or leaves the questions. Meanwhile
    /// further taps are ignored.
    /// </summary>
    private bool _isOffering;

    public GluttonyPopupBehaviour()
    {
        (IsBottomMenuVisible, HideAll) = (false, true);
        // Made here because a field initializer can use neither _glutton nor the instance handlers
        // of the buttons.
        _flights = new FoodFlights(_glutton);
        _startButton = new ButtonLoader("GLUTTONY_START", ButtonColor.Green, OnClickStart);
        _claimButton = new ButtonLoader("GLUTTONY_CLAIM", ButtonColor.Gold, OnClickClaim);
        _feedingMode = new SceneObject("Feeding")
        {
            Look.List("Food", _food).Fill(0, 0, -12, 100),
            _noFood.Fill(0, 0, 0, 96),
            new SceneObject("Digest", _startButton).FillBottom(88),
        };
        _workingMode = new SceneObject("Digesting")
        {
            _digesting.FillTop(32, 40),
            new SceneObject("Time Left", _secondsLeft).FillTop(76, 76),
            new SceneObject("Claim", _claimButton).FillBottom(88),
        };
    }

    private static Gluttony Gluttony => GameManager.Backend.Gluttony;

    public static SceneObject Create()
    {
        var popup = new GluttonyPopupBehaviour();
        var meadow = new SceneObject("Meadow", new Panel(SKColor.Parse("#1F5A50")), new Drawing(DrawMeadow));
        var guest = new SceneObject("Guest")
        {
            new SceneObject("Creature", new HitArea(), new Button(popup._glutton.OnClick) { PressedScale = 1 }) { popup._glutton.Create(GluttonFigure.Height).At(Anchor.Bottom) }
                .Size(440, GluttonFigure.Height).At(Anchor.Top, 0, GluttonFigure.Height - Ground),
            GluttonyLegendBehaviour.Create().At(Anchor.TopLeft, 8, -84),
        }.Size(720, SheetTop).At(Anchor.Top);
        var sheet = new SceneObject("Sheet", new Panel(Look.Sheet), new RoundInColumn())
        {
            Look.Icon("watts", 52).At(Anchor.TopLeft, 24, -24),
            new SceneObject("Watts", popup._powder).Size(330, 56).At(Anchor.TopLeft, 86, -24),
            new SceneObject("Watts When Full", popup._powderRecord).Size(260, 30).At(Anchor.TopRight, -16, -38),
            new SceneObject("Fullness", popup._progressBar) { new SceneObject("Text", popup._progressBarText).Fill() }.FillTop(46, 92, 16, 16),
            popup._feedingMode.Fill(16, 150, 16, 28),
            popup._workingMode.Fill(16, 150, 16, 28),
        }.Fill();
        // He stands on the meadow, so it follows his feet.
        var room = new HeroRoom(guest, sheet, SheetHeight) { Lowered = by => meadow.Fill(0, -by, 0, 0) };
        var screen = Look.Place("Gluttony", popup, "GLUTTONY_HEADER", meadow, new SceneObject("Supper", room)
        {
            guest, sheet,
            new SceneObject("Flights", popup._flights).Fill(),
        }.Fill(-16, -104, -16, -16));
        // The supper reaches 104 above its parent's area, so the header has to come last to be
        // drawn over it.
        screen.Find("Header")!.MakeLastSibling();
        return screen;
    }

    /// <summary>
    /// The parameter is not read, so Refresh can pass null. Each step overwrites what it shows, so
    /// a repeat needs no clearing first.
    /// </summary>
    public override void Setup(object? parameter)
    {
        SetupMode();
        SetupInventory();
        SetupProgressBar();
        SetupCurrentEstimatedPowder();
        ShowTimeLeft();
    }

    public void Refresh() => Setup(null);

    public void OnItemSelected(Item? item)
    {
        if (item == null || _isOffering)
            return;
        // The smaller of what he can take and what the player owns: room for 12 with 5 owned
        // offers 1 to 5.
        var possible = Math.Min(Gluttony.GetPossibleAmountToBeInserted(item.Id), item.GetOwnedAmount());
        if (possible < 1)
        {
            AlertManager.Show("ALERT_GLUTTONY_FULL");
            return;
        }

        _isOffering = true;
        // He now expects food. OnIconExit takes that back if the offer is dropped or the insert
        // fails.
        _glutton.OnIconEntered();
        GameMaster.PopupManager.Show(PopAbleType.ItemAmountSelection, new ItemAmountSelectionPopupBehaviour.Config(item, amount => OnItemAmountSelected(item, amount), 1, (float)possible)
        {
            Describe = amount =>
            {
                var (time, watts) = Gluttony.GetGainOf(item.Id, amount);
                return GameManager.Language.Get("GLUTTONY_MEAL", time, watts);
            },
        });
    }

    public void OnItemAmountSelected(Item item, double amount)
    {
        var (time, watts) = Gluttony.GetGainOf(item.Id, amount);
        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isYes =>
        {
            // A no leaves _isOffering set, so that TakeBackWhatNobodyGives ends the offer once the
            // popup is closed.
            if (!isYes)
                return;
            // Cleared before the insert; otherwise the closing of this popup would count as a
            // dropped offer and disappoint him.
            _isOffering = false;
            Gluttony.Insert(item.Id, amount, isEaten =>
            {
                // The answer may come after the popup has stopped running; then there is nothing
                // left to show it on.
                if (!IsRunning)
                    return;
                // The throw comes before Refresh, because PlaceOf looks for the item's tile, and
                // Refresh hides it or gives it to another item when none is left.
                if (isEaten)
                    Feed(item, amount);
                else
                    _glutton.OnIconExit();
                Refresh();
            });
        }, "CONFIRM_GLUTTONY_INSERT", item.GetName(), amount, time, watts) { CreateView = CreateView });
    }

    /// <summary>
    /// Only the number of flying pieces is capped; the full amount is already inserted. The minimum
    /// is taken before the cast, since a large double would not fit an int.
    /// </summary>
    internal void Feed(Item item, double amount) => _flights.Throw(item.Graphic, (int)Math.Min(amount, FoodFlights.Most), PlaceOf(item));

    internal void Refuse()
    {
        _glutton.OnIconEntered();
        _glutton.OnIconExit();
    }

    /// <summary>Too little to digest.</summary>
    private static bool IsHungry => Gluttony.InsertedSeconds < Gluttony.Config.MinSecondsToWork;

    /// <summary>
    /// The button is grey while he is hungry, but a click still does something: it calls
    /// StartWorking without a question.
    /// </summary>
    public void OnClickStart()
    {
        // He says how much he still wants.
        if (IsHungry)
            Gluttony.StartWorking();
        else
            AskToStart();
    }

    private static void AskToStart() => GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(static isYes =>
    {
        if (isYes)
            Gluttony.StartWorking();
    }, "GLUTTONY_CONFIRM_START", StringFormatter.TimeWithSymbols(Gluttony.InsertedSeconds), StringFormat.FormatCurrency(Gluttony.AmountOfPowderToGet)) { CreateView = CreateView });

    /// <summary>
    /// Nothing is redrawn here; the popup follows when OnGluttonyRefreshed is raised.
    /// </summary>
    public void OnClickClaim() => Gluttony.Claim();

    protected override void OnEnable()
    {
        Listen(EventManager.OnGluttonyRefreshed, Refresh);
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, TakeBackWhatNobodyGives);
        base.OnEnable();
        // The next fraction then appears at once, not as something newly eaten since the last
        // visit.
        _progressBar.Forget();
        // An offer left over from an earlier visit would make OnItemSelected ignore every tap.
        _isOffering = false;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (_workingMode.IsActiveSelf && Gluttony.SecondsOfWorkLeft != _lastSeconds)
            ShowTimeLeft();
    }

    /// <summary>A question can be left in many ways, and all but one disappoint him.</summary>
    private void TakeBackWhatNobodyGives()
    {
        // This runs at each change of the popups. While either question is open the offer stands,
        // which covers the step from amount to confirmation; after a yes the flag is already down.
        if (!_isOffering || GameMaster.PopupManager.IsOpened(PopAbleType.ItemAmountSelection) || GameMaster.PopupManager.IsOpened(PopAbleType.ConfirmPopup))
            return;
        _isOffering = false;
        _glutton.OnIconExit();
    }

    private void SetupMode()
    {
        _feedingMode.SetActive(!Gluttony.IsStarted);
        _workingMode.SetActive(Gluttony.IsStarted);
    }

    /// <summary>
    /// Tiles are reused. The sort puts false before true and is stable, so food leads and each
    /// group keeps the backend's order.
    /// </summary>
    private void SetupInventory()
    {
        // What is more than food comes last, so that nobody feeds it in passing.
        var food = Gluttony.GetInventoryOfItemsAbleToBeInsert().OrderBy(static item => item.Data.UseTag != "ITEM_USE_FOOD").ToList();
        // The row of tiles grows but never shrinks: after 8 items, a list of 5 fills tiles 0 to 4
        // and hides 5 to 7.
        while (_food.Children.Count < food.Count)
            _food.Add(ItemTile.Create());
        for (var i = 0; i < _food.Children.Count; i++)
        {
            _food.Children[i].SetActive(i < food.Count);
            if (i >= food.Count)
                continue;
            var tile = _food.Children[i].Get<ItemTile>()!;
            tile.SetItem(food[i]);
            // Assigned, not added, so repeated refreshes leave one handler on a reused tile.
            tile.OnClick = OnItemSelected;
        }

        _noFood.SetActive(food.Count == 0);
        // Only with nothing to feed and no digestion running does he get something to envy. It is
        // a function, so the place is read when asked for and follows the layout.
        _glutton.Envied = food.Count == 0 && !Gluttony.IsStarted ? () => _noFood.Find("thief")!.Box.WorldCenter : null;
        _startButton.UpdateColor(IsHungry ? ButtonColor.Grey : ButtonColor.Green);
    }

    private void SetupProgressBar()
    {
        _progressBar.Fraction = Gluttony.InsertProgress;
        _progressBarText.Text = $"{StringFormatter.TimeWithSymbols(Gluttony.InsertedSeconds)}/{StringFormatter.TimeWithSymbols(Gluttony.Config.MaxSecondsToWork)}";
    }

    private void SetupCurrentEstimatedPowder()
    {
        _powder.Text = StringFormat.FormatCurrency(Gluttony.AmountOfPowderToGet);
        _powderRecord.Text = GameManager.Language.Get("GLUTTONY_WHEN_FULL", StringFormat.FormatCurrency(Gluttony.MaxPowderToGetOnCurrentLevel));
    }

    private void ShowTimeLeft()
    {
        _lastSeconds = Gluttony.SecondsOfWorkLeft;
        _secondsLeft.Text = _lastSeconds <= 0 ? GameManager.Language.Get("GLUTTONY_FINISHED") : StringFormatter.TimeWithSymbols(_lastSeconds);
        _digesting.SetActive(_lastSeconds > 0);
        // Setup also comes here in feeding mode, so being finished is not enough; the work must
        // have been started.
        _claimButton.IsEnabled = Gluttony.IsStarted && Gluttony.IsFinished;
    }

    /// <summary>
    /// Hidden tiles still hold their old item, so only active ones count. Without a match the food
    /// starts from the middle of the list.
    /// </summary>
    private Vector2 PlaceOf(Item item) =>
        _food.Children.FirstOrDefault(tile => tile.IsActive && tile.Get<ItemTile>()!.Item?.Id == item.Id)?.Box.WorldCenter ?? _food.Box.WorldCenter;

    /// <summary>He looks at who asks.</summary>
    internal static SceneObject CreateView() => new("Meadow", new Panel(SKColor.Parse("#1F5A50")) { CatchesPointer = false }, new Drawing(DrawMeadow) { CatchesPointer = false })
    {
        // Each view gets a character of its own, because _glutton already stands in the popup's
        // scene.
        new GluttonyCharacterBehaviour().Create(300).At(Anchor.Top, 0, -14),
    };

    private static void DrawMeadow(Painter painter, SKRect bounds)
    {
        // The height follows the width at 800 to 720, whatever the height of the bounds: 360 wide
        // gives 400 high. Below that the panel's plain colour shows.
        var place = SKRect.Create(bounds.Left, bounds.Top, bounds.Width, bounds.Width / 720 * 800);
        painter.Picture(PictureStore.Current.Get("things/glutton/meadow", place.Height * painter.Scale), place);
    }

    /// <summary>How much he has eaten. What is new in it is pale for a moment.</summary>
    private sealed class FullnessBar : Graphic
    {
        private const float SecondsToSettle = 0.6f;

        private static readonly BarStyle Old = Style("#FFD277", "#F7A529");
        private static readonly BarStyle New = Style("#FFF0C0", "#FBD98E");

        /// <summary>
        /// Below zero means that no value has been shown yet.
        /// </summary>
        private float _fraction = -1;
        /// <summary>
        /// The end of the darker part. It trails _fraction after a meal, and the stretch between
        /// them is drawn pale.
        /// </summary>
        private float _settled;
        private double _change;

        public float Fraction
        {
            set
            {
                // A first or a smaller value is taken over at once; only growth is animated. From
                // 0.3 to 0.5, _settled stays at 0.3, waits 0.6 seconds, then needs 0.4 seconds at
                // half a bar per second.
                if (_fraction < 0 || value < _fraction)
                    _settled = value;
                // The wait starts anew only on a real change, so a refresh with the same value
                // does not prolong it.
                if (Set(ref _fraction, value))
                    _change = Time.UnscaledNow;
            }
        }

        public void Forget() => _fraction = -1;

        protected override void OnUpdate()
        {
            if (_settled == _fraction || Time.UnscaledNow - _change < SecondsToSettle)
                return;
            // The minimum makes it land exactly on _fraction, which the equality test above needs
            // to stop the redrawing.
            _settled = Math.Min(_fraction, _settled + (Time.UnscaledDelta * 0.5f));
            MarkDirty();
        }

        protected override void Draw(Painter painter, SKRect bounds)
        {
            // The pale bar goes first at full length and brings the track. The settled one covers
            // its beginning with an empty track, so that the pale rest stays visible.
            painter.Bar(bounds, _fraction, New);
            if (_settled > 0)
                painter.Bar(bounds, _settled, Old with { Track = new PanelStyle() });
        }

        private static BarStyle Style(string light, string dark) => new()
        {
            Track = new PanelStyle { Fill = SKColor.Parse("#170C42"), Corners = 20 },
            Fill = new PanelStyle { Fill = SKColor.Parse(light), FillBottom = SKColor.Parse(dark), Corners = 20 },
            Inset = 0,
        };
    }
}
