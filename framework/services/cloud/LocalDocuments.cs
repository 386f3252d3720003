using Newtonsoft.Json.Linq;

namespace OrrisKit;

/// <summary>Documents for the length of a run. Nothing that the game writes there has to outlive it.</summary>
public sealed class LocalDocuments : IDocumentDatabase
{
    private readonly Dictionary<string, JObject> _documents = [];

    public Task MergeAsync(DocumentReference document, object data)
    {
        lock (_documents)
        {
            if (!_documents.TryGetValue(document.Path, out var stored))
                _documents[document.Path] = stored = [];
            stored.Merge(JObject.FromObject(data));
        }

        return Task.CompletedTask;
    }

    /// <summary>None for a missing document.</summary>
    public JObject? Get(string path)
    {
        lock (_documents)
            return _documents.TryGetValue(path, out var document) ? (JObject)document.DeepClone() : null;
    }
}
