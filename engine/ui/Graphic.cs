using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Something visible that fills its object's rectangle. Objects are drawn in the tree's order, a parent before its children.</summary>
public abstract class Graphic : Component, IHitTarget
{
    private SKColor _color = SKColors.White;

    public SKColor Color
    {
        get => _color;
        set => Set(ref _color, value);
    }

    /// <summary>Grows with every change of what it draws, so that the renderer finds the changed places.</summary>
    internal int Version { get; private set; }

    /// <summary>Off: the pointer passes through to what lies beneath.</summary>
    public bool CatchesPointer { get; set; } = true;

    /// <summary>Its rectangle reaches into the picture, whatever may cover it there, and whoever draws it does so now.</summary>
    public bool IsOnScreen
    {
        get
        {
            if (!IsRunning || SceneObject.GetInParents<WorldCamera>() is { IsRunning: false })
                return false;
            var size = Box.ActualSize;
            var place = Box.ToPicture(Screen.Size.Y).MapRect(new SKRect(0, 0, size.X, size.Y));
            return place.IntersectsWith(new SKRect(0, 0, Screen.Size.X, Screen.Size.Y));
        }
    }

    public virtual bool IsHit(Vector2 worldPoint) => Box.Contains(worldPoint);

    /// <summary>Draws with y growing downwards from the rectangle's upper left corner.</summary>
    protected internal abstract void Draw(Painter painter, SKRect bounds);

    protected internal override void OnEnable() => MarkDirty();

    protected internal override void OnDisable() => Screen.MarkDirty();

    protected internal void MarkDirty()
    {
        Version++;
        if (IsRunning)
            Screen.MarkDirty();
    }

    /// <summary>Takes over a value; only a real change asks for a new picture.</summary>
    protected bool Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return false;
        field = value;
        MarkDirty();
        return true;
    }
}
