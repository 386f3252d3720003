namespace Tarvello;

/// <summary>A way out of the main screen that a feature puts into the menu's cabinet.</summary>
/// <param name="Order">From left to right, the upper shelf first. Leave room for others.</param>
internal sealed record MenuPlace(int Order, string Name, string Tag, string Picture, Action OnClick)
{
    /// <summary>Its badges stand on the place, too.</summary>
    public PopAbleType? Screen { get; init; }

    /// <summary>For a place that leads to no screen.</summary>
    public Func<BadgeBehaviour>? Badge { get; init; }

    /// <summary>The usual place: it opens a screen for a player whom the server knows.</summary>
    public static MenuPlace To(PopAbleType screen, int order, string name, string tag, string picture, Func<object?>? parameter = null) =>
        new(order, name, tag, picture, () => BottomMenuBehaviour.Visit(screen, parameter)) { Screen = screen };

    public IEnumerable<BadgeBehaviour> Badges() => Badge == null ? MenuButton.BadgesOf(Screen) : [Badge()];
}
