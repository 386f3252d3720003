/*
 * Offers each eon's world in two ways. The single samples start a whole sample game, bring it to
 * the wanted eon and show its main screen. The two overview samples start no game: they build only
 * the sceneries for a given stage of life and lay them out as a shrunken grid, five to a row.
 */
using System.Numerics;
using Engine;

namespace Tarvello;

/// <summary>The painted worlds: one main screen for each eon with all that lives in it, and all of them side by side.</summary>
internal static class WorldsSample
{
    private const float Scale = 0.2f;

    [Sample("world archean")]
    public static SceneObject Archean() => Show(AgeType.Archean);

    [Sample("world proterozoic")]
    public static SceneObject Proterozoic() => Show(AgeType.Proterozoik);

    [Sample("world cambrian")]
    public static SceneObject Cambrian() => Show(AgeType.Kambr);

    [Sample("world ordovician")]
    public static SceneObject Ordovician() => Show(AgeType.Ordowik);

    [Sample("world silurian")]
    public static SceneObject Silurian() => Show(AgeType.Sylur);

    [Sample("world devonian")]
    public static SceneObject Devonian() => Show(AgeType.Dewon);

    [Sample("world carboniferous")]
    public static SceneObject Carboniferous() => Show(AgeType.Karbon);

    [Sample("world permian")]
    public static SceneObject Permian() => Show(AgeType.Perm);

    [Sample("world triassic")]
    public static SceneObject Triassic() => Show(AgeType.Trias);

    [Sample("world jurassic")]
    public static SceneObject Jurassic() => Show(AgeType.Jura);

    [Sample("world cretaceous")]
    public static SceneObject Cretaceous() => Show(AgeType.Kreda);

    [Sample("world paleogene")]
    public static SceneObject Paleogene() => Show(AgeType.Paleogen);

    [Sample("world neogene")]
    public static SceneObject Neogene() => Show(AgeType.Neogen);

    [Sample("world pleistocene")]
    public static SceneObject Pleistocene() => Show(AgeType.QuaternaryPleistocene);

    [Sample("world holocene")]
    public static SceneObject Holocene() => Show(AgeType.QuaternaryHolocene);

    [Sample("worlds")]
    public static SceneObject Full() => Create(WorldLife.Full);

    [Sample("worlds young")]
    public static SceneObject Young() => Create(WorldLife.Young);

    /// <summary>
    /// The preparation runs before SampleGame reads the current age and builds the world from it,
    /// so the eon has to be reached here and not after opening.
    /// </summary>
    private static SceneObject Show(AgeType eon) => SampleGame.Show(prepare: () =>
    {
        SampleRuns.Reach(eon, level: 27);
        // Gives every income family the same amount, whatever reaching the eon has left in it.
        foreach (var family in GameManager.IncomeObjects.GetAll())
            family.Amount = 150;
    });

    private static SceneObject Create(WorldLife life)
    {
        var all = new SceneObject("Worlds").Fill();
        // Walks the enum by number, so the eons must stay consecutive, with Count directly behind
        // the last; a new eon then joins the grid by itself.
        for (var eon = AgeType.Archean; eon < AgeType.Count; eon++)
        {
            // Makes the grid position count from zero for an eon of value 1. Value 8 gives index
            // 7: column 2 and row 1, placed at x = 288 and y = -258.
            var index = (int)eon - 1;
            // The size is unscaled but the offsets are already scaled. Columns touch at steps of
            // 144, while rows step by 258 for a height of 256, which leaves a gap of 2.
            var place = new SceneObject(eon.ToString(), new Mask()) { WorldTemplate.CreateScenery(eon, life) }.Size(720, 1280)
                .At(Anchor.TopLeft, index % 5 * 720 * Scale, -(index / 5) * 1290 * Scale);
            // Shrinks the finished place as a whole, so the scenery inside is still laid out at
            // 720 by 1280.
            place.Box.Scale = new Vector2(Scale);
            all.Add(place);
        }

        return all;
    }
}
