/*
 * Shows one milestone as a layer of cake with its score, rewards, progress and claim button, or as
 * a small dashed strip once it is claimed. Create builds both faces and hands them to the switch
 * _isClaimed, so it has to run before Setup. Setup fills everything from a Milestone, and Refresh
 * repeats it. When claims change, TakeClaims plays two tweens for a layer that has just been
 * claimed and then lets Refresh show the strip. DrawCake paints from _isReached and _index, and
 * Fit sets the size from _index, the claim and the candles.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>One layer of the party's cake. Once it is eaten, only its place is left in the air.</summary>
public class MilestoneSlotBehaviour : Component
{
    public const float Height = 178;

    /// <summary>Above the top layer.</summary>
    private const float CandleHeight = 84;

    private const float RewardTop = 33;
    private const float Frosting = 22;
    private const float PlaceHeight = 54;
    private const float SecondsToRise = 0.5f;
    private const float SecondsToCrumble = 0.4f;
    /// <summary>
    /// Length of _items, _shown and _eaten, which share their index. Rewards beyond the eighth are
    /// not shown.
    /// </summary>
    private const int MostItems = 8;

    private static readonly string[][] Cakes = [["#9BE4B0", "#3FA878"], ["#92CCFA", "#4A80D0"], ["#FF9CC0", "#D4507C"], ["#FFCB68", "#EA8A30"]];
    private static readonly string[] Sugar = ["#FF6A9A", "#5AC8F0", "#FFC23A", "#8A7AF0", "#5CD08A"];
    private static readonly string[] Unreached = ["#4636A0", "#2A1C70"];
    private static readonly SoundSource Rewards = new("reward");
    private static readonly PanelStyle Bonus = new() { Fill = SKColor.Parse("#FFD46B").WithAlpha(0x50), Corners = 16, Border = Look.Gold, BorderWidth = 3 };

    internal readonly Label _reqScore = new("", Look.Heading with { Size = 30, Outline = 5, Color = SKColor.Parse("#FFF3D0") });
    internal readonly ButtonLoader _button;
    internal readonly Bar _progress = new(Look.GreenBar);
    internal readonly Label _progressLabel = new("", Look.Small with { Size = 16, Color = SKColors.White, Outline = 2 });
    internal readonly CanvasGroup _canvasGroup = new();
    internal readonly SwitchBehaviour _isClaimed = new();

    private readonly int _index;
    private readonly (SceneObject Place, StandingPicture Thing, Label Amount, Panel Tag, Panel Edge)[] _items;
    /// <summary>
    /// What stands at each place now. The buttons are made once and read this at the click, so they
    /// explain the present item and do nothing at an empty place.
    /// </summary>
    private readonly Item?[] _shown = new Item?[MostItems];
    private readonly StandingPicture[] _eaten = [.. Enumerable.Range(0, MostItems).Select(static _ =>
        new StandingPicture { CatchesPointer = false, Color = SKColors.White.WithAlpha(0xA8) })];
    private readonly Label _eatenScore = new("", Look.Heading with { Size = 22, Color = SKColor.Parse("#D8CCFF") });
    private readonly SceneObject _reward = new SceneObject("Reward", new Row { Align = Align.Center, Spacing = 10 }).Size(580, 80).At(Anchor.Top, 0, -RewardTop);
    private readonly SceneObject _layer = new SceneObject("Layer").FillBottom(Height);
    private readonly CanvasGroup _layerGroup = new();
    private readonly Drawing _cake;
    private readonly SceneObject _candles;
    private readonly SceneObject _candlelight =
        new Glow(SKColor.Parse("#FFC864").WithAlpha(0xA0)).Create(190, LampLife.Flickers, 0.42f, "Candlelight").At(Anchor.Top, 0, 56 + 80).Hidden();
    private Milestone? _milestone;
    private bool _isReached;
    /// <summary>
    /// True while the two tweens of TakeClaims run, to keep Setup from resetting them.
    /// </summary>
    private bool _isCrumbling;

    internal MilestoneSlotBehaviour(int index)
    {
        _index = index;
        _button = new ButtonLoader("", ButtonColor.Green, OnClick);
        _items = [.. Enumerable.Range(0, MostItems).Select(number => Thing(() => _shown[number]?.ShowPopup()))];
        // The key has to change with _isReached, or a layer could keep its unreached look after
        // the score is met. Index 5 gives 5 % 4 = 1 when reached, and -1 before.
        _cake = new Drawing((painter, bounds) => painter.Cached((nameof(MilestoneSlotBehaviour), _isReached ? _index % Cakes.Length : -1),
            bounds, DrawCake)) { CatchesPointer = false };
        _candles = new SceneObject("Candles", new Candles { CatchesPointer = false })
        {
            Look.Icon("1f353", 54, "Strawberry").At(Anchor.BottomLeft, -74, 2), Look.Icon("1f353", 54, "Strawberry").At(Anchor.BottomRight, 74, 2),
        }.Size(380, 96).At(Anchor.Top, 0, 88).Hidden();
    }

    internal SceneObject Create()
    {
        foreach (var (place, _, _, _, _) in _items)
            _reward.Add(place);
        _layer.Add(_layerGroup);
        _layer.Add(_candlelight);
        _layer.Add(_candles);
        _layer.Add(new SceneObject("Cake", _cake).Fill(0, 0, 0, -8));
        _layer.Add(_reward);
        _layer.Add(new SceneObject("Score", _reqScore).Size(104, 40).At(Anchor.BottomLeft, 24, 22));
        _layer.Add(new SceneObject("Progress", _progress).FillBottom(15, 36, 134, 206));
        _layer.Add(new SceneObject("Progress Text", _progressLabel).FillBottom(22, 12, 134, 206));
        _layer.Add(new SceneObject("Claim", _button).Size(164, 54).At(Anchor.BottomRight, -22, 11));
        var place2 = new SceneObject("Eaten", new Drawing(static (painter, bounds) => painter.Cached("Eaten cake", bounds, DrawPlace)) { CatchesPointer = false })
        {
            Look.Icon("check", 28).At(Anchor.Left, 16), new SceneObject("Score", _eatenScore).Size(90, 34).At(Anchor.Left, 54),
        }.Fill(0, 3, 0, 3);
        var things = new SceneObject("Things", new Row { Spacing = 8, Align = Align.End, CrossAlign = Align.Center }).Fill(140, 0, 14, 0);
        foreach (var thing in _eaten)
            things.Add(new SceneObject("Thing", thing).Size(34, 34));
        place2.Add(things);
        (_isClaimed._trueObject, _isClaimed._falseObject) = (place2.Hidden(), _layer);
        return new SceneObject("Milestone", this, _isClaimed, _canvasGroup) { place2, _layer };
    }

    /// <summary>
    /// Null is allowed: it counts as claimed, empties the texts and rewards and disables the
    /// button.
    /// </summary>
    public void Setup(Milestone? milestone)
    {
        // A refresh for the same milestone would break into the crumbling by restoring alpha,
        // scale and position.
        if (_isCrumbling && milestone == _milestone)
            return;
        _milestone = milestone;
        var isClaimed = milestone?.IsClaimed ?? true;
        _isReached = milestone != null && milestone.GetCurrentScore() >= milestone.RequiredScore;
        // The painting reads _isReached, so it is asked for after that has been set.
        _cake.Redraw();
        _reqScore.Text = _eatenScore.Text = milestone?.RequiredScore.ToString("0", System.Globalization.CultureInfo.InvariantCulture) ?? "";
        _reqScore.Color = _isReached ? SKColor.Parse("#FFF3D0") : Look.Lilac;
        SetupReward();
        SetupProgress();
        _button.UpdateText(milestone == null ? "" : GameManager.Language.Get(isClaimed ? "EVENT_MILESTONE_IS_CLAIMED_BTN" : "EVENT_MILESTONE_BTN_CLAIM"), true);
        _button.IsEnabled = milestone?.GetIsAbleToBeClaimed() == true;
        // Grey needs HasHelped to be false; with no milestone the comparison is null == false,
        // which fails, and the button stays green.
        _button.UpdateColor(milestone?.HasHelped == false ? ButtonColor.Grey : ButtonColor.Green);
        // What is eaten is pale by itself, and nothing of it can be touched.
        _canvasGroup.IsInteractable = _canvasGroup.BlocksRaycasts = !isClaimed;
        // The switch comes before Fit, which reads its value. The step between them undoes what
        // the tweens have left behind: a transparent, squashed layer and shifted, enlarged
        // rewards.
        _isClaimed.SetValue(isClaimed, false);
        (_layerGroup.Alpha, _layer.Box.Scale, _reward.Box.Position, _reward.Box.Scale) = (1, Vector2.One, new Vector2(0, -RewardTop), Vector2.One);
        Fit();
    }

    public void Refresh() => Setup(_milestone);

    /// <summary>
    /// The crumbling is not started here but by the claims event, which TakeClaims hears.
    /// </summary>
    public void OnClick() => _milestone?.ClaimReward(Refresh);

    /// <summary>They stand on whatever is the top now.</summary>
    internal void ShowCandles(bool isTop)
    {
        // Leaving when nothing changes keeps the candles from springing in again on a repeated
        // call.
        if (_candles.IsActiveSelf == isTop)
            return;
        _candles.SetActive(isTop);
        _candlelight.SetActive(isTop);
        Fit();
        // The candles spring from 88 + 90 = 178 down to 88, the height at which the constructor
        // placed them.
        if (isTop && IsRunning)
            new TweenFloat(at => _candles.Box.Position = new Vector2(0, 88 + (90 * (1 - at))), 0, 1)
            {
                Creator = this, Time = 0.35f, UnscaledTime = true, AnimationCurve = Curves.Spring,
            }.Play();
    }

    protected virtual void SetupProgress()
    {
        // Capped, since the score may run past the goal; the label below still gives the true
        // numbers.
        _progress.Fraction = Math.Min(1, _milestone?.GetProgress() ?? 0);
        _progress.Style = _isReached ? Look.GreenBar : Look.VioletBar;
        _progressLabel.Text = _milestone == null ? "" : GameManager.Language.Get("ACHIEVEMENT_PROGRESS", Number(_milestone.GetCurrentScore()), Number(_milestone.RequiredScore));

        // 999999999 is written out in digits, while 1e9 and more goes to FormatCurrency.
        static string Number(double score) => score < 1e9 ? score.ToString("0", System.Globalization.CultureInfo.InvariantCulture) : StringFormat.FormatCurrency(score);
    }

    protected override void OnEnable() => Listen(EventManager.GuildPartyMilestoneClaimsStateChanged, TakeClaims);

    /// <summary>
    /// If the slot is disabled while crumbling, a flag left standing would make Setup ignore this
    /// milestone from then on.
    /// </summary>
    protected override void OnDisable() => _isCrumbling = false;

    /// <summary>Wider from layer to layer, whatever their number; the top one has room for its candles.</summary>
    private void Fit()
    {
        // The growth stops at index 8. Uneaten, index 0 is 592 wide, index 3 is 622 and index 8 or
        // more is 672; eaten, the same are 286, 388 and 558. Candles add 84 to the height of 178.
        var step = Math.Min(_index, 8);
        if (_isClaimed.Value)
            SceneObject.Size(286 + (34 * step), PlaceHeight + 6);
        else
            SceneObject.Size(592 + (10 * step), Height + (_candles.IsActiveSelf ? CandleHeight : 0));
    }

    private static (SceneObject Place, StandingPicture Thing, Label Amount, Panel Tag, Panel Edge) Thing(Action explain)
    {
        var (thing, amount) = (new StandingPicture { CatchesPointer = false }, new Label("", Look.BadgeText with { Size = 16 }) { FitsWidth = true });
        var (tag, edge) = (new Panel(Look.GreenBadge) { CatchesPointer = false }, new Panel(Bonus) { CatchesPointer = false });
        return (new SceneObject("Item", new HitArea(), new Button(explain))
        {
            new SceneObject("Bonus", edge).Fill(-3, -3, -3, 6),
            new SceneObject("Thing", thing).Fill(4, 2, 4, 18),
            new SceneObject("Amount", tag, new Row { FitsContent = true, Padding = new Padding(8, 0), CrossAlign = Align.Stretch })
            {
                new SceneObject("Text", amount),
            }.Size(0, 22).At(Anchor.BottomRight, 6, 4),
        }.Size(64, 78), thing, amount, tag, edge);
    }

    private void SetupReward()
    {
        var items = (_milestone?.Reward.GetItems() ?? []).OfType<Item>().ToList();
        // Counted before the event's bonus items are added. With three own and two bonus items,
        // places 3 and 4 get the golden edge.
        var own = items.Count;
        if (_milestone != null && GameManager.Backend.NewEvents.GetActiveMilestoneEventRewardForIndex(_milestone.Id) is { } bonus)
            items.AddRange(bonus.Select(static item => item.GetItem()).OfType<Item>());
        // Runs over all eight places, so what an earlier milestone left is hidden and its entry in
        // _shown cleared.
        for (var i = 0; i < MostItems; i++)
        {
            var item = _shown[i] = i < items.Count ? items[i] : null;
            _items[i].Place.SetActive(item != null);
            _eaten[i].SceneObject.SetActive(item != null);
            if (item == null)
                continue;
            _items[i].Thing.Id = _eaten[i].Id = item.Graphic;
            _items[i].Amount.Text = StringFormat.FormatCurrency(item.Amount);
            _items[i].Tag.Style = _isReached ? Look.GreenBadge : Look.GreenBadge with { Fill = SKColor.Parse("#6B55C4") };
            _items[i].Edge.SceneObject.SetActive(i >= own);
        }
    }

    private void TakeClaims()
    {
        // The event brings no milestone with it, so the slot finds out for itself: it crumbles if
        // its milestone is claimed while the switch still shows the layer. Otherwise it just
        // refreshes.
        if (_milestone is not { IsClaimed: true } || _isClaimed.Value || _isCrumbling || !IsRunning)
        {
            Refresh();
            return;
        }

        // Its rewards come out towards the player, then the layer falls to crumbs.
        _isCrumbling = true;
        // Locked for the 0.9 seconds that both tweens take, so that the claim can't be tapped
        // again.
        _canvasGroup.IsInteractable = false;
        _button.IsEnabled = false;
        Rewards.Play();
        // The rewards move from -33 to 57 and grow to 1.35 times their size. OnFinished then
        // starts the second tween, which fades the layer and halves its height.
        new TweenFloat(at =>
        {
            _reward.Box.Position = new Vector2(0, (90 * at) - RewardTop);
            _reward.Box.Scale = new Vector2(1 + (0.35f * at));
        }, 0, 1)
        {
            Creator = this, Time = SecondsToRise, UnscaledTime = true, AnimationCurve = Curves.EaseOut,
            OnFinished = () => new TweenFloat(at => (_layerGroup.Alpha, _layer.Box.Scale) = (1 - at, new Vector2(1, 1 - (0.5f * at))), 0, 1)
            {
                Creator = this, Time = SecondsToCrumble, UnscaledTime = true, AnimationCurve = Curves.EaseIn, OnFinished = () =>
                {
                    // Cleared before Refresh, since Setup would otherwise return early and the
                    // strip would not appear. The candles come last, because the eaten layer may
                    // have been the top.
                    _isCrumbling = false;
                    Refresh();
                    SceneObject.GetInParents<MilestonesPopupBehaviour>()?.PlaceCandles();
                },
            }.Play(),
        }.Play();
    }

    private void DrawCake(SKCanvas canvas, SKSize size)
    {
        var (width, height) = (size.Width, size.Height);
        var colors = _isReached ? Cakes[_index % Cakes.Length] : Unreached;
        var body = new SKRect(7, 10, width - 7, height);
        using (var sponge = new SKPaint { IsAntialias = true, Shader = Shades.Down(10, height, colors) })
            canvas.DrawRoundRect(body, 12, 12, sponge);
        using var spot = new SKPaint { IsAntialias = true, Color = SKColors.Black.WithAlpha(0x14) };
        // A fixed seed gives the layer the same crumbs, drops and sugar at each redraw. The
        // numbers are taken in order, so an added NextSingle call shifts all that follow.
        var chance = new Random(_index + 3);
        for (var i = 0; i < 44; i++)
            canvas.DrawOval(14 + (chance.NextSingle() * (width - 28)), 44 + (chance.NextSingle() * (height - 60)),
                2 + (chance.NextSingle() * 4), 2 + (chance.NextSingle() * 3), spot);
        using (var shade = new SKPaint { IsAntialias = true, Shader = SKShader.CreateLinearGradient(new SKPoint(7, 0), new SKPoint(width - 7, 0),
            [SKColor.Parse("#300838").WithAlpha(0x78), SKColor.Parse("#300838").WithAlpha(0x10), SKColors.White.WithAlpha(0x28),
                SKColor.Parse("#300838").WithAlpha(0x10), SKColor.Parse("#300838").WithAlpha(0x88)], [0, 0.13f, 0.36f, 0.8f, 1], SKShaderTileMode.Clamp) })
            canvas.DrawRoundRect(body, 12, 12, shade);
        spot.Color = SKColors.Black.WithAlpha(0x28);
        canvas.DrawRect(7, height - 20, width - 14, 12, spot);

        // Icing that has run down as far as it liked.
        using var outline = new SKPathBuilder();
        outline.MoveTo(0, 14);
        outline.QuadTo(new SKPoint(0, 0), new SKPoint(16, 0));
        outline.LineTo(width - 16, 0);
        outline.QuadTo(new SKPoint(width, 0), new SKPoint(width, 14));
        // About one drop per 46: a width of 592 gives 12 drops of some 49. Below 46 there are none
        // and the loop is skipped, so nothing is divided by zero.
        var drops = (int)(width / 46);
        // From right to left, because the outline has just arrived at the right end. The last drop
        // ends at (0, 14), where the path began.
        for (var i = drops; i > 0; i--)
        {
            var (from, to) = (i * width / drops, (i - 1) * width / drops);
            // The curve goes three quarters of the way to its control points: with deep at 34 they
            // lie at 38, and between two ends at 20 it sinks to 0.25 * 20 + 0.75 * 38 = 33.5.
            var deep = Frosting + 6 + (chance.NextSingle() * 12);
            outline.CubicTo(new SKPoint(from, deep + 4), new SKPoint(to, deep + 4), new SKPoint(to, i == 1 ? 14 : Frosting - 2));
        }

        outline.Close();
        using var icing = outline.Detach();
        using var shadow = new SKPaint { IsAntialias = true, Color = SKColors.Black.WithAlpha(0x30) };
        // The shadow is the same path 4 lower; the shift is undone before the icing covers it.
        canvas.Save();
        canvas.Translate(0, 4);
        canvas.DrawPath(icing, shadow);
        canvas.Restore();
        using var cream = new SKPaint { IsAntialias = true, Shader = _isReached ? Shades.Down(0, 34, "#FFFDF4", "#F8E4C0") : Shades.Down(0, 34, "#8470DC", "#5C48B8") };
        canvas.DrawPath(icing, cream);

        // It is thick: light lies along its top and on each drop, shade at both ends, and sugar on what may be eaten.
        canvas.Save();
        // Keeps strokes and blur within the icing, so of the 7 wide gleam the inner half is seen.
        // The last Restore lifts the clip again.
        canvas.ClipPath(icing, antialias: true);
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.4f);
        using (var gleam = new SKPaint
        {
            IsAntialias = true, IsStroke = true, StrokeWidth = 7, MaskFilter = soft, Color = (_isReached ? SKColor.Parse("#C88C78") : SKColor.Parse("#2C1C70")).WithAlpha(0x90),
        })
            canvas.DrawPath(icing, gleam);
        // The cream paint is used again, now for a shade at both ends that is clear between 0.1
        // and 0.86 of the width.
        cream.Shader = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(width, 0),
            [SKColor.Parse("#6A2C60").WithAlpha(0x60), SKColor.Parse("#6A2C60").WithAlpha(0), SKColor.Parse("#6A2C60").WithAlpha(0), SKColor.Parse("#6A2C60").WithAlpha(0x70)],
            [0, 0.1f, 0.86f, 1], SKShaderTileMode.Clamp);
        canvas.DrawRect(0, 0, width, Frosting + 24, cream);
        using var light = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(_isReached ? (byte)0xE0 : (byte)0x50), MaskFilter = soft };
        canvas.DrawRoundRect(22, 5, width * 0.6f, 5, 2.5f, 2.5f, light);
        light.MaskFilter = null;
        // Unreached layers get no sugar. At a width of 592, 592 / 17 = 34.8 lets i run to 34,
        // which makes 35 grains, sharp because the blur has been taken off.
        for (var i = 0; _isReached && i < width / 17; i++)
        {
            light.Color = SKColor.Parse(Sugar[i % Sugar.Length]);
            canvas.Save();
            canvas.Translate(20 + (chance.NextSingle() * (width - 40)), 13 + (chance.NextSingle() * (Frosting - 12)));
            canvas.RotateDegrees(chance.NextSingle() * 180);
            canvas.DrawRoundRect(-5, -2, 10, 4, 2, 2, light);
            canvas.Restore();
        }

        canvas.Restore();
    }

    private static void DrawPlace(SKCanvas canvas, SKSize size)
    {
        // Set in by 2, so that the outer half of the 2.5 wide edge, 1.25, is not cut off.
        var place = new SKRect(2, 2, size.Width - 2, size.Height - 2);
        using var fill = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#1E1250").WithAlpha(0x78) };
        canvas.DrawRoundRect(place, 16, 16, fill);
        using var dashes = SKPathEffect.CreateDash([13, 8], 0);
        using var edge = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 2.5f, Color = SKColor.Parse("#A898E8").WithAlpha(0xB0), PathEffect = dashes };
        canvas.DrawRoundRect(place, 16, 16, edge);
    }

    /// <summary>Five of them, whose flames flicker.</summary>
    private sealed class Candles : Graphic
    {
        private static readonly string[] Colors = ["#6AD0E8", "#FF8CC0", "#A890F0", "#84E09C", "#FFB054"];

        private Pace _pace = new(12);

        protected override void OnUpdate()
        {
            if (_pace.IsDue())
                MarkDirty();
        }

        /// <summary>
        /// Wax, stripes and wicks do not change and are cached; the flames are painted anew on each
        /// draw.
        /// </summary>
        protected override void Draw(Painter painter, SKRect bounds)
        {
            painter.Cached("Candles", bounds, static (canvas, size) =>
            {
                using var wax = new SKPaint { IsAntialias = true };
                using var stripe = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 3.5f, Color = SKColors.White.WithAlpha(0xB0) };
                for (var i = 0; i < Colors.Length; i++)
                {
                    // Spreads the five candles evenly between margins of 26: a width of 380 gives
                    // 26, 108, 190, 272 and 354. The flames below repeat this formula and have to
                    // follow it, or they leave their wicks.
                    var x = 26 + (i * (size.Width - 52) / (Colors.Length - 1));
                    wax.Color = SKColor.Parse(Colors[i]);
                    canvas.DrawRoundRect(x - 7, 38, 14, size.Height - 36, 4, 4, wax);
                    for (var y = 46f; y < size.Height - 8; y += 16)
                        canvas.DrawLine(x - 7, y + 6, x + 7, y, stripe);
                    wax.Color = SKColor.Parse("#4A2440");
                    canvas.DrawRect(x - 1, 30, 2, 9, wax);
                }
            });
            for (var i = 0; i < Colors.Length; i++)
            {
                var x = bounds.Left + 26 + (i * (bounds.Width - 52) / (Colors.Length - 1));
                // Varies between 0.9 and 1.1, at a speed of its own for each candle, so they do
                // not flicker in step. The remainder keeps the sine's argument small, so that the
                // cast to float loses little as the time grows.
                var flicker = 1 + (0.1f * MathF.Sin((float)(Time.UnscaledNow * (6 + i) % Math.Tau)));
                painter.Spark(new SKRect(x - 30, bounds.Top - 10, x + 30, bounds.Top + 50), SKColor.Parse("#FFC860").WithAlpha(0x90));
                // A tall orange flame with a smaller yellow one inside. Both stand on the wick,
                // which reaches from 30 to 39.
                Flame(painter, x, bounds.Top + 34, 8, 30 * flicker, "#FF9A30");
                Flame(painter, x, bounds.Top + 33, 4.5f, 17 * flicker, "#FFF0A0");
            }
        }

        private static void Flame(Painter painter, float x, float foot, float half, float high, string color)
        {
            using var outline = new SKPathBuilder();
            outline.MoveTo(x, foot);
            // Up the left side to the tip, then down the right as its mirror image. The control
            // points at 1.5 times half give it a belly near the foot.
            outline.CubicTo(new SKPoint(x - (half * 1.5f), foot), new SKPoint(x - half, foot - (high * 0.5f)), new SKPoint(x, foot - high));
            outline.CubicTo(new SKPoint(x + half, foot - (high * 0.5f)), new SKPoint(x + (half * 1.5f), foot), new SKPoint(x, foot));
            outline.Close();
            using var flame = outline.Detach();
            painter.Path(flame, SKColor.Parse(color));
        }
    }
}
