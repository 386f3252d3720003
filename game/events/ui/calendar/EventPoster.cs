using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>A piece of an event's own scene, which its colour grows over from below.</summary>
internal sealed class EventPoster
{
    private const float Corners = 20;

    private readonly Picture _picture = new() { KeepsAspect = false, CatchesPointer = false };
    private readonly Panel _veil = new(new PanelStyle()) { CatchesPointer = false };
    private readonly Panel _frame = new(new PanelStyle()) { CatchesPointer = false };

    /// <param name="veil">Share of the height that the colour covers.</param>
    public SceneObject Create(float veil, params ReadOnlySpan<SceneObject> content)
    {
        var lower = new SceneObject("Veil", _veil).Fill();
        lower.Box.AnchorMax = new Vector2(1, veil);
        var poster = new SceneObject("Poster", new Mask { Corners = Corners }) { new SceneObject("Scene", _picture).Fill(), lower };
        foreach (var piece in content)
            poster.Add(piece);
        poster.Add(new SceneObject("Frame", _frame).Fill());
        return poster;
    }

    /// <param name="isGrey">Nobody can take part now.</param>
    public void Show(EventConfig config, bool isGrey)
    {
        var color = config.GetColor();
        (_picture.Id, _picture.IsGrey) = (config.EventImageSprite, isGrey);
        _veil.Style = new PanelStyle { Fill = color.WithAlpha(0), FillBottom = color };
        _frame.Style = new PanelStyle { Corners = Corners, Border = color, BorderWidth = 3 };
    }
}
