namespace TarvelLogic;

/// <summary>All creatures, grouped by the eon in which they live. Which of them are found is noted in the player's record.</summary>
public sealed class Species
{
    private readonly Dictionary<int, Specie> _species = [];
    private readonly Dictionary<AgeType, List<Specie>> _speciesByAgeType = [];

    /// <summary>Every income asks for it, so it is summed up once until another one is found.</summary>
    private Dictionary<CurrencyType, float>? _cachedModifier;

    public bool IsInitialized { get; private set; }

    public void Initialize(GameSave save)
    {
        _species.Clear();
        _speciesByAgeType.Clear();
        foreach (var specie in save.Species ?? [])
        {
            if (specie is not { Id: > 0, BelongAge: not AgeType.Unknown })
            {
                Log.Error($"The species {specie?.Id} {specie?.Name} is left out: it needs an Id above 0 and a BelongAge.");
                continue;
            }

            _species[specie.Id] = specie;
            if (!_speciesByAgeType.TryGetValue(specie.BelongAge, out var neighbours))
                _speciesByAgeType[specie.BelongAge] = neighbours = [];
            neighbours.Add(specie);
        }

        ClearCachedMod();
        IsInitialized = true;
    }

    public Specie? GetById(int id) => _species.GetValueOrDefault(id);

    /// <summary>In the order of their definition.</summary>
    public List<Specie> GetSpeciesFromAge(AgeType age) => [.. _speciesByAgeType.GetValueOrDefault(age) ?? []];

    public List<Specie> GetSave() => [.. _species.Values];

    public int GetCurrentlyUnlocked() => GameManager.PlayerOrNone?.UnlockedSpecies?.Count ?? 0;

    public int GetTotalSpeciesCount() => _species.Count;

    public float GetCurrentUnlockProgress() => _species.Count == 0 ? 0 : (float)GetCurrentlyUnlocked() / _species.Count;

    public void ClearCachedMod() => _cachedModifier = null;

    /// <summary>The share that all found species together add to an income of this currency.</summary>
    public float GetSumOfModifiersForCurrencyType(CurrencyType type) => (_cachedModifier ??= SumUp()).GetValueOrDefault(type);

    private Dictionary<CurrencyType, float> SumUp()
    {
        var sums = new Dictionary<CurrencyType, float>();
        foreach (var specie in _species.Values)
        {
            if (specie.IsUnlocked())
                sums[specie.CurrencyTypeModifier] = sums.GetValueOrDefault(specie.CurrencyTypeModifier) + specie.Modifier;
        }

        // Whom no currency belongs to raises none.
        sums.Remove(CurrencyType.Unknown);
        return sums;
    }
}
