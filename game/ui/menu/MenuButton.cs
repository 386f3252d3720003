using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>A button of the bottom menu. It is lit while the screen that it leads to is open.</summary>
internal sealed class MenuButton : Component
{
    private const float LitScale = 1.17f;

    private static readonly ControlLook Usual = Shining(0, 0x14, 0x20);
    private static readonly ControlLook Lit = Shining(0x26, 0x34, 0x40);

    private readonly SceneObject _icon;
    private readonly Label _name = new("", Look.Tiny with { Size = 16 }) { Color = Look.Lilac };
    private readonly Button _button;
    private readonly PopAbleType? _screen;
    private bool _isLit;

    private MenuButton(string picture, Action onClick, PopAbleType? screen, bool isLit)
    {
        _icon = Look.Icon(picture, 46).At(Anchor.Top, 0, -7).PivotAt(0.5f, 0.5f);
        _icon.Add(new Bounce());
        _button = new Button(onClick) { Look = isLit ? Lit : Usual, IsMeantOnce = true };
        _screen = screen;
        if (isLit)
            _name.Color = SKColors.White;
    }

    /// <param name="isLit">Always, when it leads to no screen of its own.</param>
    public static SceneObject Create(string name, string tag, string picture, Action onClick, PopAbleType? screen = null, bool isLit = false)
    {
        var button = new MenuButton(picture, onClick, screen, isLit);
        var made = new SceneObject(name, new Panel(button._button.Look!.Normal), button._button, new LayoutElement { Flexible = 1 }, button)
        {
            button._icon,
            new SceneObject("Text", button._name, new TranslatorBehaviour(tag)).FillBottom(24, 2),
        };
        foreach (var badge in BadgesOf(screen))
            made.Add(badge.Create().At(Anchor.Top, 28, 6));
        return made;
    }

    /// <summary>What the features have to say about a screen.</summary>
    public static IEnumerable<BadgeBehaviour> BadgesOf(PopAbleType? screen) =>
        Features.All.SelectMany(static feature => feature.Badges).Where(entry => entry.Screen == screen).Select(static entry => entry.Badge());

    protected override void OnEnable()
    {
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, Refresh);
        Refresh();
    }

    private static ControlLook Shining(byte usual, byte hovered, byte pressed)
    {
        return new ControlLook(Light(usual)) { Hovered = Light(hovered), Pressed = Light(pressed) };

        static PanelStyle Light(byte strength) => new() { Fill = SKColors.White.WithAlpha(strength), Corners = 18 };
    }

    private void Refresh()
    {
        if (_screen is not { } screen || GameMaster.PopupManager.IsOpened(screen) is var isLit && isLit == _isLit)
            return;
        _isLit = !_isLit;
        _button.Look = _isLit ? Lit : Usual;
        _name.Color = _isLit ? SKColors.White : Look.Lilac;
        new TweenScale(_icon, _icon.Box.Scale, new Vector2(_isLit ? LitScale : 1)) { Creator = this, Time = 0.15f, AnimationCurve = Curves.EaseOut }.Play();
    }
}
