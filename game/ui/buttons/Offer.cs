namespace Tarvello;

/// <summary>
/// What a button says that a tap on it will do. A hasty finger taps on without looking: whatever has come under it, or has changed its
/// meaning since its first tap, takes no tap until the finger has rested, if it is about gems or tickets.
/// </summary>
/// <param name="Place">By name, for a list shows its next thing in the same row.</param>
/// <param name="IsDear">Costs gems or a ticket.</param>
internal readonly record struct Offer(string? Place, string? Words, string? Price, bool IsDear)
{
    public static Offer Of(TarvelloButton button) => new(button.SceneObject.Path, button.CurrentText, button.CurrentPrice,
        button.CostsGems || button.CurrentIcon is TextIcon.VideoTicket or TextIcon.SpeedTicket);

    /// <summary>
    /// What costs only Jules may be had again and again, though its words and price change each time. But whoever has just paid gems for one
    /// thing hasn't asked for the next.
    /// </summary>
    /// <param name="first">What the finger's first tap met; none when that was no such button.</param>
    public bool MayFollow(Offer first) =>
        first.Place != Place ? !IsDear && (!first.IsDear || string.IsNullOrEmpty(Price)) : (!IsDear && !first.IsDear) || (Words == first.Words && !IsDearerThan(first));

    private bool IsDearerThan(Offer first)
    {
        var (now, then) = (Amount(Price), Amount(first.Price));
        return now.Length != then.Length ? now.Length > then.Length : string.CompareOrdinal(now, then) > 0;
    }

    /// <summary>Before it may stand how much the player has.</summary>
    private static string Amount(string? price) => price?[(price.LastIndexOf('/') + 1)..] ?? "";
}
