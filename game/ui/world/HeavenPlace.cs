using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>Something that stands on a cloud of heaven and leads somewhere. Below its level it is a shape on a grey cloud.</summary>
internal class HeavenPlace(string name, string nameTag, string picture) : Component
{
    private const float Rise = 6;
    private const float Feet = 20;

    private static readonly PanelStyle Plate = new() { Fill = SKColor.Parse("#2C1A66").WithAlpha(0xF0), Corners = 16 };

    private readonly Picture _cloud = new("things/places/cloud") { CatchesPointer = false };
    private readonly StandingPicture _thing = new() { Id = picture, CatchesPointer = false };
    private readonly Label _minLevelInfoLabel = new("", Look.Heading with { Size = 19, Color = Look.Gold }) { FitsWidth = true };
    private SceneObject? _minLevelInfoGo;
    private Pace _pace = new(12);

    /// <summary>Of the cloud's surface: from the middle and from the top.</summary>
    public Vector2 Place { get; init; }

    /// <summary>Of the cloud.</summary>
    public float Width { get; init; } = 292;

    /// <summary>What lies on the cloud below the thing: its shadow, or its light.</summary>
    public SKColor Shade { get; init; } = SKColor.Parse("#5A2A96").WithAlpha(0xD8);

    public Func<int>? RequiredLevel { get; init; }

    public Action Open { get; init; } = static () => { };

    /// <summary>Below the name stands the level that it takes, or how long it is open. With nothing to say there is no plate.</summary>
    protected virtual string PlateText => IsLocked ? GameManager.Language.Get("HEAVEN_LEVEL", RequiredLevel!()) : "";

    protected virtual SKColor PlateColor => Look.Gold;

    protected bool IsLocked => RequiredLevel != null && GameManager.Player.GetCurrentLevel() < RequiredLevel();

    public SceneObject Create()
    {
        _minLevelInfoGo = new SceneObject("Level", new Panel(Plate) { CatchesPointer = false }, new Row { FitsContent = true, Padding = new Padding(16, 0), CrossAlign = Align.Stretch })
        {
            new SceneObject("Text", _minLevelInfoLabel),
        }.Size(0, 32);
        // Only the thing itself takes the tap: everywhere else the player scrolls.
        var thing = CreateThing();
        thing.Add(new HitArea());
        thing.Add(new Button(Click));
        var height = Width * 0.4f;
        return new SceneObject(name, this)
        {
            new SceneObject("Cloud", _cloud).Size(Width, height).At(Anchor.Top, 0, Width * 0.065f),
            new SceneObject("Shade", new Drawing(DrawShade) { CatchesPointer = false }).Size(Width * 0.88f, Width * 0.17f).At(Anchor.Top, 0, (Width * 0.085f) - Feet),
            thing.At(Anchor.Top, 0, thing.Box.Size.Y - Feet),
            Look.Translated(nameTag, Look.Title with { Size = 26, Outline = 5, Shadow = 3 }, "Name").Size(Width, 36).At(Anchor.Top, 0, -Width * 0.06f),
            _minLevelInfoGo.At(Anchor.Top, 0, -(Width * 0.06f) - 36),
        }.Size(Width, height).At(Anchor.Top, Place.X, -Place.Y);
    }

    /// <summary>Its size is where it can be tapped; its feet are at the lower edge.</summary>
    protected virtual SceneObject CreateThing() => new SceneObject("Thing", _thing).Size(200, 180);

    protected virtual void ShowThing(bool isLocked) => _thing.IsShape = isLocked;

    protected virtual void Click()
    {
        if (IsLocked)
            AlertManager.Show("REQUAIRED_LEVEL", RequiredLevel!());
        else
            Open();
    }

    private void DrawShade(Painter painter, SKRect bounds) => painter.Cached((nameof(HeavenPlace), Shade), bounds, (canvas, size) =>
    {
        using var shader = SKShader.CreateRadialGradient(new SKPoint(0, 0), 1, [Shade, Shade.WithAlpha((byte)(Shade.Alpha / 2)), Shade.WithAlpha(0)], [0, 0.6f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true };
        canvas.Translate(size.Width / 2, size.Height / 2);
        canvas.Scale(size.Width / 2, size.Height / 2);
        canvas.DrawCircle(0, 0, 1, paint);
    });

    protected void Refresh()
    {
        var isLocked = IsLocked;
        _cloud.IsGrey = isLocked;
        _cloud.Color = isLocked ? SKColor.Parse("#B8B0D0") : SKColors.White;
        (_minLevelInfoLabel.Text, _minLevelInfoLabel.Color) = (PlateText, PlateColor);
        _minLevelInfoGo!.SetActive(_minLevelInfoLabel.Text.Length > 0);
        ShowThing(isLocked);
    }

    protected override void OnEnable()
    {
        Listen(GameMaster.Events.OnRequestFinished, Refresh);
        Listen(EventManager.OnUserRefreshed, Refresh);
        Refresh();
    }

    protected override void OnUpdate()
    {
        // Each at its own pace.
        if (_pace.IsDue())
            Box.Position = new Vector2(Place.X, (Rise * MathF.Sin((float)(Time.UnscaledNow / (5 + (Place.Y * 0.0137 % 2)) % 1 * Math.Tau))) - Place.Y);
    }
}
