/*
 * Runs the screen on which a stone, and perhaps a powder, is staked to raise the soul. Drags and
 * taps both raise the drop event, OnDroppedItem fills a bowl, and the preview and the bag are
 * rebuilt from what the bowls hold. The button starts the ring and asks the backend;
 * ReactOnEnhance keeps the answer until OnUpdate has let the ring run long enough, slowed it and
 * seen it stop. Show then begins the feast, or tells of the loss for a moment before Refresh.
 * _isEnhancing, _result and _shownSince say which of these stages the page is in.
 */
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>Here the player puts a stone into the soul, perhaps a powder beside it, and holds his breath.</summary>
public sealed class SoulOfTheGodEnhancePopupBehaviour : PopableObject
{
    /// <summary>
    /// Stone, ring, streams, sky and feast are all centred on this depth, so they move together
    /// only if each goes on using it.
    /// </summary>
    private const float StoneMiddle = 362;
    private const float StoneHeight = 345;
    private const float ShrineHeight = 736;
    /// <summary>
    /// Counted from the same top as ShrineHeight: the sheet begins 842 - 736 = 106 below the
    /// shrine, which leaves room for the button, 76 high.
    /// </summary>
    private const float SheetTop = 842;
    private const float SheetHeight = 424;
    private const float StandSize = 84;
    private const float ItemsHeight = 94;

    /// <summary>Of the stone's light: the surer, the brighter.</summary>
    private const float Unlit = 0.35f;
    private const float LeastLit = 0.45f;
    /// <summary>
    /// Added to LeastLit in proportion to the chance: 50 percent gives 0.45 + 0.375 = 0.825,
    /// certainty gives 1.2.
    /// </summary>
    private const float LitByChance = 0.75f;
    private const float BrightnessPerSecond = 1.2f;

    private static readonly PanelStyle Amount = Look.GreenBadge with { Border = Look.Ink, BorderWidth = 3, Corners = 14 };
    private const double SecondsOfResult = 1.5;

    /// <summary>
    /// Only handed to the ring for its slowing down; whether the soul rises is read from the
    /// backend's answer.
    /// </summary>
    private static readonly Random Luck = new();

    internal readonly SoulStoneBehaviour _soul = new();
    internal readonly SoulEnhanceStatisticTable _table = new(isList: false);
    internal readonly SoulCraftDropZoneBehaviour _stoneZone = new(SoulCraftDropZoneBehaviour.EnhanceSlotDroppableType.Stones);
    internal readonly SoulCraftDropZoneBehaviour _boosterZone = new(SoulCraftDropZoneBehaviour.EnhanceSlotDroppableType.Boosters);
    internal readonly Label _newEffectType = new("", Look.Heading with { Size = 27, Align = TextAlign.Center, Outline = 3, SmallestSize = 16 });
    internal readonly Label _newEffectChance = new("", Look.Title with { Size = 76, Outline = 6, Shadow = 4, Color = SKColor.Parse("#FFDD84") });
    internal readonly Label _level = new("", Look.Heading with { Size = 20, Align = TextAlign.Center, Color = SKColor.Parse("#A8DCFF"), Outline = 3 });
    internal readonly SceneObject _ratesNotice;
    internal readonly ButtonLoader _enhanceButton;

    private readonly Label _notice = new("", Look.Body with { Size = 21, Align = TextAlign.Center, Outline = 3 });
    private readonly EnhanceRing _ring = new();
    private readonly SoulStreams _streams = new((new(-256, 236), SKColor.Parse("#FFC24A")), (new(256, 236), SKColor.Parse("#B07CFF"))) { CatchesPointer = false };
    private readonly SceneObject _items = new("Items", new Row { Spacing = 12, FitsContent = true });
    private readonly SceneObject _noItems = Look.Translated("SOUL_NO_ITEMS", Look.Body with { Size = 19, Align = TextAlign.Center, Color = Look.Lilac }, "No Items").Hidden();
    private readonly CanvasGroup _sheetLight = new();
    internal readonly SoulOfThegodResetBehaviour _reset;
    private readonly SoulPlace _place = new(StoneMiddle);
    private readonly SceneObject _offerCard;
    private readonly SoulFeast _feast;
    private Pace _pace = new(20);
    /// <summary>
    /// Zero until the first Shine, which then jumps to its aim instead of gliding there.
    /// </summary>
    private float _brightness;
    /// <summary>
    /// Null while the answer is awaited, and again once the run has ended.
    /// </summary>
    private SoulOfTheGodEnhanceResultModel? _result;
    private bool _isEnhancing;
    /// <summary>
    /// When a loss was announced; NaN while none is on show.
    /// </summary>
    private double _shownSince = double.NaN;

    public SoulOfTheGodEnhancePopupBehaviour()
    {
        // Opened from the mine, it leads back there.
        (IsBottomMenuVisible, TakesPlaceOfWorld) = (false, true);
        _reset = new SoulOfThegodResetBehaviour(this);
        _enhanceButton = new ButtonLoader("SOUL_ENHANCE", ButtonColor.Green, OnClickAttemptEnhanceAction);
        _ratesNotice = new SceneObject("Notice", _notice);
        // Bowl 0 is the stone's, the other the powder's, in the order in which the streams were
        // given.
        _streams.IsFilled = bowl => (bowl == 0 ? _stoneZone : _boosterZone).InsertedIngredient != null;
        // The feast works on the page's own stone, sky, table and sheet light, so while it runs it
        // sets their heat, scale and opacity itself.
        _feast = new SoulFeast(_soul, _place, _table, _sheetLight, StoneMiddle);
        _offerCard = EnhanceSpecialOfferBehaviour.Create(OnClickShowOffer);
        _stoneZone.OnClick = () => TakeOut(_stoneZone);
        _boosterZone.OnClick = () => TakeOut(_boosterZone);
    }

    /// <summary>A powder would be wasted.</summary>
    private static bool IsCertain => GameManager.Backend.SoulOfTheGod.GetChance(null) >= 100;

    public static SceneObject Create()
    {
        var popup = new SoulOfTheGodEnhancePopupBehaviour();
        var night = popup._place.Create();
        // The feast is hung in three places: its light here in the sky behind the stone, its
        // flying gain over the page, and its dusk behind everything on the screen.
        night.Add(popup._feast.CreateLight());
        // Heights count downwards as negative numbers from the top. Half a thing's height less
        // StoneMiddle puts its centre on the stone's: the stone's upper edge lies at 172.5 - 362 =
        // -189.5, its middle at -362.
        var shrine = new SceneObject("Shrine")
        {
            new SceneObject("Streams", popup._streams).Size(720, 800).At(Anchor.Top, 0, 400 - StoneMiddle),
            popup._ring.Create().At(Anchor.Top, 0, (EnhanceRing.Size / 2) - StoneMiddle),
            popup._soul.Create(StoneHeight).At(Anchor.Top, 0, (StoneHeight / 2) - StoneMiddle).PivotAt(0.5f, 0.5f),
            new SceneObject("Level", popup._level).Size(240, 28).At(Anchor.Top, 0, -92),
            popup._stoneZone.Create("Stone Bowl").At(Anchor.TopLeft, 35, -578),
            popup._boosterZone.Create("Powder Bowl").At(Anchor.TopRight, -35, -578),
            new SceneObject("Chance", popup._newEffectChance).Size(360, 88).At(Anchor.Top, 0, -590),
            new SceneObject("Effect", popup._newEffectType).Size(370, 40).At(Anchor.Top, 0, -676),
            popup._offerCard.At(Anchor.TopRight, -14, -104),
            popup._ratesNotice.Size(370, 116).At(Anchor.Top, 0, -606),
        }.Size(720, ShrineHeight).At(Anchor.Top);
        var below = new SceneObject("Below")
        {
            new SceneObject("Enhance", popup._enhanceButton).Size(360, 76).At(Anchor.Top),
            new SceneObject("Sheet", popup._sheetLight)
            {
                Look.List("Owned", popup._items, isHorizontal: true).FillTop(ItemsHeight, 0, 12, 4),
                popup._noItems.FillTop(StandSize, 4, 30, 30),
                new SceneObject("Effects", new Panel(new PanelStyle { Fill = SKColor.Parse("#0D0734"), Corners = 22 }))
                {
                    popup._table.Create("Table").Fill(2, 0, 2, 0),
                }.Fill(14, ItemsHeight, 14, 14),
            }.Fill(0, SheetTop - ShrineHeight, 0, 0),
        }.Fill();
        // The sky follows the shrine by 362 / 736 of its way: lowered by 100, its upper inset
        // becomes about -49.
        var room = new HeroRoom(shrine, below, SheetTop - ShrineHeight + SheetHeight) { Lowered = by => night.Fill(0, -by * StoneMiddle / ShrineHeight, 0, 0) };
        var screen = Look.Place("Soul Enhancement", popup, "SOUL_HEADER", night, new SceneObject("Soul", room)
        {
            // Dropped anywhere up here, a thing finds its bowl.
            new SceneObject("Altar", new HitArea(), new DropPlace(static item => EventManager.OnEnhancePanelDropzoneItemDropped.Invoke((Item)item))).FillTop(SheetTop),
            shrine, below,
            popup._reset.Create().Fill(),
            Look.IconButton("Take Apart", "reset", popup._reset.OnClickOnOff, Look.Purple, 34).Size(54, 54).At(Anchor.TopLeft, 16, -35),
        }.Fill(-16, -104, -16, -16));
        screen.Find("Take Apart")!.Get<Button>()!.IsMeantOnce = true;
        var header = screen.Find("Header")!;
        header.MakeLastSibling();
        // The level must come first, because the feast treats its first argument apart: it returns
        // at the landing, while the others fade in more slowly. The sheet is missing here since
        // the feast dims it through _sheetLight.
        screen.Find("Soul")!.Add(popup._feast.Create(
            popup._level.SceneObject, header.Find("Title")!, screen.Find("Take Apart")!, shrine.Find("Ring")!, popup._stoneZone.SceneObject, popup._boosterZone.SceneObject,
            popup._newEffectChance.SceneObject, popup._newEffectType.SceneObject, popup._offerCard, popup._ratesNotice, popup._enhanceButton.SceneObject));
        var beside = popup._feast.CreateDuskBeside();
        screen.Add(beside);
        // First among its siblings, so that it darkens what is behind the screen's content and not
        // the content.
        beside.MakeFirstSibling();
        return screen;
    }

    /// <summary>
    /// Brings the whole page back to its resting state, and serves as Refresh too; the parameter is
    /// not used. The bowls are emptied before AfterItemDropped, which reads them.
    /// </summary>
    public override void Setup(object? parameter)
    {
        if (GameManager.Backend.LoggedInUser is not { } user)
        {
            Log.Warning("user on Enhance panel is null, closeing popup");
            GameMaster.PopupManager.Hide(PopupType);
            return;
        }

        _stoneZone.ClearSlot();
        _boosterZone.ClearSlot();
        SetupHolder(user.GetAsSafeUser());
        _shownSince = double.NaN;
        // A ring that still runs or fades is left alone, or it would vanish in the middle of its
        // movement.
        if (!_isEnhancing && !_ring.IsFading)
            _ring.Clear();
        AfterItemDropped();
        // He has closed the screen and come back before the answer.
        if (GameManager.Backend.SoulOfTheGod.IsEnhancing && !_isEnhancing)
            Animate();
    }

    public void Refresh() => Setup(null);

    /// <summary>Shows a player's stone, and what it gives him.</summary>
    public void SetupHolder(SafeUser user)
    {
        // The stone is set up first, because the sky takes its colour from the stone's light.
        _soul.Setup(user);
        _place.Show(_soul.Light, _brightness);
        _table.Setup(user);
        _level.Text = GameManager.Language.Get("SOUL_LEVEL", user.EnhanceLevel);
    }

    /// <summary>
    /// To be called after a bowl has changed: chance, texts, button and bag are all worked out from
    /// the bowls.
    /// </summary>
    public void AfterItemDropped()
    {
        SetupEnhanceStats();
        SetupInventory();
    }

    public void OnDroppedItem(Item item)
    {
        if (_isEnhancing)
            return;
        // The bowls themselves decide what they take. The stone's is asked first, and the refusals
        // for a reached cap or a needless powder come before SetItem, so a refused item leaves the
        // bowl as it was.
        if (_stoneZone.IsAbleToDropHere(item))
        {
            if (GameManager.Backend.SoulOfTheGod.IsCapReached(GameManager.Backend.SoulOfTheGod.GetEnhanceStoneConfigByItemId(item.Id).EnhanceId))
            {
                AlertManager.Show("EFFECT_CAP_HAS_BEEN_REACHED");
                return;
            }

            _stoneZone.SetItem(item);
        }
        else if (_boosterZone.IsAbleToDropHere(item))
        {
            if (IsCertain)
            {
                AlertManager.Show("SOUL_NO_POWDER_NEEDED");
                return;
            }

            _boosterZone.SetItem(item);
        }
        else
        {
            AlertManager.Show("ENHANCE_WRONG_INGREDIENT");
            return;
        }

        AudioManagerBehaviour.PlayButtonClick();
        AfterItemDropped();
    }

    public void OnClickAttemptEnhanceAction()
    {
        // _isEnhancing is already false when the feast begins, so the feast has to be asked as
        // well.
        if (_isEnhancing || _feast.IsRunning)
            return;
        if (_stoneZone.InsertedIngredient is not { } stone)
        {
            AlertManager.Show(GameManager.Backend.SoulOfTheGod.HasStone ? "YOU_MUST_PUT_ENHANCE_STONE_TO_PREFORM_ENHANCE" : "SOUL_NO_ITEMS");
            return;
        }

        // Before the request, because Animate clears _result: an answer that came during the call
        // would otherwise be lost.
        Animate();
        var soul = GameManager.Backend.SoulOfTheGod;
        // Zero stands for no powder. Both bowls stay filled, since Show still reads them when the
        // ring has stopped.
        soul.UpgradeSoulOfTheGod(stone.Id, _boosterZone.InsertedIngredient?.Id ?? 0, soul.GetSkillBooster());
    }

    /// <summary>The answer is here, but the spark runs on for a while: that is what one holds one's breath for.</summary>
    public void ReactOnEnhance(SoulOfTheGodEnhanceResultModel? result)
    {
        // No result, or a result of 0, means that nothing was decided: the ring fades and the page
        // is reset. Any other waits in _result for OnUpdate.
        if (result is { Result: not 0 })
        {
            _result = result;
            return;
        }

        // Fading starts before Refresh, so that Setup finds IsFading and does not cut it short.
        _ring.Fade();
        EndOfAnimation();
        Refresh();
    }

    public void OnClickShowOffer()
    {
        if (GameManager.SpecialOffersManager.GetEnhanceOffer() is { } offer)
            Screens.Open(PopAbleType.FlashSalePopup, offer);
    }

    /// <summary>What lies on the page goes before the page does.</summary>
    public override void OnClickExitButton()
    {
        if (_reset.Value)
            _reset.OnClickOnOff();
        else
            base.OnClickExitButton();
    }

    internal override void GoBack()
    {
        if (_reset.Value)
            _reset.OnClickOnOff();
        else
            base.GoBack();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnEnhancePanelDropzoneItemDropped, OnDroppedItem);
        Listen(EventManager.OnSoulOfTheGodUpgradeResult, ReactOnEnhance);
        Listen(EventManager.OnSpecialOfferBougtht, Refresh);
    }

    /// <summary>
    /// Leaving ends only the show, not the request. If the backend is still busy when the page is
    /// set up again, Setup starts the ring anew.
    /// </summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        _ring.Clear();
        EndOfAnimation();
        EventManager.OnUserRefreshed.Invoke();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        Shine();
        // Happens once for each loss, as Setup puts _shownSince back to NaN.
        if (!double.IsNaN(_shownSince) && Time.UnscaledNow - _shownSince > SecondsOfResult)
            Refresh();
        if (!_isEnhancing)
            return;
        var tension = (float)Math.Clamp(_ring.Seconds / EnhanceRing.ShortestRun, 0, 1);
        if (_pace.IsDue())
            Tremble(tension);
        // Needs both the answer and the shortest run, whichever comes later; IsSlowing keeps it
        // from being ordered twice.
        if (_result != null && !_ring.IsSlowing && _ring.Seconds >= EnhanceRing.ShortestRun)
            _ring.SlowDown(_result.Result == SoulOfTheGodEnhanceResultModel.Success, Luck);
        // The ring is slowed only when there is an answer, so _result is present here. Show ends
        // the run, and the next frame returns above.
        if (_ring.HasStopped)
            Show(_result!.Result == SoulOfTheGodEnhanceResultModel.Success);
    }

    /// <summary>Sky, clouds and stone follow the chance.</summary>
    private void Shine()
    {
        // Full light during the feast, Unlit without a stone, otherwise by chance.
        var aim = _feast.IsRunning ? LeastLit + LitByChance : _ring.Chance == 0 ? Unlit : LeastLit + (LitByChance * _ring.Chance);
        if (_brightness == aim)
            return;
        var step = (float)Time.UnscaledDelta * BrightnessPerSecond;
        // The last step lands exactly on the aim, which lets the comparison above end the work.
        // From 0.35 to 1.2 takes 0.85 / 1.2, about 0.7 seconds.
        _brightness = _brightness == 0 || Math.Abs(aim - _brightness) <= step ? aim : _brightness + (MathF.Sign(aim - _brightness) * step);
        _soul.Brightness = _brightness;
        _place.Show(_soul.Light, _brightness);
    }

    internal void Animate()
    {
        (_isEnhancing, _result, _shownSince) = (true, null, double.NaN);
        _ring.Run();
        AudioManagerBehaviour.PlayEnhance();
        _enhanceButton.Box.Scale = new(0.96f);
    }

    /// <param name="tension">Rises to 1.</param>
    private void Tremble(float tension)
    {
        var time = (float)_ring.Seconds;
        // At full tension the heat swings between 0.12 and 0.3; the feast takes over at 0.3.
        _soul.Heat = 0.3f * tension * (0.7f + (0.3f * MathF.Sin(time * 19)));
        // Two different speeds keep the trembling from running along one line. It adds to the
        // resting place, which EndOfAnimation restores.
        _soul.Box.Position = new(2.6f * tension * MathF.Sin(time * 71), (2.6f * tension * MathF.Sin(time * 97)) - StoneMiddle);
        // Falls to 0.45, the value at which the feast's own curve for the sheet begins.
        _sheetLight.Alpha = 1 - (0.55f * tension);
        // Full after a third of a second; once the ring slows, 13 calls empty them.
        _streams.Strength = _ring.IsSlowing ? Math.Max(0, _streams.Strength - 0.08f) : Math.Min(1, time * 3);
    }

    /// <summary>
    /// Undoes what Animate and Tremble have changed. The ring is not touched, because Show still
    /// needs its chance and turn afterwards.
    /// </summary>
    private void EndOfAnimation()
    {
        (_isEnhancing, _result) = (false, null);
        _streams.Strength = 0;
        _sheetLight.Alpha = 1;
        _enhanceButton.Box.Scale = new(1);
        _soul.Box.Position = new(0, -StoneMiddle);
        _soul.Heat = 0;
    }

    private void Show(bool isEnhanced)
    {
        // Read now, while the bowl still holds the stone; the Refresh within the feast empties it.
        var kind = GameManager.Backend.SoulOfTheGod.GetEnhanceStoneConfigByItemId(_stoneZone.InsertedIngredient?.Id ?? 0).EnhanceId;
        // Must come before Begin, which sets heat and sheet light for its first moment; afterwards
        // it would wipe them out.
        EndOfAnimation();
        if (isEnhanced)
        {
            // Holds the old text at first. In the white, Refresh writes the new one and the swap
            // puts the old one back: level 7 stays on show until the gain lands, then 8 appears.
            var level = _level.Text;
            _feast.Begin(kind, _ring.Chance, (float)(_ring.Turn % 1), (true, _boosterZone.InsertedIngredient != null), () =>
            {
                // It may take the look of its next age.
                Refresh();
                (_level.Text, level) = (level, _level.Text);
            }, () => _level.Text = level);
            return;
        }

        _shownSince = Time.UnscaledNow;
        (_newEffectChance.Text, _newEffectType.Text) = ("", GameManager.Language.Get("SOUL_LOST"));
        // Emptied without AfterItemDropped, which would overwrite the words about the loss; the
        // Refresh that follows brings chance and bag up to date.
        _stoneZone.ClearSlot();
        _boosterZone.ClearSlot();
        AudioManagerBehaviour.PlaySlideOut();
        // Burnt out for a moment.
        new TweenFloat(heat =>
        {
            _soul.Heat = heat;
            // Heat rises from -0.7 to 0, so the stone grows back from 0.916 to its full size.
            _soul.Box.Scale = new(1 + (0.12f * heat));
        }, -0.7f, 0) { Creator = this, Time = 1.3f, AnimationCurve = Curves.EaseOut, UnscaledTime = true }.Play();
    }

    private void TakeOut(SoulCraftDropZoneBehaviour zone)
    {
        if (_isEnhancing || zone.InsertedIngredient == null)
            return;
        zone.ClearSlot();
        AfterItemDropped();
    }

    private void SetupEnhanceStats()
    {
        var soul = GameManager.Backend.SoulOfTheGod;
        var stone = _stoneZone.InsertedIngredient == null ? null : soul.GetEnhanceStoneConfigByItemId(_stoneZone.InsertedIngredient.Id);
        var chance = soul.GetChance(_boosterZone.InsertedIngredient);
        _ratesNotice.SetActive(stone == null);
        // Someone who owns only powders is told here that a stone is missing. With nothing at all,
        // the sheet's own _noItems says so, and this notice explains the chance instead.
        _notice.Text = GameManager.Language.Get(!soul.HasStone && soul.GetAllEnhanceItems().Count > 0 ? "SOUL_NO_ITEMS" : IsCertain ? "SOUL_NO_STONE_CERTAIN" : "SOUL_NO_STONE");
        _enhanceButton.UpdateColor(stone == null ? ButtonColor.Grey : ButtonColor.Green);
        // From percent to a share: 65 becomes 0.65. Zero also tells Shine that no stone is in.
        _ring.Chance = stone == null ? 0 : chance / 100f;
        _newEffectChance.Text = stone == null ? "" : GameManager.Language.Get("ENHANCE_CHANCE", chance);
        _newEffectType.Text = stone == null
            ? ""
            : GameManager.Language.Get("ENHANCE_EFFECT_TYPE", GameMaster.ScriptableObjectConfigsManager.SoulOfTheGodLocalConfig.GetNameOfEnhanceEffect(stone.EnhanceId))
                + $" <color=#8FF0B1>{GameManager.Language.Get("ENHANCE_VALUE", soul.GetFormattedValueOfEffectId(stone.EnhanceId, 1))}</color>";
    }

    /// <summary>What lies in a bowl is no longer in the bag.</summary>
    private void SetupInventory()
    {
        _items.DestroyChildren();
        foreach (var owned in GameManager.Backend.SoulOfTheGod.GetAllEnhanceItems())
        {
            // A bowl takes one piece from its stack: of three, two stay in the row, and a single
            // one disappears from it.
            var isTaken = owned.Id == _stoneZone.InsertedIngredient?.Id || owned.Id == _boosterZone.InsertedIngredient?.Id;
            if (isTaken && owned.Amount <= 1)
                continue;
            var left = Item.Create(owned.Amount - (isTaken ? 1 : 0), owned.Id)!;
            // A tap raises the same event as a drop on the altar, so both pass the same checks in
            // OnDroppedItem.
            var stand = ThingStand.Create(left.GetName(), new ThingStand { Id = left.Graphic }, () => EventManager.OnEnhancePanelDropzoneItemDropped.Invoke(left)).Size(StandSize, StandSize);
            // The altar casts its cargo to Item, so nothing else may be put in here.
            stand.Add(new Draggable { Cargo = left });
            stand.Add(Look.Badge(StringFormat.FormatCurrency(left.Amount), Amount, "Amount", 18).At(Anchor.BottomRight, 6, 0));
            _items.Add(stand);
        }

        // With the last stone in its bowl the row may be empty, yet nothing is missing.
        _noItems.SetActive(_items.Children.Count == 0 && _stoneZone.InsertedIngredient == null);
    }
}
