/*
 * Shows gifts and app review prompts in a pool of slots that grows on demand. Each event takes the
 * first slot that is not displayed, sets it up and then shows it; a slot is free again once it
 * stops being displayed.
 */
namespace Tarvello;

/// <summary>The air over the world, in which gifts fly.</summary>
public sealed class GiftsPanelBehaviour : Component
{
    private const int MAX_SPAWNED_SLOTS = 20;

    private readonly Dictionary<int, GiftBehaviour> _giftBehaviours = [];
    private readonly CanvasGroup _all = new();

    public static SceneObject Create()
    {
        var panel = new GiftsPanelBehaviour();
        return new SceneObject("Flying Gifts", new Canvas(), panel._all, panel).Fill();
    }

    public GiftBehaviour GetSlot(int index)
    {
        // A slot is made on its first request and kept under its index, so later calls reuse it.
        if (_giftBehaviours.TryGetValue(index, out var slot))
            return slot;
        var made = GiftBehaviour.Create(index);
        SceneObject.Add(made);
        return _giftBehaviours[index] = made.Get<GiftBehaviour>()!;
    }

    public GiftBehaviour? GetFreeSlot()
    {
        for (var i = 0; i < MAX_SPAWNED_SLOTS; i++)
        {
            // Indexes 0 to 19 are tried in order; with all 20 displayed the caller gets null and
            // drops its gift.
            if (GetSlot(i) is { IsDisplayed: false } free)
                return free;
        }

        Log.Error("Couldn't get slot for the gift!");
        return null;
    }

    public void DisplayGift(Gift gift)
    {
        if (GetFreeSlot() is not { } slot)
            return;
        slot.Setup(gift);
        slot.Show();
    }

    public void DisplayAppReview()
    {
        if (GetFreeSlot() is not { } slot)
            return;
        slot.SetupAsAppReview();
        slot.Show();
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnDisplayGift, DisplayGift);
        Listen(EventManager.OnDisplayAppReview, DisplayAppReview);
        // Slots are visible only while no game scene is set.
        Listen(GameMaster.Events.OnGameSceneChanged, scene => _all.Enable(scene == null));
    }
}
