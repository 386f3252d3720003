/*
 * Turns a TextIcon or a currency into the tag that a text replaces with a small picture. GetIcon
 * asks IndexOf for the place in the sheet and formats it into the tag; TextIcons later reads that
 * number back as an index into its list of pictures. The two orders must agree: Clock gives 5,
 * where the list holds "clock". The ranges in IndexOf subtract 2 from the enum's value, so members
 * moved inside them shift their pictures too.
 */
namespace Tarvello;

/// <summary>Writes the tags by which texts show small pictures.</summary>
public static class IconStringGetter
{
    /// <summary>
    /// The sheet's name must stay equal to TextIcons.Sheet, since a number from another sheet is
    /// looked up among the emojis.
    /// </summary>
    public const string TEXT_ICON_FORMAT = "<sprite=\"text_icons\" index={0}>";

    /// <summary>Empty for what has no picture.</summary>
    public static string GetIcon(TextIcon icon) => IndexOf(icon) is { } index ? string.Format(null, TEXT_ICON_FORMAT, index) : "";

    /// <summary>
    /// A currency without a case gives an empty string, so callers can append the result without a
    /// check.
    /// </summary>
    public static string GetCurrencyIcon(CurrencyType type) => type switch
    {
        CurrencyType.Basic => GetIcon(TextIcon.Jule),
        CurrencyType.Watts => GetIcon(TextIcon.Watt),
        CurrencyType.Premium => GetIcon(TextIcon.Premium),
        _ => "",
    };

    /// <summary>Place in the sheet of <see cref="TextIcons"/>.</summary>
    private static int? IndexOf(TextIcon icon) => icon switch
    {
        TextIcon.Jule => 0,
        TextIcon.Watt => 1,
        TextIcon.Premium => 2,
        TextIcon.Video => 3,
        TextIcon.Experience => 4,
        TextIcon.Clock => 5,
        >= TextIcon.CheckEmpty and <= TextIcon.VideoTicket => (int)icon - 2,
        TextIcon.EventSpinToken => 13,
        TextIcon.EventSpinFlower => 14,
        TextIcon.EventDarkCardToken => 15,
        TextIcon.EventDarkCardCollectableMaterial => 16,
        TextIcon.EventCraftBlacksmithToken => 17,
        TextIcon.EventCraftBlacksmithCollectableMineral => 18,
        TextIcon.EventCraftBlacksmithCollectableEssence => 19,
        TextIcon.EventCraftBlacksmithCollectableOre => 20,
        TextIcon.EventAlchemistToken => 21,
        TextIcon.EventAlchemistCollectableEssence => 22,
        TextIcon.EventFlappyCollectable => 23,
        TextIcon.EventFlappyToken => 24,
        TextIcon.EventAlchemistCollectableRoot => 25,
        TextIcon.EventAlchemistCollectableHerb => 26,
        TextIcon.EventAlchemistCollectableFlower => 27,
        >= TextIcon.EventEasterEggToken and <= TextIcon.EventIndepedenceSilverBar => (int)icon - 2,
        TextIcon.EventHalloweenGuildCoin => 52,
        TextIcon.EventHalloweenCoin => 53,
        TextIcon.EventHalloweenCookie => 54,
        TextIcon.EventHalloweenClay => 55,
        _ => null,
    };
}
