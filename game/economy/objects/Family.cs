namespace TarvelLogic;

/// <summary>The kinds of income objects; each number is the id of its object.</summary>
public enum Family
{
    Unknown = 0,
    Archeans = 1,
    Bacteria = 2,
    Animals = 3,
    Plants = 4,
    Fungus = 5,
    Protist = 6,
}

/// <summary>How many income objects one press buys.</summary>
public enum BuyingMode
{
    Single = 0,
    Ten = 1,
    Hundred = 2,
    Max = 3,
}
