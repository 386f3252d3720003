namespace TarvelLogic;

/// <summary>The offers of the characters.</summary>
public sealed class SpecialOffers
{
    public void Initialize(GameSave save) { }

    public void UpdateModels(List<NpcOffer>? models) { }

    public NpcOffer? DrawSpecialOfferOfType(SpecialOfferType type) => null;
}
