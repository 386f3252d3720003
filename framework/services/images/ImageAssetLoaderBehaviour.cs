/*
 * Puts an ImageBundle's picture on a target once it has been loaded. SetupBundle stores the
 * bundle, and LoadCurrentBundle asks GameMaster.ImageAssetBundles for it, at once if the component
 * runs, else when OnEnable comes. The answer arrives in Show, which drops it if the bundle has
 * changed meanwhile. _isHeld ties each load to one Unload in Release.
 */
using Engine;
using SkiaSharp;

namespace OrrisKit;

/// <summary>Shows a picture that has to be loaded first, and something else meanwhile.</summary>
public sealed class ImageAssetLoaderBehaviour(Picture targetImage, SceneObject? loadingSceneObject = null) : Component
{
    internal readonly Picture _targetImage = targetImage;
    internal readonly SceneObject? _loadingSceneObject = loadingSceneObject;

    private ImageBundle? _bundle;
    /// <summary>
    /// True from LoadAsset until Release, so that the shared count is raised and lowered once for
    /// each hold.
    /// </summary>
    private bool _isHeld;

    public event Action<SKImage>? OnLoaded;

    /// <summary>None takes the picture away; the one that is shown already stays.</summary>
    public void SetupBundle(ImageBundle? bundle)
    {
        if (bundle != null && _bundle != null && LoadedImageBundle.GetMd5(bundle) == LoadedImageBundle.GetMd5(_bundle))
            return;
        UnloadCurrentBundle();
        if (bundle == null)
            return;
        _bundle = bundle;
        if (IsRunning)
            LoadCurrentBundle();
    }

    public void LoadCurrentBundle()
    {
        if (_bundle is not { } bundle)
        {
            Log.Error("Can't load current bundle it's null");
            return;
        }

        if (_isHeld || GameMaster.ImageAssetBundles is not { } bundles)
            return;
        // Set before the call, because a picture that is loaded already comes back inside
        // LoadAsset, and Show would drop it if nothing were held.
        _isHeld = true;
        _loadingSceneObject.Activate();
        bundles.LoadAsset(bundle, picture => Show(bundle, picture), FilterMode.Point);
    }

    public void UnloadCurrentBundle()
    {
        // Release needs _bundle to unload it, so the field is cleared afterwards.
        Release();
        _bundle = null;
    }

    public void OnloadComplete(SKImage texture) => OnLoaded?.Invoke(texture);

    protected override void OnEnable()
    {
        _loadingSceneObject.Deactivate();
        _targetImage.SceneObject.Deactivate();
        if (_bundle != null)
            LoadCurrentBundle();
    }

    /// <summary>A screen that is put away keeps no picture in memory.</summary>
    protected override void OnDisable() => Release();

    /// <summary>
    /// _bundle is kept, so OnEnable can load the same picture again.
    /// </summary>
    private void Release()
    {
        _targetImage.SceneObject.Deactivate();
        _targetImage.Image = null;
        if (!_isHeld)
            return;
        _isHeld = false;
        _bundle!.Unload();
    }

    private void Show(ImageBundle bundle, SKImage? picture)
    {
        Log.Info("ImageAssetBundles : Loading image bundle finished: " + bundle.Name);
        // A late answer for a bundle that was replaced is told apart by reference.
        if (!_isHeld || _bundle != bundle)
        {
            Log.Info($"ImageAssetBundles : _bundle.Md5 != md5 {bundle.Name} skipping setup.");
            return;
        }

        _loadingSceneObject.Deactivate();
        if (picture == null)
            return;
        _targetImage.Image = picture;
        _targetImage.KeepsPixels = GameMaster.ImageAssetBundles?.FilterModeOf(bundle) == FilterMode.Point;
        _targetImage.SceneObject.Activate();
        OnloadComplete(picture);
        Log.Info($"ImageAssetBundles : Texture applied and activated of bundle : {bundle.Name}.");
    }
}
