using SkiaSharp;

namespace Tarvello;

/// <summary>A painted thing in its own size. Its foot, or its middle when it floats, lies in the middle of the rectangle.</summary>
internal sealed class PaintedThing : Graphic
{
    private static readonly Dictionary<string, Dictionary<string, Entry>> Sets = [];

    private string _id = "";

    /// <summary>Its path in content/art, such as "things/mine/ladder"; empty shows nothing.</summary>
    public string Id
    {
        get => _id;
        set => Set(ref _id, value);
    }

    /// <summary>Where it lies around its foot or middle.</summary>
    public static SKRect PlaceOf(string id)
    {
        var slash = id.LastIndexOf('/');
        if (slash < 0)
            return SKRect.Empty;
        if (!Sets.TryGetValue(id[..slash], out var things))
            Sets[id[..slash]] = things = Read(id[..slash]);
        return things.TryGetValue(id[(slash + 1)..], out var thing) ? SKRect.Create(-thing.X, -thing.Y, thing.Width, thing.Height) : SKRect.Empty;
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_id.Length == 0)
            return;
        var place = PlaceOf(_id);
        place.Offset(bounds.MidX, bounds.MidY);
        painter.Picture(PictureStore.Current.Get(_id, Math.Max(place.Width, place.Height) * painter.Scale), place);
    }

    private static Dictionary<string, Entry> Read(string set) =>
        Newtonsoft.Json.JsonConvert.DeserializeObject<List<Entry>>(File.ReadAllText(ContentFolder.File($"art/{set}/things.json")))!
            .ToDictionary(static thing => thing.Name);

    private sealed record Entry(string Name, float Width, float Height, float X, float Y);
}
