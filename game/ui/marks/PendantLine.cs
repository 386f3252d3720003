namespace Tarvello;

/// <summary>A line of the pendant at the left of the world, in which stands what works for the player without him.</summary>
internal abstract class PendantLine : Component
{
    public const float Height = 24;

    public static readonly TextStyle Writing = Look.Heading with { Size = 18, SmallestSize = 13, Align = TextAlign.Center };

    /// <summary>The pendant grows for a long text.</summary>
    public virtual float Width => 90;

    private readonly SceneObject _line = new SceneObject("Line").Fill().Hidden();

    /// <summary>Has something to show.</summary>
    public bool IsThere
    {
        get => _line.IsActiveSelf;
        protected set => _line.ChangeActive(value);
    }

    /// <summary>What it says, in full, for whoever taps the pendant; nothing for what doesn't help him.</summary>
    internal virtual Help? Told => null;

    /// <summary>A sign and a text. The pendant gives it its place.</summary>
    protected SceneObject Create(string name, string picture, Label text)
    {
        _line.Add(Tarvello.Look.Icon(picture, 20).At(Anchor.Left, 4));
        _line.Add(new SceneObject("Text", text).Fill(23, 0, 0, 0));
        return new SceneObject(name, this) { _line };
    }

    /// <param name="SecondsLeft">None where it doesn't end as a whole.</param>
    internal sealed record Help(string Picture, string Name, string Gain, Func<int>? SecondsLeft = null);
}
