using SkiaSharp;

namespace Tarvello;

/// <summary>The strip above a window in which one is looked at by one's own creature, and the part of him that rises above it.</summary>
/// <param name="width">Of the window.</param>
internal sealed class HeroStrip(float width) : Component
{
    private const float Border = 2;

    /// <summary>So far he rises above the window, and so far he covers its edge.</summary>
    private const float AboveEdge = 40;
    private const float BelowEdge = 3;

    private readonly SceneObject _head = new SceneObject("Head").FillTop(AboveEdge + BelowEdge, -AboveEdge, Border, Border);

    /// <summary>Whatever else is to be shown there takes his place.</summary>
    public SceneObject View { get; } = new SceneObject("View", new Mask { Corners = Corners.Top(28) });

    /// <summary>Behind the window's words, and before its edge.</summary>
    public void MoveInto(SceneObject window)
    {
        window.Add(View.FillTop(Look.ViewHeight, Border, Border, Border));
        View.MakeFirstSibling();
        window.Add(_head);
        window.Add(this);
    }

    public void Clear()
    {
        View.DestroyChildren();
        _head.DestroyChildren();
        LookAtPlayer(null);
    }

    /// <summary>Before there is a player it is the best known of all.</summary>
    public void Show()
    {
        Clear();
        var (eon, life) = GameManager.PlayerOrNone == null ? (AgeType.Jura, WorldLife.Full) : (GameManager.Ages.CurrentAge(), WorldLife.OfPlayer);
        var (hero, strip) = (EonHero.Of(eon, life), new SKSize(width - (2 * Border), Look.ViewHeight));
        View.Add(new SceneObject("World", hero.InStrip(eon, life, strip)).Fill());
        if (hero.StandsOut)
            _head.Add(new SceneObject(hero.Picture, hero.AboveStrip(eon, life, strip, AboveEdge + Border, BelowEdge - Border)).Fill());
        LookAtPlayer(hero);
    }

    protected override void OnDisable() => LookAtPlayer(null);

    /// <summary>There is only one of him: while he stands here, he is missing in the world behind.</summary>
    private static void LookAtPlayer(EonHero? hero) => WorldView.Current?.Away = hero;
}
