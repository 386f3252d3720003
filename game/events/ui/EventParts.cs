/*
 * Maps the part names in event definitions to the templates that build them, for top bars and
 * contents alike. The shop bars are built from functions that pick item ids out of the event's
 * config, so the matching config section must be filled in.
 */
namespace Tarvello;

/// <summary>The parts that events can be made of, by the names that their authors use.</summary>
internal static class EventParts
{
    private static readonly int Gems = 3;

    private static readonly Dictionary<string, Template> All = new()
    {
        ["spin"] = SpinEventShopTopBar.Create,
        ["cards"] = ShopTopBar.Of(static config => [config.CardsConfig!.ActionItem!.TemplateId, config.CardsConfig.ResetBoardPrice!.TemplateId]),
        ["minigame"] = ShopTopBar.Of(static config => [Gems, config.MiniGameConfig!.TokenId, config.MiniGameConfig.TryPrice!.TemplateId]),
        ["wheel"] = SpinEventContent.Create,
        ["archery"] = ArcherySpinContent.Create,
        ["cards board"] = CardGameEventContent.Create,
        ["market"] = EventShopContent.Create,
        ["workshop"] = CraftEventContent.Create,
        ["guild workshop"] = GuildCraftEventContent.Create,
        ["flyer"] = FlappyEventContent.Create,
        ["runner"] = MiniGameContentBehaviour.Create,
        ["double star"] = DoubleStarContent.Create,
    };

    /// <summary>
    /// An empty name doesn't exist here, yet Get accepts it and returns null for "no part"; an
    /// unknown name makes Get throw.
    /// </summary>
    public static bool Exists(string name) => All.ContainsKey(name);

    /// <summary>None where an event has no such part.</summary>
    public static Template? Get(string name) => name.Length == 0
        ? null
        : All.GetValueOrDefault(name) ?? throw new InvalidDataException($"An event names the part '{name}', which {nameof(EventParts)} doesn't know.");
}
