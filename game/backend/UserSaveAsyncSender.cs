namespace TarvelLogic;

/// <summary>Uploads the player's record, so that it outlives the device.</summary>
public sealed class UserSaveAsyncSender
{
    /// <param name="result">Called exactly once: whether the server has the record.</param>
    public void UpdateCloudSaveAsync(Action<bool>? result)
    {
        if (!GameManager.Backend.IsLoggedIn)
        {
            result?.Invoke(false);
            return;
        }

        // A copy, so that the text is one moment of the player, and one that the device remembers too.
        GameManager.BringUpToDate();
        GameManager.SaveSoon();
        var player = DataObject<Player>.CopyDataInternal(GameManager.Player);
        GameMaster.Serializer.SerializeAsync(player, text => SendSerializedUserRequest(text, result), false);
    }

    private static void SendSerializedUserRequest(string? playerJson, Action<bool>? result)
    {
        if (string.IsNullOrEmpty(playerJson))
        {
            Log.Warning("Failed to serialize user. Sendig aborted");
            result?.Invoke(false);
            return;
        }

        new SavePlayerRequest(playerJson, reply =>
        {
            var isStored = reply is { Status: ResponseStatus.Ok };
            if (!isStored)
                Log.Warning("Failed to send user save");
            result?.Invoke(isStored);
        }).Send();
    }
}
