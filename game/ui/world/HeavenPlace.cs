using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>Where a place of heaven stands: its foot from the window's middle and upper edge, and its size.</summary>
internal readonly record struct HeavenSpot(float X, float Y, float Size);

/// <summary>
/// Something that stands on a cloud of heaven and leads somewhere. Its name, its badge and its plate are one sign below its feet. Under
/// its level it is a shape on a grey cloud.
/// </summary>
internal class HeavenPlace(string name, string nameTag, string picture) : Component
{
    private const float CloudWidth = 292;
    private const float Rise = 6;
    private const float RiseOfNear = 9;
    private const float ComesFrom = 280;
    private const float SecondsToCome = 0.62f;

    private static readonly PaintedSet Painted = new("places");
    private static readonly TextStyle NameStyle = Look.Title with { Size = 26, Outline = 5, Shadow = 3, SmallestSize = 0 };
    private static readonly PanelStyle Plate = new() { Fill = SKColor.Parse("#2C1A66").WithAlpha(0xF0), Corners = 16 };

    private readonly StandingPicture _thing = new() { Id = "things/places/" + picture, CatchesPointer = false };
    private readonly Picture _cloud = new("things/places/cloud") { CatchesPointer = false };
    private readonly Label _minLevelInfoLabel = new("", Look.Heading with { Size = 19, Color = Look.Gold }) { FitsWidth = true };
    private SceneObject? _minLevelInfoGo;
    private BadgeBehaviour[] _badges = [];
    private Liveliness _hovering = new(12);
    private Vector2 _foot;

    /// <summary>In a wide window, and in a tall one.</summary>
    public HeavenSpot Wide { get; init; }

    public HeavenSpot Tall { get; init; }

    /// <summary>0 is far, 2 is near.</summary>
    public int Level { get; init; }

    /// <summary>Whose badges stand at its name.</summary>
    public PopAbleType? Screen { get; init; }

    public Func<int>? RequiredLevel { get; init; }

    public Action Open { get; init; } = static () => { };

    /// <summary>A locked place sends no light to the soul.</summary>
    public bool IsLocked => RequiredLevel != null && GameManager.Player.GetCurrentLevel() < RequiredLevel();

    /// <summary>There is something to fetch.</summary>
    public bool HasNews => !IsLocked && Array.Exists(_badges, static badge => badge.IsShown);

    /// <summary>Below the name stands the level that it takes, or how long it is open. With nothing to say there is no plate.</summary>
    protected virtual string PlateText => IsLocked ? GameManager.Language.Get("HEAVEN_LEVEL", RequiredLevel!()) : "";

    protected virtual SKColor PlateColor => Look.Gold;

    /// <summary>What lies on the cloud below the thing: its shadow, or its light.</summary>
    protected virtual SKColor Shade => SKColor.Parse("#5A2A96").WithAlpha(0xD8);

    /// <summary>Of its cloud, for one that is larger than the others.</summary>
    protected virtual float Breadth => CloudWidth;

    /// <param name="foot">From the middle of all that moves with it, y downwards.</param>
    public SceneObject Create(Vector2 foot, float size)
    {
        _foot = foot;
        _minLevelInfoLabel.Style = _minLevelInfoLabel.Style with { Size = 18 * Math.Max(1, size * 0.9f) };
        _minLevelInfoGo = new SceneObject("Level", new Panel(Plate) { CatchesPointer = false }, new Row { FitsContent = true, Padding = new Padding(14 * size, 0), CrossAlign = Align.Stretch })
        {
            new SceneObject("Text", _minLevelInfoLabel),
        }.Size(0, 29 * size);
        var breadth = Breadth / CloudWidth;
        // Only the thing itself takes the tap, and its name.
        var thing = CreateThing(size);
        thing.Add(new HitArea());
        thing.Add(new Button(Click));
        var below = new SceneObject("Below", new HitArea()).Size(220 * size, 44 * size).At(Anchor.Center, 0, -24 * size * MathF.Sqrt(breadth));
        below.Box.AnchorMin = below.Box.AnchorMax = thing.Box.Pivot;
        thing.Add(below);
        var sign = new SceneObject("Name", new Label("", NameStyle with { Size = 26 * size, Outline = 5 * size }) { FitsWidth = true }, new TranslatorBehaviour(nameTag)).Size(0, 36 * size);
        _badges = [.. MenuButton.BadgesOf(Screen)];
        foreach (var badge in _badges)
            sign.Add(badge.Create().At(Anchor.TopRight, 30, 7));
        // Sparks pass behind all of it many times a second, so cloud and words are kept as pictures.
        return new SceneObject(name, this)
        {
            new SceneObject("Ground", new Layer())
            {
                Painted.Shape("cloud", new SceneObject("Cloud", _cloud), size * breadth * CloudWidth / 310),
                new SceneObject("Shade", new Drawing(DrawShade) { CatchesPointer = false }).Size(Breadth * size * 0.86f, Breadth * size * 0.17f).At(Anchor.Center, 0, -4 * size),
            }.Size(0, 0).At(Anchor.Center),
            thing,
            new SceneObject("Sign", new Layer())
            {
                sign.At(Anchor.Center, 0, -24 * size * MathF.Sqrt(breadth)),
                _minLevelInfoGo.At(Anchor.Center, 0, -57 * size * MathF.Sqrt(breadth)),
            }.Size(0, 0).At(Anchor.Center),
        }.Size(0, 0).At(Anchor.Center, foot.X, -foot.Y);
    }

    /// <summary>Its size is where it can be tapped; its zero is its foot.</summary>
    protected virtual SceneObject CreateThing(float size) => Painted.Shape(picture, new SceneObject("Thing", _thing), size);

    protected virtual void ShowThing(bool isLocked) => _thing.IsShape = isLocked;

    protected virtual void Click()
    {
        if (IsLocked)
            AlertManager.Show("REQUAIRED_LEVEL", RequiredLevel!());
        else
            Open();
    }

    /// <summary>In the first second of heaven: far places come before near ones, all of them from below.</summary>
    /// <param name="age">Seconds since heaven opened.</param>
    protected virtual float ComingFrom(float age)
    {
        var at = Math.Clamp((age - 0.16f - (0.1f * Level) - (_foot.X > 0 ? 0.05f : 0)) / SecondsToCome, 0, 1);
        return ComesFrom * (1 - Curves.Spring(at));
    }

    protected void Refresh()
    {
        var isLocked = IsLocked;
        _cloud.IsGrey = isLocked;
        _cloud.Color = isLocked ? SKColor.Parse("#B8B0D0") : SKColors.White;
        (_minLevelInfoLabel.Text, _minLevelInfoLabel.Color) = (PlateText, PlateColor);
        _minLevelInfoGo!.SetActive(_minLevelInfoLabel.Text.Length > 0);
        // What waits behind a closed door calls nobody.
        Array.ForEach(_badges, badge => badge.SceneObject.SetActive(!isLocked));
        ShowThing(isLocked);
    }

    protected override void OnEnable()
    {
        Listen(GameMaster.Events.OnRequestFinished, Refresh);
        Listen(EventManager.OnUserRefreshed, Refresh);
        Listen(OrrisKit.EventManager.OnTranslationChanged, Refresh);
        Refresh();
    }

    protected override void OnUpdate()
    {
        var age = HeavenView.Age;
        // Each hovers at its own pace, and rests while a screen stands beside it.
        var strength = 1f;
        if (age > 2 && (GameMaster.PopupManager.IsAnythingOpened() || !_hovering.IsDue(out strength)))
            return;
        var hover = strength * (Level == 2 ? RiseOfNear : Rise) * MathF.Sin((float)(Time.UnscaledNow / (5 + (_foot.Y * 0.0137 % 2)) % 1 * Math.Tau));
        Box.Position = new Vector2(_foot.X, MathF.Round(hover - _foot.Y - ComingFrom(age)));
    }

    private void DrawShade(Painter painter, SKRect bounds) => painter.Cached((nameof(HeavenPlace), Shade), bounds, (canvas, size) =>
    {
        using var shader = SKShader.CreateRadialGradient(new SKPoint(0, 0), 1, [Shade, Shade.WithAlpha((byte)(Shade.Alpha / 2)), Shade.WithAlpha(0)], [0, 0.6f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true };
        canvas.Translate(size.Width / 2, size.Height / 2);
        canvas.Scale(size.Width / 2, size.Height / 2);
        canvas.DrawCircle(0, 0, 1, paint);
    });
}
