namespace TarvelLogic;

/// <summary>Three items that lie on each other. The names are short because everybody listens to them.</summary>
public sealed class GuildEmblemModel
{
    /// <summary>Ground.</summary>
    public int B { get; set; }

    /// <summary>Symbol.</summary>
    public int S { get; set; }

    /// <summary>Frame.</summary>
    public int F { get; set; }
}
