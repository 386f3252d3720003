/*
 * Places children in a row or a column with one algorithm: sizes are split into along and across
 * the line, and isVertical decides which of them is x and which y. Arrange first adds up what the
 * children of fixed size need, may then fit the group to that, and lastly walks along the line,
 * sharing out what room is left. Setters only mark the group dirty, so several changes in a frame
 * can end in one arrangement.
 */
using System.Numerics;

namespace Engine;

/// <summary>Children one after another along one direction.</summary>
public abstract class Line(bool isVertical) : LayoutGroup
{
    private float _spacing;
    private Align _align = Align.Start;
    private Align _crossAlign = isVertical ? Align.Stretch : Align.Center;

    public float Spacing
    {
        get => _spacing;
        set => Set(ref _spacing, value);
    }

    /// <summary>Where the children stand along the line when room is left.</summary>
    public Align Align
    {
        get => _align;
        set => Set(ref _align, value);
    }

    /// <summary>Where each child stands across the line; <see cref="Align.Stretch"/> makes it as wide as the group.</summary>
    public Align CrossAlign
    {
        get => _crossAlign;
        set => Set(ref _crossAlign, value);
    }

    protected override void Arrange(IReadOnlyList<SceneObject> children)
    {
        var (before, after) = isVertical ? (Padding.Top, Padding.Bottom) : (Padding.Left, Padding.Right);
        var (crossBefore, crossAfter) = isVertical ? (Padding.Left, Padding.Right) : (Padding.Top, Padding.Bottom);
        var shares = children.Sum(static child => child.Get<LayoutElement>()?.Flexible ?? 0);
        // Flexible children add no length of their own here, only the spacing around them; they
        // live on the room left over.
        var needed = before + after + (_spacing * Math.Max(0, children.Count - 1))
            + children.Where(static child => child.Get<LayoutElement>() is not { Flexible: > 0 }).Sum(Along);
        if (FitsContent)
        {
            // Stretched children take their cross size from the group, so the group keeps its own
            // instead of asking them.
            var cross = _crossAlign == Align.Stretch ? AcrossOf(Box.ActualSize) : crossBefore + crossAfter + children.Select(Across).DefaultIfEmpty(0).Max();
            Box.ActualSize = Vector(needed, cross);
        }

        // Never negative: when the children need more than there is, they run past the end and
        // flexible ones get no length.
        var room = Math.Max(0, AlongOf(Box.ActualSize) - needed);
        // Flexible children use up the room, so alignment counts only without them.
        var at = before + (shares > 0 ? 0 : _align switch { Align.Center => room / 2, Align.End => room, _ => 0 });
        var crossRoom = AcrossOf(Box.ActualSize) - crossBefore - crossAfter;
        foreach (var child in children)
        {
            var flexible = child.Get<LayoutElement>()?.Flexible ?? 0;
            // With length 300, spacing 10, no padding, a fixed child of 100 and shares of 1 and 2,
            // needed is 120 and the room of 180 splits into 60 and 120.
            var along = flexible > 0 ? room * flexible / shares : Along(child);
            var across = _crossAlign == Align.Stretch ? crossRoom : Across(child);
            var crossAt = crossBefore + _crossAlign switch { Align.Center => (crossRoom - across) / 2, Align.End => crossRoom - across, _ => 0 };
            if (isVertical)
                Place(child, crossAt, at, new Vector2(across, along));
            else
                Place(child, at, crossAt, new Vector2(along, across));
            at += along + _spacing;
        }
    }

    private float Along(SceneObject child) => AlongOf(child.Box.ActualSize);

    private float Across(SceneObject child) => AcrossOf(child.Box.ActualSize);

    private float AlongOf(Vector2 size) => isVertical ? size.Y : size.X;

    private float AcrossOf(Vector2 size) => isVertical ? size.X : size.Y;

    private Vector2 Vector(float along, float across) => isVertical ? new Vector2(across, along) : new Vector2(along, across);
}

public sealed class Column() : Line(isVertical: true);

public sealed class Row() : Line(isVertical: false);
