namespace Tarvello;

/// <summary>Buys in the store, one purchase at a time.</summary>
public sealed class PurchasePorcessing;
