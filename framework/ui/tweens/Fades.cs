using Engine;

namespace OrrisKit.Tweens;

public static class Fades
{
    private const float UsualTime = 0.2f;

    /// <summary>
    /// Fades a part of the screen in or out from where it stands, in place of a fade that it was in. What comes takes taps at
    /// once, what goes takes none any more. When the owner is switched off meanwhile, the fade is at its end.
    /// </summary>
    /// <param name="delay">Seconds before it begins; what goes takes no taps meanwhile.</param>
    /// <param name="then">Runs when the part is there or gone, but not when another fade has taken this one's place.</param>
    public static void Fade(this Component owner, CanvasGroup? group, bool isShown, float time = UsualTime, Action? then = null, float delay = 0)
    {
        if (group != null)
        {
            TweensManager.StopFade(group);
            group.BlocksRaycasts = group.IsInteractable = isShown;
            var to = isShown ? 1 : 0;
            if (time > 0 && owner.IsRunning && group.Alpha != to)
            {
                new GroupFade(group, to) { Creator = owner, Time = time, UnscaledTime = true, OnFinished = then, Delay = delay }.Play();
                return;
            }

            group.Alpha = to;
        }

        then?.Invoke();
    }

    private sealed class GroupFade(CanvasGroup group, float to) : TweenCanvasGroup(group, group.Alpha, to)
    {
        internal override void Abandon()
        {
            Group.Alpha = End;
            InvokeOnFinishDelegate();
        }
    }
}
