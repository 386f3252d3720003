/*
 * Wraps a guild donation for display: it finds the giver's name among the members and says how
 * long ago the gift was.
 */
namespace TarvelLogic;

/// <summary>What a member gave. Sorted, the newest comes first.</summary>
public sealed class GuildDonate(GuildDonateModel? model) : DataObject<GuildDonateModel>(model), IComparable<GuildDonate>
{
    public string MemberId => Data.MemberId;

    public double DonationTimestamp => Data.DonationTimestamp;

    public double Exp => Data.Exp;

    public bool IsBoosted => Data.IsBoosted;

    public static List<GuildDonate> GetList(List<GuildDonateModel>? data) => GetList(data, static model => new GuildDonate(model));

    /// <summary>Who has left has no name here any more.</summary>
    public string GetNameFromGuildMembers(List<SafeUser>? members) =>
        members?.Find(member => member.UserId == MemberId)?.NickName ?? GameManager.Language.Get("MISSING_USER");

    public string GetTimeFromDonation() => StringFormat.TimeTillNowShort(DonationTimestamp);

    /// <summary>
    /// The other stamp is compared with this one, so 200 against 100 gives -1 and the later
    /// donation stands first. A null counts as smaller than any donation.
    /// </summary>
    public int CompareTo(GuildDonate? other) =>
        ReferenceEquals(this, other) ? 0 : other == null ? 1 : other.DonationTimestamp.CompareTo(DonationTimestamp);
}
