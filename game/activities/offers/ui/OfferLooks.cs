/*
 * Registers two scene templates for each distinct template number among the authored offers: the
 * offer's load and its badge. Where offers share a number, the first one gives the headline.
 */
namespace Tarvello;

/// <summary>What an offer comes with, by its template's number: its headline and its balloons.</summary>
internal static class OfferLooks
{
    private static readonly string[] Balloons = ["balloons", "balloons of evening", "balloons of spring"];

    public static void Register(SpecialOffersConfiguration authored)
    {
        foreach (var (index, offer) in (authored.SpecialOffers ?? []).DistinctBy(static offer => offer.TemplateGraphicId).Index())
        {
            // The balloons go round: index 0 gives (0 + 2) % 3 = 2, the spring ones, index 1 gives
            // 0 and index 2 gives 1.
            Screens.Templates[$"templates/specialoffers/{offer.TemplateGraphicId}"] = () => SpecialOfferTemplateBehaviour.Create(offer.HeaderTag, Balloons[(index + 2) % Balloons.Length]);
            Screens.Templates[$"templates/specialoffericons/{offer.TemplateGraphicId}"] = SpecialOfferBadgeTemplateBehaviour.Create;
        }
    }
}
