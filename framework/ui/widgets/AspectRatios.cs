using System.Numerics;
using Engine;

namespace OrrisKit;

/// <summary>Follows the shape of the screen, also when the player changes the window's.</summary>
public abstract class AspectRatioComponent : Component
{
    /// <summary>The screen is measured upright: height to width.</summary>
    internal bool Portrait = true;

    /// <summary>Looks in every frame, for whoever tries out values while the game runs.</summary>
    internal bool UpdateInEditor;

    public abstract void Refresh();

    private protected float Ratio => Portrait ? (float)Screen.PixelHeight / Screen.PixelWidth : (float)Screen.PixelWidth / Screen.PixelHeight;

    protected override void OnEnable()
    {
        Listen(Screen.SizeChanged, Refresh);
        Refresh();
    }

    protected override void OnUpdate()
    {
        if (UpdateInEditor)
            Refresh();
    }
}

/// <summary>Puts an object elsewhere on screens of three shapes; on others it stays where it is.</summary>
public sealed class AspectRatioPositionChanger : AspectRatioComponent
{
    private const float Tolerance = 0.02f;

    internal Vector2 InitialPosition;
    internal Vector2 Aspect3per2Move = Vector2.One;
    internal Vector2 Aspect16per9Move = Vector2.One;
    internal Vector2 Aspect16per10Move = Vector2.One;

    public override void Refresh()
    {
        var ratio = Ratio;
        if (IsNear(16 / 9f))
            Box.LocalPosition = InitialPosition + Aspect16per9Move;
        else if (IsNear(16 / 10f))
            Box.LocalPosition = InitialPosition + Aspect16per10Move;
        else if (IsNear(3 / 2f))
            Box.LocalPosition = InitialPosition + Aspect3per2Move;

        bool IsNear(float shape) => Math.Abs(ratio - shape) <= Tolerance;
    }
}

/// <summary>Gives an object a size of its own on screens of seven shapes; on others it has that of 16 to 9.</summary>
public sealed class AspectRatioScaler : AspectRatioComponent
{
    private const float Tolerance = 0.03f;
    private const float SquareTolerance = 0.025f;

    internal Vector2 Aspect3per2Scale = Vector2.One;
    internal Vector2 Aspect4per3Scale = Vector2.One;
    internal Vector2 Aspect16per9Scale = Vector2.One;
    internal Vector2 Aspect16per10Scale = Vector2.One;
    internal Vector2 Aspect21per9Scale = Vector2.One;
    internal Vector2 Aspect18_5per9cale = Vector2.One;
    internal Vector2 Aspect1per1cale = Vector2.One;

    /// <summary>Finds out by itself whether the screen stands upright.</summary>
    internal bool BothAspects = true;

    public override void Refresh()
    {
        if (BothAspects)
            Portrait = Screen.PixelWidth < Screen.PixelHeight;
        var ratio = Ratio;
        Box.Scale = IsNear(16 / 9f) ? Aspect16per9Scale
            : IsNear(16 / 10f) ? Aspect16per10Scale
            : IsNear(3 / 2f) ? Aspect3per2Scale
            : IsNear(4 / 3f) ? Aspect4per3Scale
            : IsNear(21 / 9f) ? Aspect21per9Scale
            : IsNear(18.5f / 9) ? Aspect18_5per9cale
            : IsNear(1, SquareTolerance) ? Aspect1per1cale
            : Aspect16per9Scale;

        bool IsNear(float shape, float tolerance = Tolerance) => Math.Abs(ratio - shape) <= tolerance;
    }
}
