using Engine;

namespace OrrisKit;

/// <summary>Up to six things that an animation sets off: the marks of a <see cref="Clip"/> call them by number.</summary>
public sealed class AnimationActionEvent : Component
{
    internal Action? Event1;
    internal Action? Event2;
    internal Action? Event3;
    internal Action? Event4;
    internal Action? Event5;
    internal Action? Event6;

    public void ExecuteEvent1() => Event1?.Invoke();

    public void ExecuteEvent2() => Event2?.Invoke();

    public void ExecuteEvent3() => Event3?.Invoke();

    public void ExecuteEvent4() => Event4?.Invoke();

    public void ExecuteEvent5() => Event5?.Invoke();

    public void ExecuteEvent6() => Event6?.Invoke();
}
