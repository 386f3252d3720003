/*
 * Carries a picture as Base64 text or as a web address and turns it into an SKImage, bytes or a
 * file and back. HasImageUrl decides which of the two a loader takes. Decoding goes through
 * PictureDecoder, encoding through the private GetBytes, and both ways refuse
 * ImageBundleType.Undefined, by null or an exception. FirestoreImageBundle holds the same values
 * as init-only properties, and the two conversion methods copy them one by one.
 */
using System.Collections;
using System.Security.Cryptography;
using System.Text;
using Engine;
using SkiaSharp;

namespace OrrisKit;

public enum ImageBundleType
{
    /// <summary>
    /// Being 0, this is what a bundle has whose Type was never set.
    /// </summary>
    Undefined = 0,
    JPEG = 1,
    PNG = 2,
}

/// <summary>Marks a field that holds a picture as data.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ImageBundleAttribute : Attribute;

/// <summary>A picture carried as data: the encoded picture itself, or the web address of one.</summary>
public sealed class ImageBundle
{
    public string Name { get; set; } = "";

    /// <summary>
    /// If set, it is the key under which the picture is shared, unless HasImageUrl is true.
    /// Changing it between loading and unloading makes UnloadAsset look under another key.
    /// </summary>
    public string Md5 { get; set; } = "";

    public double CreationTs { get; set; }

    /// <summary>Base64.</summary>
    public string Encoded { get; set; } = "";

    public ImageBundleType Type { get; set; }

    public bool HasImageUrl { get; set; }

    public string ImageUrl { get; set; } = "";

    /// <summary>A picture without caching; the caller disposes it.</summary>
    public static SKImage? GetTexture(ImageBundle bundle) =>
        bundle.Type == ImageBundleType.Undefined ? null : GetTexture(Convert.FromBase64String(bundle.Encoded), bundle.Type);

    /// <exception cref="InvalidDataException">These bytes are no picture that the game shows.</exception>
    public static SKImage GetTexture(byte[] bytes, ImageBundleType type) =>
        type == ImageBundleType.Undefined ? throw new InvalidDataException("Bundle type is undefined") : PictureDecoder.Decode(bytes);

    /// <summary>None for a missing file.</summary>
    public static SKImage? ReadTextureFromFile(string path, ImageBundleType type)
    {
        if (type != ImageBundleType.Undefined)
            return File.Exists(path) ? GetTexture(File.ReadAllBytes(path), type) : null;
        Log.Debug("Bundle type is undefined");
        return null;
    }

    /// <summary>
    /// Overwrites an existing file. The folder must exist, since File.WriteAllBytes creates none;
    /// false comes only for Undefined, while a disk error throws.
    /// </summary>
    public static bool WriteTextureToFile(SKImage texture, string path, ImageBundleType type)
    {
        if (GetBytes(texture, type) is not { } bytes)
        {
            Log.Debug("Bundle type is undefined");
            return false;
        }

        File.WriteAllBytes(path, bytes);
        return true;
    }

    /// <summary>
    /// Runs nothing until the enumerator is first advanced; then the callback gets the bytes, or
    /// null for Undefined.
    /// </summary>
    public static IEnumerator GetBytesFromTexture(SKImage texture, ImageBundleType type, Action<byte[]?> bytes)
    {
        bytes(GetBytes(texture, type));
        yield break;
    }

    /// <summary>The last part of an address that has a "."; empty when there is none.</summary>
    public static string GetFileNameFromUrl(string url, bool extension)
    {
        var name = Array.FindLast(url.Split('/'), static part => part.Contains('.')) ?? "";
        // Cuts at the first dot: "pics/cat.small.png" gives "cat.small.png" with the extension and
        // "cat" without. The empty name is returned as it is, since IndexOf would give -1 and the
        // range would throw.
        return extension || name == "" ? name : name[..name.IndexOf('.')];
    }

    /// <summary>Names pictures, nothing more: MD5 keeps no secret.</summary>
    public static string CreateMD5(string input) => Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(input)));

    public void Encode(SKImage texture2D, ImageBundleType type)
    {
        Encoded = GetBytes(texture2D, type) is { } bytes ? Convert.ToBase64String(bytes) : "";
        // Hashes the Base64 text, not the bytes, just as LoadedImageBundle.GetMd5 does when Md5 is
        // empty, so both name the picture alike.
        Md5 = CreateMD5(Encoded);
        CreationTs = Timer.CleanTimestamp();
        Type = type;
    }

    public void Unload() => GameMaster.ImageAssetBundles?.UnloadAsset(this);

    public FirestoreImageBundle ToFirestoreModel() => new()
    {
        Name = Name, Md5 = Md5, CreationTs = CreationTs, Encoded = Encoded, Type = Type, HasImageUrl = HasImageUrl, ImageUrl = ImageUrl,
    };

    public override string ToString() => $"Image Bundle (: ${Name}({Md5}), {Timer.UnixTimeStampToDateTime(CreationTs)}, Type: {Type})";

    private static byte[]? GetBytes(SKImage texture, ImageBundleType type)
    {
        if (type == ImageBundleType.Undefined)
            return null;
        using var data = texture.Encode(type == ImageBundleType.JPEG ? SKEncodedImageFormat.Jpeg : SKEncodedImageFormat.Png, 90);
        return data.ToArray();
    }
}

/// <summary>The same as a document stores it.</summary>
public sealed record FirestoreImageBundle
{
    public string Name { get; init; } = "";

    public string Md5 { get; init; } = "";

    public double CreationTs { get; init; }

    public string Encoded { get; init; } = "";

    public ImageBundleType Type { get; init; }

    public bool HasImageUrl { get; init; }

    public string ImageUrl { get; init; } = "";

    public ImageBundle ToImageBundle() => new()
    {
        Name = Name, Md5 = Md5, CreationTs = CreationTs, Encoded = Encoded, Type = Type, HasImageUrl = HasImageUrl, ImageUrl = ImageUrl,
    };
}
