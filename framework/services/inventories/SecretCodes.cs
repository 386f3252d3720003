using Engine;
using OrrisKit.InventoryModule;

namespace OrrisKit;

/// <summary>
/// Redeems gift codes that lie in the document database. The player's own program notes there what he has redeemed and names
/// the reward, so a game may use this only where a server checks both. This one redeems its codes at its own server instead.
/// </summary>
public abstract class SecretCodes
{
    private static MobileAndEditorFirebase Hub => GameMaster.Firebase;

    public abstract bool IsAbleToBeUsedOnThisPlatform { get; }

    public bool IsLoggedIn => Hub.Auth.IsLoggedIn;

    public string? UserId => Hub.Auth.User?.UserId;

    public DocumentReference UserClaims => Hub.Firestore.Collection("SecretCodeClaims").Document(UserId ?? "");

    private static CollectionReference Codes => Hub.Firestore.Collection("SecretCodes");

    public DocumentReference GetCodeDocRef(string code) => Codes.Document(code);

    public bool IsAbleToBeUsed() => IsAbleToBeUsedOnThisPlatform && Hub.IsSafeToUse && IsLoggedIn;

    /// <summary>Grants nothing: that is up to the caller, after a success.</summary>
    public async Task<SecretCodeResultModel> Claim(string code)
    {
        if (!PlatformServices.Current.HasNetwork())
            return new(SecretCodeClaimResult.NoInternetConnection);
        if (!IsAbleToBeUsed())
            return new(SecretCodeClaimResult.UnableToUseSecretCodesOnThisPlatform);
        if (!CollectionReference.IsValidId(code) || await Hub.Firestore.GetDoc<FirestoreSecretCode>(GetCodeDocRef(code), warnOnMissing: false) is not { } found)
            return new(SecretCodeClaimResult.CodeNotFound);
        if (found.Reward is not { Length: > 0 } reward)
            return new(SecretCodeClaimResult.InvalidCodeRewards);
        try
        {
            var isNew = await Hub.Firestore.Transation(transaction => Mark(transaction, code));
            return isNew ? new(SecretCodeClaimResult.Success) { Reward = reward.ToItemAmounts() } : new(SecretCodeClaimResult.AlreadyClaimed);
        }
        catch (Exception exception)
        {
            Log.Exception($"A code could not be marked as used: {exception.Message}");
            return new(SecretCodeClaimResult.UnableToMarkAsUsed);
        }
    }

    public async void Claim(string code, Action<SecretCodeResultModel>? result)
    {
        var model = await Claim(code);
        if (result != null)
            MainThread.Post(() => result(model));
    }

    /// <summary>Reading and writing are one step, so that a lost answer or a second window opens no code twice.</summary>
    private async Task<bool> Mark(DocumentTransaction transaction, string code)
    {
        var snapshot = await transaction.GetSnapshotAsync(UserClaims);
        var claims = Hub.Firestore.GetDocFromSnapshot<FirestoreUserClaims>(snapshot, warnOnMissing: false) ?? new FirestoreUserClaims { UId = UserId };
        if (claims.Codes.Contains(code))
            return false;
        claims.Codes.Add(code);
        transaction.Set(UserClaims, claims);
        return true;
    }
}

public enum SecretCodeClaimResult
{
    Success = 0,
    AlreadyClaimed = 1,

    /// <summary>Kept for its number: whoever is not signed in hears that codes can't be used.</summary>
    NotLoggedIn = 2,
    NoInternetConnection = 3,
    CodeNotFound = 4,
    UnableToUseSecretCodesOnThisPlatform = 5,
    UnableToMarkAsUsed = 6,
    InvalidCodeRewards = 7,
}

public sealed record SecretCodeResultModel(SecretCodeClaimResult Result)
{
    /// <summary>Only after a success.</summary>
    public List<ItemAmountModel> Reward { get; init; } = [];
}

/// <summary>A code; its document is named after it.</summary>
public sealed record FirestoreSecretCode
{
    public int NumberOfUses { get; init; }

    public string? Code { get; init; }

    public FirestoreItemAmountModel[]? Reward { get; init; }

    [ServerTimestamp]
    public object? Timestamp { get; init; }
}

/// <summary>All codes that a user has redeemed, in their order.</summary>
public sealed record FirestoreUserClaims
{
    public string? UId { get; init; }

    public List<string> Codes { get; init; } = [];
}
