/*
 * Shows a gift in its stages. The first two samples start a game and redeem a gift through
 * GameManager.Gifts, so they differ in what follows and in how long they wait; the others open the
 * popup directly with a gift made by Wrap.
 */
namespace Tarvello;

/// <summary>Gifts on their way, waiting, and open.</summary>
internal static class GiftSamples
{
    [Sample("gift flying in", After = 2)]
    public static SceneObject Flying() => SampleGame.Create(SampleRuns.Typical, static _ => GameManager.Gifts.TryToRedeemGift());

    [Sample("gift waiting", After = 4.5)]
    public static SceneObject Waiting() => SampleGame.Create(SampleRuns.Typical, static _ =>
    {
        GameManager.Gifts.TryToRedeemGift();
        EventManager.OnDisplayAppReview.Invoke();
    });

    [Sample("gift", After = 2)]
    public static SceneObject Open() => SampleGame.Show(PopAbleType.Gift, SampleRuns.Typical, static () => Wrap(new() { [3] = 2, [116] = 1 }, seconds: 1800));

    [Sample("gift of one thing", After = 2)]
    public static SceneObject OneThing() => SampleGame.Show(PopAbleType.Gift, static () =>
    {
        SampleRuns.Typical();
        SampleRuns.LogIn();
    }, static () => Wrap(new() { [4] = 1 }, seconds: 0));

    [Sample("gift full", After = 2)]
    public static SceneObject Full() => SampleGame.Show(PopAbleType.Gift, SampleRuns.Full, static () => Wrap(new() { [3] = 123_456, [116] = 1e100, [24] = 12, [34] = 1e6 }, seconds: 1_000_000));

    /// <summary>
    /// The seconds decide two things: 1800 offers income for half an hour and sets
    /// IsContainingBasicCurrency, while 0 clears that flag and leaves the items alone.
    /// </summary>
    private static Gift Wrap(Dictionary<int, double> items, int seconds) => new()
    {
        IsAvailableX5 = true, OfferedItems = new Reward { ItemIdsAmount = items }, IsContainingBasicCurrency = seconds > 0, SecondsOfIncomeToAdd = seconds,
    };
}
