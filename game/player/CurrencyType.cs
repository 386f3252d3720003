namespace TarvelLogic;

public enum CurrencyType
{
    Unknown = 1,

    /// <summary>Jules, which the player knows as energy.</summary>
    Basic = 2,

    /// <summary>Shown as powder.</summary>
    Watts = 3,

    /// <summary>Shown as gems.</summary>
    Premium = 4,
}
