using SkiaSharp;

namespace Engine;

public enum TextAlign
{
    Left,
    Center,
    Right,
}

public enum TextPlace
{
    Top,
    Middle,
    Bottom,
}

/// <summary>How a whole text looks; markup inside the text changes parts of it.</summary>
public sealed record TextStyle
{
    public static readonly TextStyle Default = new();

    /// <summary>Family name; empty is the game's own typeface.</summary>
    public string Font { get; init; } = "";

    public float Size { get; init; } = 24;

    public int Weight { get; init; } = 800;

    public bool IsItalic { get; init; }

    public SKColor Color { get; init; } = SKColors.White;

    /// <summary>Width of the dark rim around the letters.</summary>
    public float Outline { get; init; }

    public SKColor OutlineColor { get; init; } = new(0x1E, 0x12, 0x3C);

    /// <summary>How far the soft shadow falls; 0 draws none.</summary>
    public float Shadow { get; init; }

    public SKColor ShadowColor { get; init; } = new(0, 0, 0, 0x66);

    public TextAlign Align { get; init; }

    public TextPlace Place { get; init; } = TextPlace.Middle;

    /// <summary>Off: markup characters are only text. Always off for what other players wrote.</summary>
    public bool HasMarkup { get; init; } = true;

    public bool Wraps { get; init; } = true;

    /// <summary>More lines than this end in an ellipsis; 0 allows any number.</summary>
    public int MaxLines { get; init; }

    /// <summary>When the text does not fit its rectangle, the type shrinks down to this size; 0 never shrinks.</summary>
    public float SmallestSize { get; init; }

    public float LineHeight { get; init; } = 1;

    public float LetterSpacing { get; init; }

    /// <summary>An inline picture's edge as a multiple of the type's size.</summary>
    public float PictureSize { get; init; } = 1.25f;

    /// <summary>Shown in place of every character, as password fields do.</summary>
    public char Replacement { get; init; }
}
