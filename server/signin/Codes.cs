namespace Tarvello.Server;

/// <summary>Long random texts that prove something once. Only their fingerprints are stored.</summary>
internal static class Codes
{
    public const string Verify = "verify", Reset = "reset", Game = "game";

    /// <param name="name">Whom it speaks for.</param>
    public static string New(Call call, string purpose, string name, double seconds)
    {
        var code = Identity.NewSecret();
        // Of the mails only the newest counts. A game fetches its next code while the one before is on its way.
        if (purpose != Game)
            call.Connection.Run("delete from sign_in_codes where purpose = $1 and name = $2", purpose, name);
        call.Connection.Run("insert into sign_in_codes values ($1, $2, $3, $4)", Identity.KeyOf(code), purpose, name, call.Now + seconds);
        return code;
    }

    /// <returns>Whom it spoke for; null when it was used before, has run out, or is invented.</returns>
    public static string? Use(Call call, string purpose, string code) => call.Connection.Value<string>(
        "delete from sign_in_codes where code = $1 and purpose = $2 and valid_until > $3 returning name", Identity.KeyOf(code), purpose, call.Now);

    public static void Forget(Call call) => call.Connection.Run("delete from sign_in_codes where valid_until < $1", call.Now);
}
