using SkiaSharp;

namespace Tarvello;

/// <summary>Over the world: how many blessings hold now, and what they add to the income of Watts.</summary>
public sealed class BlessModifierBehaviour : Component
{
    internal readonly Label _blessCountText = new("", Look.Small with { Size = 19, Align = TextAlign.Center, Color = SKColors.White });

    private readonly SceneObject _sign;
    private readonly LayoutElement _room = new() { IgnoresLayout = true };
    private uint _blessCount;

    private BlessModifierBehaviour() => _sign = new SceneObject("Blessings", new Panel(Look.Plaque), new Button(static () => Screens.Open(PopAbleType.FriendsListPanel)))
    {
        BlessVisualBehaviour.Create().Size(82, 82).At(Anchor.Top, 0, 8),
        Look.Icon("bless", 46, "Hands").At(Anchor.Top, 0, -10),
        new SceneObject("Count", _blessCountText).FillBottom(24, 6, 4, 4),
    }.Fill().Hidden();

    public static SceneObject Create()
    {
        var sign = new BlessModifierBehaviour();
        return new SceneObject("Blessings", sign, sign._room) { sign._sign }.Size(MarksColumn.Width, 92);
    }

    public void Refresh()
    {
        var friends = GameManager.Backend.Friends;
        _blessCount = friends.GetBlessingsCount();
        _sign.SetActive(_blessCount != 0);
        _room.IgnoresLayout = _blessCount == 0;
        _blessCountText.Text = GameManager.Language.Get("BLESS_MODIFIER", _blessCount, StringFormatter.FormatToPercents(friends.GetTotalPowderModificator()), IconStringGetter.GetIcon(TextIcon.Bless));
    }

    protected override void OnEnable() => Listen(EventManager.OnUserRefreshed, Refresh);
}
