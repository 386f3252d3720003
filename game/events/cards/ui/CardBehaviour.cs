/*
 * Draws one stone of the card board and animates it as a small state machine. Focus, Show, Hide
 * and Lie choose a state through Begin, which notes the time; OnUpdate works out scale, rotation
 * and place from the seconds since then. MoveTo runs beside the state on a clock of its own. The
 * owner calls Focus while it waits, then Show with the item or Rest if there is none. Opened is
 * invoked when the face appears, OnShown when the stone is back in its place.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// A stone on the board. It trembles while the server is asked; then it opens towards the player, larger than all others, and goes back to its
/// place.
/// </summary>
public sealed class CardBehaviour : Graphic
{
    public const float Width = 214;
    public const float Height = 276;

    private const float Edge = 10;
    private const float Risen = 1.06f;
    private const float Largest = 1.3f;
    /// <summary>
    /// This and the next three are seconds since Show began. They must rise in this order, because
    /// Turn divides by their differences.
    /// </summary>
    private const double Narrow = 0.12;
    private const double Open = 0.4;
    private const double Rested = 0.9;
    private const double Back = 1.1;
    private const double SecondsToMove = 0.25;

    private static readonly TextStyle AmountText = Look.BadgeText with { Size = 26, Wraps = false };
    private static readonly PanelStyle AmountTag = new() { Fill = SKColor.Parse("#2FBF71"), FillBottom = SKColor.Parse("#229C5A"), Corners = 19 };

    private CardState _state;
    private double _since;
    private Item? _found;
    private bool _isFaceUp;
    private Vector2 _from;
    private Vector2 _to;
    /// <summary>
    /// When the move starts, which may lie ahead if it has a delay. Negative infinity means that no
    /// move is under way.
    /// </summary>
    private double _moves = double.NegativeInfinity;

    private enum CardState
    {
        Idle,
        Focus,
        Show,
        Hide,
    }

    /// <summary>Its place on the board.</summary>
    public int Index { get; init; }

    public Vector2 Home { get; init; }

    /// <summary>Lies open at its place again.</summary>
    public Action<CardBehaviour>? OnShown { get; set; }

    public bool IsFaceUp => _isFaceUp;

    /// <summary>What lies open at its place.</summary>
    public Item? Found => _isFaceUp && _state == CardState.Idle ? _found : null;

    /// <summary>Its face can be seen for the first time.</summary>
    internal Action? Opened { get; set; }

    public void Focus()
    {
        Begin(CardState.Focus);
        AudioManagerBehaviour.PlayGroundSound();
    }

    /// <summary>
    /// Ends the trembling only; a stone that is already opening goes on.
    /// </summary>
    public void Rest()
    {
        if (_state == CardState.Focus)
            Begin(CardState.Idle);
    }

    public void Show(Item found)
    {
        _found = found;
        Begin(CardState.Show);
        AudioManagerBehaviour.PlayPage();
    }

    /// <summary>
    /// A stone that lies face down has nothing to hide and stays as it is.
    /// </summary>
    public void Hide()
    {
        if (_isFaceUp)
            Begin(CardState.Hide);
    }

    /// <summary>As it lies there, without any motion.</summary>
    public void Lie(Item? found)
    {
        (_found, _isFaceUp) = (found, found != null);
        // The position is left alone, so a move that is under way goes on while the face changes.
        Begin(CardState.Idle);
        Stay();
    }

    /// <summary>
    /// The start is where the stone is at the call, not where it is when the delay has passed.
    /// </summary>
    public void MoveTo(Vector2 place, double delay)
    {
        (_from, _to, _moves) = (Box.Position, place, Time.UnscaledNow + delay);
    }

    /// <summary>
    /// Breaks off whatever is under way and puts the stone back at Home. OnShown isn't invoked for
    /// an opening that is cut short here, so the owner has to deal with its item itself.
    /// </summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        _moves = double.NegativeInfinity;
        Begin(CardState.Idle);
        Stay();
        Box.Position = Home;
    }

    protected override void OnUpdate()
    {
        if (_moves > double.NegativeInfinity || _state != CardState.Idle)
            Screen.ShowEveryPicture(0.1);
        if (_moves > double.NegativeInfinity)
        {
            // Before the delay has passed the quotient is negative and is clamped to 0, so the
            // stone waits at its start. At 0.125 seconds after it, way is 0.5.
            var way = (float)Math.Clamp((Time.UnscaledNow - _moves) / SecondsToMove, 0, 1);
            Box.Position = Vector2.Lerp(_from, _to, Curves.EaseInOut(way));
            // Clamp yields exactly 1 at the end, so the comparison is exact.
            if (way == 1)
                _moves = double.NegativeInfinity;
        }

        if (_state == CardState.Idle)
            return;
        var time = Time.UnscaledNow - _since;
        switch (_state)
        {
            case CardState.Focus:
                Box.Scale = new Vector2(1 + ((Risen - 1) * Math.Min(1, (float)(time / 0.1))));
                Box.Rotation = 1.5f * MathF.Sin((float)(time * 47));
                break;
            case CardState.Show:
                Turn(time);
                break;
            case CardState.Hide:
                // From 0 to 1 the face narrows to nothing, from 1 to 2 the back widens: 0.5 and
                // 1.5 both give half the width. The end comes after 0.24 seconds at full width.
                var share = (float)(time / Narrow);
                Box.Scale = new Vector2(Math.Abs(1 - Math.Min(2, share)), 1);
                TurnTo(share < 1);
                if (share >= 2)
                    Begin(CardState.Idle);
                break;
        }
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        // The picture is requested for the largest scale, 1.3, so it needn't be stretched when the
        // stone comes near.
        var id = _isFaceUp ? "things/cards/face" : "things/cards/back";
        // With its shadow and a clear edge around both, so that it stays smooth when it is turned.
        if (PictureStore.Current.Get(id, Height * Largest * painter.Scale) is { } stone)
            painter.Cached((nameof(CardBehaviour), id, stone.Width), SKRect.Inflate(bounds, Edge, Edge), (canvas, size) => DrawStone(canvas, size, stone));
        // Item and amount are painted over the cached stone, so the cached face doesn't depend on
        // what was found.
        if (!_isFaceUp || _found is not { } item)
            return;
        const float size = 124;
        painter.Spark(SKRect.Create(bounds.MidX - 92, bounds.Top + 44, 184, 184), SKColor.Parse("#FFF0D0").WithAlpha(0x50));
        painter.Picture(PictureStore.Current.Get(item.Graphic, size * painter.Scale), SKRect.Create(bounds.MidX - (size / 2), bounds.Top + 66, size, size));
        if (ItemIcon.AmountOf(item) is not { Length: > 0 } amount)
            return;
        var text = TextLayout.Get(amount, AmountText);
        var tag = SKRect.Create(bounds.MidX - ((text.Width + 30) / 2), bounds.Bottom - 56, text.Width + 30, 39);
        painter.Panel(tag, AmountTag);
        painter.Text(text, tag.MidX - (text.Width / 2), tag.MidY - (text.Height / 2));
    }

    private static void DrawStone(SKCanvas canvas, SKSize size, SKImage stone)
    {
        // The canvas is larger than the stone by Edge on each side; that margin also holds the
        // shadow, which reaches 6 below.
        var place = SKRect.Create(Edge, Edge, size.Width - (2 * Edge), size.Height - (2 * Edge));
        using var shade = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#0C0530").WithAlpha(0xA0) };
        canvas.DrawRoundRect(place.Left + 1, place.Top + 6, place.Width - 2, place.Height, 24, 24, shade);
        canvas.DrawImage(stone, place, Sampling.Small);
    }

    private void Begin(CardState state) => (_state, _since) = (state, Time.UnscaledNow);

    /// <summary>It narrows to nothing, opens as its face and comes near, rests, and returns.</summary>
    private void Turn(double time)
    {
        TurnTo(time >= Narrow);
        // Zero while it narrows, up to 1 by 0.4 seconds, held until 0.9 and back to 0 at 1.1.
        // Scale, rotation and position all follow from it.
        var near =
            time < Narrow ? 0
            : time < Open ? Curves.Spring((float)((time - Narrow) / (Open - Narrow)))
            : time < Rested ? 1
            : 1 - Curves.EaseInOut((float)Math.Min(1, (time - Rested) / (Back - Rested)));
        var scale = 1 + ((Largest - 1) * near);
        // The factor 1.6 brings the face to full width after 0.175 of the 0.28 seconds, before it
        // has come all the way near.
        var width = time < Narrow ? (float)(1 - (time / Narrow)) : (float)Math.Min(1, (time - Narrow) / (Open - Narrow) * 1.6);
        Box.Scale = new Vector2(scale * width, time < Narrow ? Risen : scale);
        Box.Rotation = 4 * near;
        // What lies at the border comes in, so that all of it can be seen.
        Box.Position = Home * (1 - (0.2f * near));
        if (time < Back)
            return;
        // Idle must be set before OnShown is invoked: Found is null in other states, and a state
        // begun by the listener would be overwritten.
        Begin(CardState.Idle);
        Stay();
        OnShown?.Invoke(this);
    }

    private void TurnTo(bool isFaceUp)
    {
        // Turn and Hide call this at each update, so only a real change counts. Sound and Opened
        // belong to Show; Hide turns the stone silently.
        if (!Set(ref _isFaceUp, isFaceUp) || _state != CardState.Show)
            return;
        AudioManagerBehaviour.PlayRewardClip();
        Opened?.Invoke();
    }

    private void Stay()
    {
        (Box.Scale, Box.Rotation) = (Vector2.One, 0);
        // Lie sets face and item directly, so the redraw has to be requested here.
        MarkDirty();
    }
}
