using System.Collections;
using Engine;

namespace OrrisKit.PopupSystem;

/// <summary>
/// Shows one popup object per kind, the newest in front. A popup normally conceals the one that it covers and brings it back
/// when it is hidden; a popup that does not conceal leaves it visible beneath. Each lies one gap above the one before.
/// </summary>
public sealed class PopupManager<T>(int initialDepth, int depthGaps) where T : struct, Enum
{
    /// <summary>A popup whose animation never ends must not keep the others from opening for ever.</summary>
    private const double LongestHideAll = 10;

    private readonly Dictionary<T, IPopup> _registeredPopups = [];
    private readonly Dictionary<T, Action> _unmadePopups = [];
    private readonly List<PopupData<T>> _stackedPopups = [];
    private readonly HashSet<IPopup> _hiddenWithAll = [];

    /// <summary>By the popup that has to fade away first.</summary>
    private readonly Dictionary<IPopup, Action> _waitingShows = [];

    /// <summary>Shown when everything else is hidden.</summary>
    private Action? _lastWish;

    private PopupData<T>? _currentPopup;
    private bool _isHidingAll;

    public int InitialDepth { get; } = initialDepth;

    /// <summary>How far the popup in front lies above <see cref="InitialDepth"/>.</summary>
    public int CurrentDepth { get; private set; }

    public int TargetDepth => InitialDepth + CurrentDepth;

    public void RegisterPopup(IPopup popup, T kind)
    {
        if (_registeredPopups.ContainsKey(kind))
        {
            Log.Error("Given popup already exists: " + kind);
            return;
        }

        popup.ResetState();
        popup.SetPopupType(kind);
        _registeredPopups[kind] = popup;
    }

    /// <param name="make">Makes and registers the popup when somebody first asks for it.</param>
    public void RegisterUnmade(T kind, Action make) => _unmadePopups[kind] = make;

    public IPopup? GetRegisteredPopup(T kind)
    {
        if (_unmadePopups.Remove(kind, out var make))
            make();
        if (_registeredPopups.TryGetValue(kind, out var popup))
            return popup;
        Log.Error("Can't find popup of type: " + kind);
        return null;
    }

    /// <summary>Forgets all popups without hiding them.</summary>
    public void ClearRegisteredPopups()
    {
        _registeredPopups.Clear();
        _unmadePopups.Clear();
        _stackedPopups.Clear();
        _waitingShows.Clear();
        _currentPopup = null;
        _hiddenWithAll.Clear();
        _lastWish = null;
        CurrentDepth = 0;
    }

    /// <param name="forcedDepth">Lifts the popup above things that are no popups, such as the loading panel.</param>
    /// <param name="onHidden">Runs when this popup has finished hiding.</param>
    public void Show(T kind, object? parameter = null, int forcedDepth = 0, Action? onHidden = null)
    {
        if (GetRegisteredPopup(kind) is not { } popup)
            return;
        if (_currentPopup is { } front && IsOf(front, kind))
        {
            ShowAgainInFront(front, parameter, forcedDepth, onHidden);
            return;
        }

        if (_currentPopup == null && _waitingShows.Remove(popup) && IsOf(_stackedPopups[^1], kind) && popup.IsSameParameter(parameter))
        {
            // It was fading away for another popup and is wanted again: its earlier show and this one are the same.
            CurrentDepth = OffsetOf(_stackedPopups[^1]) - depthGaps;
            _stackedPopups.RemoveAt(_stackedPopups.Count - 1);
        }

        void ShowNow() => Show(kind, parameter, forcedDepth, onHidden);
        if (popup.GetHideAll() && IsAnythingOpened())
            ShowAfterHidingAll(ShowNow);
        else if (_currentPopup != null && !popup.GetDontConceal())
            Conceal(_currentPopup, ShowNow);
        else
            Present(popup, kind, parameter, forcedDepth, onHidden);
    }

    /// <summary>Fills the popup anew when it is visible, and shows it otherwise.</summary>
    public void ShowOrRefresh(T kind, object? parameter = null)
    {
        if (_registeredPopups.TryGetValue(kind, out var popup) && popup.IsVisible)
            Fill(popup, parameter);
        else
            Show(kind, parameter);
    }

    /// <summary>What the popup in front is filled with when it comes back from behind another one.</summary>
    public void KeepParameter(object? parameter)
    {
        if (_currentPopup is { } front)
            _currentPopup = front with { Data = parameter };
    }

    /// <summary>Hides the popup in front.</summary>
    public void Hide()
    {
        if (_currentPopup is { } front)
            Hide(front.PopupType);
    }

    public void Hide(T kind, Action? onHidden = null)
    {
        PopupData<T> hidden;
        var below = _stackedPopups.Count - 1;
        if (_currentPopup is { } front && IsOf(front, kind))
        {
            hidden = front;
            _currentPopup = null;
        }
        else if (_stackedPopups.FindLastIndex(entry => IsOf(entry, kind)) is var index and >= 0)
        {
            hidden = _stackedPopups[index];
            _stackedPopups.RemoveAt(index);
            below = index - 1;
        }
        else
        {
            Tell(onHidden);
            return;
        }

        if (below >= 0 && IsOf(_stackedPopups[below], kind) && hidden.Popup.IsVisible)
        {
            GoBackTo(_stackedPopups[below]);
            Tell(onHidden);
            EventManager.OnPopupsStateChanged.Invoke();
            return;
        }

        if (_currentPopup == null)
            CurrentDepth = _stackedPopups.Count > 0 ? OffsetOf(_stackedPopups[^1]) : 0;
        var waitingShow = TakeWaitingShow(hidden.Popup);
        AnimateHide(hidden.Popup, () =>
        {
            Tell(onHidden);
            if (waitingShow != null)
                waitingShow();
            else
                Restore();
            EventManager.OnPopupHidden.Invoke(hidden.Popup);
            Tell(hidden.OnHidden);
        });
        // Otherwise the popup that comes back says so.
        if (_currentPopup != null || _stackedPopups.Count == 0)
            EventManager.OnPopupsStateChanged.Invoke();
    }

    /// <summary>Closes all that lies over a popup, so that it is in front again. False when it isn't open.</summary>
    public bool Uncover(T kind)
    {
        if (!IsOpened(kind))
            return false;
        while (_currentPopup is { } front && !IsOf(front, kind))
        {
            var below = _stackedPopups[^1];
            // What can't be seen leaves before what can, or it would come back first.
            Hide(IsOf(below, kind) ? front.PopupType : below.PopupType);
        }

        return true;
    }

    public void HideAll(Action? onFinish = null)
    {
        if (!IsAnythingOpened())
            onFinish?.Invoke();
        else if (_isHidingAll)
            Log.Info("Hide All in progress...");
        else
            RoutineInvoker.Run(HideAllAndWait(onFinish));
    }

    public bool IsAnythingOpened() => _currentPopup != null || _stackedPopups.Count > 0;

    public bool IsOpened(T kind) => (_currentPopup is { } front && IsOf(front, kind)) || _stackedPopups.Exists(entry => IsOf(entry, kind));

    /// <summary>None also when another kind of popup is in front.</summary>
    public TL? GetCurrentPopup<TL>() where TL : class => _currentPopup?.Popup as TL;

    public bool IsBackgroundRequired() => EntryWithBackground() != null;

    public int GetBackgroundDepth() => EntryWithBackground() is { } entry ? entry.Depth - 1 : 0;

    private static bool IsOf(PopupData<T> entry, T kind) => EqualityComparer<T>.Default.Equals(entry.PopupType, kind);

    /// <summary>A popup that is switched off has nothing to fade: its animation would never end.</summary>
    private static bool IsOff(IPopup popup) => popup is Component { IsDestroyed: true } or Component { SceneObject.IsActiveSelf: false };

    private static void AnimateHide(IPopup popup, Action onFinish)
    {
        popup.IsVisible = false;
        if (IsOff(popup))
            onFinish();
        else
            popup.AnimateHide(onFinish);
    }

    /// <summary>A popup that fails over its content still has its place among the others.</summary>
    private static void Fill(IPopup popup, object? parameter)
    {
        try
        {
            popup.Setup(parameter);
        }
        catch (Exception exception)
        {
            Log.Exception($"{popup.GetType().Name} could not show what it was given: {exception}");
        }
    }

    /// <summary>Whoever waited for the end of a popup must not keep the next one away by a fault of his own.</summary>
    private static void Tell(Action? waiting)
    {
        try
        {
            waiting?.Invoke();
        }
        catch (Exception exception)
        {
            Log.Exception($"{waiting!.Method.DeclaringType?.Name}.{waiting.Method.Name} failed after a popup was hidden: {exception}");
        }
    }

    /// <summary>Whatever is opened or asked for while everything fades away takes the place of this show: the player's last wish counts.</summary>
    private void ShowAfterHidingAll(Action show)
    {
        _lastWish = show;
        if (!_isHidingAll)
            HideAll();
    }

    /// <summary>A popup over one that was lifted out of the common order is lifted with it, or it would lie beneath.</summary>
    private int AboveTheVisible(int forcedDepth) =>
        _stackedPopups.Where(static entry => entry.Popup.IsVisible).Select(static entry => entry.ForcedDepth).Append(forcedDepth).Max();

    private int OffsetOf(PopupData<T> entry) => entry.Depth - entry.ForcedDepth - InitialDepth;

    private void Present(IPopup popup, T kind, object? parameter, int forcedDepth, Action? onHidden)
    {
        if (_currentPopup != null)
            _stackedPopups.Add(_currentPopup);
        _lastWish = null;
        // One that was fading away and is back keeps nobody waiting for its end any more.
        _waitingShows.Remove(popup);
        CurrentDepth += depthGaps;
        forcedDepth = AboveTheVisible(forcedDepth);
        var depth = TargetDepth + forcedDepth;
        _currentPopup = new PopupData<T>(popup, depth, forcedDepth, parameter, kind, onHidden);
        _hiddenWithAll.Remove(popup);
        if (popup.IsVisible)
        {
            popup.SetDepth(depth);
            if (!popup.IsSameParameter(parameter))
                Fill(popup, parameter);
        }
        else
        {
            popup.AnimateShow(() =>
            {
                popup.IsVisible = true;
                Fill(popup, parameter);
            });
            popup.SetDepth(depth);
        }

        popup.SetParameter(parameter);
        EventManager.OnPopupsStateChanged.Invoke();
    }

    private void ShowAgainInFront(PopupData<T> front, object? parameter, int forcedDepth, Action? onHidden)
    {
        var popup = front.Popup;
        if (popup.IsSameParameter(parameter))
        {
            Log.Info("Returning, same popup wanted to be opened multiple times!");
            return;
        }

        _lastWish = null;
        _stackedPopups.Add(front);
        forcedDepth = AboveTheVisible(forcedDepth);
        _currentPopup = new PopupData<T>(popup, TargetDepth + forcedDepth, forcedDepth, parameter, front.PopupType, onHidden);
        Refill(_currentPopup);
        EventManager.OnPopupsStateChanged.Invoke();
    }

    /// <summary>The popup stays where it is and shows what it showed before.</summary>
    private void GoBackTo(PopupData<T> earlier)
    {
        // Another one may still fade away above it, over a third that comes back then.
        if (_currentPopup == null && _stackedPopups[^1] == earlier)
        {
            _stackedPopups.Remove(earlier);
            _currentPopup = earlier;
            CurrentDepth = OffsetOf(earlier);
        }

        Refill(earlier);
    }

    private static void Refill(PopupData<T> entry)
    {
        entry.Popup.SetDepth(entry.Depth);
        Fill(entry.Popup, entry.Data);
        entry.Popup.SetParameter(entry.Data);
    }

    private void Conceal(PopupData<T> front, Action show)
    {
        _stackedPopups.Add(front);
        _currentPopup = null;
        _waitingShows[front.Popup] = show;
        AnimateHide(front.Popup, () => TakeWaitingShow(front.Popup)?.Invoke());
    }

    /// <summary>Whoever ends the hiding of a concealed popup owes the player the popup that waited for it.</summary>
    private Action? TakeWaitingShow(IPopup concealed) => _waitingShows.Remove(concealed, out var show) ? show : null;

    private void Restore()
    {
        if (_currentPopup != null || _stackedPopups.Count == 0 || _waitingShows.Keys.Any(static concealed => !IsOff(concealed)))
            return;
        var entry = _stackedPopups[^1];
        _stackedPopups.RemoveAt(_stackedPopups.Count - 1);
        CurrentDepth = OffsetOf(entry) - depthGaps;
        Present(entry.Popup, entry.PopupType, entry.Data, entry.ForcedDepth, entry.OnHidden);
    }

    private IEnumerator HideAllAndWait(Action? onFinish)
    {
        _isHidingAll = true;
        try
        {
            if (_currentPopup != null)
                _stackedPopups.Add(_currentPopup);
            var popups = _stackedPopups.GroupBy(static entry => entry.Popup).ToArray();
            _stackedPopups.Clear();
            _currentPopup = null;
            _waitingShows.Clear();
            CurrentDepth = 0;
            var latest = Time.Now + LongestHideAll;
            _hiddenWithAll.Clear();
            _hiddenWithAll.UnionWith(popups.Select(static entries => entries.Key));
            foreach (var entries in popups)
            {
                AnimateHide(entries.Key, () =>
                {
                    _hiddenWithAll.Remove(entries.Key);
                    EventManager.OnPopupHidden.Invoke(entries.Key);
                    foreach (var entry in entries)
                        Tell(entry.OnHidden);
                });
            }

            while (_hiddenWithAll.Count > 0 && Time.Now < latest)
                yield return Wait.EndOfFrame;
        }
        finally
        {
            _isHidingAll = false;
        }

        // Over before these run: what is shown now may have to hide all again, because of a popup that was opened meanwhile.
        var wish = _lastWish;
        _lastWish = null;
        Tell(onFinish);
        wish?.Invoke();
        EventManager.OnPopupsStateChanged.Invoke();
    }

    private PopupData<T>? EntryWithBackground() =>
        _currentPopup is { } front && front.Popup.IsBackgroundRequired()
            ? front
            : _stackedPopups.Find(static entry => entry.Popup.IsBackgroundRequired());
}
