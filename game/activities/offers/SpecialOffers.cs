/*
 * Keeps the characters' offers by id, and in lists by type from which one is drawn at random.
 * Initialize fills both from a save, UpdateModels brings the table of ids in line with a list of
 * models, and GetSave returns that table's offers.
 */
namespace TarvelLogic;

/// <summary>The offers of the characters.</summary>
public sealed class SpecialOffers
{
    private readonly Dictionary<int, NpcOffer> _specialOffers = [];
    private readonly Dictionary<SpecialOfferType, List<NpcOffer>> _specialOffersByType = [];

    public void Initialize(GameSave save)
    {
        try
        {
            foreach (var offer in save.SpecialOffers ?? [])
            {
                _specialOffers[offer.Id] = offer;
                if (!_specialOffersByType.TryGetValue(offer.Type, out var alike))
                    _specialOffersByType[offer.Type] = alike = [];
                // A save may be installed again and again.
                alike.RemoveAll(one => one.Id == offer.Id);
                alike.Add(offer);
            }
        }
        catch (Exception exception)
        {
            Log.Error("Can't load save for special offers" + exception);
        }
    }

    public void UpdateModels(List<NpcOffer>? models)
    {
        // Null is treated as an empty list, so the clean-up below then removes all offers from the
        // table of ids.
        models ??= [];
        foreach (var model in models)
        {
            if (_specialOffers.TryGetValue(model.Id, out var known))
                known.UpdateModel(model);
            else
                _specialOffers[model.Id] = model;
        }

        // The ids are copied into an array first, since the table is changed while they are walked
        // through.
        foreach (var id in _specialOffers.Keys.Except(models.Select(static model => model.Id)).ToArray())
            _specialOffers.Remove(id);
    }

    public List<NpcOffer> GetSave() => [.. _specialOffers.Values];

    /// <summary>
    /// Null when the type has no list or when none of its offers can be made now.
    /// </summary>
    public NpcOffer? DrawSpecialOfferOfType(SpecialOfferType type) =>
        _specialOffersByType.GetValueOrDefault(type)?.FindAll(static offer => offer.IsAbleToBeOffered()) is { Count: > 0 } candidates
            ? candidates[Luck.Dice.Next(candidates.Count)]
            : null;

    internal NpcOffer? GetByProduct(string productId) => _specialOffers.Values.FirstOrDefault(offer => offer.StoreProductId == productId);
}
