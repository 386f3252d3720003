namespace OrrisKit;

/// <summary>The loaded image bundles. The game ships its pictures, so there are none yet.</summary>
public sealed class ImageAssetBundles;
