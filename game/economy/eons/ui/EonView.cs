using System.Numerics;

namespace Tarvello;

/// <summary>A window on the living world of an eon. Mist can lie over it.</summary>
/// <param name="scale">Smaller shows more of the world.</param>
internal sealed class EonView(float scale = 1) : Component
{
    /// <summary>The part of a world that has the crest of the land, the shore and the first fish.</summary>
    private const float UpperEdge = 350;

    private readonly Panel _mist = new(Look.Night) { CatchesPointer = false };
    private SceneObject? _scenery;
    private AgeType _shown;

    /// <summary>0 is a clear view, 1 hides everything.</summary>
    public float Mist
    {
        set => _mist.Color = _mist.Color.WithAlpha((byte)(255 * Math.Clamp(value, 0, 1)));
    }

    /// <summary>Its place on the screen, cut to this form.</summary>
    public SceneObject In(Corners corners) => new("View", new Mask { Corners = corners }, this) { new SceneObject("Mist", _mist).Fill() };

    /// <param name="eon">None shows only the night.</param>
    public void Show(AgeType? eon)
    {
        if (eon == _shown)
            return;
        _scenery?.Destroy();
        _scenery = null;
        _shown = eon ?? AgeType.Unknown;
        if (_shown == AgeType.Unknown)
            return;
        _scenery = WorldTemplate.CreateScenery(_shown);
        SceneObject.Add(_scenery);
        _scenery.MakeFirstSibling();
        var box = _scenery.Box;
        box.AnchorMin = new Vector2(0.5f, 1);
        box.AnchorMax = new Vector2(0.5f, 1);
        box.Pivot = new Vector2(0.5f, 1);
        box.Scale = new Vector2(scale);
        box.Size = new Vector2(Box.Width / scale, Screen.DesignSize.Y);
        box.Position = new Vector2(0, UpperEdge * scale);
    }
}
