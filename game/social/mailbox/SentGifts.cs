using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>After a gift its receiver gets the next one only some time later.</summary>
public static class SentGifts
{
    extension(SentGiftModel gift)
    {
        /// <summary>In seconds. The player's skills, his items and his guild shorten it.</summary>
        public double GetTimeBetweenGifts()
        {
            var modifiers = GameManager.Skills.GetModifier(SkillType.GiftsCooldownModifier) + GameManager.Items.GetGiftsCooldownModifier();
            var backend = GameManager.Backend;
            return GiftRule.Cooldown(modifiers, backend.Guilds is { IsInGuild: true, MyGuild: { } guild } ? guild.Data.GuildSkills : [], backend.NetworkConfiguration);
        }

        public bool IsAbleToBeSentAgain() => gift.GetSecondsLeft() == 0;

        public int GetSecondsLeft() => Timer.GetRestLeft(gift.Timestamp, gift.GetTimeBetweenGifts(), true);
    }
}
