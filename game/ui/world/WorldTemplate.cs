namespace Tarvello;

/// <summary>Builds the world of an eon.</summary>
internal static class WorldTemplate
{
    /// <summary>The world behind everything, with what the player has brought to life.</summary>
    public static SceneObject Create(AgeType eon) =>
        new SceneObject("World", new Canvas { OverridesSorting = true, Order = -1000 }, new WorldCamera(), new CameraBehaviour())
        {
            new SceneObject("Scene", new WorldView(PaintedWorlds.NameOf(eon), WorldLife.OfPlayer, isAlive: true)).Fill(),
        }.Fill();

    /// <summary>The same world as a part of a screen, with everything that can live in it unless told otherwise.</summary>
    public static SceneObject CreateScenery(AgeType eon, WorldLife? life = null) =>
        new SceneObject("Scenery", new WorldView(PaintedWorlds.NameOf(eon), life ?? WorldLife.Full, isAlive: false)).Fill();
}
