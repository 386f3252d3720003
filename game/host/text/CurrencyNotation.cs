namespace TarvelLogic;

/// <summary>How large amounts are written: 12.3k or 1.2e4.</summary>
public enum CurrencyNotation
{
    Metric = 0,
    Scientific = 1,
}
