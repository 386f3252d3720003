/*
 * Puts a family's icon on the Picture of the same scene object, and hides that picture for an
 * unknown family or one without an icon.
 */
namespace Tarvello;

/// <summary>Shows a family on the picture of its own object.</summary>
public sealed class FamilyIconBehaviour : Component
{
    private Picture? _image;

    public void Setup(Family family)
    {
        // Until OnCreate has fetched the picture, the call does nothing.
        if (_image == null)
            return;
        var icon = family == Family.Unknown ? null : FamilyIconManager.GetIcon(family);
        _image.Id = icon ?? "";
        _image.IsEnabled = icon != null;
    }

    public void Disable() => _image?.IsEnabled = false;

    protected override void OnCreate() => _image = Get<Picture>();
}
