/*
 * Shows one recipe as a row: its ingredients, the glass with the progress, the outputs and the
 * button. Setup decides _state first, and the button, the progress and the painted ground go by
 * it. OnUpdate then follows the cooldown: while it counts, just the glass and its text change, and
 * at its end the panel is asked to refresh. Flow plays a craft in the _air layer, apart from the
 * things that stand in the row. ShowHideSwitch keeps the hidden recipes in the settings and asks
 * for the same refresh.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>A recipe of the book: what goes in stands on a board, and what comes out in its glass over the fire.</summary>
public sealed class BookCraftSlotBehaviour : CraftSlotBehaviour
{
    public const float Height = 178;

    private const string EnoughGems = "{0} {1}";
    private const string TooFewGems = "{0} <color=#FFB4C0>{1}</color>";

    /// <summary>From the row's right edge.</summary>
    private const float VesselAt = 318;

    /// <summary>Of the row: in a wider page they stay in the middle of their half.</summary>
    private const float IngredientsFromMiddle = -193;
    /// <summary>
    /// Height of the wall, from the row's top to the rear edge of the board.
    /// </summary>
    private const float Board = 122;
    private const float Half = 0.45f;
    private const float SecondsToHop = 0.25f;
    private const float BetweenTwo = 0.05f;
    private const float SecondsToComeOut = 0.3f;

    internal readonly Label _progressbarText = new("", Look.Heading with { Size = 20, Align = TextAlign.Center, Outline = 4 });
    internal readonly Label _ownedText = new("", Look.Body with { Size = 19, Color = SKColor.Parse("#E6DCFF"), MaxLines = 2, SmallestSize = 19, Outline = 3 });

    private readonly Drawing _ground;
    private readonly CanvasGroup _sight = new();
    private readonly CraftVessel _vessel = new();
    /// <summary>
    /// Room for two: of more rewards, the first two are shown.
    /// </summary>
    private readonly SceneObject[] _outputs = [ItemIcon.Create(), ItemIcon.Create()];
    private readonly Label _arrow = new(">", Look.Title with { Size = 34, Outline = 3, Color = Look.Lilac });
    private readonly SceneObject _ingredients = new SceneObject("Ingredients").Fill();
    private readonly SceneObject _air = new SceneObject("Air").Fill();
    /// <summary>
    /// Grows to the longest list so far and does not shrink. SetupIngredients hides what is left
    /// over, so whoever reads it has to pick the active ones.
    /// </summary>
    private readonly List<KitchenThing> _required = [];
    private readonly Bounce _hop = new();
    private readonly HideEye _isHidden = new();
    /// <summary>
    /// Decided in Setup and read by the rest until the next Setup, so in between it can lag behind
    /// the recipe.
    /// </summary>
    private CraftVessel.Liquid _state;
    private int _cachedCooldownSeconds;

    private BookCraftSlotBehaviour()
    {
        _craftButton.IsPriceBelow = true;
        // The key names the state, because the picture depends on that and on the size alone.
        // Whatever else DrawKitchen comes to read has to go into the key too, or an old picture
        // would stay.
        _ground = new Drawing((painter, bounds) => painter.Cached((nameof(BookCraftSlotBehaviour), _state), bounds,
            (canvas, size) => DrawKitchen(canvas, size, _state))) { CatchesPointer = false };
    }

    public static SceneObject Create()
    {
        var slot = new BookCraftSlotBehaviour();
        var vessel = slot._vessel.Create();
        foreach (var (index, output) in slot._outputs.Index())
        {
            output.Name = index == 0 ? "Output" : "Second Output";
            slot._vessel.Things.Add(output);
        }

        vessel.Add(slot._hop);
        // The eye and the air stand beside the kitchen, not in it, so the eye keeps its full
        // strength when a hidden recipe fades.
        return new SceneObject("Recipe", slot)
        {
            new SceneObject("Kitchen", slot._sight)
            {
                new SceneObject("Ground", slot._ground).Fill(),
                slot._ingredients,
                new SceneObject("Arrow", slot._arrow).Size(30, 44).At(Anchor.TopRight, -VesselAt - 56, -48),
                vessel.Size(150, Height).At(Anchor.TopRight, -VesselAt + 75),
                new SceneObject("Progress", slot._progressbarText).Size(170, 30).At(Anchor.TopRight, -VesselAt + 85, -141),
                new SceneObject("Owned", slot._ownedText).Size(172, 46).At(Anchor.TopRight, -60, -8),
                new SceneObject("Craft", slot._craftButton).Size(218, 66).At(Anchor.TopRight, -14, -58),
            }.Fill(),
            slot._isHidden.Create(slot.ShowHideSwitch).At(Anchor.TopRight, -14, -10),
            slot._air,
        };
    }

    public override void Setup()
    {
        var rewards = Craft?.GetReward().GetItems().OfType<Item>().ToArray() ?? [];
        SceneObject.Name = rewards.Length > 0 ? rewards[0].GetName() : "Nothing";
        _cachedCooldownSeconds = Craft?.SecondsOfCooldownLeft() ?? 0;
        // A rest counts before missing ingredients: a recipe that has to wait and also lacks
        // something shows its cooldown. No recipe at all looks like one that lacks something.
        _state = Craft?.IsAbleToBeCrafted() == true ? CraftVessel.Liquid.Ready : _cachedCooldownSeconds > 0 ? CraftVessel.Liquid.Resting : CraftVessel.Liquid.Missing;
        _ground.Redraw();
        _arrow.Color = _state == CraftVessel.Liquid.Ready ? SKColor.Parse("#FFE9B8") : SKColor.Parse("#C4B0FF");
        SetupButton();
        SetupOutput(rewards);
        SetupIngredients();
        SetupProgress();
        _isHidden.IsClosed = Craft != null && GameMaster.Settings.HiddenCrafts.Contains(Craft.Id);
        _sight.Alpha = _isHidden.IsClosed ? Half : 1;
    }

    public void ShowHideSwitch()
    {
        if (Craft == null)
            return;
        // Changes a copy and gives it back through the setting. Remove tells whether the recipe
        // was hidden; if it was not, this hides it and lets the player know.
        var hidden = new HashSet<int>(GameMaster.Settings.HiddenCrafts);
        if (!hidden.Remove(Craft.Id))
        {
            hidden.Add(Craft.Id);
            AlertManager.Show("CRAFT_HIDDEN_ALERT");
        }

        GameMaster.Settings.HiddenCrafts = hidden;
        GameMaster.Events.RefreshCraftsPanel.Invoke();
    }

    /// <summary>All that goes in hops into the neck of the glass, and what comes out hops out.</summary>
    protected override void Flow()
    {
        // A point 81 above the middle of the glass, which is 8 under its upper edge, in the
        // coordinates of the air in which the things fly.
        var neck = _air.Box.FromWorld(_vessel.Box.WorldCenter + new Vector2(0, (Height / 2) - 8));
        var used = _required.Where(static thing => thing.SceneObject.IsActiveSelf).ToArray();
        foreach (var (index, thing) in used.Index())
            Hop(thing.Picture, _air.Box.FromWorld(thing.Stand.WorldCenter), neck, 1, 0.3f, index * BetweenTwo, SecondsToHop);
        // The moment when the last ingredient has landed: three of them take 0.25 + 2 * 0.05 =
        // 0.35 seconds.
        var cooked = SecondsToHop + ((used.Length - 1) * BetweenTwo);
        // The row may have stopped during the wait, so the callback asks for that before it plays
        // anything.
        RoutineInvoker.RunAfterSeconds(cooked, () =>
        {
            if (!IsRunning)
                return;
            _vessel.Cook();
            _hop.Play(0.06f);
        });
        // Lets the reward popup wait until the product is out of the glass, which is 0.65 seconds
        // with three ingredients.
        RewardPopupBehaviour.HoldBack(cooked + SecondsToComeOut);
        if (_outputs[0].Get<ItemIcon>()!.Item is { } made)
            Hop(made.Graphic, neck, neck + new Vector2(92, -30), 0.3f, 1, cooked, SecondsToComeOut);
    }

    protected override void OnUpdate()
    {
        // The var pattern matches whatever comes and just gives the seconds a name, so the row
        // goes on only when the number differs from the one it knows.
        if (Craft == null || Craft.SecondsOfCooldownLeft() is var seconds && seconds == _cachedCooldownSeconds)
            return;
        _cachedCooldownSeconds = seconds;
        // At 0 the state itself is out of date, and with it the button, the ground and the
        // colours, so new progress alone would not do.
        if (seconds == 0)
            GameMaster.Events.RefreshCraftsPanel.Invoke();
        else
            SetupProgress();
    }

    private static bool IsGems(Item item) => GameManager.Items.GetCurrencyOfItem(item.Id)?.Type == CurrencyType.Premium;

    /// <summary>Gems are no ingredient: they are the price of making several at once, or of not waiting.</summary>
    private void SetupButton()
    {
        // Without what goes in nobody would gain by a shorter rest.
        var isSkippable = _state == CraftVessel.Liquid.Resting && Craft!.Progress() >= 1;
        // A skip costs the reset price, which for a recipe of the book is 30 gems after three
        // crafts on that day. Otherwise it is the amount of the gems found among the required
        // items, or 0, and then no price is shown.
        var price = isSkippable ? Craft!.GetResetCooldownPrice() : Craft?.GetRequiredItems().GetItems().OfType<Item>().FirstOrDefault(IsGems)?.Amount ?? 0;
        _craftButton.UpdateText(GameManager.Language.Get(Craft == null ? "BUTTON_NOT_AVAILABLE" : isSkippable ? "RESET_COOLDOWN" : "CRAFT_BUTTON"), true);
        _craftButton.UpdateColor(isSkippable ? ButtonColor.Green : _state == CraftVessel.Liquid.Ready ? ButtonColor.Blue : ButtonColor.Grey);
        _craftButton.UpdatePrice(price > 0
            ? string.Format(null, GameManager.Pocket.Premium.IsEnough(price) ? EnoughGems : TooFewGems, IconStringGetter.GetIcon(TextIcon.Premium), StringFormat.FormatPremiumCurrency(price))
            : null);
        // A ready recipe has its gems already, as they are among the required items. A skip stays
        // open with too few of them, and ResetCooldown then returns false.
        _craftButton.IsEnabled = isSkippable || _state == CraftVessel.Liquid.Ready;
        _craftButton.OverrideSound = Craft == null || isSkippable ? null : AudioManagerBehaviour.PlayCraft;
    }

    private void SetupOutput(Item[] rewards)
    {
        var isPair = rewards.Length > 1;
        foreach (var (index, output) in _outputs.Index())
        {
            output.SetActive(index < rewards.Length);
            if (index >= rewards.Length)
                continue;
            output.Get<ItemIcon>()!.SetItem(rewards[index]);
            var size = isPair ? 52 : 74;
            // The size is part of the offset, so a single large icon and a pair of small ones
            // stand with their lower edges on the same line, 41 below CraftVessel.Middle. A pair
            // sits 23 to either side.
            output.Size(size, size).At(Anchor.Top, isPair ? (index * 46) - 23 : 0, size - CraftVessel.Middle - 41);
            // The left one of a pair has its amount at the outer corner, so that the two numbers
            // keep apart.
            output.Find("Amount")!.At(isPair && index == 0 ? Anchor.BottomLeft : Anchor.BottomRight, isPair && index == 0 ? -26 : isPair ? 26 : 28, -8);
        }

        _ownedText.Text = rewards.Length == 0 ? "" : GameManager.Language.Get("CRAFT_SLOT_NAMED", rewards[0].GetName(), StringFormat.FormatCurrency(rewards[0].GetOwnedAmount()));
    }

    private void SetupIngredients()
    {
        var items = Craft?.GetRequiredItems().GetItems().OfType<Item>().Where(static item => !IsGems(item)).ToArray() ?? [];
        while (_required.Count < items.Length)
        {
            var made = KitchenThing.Create();
            _ingredients.Add(made);
            _required.Add(made.Get<KitchenThing>()!);
        }

        // Three take 3 * 104 = 312, and more have to share that width: four get 78 each.
        var step = items.Length switch { <= 2 => 112f, 3 => 104, _ => 312f / items.Length };
        foreach (var (index, thing) in _required.Index())
        {
            thing.SceneObject.SetActive(index < items.Length);
            if (index >= items.Length)
                continue;
            // One alone has room for a long number.
            var width = items.Length == 1 ? 200 : step;
            // Spreads them evenly around their middle: three stand at -297, -193 and -89.
            thing.SceneObject.Size(width, Height).At(Anchor.Top, IngredientsFromMiddle + ((index - ((items.Length - 1) / 2f)) * step));
            thing.Show(items[index], step, index < items.Length - 1);
        }
    }

    private void SetupProgress()
    {
        if (Craft == null)
        {
            _progressbarText.Text = "";
            _vessel.Fill(0, CraftVessel.Liquid.Missing, 0);
            return;
        }

        var isResting = _state == CraftVessel.Liquid.Resting;
        // During a rest the glass runs empty with the cooldown, from 1 to 0. Otherwise it fills
        // with what the player owns of the ingredients.
        var progress = isResting ? Craft.CooldownProgress() : Craft.Progress();
        // The amount goes from 1 to 10, so this goes from 0 to 1: five at once give 4 / 9, about
        // 0.44.
        _vessel.Fill(progress, _state, (GameManager.Crafts.AmountToCraft - 1) / 9f);
        _progressbarText.Color = isResting ? SKColor.Parse("#A8DCFF") : _state == CraftVessel.Liquid.Ready ? SKColor.Parse("#FFE9B8") : SKColor.Parse("#D0C0FF");
        // A ready recipe without a cooldown falls through to the percentage. A wait of whole
        // hours, such as 7200 seconds, is written without minutes, while 5400 does not ask for
        // that.
        _progressbarText.Text = _state switch
        {
            CraftVessel.Liquid.Resting => GameManager.Language.Get("CRAFT_AGAIN_IN", StringFormatter.TimeWithSymbols(_cachedCooldownSeconds, forceSymbols: true)),
            // However many are made at once.
            CraftVessel.Liquid.Ready when Craft.SecondsOfCooldown is > 0 and var wait => GameManager.Language.Get("CRAFT_THEN_WAIT",
                StringFormatter.TimeWithSymbols(wait, rounded: true, forceSymbols: true, withoutMinutesAndSeconds: wait % 3600 == 0)),
            // Almost there is not there.
            _ => GameManager.Language.Get("PERCENT_PROGRES", MathF.Floor(progress * 100)),
        };
    }

    private void Hop(string picture, Vector2 from, Vector2 to, float sizeFrom, float sizeTo, float delay, float seconds)
    {
        var thing = new SceneObject("Hopping", new StandingPicture { Id = picture, CatchesPointer = false }).Size(76, 76).At(Anchor.BottomLeft).PivotAt(0.5f, 0.5f);
        // Keeps it out of sight until its delay is over and the tween sets a scale.
        thing.Box.Scale = Vector2.Zero;
        _air.Add(thing);
        new TweenFloat(at =>
        {
            // A straight way with an arc on top of it, 46 high at the half and 0 at both ends.
            thing.Box.Position = Vector2.Lerp(from, to, at) + new Vector2(0, 46 * MathF.Sin(at * MathF.PI));
            thing.Box.Scale = new Vector2(at <= 0 ? 0 : float.Lerp(sizeFrom, sizeTo, at));
        }, 0, 1) { Creator = this, Time = seconds, Delay = delay, UnscaledTime = true, OnFinished = thing.Destroy }.Play();
    }

    /// <summary>
    /// Paints from back to front: the wall with its seams, the firelight, the board and its front,
    /// and last the golden edge of a ready recipe. Being static, it cannot read more of the row
    /// than it is given.
    /// </summary>
    private static void DrawKitchen(SKCanvas canvas, SKSize size, CraftVessel.Liquid state)
    {
        var isReady = state == CraftVessel.Liquid.Ready;
        var whole = SKRect.Create(size);
        using var card = new SKRoundRect(whole, 18, 18);
        canvas.Save();
        canvas.ClipRoundRect(card, SKClipOperation.Intersect, true);
        using var paint = new SKPaint { IsAntialias = true };
        Down(0, Board, "#33236E", "#3A2880");
        canvas.DrawRect(whole, paint);
        // A shader wins over the paint's colour, so it has to go before the seams are drawn in a
        // plain one.
        paint.Shader = null;
        for (var x = 86f; x < size.Width; x += 88)
        {
            paint.Color = SKColors.Black.WithAlpha(0x16);
            canvas.DrawRect(x, 0, 2, Board, paint);
        }

        // Light falls on the wall first, and on the board's front a little.
        var fire = new SKPoint(size.Width - VesselAt, Board - 20);
        // Comes before the board, which then covers the lower part of the light. While something
        // is missing there is no fire, and so no light.
        if (state != CraftVessel.Liquid.Missing)
            Glow.Paint(canvas, fire, isReady ? 330 : 190, SKColor.Parse(isReady ? "#FF8A5A" : "#3A78F0").WithAlpha((byte)(isReady ? 0xB8 : 0x70)));
        Down(Board, Board + 14, "#5A42B4", "#7A60D6");
        canvas.DrawRect(0, Board, size.Width, 14, paint);
        Down(Board + 14, size.Height, "#5B43B6", "#3A2688");
        canvas.DrawRect(0, Board + 14, size.Width, size.Height - Board - 14, paint);
        paint.Shader = null;
        paint.Color = SKColor.Parse("#1E1250").WithAlpha(0x90);
        canvas.DrawRect(0, Board - 4, size.Width, 4, paint);
        if (isReady)
            Glow.Paint(canvas, new SKPoint(fire.X, Board + 16), 300, SKColor.Parse("#FF9A5A").WithAlpha(0xA0));
        paint.Color = SKColor.Parse(isReady ? "#FFD58A" : "#A990F4");
        canvas.DrawRect(0, Board + 13, size.Width, 2, paint);
        canvas.Restore();
        if (!isReady)
            return;
        var edge = whole;
        // Half of the stroke's width of 3 lies outside its line, so the line moves in by 1.5 and
        // the gold stays within the row.
        edge.Inflate(-1.5f, -1.5f);
        using var gold = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 3, Color = Look.Gold };
        canvas.DrawRoundRect(edge, 17, 17, gold);

        // Black is there for its full alpha: the gradient has its own colours, but the faint paint
        // of an earlier step would make it see-through.
        void Down(float from, float to, string above, string below) =>
            (paint.Color, paint.Shader) = (SKColors.Black,
                SKShader.CreateLinearGradient(new SKPoint(0, from), new SKPoint(0, to), [SKColor.Parse(above), SKColor.Parse(below)], SKShaderTileMode.Clamp));
    }
}
