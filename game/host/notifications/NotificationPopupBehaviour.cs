/*
 * Shows notices of automatic research in a banner at the upper edge. Texts gather in a queue
 * through one event, and a second event joins all that wait into one banner. From there the tweens
 * lead on: PlayShow slides the banner in, its end calls PlayHide, which waits and slides it out,
 * and OnHidden frees the banner for the next text. The flag _isVisible spans that whole way and
 * keeps TryShowNotification from cutting in.
 */
using System.Numerics;
using OrrisKit.Tweens;
using Tarvello;

/// <summary>The banner that comes down from the upper edge and tells what automatic research did, all of one pass together.</summary>
public sealed class NotificationPopupBehaviour : Component
{
    private const float SlideTime = 0.3f;
    private const float ReadTime = 1.5f;

    private const float Height = 96;

    internal readonly Label _upperBoldedText = new("", Look.Heading with { Size = 21, Align = TextAlign.Center, MaxLines = 4, SmallestSize = 13 });
    internal readonly Box Transform;
    internal readonly Vector2 _hiddenPosition;
    internal readonly Vector2 _shownPosition;

    private readonly Queue<string> _queueOfNotifications = new();
    private bool _isVisible;
    private Tween? _tween;

    public NotificationPopupBehaviour()
    {
        Transform = new SceneObject("Banner", new Panel(Look.Notice))
        {
            new SceneObject("Text", _upperBoldedText).Fill(24, 8, 24, 10),
        }.FillTop(Height, 0, 112, 112).Box;
        // Below the balances, which he may be watching.
        _shownPosition = Transform.Position - new Vector2(0, Look.TopBarHeight + 6);
        // The height of the top bar cancels out here: the hidden place is 96 + 150 - 6 = 240 above
        // where the layout put the banner.
        _hiddenPosition = _shownPosition + new Vector2(0, Look.TopBarHeight + Height + 150);
    }

    public static SceneObject Create()
    {
        var banner = new NotificationPopupBehaviour();
        return new SceneObject("Notification", new Canvas(), new CanvasGroup { BlocksRaycasts = false }, banner) { banner.Transform.SceneObject }.Fill();
    }

    public void AddToQueue(string notificationText)
    {
        // The setting is asked when a text arrives, so what is queued already is still shown after
        // notices are switched off.
        if (GameMaster.InGameNotificationsManger.AreEnabled)
            _queueOfNotifications.Enqueue(notificationText);
    }

    public void TryShowNotification()
    {
        // Texts that come while a banner is out stay in the queue until OnShowNotifications is
        // raised again after it has gone, since OnHidden does not look at the queue.
        if (_queueOfNotifications.Count == 0 || _isVisible)
            return;
        var text = string.Join("\r\n", _queueOfNotifications);
        _queueOfNotifications.Clear();
        PlayShow(text);
    }

    public void PlayShow(string text)
    {
        // A direct call may come while a banner is out. The old tween must go first, or its end
        // would hide the new text too early.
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
        // Stopped without its finish callback, which would otherwise start PlayHide or OnHidden in
        // the midst of a new run.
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
