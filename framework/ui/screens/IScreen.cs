using System.Collections;

namespace OrrisKit;

/// <summary>A whole screen, of which one is shown at a time.</summary>
public interface IScreen<T> where T : struct, Enum
{
    T ScreenType { get; }

    T GoBackTo { get; }

    bool IsBackButtonBlocked { get; }

    void Show(Action? onFinish);

    void Hide(Action? onFinish);

    void SetDepth(int depth);

    /// <summary>What has to be loaded before it can be shown; none for a screen that is always ready.</summary>
    List<IEnumerator>? GetLoadActions();

    List<IEnumerator>? GetUnloadActions();

    void Setup();

    void SetParameter(object? parameter);
}
