/*
 * Runs the mailbox page: it fetches the letters, lists them and offers to claim all gifts at once
 * for gems. Setup fetches by force when the page is set up, RefreshCurrent follows
 * OnMailboxRefreshed, and TakeNewLetters follows OnUserRefreshed. All three go through Load, which
 * handles failure, counts the gifts and updates the buttons; they differ in how their callback
 * puts the letters into the list. _isTurned remembers which way round the list stands, so that
 * letters arriving later keep that order.
 */
using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>All letters, the newest on top, and one button for all the gifts.</summary>
public sealed class MailboxPanelBehaviour : PopableObject
{
    private const float SecondsToCloseUp = 0.2f;

    internal readonly VirtualList _scroll = new()
    {
        Cell = MailboxMessageSlotBehaviour.Create, HeightOf = MailboxMessageSlotBehaviour.HeightOf, Spacing = new Vector2(0, 10), Padding = new Padding(16, 8, 16, 16),
    };

    internal readonly SwitchBehaviour _downloading = new();
    internal readonly SwitchBehaviour _isEmpty = new();

    /// <summary>Takes the place of the button without gems. A tap says so.</summary>
    internal readonly SceneObject _claimAllGiftsButtonOveraly;

    /// <summary>Only where there are several gifts.</summary>
    internal readonly SceneObject _claimAllPlace;

    private readonly MailboxPlace _place = new();
    private readonly ButtonLoader _claimAll;
    private readonly Label _price = new("", Look.ButtonText with { Size = 22 });
    private bool _isAbleToClaimMultipleGifts;
    private bool _isTurned;
    private bool _isFetching;

    private MailboxPanelBehaviour()
    {
        (IsTopBarVisible, TakesPlaceOfWorld) = (true, true);
        _claimAll = new ButtonLoader("MAILBOX_CLAIM_ALL", ButtonColor.Ocean, OnClickClaimAllGifts) { _iconToSet = TextIcon.Premium };
        _claimAllGiftsButtonOveraly = new SceneObject("Not Now", new Panel(Look.Green.Disabled!), new Button(OnClickClaimAllGifts)) { new SceneObject("Text", _price).Fill(10, 2, 10, 6) }.Hidden();
        // 30 - 361 puts the button 331 below the top, so it begins 30 above the edge of the sheet
        // and lies across it.
        _claimAllPlace = new SceneObject("Claim All", _claimAll) { _claimAllGiftsButtonOveraly.Fill() }.Size(420, 72).At(Anchor.Top, 0, 30 - MailboxPlace.Height).Hidden();
    }

    private static Mailbox Mailbox => GameManager.Backend.Mailbox;

    public static SceneObject Create()
    {
        var panel = new MailboxPanelBehaviour();
        panel._downloading._trueObject = Look.Empty("mailbox", "MAILBOX_LOADING", "Loading").Hidden();
        panel._isEmpty._trueObject = new SceneObject("Empty")
        {
            Look.Translated("MAILBOX_EMPTY", Look.Title with { Size = 34 }, "Headline").Size(600, 50).At(Anchor.Center, 0, 110),
            Look.Translated("MAILBOX_EMPTY_HOW", Look.Body with { Size = 22, Align = TextAlign.Center, Color = Look.Lilac }, "How").Size(540, 100).At(Anchor.Center, 0, 34),
            new SceneObject("Friends", new ButtonLoader("MAILBOX_FIND_FRIENDS", ButtonColor.Blue, static () => Screens.Open(PopAbleType.FriendsListPanel))).Size(320, 72).At(Anchor.Center, 0, -68),
        }.Fill().Hidden();
        return GuildPieces.Page("Mailbox", panel, "MENU_MAILBOX",
            panel._place.Create(),
            new SceneObject("Sheet", new Panel(Look.Sheet), panel._downloading, panel._isEmpty)
            {
                Look.List("Letters", panel._scroll).Fill(0, 46, 0, 0), panel._downloading._trueObject, panel._isEmpty._trueObject,
            }.Fill(0, MailboxPlace.Height, 0, 0),
            panel._claimAllPlace);
    }

    public override void Setup(object? parameter)
    {
        _downloading.SetValue(true, false);
        _isEmpty.SetValue(false, false);
        _scroll.RefillFromStart([]);
        // The flag stays up while nothing is known yet; Load corrects it with the real counts.
        _place.Show(hasLetters: true, 0);
        SetupButtons();
        _isTurned = false;
        Load(force: true, letters =>
        {
            _downloading.SetValue(false, false);
            _scroll.RefillFromStart(letters);
        });
    }

    /// <summary>Letters have gone. What is left is shown from the other end.</summary>
    public void RefreshCurrent()
    {
        // Measured before the refill, which gives the cells other letters and places.
        var before = PlacesOfLetters();
        _isTurned = true;
        Load(force: false, letters =>
        {
            letters.Reverse();
            _scroll.RefillFromEnd(letters);
            CloseUp(before);
        });
    }

    public void SetupButtons()
    {
        var price = GameManager.Config.ClaimAllGiftsCost;
        _claimAll.UpdatePrice(StringFormat.FormatPremiumCurrency(price));
        _price.Text = $"{GameManager.Language.Get("MAILBOX_CLAIM_ALL")}  {IconStringGetter.GetIcon(TextIcon.Premium)} {StringFormat.FormatPremiumCurrency(price)}";
        _claimAllPlace.SetActive(_isAbleToClaimMultipleGifts);
        // Exactly enough gems will do: at a price of 50 the overlay is there with 49 and gone with
        // 50.
        _claimAllGiftsButtonOveraly.SetActive(GameManager.Pocket.Premium.Amount < price);
    }

    /// <summary>
    /// Reached from the button and from the overlay on top of it alike.
    /// </summary>
    public void OnClickClaimAllGifts() => Mailbox.ClaimAllRegularGifts(null);

    /// <summary>
    /// Empty and without a call to the base, so Android's back button does nothing on this page.
    /// </summary>
    public override void OnClickAndroidBackBtn()
    {
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnMailboxRefreshed, RefreshCurrent);
        Listen(EventManager.OnUserRefreshed, TakeNewLetters);
    }

    /// <summary>They arrive while somebody reads, who goes on seeing what he sees.</summary>
    private void TakeNewLetters()
    {
        // A fetch under way brings the letters by itself, so a second one isn't started from here.
        if (_isFetching || !Mailbox.IsRefreshRequired)
            return;
        Load(force: false, letters =>
        {
            // The list has been turned by RefreshCurrent, so a fresh one must be turned as well,
            // or the letters would change ends under the reader.
            if (_isTurned)
                letters.Reverse();
            _scroll.Replace(letters);
        });
    }

    /// <summary>
    /// The callback runs between the gift count and the test for an empty list, so it may reorder
    /// the letters but must not add or remove any. It isn't called when the fetch fails or the page
    /// is gone.
    /// </summary>
    private void Load(bool force, Action<List<MailboxMessage>> show)
    {
        _isFetching = true;
        Mailbox.GetAndRefreshIfNeeded(letters =>
        {
            // Cleared ahead of the early returns. A page closed during a fetch would otherwise
            // keep the flag, and TakeNewLetters would stay idle until another Load was answered.
            _isFetching = false;
            if (IsDestroyed || !SceneObject.IsActiveSelf)
                return;
            if (letters == null)
            {
                AlertManager.Show("WE_CANT_CONNECT_TO_SERVER");
                OnClickExitButton();
                return;
            }

            var gifts = letters.Count(static letter => letter.IsRegularGiftMessage());
            // A single one has its own button, and that costs nothing.
            _isAbleToClaimMultipleGifts = gifts > 1;
            _place.Show(letters.Count > 0, gifts);
            show(letters);
            _isEmpty.SetValue(letters.Count == 0, false);
            SetupButtons();
        }, force);
    }

    /// <summary>
    /// Keyed by the letter, since its index changes when others go. Cells whose index lies past the
    /// end of the list are left out, as there is no letter to look up for them.
    /// </summary>
    private Dictionary<object, float> PlacesOfLetters() =>
        _scroll.Cells.Where(cell => cell.Key < _scroll.Items.Count).ToDictionary(cell => _scroll.Items[cell.Key], static cell => Vector2.Transform(Vector2.Zero, cell.Value.Box.ToWorld).Y);

    /// <summary>Each letter that was in view goes from where it was to where it is now.</summary>
    private void CloseUp(Dictionary<object, float> before)
    {
        foreach (var (index, cell) in _scroll.Cells)
        {
            // A letter that wasn't in view before has no place to come from and stays where the
            // list put it.
            if (!before.TryGetValue(_scroll.Items[index], out var from))
                continue;
            var (box, target) = (cell.Box, cell.Box.Position);
            // Old height minus new height: from 400 to 520 gives -120, so the tween starts 120
            // under the new place, which is the old one, and runs to 0.
            var way = from - Vector2.Transform(Vector2.Zero, box.ToWorld).Y;
            new TweenFloat(left => box.Position = target + new Vector2(0, left), way, 0) { Creator = this, Time = SecondsToCloseUp, UnscaledTime = true, AnimationCurve = Curves.EaseOut }.Play();
        }
    }
}
