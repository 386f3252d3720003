using Engine;

namespace OrrisKit.Tweens;

/// <summary>Moves all running tweens on, once a frame.</summary>
public static class TweensManager
{
    private static readonly List<(Tween? Tween, SceneObject Owner)> Running = [];

    public static void RegisterTween(Tween tween)
    {
        if (!tween.Creator.IsDestroyed())
            Running.Add((tween, tween.Creator!.SceneObject));
    }

    /// <summary>A tween that starts while this runs first moves in the next frame.</summary>
    public static void Update()
    {
        var (scaled, unscaled) = (Time.Delta, Time.UnscaledDelta);
        var count = Running.Count;
        for (var i = 0; i < count; i++)
        {
            if (Running[i] is ({ } tween, var owner) && (tween.IsWaitingToBeDestroyed() || IsAbandoned(tween, owner) || HasEnded(tween, scaled, unscaled)))
                Running[i] = (null, owner);
        }

        if (count > 0)
            Running.RemoveAll(static running => running.Tween == null);
    }

    /// <summary>A part of the screen has one opacity, so only its latest fade goes on.</summary>
    internal static void StopFade(CanvasGroup group)
    {
        foreach (var (tween, _) in Running)
        {
            if (tween is TweenCanvasGroup fade && fade.Group == group)
                fade.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        }
    }

    private static bool IsAbandoned(Tween tween, SceneObject owner)
    {
        if (!owner.IsDestroyed && owner.IsActiveSelf)
            return false;
        tween.Abandon();
        return true;
    }

    /// <summary>Moves the tween and answers whether it has ended. One whose target fails ends alone; the others must not stand still with it.</summary>
    private static bool HasEnded(Tween tween, float scaled, float unscaled)
    {
        try
        {
            tween.Update(scaled, unscaled);
        }
        catch (Exception exception)
        {
            Log.Exception($"{tween.GetType().Name} of '{tween.Creator?.SceneObject.Name}' failed and ended: {exception}");
            return true;
        }

        if (!tween.IsFinished())
            return false;
        tween.InvokeOnFinishDelegate();
        return true;
    }
}
