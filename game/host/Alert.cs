namespace TarvelLogic;

/// <summary>A short word to the player. The rules of the game only say it, by the key of its text; the interface shows it.</summary>
public sealed record Alert(string Tag, params object?[] Parameters)
{
    /// <summary>These tell that something went well, or how it works. All others say that something can't be.</summary>
    private static readonly HashSet<string> Tidings =
    [
        "ALERT_BLESS_SENT_SUCCSEFULY", "ALERT_GIFT_SENT_SUCCESFULY", "ALERT_GUILD_CHANGE_SUCCESFUL", "ALERT_GUILD_PARTY_BOOSTED", "ALERT_REPORTED_SUCCESSFULLY", "ALERT_ROUNDS_WILL_FOLLOW",
        "ALERT_SCORE_WILL_FOLLOW", "ALERT_SUCCESFUL_GUILD_LEADER_CHANGE", "APP_REVIEW_THANK_YOU", "AUTORESEARCH_TOGGLED_OFF", "AUTORESEARCH_TOGGLED_ON", "CRAFT_HIDDEN_ALERT",
        "DOTS_HINT_PLACE", "DOTS_SHUFFLED", "GAMEPAD_HELP", "KEYS_HELP", "SAVED_ON_THIS_COMPUTER", "SUCCESFUL_LOGIN", "SUCCESFUL_SAVE_TO_CLOUD", "VIP_IS_WAITING_FOR_REGISTRATION",
        "VIP_SIGNED_INFORMATION", "YOU_HAVE_JOINED_GUILD",
    ];

    public bool IsRefusal => !Tidings.Contains(Tag);

    public void Raise() => EventManager.OnAlert.Invoke(this);
}
