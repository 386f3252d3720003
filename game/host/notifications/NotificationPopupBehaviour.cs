using System.Numerics;
using OrrisKit.Tweens;
using Tarvello;

/// <summary>The banner that comes down from the upper edge and tells what automatic research did, all of one pass together.</summary>
public sealed class NotificationPopupBehaviour : Component
{
    private const float SlideTime = 0.3f;
    private const float ReadTime = 1.5f;

    internal Label _upperBoldedText = null!;
    internal Box Transform = null!;
    internal Vector2 _hiddenPosition;
    internal Vector2 _shownPosition;

    private readonly Queue<string> _queueOfNotifications = new();
    private bool _isVisible;
    private Tween? _tween;

    public static SceneObject Create()
    {
        const float height = 96;
        var text = new Label("", Look.Heading with { Size = 21, Align = TextAlign.Center, MaxLines = 4, SmallestSize = 13 });
        var banner = new SceneObject("Banner", new Panel(Look.Notice)) { new SceneObject("Text", text).Fill(24, 8, 24, 10) }.FillTop(height, 0, 30, 30);
        var shown = banner.Box.Position - new Vector2(0, 18);
        return new SceneObject("Notification", new Canvas(), new CanvasGroup { BlocksRaycasts = false }, new NotificationPopupBehaviour
        {
            _upperBoldedText = text, Transform = banner.Box, _shownPosition = shown, _hiddenPosition = shown + new Vector2(0, height + 150),
        }) { banner }.Fill();
    }

    public void AddToQueue(string notificationText)
    {
        if (GameMaster.InGameNotificationsManger.AreEnabled)
            _queueOfNotifications.Enqueue(notificationText);
    }

    public void TryShowNotification()
    {
        if (_queueOfNotifications.Count == 0 || _isVisible)
            return;
        var text = string.Join("\r\n", _queueOfNotifications);
        _queueOfNotifications.Clear();
        PlayShow(text);
    }

    public void PlayShow(string text)
    {
        CleanTween();
        _isVisible = true;
        _upperBoldedText.Text = text;
        _tween = Transform.TweenPosition(this, _hiddenPosition, _shownPosition, SlideTime, PlayHide, animationCurve: Curves.EaseOut);
    }

    public void PlayHide()
    {
        CleanTween();
        _tween = new TweenRectTransformPosition(_shownPosition, _hiddenPosition, Transform)
        {
            Creator = this, Time = SlideTime, Delay = ReadTime, AnimationCurve = Curves.EaseIn, OnFinished = OnHidden,
        };
        _tween.Play();
    }

    public void OnHidden()
    {
        _upperBoldedText.Text = "";
        _isVisible = false;
    }

    public void CleanTween()
    {
        _tween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        _tween = null;
    }

    protected override void OnCreate()
    {
        Transform.Position = _hiddenPosition;
        Listen(EventManager.OnAddToQueueNotificationPopup, AddToQueue);
        Listen(EventManager.OnShowNotifications, TryShowNotification);
    }
}
