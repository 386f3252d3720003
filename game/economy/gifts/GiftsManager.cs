namespace TarvelLogic;

/// <summary>Decides when which gift comes. One waits at a time, as long as it takes; the next comes a while after its claim.</summary>
public sealed class GiftsManager
{
    private const int FirstFamily = 1;
    private const double ObjectsForGifts = 100;

    private readonly Dictionary<int, Gift> _allgifts = [];
    private double _lastGiftTimestamp = -1;
    private Gift? _waiting;

    /// <summary>A gift that was on its way is forgotten, or after a reload none would ever come again.</summary>
    public void Initialize(GameSave save)
    {
        if (_lastGiftTimestamp < 0)
            _lastGiftTimestamp = Timer.Timestamp();
        _waiting = null;
        _allgifts.Clear();
        foreach (var gift in save.GiftTemplates ?? [])
            _allgifts[gift.Id] = gift;
    }

    /// <summary>Once a second.</summary>
    public void Update()
    {
        var now = Timer.Timestamp();
        if (_waiting != null || Math.Abs(now - _lastGiftTimestamp) < GameManager.Config.TimeBetweenGifts)
            return;
        if (!GameManager.StoryLine.IsBaseStoryCompleted || !(GameManager.IncomeObjects.GetById(FirstFamily)?.Amount >= ObjectsForGifts))
            return;
        _lastGiftTimestamp = now;
        TryToRedeemGift();
    }

    /// <summary>Sends any of the gifts on its way.</summary>
    public void TryToRedeemGift()
    {
        if (_allgifts.Count == 0)
        {
            Log.Warning("GIFTS MANAGER: No gifts to redeem");
            return;
        }

        var gift = _allgifts.Values.ElementAt(Luck.Dice.Next(_allgifts.Count)).Wrap();
        gift.SetOnClaim(() =>
        {
            _lastGiftTimestamp = Timer.Timestamp();
            if (_waiting == gift)
                _waiting = null;
        });
        _waiting = gift;
        EventManager.OnDisplayGift.Invoke(gift);
    }
}
