namespace TarvelLogic;

/// <summary>One thing that a trophy or guild rune changes.</summary>
public sealed class Modifier
{
    public int Id { get; set; }

    /// <summary>Key of a text that gets the percentage.</summary>
    public string Name { get; set; } = "";

    /// <summary>0.05 is 5 %.</summary>
    public float Value { get; set; }

    public bool IsProdTime { get; set; }
    public bool IsCostModifier { get; set; }
    public bool IsDonationXpModifier { get; set; }
    public bool IsDonationTimeModifier { get; set; }
    public bool IsGiftTimeModifier { get; set; }
    public bool IsExperienceModiifer { get; set; }
    public bool IsExtraExperienceModiifer { get; set; }

    /// <summary>The currency whose income it raises.</summary>
    public CurrencyType CurrencyType { get; set; }

    /// <summary>The only family that it is for; <see cref="Family.Unknown"/> means all.</summary>
    public Family FamilyTarget { get; set; }

    public bool IsFamilyModifier() => FamilyTarget != Family.Unknown;

    public override string ToString() => Describe(Math.Round((double)Value * 100, 2, MidpointRounding.ToEven));

    public string ToString(double ownedAmount) => Describe(Math.Round((double)Value * 100 * ownedAmount, 2, MidpointRounding.ToEven));

    private string Describe(double percent) => GameManager.Language.Get(Name, percent);
}
