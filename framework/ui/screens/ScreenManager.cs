/*
 * Keeps one current screen and moves to another by its kind. Show refreshes the current screen in
 * place, changes over directly when there are no steps or no switcher, or else hands the load and
 * unload steps to the switcher, which hides the old screen once covered and lets the new one enter
 * after loading. Screens have to be registered before they are asked for, and the registry is
 * static, so managers with the same type arguments share it.
 */
using System.Collections;
using Engine;

namespace OrrisKit;

/// <summary>Shows one screen at a time. What has to be loaded for the next one is loaded behind a cover.</summary>
public sealed class ScreenManager<T, TL>(T initialScreen)
    where T : struct, Enum
    where TL : class, IScreen<T>
{
    private static readonly Dictionary<T, TL> _screenBehaviours = [];

    private ScreenSwitchBehaviour? _screenSwitch;

    public TL? CurrentScreen { get; private set; }

    public void RegisterSwitcher(ScreenSwitchBehaviour switcher)
    {
        // The same switcher may register twice, and a destroyed one gives way to its successor.
        if (_screenSwitch is { IsDestroyed: false } known && known != switcher)
        {
            Log.Exception("There are spawned two different switchers! Destroying additional one!!!");
            switcher.SceneObject.Destroy();
            return;
        }

        _screenSwitch = switcher;
    }

    public void RegisterScreen(TL screen)
    {
        // Managers share their screens, and those of a game that has ended make room.
        if (_screenBehaviours.TryGetValue(screen.ScreenType, out var known) && known is not Component { IsDestroyed: true })
            Log.Exception($"Already registered screen of type: {screen.ScreenType}");
        else
            _screenBehaviours[screen.ScreenType] = screen;
    }

    public void EnableInitialScreen(Action? onFinish = null, object? parameter = null)
    {
        if (_screenBehaviours.ContainsKey(initialScreen))
        {
            Show(initialScreen, parameter, onFinish);
            return;
        }

        Log.Exception("Can't find initial screen to open the game");
        onFinish?.Invoke();
    }

    public void Show(T kind, object? parameter = null, Action? onFinish = null)
    {
        // Only null counts as nothing to load here; a screen that returns an empty list goes
        // through the full change.
        if (CurrentScreen is { } same && Equals(same.ScreenType, kind) && same.GetLoadActions() == null)
        {
            same.SetParameter(parameter);
            same.Setup();
            onFinish?.Invoke();
            return;
        }

        if (!_screenBehaviours.TryGetValue(kind, out var next))
        {
            Log.Exception($"Didn't find the screen of type {kind}");
            onFinish?.Invoke();
            return;
        }

        // Loading comes first: two load steps and one unload step make three, with the unload
        // last.
        List<IEnumerator> steps = [.. next.GetLoadActions() ?? [], .. CurrentScreen?.GetUnloadActions() ?? []];
        if (steps.Count == 0 || _screenSwitch == null)
        {
            CurrentScreen?.Hide(null);
            next.SetParameter(parameter);
            Enter(next, onFinish);
            // Without a cover the screen loads in sight.
            foreach (var step in steps)
                RoutineInvoker.Run(step);
            return;
        }

        // The parameter is in place before the first step runs.
        next.SetParameter(parameter);
        LoadAndSwitch(steps, () => Enter(next, onFinish));
    }

    public void LoadAndSwitch(List<IEnumerator> steps, Action? onLoadingFinished) =>
        _screenSwitch?.Load(steps, onLoadingFinished, () => CurrentScreen?.Hide(null));

    /// <summary>To the first screen, unless the player is there or may not leave.</summary>
    public void GoBack()
    {
        // Without a current screen the pattern fails as well, so nothing happens.
        if (CurrentScreen is not { IsBackButtonBlocked: false } current || Equals(current.ScreenType, initialScreen))
            return;
        current.Hide(null);
        EnableInitialScreen();
    }

    private void Enter(TL screen, Action? onFinish)
    {
        // Set before Show, since ScreenBehaviour calls onFinish inside it and the callback may
        // read CurrentScreen.
        CurrentScreen = screen;
        screen.Show(onFinish);
        EventManager.OnScreenChanged.Invoke();
    }
}
