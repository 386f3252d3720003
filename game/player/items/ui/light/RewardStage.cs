using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The player's world with a small sun over the beach, in which the things that he gets are shown. It is as large as the window, and
/// its places are those of the painted world: in units from the window's upper left corner.
/// </summary>
internal sealed class RewardStage
{
    public const float ThingSize = 410;

    /// <summary>Of the light's middle, where the world is as large as it was painted.</summary>
    private const float LightY = 326;

    private const float RingRadius = 212;
    private const float RowY = 994;
    private const float SizeInRow = 52;
    private const float BetweenInRow = 84;
    private const int MostInRow = 5;

    /// <summary>Below it nothing of the light is hidden by the balances.</summary>
    private const float BarBottom = 116;

    private readonly SceneObject _world = new("World");
    private readonly SceneObject _before = new("Before the World");
    private readonly SceneObject _row = new("Next", new Row { Spacing = BetweenInRow - SizeInRow, Align = Align.Center, CrossAlign = Align.Center });
    private readonly SceneObject _button;
    private readonly CanvasGroup _life = new();
    private readonly Label _buttonText = new("", Look.ButtonText with { Size = 29 });
    private WorldPlace _place = new(360, 1);
    private bool _isBeachFree;

    public RewardStage(Action onTap, Action onButton)
    {
        _button = new SceneObject("Button", new Panel(Look.Green.Normal), new Button(onButton) { Look = Look.Green, TakesEveryTap = true }) { new SceneObject("Text", _buttonText).Fill(10, 2, 10, 6) };
        var (country, life) = (Dusk.CreateCountry("Dusk"), Dusk.CreateLife("Life"));
        country.Add(new Button(onTap) { PressedScale = 1, TakesEveryTap = true });
        life.Add(_life);
        Root = new SceneObject("Light", Group)
        {
            new SceneObject("Evening", Evening)
            {
                country,
                _world.Fill(),
                life,
            }.Fill(),
            _before.Fill(),
        }.Hidden();
    }

    public SceneObject Root { get; }

    public CanvasGroup Group { get; } = new();

    /// <summary>Falls while the first thing is born already.</summary>
    public CanvasGroup Evening { get; } = new() { Alpha = 0 };

    public WorldAtDusk Dusk { get; } = new();

    public RewardGlow Glow { get; } = new();

    public RewardRing Ring { get; } = new() { CatchesPointer = false };

    public RewardBurst Burst { get; } = new() { CatchesPointer = false };

    public RewardThing Thing { get; } = new() { CatchesPointer = false };

    public Label Name { get; } = new("", Look.Title with { Size = 54, Outline = 8, Shadow = 4, SmallestSize = 26 });

    /// <summary>What a thing says of itself.</summary>
    public Label Words { get; } =
        new("", Look.Body with { Size = 27, Color = SKColor.Parse("#FFF4C8"), Align = TextAlign.Center, Outline = 5, SmallestSize = 15, MaxLines = 2, Place = TextPlace.Top });

    public GoldenText Amount { get; } = new() { CatchesPointer = false };

    /// <summary>What one act brings along and takes with it: behind the thing, and before it.</summary>
    public SceneObject Behind { get; } = new SceneObject("Behind").Fill();

    public SceneObject Props { get; } = new SceneObject("Props").Fill();

    /// <summary>Larger where the world is.</summary>
    public float Scale => Math.Min(_place.Scale, 1.2f);

    public Vector2 LightPlace { get; private set; }

    /// <summary>Whoever lives there shines through the light instead of standing before it.</summary>
    public bool IsCrowded
    {
        set => _life.Alpha = value ? 0.14f : 1;
    }

    public bool HasButton => _button.IsActiveSelf;

    /// <summary>Builds everything where the window's size and the room at its top want it.</summary>
    /// <param name="isBeachFree">Something stands there.</param>
    public void Raise(bool isBeachFree)
    {
        _isBeachFree = isBeachFree;
        _place = WorldPlace.In(Screen.Size, Screen.FreeWidth);
        LightPlace = new Vector2(_place.Middle,
            Math.Max(_place.Down(LightY), (RootCanvasBehaviour.IsColumn ? 0 : BarBottom + RootCanvasBehaviour.Lowered) + (ThingSize * Scale / 2) + 5));
        Root.Size(Screen.Size.X, Screen.Size.Y).At(Anchor.Center);
        Root.Box.Position = (Screen.Size / 2) - Root.Parent!.Box.WorldCenter;
        if (_world.Children.Count == 0)
            Fill();
        MoveGlow(LightPlace, 1);
        Put(_world.Find("Ring")!, RingRadius * 2 * Scale, RingRadius * 2 * Scale, LightPlace);
        Put(_before.Find("Thing")!, ThingSize * Scale, ThingSize * Scale, LightPlace);
        Put(_before.Find("Burst")!, 900, 900, LightPlace);
        PlaceTexts();
        PutBelow(_before.Find("Amount")!, 640, 190, 828);
        PutBelow(_row, 680, SizeInRow, RowY);
        PutBelow(_button, 300, 78, 911);
        Dusk.Fall(LightPlace, isBeachFree);
    }

    public void Raise() => Raise(_isBeachFree);

    public void FreeBeach(bool isFree)
    {
        if (isFree == _isBeachFree)
            return;
        _isBeachFree = isFree;
        Dusk.Fall(LightPlace, isFree);
    }

    /// <summary>Places something by its middle.</summary>
    public static void Put(SceneObject thing, float width, float height, Vector2 place)
    {
        thing.Size(width, height).At(Anchor.TopLeft);
        thing.PivotAt(0.5f, 0.5f);
        thing.Box.Position = new Vector2(place.X, -place.Y);
    }

    /// <param name="y">In the painted world, where the light's own is its usual one.</param>
    public void PutBelow(SceneObject thing, float width, float height, float y, float x = 0) => Put(thing, width, height, At(x, y));

    /// <param name="lower">Where things lie in their usual place.</param>
    public void PlaceTexts(float lower = 0)
    {
        PutBelow(Name.SceneObject, 660, 80, 724 + lower);
        PutBelow(Words.SceneObject, 640, 76, 803 + lower);
    }

    /// <summary>A point of the painted world, X from the light's middle.</summary>
    public Vector2 At(float x, float y) => new(LightPlace.X + x, _place.Down(y));

    /// <summary>Where it lies on the whole picture.</summary>
    public Vector2 OnPicture(Vector2 place) => new(place.X, Screen.Size.Y - place.Y);

    /// <summary>For what is larger than one thing.</summary>
    public void MoveGlow(Vector2 place, float size) => Glow.Put(place, Math.Max(640, Screen.Size.X * 0.45f) * size);

    /// <summary>Nothing of the act before is left.</summary>
    public void Clear()
    {
        Behind.DestroyChildren();
        Props.DestroyChildren();
        Name.Text = Words.Text = Amount.Text = Thing.Id = "";
        Ring.Share = 0;
        Glow.Strength = 1;
        IsCrowded = false;
        MoveGlow(LightPlace, 1);
        PlaceTexts();
        ShowButton(null);
    }

    /// <param name="key">Of its text; none hides it.</param>
    public void ShowButton(string? key)
    {
        _button.SetActive(key != null);
        if (key != null)
            _buttonText.Text = GameManager.Language.Get(key);
    }

    /// <summary>What still comes, small and in its order.</summary>
    public void ShowNext(IReadOnlyList<Item> items)
    {
        _row.DestroyChildren();
        var shown = items.Count > MostInRow ? MostInRow - 1 : items.Count;
        foreach (var item in items.Take(shown))
            _row.Add(Look.Icon(item.Graphic, SizeInRow));
        if (shown < items.Count)
            _row.Add(new SceneObject("More",
                new Label($"+{items.Count - shown}", Look.Floating with { Size = 30, Outline = 5, Shadow = 2, Color = SKColors.White })).Size(64, SizeInRow));
    }

    private void Fill()
    {
        _world.Add(new SceneObject("Glow", Glow).Fill());
        _world.Add(new SceneObject("Ring", Ring));
        _before.Add(Behind);
        _before.Add(new SceneObject("Thing", Thing));
        _before.Add(Props);
        _before.Add(new SceneObject("Burst", Burst));
        _before.Add(new SceneObject("Name", Name));
        _before.Add(new SceneObject("Words", Words));
        _before.Add(new SceneObject("Amount", Amount));
        _before.Add(_row);
        _before.Add(_button.Hidden());
    }
}
