using System.Globalization;

namespace TarvelLogic;

/// <summary>What a letter is, and what lies in it.</summary>
public static class MailboxMessages
{
    private const double SecondsOfGuildInvitation = 259200;

    /// <summary>Later than any date in seconds: such a time counts milliseconds.</summary>
    private const double LastSecond = 253402300799;

    extension(MailboxMessage letter)
    {
        public bool IsGuildInvitation() => !string.IsNullOrEmpty(letter.GuildIdOfInvitation);

        public bool IsFriendInvitation() => !string.IsNullOrEmpty(letter.FriendIdInvitiation);

        public bool IsDevMessage() => letter.DevMessage;

        public bool IsRegularGiftMessage() => !letter.DevMessage && !letter.IsGuildInvitation() && !letter.IsFriendInvitation();

        public Reward? GetPackage()
        {
            if (letter.ItemIds == null || letter.ItemAmounts == null)
            {
                Log.Warning("Can't create package itemIds and Item Amounts are null");
                return null;
            }

            var package = new Reward();
            foreach (var (id, amount) in letter.ItemIds.Zip(letter.ItemAmounts))
                package.ItemIdsAmount[id] = amount;
            return package;
        }

        public void ClaimPackage() => letter.GetPackage()?.Claim(false, 1, false);

        public bool IsGuildInvitationValid() =>
            letter.IsGuildInvitation() && Timer.ServerTimestamp() - letter.GuildInvitationTimestamp <= SecondsOfGuildInvitation;

        public bool IsFriendInvitationValid() =>
            letter.IsFriendInvitation() && Timer.ServerTimestamp() - letter.FriendInvitationTimestamp <= GameManager.Backend.NetworkConfiguration.FriendInvitationValidityTime;

        public string GetSender() =>
            !letter.DevMessage ? ShownName.Of(letter.Sender) : InOwnLanguage([letter.SenderTag ?? letter.Sender]) ?? letter.Sender;

        /// <summary>What it says. Invitations ask, and a gift without words says what fits it.</summary>
        public string GetText() =>
            letter.IsGuildInvitation() ? GameManager.Language.Get("LETTER_GUILD", letter.Message)
            : letter.IsFriendInvitation() ? GameManager.Language.Get("LETTER_FRIEND")
            : letter.DevMessage ? InOwnLanguage(letter.MessageParts ?? [letter.MessageTag ?? letter.Message, .. letter.TextValues ?? []]) ?? letter.Message
            : letter.Message.Length > 0 ? letter.Message
            : GameManager.Language.Get(letter.FindGift() is { } gift ? gift.NameTag + "_LETTER" : "LETTER_GIFT");

        private ItemModel? FindGift() => Mailbox.FindGift(letter.ItemIds, letter.ItemAmounts.ConvertAll(static amount => (double)amount));

        public string GetReceivedDate()
        {
            var seconds = letter.Timestamp > LastSecond ? letter.Timestamp / 1000 : letter.Timestamp;
            var date = DateTime.UnixEpoch.AddSeconds(seconds);
            return string.Create(CultureInfo.InvariantCulture, $"{StringFormat.Day(date)} {date:HH:mm} UTC");
        }
    }

    /// <summary>A newer server may write what this game has no words for yet, and whoever runs one writes in his own.</summary>
    /// <param name="parts">A key, and what fills the gaps of its text.</param>
    private static string? InOwnLanguage(List<string> parts) =>
        parts is [var tag, .. var values] && GameManager.Language.Get(tag, [.. values]) is var text and not Translations.NOT_FOUND_STRING ? text : null;
}
