using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>Short messages that vanish by themselves. A new one takes the place of the one before.</summary>
public sealed class AlertManager : Component
{
    private static readonly TextStyle Own = Look.Heading with { Size = 23, Align = TextAlign.Center, MaxLines = 3, SmallestSize = 15 };
    private static readonly TextStyle Letter = Own with { HasMarkup = false, MaxLines = 0 };

    private static readonly Vector2 Least = new(600, 92);

    /// <summary>A longer letter is written smaller.</summary>
    private const float Highest = 640;
    private const double ShortestLook = 0.8;
    private const float BesideText = 28;
    private const float AboveText = 12;
    private const float BelowText = 14;

    internal readonly Label _text = new("", Own);
    internal readonly CanvasGroup _canvasGroupToAnimate = new();
    internal readonly Box _toAnimate;
    internal float _fadeOutTime = 0.35f;

    /// <summary>Even a single word needs so long to be noticed.</summary>
    internal float _moveOutTime = 2;

    /// <summary>It leaves upwards, and only once it has been read: nobody reads what moves.</summary>
    internal Vector2 _toMove = new(0, -30);

    private static AlertManager? _instance;

    private readonly SceneObject _panel;
    private Tween? _moveTween;
    private double _isReadAt = double.PositiveInfinity;
    private double _isSeenAt = double.PositiveInfinity;
    private (double Since, Action OnRead)? _unread;

    public AlertManager()
    {
        _panel = new SceneObject("Panel", new Panel(Look.Notice), _canvasGroupToAnimate)
        {
            new SceneObject("Text", _text).Fill(BesideText, AboveText, BesideText, BelowText),
        }.Size(Least.X, Least.Y).At(Anchor.Center);
        _toAnimate = _panel.Box;
    }

    /// <summary>A message stands on the screen.</summary>
    internal static bool IsShowing => _instance is { IsDestroyed: false, _canvasGroupToAnimate.Alpha: > 0 };

    public static SceneObject Create()
    {
        var alerts = new AlertManager();
        return new SceneObject("Alert", new Canvas(), alerts)
        {
            new SceneObject("Place") { alerts._panel }.Size(Least.X, Least.Y).At(Anchor.Center, 0, 300),
        }.Fill();
    }

    public static void Show(string tag, params object?[] args)
    {
        if (_instance is not { IsDestroyed: false })
            Log.Error("Alert manager is null");
        new Alert(tag, args).Raise();
    }

    /// <summary>For what the server says, or what somebody wrote: it is only text, whatever it contains.</summary>
    public static void ShowUntranslated(string msg) => Present(msg, Own with { HasMarkup = false });

    /// <summary>
    /// For what somebody has written to this very player. He may be away from a game that stays open all day, so it stands until he
    /// does something, and then for as long as he reads.
    /// </summary>
    /// <param name="onRead">Not called when another message takes its place before.</param>
    public static void ShowUntilRead(string msg, Action onRead) => Present(msg, Letter, onRead);

    /// <summary>For a text of the game's own that is put together already, with its small pictures.</summary>
    public static void ShowTranslated(string text) => Present(text, Own);

    protected override void OnCreate()
    {
        if (_instance is { IsDestroyed: false } first && first != this)
        {
            SceneObject.Destroy();
            return;
        }

        _instance = this;
        _toAnimate.Position = Vector2.Zero;
        _text.Text = "";
        _canvasGroupToAnimate.Enable(false);
        Button.AnyClicked += OnClicked;
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, OnPageChanged);
        Listen(EventManager.OnAlert, static alert => Present(GameManager.Language.Get(alert.Tag, alert.Parameters), Own));
    }

    protected override void OnDestroy() => Button.AnyClicked -= OnClicked;

    protected override void OnUpdate()
    {
        if (_unread is not { } letter || Input.LastSign <= letter.Since)
            return;
        _unread = null;
        Leave(letter.OnRead, SecondsToStay);
    }

    /// <summary>Whoever has seen it and goes on wants to see what he does.</summary>
    private void OnClicked(Button button)
    {
        if (Time.UnscaledNow < _isReadAt)
            return;
        _isReadAt = double.PositiveInfinity;
        if (_canvasGroupToAnimate.Alpha == 1)
            Leave(null, 0);
    }

    /// <summary>On another page it would speak of what is no longer there. Pages that come by themselves let the player read.</summary>
    private void OnPageChanged()
    {
        if (Input.LastTap < _isSeenAt)
            return;
        _isReadAt = _isSeenAt = double.PositiveInfinity;
        if (_canvasGroupToAnimate.Alpha == 1)
            Leave(null, 0);
    }

    private static void Present(string text, TextStyle style, Action? onRead = null)
    {
        Log.Debug("Alert: " + text);
        if (_instance is { IsDestroyed: false } manager)
            manager.Animate(text, style, onRead);
        else
            Log.Error("Alert manager is null");
    }

    private void Animate(string text, TextStyle style, Action? onRead)
    {
        _text.Style = style;
        _text.Text = text;
        _panel.Size(Least.X, onRead == null ? Least.Y : HeightOfLetter(text));
        _moveTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        _toAnimate.Position = Vector2.Zero;
        _canvasGroupToAnimate.Alpha = 1;
        _unread = onRead == null ? null : (Time.UnscaledNow, onRead);
        _isReadAt = onRead == null ? Time.UnscaledNow + Math.Max(ShortestLook, Reading.SecondsFor(text, style) / 2) : double.PositiveInfinity;
        _isSeenAt = onRead == null ? Time.UnscaledNow + ShortestLook : double.PositiveInfinity;
        if (onRead == null)
            Leave(null, SecondsToStay);
        new TweenScale(_toAnimate, new Vector2(0.7f), Vector2.One) { Creator = this, Time = 0.18f, UnscaledTime = true, AnimationCurve = Curves.Spring }.Play();
    }

    private static float HeightOfLetter(string text) =>
        Math.Clamp(AboveText + TextLayout.Get(text, Letter, Least.X - (2 * BesideText)).Height + BelowText, Least.Y, Highest);

    private float SecondsToStay => Math.Max(_moveOutTime, 1 + Reading.SecondsFor(_text.Text, _text.Style));

    private void Leave(Action? then, float stays)
    {
        _moveTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        this.Fade(_canvasGroupToAnimate, false, _fadeOutTime, delay: stays);
        _moveTween = new TweenRectTransformPosition(Vector2.Zero, _toMove, _toAnimate)
        {
            Creator = this, Delay = stays, Time = _fadeOutTime, UnscaledTime = true, AnimationCurve = Curves.EaseInOut, OnFinished = then,
        };
        _moveTween.Play();
    }
}
