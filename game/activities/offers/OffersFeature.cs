/*
 * Plugs the offers into the game as one feature: it lists their popups, their scene part and the
 * hanging badge. Load passes the authored offers to OfferLooks and SpecialOffersManager, while
 * Take hands a save to SpecialOffers, which keeps the characters' offers.
 */
namespace Tarvello;

/// <summary>Offers that come and go: those of the characters, and the timed ones.</summary>
internal sealed class OffersFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups =>
    [
        new(PopAbleType.FlashSalePopup, SpecialOfferPanelBehaviour.Create),
        new(PopAbleType.SpecialOffer, SpecialOfferBehaviour.Create),
    ];

    public override IEnumerable<TemplateToLoad> Parts => [new(SpecialOffersPanelBehaviour.Create, 0)];

    public override IEnumerable<Template> Marks => [SpecialOfferBadgeBehaviour.Create];

    public override void Load(ScriptableObjectConfigsManager authored)
    {
        OfferLooks.Register(authored.InApps);
        GameManager.SpecialOffersManager.Refresh(authored.InApps);
    }

    public override void Take(GameSave content) => GameManager.SpecialOffers.Initialize(content);
}
