using System.Numerics;
using Engine;

namespace Tarvello;

/// <summary>The worlds of all eons side by side.</summary>
internal static class WorldsSample
{
    private const float Scale = 0.2f;

    [Sample("worlds")]
    public static SceneObject Create()
    {
        var all = new SceneObject("Worlds").Fill();
        foreach (var (index, eon) in WorldTemplate.Eons.Index())
        {
            var place = new SceneObject(eon) { WorldTemplate.CreateScenery(eon) }.Size(720, 1280)
                .At(Anchor.TopLeft, index % 5 * 720 * Scale, -(index / 5) * 1290 * Scale);
            place.Box.Scale = new Vector2(Scale);
            all.Add(place);
        }

        return all;
    }
}
