namespace TarvelloLogic;

public sealed class SoulOfTheGodEnhanceResultModel
{
    public const int Success = 1;

    /// <summary>1 is a success, any other number but 0 a failure.</summary>
    public int Result { get; set; }

    public string? AlertMessage { get; set; }
}

public sealed class SoulOfTheGodCraftResultModel
{
    public bool Result { get; set; }

    public string? AlertMessage { get; set; }

    /// <summary>A translation key.</summary>
    public string? AlertTag { get; set; }
}
