namespace Tarvello;

internal sealed class CraftsFeature : Feature
{
    public CraftsFeature() => OpenCalls.OnAnswer("/users/enhance/craft", Book);

    public override IEnumerable<PopupToLoad> Popups => [new(PopAbleType.Crafts, CraftsPanel.Create)];

    public override void Take(GameSave content) => GameManager.Crafts.Initialize(content);

    public override void Tick(double now) => GameManager.Crafts.Update();

    /// <summary>The server has made its part. What this device gives and gets for it is saved in the same moment, also when the game was started anew meanwhile.</summary>
    private static void Book(RequestResponse reply, OpenCall call)
    {
        if (reply.GetData<SoulOfTheGodCraftResultModel>() is { Result: true } && call.Whole("amount") is > 0 and var amount)
            GameManager.Crafts.FindByMainReward(call.Whole("stoneId"))?.Book((uint)amount);
    }
}
