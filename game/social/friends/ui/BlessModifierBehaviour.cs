namespace Tarvello;

/// <summary>What the blessings of friends add to the income of Watts, as long as they hold.</summary>
internal sealed class BlessModifierBehaviour : PendantLine
{
    internal readonly Label _blessCountText = new("", Writing);

    public static SceneObject Create()
    {
        var line = new BlessModifierBehaviour();
        return line.Create("Blessings", "bless", line._blessCountText);
    }

    public void Refresh()
    {
        var friends = GameManager.Backend.Friends;
        IsThere = friends.GetBlessingsCount() != 0;
        _blessCountText.Text = "+" + StringFormatter.FormatToPercents(friends.GetTotalPowderModificator());
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnUserRefreshed, Refresh);
        Listen(EventManager.OnGameStarted, Refresh);
    }
}
