/*
 * Shows a single skill's fruit in large on a branch, with the description beneath it. Create
 * builds the window and the bough, Setup fills them for the type in its Config, and Show swings
 * the bough in from the side. The fruit is a GuildSkillBehaviour in image-only mode, without level
 * or button. The side is chosen once, when the popup is built, and decides the branch's place, its
 * mirroring and the direction of the swing.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>One fruit of the guild's tree, close enough to pick, and what it is good for.</summary>
public sealed class GuildSkillDescriptionPopup : PopableObject
{
    private const float FruitSize = 318;
    private const float SecondsToSwing = 0.35f;

    internal readonly Label _guildSkillDescriptionLabel = new("", Look.Heading with { Size = 27, Align = TextAlign.Center, MaxLines = 3, Outline = 3 });

    private readonly GuildSkillBehaviour _spawnedTemplate = new();
    private readonly SceneObject _bough;
    /// <summary>
    /// Where the bough rests. Show reckons from this and not from the current position, so showing
    /// the popup again doesn't shift it.
    /// </summary>
    private readonly Vector2 _place;

    /// <summary>The branch grows in from the nearer edge of the window: 1 is the left one.</summary>
    /// <summary>Of the fruit's light.</summary>
    private const float Reach = 430;

    /// <summary>
    /// Painted through a cache whose key includes the type, so each skill gets a glow of its own
    /// colour.
    /// </summary>
    private readonly Drawing _light;
    private GuildSkillType _type;
    /// <summary>
    /// In column layout the branch comes from the right, otherwise from the left.
    /// </summary>
    private readonly int _side = RootCanvasBehaviour.IsColumn ? -1 : 1;

    private GuildSkillDescriptionPopup()
    {
        _light = new Drawing((painter, bounds) => painter.Cached((nameof(GuildSkillDescriptionPopup), _type), bounds,
            (canvas, size) => Glow.Paint(canvas, new SKPoint(Reach, Reach), Reach, GuildSkillBehaviour.LightOf(_type).WithAlpha(0xB8)), SoftDrawing.Haze)) { CatchesPointer = false };
        (IsBottomMenuVisible, DontConceal) = (false, true);
        var branch = new SceneObject("Branch", new Picture("things/guilds/branch") { CatchesPointer = false });
        // A scale of -1 mirrors the picture for the right side; 1 leaves it as drawn.
        branch.Box.Scale = new Vector2(_side, 1);
        // The pivot lies on the edge the branch grows from, so the turn in Show swings the fruit's
        // end and not the root.
        _bough = new SceneObject("Bough")
        {
            _side > 0 ? branch.Size(431, 211).At(Anchor.TopLeft, -35, 25) : branch.Size(481, 235).At(Anchor.TopRight, 85, 30).PivotAt(0.5f, 0),
            _spawnedTemplate.CreateFruit("Fruit", hasButton: false).Size(10, 10).At(Anchor.Top, 0, -288),
            new SceneObject("Sparks", new Sparkle(new SKRect(0.1f, 0.1f, 0.9f, 0.9f), 6) { CatchesPointer = false }).Size(440, 300).At(Anchor.Top, 0, -70),
        }.Size(720, 480).At(Anchor.Center, 0, 250).PivotAt(_side > 0 ? 0 : 1, 0.8f);
        _place = _bough.Box.Position;
    }

    public static SceneObject Create()
    {
        var popup = new GuildSkillDescriptionPopup();
        var window = popup._window = new SceneObject("Window", new Panel(Look.Notice))
        {
            new SceneObject("Light", new Mask { Corners = 24 })
            {
                // The glow is 860 across, far larger than the window, and the mask around it cuts
                // it to the rounded frame.
                new SceneObject("Glow", popup._light, new LampMotion(LampLife.Breathes)).Size(2 * Reach, 2 * Reach).At(Anchor.Top, 0, Reach),
            }.Fill(3, 3, 3, 3),
            new SceneObject("Shade", new Panel(new PanelStyle
            {
                Fill = SKColor.Parse("#24185A").WithAlpha(0), FillBottom = SKColor.Parse("#20164F"), Corners = Corners.Bottom(24),
            }) { CatchesPointer = false }).FillBottom(230, 3, 3, 3),
            new SceneObject("Dark", new Panel(new PanelStyle { Fill = SKColor.Parse("#20164F").WithAlpha(0xB0), Corners = 22 }) { CatchesPointer = false }).FillBottom(128, 22, 24, 24),
            new SceneObject("Words", popup._guildSkillDescriptionLabel).FillBottom(130, 22, 40, 40),
            Look.CloseButton(popup).At(Anchor.TopRight, 22, 24),
        }.Size(580, 350).At(Anchor.Center);
        return Look.Popup("Skill", popup, Look.Shade(0xB8), window, popup._bough);
    }

    public override void Setup(object? parameter)
    {
        // Without a Config the type is Unknown. It is stored before the redraw, because the light
        // reads _type when it paints.
        var type = _type = (parameter as Config)?.GuildSkillType ?? GuildSkillType.Unknown;
        _light.Redraw();
        _spawnedTemplate.SetupImageOnly(type);
        // Has to follow SetupImageOnly, whose Draw sizes a known skill by its level and would undo
        // this.
        _spawnedTemplate.SetSize(FruitSize);
        _guildSkillDescriptionLabel.Text = GuildSkillInfo.GetDescription(type);
    }

    public override void Show()
    {
        base.Show();
        AudioManagerBehaviour.PlaySlideIn();
        new TweenFloat(at =>
        {
            // Begins 500 to the side and ends at rest: from the left, a value of 0.5 leaves it 250
            // short of its place. The tilt is greatest there, at 3, and back to none at the end.
            _bough.Box.Position = _place - new Vector2(500 * _side * (1 - at), 0);
            _bough.Box.Rotation = -3 * _side * MathF.Sin(at * MathF.PI);
        }, 0, 1) { Creator = this, Time = SecondsToSwing, UnscaledTime = true, AnimationCurve = Curves.EaseOut }.Play();
    }

    /// <summary>
    /// Made by GuildSkillBehaviour when a fruit is tapped; it carries the type alone, and texts and
    /// colours are looked up from that.
    /// </summary>
    public sealed record Config(GuildSkillType GuildSkillType);
}
