/*
 * Describes the server calls for the mine and for crafting, enhancing and resetting, one Request
 * each, with its route and whatever else differs from the base class. HellMineBackend sends the
 * first four and passes the outcome to its callbacks. MineFeature listens by route for digging,
 * going down and potions, so what those answers bring is booked there and not through onFinish.
 */
namespace TarvelLogic;

public sealed class HellMineGoDownRequest(int slotId, double catalystDropChance, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    /// <summary>
    /// Must stay equal to the text MineFeature listens for, or the descent no longer counts towards
    /// the tasks.
    /// </summary>
    public override string Route() => "/users/hellMineGoDown/";

    public override Params GetParams() => new() { ["slotId"] = Text(slotId), ["catalystDropModifier"] = Text(catalystDropChance) };
}

public sealed class HellMinePerformActionRequest(int slotId, double catalystSkillModifier, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    public override string Route() => "/users/hellMineAction/";

    public override Params GetParams() => new() { ["slotId"] = Text(slotId), ["catalystDropModifier"] = Text(catalystSkillModifier) };
}

/// <summary>
/// The only request here that leaves Keeping to the base class. HellMine sends it without blocking
/// input when a mine has ended.
/// </summary>
public sealed class HellMineRefreshRequest(Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "/users/hellMineRefresh/";
}

public sealed class HellMineUseStaminaPotionRequest(Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    public override Method GetMethod() => Method.Post;

    public override bool IsSaveRequired() => true;

    public override string Route() => "/users/useStaminaPotion/";
}

public sealed class CraftEnhanceStoneRequest(int stoneId, int amount, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    public override Method GetMethod() => Method.Post;

    public override bool IsSaveRequired() => true;

    public override string Route() => "/users/enhance/craft";

    public override Params GetParams() => new() { ["stoneId"] = Text(stoneId), ["amount"] = Text(amount) };
}

public sealed class EnhanceSoulOfGodRequest(int stoneId, int boosterId, int enhanceSkillBooster, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    public override Method GetMethod() => Method.Post;

    public override bool IsSaveRequired() => true;

    public override string Route() => "/users/enhance/enhance";

    public override Params GetParams() => new()
    {
        ["stoneId"] = Text(stoneId),
        ["boosterId"] = Text(boosterId),
        ["enhanceSkillBooster"] = Text(enhanceSkillBooster),
    };
}

/// <summary>
/// Names neither parameters nor a method, so both come from the base class.
/// </summary>
public sealed class SoulOfTheGodResetRequest(Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    public override string Route() => "/users/enhance/reset/";
}
