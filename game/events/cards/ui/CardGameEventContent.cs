/*
 * Runs the board of stones in the event popup. Setup lays the stones as the progress has them and
 * deals where a fresh board is due. A click goes through Card.Choose to OnResult, which lets the
 * stone open; the stone reports back to OnCardShown, which deals again after the last one. _isBusy
 * spans these steps, blocks further turns and keeps RefreshUi from laying the stones anew in the
 * midst of them. The item found is kept in _unseen until its stone is back in place, so that
 * leaving early still announces it.
 */
using System.Globalization;
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>Nine stones, and somebody in each. What a stone held belongs to the player already when it opens.</summary>
public sealed class CardGameEventContent : EventPopupComponent
{
    private const string VideoPlacement = "event_cards";
    private const int Columns = 3;
    private const float Foot = 220;
    private const double SecondsToGather = 0.25;
    private const double SecondsBetweenCards = 0.05;

    /// <summary>The last stone is the dearest: whoever has opened all nine looks at them before new ones come.</summary>
    private const double SecondsToLookAtAll = 2.5;

    /// <summary>
    /// From centre to centre, 226 by 290, which leaves gaps of 12 and 14 between the stones.
    /// </summary>
    private static readonly Vector2 Pitch = new(CardBehaviour.Width + 12, CardBehaviour.Height + 14);

    internal readonly List<CardBehaviour> _cards;
    internal readonly ButtonLoader _resetButton;
    internal readonly Label _carfDicoverPrice = new("", Look.Heading with { Size = 26, Align = TextAlign.Center, Outline = 3 });
    internal readonly VideoRewardButtonBehaviour _videoButton = new();

    private readonly SceneObject _board = new SceneObject("Board").Size(10, 10);
    private readonly SceneObject _rays = new Rays(SKColor.Parse("#FFD890").WithAlpha(0xA0), 16, secondsPerTurn: 30, softness: 0.1f).Create()
        .Size(1100, 1100).At(Anchor.Center).Hidden();
    private readonly SceneObject _sparkles = new SceneObject("Sparkles",
        new TwinklingStars((-168, -148, 30), (172, -122, 26), (-176, 104, 22), (166, 152, 32), (-60, 216, 16)) { CatchesPointer = false })
        .Size(10, 10).At(Anchor.Center).Hidden();

    /// <summary>A stone is being opened, or the board is dealt.</summary>
    private bool _isBusy;

    /// <summary>The stone that is opening, and what the player has not seen well yet.</summary>
    private CardBehaviour? _opening;
    private Item? _unseen;

    private CardGameEventContent()
    {
        _resetButton = new ButtonLoader("RESET_BOARD", ButtonColor.Gold, OnClickReset) { IsPriceBelow = true };
        _videoButton._button.IsPriceBelow = true;
        // Index counts row by row from the top left, with the middle stone at zero: index 0 is at
        // (-226, 290), 4 at (0, 0) and 8 at (226, -290).
        _cards = [.. Enumerable.Range(0, Columns * Columns).Select(index => new CardBehaviour
        {
            Index = index, Home = new Vector2(((index % Columns) - 1) * Pitch.X, (1 - (index / Columns)) * Pitch.Y), OnShown = OnCardShown, Opened = Shine,
        })];
        _board.Add(_rays);
        foreach (var card in _cards)
        {
            _board.Add(new SceneObject($"Card {card.Index + 1}", card, new Button(() => OnClickOnCard(card)) { PressedScale = 1 })
                .Size(CardBehaviour.Width, CardBehaviour.Height).At(Anchor.Center, card.Home.X, card.Home.Y));
        }

        _board.Add(_sparkles);
    }

    private CardGame? Game => Event?.CardGame;

    public static SceneObject Create()
    {
        var content = new CardGameEventContent();
        // From the middle of the board to the outer edge of the top or bottom row: 290 + 138 =
        // 428.
        var reach = Pitch.Y + (CardBehaviour.Height / 2);
        return new SceneObject("Stones", content, new HeroBetween(content._board, reach + 14, reach + 6, Foot) { Home = 30 })
        {
            new SceneObject("Ground", new PaintedGround("things/cards/ground")).Fill(),
            new SceneObject("Foot")
            {
                new SceneObject("Price", content._carfDicoverPrice).FillTop(40, 0, 20, 20),
                new SceneObject("New Stones", content._resetButton).Size(327, 92).At(Anchor.TopLeft, 27, -62),
                content._videoButton.Create("Video").Size(327, 92).At(Anchor.TopRight, -27, -62),
            }.FillBottom(Foot),
            content._board,
        }.Fill();
    }

    public override void Setup(int eventId)
    {
        base.Setup(eventId);
        if (Game is not { } game)
            return;
        // RefreshUi lays the stones only if a board is prepared; this call also turns them face
        // down when there is none.
        Lie();
        RefreshUi();
        if (Event?.IsActiveOrTold() != true)
            return;
        // A note left by a visit that ended before the deal would otherwise cause a deal after the
        // next stone.
        game.ShuffleAfterLastCardRecived = false;
        // Both cases are free of charge in CardGame.IsAbleToReset. An untouched board needs no
        // request and is only dealt for show.
        if (!game.IsBoardPrepared || game.AreAllCardsDiscovered)
            game.ResetBoard(DealAnew);
        else if (!game.IsAnythingRevelead)
            Deal();
    }

    public void OnClickReset()
    {
        // Price and board are checked in ResetBoard, which tells the player what is missing, so
        // the click is passed on even when the button is grey.
        if (!_isBusy && Event?.IsActiveOrTold() == true)
            Game?.ResetBoard(DealAnew);
    }

    public void OnClickOnCard(CardBehaviour place)
    {
        // Comes before the checks below, so an open stone shows its item even while another is
        // turned or after the event.
        if (place.Found is { } open)
        {
            open.ShowPopup();
            return;
        }

        if (_isBusy || Event?.IsActiveOrTold() != true || Game is not { IsBoardPrepared: true } game || game.GetCardByIndex(place.Index) is not { } card)
            return;
        // The answer to the last stone brings the next board, so what this one holds is remembered now.
        var found = card.CreateItem();
        // Must be set before Choose, which can call back at once, for example when the price can't
        // be paid. OnResult then clears it; set afterwards, it would stay on.
        _isBusy = true;
        place.Focus();
        card.Choose(isTurned => OnResult(place, isTurned ? found : null));
    }

    protected override void OnEnable() => Listen(EventManager.OnEventsProgressesRefreshed, RefreshUi);

    protected override void OnDisable()
    {
        // A deal that is cut off here would otherwise leave the buttons disabled and the board
        // busy.
        FreeCards();
        _rays.Deactivate();
        _sparkles.Deactivate();
        // The field is emptied before Tell, so the item isn't announced twice.
        var unseen = _unseen;
        (_unseen, _opening) = (null, null);
        Tell(unseen);
    }

    private void OnResult(CardBehaviour place, Item? found)
    {
        if (!IsRunning)
        {
            // He left while the server was asked.
            Tell(found);
            return;
        }

        if (found != null)
        {
            // The order puts the rays over the other stones, the opening stone over the rays and
            // the sparkles on top.
            _rays.MakeLastSibling();
            place.SceneObject.MakeLastSibling();
            _sparkles.MakeLastSibling();
            (_unseen, _opening) = (found, place);
            // _opening has to be set by now, because Shine reads it when the stone's face appears.
            place.Show(found);
            return;
        }

        place.Rest();
        _isBusy = false;
    }

    private void Shine()
    {
        _rays.Activate();
        _sparkles.Activate();
        // The point where the opening stone stands when it is nearest: CardBehaviour.Turn moves it
        // to Home * (1 - 0.2). For index 0 that is (-180.8, 232).
        _rays.Box.Position = _sparkles.Box.Position = _opening!.Home * 0.8f;
    }

    private void OnCardShown(CardBehaviour place)
    {
        _rays.Deactivate();
        _sparkles.Deactivate();
        (_isBusy, _unseen, _opening) = (false, null, null);
        if (Game is not { ShuffleAfterLastCardRecived: true } game)
            return;
        game.ShuffleAfterLastCardRecived = false;
        // The progress may already hold the next board. Staying busy keeps RefreshUi from closing
        // the stones while the player looks at them.
        _isBusy = true;
        StartRoutine(LookAndDeal());

        System.Collections.IEnumerator LookAndDeal()
        {
            yield return Wait.RealSeconds(SecondsToLookAtAll);
            Deal();
        }
    }

    private void DealAnew(bool isDealt)
    {
        // The answer can arrive after the popup was closed; then nothing is moved.
        if (isDealt && IsRunning)
            Deal();
    }

    /// <summary>Gathers all stones in the middle and lays them out again, one after the other.</summary>
    private void Deal()
    {
        _isBusy = true;
        AudioManagerBehaviour.PlayPage();
        foreach (var card in _cards)
        {
            // _isBusy alone doesn't stop a click on an open stone, which would show its item in
            // the middle of the deal.
            card.Get<Button>()!.IsInteractable = false;
            // Hiding takes 0.24 seconds and so ends just before the 0.25 of gathering, after which
            // Lie sets the new faces.
            card.Hide();
            card.MoveTo(Vector2.Zero, 0);
        }

        StartRoutine(LayOut());

        System.Collections.IEnumerator LayOut()
        {
            yield return Wait.RealSeconds(SecondsToGather);
            Lie();
            foreach (var card in _cards)
                card.MoveTo(card.Home, card.Index * SecondsBetweenCards);
            // The last stone starts after 0.4 seconds and arrives at 0.65; the wait is 0.7, so no
            // button is freed while a stone still moves.
            yield return Wait.RealSeconds(SecondsToGather + (_cards.Count * SecondsBetweenCards));
            FreeCards();
        }
    }

    private void FreeCards()
    {
        _isBusy = false;
        foreach (var card in _cards)
            card.Get<Button>()!.IsInteractable = true;
    }

    /// <summary>Every stone lies as the server knows it.</summary>
    private void Lie()
    {
        // Index is a position on the board, not a card's id. Null, for a missing board or a card
        // not yet turned, lays the stone face down.
        foreach (var place in _cards)
            place.Lie(Game is { IsBoardPrepared: true } game && game.GetCardByIndex(place.Index) is { IsDiscovered: true } card ? card.CreateItem() : null);
    }

    private void RefreshUi()
    {
        if (Game is not { } game)
            return;
        // Also a stone that was paid while the line was broken opens some time.
        if (game.IsBoardPrepared && !_isBusy)
            Lie();
        var isActive = Event?.IsActive == true;
        if (game.ResetItem is { } reset)
        {
            // Gold needs a running event, at least one turned card and enough to pay; the colour
            // doesn't block the click.
            _resetButton.UpdateColor(isActive && game.IsAnythingRevelead && reset.IsEnough(false) ? ButtonColor.Gold : ButtonColor.Grey);
            _resetButton.UpdatePrice($"{reset.GetItem().TextPicture} {game.GetResetPrice.ToString(CultureInfo.InvariantCulture)}");
        }

        if (game.VideoReward is { } reward)
        {
            _videoButton.ChangeInteractibility(isActive);
            _videoButton.SetupFor(reward, game.SendGetRewardVideoRequest, VideoPlacement, game.GetVideoCooldown);
        }

        if (isActive && game.ActionItem is { } price)
        {
            // The price depends on how many cards are turned, so the text has to be set again
            // after each refresh. The first and last arguments are the opening and closing tag
            // around it.
            _carfDicoverPrice.Text = GameManager.Language.Get("PICK_CARD_PRICE", game.IsEnoughForCardReveal() ? "<color=#8FF0B1>" : "<color=#FF8095>", price.GetItem().TextPicture,
                game.CurrentPrice.ToString(CultureInfo.InvariantCulture), "</color>");
        }
    }

    /// <summary>
    /// Only announces the item; CardGame.Book claims it when the server's answer is handled. Null
    /// means there is nothing to tell.
    /// </summary>
    private static void Tell(Item? found)
    {
        if (found != null)
            EventManager.OnItemClaimed.Invoke(found, found.Amount);
    }
}
