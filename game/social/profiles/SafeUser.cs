namespace TarvelLogic;

/// <summary>Another player, as everybody may see him.</summary>
public sealed class SafeUser(SafeUserModel? model) : DataObject<SafeUserModel>(model)
{
    public string UserId => Data.UserId;

    /// <summary>Level of his soul stone.</summary>
    public int EnhanceLevel => Data.Enhances?.Count ?? 0;
}
