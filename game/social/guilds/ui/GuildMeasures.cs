namespace Tarvello;

/// <summary>
/// Where things lie on a guild's page, counted from its upper edge. What stands on the grass takes the room that the buttons below leave
/// it, and the emblem grows with it.
/// </summary>
/// <param name="Height">Of the page.</param>
/// <param name="Below">From the fire's foot down.</param>
/// <param name="LargestCamp">Beside a visitor's fire there are no doors, so that it may be larger.</param>
/// <param name="Words">Height of what the guild says about itself.</param>
internal readonly record struct GuildMeasures(float Height, float Below, float LargestCamp, float Words)
{
    public const float RibbonHeight = 82;

    private const float UsualEmblem = 272;

    /// <summary>Where the fire burns.</summary>
    public float Foot => Height - Below;

    /// <summary>Its width.</summary>
    public float Emblem => Math.Clamp(UsualEmblem + ((Foot - 700) * 0.29f), 190, 330);

    public float EmblemMiddle => 165 + ((Emblem - UsualEmblem) * 0.75f);

    public float Ribbon => 290 + ((Emblem - UsualEmblem) * 1.29f);

    /// <summary>How much larger the trees are than on the smallest pages of a member.</summary>
    public float Trees => Emblem / UsualEmblem;

    /// <summary>Middle of the guild's level.</summary>
    public float Level => Ribbon + RibbonHeight + Words + 31;

    /// <summary>Where the grass begins.</summary>
    public float Meadow => Level + 30;

    public float Camp => Math.Clamp((Foot - Level - 16) / 240, 0.6f, LargestCamp);
}
