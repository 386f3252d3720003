using System.Numerics;
using OrrisKit.Tweens;
using Tarvello.Project.Scripts.UI;

namespace Tarvello;

/// <summary>It glides up when a drawer opens.</summary>
internal sealed partial class WorldView
{
    /// <summary>So far the world glides up when a drawer opens, so that shore and sea stay in sight.</summary>
    private const float Lift = 186;
    private const float SecondsToLift = 0.25f;

    /// <summary>Between the spark and a drawer, when the player has to see it; and between it and the top bar.</summary>
    private const float AirBelowSpark = 90;
    private const float AirAboveSpark = 230;

    private float _lifted;
    private float _liftFrom;
    private float _liftTo;
    private double _sparkIsWatchedUntil;

    /// <summary>While somebody tells the player to tap it; ask for it again and again.</summary>
    public void KeepSparkInSight() => _sparkIsWatchedUntil = Time.UnscaledNow + 0.5;

    /// <summary>Makes room for a panel: what is in the sky goes up behind the top bar.</summary>
    public bool IsLifted => _liftTo > 0;

    private void Glide()
    {
        var goal = 0f;
        if (Screen.FreeWidth >= Screen.Size.X && GameMaster.PopupManager.GetCurrentPopup<MinimizablePopup>() is { IsFolded: false } drawer)
        {
            goal = drawer.CoversSea ? Lift : 0;
            var spark = (Spark.Y * _place.Scale) - _place.Rise;
            if (Time.UnscaledNow < _sparkIsWatchedUntil && spark + AirBelowSpark - drawer.TopOnScreen is var hidden && hidden > goal)
                goal = Math.Min(hidden, spark - AirAboveSpark);
        }

        if (goal != _liftTo)
            (_liftFrom, _liftTo, _lifted) = (_liftFrom + ((_liftTo - _liftFrom) * Curves.EaseInOut(_lifted)), goal, 0);
        if (_lifted >= 1)
            return;
        _lifted = Math.Min(1, _lifted + ((float)Time.Delta / SecondsToLift));
        SceneObject.GetInParents<WorldCamera>()!.Position = new Vector2(0, -(_liftFrom + ((_liftTo - _liftFrom) * Curves.EaseInOut(_lifted))));
    }
}
