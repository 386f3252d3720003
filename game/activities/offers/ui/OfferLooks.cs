namespace Tarvello;

/// <summary>What an offer comes with, by its template's number: its headline and its balloons.</summary>
internal static class OfferLooks
{
    private static readonly string[] Balloons = ["balloons", "balloons of evening", "balloons of spring"];

    private static readonly (int Id, string Header)[] All =
    [
        (25, "SPECIAL_OFFER_PARTY"), (37, "SPECIAL_OFFER_SOUL"), (38, "SPECIAL_OFFER_MINE"), (46, "SPECIAL_OFFER_TICKETS"),
        (101, "SPECIAL_OFFER_EGG"), (102, "SPECIAL_OFFER_PICNIC"), (103, "SPECIAL_OFFER_SUMMER"), (104, "SPECIAL_OFFER_HURRY"),
        (105, "SPECIAL_OFFER_BANG"), (106, "SPECIAL_OFFER_MUSEUM"),
    ];

    public static void Register()
    {
        foreach (var (index, (id, header)) in All.Index())
        {
            Screens.Templates[$"templates/specialoffers/{id}"] = () => SpecialOfferTemplateBehaviour.Create(header, Balloons[(index + 2) % Balloons.Length]);
            Screens.Templates[$"templates/specialoffericons/{id}"] = SpecialOfferBadgeTemplateBehaviour.Create;
        }
    }
}
