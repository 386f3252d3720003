/*
 * Ties items into the game's features. It offers the popup, the overlay parts, the character tab
 * and the badge as factories, and passes data on to the shared stores: Load gives the authored
 * templates to Items, Take fills loot tables and modifiers from a GameSave.
 */
namespace Tarvello;

/// <summary>What the player can own, what it changes, and from what it is drawn.</summary>
internal sealed class ItemsFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups => [new(PopAbleType.ItemPopup, ItemPopupBehaviour.Create)];

    public override IEnumerable<TemplateToLoad> Parts =>
    [
        new(RewardPopupBehaviour.Create, RewardPopupBehaviour.Depth), new(Sunrise.Create, Sunrise.Depth), new(FlightHome.Create, RewardPopupBehaviour.Depth + 100),
    ];

    public override IEnumerable<CharacterTab> CharacterTabs =>
        [new(CharacterPopupBehaviour.Tab.Inventory, "TAB_INVENTORY", "inventory", PopAbleType.Inventory, InventoryBehaviour.Create)];

    public override IEnumerable<(PopAbleType, Func<BadgeBehaviour>)> Badges => [(PopAbleType.Inventory, static () => new InventoryBadgeBehaviour())];

    public override void Load(ScriptableObjectConfigsManager authored) => GameManager.Items.Refresh(authored.Items);

    public override void Take(GameSave content)
    {
        GameManager.Loots.Initialize(content);
        // Also clears the sums in Items, which rest on the former modifiers.
        GameManager.Modifiers.Set(content);
    }
}
