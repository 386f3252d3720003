/*
 * Shows one day of the login calendar as a chamber with its reward, amount, label and tick. Create
 * builds the scene object once, and Setup then fills it from a day and may be called again for
 * another opening, since it only changes parts that exist. Setup picks one of three looks from two
 * questions, whether the day can be claimed now and whether it has been claimed, and leaves the
 * reward to SetupReward. LightUp fades the whole slot in through the group that Create puts on its
 * root. The nested Chamber paints the dug hollow, while a plain panel stands for a day still shut.
 */
using OrrisKit.SelectorBehaviour;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>One chamber of the badger's hill: dug and emptied, that of today, or still shut in the earth.</summary>
public sealed class DailyCalendarDaySlotBehaviour : Component
{
    private const float SecondsToLight = 0.25f;

    private static readonly SKColor Edge = SKColor.Parse("#2A1238");
    private static readonly PanelStyle Shut = new()
    {
        Fill = SKColor.Parse("#2A1642").WithAlpha(0xD8), FillBottom = SKColor.Parse("#1E0F36").WithAlpha(0xE0),
        Corners = 30, Border = SKColor.Parse("#8A6FA8").WithAlpha(0x60), BorderWidth = 3,
    };
    /// <summary>
    /// Marks the last day of a week, which Setup finds by a day number divisible by seven.
    /// </summary>
    private static readonly PanelStyle ShutWeek = Shut with { Border = SKColor.Parse("#E8B25A") };

    /// <summary>By the day's number modulo 7: the seventh is the great one of its week.</summary>
    internal readonly IReadOnlyList<SKColor> _backgroundColors =
    [
        SKColor.Parse("#E86AC8"), SKColor.Parse("#F59A3E"), SKColor.Parse("#F5A244"), SKColor.Parse("#F0963C"), SKColor.Parse("#F7A84C"), SKColor.Parse("#F09A42"), SKColor.Parse("#F5A040"),
    ];

    internal readonly Label _dayLabel = new("", Look.Body with { Size = 17, Align = TextAlign.Center, Outline = 3, SmallestSize = 11, MaxLines = 1 });
    internal readonly SwitchBehaviour _isClaimed;

    private readonly Chamber _chamber = new() { CatchesPointer = false };
    private readonly Panel _shut = new(Shut) { CatchesPointer = false };
    private readonly CanvasGroup _group = new();
    private readonly Picture _reward = new() { CatchesPointer = false };
    private readonly Label _amount = new("", Look.BadgeText with { Size = 17 }) { FitsWidth = true };
    private readonly SceneObject _badge;
    private Item? _item;

    private DailyCalendarDaySlotBehaviour()
    {
        // One group serves both the switch and the tick's own object, so what the switch does to
        // it shows on the tick. It blocks no raycasts, which leaves clicks to the button of the
        // slot.
        var group = new CanvasGroup { BlocksRaycasts = false };
        _isClaimed = new SwitchBehaviour
        {
            _trueObjectCanvasGroup = group,
            _trueObject = new SceneObject("Tick", new Panel(Look.GreenBadge with { Corners = 15, Border = SKColors.White, BorderWidth = 3 }) { CatchesPointer = false }, group)
            {
                Look.Icon("check white", 17).At(Anchor.Center),
            }.Size(30, 30).At(Anchor.BottomRight, 5, -2),
        };
        _badge = new SceneObject("Amount", new Panel(Look.GreenBadge with { Corners = 13 }) { CatchesPointer = false },
            new Row { FitsContent = true, Padding = new Padding(9, 0), CrossAlign = Align.Stretch })
        {
            new SceneObject("Text", _amount),
        };
    }

    /// <summary>
    /// The constructor is private, so a slot comes into being only here, together with its tree.
    /// The button reads _item when it is clicked, not now: it shows the item of the latest Setup,
    /// and does nothing while there is none.
    /// </summary>
    internal static SceneObject Create()
    {
        var slot = new DailyCalendarDaySlotBehaviour();
        return new SceneObject("Day", slot, slot._group, new HitArea(), new Button(() => slot._item?.ShowPopup()))
        {
            new SceneObject("Chamber", slot._chamber).Fill(),
            new SceneObject("Shut", slot._shut).Fill(2, 2, 2, 2),
            new SceneObject("Reward", slot._reward),
            slot._badge,
            new SceneObject("Claimed", slot._isClaimed) { slot._isClaimed._trueObject! }.Fill(),
            new SceneObject("Text", slot._dayLabel),
        };
    }

    public void Setup(DailyLoginCalendarSlot? day)
    {
        // Without a day only the label is cleared. Chamber, reward and tick keep what an earlier
        // Setup gave them.
        if (day == null)
        {
            Log.Error("Given dayly calendar day is null");
            _dayLabel.Text = "";
            return;
        }

        SceneObject.Name = $"Day {day.DayNumber}";
        // Where both answers are yes, today wins in size, label and colour, while the tick and the
        // hidden amount still follow the claim.
        var (isToday, isClaimed) = (day.IsAbleToBeClaimed(), day.IsClaimed());
        _dayLabel.Text = GameManager.Language.Get("DAILY_LOGIN_DAY", day.DayNumber);
        _dayLabel.Style = _dayLabel.Style with { Size = isToday ? 24 : 17, Weight = isToday ? 900 : 800 };
        _dayLabel.Color = isToday ? SKColor.Parse("#FFF0B8") : isClaimed ? SKColor.Parse("#FFE0C0") : SKColor.Parse("#D9CBF5");
        _dayLabel.SceneObject.Size(isToday ? 190 : 94, isToday ? 34 : 26).At(Anchor.Top, 0, isToday ? 37 : 29);
        (_chamber.Color, _chamber.IsToday) = (GetCorrectColor(day), isToday);
        // Chamber and shut panel exclude each other, so exactly one is active. A day that is
        // neither claimable nor claimed looks shut, even if it has gone by.
        _chamber.SceneObject.SetActive(isToday || isClaimed);
        _shut.SceneObject.SetActive(!isToday && !isClaimed);
        _shut.Style = day.DayNumber % BadgersHill.InRow == 0 ? ShutWeek : Shut;
        // Only the first Item of the reward is shown, and rewards of other kinds are passed over.
        // With no reward, or none of that type, SetupReward gets null.
        SetupReward(day.Reward?.GetItems().OfType<Item>().FirstOrDefault(), isToday, isClaimed);
        _isClaimed.SetValue(isClaimed, true);
    }

    /// <summary>The chamber lights up.</summary>
    internal void LightUp()
    {
        // The fade has to start from nothing, whatever alpha an earlier opening left behind.
        _group.Alpha = 0;
        this.Fade(_group, true, SecondsToLight);
    }

    /// <summary>
    /// Day 8 gives 1 and so the second colour; day 7 gives 0 and so the first, which stands out
    /// from the rest. The clamp holds a negative remainder at 0.
    /// </summary>
    private SKColor GetCorrectColor(DailyLoginCalendarSlot? day) =>
        day == null ? SKColors.White : _backgroundColors[Math.Clamp(day.DayNumber % BadgersHill.InRow, 0, _backgroundColors.Count - 1)];

    private void SetupReward(Item? item, bool isToday, bool isClaimed)
    {
        _item = item;
        // Without an item the picture gets an empty id, and the amount badge is switched off
        // below.
        _reward.Id = item?.Graphic ?? "";
        _reward.Color = SKColors.White.WithAlpha((byte)(isClaimed ? 0xC8 : 0xFF));
        var size = isToday ? 78 : 46;
        _reward.SceneObject.Size(size, size).At(Anchor.Center, isToday ? 42 : 0, isToday ? 8 : 1);
        _badge.SetActive(item != null && !isClaimed);
        // Up to four characters get an "x" in front and the large type. From five on the "x" is
        // dropped and both type and padding shrink.
        var amount = StringFormat.FormatCurrency(item?.Amount ?? 0);
        // A long one has just the room up to its neighbours.
        var isLong = amount.Length > 4;
        _amount.Text = isLong ? amount : "x" + amount;
        _amount.Style = _amount.Style with { Size = isLong ? 12 : 17 };
        _badge.Get<Row>()!.Padding = new Padding(isLong ? 5 : 9, 0);
        // A long amount sits centred at the bottom on common days, at 0 and -6, and in the right
        // corner today, at 6 and 12. A short one keeps to the right corner: at 8 and -6, or today
        // at -12 and 12.
        _badge.Size(0, isToday ? 30 : 26).At(isLong && !isToday ? Anchor.Bottom : Anchor.BottomRight, isLong ? isToday ? 6 : 0 : isToday ? -12 : 8, isToday ? 12 : -6);
    }

    /// <summary>Hollow in the earth with warm light inside.</summary>
    private sealed class Chamber : Graphic
    {
        public bool IsToday
        {
            get;
            set => Set(ref field, value);
        }

        protected override void Draw(Painter painter, SKRect bounds)
        {
            // The drawing is cached under these same values, so whatever changes the look must
            // also be part of the key, or an old picture would be shown.
            var (color, isToday) = (Color, IsToday);
            painter.Cached((nameof(Chamber), color, isToday), bounds, (canvas, size) =>
            {
                var (place, corners) = (SKRect.Create(size), isToday ? 60 : 31);
                using var edge = new SKPaint { IsAntialias = true, Color = Edge };
                canvas.DrawRoundRect(place, corners, corners, edge);
                // The dark shape drawn before stays visible as a rim 4.5 wide. The corners shrink
                // by the same amount, from 31 to 26.5, which keeps the rim even around the bends.
                place.Inflate(-4.5f, -4.5f);
                var light = isToday ? SKColor.Parse("#FFF3B0") : SKColor.Parse("#FFD68C");
                // Today runs from pale light through orange to its own colour at the edge. A
                // claimed day reaches its own colour earlier and ends in a darker one, so it looks
                // less lit.
                using var inside = new SKPaint
                {
                    IsAntialias = true,
                    Shader = SKShader.CreateRadialGradient(new SKPoint(place.MidX, place.MidY + (size.Height * 0.08f)), size.Width * (isToday ? 0.55f : 0.62f),
                        [light, isToday ? SKColor.Parse("#FFC65A") : color, isToday ? color : Darker(color)], [0, isToday ? 0.62f : 0.6f, 1], SKShaderTileMode.Clamp),
                };
                canvas.DrawRoundRect(place, corners - 4.5f, corners - 4.5f, inside);
            });
        }

        /// <summary>
        /// Green and blue lose more than red, which keeps the shade warm. A red of 245 becomes 176;
        /// as every factor is below 1, no channel can overflow.
        /// </summary>
        private static SKColor Darker(SKColor color) => new((byte)(color.Red * 0.72f), (byte)(color.Green * 0.56f), (byte)(color.Blue * 0.6f));
    }
}
