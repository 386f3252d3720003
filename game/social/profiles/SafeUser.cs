namespace TarvelLogic;

/// <summary>Another player, as everybody may see him.</summary>
public sealed class SafeUser(SafeUserModel? model) : DataObject<SafeUserModel>(model)
{
    public string UserId => Data.UserId;
}
