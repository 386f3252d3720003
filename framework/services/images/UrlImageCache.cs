/*
 * Fetches pictures by web address and keeps them as files named after the MD5 of the address.
 * GetAsync looks on the disk first, downloads if nothing usable is there, and hands the picture
 * back while Write stores a copy in the background. Each kept picture has a JSON record beside it
 * with the time of its last use; Read refreshes that time, and DeleteOldFilesInStreamingAssets
 * goes by it. The two static sets are shared by all calls and are touched only under their locks.
 */
using Engine;
using SkiaSharp;

namespace OrrisKit;

/// <summary>Pictures of the web, kept on the disk for the next time.</summary>
public static class UrlImageCache
{
    /// <summary>
    /// Ten downloads at most: attempts 0 to 9 may call the web, and attempt 10 only looks on the
    /// disk once more. At 10 seconds a try, a silent server costs about 100 seconds.
    /// </summary>
    private const int MostTries = 10;
    private const double SecondsInDay = 86400;
    private const string Extension = "png";

    /// <summary>
    /// Picture paths that are being written or whose writing failed; Write passes over them.
    /// </summary>
    private static readonly HashSet<string> _inWritesOnPath = [];
    private static readonly HashSet<string> _lastUsedTemp = [];

    public static string StreamingAssetsUrlImagesPath => Path.Combine(DataFolder.Path, "ImageFromUrl");

    /// <summary>A server that takes calls and says nothing is asked ten times too.</summary>
    internal static double SecondsForTry { get; set; } = 10;

    /// <summary>None when the picture can't be had.</summary>
    internal static async Task<SKImage?> GetAsync(string address)
    {
        var key = ImageBundle.CreateMD5(address);
        for (var attempt = 0; ; attempt++)
        {
            // Looked up anew in each round, so a picture that another call has stored meanwhile
            // ends the tries.
            if (await Task.Run(() => Read(key)) is { } known)
                return known;
            if (attempt == MostTries || !WebCall.IsWebAddress(address))
                break;
            var call = new WebCall(HttpMethod.Get, address) { MostBytes = PictureDecoder.MostBytes, Seconds = SecondsForTry };
            await call.SendAsync();
            if (call.Error == null && await Task.Run(() => TryDecode(call.Body, address)) is { } picture)
            {
                Write(picture, key, address);
                return picture;
            }
        }

        Log.Exception("Wasn't able to download image from url after 10 retries");
        return null;
    }

    /// <summary>Deletes what nobody has looked at for so many days. For a game that shows many pictures of the web.</summary>
    public static Task DeleteOldFilesInStreamingAssets(double daysLifeTime, string path) => Task.Run(() =>
    {
        try
        {
            if (!Directory.Exists(path) || GameMaster.Serializer is not { } serializer)
                return;
            // Goes by the records: a picture without one isn't found here.
            foreach (var record in Directory.GetFiles(path, "*.json"))
                Delete(record, serializer, daysLifeTime);
        }
        catch (Exception exception)
        {
            Log.Exception("Exception in DeleteOldFilesInStreamingAssets: " + exception.Message);
        }
    });

    private static string PictureFile(string key) => Path.Combine(StreamingAssetsUrlImagesPath, $"{key}.{Extension}");

    /// <summary>
    /// For a key K the files are K.png and K.png.json.
    /// </summary>
    private static string RecordFile(string key) => PictureFile(key) + ".json";

    /// <summary>
    /// Only data that can't be decoded become null; other exceptions go on to the caller.
    /// </summary>
    private static SKImage? TryDecode(byte[] bytes, string source)
    {
        try
        {
            return PictureDecoder.Decode(bytes);
        }
        catch (InvalidDataException exception)
        {
            Log.Warning($"{source}: {exception.Message}");
            return null;
        }
    }

    private static SKImage? Read(string key)
    {
        try
        {
            // Both files must be there; Write makes the record last, so a picture without one
            // counts as missing.
            if (!File.Exists(RecordFile(key)) || !File.Exists(PictureFile(key)))
                return null;
            if (TryDecode(File.ReadAllBytes(PictureFile(key)), PictureFile(key)) is not { } picture)
            {
                // Half a file, after a full disk for example.
                File.Delete(PictureFile(key));
                return null;
            }

            SaveLastUsedTimestamp(RecordFile(key));
            return picture;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Counts as a miss, so GetAsync goes on to the web.
            Log.Warning("A kept picture can't be read: " + exception.Message);
            return null;
        }
    }

    private static void Write(SKImage picture, string key, string address)
    {
        var path = PictureFile(key);
        lock (_inWritesOnPath)
            if (!_inWritesOnPath.Add(path))
                return;
        // Its last user may leave before it is written.
        var copy = picture.Subset(new SKRectI(0, 0, picture.Width, picture.Height));
        var now = Timer.ServerTimestamp();
        _ = Task.Run(() =>
        {
            try
            {
                using (copy)
                {
                    Directory.CreateDirectory(StreamingAssetsUrlImagesPath);
                    // Written under another name and then moved, so that Read doesn't meet a
                    // half-written file under the final one.
                    ImageBundle.WriteTextureToFile(copy, path + ".new", ImageBundleType.PNG);
                    File.Move(path + ".new", path, overwrite: true);
                }

                var record = new UrlImageFileData { Created = now, LastUsed = now, FileName = key, Extension = Extension, Url = address };
                // A record can outlive its picture, since Read deletes a damaged picture alone;
                // then it stays as it was.
                if (!File.Exists(RecordFile(key)))
                    File.WriteAllText(RecordFile(key), GameMaster.Serializer.Serialize(record, false));
                lock (_inWritesOnPath)
                    _inWritesOnPath.Remove(path);
            }
            catch (Exception exception)
            {
                // A full or protected disk stays so: in this run the picture isn't tried again.
                Log.Warning("Exception in WriteTextureToStreamingAssets: " + exception.Message);
            }
        });
    }

    /// <summary>Once for each picture and run.</summary>
    private static void SaveLastUsedTimestamp(string record)
    {
        // Entered before the writing, so a failure isn't tried again in this run.
        lock (_lastUsedTemp)
            if (!_lastUsedTemp.Add(record))
                return;
        try
        {
            if (GameMaster.Serializer?.Deserialize<UrlImageFileData>(File.ReadAllText(record)) is { } data)
                File.WriteAllText(record, GameMaster.Serializer.Serialize(data with { LastUsed = Timer.ServerTimestamp() }, false));
        }
        catch (Exception exception)
        {
            Log.Warning("Exception in SaveLastUsedTimestamp: " + exception.Message);
        }
    }

    private static void Delete(string record, IJsonSerializer serializer, double daysLifeTime)
    {
        try
        {
            // With 30 days the margin is 30 * 86400 = 2592000 seconds: a LastUsed of 1000000 keeps
            // the picture until 3592000. A record that reads as null is left alone.
            if (serializer.Deserialize<UrlImageFileData>(File.ReadAllText(record)) is not { } data
                || data.LastUsed + daysLifeTime * SecondsInDay > Timer.ServerTimestamp())
                return;
            File.Delete(record);
            // A damaged record may name any file.
            var name = $"{data.FileName}.{data.Extension}";
            // The name must be a bare file name with the extension png. The backslash is checked
            // by itself because GetFileName doesn't take it for a separator outside Windows.
            if (name != Path.GetFileName(name) || name.Contains('\\') || data.Extension != Extension)
                return;
            var picture = Path.Combine(Path.GetDirectoryName(record)!, name);
            File.Delete(picture);
            Log.Info("Delete old file: " + picture);
        }
        catch (Exception exception)
        {
            Log.Exception("Exception in DeleteOldFilesInStreamingAssets in foreach: " + exception.Message);
        }
    }
}

/// <summary>What is known of a kept picture.</summary>
public sealed record UrlImageFileData
{
    public double Created { get; init; }

    public double LastUsed { get; init; }

    public string FileName { get; init; } = "";

    public string Extension { get; init; } = "";

    public string Url { get; init; } = "";
}
