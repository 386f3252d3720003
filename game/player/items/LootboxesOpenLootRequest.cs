/*
 * Asks the server by POST to open an amount of one lootbox, with id and amount sent as text.
 */
namespace TarvelLogic;

public sealed class LootboxesOpenLootRequest(int lootboxId, double amount, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    public override Method GetMethod() => Method.Post;

    public override string Route() => "/users/loots/open/";

    public override Params GetParams() => new() { ["lootboxId"] = Text(lootboxId), ["amount"] = Text(amount) };
}
