using System.Numerics;

namespace Tarvello.Tests;

public sealed class EonHeroTests
{
    private const float Width = 580;
    private const float Height = 170;

    /// <summary>So far he may rise above the strip.</summary>
    private const float Above = 42;

    /// <summary>Whoever moves, enlarges or renames a hero in his world must not behead him above every question.</summary>
    [Fact]
    public void EveryHeroKeepsHisHead()
    {
        for (var eon = AgeType.Archean; eon < AgeType.Count; eon++)
        {
            var hero = EonHero.Of(eon, WorldLife.Full);
            var thing = Array.Find(PaintedWorlds.ThingsOf(PaintedWorlds.NameOf(eon)), thing => thing.Picture == hero.Picture);
            Assert.True(thing != null, $"{eon}: its world has no hero '{hero.Picture}'.");
            // Pictures of swimmers have light and water around them.
            if (!hero.StandsOut)
                continue;
            var pose = WorldMotion.At(thing, 0, 3, Screen.DesignSize.X);
            var size = new Vector2(thing.Width, thing.Height) * Vector2.Abs(pose.Scale) * hero.Scale;
            var at = (new Vector2(Width, Height) / 2) + ((pose.Place - new Vector2(hero.X, hero.Y)) * hero.Scale);
            var top = at.Y - (thing.IsStanding ? size.Y : size.Y / 2);
            Assert.True(top >= -Above && at.X - (size.X / 2) > 0 && at.X + (size.X / 2) < Width, $"{eon}: {hero.Picture} begins at {top}, and lies around {at.X}.");
        }
    }

    [Fact]
    public void BeforeHeHasComeOneSeesTheSky() => Assert.Equal(("cell", "", "fisher"), (Of(AgeType.Archean), Of(AgeType.Jura), Of(AgeType.Trias)));

    private static string Of(AgeType eon) => EonHero.Of(eon, WorldLife.Young).Picture;
}
