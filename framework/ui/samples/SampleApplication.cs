/*
 * Lets a sample page run on its own by supplying the application object, the translations and the
 * JSON serializer that widgets ask for. A page carries SampleServices, which on creation looks for
 * the shared instances and adds those that are missing. The application it adds hands out a
 * SampleSerializer, which works on the calling thread and leaves only its callbacks for the main
 * thread's queue.
 */
using Engine;
using Newtonsoft.Json;

namespace OrrisKit.Samples;

/// <summary>An application object without a game: it moves what is animated and keeps the settings.</summary>
internal class SampleApplication : GameMaster
{
    /// <summary>
    /// Gives back an action that does nothing, as UnblockInput does, so a caller can invoke the
    /// result but input is never held up here.
    /// </summary>
    public override Action BlockInput() => static () => { };

    public override Action<bool> UnblockInput() => static _ => { };

    protected override IJsonSerializer CreateSerializer() => new SampleSerializer();

    /// <summary>
    /// Fixed answers, true for the questions and 30 for the number; the setters drop what they are
    /// given, so no choice is remembered.
    /// </summary>
    protected override PrivacyConfig GetPrivacyConfig() => new(
        static () => true, static _ => { }, static () => true, static _ => { }, static () => 30, static _ => { }, static () => true, static _ => { }, static () => { });
}

/// <summary>Brings what the framework's widgets need, where no game is running that has it already.</summary>
internal sealed class SampleServices : Component
{
    protected override void OnCreate()
    {
        // Looks before adding, so a second page, or one opened inside a running game, keeps the
        // instance that is there.
        if (GameMaster.OrriskitInstance == null)
            SceneObject.Add(new SceneObject("Application", new Application()));
        if (Translations.Instance == null)
            SceneObject.Add(new SceneObject("Texts", new Translations { _destroyOnSceneChange = true }));
    }

    private sealed class Application : SampleApplication
    {
        protected override OrriskitConfig GetOrriskitConfig() => new();
    }
}

/// <summary>Answers at once; the game has one that works on other threads.</summary>
internal sealed class SampleSerializer : IJsonSerializer
{
    public T? Deserialize<T>(string? json)
    {
        try
        {
            // Null makes Json.NET throw, and so does malformed text. Both end in the catch as a
            // log entry and the default value, so a caller can't tell a failed read from a real
            // null or zero.
            return JsonConvert.DeserializeObject<T>(json!);
        }
        catch (Exception exception)
        {
            Log.Exception($"Problem with deserialization: {exception}");
            return default;
        }
    }

    public string Serialize(object? objectToSerialize, bool intended) =>
        JsonConvert.SerializeObject(objectToSerialize, intended ? Formatting.Indented : Formatting.None);

    public void SerializeAsync(object? objToSerialize, Action<string?>? onSerializationFinished, bool intended)
    {
        // The text is made before the method returns, so later changes to the object don't reach
        // it. Only the callback waits, and a failure to serialize is thrown straight at the
        // caller.
        var text = Serialize(objToSerialize, intended);
        MainThread.Post(() => onSerializationFinished?.Invoke(text));
    }

    public void DeserializeAsync<T>(string? objToDeserialize, Action<T?>? onDeserializationFinished)
    {
        var read = Deserialize<T>(objToDeserialize);
        MainThread.Post(() => onDeserializationFinished?.Invoke(read));
    }

    /// <summary>
    /// The task is already complete when it is returned; an error in Serialize is thrown from the
    /// call itself and not stored in the task.
    /// </summary>
    public Task<string> SerializeAsync(object? objToSerialize, bool intended) => Task.FromResult(Serialize(objToSerialize, intended));

    public Task<T?> DeserializeAsync<T>(string? objToDeserialize) => Task.FromResult(Deserialize<T>(objToDeserialize));
}
