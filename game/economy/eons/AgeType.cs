namespace TarvelLogic;

/// <summary>The eons of a run in their order.</summary>
public enum AgeType
{
    Unknown = 0,
    Archean = 1,
    Proterozoik = 2,
    Kambr = 3,
    Ordowik = 4,
    Sylur = 5,
    Dewon = 6,
    Karbon = 7,
    Perm = 8,
    Trias = 9,
    Jura = 10,
    Kreda = 11,
    Paleogen = 12,
    Neogen = 13,
    QuaternaryPleistocene = 14,
    QuaternaryHolocene = 15,
    Count = 16,
}
