namespace OrrisKit;

/// <summary>The way to the realtime database that carries chats, guild parties and craft logs.</summary>
public sealed class FirebaseDb(MobileAndEditorFirebase main)
{
    private ILiveDatabase? _database;

    public bool IsDatabaseAvailable => _database != null;

    public void Initialize()
    {
        Log.Info("Initialization of Firebase DB");
        _database = main.Application?.Database;
        if (_database == null)
            Log.Warning("Database root is null");
        _database?.SetDebugLog(GameMaster.Device.IsEditor() || GameMaster.Device.IsDevelopment());
    }

    /// <summary>None while there is no database: then the features that live in it are not available.</summary>
    public ILiveReference? GetReference(string path)
    {
        if (_database == null && GameMaster.Device.IsDevelopment())
            Log.Warning("Database is not avaialalble");
        return _database?.GetReference(path);
    }
}
