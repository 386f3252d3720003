using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>Something that goes into today's soup.</summary>
public sealed class GuildPartyIngredient(GuildPartyIngredientModel? model) : DataObject<GuildPartyIngredientModel>(model)
{
    private Item? _item;

    public int ItemId => Data.ItemId;

    public int TierId => Data.TierId;

    public float CooldownPerItem => Data.CooldownPerItem;

    public double PointsPerItem => Data.PointsPerItem;

    /// <summary>By one player in one party.</summary>
    public double PossibleAmountToInsert => Data.PossibleAmountToInsert;

    public Item? Item => _item ??= Item.Create(1, ItemId);

    /// <summary>What the player may still throw in of it.</summary>
    public double MaxToInsert => Math.Clamp(PossibleAmountToInsert - Party.GetSumOfInsertedAmount(ItemId), 0, PossibleAmountToInsert);

    private static GuildParty Party => GameManager.Backend.GuildParty;

    public double GetPointsForAmount(double amount, bool isBoosted) => GuildPartyRule.Points(Data, amount, isBoosted);

    /// <summary>Seconds until it can be thrown in again.</summary>
    public int GetCooldown() => GameManager.Backend.IsLoggedIn ? Party.GetCooldownLeftForIngredient(ItemId, this) : 0;

    public int GetTotalCooldownTime() => GameManager.Backend.IsLoggedIn ? Party.GetCooldownForInsertedIngredient(ItemId, this) : 0;

    public float GetCooldownProgress() => GetTotalCooldownTime() is > 0 and var total ? (float)GetCooldown() / total : 0;
}
