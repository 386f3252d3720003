/*
 * Fills in what a workshop slot says about its recipe, and decides what a tap does. Setup writes
 * the texts and colours, then leaves the ingredients to the subclass through RefreshRequiredItems.
 * A tap either explains why the recipe can't be made or notes the craft count and starts the
 * craft. The gain is shown when two things have happened, in either order: the subclass has called
 * ShowGain, and Setup has run with a higher count.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A recipe of an event: what all workshops say about it. A tap on one that can't be made tells why.</summary>
public abstract class EventCraftSlotBehaviour : CraftSlotBehaviour
{
    private static readonly SKColor Owned = SKColor.Parse("#D9CCFF");

    internal readonly Label _limit = new("", Look.Small with { Size = 19, SmallestSize = 19, Align = TextAlign.Center, Color = SKColors.White, Outline = 3 });

    private protected readonly StandingPicture _product = new() { CatchesPointer = false };
    private protected readonly Label _owned = new("", Look.Small with { Size = 19, SmallestSize = 19, Align = TextAlign.Center, Color = Owned, Outline = 3 });
    private protected readonly Bounce _hop = new();

    private readonly TextAnimation _gain = new(Look.Floating with { Size = 42, Outline = 8 }) { _vectorToMoveUp = new System.Numerics.Vector2(0, 24) };
    private readonly Label _amount = new("", Look.BadgeText with { Size = 19 }) { FitsWidth = true };

    /// <summary>As often as it had been made before the tap; none while nothing is on its way.</summary>
    private int? _madeBefore;
    /// <summary>
    /// Set by ShowGain when the ingredients have arrived, and cleared by the next tap that starts a
    /// craft.
    /// </summary>
    private bool _hasMoved;

    private protected bool IsReady { get; private set; }

    /// <summary>
    /// Looked up at each use, so it is null for a craft that belongs to no event.
    /// </summary>
    private Event? Owner => Craft is EventCraft craft ? GameManager.Backend.NewEvents.GetEventById(craft.GetEventId()) : null;

    public override void Setup()
    {
        // The first reward that isn't null stands for the recipe; others aren't shown.
        var reward = Craft?.GetReward().GetItems().Find(static item => item != null);
        SceneObject.Name = reward?.GetName() ?? "Nothing";
        // Both are needed: enough of everything is no use once the event is over.
        IsReady = Owner?.IsActive == true && Craft?.IsAbleToBeCrafted() == true;
        _product.Id = reward?.Graphic ?? "";
        _amount.Text = "x" + StringFormat.FormatCurrency(reward?.Amount ?? 0);
        var (isForGuild, isInGuild) = (Craft is EventCraft { IsToGuildInventory: true }, GameManager.Backend.Guilds.IsInGuild);
        // Without a reward there is no text. A reward for the guild tells whether the player has a
        // guild in place of an owned amount.
        _owned.Text = reward == null ? ""
            : isForGuild ? GameManager.Language.Get(isInGuild ? "EVENT_CRAFT_FOR_GUILD" : "EVENT_CRAFT_GUILDS_ONLY")
            : GameManager.Language.Get("CRAFT_SLOT_OWNED", StringFormat.FormatCurrency(reward.GetOwnedAmount()));
        _owned.Color = isForGuild ? isInGuild ? Look.Gold : Look.Bad : Owned;
        _craftButton.UpdateText(GameManager.Language.Get("CRAFT_BUTTON"), true);
        _craftButton.UpdateColor(IsReady ? ButtonColor.Green : ButtonColor.Grey);
        _craftButton.OverrideSound = IsReady ? AudioManagerBehaviour.PlayCraft : null;
        RefreshRequiredItems();
        var limit = Craft?.GetLimit() ?? 0;
        // A limit of 0 or less means none. Above 0 there must be a craft, since a missing one
        // gives 0.
        _limit.Text = limit <= 0 ? GameManager.Language.Get("UNLIMITED") : GameManager.Language.Get("LIMIT", $"{Craft!.GetCraftCount()}/{limit}");
        _limit.Color = Craft?.IsLimitReached() == true ? Look.Bad : SKColors.White;
        // Covers the case in which the ingredients arrived before the count went up.
        TellWhatIsMade();
    }

    public override void OnClick()
    {
        if (Craft is EventCraft craft && Owner?.IsActiveOrTold() == true)
        {
            if (craft.WhyNot() is { } reason)
            {
                // Lacking ingredients are first told by the craft itself. The general alert
                // follows when it has nothing to tell, and comes at once for other reasons.
                if (reason != EventCraft.LacksIngredients || !craft.TellWhatIsMissing())
                    AlertManager.Show(reason, craft.GetLimit());
            }
            else
            {
                (_madeBefore, _hasMoved) = (craft.GetCraftCount(), false);
                // The count is noted before this call, so an answer that comes quickly is still
                // compared with the old number.
                base.OnClick();
            }
        }
    }

    protected abstract void RefreshRequiredItems();

    private protected SceneObject CreateGain() => _gain.Create("Gain").Size(200, 48);

    /// <summary>What goes in has reached what comes out. That is there when the server has agreed, too.</summary>
    private protected void ShowGain()
    {
        _hasMoved = true;
        TellWhatIsMade();
    }

    private void TellWhatIsMade()
    {
        // With 3 made before the tap, ShowGain finds 3 and nothing happens; the Setup that finds 4
        // then shows the gain.
        if (!IsRunning || !_hasMoved || _madeBefore is not { } before || Craft == null || Craft.GetCraftCount() <= before)
            return;
        // Forgotten at once, or each later Setup would show the same gain again.
        _madeBefore = null;
        _hop.Play(0.2f);
        // Takes the amount from the badge, so "x5" becomes "+5". Setup has to write the badge
        // first.
        _gain.Set("+" + _amount.Text.TrimStart('x'), false, TextIcon.Unknown);
    }

    private protected SceneObject CreateAmount() =>
        new SceneObject("Amount", new Panel(Look.GreenBadge with { Corners = 15 }) { CatchesPointer = false }, new Row { FitsContent = true, Padding = new Padding(10, 0), CrossAlign = Align.Stretch })
        {
            new SceneObject("Text", _amount),
        }.Size(0, 30);

    /// <summary>As many parts as there are ingredients; those of a longer recipe are kept for the next.</summary>
    private protected static void Spread<T>(List<T> parts, List<Item?> items, Func<T> make, Action<T, Item> show)
        where T : Component
    {
        // Parts are added and never removed. After a recipe of three, one of two leaves the third
        // part inactive.
        while (parts.Count < items.Count)
            parts.Add(make());
        foreach (var (index, part) in parts.Index())
        {
            // An item that is null hides its part but keeps its place in the row.
            part.SceneObject.SetActive(index < items.Count && items[index] != null);
            if (index < items.Count && items[index] is { } item)
                show(part, item);
        }
    }
}
