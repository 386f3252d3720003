namespace Tarvello.Benchmarks;

/// <summary>
/// Something that the greediest player finds whenever he comes: a shop, the store, a free package. A new one is a class and an entry
/// in <see cref="CreateAll"/>.
/// </summary>
internal interface IOffering
{
    static IOffering[] CreateAll() => [new Treasures(), new Stalls()];

    /// <summary>Takes what is free and buys what brings him further. Boosts and packages in his inventory are used right after.</summary>
    /// <returns>Gems' worth of what trophies are made of, which must not stay in the inventory: the player makes trophies of it.</returns>
    double Visit();
}
