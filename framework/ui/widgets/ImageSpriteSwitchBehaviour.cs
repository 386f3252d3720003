using Engine;

namespace OrrisKit;

/// <summary>Shows one of several pictures by its number.</summary>
public class ImageSpriteSwitchBehaviour : Component
{
    /// <summary>Without it the picture on the same object.</summary>
    internal Picture? _image;

    /// <summary>Ids of pictures.</summary>
    internal List<string> _sprites = [];

    private readonly Queue<int> _onEnable = [];
    private bool _isInstantioned;

    /// <summary>Waits until the component is switched on for the first time.</summary>
    public void SwitchImage(int index)
    {
        if (_isInstantioned)
            SwitchImageInternal(index);
        else
            _onEnable.Enqueue(index);
    }

    public void SwitchImageInternal(int index)
    {
        if (GetImage() is not { } image)
            Log.Error("Cannot get image in Image Sprite switch behaviour");
        else if (index < 0 || index >= _sprites.Count)
            Log.Error($"Can't get sprite by index: {index} in ImageSpriteSwitchBehaviour");
        else
            image.Id = _sprites[index];
    }

    public Picture? GetImage() => _image ??= Get<Picture>();

    protected override void OnEnable()
    {
        _isInstantioned = true;
        while (_onEnable.TryDequeue(out var index))
            SwitchImageInternal(index);
    }
}

/// <summary>The same for things of the world.</summary>
public sealed class SpriteRendererSwitchBehaviour : ImageSpriteSwitchBehaviour;
