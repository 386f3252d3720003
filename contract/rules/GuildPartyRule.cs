using TarvelLogic;

namespace Tarvello.Contract;

/// <summary>What is worth how much at a guild's party, for how long it rests, and when one can begin.</summary>
public static class GuildPartyRule
{
    /// <summary>Of the day: what begins later would not end before midnight.</summary>
    public const int SecondsTooLate = 3600;

    /// <summary>Single precision: games have always counted so, and both sides must come to the same number.</summary>
    public static double Points(GuildPartyIngredientModel ingredient, double amount, bool isBoosted) =>
        Math.Floor(Math.Round(amount) * (float)ingredient.PointsPerItem * (isBoosted ? 2 : 1));

    /// <summary>When the item can be thrown in again by whoever wrote the line.</summary>
    public static double EndOfRest(GuildPartyIngredientModel ingredient, GuildPartyLogLineModel line) => line.Ts + (line.A * ingredient.CooldownPerItem);

    /// <param name="lines">All that the player has thrown in today.</param>
    public static double Left(GuildPartyIngredientModel ingredient, IEnumerable<GuildPartyLogLineModel> lines) =>
        Math.Max(0, ingredient.PossibleAmountToInsert - lines.Where(line => line.I == ingredient.ItemId).Sum(static line => line.A));

    public static bool IsTimeToOpen(double now) => OnceADay.BeginOf(now) + OnceADay.Day - now > SecondsTooLate;
}
