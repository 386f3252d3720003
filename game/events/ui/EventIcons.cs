namespace Tarvello;

/// <summary>Small pictures of items inside texts.</summary>
internal static class EventIcons
{
    extension(Item item)
    {
        /// <summary>Also for items that have no glyph of their own: they show their picture.</summary>
        public string TextPicture => item.GetIcon() is { Length: > 0 } icon ? icon : $"<sprite name=\"{item.Graphic}\">";
    }
}
