using SkiaSharp;

namespace Tarvello;

/// <summary>Over the world: how many blessings hold now, and what they add to the income of Watts.</summary>
public sealed class BlessModifierBehaviour : Component
{
    internal readonly Label _blessCountText = new("", Look.Heading with { Size = 22, Align = TextAlign.Center, MaxLines = 2, SmallestSize = 19.8f, Outline = 4 });

    private readonly SceneObject _sign;
    private readonly LayoutElement _room = new() { IgnoresLayout = true };
    private uint _blessCount;

    private BlessModifierBehaviour() => _sign = new SceneObject("Blessings", new Panel(Look.Plaque), new Button(static () => Screens.Open(PopAbleType.FriendsListPanel)))
    {
        BlessVisualBehaviour.Create().Size(96, 96).At(Anchor.Center),
        new SceneObject("Count", _blessCountText).Fill(3, 6, 3, 6),
    }.Fill().Hidden();

    public static SceneObject Create()
    {
        var sign = new BlessModifierBehaviour();
        return new SceneObject("Blessings", sign, sign._room) { sign._sign }.Size(MarksColumn.Width, 78);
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
