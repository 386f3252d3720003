using System.Numerics;

namespace Tarvello;

/// <summary>
/// Where the chambers of the badger's hill lie. Each row holds a week; the badger digs to and fro, so every other row runs backwards.
/// The chamber of today is wider, and its neighbours share the rest of the row.
/// </summary>
internal static class BadgersHill
{
    public const int InRow = 7;
    public const float Width = 720;
    public const float RowHeight = 176;

    /// <summary>Below the grass.</summary>
    private const float FirstRow = 140;
    private const float BelowLastRow = 180;

    private const float Chamber = 84;
    private const float Narrow = 76;
    private const float BesideToday = 80;

    public static Vector2 Today { get; } = new(192, 138);

    public static float HeightFor(int days) => FirstRow + ((Math.Max(1, (days + InRow - 1) / InRow) - 1) * RowHeight) + BelowLastRow;

    /// <param name="index">Of the day, from 0.</param>
    /// <param name="today">The same.</param>
    /// <returns>Its middle, from the upper left corner downwards, and its size.</returns>
    public static (Vector2 Middle, Vector2 Size) PlaceOf(int index, int today)
    {
        var row = index / InRow;
        var (column, wide) = (ColumnOf(index), today / InRow == row ? ColumnOf(today) : -1);
        var y = FirstRow + (row * RowHeight);
        if (wide < 0)
            return (new Vector2((Width / 2) + ((column - 3) * 99), y), new Vector2(Chamber));
        var left = (Width - (6 * BesideToday) - Today.X - 20) / 2;
        var x = left + (column * BesideToday) + (BesideToday / 2);
        return column == wide ? (new Vector2(left + (column * BesideToday) + ((Today.X + 20) / 2), y), Today)
            : (new Vector2(column < wide ? x : x + Today.X + 20 - BesideToday, y), new Vector2(Narrow));
    }

    private static int ColumnOf(int index) => index / InRow % 2 == 0 ? index % InRow : InRow - 1 - (index % InRow);
}
