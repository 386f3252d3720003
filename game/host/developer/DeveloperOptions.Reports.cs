/*
 * Builds two text reports on what makes up the income of each currency, one split by family and
 * one by item modifier. TestModifiers and TestModifiers2 write them to the log. No result is kept
 * here: each call asks the managers behind GameManager anew. The helpers at the end pick the
 * skill, soul or guild effect that goes with a currency, or read a factor that starts from 1.
 */
using System.Text;

namespace Tarvello;

public sealed partial class DeveloperOptions
{
    /// <summary>Where each income comes from, family by family.</summary>
    internal static string DescribeIncomeModifiers()
    {
        var text = new StringBuilder();
        foreach (var currency in Enum.GetValues<CurrencyType>())
        {
            text.AppendLine($"!------------{currency}------------!");
            foreach (var family in Enum.GetValues<Family>())
            {
                text.AppendLine($">  {family}");
                // This sum isn't asked for by family, so the same line repeats under each family
                // of a currency.
                text.AppendLine($"       Species: {GameManager.Species.GetSumOfModifiersForCurrencyType(currency)}");
                text.AppendLine($"       Items: {GameManager.Items.GetIncomeModifier(currency, family)}");
                text.AppendLine($"       ItemsGlobal: {GameManager.Items.GetIncomeModifier(currency, Family.Unknown)}");
                // Skills and blessings come as factors, so 1 is taken off to print what they add:
                // a factor of 1.25 reads 0.25, and an untouched one reads 0.
                text.AppendLine($"       Skills: {FactorOfSkills(currency) - 1}");
                text.AppendLine($"       Soul of the god: {GameManager.Backend.SoulOfTheGod.GetPlayersSoulEffectValue(SoulEffectOf(currency))}");
                text.AppendLine($"       Extra Experience Value: {(currency == CurrencyType.Basic ? GameManager.Player.GetExtraExperienceBoostValue() : 0)}");
                text.AppendLine($"       Bless: {(currency == CurrencyType.Basic ? 0 : FactorOfBlessings() - 1)}");
                // A player without a guild gets 0 through the null fallback.
                text.AppendLine($"       GuildSkills: {GameManager.Backend.Guilds.MyGuild?.GetTotalSkillValue(GuildSkillOf(currency)) ?? 0}");
                text.AppendLine($"   <{family}");
                text.AppendLine("   ----");
            }

            text.AppendLine("!------------------------!").AppendLine();
        }

        return text.ToString();
    }

    /// <summary>What the player's things add.</summary>
    internal static string DescribeItemModifiers()
    {
        var text = new StringBuilder();
        foreach (var currency in Enum.GetValues<CurrencyType>())
        {
            text.AppendLine($">------------{currency}------------!");
            // All modifiers are walked again for each currency and filtered, which groups the
            // report by currency.
            GameManager.Items.ForEachMod((modifier, amount) =>
            {
                // The product is rounded to two places with halves going to the even digit: a
                // value of 0.125 held once prints 0.12.
                if (modifier.CurrencyType == currency)
                    text.AppendLine($"       -Mod: ${modifier.Id}: amount: {amount}, mod: ${Math.Round(modifier.Value * amount, 2, MidpointRounding.ToEven)}, familyTarget: ${modifier.FamilyTarget}");
            });
            text.AppendLine($"<------------{currency}------------!");
        }

        return text.ToString();
    }

    private static double FactorOfSkills(CurrencyType currency)
    {
        // The manager changes the value by reference, so it starts at 1, which leaves a product as
        // it is.
        var value = 1.0;
        GameManager.Skills.AddModifier(ref value, currency switch
        {
            CurrencyType.Basic => SkillType.JulesModifier,
            CurrencyType.Watts => SkillType.WattsModifier,
            _ => SkillType.Unknown,
        });
        return value;
    }

    /// <summary>
    /// Takes no currency: the report itself prints 0 for Basic instead of calling this.
    /// </summary>
    private static double FactorOfBlessings()
    {
        var value = 1.0;
        GameManager.Backend.Friends.AddBlessingsPowderModifier(ref value);
        return value;
    }

    /// <summary>
    /// Basic goes with the energy effect and Watts with the powder one. GuildSkillOf pairs them the
    /// same way, so a new currency needs an arm in both, or it falls to Unknown.
    /// </summary>
    private static SoulOfTheGodEnhanceType SoulEffectOf(CurrencyType currency) => currency switch
    {
        CurrencyType.Basic => SoulOfTheGodEnhanceType.EnergyIncome,
        CurrencyType.Watts => SoulOfTheGodEnhanceType.PowderIncome,
        _ => SoulOfTheGodEnhanceType.Unknown,
    };

    private static GuildSkillType GuildSkillOf(CurrencyType currency) => currency switch
    {
        CurrencyType.Basic => GuildSkillType.EnergyIncome,
        CurrencyType.Watts => GuildSkillType.PowderIncome,
        _ => GuildSkillType.Unknown,
    };
}
