namespace TarvelLogic;

/// <summary>Uploads the player's record, so that it outlives the device.</summary>
public sealed class UserSaveAsyncSender
{
    /// <param name="result">Called exactly once: whether the server has the record.</param>
    public async void UpdateCloudSaveAsync(Action<bool>? result)
    {
        var isStored = GameManager.Backend.IsLoggedIn && await SendSerializedUserRequest(OneMomentOfThePlayer());
        result?.Invoke(isStored);
    }

    private static string? OneMomentOfThePlayer()
    {
        GameManager.BringUpToDate();
        // The device remembers this moment too.
        GameManager.SaveSoon();
        return GameMaster.Serializer.Serialize(GameManager.Player, false);
    }

    private static async Task<bool> SendSerializedUserRequest(string? playerJson)
    {
        if (string.IsNullOrEmpty(playerJson))
        {
            Log.Warning("Failed to serialize user. Sendig aborted");
            return false;
        }

        if (await new SavePlayerRequest(playerJson).AskAsync() is { Status: ResponseStatus.Ok })
            return true;
        Log.Warning("Failed to send user save");
        return false;
    }
}
