using SkiaSharp;

/// <summary>How one of the four mines looks. Its pictures lie in content/art, its colours are for what code draws.</summary>
public sealed class MineConfig
{
    /// <summary>A translation key.</summary>
    public string MineNameLanguageDictionaryKey { get; set; } = "";

    public string ElementGraphics { get; set; } = "";

    /// <summary>Slabs of ground, each as good as the others.</summary>
    public List<string> RegularSlots { get; set; } = [];

    public string SmallStone { get; set; } = "";
    public string MediumStone { get; set; } = "";
    public string LargeStone { get; set; } = "";

    /// <summary>Stones with one, two and three crystals.</summary>
    public List<string> SmallElements { get; set; } = [];
    public List<string> MediumElements { get; set; } = [];
    public List<string> HugeElements { get; set; } = [];

    public string DownstairsSlot { get; set; } = "";

    /// <summary>The cave, and the pit that runs on below all slabs.</summary>
    public string WindowBackground { get; set; } = "";
    public string WindowGraphics { get; set; } = "";

    public string Lantern { get; set; } = "";

    /// <summary>A group of them, as it grows out of a ledge.</summary>
    public string Crystals { get; set; } = "";

    public string BackgroundColor { get; set; } = "#000000";
    public string BorderColor { get; set; } = "#000000";
    public string WallColor { get; set; } = "#000000";
    public string GroundColor { get; set; } = "#000000";
    public string RockColor { get; set; } = "#000000";
    public string CrystalColor { get; set; } = "#000000";
    public string ShineColor { get; set; } = "#000000";

    public string GetBasicGround() => RegularSlots.Count == 0 ? "" : RegularSlots[Luck.Dice.Next(RegularSlots.Count)];

    /// <param name="stoneTypeId">1 to 3 are stones; anything else stands for nothing.</param>
    /// <param name="numberOfElements">Crystals that still stand on it.</param>
    public string GetObjectSprite(int stoneTypeId, int numberOfElements)
    {
        var (empty, full) = stoneTypeId switch
        {
            1 => (SmallStone, SmallElements),
            2 => (MediumStone, MediumElements),
            3 => (LargeStone, HugeElements),
            _ => ("", []),
        };
        return numberOfElements > 0 && numberOfElements <= full.Count ? full[numberOfElements - 1] : empty;
    }

    public string GetDownstairsSlot() => DownstairsSlot;

    public string GetElementSprite() => ElementGraphics;

    public string GetMineNameKey() => MineNameLanguageDictionaryKey;

    public SKColor GetBackgroundColor() => SKColor.Parse(BackgroundColor);
}
