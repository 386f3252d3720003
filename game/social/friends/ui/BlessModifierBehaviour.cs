namespace Tarvello;

/// <summary>What the blessings of friends add to the income of Watts, as long as they hold.</summary>
internal sealed class BlessModifierBehaviour : PendantLine
{
    private const float GlowSize = 46;
    private const int SecondsToLook = 60;

    internal readonly Label _blessCountText = new("", Writing);

    private readonly BlessVisualBehaviour _glow = new();
    private int _lastLook;

    public static SceneObject Create()
    {
        var line = new BlessModifierBehaviour();
        var made = line.Create("Blessings", "bless", line._blessCountText);
        var glow = line._glow.Create().Size(GlowSize, GlowSize).At(Anchor.Left, 14 - (GlowSize / 2));
        made.Find("Line")!.Add(glow);
        glow.MakeFirstSibling();
        return made;
    }

    public void Refresh()
    {
        var friends = GameManager.Backend.Friends;
        IsThere = friends.GetBlessingsCount() != 0;
        _blessCountText.Text = "+" + StringFormatter.FormatToPercents(friends.GetTotalPowderModificator());
    }

    /// <summary>Blessings end by themselves.</summary>
    protected override void OnUpdate()
    {
        var look = (int)(Time.UnscaledNow / SecondsToLook);
        if (look == _lastLook)
            return;
        _lastLook = look;
        Refresh();
        _glow.UpdateEffect();
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnUserRefreshed, Refresh);
        Listen(EventManager.OnGameStarted, Refresh);
    }
}
