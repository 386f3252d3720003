namespace Tarvello.Tests;

/// <summary>What the light of a big bang throws out follows from the run that has just ended.</summary>
public sealed class ThrownTests
{
    private const string Island = "things/bigbang/island-";

    public static TheoryData<AgeType> Eons => [.. Enumerable.Range((int)AgeType.Archean, AgeType.Count - AgeType.Archean).Select(static eon => (AgeType)eon)];

    /// <summary>Nobody flies whom the player has never seen: no later eon, no research that he hasn't done, no family that he doesn't own.</summary>
    [Theory]
    [MemberData(nameof(Eons))]
    public void NobodyFliesWhoWasNotThere(AgeType eon)
    {
        foreach (var life in new[] { WorldLife.Empty, WorldLife.Young, WorldLife.Full })
        {
            var thrown = Thrown.OutOf(eon, life, 3000);
            foreach (var picture in thrown.SelectMany(static one => one.Pictures))
            {
                Assert.True(PictureStore.Current.Has(picture), picture);
                var parts = picture.Split('/');
                var world = parts[0] == "worlds" ? parts[1] : picture[Island.Length..];
                Assert.True(EonCast.All.Single(cast => cast.World == world).Eon <= eon, $"{picture} flies out of {eon}");
                if (parts[0] == "worlds")
                    Assert.Contains(PaintedWorlds.ThingsOf(world), thing => thing.Picture == parts[2] && life.CountOf(thing) > 0);
            }

            // Before there was life on land there is none in the picture: the hero is a drop of sea.
            var hero = thrown.Single(static one => one.Spot == ThrownSpot.Hero || one.Spot == ThrownSpot.SeaHero);
            Assert.Equal(eon <= AgeType.Sylur, hero.Sea != null);
            if (hero.Sea == null)
                Assert.Equal(Island + PaintedWorlds.NameOf(eon), Assert.Single(hero.Pictures));
        }
    }

    [Fact]
    public void EverybodyInTheCastLivesInHisWorld()
    {
        foreach (var cast in EonCast.All)
        {
            var living = PaintedWorlds.ThingsOf(cast.World).Select(static thing => thing.Picture).ToHashSet();
            Assert.Empty(cast.Holding.Concat(cast.Swimming).Concat(cast.Flying).Concat(cast.Near).Except(living).Select(name => $"{cast.World}: {name}"));
        }

        Assert.Equal(AgeType.Count - AgeType.Archean, EonCast.All.Count);
    }
}
