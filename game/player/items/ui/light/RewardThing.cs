using SkiaSharp;

namespace Tarvello;

/// <summary>The thing itself. Those that come most often turn while they grow, and their facets flash.</summary>
internal sealed class RewardThing : Graphic
{
    private const int Columns = 6;
    private const string SheetOfTurn = "-turn";

    /// <summary>The thing at rest, beside it the sheet of its turn, with the number of its pictures and how often they pass before the thing rests.</summary>
    private static readonly Dictionary<string, (string Picture, int Count, int Times)> Turns = new()
    {
        ["gems"] = ("things/rewards/gem", 12, 3), ["jules"] = ("things/rewards/bolt", 16, 1),
        ["watts"] = ("things/rewards/watts", 16, 1), ["experience"] = ("things/rewards/experience", 12, 2),
    };

    private string _id = "";
    private int _picture;

    public string Id
    {
        get => _id;
        set => Set(ref _id, value);
    }

    /// <summary>From 0 to 1, when it rests.</summary>
    public float Turn
    {
        set => Set(ref _picture, PictureAt(_id, value));
    }

    /// <summary>For who shows it among other things.</summary>
    public static void Draw(Painter painter, string id, float turn, SKRect place) => Draw(painter, id, PictureAt(id, turn), place);

    /// <summary>Has its pictures read before they are needed.</summary>
    public static void Prepare(Item item, float size)
    {
        _ = PictureStore.Current.PreloadAsync([AtRest(item.Graphic)], size * Screen.PixelScale);
        if (Turns.TryGetValue(item.Graphic, out var turn))
            _ = PictureStore.Current.PreloadAsync([turn.Picture + SheetOfTurn], SizeOfSheet(turn.Count));
    }

    /// <summary>The light that its colours stand out from: gold behind what is cold, blue behind what is warm, violet behind what is rose.</summary>
    public static RewardGlow.Hue LightOf(Item item)
    {
        if (item.IsToOpen || PictureStore.Current.Get(item.Graphic, 32) is not { } picture)
            return RewardGlow.Hue.Gold;
        using var small = new SKBitmap(16, 16);
        using (var canvas = new SKCanvas(small))
            canvas.DrawImage(picture, new SKRect(0, 0, 16, 16), Sampling.Small);
        var (x, y) = (0f, 0f);
        foreach (var color in small.Pixels)
        {
            color.ToHsv(out var hue, out var saturation, out var value);
            var (sin, cos) = MathF.SinCos(hue * MathF.PI / 180);
            var weight = saturation * value * color.Alpha;
            (x, y) = (x + (cos * weight), y + (sin * weight));
        }

        return (MathF.Atan2(y, x) * 180 / MathF.PI) switch
        {
            >= 12 and < 70 => RewardGlow.Hue.Blue,
            >= -80 and < 12 => RewardGlow.Hue.Violet,
            _ => RewardGlow.Hue.Gold,
        };
    }

    protected override void Draw(Painter painter, SKRect bounds) => Draw(painter, _id, _picture, bounds);

    private static string AtRest(string id) => Turns.TryGetValue(id, out var turn) ? turn.Picture : PictureStore.Current.PlainOf(id);

    private static int PictureAt(string id, float turned) => Turns.TryGetValue(id, out var turn) ? (int)(turned * turn.Count * turn.Times) % turn.Count : 0;

    private static void Draw(Painter painter, string id, int number, SKRect bounds)
    {
        if (id.Length == 0)
            return;
        if (number == 0 || !Turns.TryGetValue(id, out var turn) || PictureStore.Current.Get(turn.Picture + SheetOfTurn, SizeOfSheet(turn.Count)) is not { } sheet)
        {
            painter.Picture(PictureStore.Current.Get(AtRest(id), Math.Max(bounds.Width, bounds.Height) * painter.Scale), bounds);
            return;
        }

        var edge = sheet.Width / (float)Columns;
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(255 * painter.Opacity)) };
        painter.Canvas.DrawImage(sheet, SKRect.Create(number % Columns * edge, number / Columns * edge, edge, edge), bounds, Sampling.Smooth, paint);
    }

    private static float SizeOfSheet(int count) => Columns * 400f;
}
