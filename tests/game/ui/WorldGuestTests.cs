/*
 * Asks WorldGuest.Create for a guest in each eon's painted world, at one height for the sea and
 * another for the land, where null means that nobody can come.
 */
using System.Numerics;

namespace Tarvello.Tests;

public sealed class WorldGuestTests
{
    [Fact]
    public void SomebodyCanComeToEverySeaAndSinceThereAreInsectsToTheLand()
    {
        for (var eon = AgeType.Archean; eon < AgeType.Count; eon++)
        {
            Assert.True(CanCome(eon, 900), $"Nobody comes to the sea of {eon}.");
            // Before Sylur the land isn't asked at all.
            Assert.True(eon < AgeType.Sylur || CanCome(eon, 400), $"Nobody comes to the land of {eon}.");
        }
    }

    private static bool CanCome(AgeType eon, float height)
    {
        var world = PaintedWorlds.NameOf(eon);
        return WorldGuest.Create(world, PaintedWorlds.ThingsOf(world), new Vector2(0, height), 500, 0) != null;
    }
}
