/*
 * Wraps a guild invitation and judges by server time whether it still holds.
 */
namespace TarvelLogic;

public sealed class GuildInvitation(GuildInvitationModel? model) : DataObject<GuildInvitationModel>(model)
{
    /// <summary>
    /// Three days; an invitation of exactly this age is still valid.
    /// </summary>
    private const double SecondsOfValidity = 259200;

    public double Timestamp => Data.Timestamp;

    public string ReciverId => Data.ReciverId;

    public static List<GuildInvitation> GetList(List<GuildInvitationModel>? data) => GetList(data, static model => new GuildInvitation(model));

    public bool IsValid => Timer.ServerTimestamp() - Timestamp <= SecondsOfValidity;
}
