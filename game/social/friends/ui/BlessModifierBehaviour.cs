/*
 * Shows the number of valid blessings and their share of income in a line that is there only while
 * at least one holds. Refresh takes the count from Friends, keeps it for the help text and for
 * comparison, and passes the news on to the light. It runs on the events of the user and of the
 * game's start, and from OnUpdate once the count has changed.
 */
namespace Tarvello;

/// <summary>How many blessings of friends hold, and what they add to the income of Watts. Their light shines behind it.</summary>
internal sealed class BlessModifierBehaviour : PendantLine
{
    private const float LightSize = 56;

    internal readonly Label _blessCountText = new("", Writing);

    private readonly BlessVisualBehaviour _light = new();
    private uint _blessCount;
    private Pace _everySecond = new(1);

    public override float Width => 122;

    internal override Help? Told => new("bless", GameManager.Language.Get("BOOSTS_BLESSINGS", _blessCount),
        GameManager.Language.Get("CURRENT_MODIFIER_INFO", IconStringGetter.GetCurrencyIcon(CurrencyType.Watts), StringFormatter.FormatToPercents(GameManager.Backend.Friends.GetTotalPowderModificator())));

    public static SceneObject Create()
    {
        var line = new BlessModifierBehaviour();
        var made = line.Create("Blessings", "bless", line._blessCountText);
        var light = line._light.Create().Size(LightSize, LightSize).At(Anchor.Left, 14 - (LightSize / 2));
        made.Find("Line")!.Add(light);
        // Siblings are drawn in order, so the light has to come first to lie behind the icon and
        // the words.
        light.MakeFirstSibling();
        return made;
    }

    public void Refresh()
    {
        var friends = GameManager.Backend.Friends;
        _blessCount = friends.GetBlessingsCount();
        IsThere = _blessCount != 0;
        _blessCountText.Text = $"<color=#FFD36B>{_blessCount}</color>  +{StringFormatter.FormatToPercents(friends.GetTotalPowderModificator())}";
        _light.UpdateEffect();
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnUserRefreshed, Refresh);
        Listen(EventManager.OnGameStarted, Refresh);
    }

    /// <summary>They end one by one, whether the server has something to say or not.</summary>
    protected override void OnUpdate()
    {
        // Asked only while the line is there: the first blessing comes with an event, not by
        // waiting. Friends itself keeps a count for up to five seconds, so an ended blessing may
        // still be shown for about that long.
        if (IsThere && _everySecond.IsDue() && GameManager.Backend.Friends.GetBlessingsCount() != _blessCount)
            Refresh();
    }
}
