namespace TarvelLogic;

/// <summary>All creatures, grouped by the age in which they live.</summary>
public sealed class Species
{
    private List<Specie> _species = [];

    public void Initialize(GameSave save) => _species = save.Species ?? [];

    public void UpdateModels(List<Specie>? models) => _species = models ?? _species;

    public Specie? GetById(int id) => _species.Find(specie => specie.Id == id);

    public List<Specie> GetSave() => [.. _species];

    public void ClearCachedMod() { }

    public float GetSumOfModifiersForCurrencyType(CurrencyType type) => 0;
}
