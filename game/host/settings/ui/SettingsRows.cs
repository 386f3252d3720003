namespace Tarvello;

/// <summary>The lines of the settings screen, for every feature that has something to set.</summary>
internal static class SettingsRows
{
    public const float Height = 76;
    public const float Gap = 8;

    public static SceneObject Button(string name, string tag, Action onClick, float width = 190) =>
        new SceneObject(name, new ButtonLoader(tag, ButtonColor.Blue, onClick)).Size(width, 56);

    /// <summary>What is set on the left, and how on the right.</summary>
    public static SceneObject Line(string name, string picture, string tag, SceneObject control, Component? slot = null)
    {
        var line = new SceneObject(name, new Panel(Look.Card))
        {
            Look.Framed(new Picture(picture), 56).At(Anchor.Left, 10),
            Look.Translated(tag, Look.Body with { Size = 22, MaxLines = 2 }).Fill(82, 4, control.Box.Size.X + 32, 4),
            control.At(Anchor.Right, -16),
        }.Size(0, Height);
        if (slot != null)
            line.Add(slot);
        return line;
    }
}
