using Engine;

namespace OrrisKit.Tweens;

/// <summary>Moves all running tweens on, once a frame.</summary>
public static class TweensManager
{
    private static readonly Dictionary<Tween, SceneObject> _dictionaryOfTweens = [];
    private static readonly List<Tween> _tweens = [];
    private static readonly List<Tween> _tweensToRemove = [];

    public static void RegisterTween(Tween tween)
    {
        if (!tween.Creator.IsDestroyed())
            _dictionaryOfTweens[tween] = tween.Creator!.SceneObject;
    }

    /// <summary>A tween that starts while this runs first moves in the next frame.</summary>
    public static void Update()
    {
        if (_dictionaryOfTweens.Count == 0)
            return;
        var (scaled, unscaled) = (Time.Delta, Time.UnscaledDelta);
        _tweens.Clear();
        _tweens.AddRange(_dictionaryOfTweens.Keys);
        foreach (var tween in _tweens)
        {
            var owner = _dictionaryOfTweens[tween];
            if (owner.IsDestroyed || !owner.IsActiveSelf || tween.IsWaitingToBeDestroyed() || HasEnded(tween, scaled, unscaled))
                _tweensToRemove.Add(tween);
        }

        foreach (var tween in _tweensToRemove)
            _dictionaryOfTweens.Remove(tween);
        _tweensToRemove.Clear();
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
