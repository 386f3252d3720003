/*
 * Wraps a LocalDocuments and puts trouble in front of it, so tests see real storage until they ask
 * for a failure. Readings and commits pass through Fail first, which lets them go on, throws or
 * never ends; a commit in trouble therefore writes nothing. Reads and Writes are looked at on each
 * call and can be changed in the middle of a test.
 */
namespace OrrisKit.Tests;

/// <summary>A document database that loses its connection when the test wants it to.</summary>
internal sealed class FaultyDocuments : IDocumentDatabase
{
    private readonly LocalDocuments _inner = new();

    /// <summary>"fails" or "silent"; anything else works.</summary>
    public string Reads { get; set; } = "";

    public string Writes { get; set; } = "";

    /// <summary>
    /// Counts readings that fail or hang too, but not listeners.
    /// </summary>
    public int Read { get; private set; }

    /// <summary>Runs once between a reading and the writing after it.</summary>
    public Action? Meanwhile { get; set; }

    public async Task<DocumentSnapshot> GetAsync(DocumentReference document)
    {
        Read++;
        await Fail(Reads);
        return await _inner.GetAsync(document);
    }

    public async Task CommitAsync(IReadOnlyCollection<DocumentWrite> writes, IReadOnlyCollection<DocumentSnapshot> read)
    {
        var meanwhile = Meanwhile;
        // Cleared before it runs, so that a commit made by the action itself does not start it
        // again.
        Meanwhile = null;
        meanwhile?.Invoke();
        await Fail(Writes);
        await _inner.CommitAsync(writes, read);
    }

    /// <summary>
    /// Only "silent" matters here, and only at the moment of subscribing; with "fails" a listener
    /// still works.
    /// </summary>
    public IDisposable Listen(DocumentReference document, Action<DocumentSnapshot> onChanged) =>
        Reads == "silent" ? new Nothing() : _inner.Listen(document, onChanged);

    public IDisposable Listen(CollectionReference collection, Action<QuerySnapshot> onChanged) =>
        Reads == "silent" ? new Nothing() : _inner.Listen(collection, onChanged);

    private static Task Fail(string how) => how switch
    {
        "fails" => Task.FromException(new DocumentException(DocumentError.Unavailable, "no connection")),
        "silent" => new TaskCompletionSource().Task,
        _ => Task.CompletedTask,
    };

    private sealed class Nothing : IDisposable
    {
        public void Dispose()
        {
        }
    }
}
