/*
 * Small helpers for angles, distances, comparisons within a tolerance, shuffling and sorting; they
 * share no state.
 */
using System.Numerics;
using Engine;

namespace OrrisKit;

public static class OrrisMath
{
    /// <summary>Direction of a point as seen from the origin, in degrees.</summary>
    public static float GetAngleBeetwenPoints(float x, float y) => MathF.Atan2(y, x) * (180 / MathF.PI);

    public static float GetDistanceBetweenPoints(float a, float b) => MathF.Abs(b - a);

    public static bool AlmostEquals(this float nr, float number, float precision) => MathF.Abs(nr - number) <= precision;

    public static bool AlmostEquals(this double nr, double number, double precision) => Math.Abs(nr - number) <= precision;

    /// <summary>
    /// Each axis is compared alone, so points further apart than precision can still pass when they
    /// differ on several axes.
    /// </summary>
    public static bool AlmostEquals(this Vector3 nr, Vector3 number, float precision) =>
        nr.X.AlmostEquals(number.X, precision) && nr.Y.AlmostEquals(number.Y, precision) && nr.Z.AlmostEquals(number.Z, precision);

    /// <summary>Puts the list itself into a random order.</summary>
    public static void Shuffle<T>(this IList<T> list)
    {
        for (var i = 0; i < list.Count; i++)
        {
            // Draws only from i onwards, i included. Places before i are settled, and drawing from
            // the whole list would make some orders likelier than others.
            var other = Luck.Dice.Next(i, list.Count);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }

    /// <summary>
    /// Sorts a new list by character code, so 'B' comes before 'a'.
    /// </summary>
    public static List<char> SortAlphabetic(IEnumerable<char> list) => [.. list.Order()];
}
