namespace TarvelLogic;

/// <summary>What became of an uploaded record.</summary>
public enum CloudSaveResult
{
    Stored,

    /// <summary>The server keeps a game of this player that has come further; <see cref="Backend.GetLoggedInUserSave"/> has it now.</summary>
    HeldIsFurther,

    Failed,
}

/// <summary>Uploads the player's record, so that it outlives the device.</summary>
public sealed class UserSaveAsyncSender
{
    /// <param name="result">Called exactly once: whether the server has the record.</param>
    public async void UpdateCloudSaveAsync(Action<bool>? result)
    {
        var isStored = await UploadAsync() == CloudSaveResult.Stored;
        result?.Invoke(isStored);
    }

    public async Task<CloudSaveResult> UploadAsync() =>
        GameManager.Backend.IsLoggedIn ? await SendSerializedUserRequest(OneMomentOfThePlayer()) : CloudSaveResult.Failed;

    private static string? OneMomentOfThePlayer()
    {
        GameManager.BringUpToDate();
        // The device remembers this moment too.
        GameManager.SaveSoon();
        return GameMaster.Serializer.Serialize(GameManager.Player, false);
    }

    private static async Task<CloudSaveResult> SendSerializedUserRequest(string? playerJson)
    {
        if (string.IsNullOrEmpty(playerJson))
        {
            Log.Warning("Failed to serialize user. Sendig aborted");
            return CloudSaveResult.Failed;
        }

        if (await new SavePlayerRequest(playerJson).AskAsync() is { Status: ResponseStatus.Ok } answer)
        {
            // Uploads may overtake each other, and then a later moment of this very game is held.
            return answer.RawData == SaveAnswer.HeldIsFurther && GameManager.Backend.GetLoggedInUserSave() is { } held && GameManager.IsAhead(held, GameManager.Player)
                ? CloudSaveResult.HeldIsFurther
                : CloudSaveResult.Stored;
        }

        Log.Warning("Failed to send user save");
        return CloudSaveResult.Failed;
    }
}
