namespace OrrisKit;

/// <summary>The way to the realtime database that carries chats, guild parties and craft logs.</summary>
public sealed class FirebaseDb(MobileAndEditorFirebase main)
{
    private IDatabaseReference? _root;

    public bool IsDatabaseAvailable => _root != null;

    public void Initialize()
    {
        Log.Info("Initialization of Firebase DB");
        var database = main.Application?.Database;
        database?.SetVerboseLogging(GameMaster.Device.IsEditor() || GameMaster.Device.IsDevelopment());
        _root = database?.Root;
        if (_root == null)
            Log.Warning("Database root is null");
    }

    /// <summary>None while there is no database: then the features that live in it are not available.</summary>
    public IDatabaseReference? GetReference(string path)
    {
        if (_root != null)
            return _root.Child(path);
        if (GameMaster.Device.IsDevelopment())
            Log.Warning("Database is not avaialalble");
        return null;
    }
}
