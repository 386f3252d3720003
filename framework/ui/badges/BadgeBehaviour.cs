using System.Collections;
using System.Globalization;
using Engine;
using OrrisKit.Tweens;

namespace OrrisKit;

/// <summary>
/// A small mark on a button: a check mark, a number or an exclamation mark, whichever comes first. A kind says what it shows when;
/// some of its answers may take their time.
/// </summary>
public abstract class BadgeBehaviour : Component
{
    public const float TIME_FOR_FADE = 0.2f;

    private const double SecondsBetweenLooks = 0.1;

    internal CanvasGroup _canvasGroup = null!;
    internal CanvasGroup? _check;
    internal CanvasGroup? _count;
    internal CanvasGroup? _exclamation;
    internal Label? _countText;

    private DelegateValues _delegates = new();
    private long _lastTimeFrameRefresh = -1;
    private int _questions;
    private int _answered;

    public abstract DelegateValues GetDelegates();

    public abstract bool IsGameStarted();

    public void RefreshManually() => Refresh();

    protected override void OnCreate()
    {
        if (Get<Canvas>() == null)
            SceneObject.AddComponent<Canvas>();
        _delegates = GetDelegates();
    }

    protected override void OnEnable()
    {
        _canvasGroup.Enable(false);
        _lastTimeFrameRefresh = -1;
        if (IsGameStarted())
            Refresh();
        else
            StartRoutine(RefreshOnceTheGameRuns());
    }

    /// <summary>Once in a frame, however much has happened in it.</summary>
    private async void Refresh()
    {
        if (Time.Frame <= _lastTimeFrameRefresh || !IsGameStarted())
            return;
        _lastTimeFrameRefresh = Time.Frame;
        var question = ++_questions;
        var (face, number) = await FindFace();
        // A slow answer may come after that to a later question, or when the button is gone. While news come faster than answers, each answer counts.
        if (question < _answered || IsDestroyed)
            return;
        _answered = question;
        if (face != null)
            Show(face, number);
        this.Fade(_canvasGroup, face != null, TIME_FOR_FADE);
    }

    private async Task<(CanvasGroup? Face, int Number)> FindFace()
    {
        if (_check != null && await IsTrue(_delegates.Checker, _delegates.AsyncChecker))
            return (_check, 0);
        if (_count != null && _countText != null && await Count() is > 0 and var number)
            return (_count, number);
        return (_exclamation != null && await IsTrue(_delegates.Exclamation, _delegates.AsyncExclamation) ? _exclamation : null, 0);
    }

    private async Task<int> Count()
    {
        if (_delegates.Counter?.Invoke() is > 0 and var number)
            return number;
        return _delegates.AsyncCounter is { } slow ? await slow() : 0;
    }

    private static async Task<bool> IsTrue(Func<bool>? quick, Func<Task<bool>>? slow) => quick?.Invoke() == true || (slow != null && await slow());

    private void Show(CanvasGroup face, int number)
    {
        _check.Enable(face == _check);
        _count.Enable(face == _count);
        _exclamation.Enable(face == _exclamation);
        if (face == _count)
            _countText!.Text = number.ToString(CultureInfo.InvariantCulture);
    }

    private IEnumerator RefreshOnceTheGameRuns()
    {
        while (!IsGameStarted())
            yield return Wait.Seconds(SecondsBetweenLooks);
        Refresh();
    }

    /// <summary>What a kind shows when; any may be missing.</summary>
    public sealed class DelegateValues
    {
        public Func<int>? Counter { get; init; }

        public Func<Task<int>>? AsyncCounter { get; init; }

        public Func<bool>? Checker { get; init; }

        public Func<Task<bool>>? AsyncChecker { get; init; }

        public Func<bool>? Exclamation { get; init; }

        public Func<Task<bool>>? AsyncExclamation { get; init; }
    }
}
