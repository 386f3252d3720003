using System.Globalization;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The small mark on a button that tells what waits behind it: a number or an exclamation mark, which is green when there is something to
/// take. A check mark would say that all is done. Each kind names its conditions and the news after which they are looked at again.
/// </summary>
public abstract class BadgeBehaviour : Component
{
    public const float TIME_FOR_FADE = 0.2f;

    private const float Height = 28;

    private static readonly TextStyle Mark = Look.BadgeText with { Size = 17, SmallestSize = 0 };
    private static readonly PanelStyle Red = Look.RedBadge with { Corners = Height / 2, Shadow = new SKColor(0, 0, 0, 0x60), ShadowBlur = 3, ShadowDrop = 1 };
    private static readonly PanelStyle Green = Red with { Fill = Look.GreenBadge.Fill };

    internal readonly CanvasGroup _canvasGroup = new() { Alpha = 0 };
    internal readonly CanvasGroup _check = new() { Alpha = 0 };
    internal readonly CanvasGroup _count = new() { Alpha = 0 };
    internal readonly CanvasGroup _exclamation = new() { Alpha = 0 };
    internal readonly Label _countText = new("", Mark) { FitsWidth = true };

    private readonly Bounce _bounce = new();
    private GetCount? _getNumberToDisplay;
    private GetIsTrue? _getBoolValueToDisplay;
    private GetIsTrue? _getExclamationValueToDisplay;

    /// <summary>Something waits behind the button.</summary>
    internal bool IsShown { get; private set; }

    public delegate int GetCount();

    public delegate bool GetIsTrue();

    public abstract DelegateValues GetDelegates();

    /// <summary>The badge as an object; its middle is where its place is.</summary>
    internal SceneObject Create() => new SceneObject("Badge", _canvasGroup, _bounce, this)
    {
        Face("Count", Red, _count, new SceneObject("Number", _countText).Size(0, Height), 9),
        Face("Exclamation", Red, _exclamation, new SceneObject("Text", new Label("!", Mark) { FitsWidth = true }).Size(0, Height), 11),
        Face("Check", Green, _check, new SceneObject("Text", new Label("!", Mark) { FitsWidth = true }).Size(0, Height), 11),
    }.Size(Height, Height);

    public void RefreshManually() => Refresh();

    public void Refresh()
    {
        if (_getBoolValueToDisplay?.Invoke() == true)
        {
            Show(_check);
        }
        else if (_getNumberToDisplay?.Invoke() is > 0 and var number)
        {
            _countText.Text = number.ToString(CultureInfo.InvariantCulture);
            Show(_count);
        }
        else if (_getExclamationValueToDisplay?.Invoke() == true)
        {
            Show(_exclamation);
        }
        else
        {
            FadeOut();
        }
    }

    public void FadeIn() => Fade(true);

    public void FadeOut() => Fade(false);

    protected override void OnCreate()
    {
        var conditions = GetDelegates();
        (_getNumberToDisplay, _getBoolValueToDisplay, _getExclamationValueToDisplay) = (conditions.Counter, conditions.Checker, conditions.Exclamation);
    }

    protected override void OnEnable()
    {
        _canvasGroup.Enable(false);
        // A save from elsewhere is another player's.
        Listen(EventManager.OnReload, Refresh);
        Refresh();
    }

    /// <summary>As wide as what it says, and at least round.</summary>
    private static SceneObject Face(string name, PanelStyle style, CanvasGroup group, SceneObject mark, float padding) =>
        new SceneObject(name, new Panel(style) { CatchesPointer = false }, group, new Row { FitsContent = true, Padding = new Padding(padding, 0), CrossAlign = Align.Stretch })
        {
            mark,
        }.Size(Height, Height).At(Anchor.Center);

    private void Show(CanvasGroup face)
    {
        foreach (var other in (ReadOnlySpan<CanvasGroup>)[_check, _count, _exclamation])
        {
            if (other.Alpha > 0.5f != (other == face))
                other.Alpha = other == face ? 1 : 0;
        }

        FadeIn();
    }

    private void Fade(bool isShown)
    {
        // A fade that has only just begun looks like the end of the opposite one.
        var isSame = IsShown == isShown;
        IsShown = isShown;
        if (isSame && Math.Abs(_canvasGroup.Alpha - (isShown ? 1 : 0)) < 0.01f)
            return;
        if (isShown)
            _bounce.Play(0.25f);
        this.Fade(_canvasGroup, isShown, TIME_FOR_FADE);
    }

    /// <summary>What a kind shows when; any may be missing.</summary>
    public readonly record struct DelegateValues(GetCount? Counter = null, GetIsTrue? Checker = null, GetIsTrue? Exclamation = null);
}
