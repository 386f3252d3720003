namespace Tarvello.Server;

/// <summary>Long random texts that prove something once. Only their fingerprints are stored.</summary>
internal static class Codes
{
    public const string Verify = "verify", Reset = "reset", Game = "game";

    private const int ForgottenEachMinute = 1000;

    /// <summary>What is open of one name, and what has run out, is found at once among however many.</summary>
    public static readonly SchemaStep Schema = new("sign-in codes 1", """
        create index sign_in_codes_by_name on sign_in_codes (purpose, name, valid_until);
        create index sign_in_codes_by_age on sign_in_codes (valid_until);
        """);

    /// <param name="name">Whom it speaks for.</param>
    public static string New(Call call, string purpose, string name, double seconds)
    {
        var code = Identity.NewSecret();
        // Of the mails only the newest counts. A game fetches its next code while the one before is on its way: that one stays open, too.
        call.Connection.Run("""
            delete from sign_in_codes where purpose = $1 and name = $2 and code not in
                (select code from sign_in_codes where purpose = $1 and name = $2 order by valid_until desc limit $3)
            """, purpose, name, purpose == Game ? 1 : 0);
        call.Connection.Run("insert into sign_in_codes values ($1, $2, $3, $4)", Identity.KeyOf(code), purpose, name, call.Now + seconds);
        return code;
    }

    /// <returns>Whom it spoke for; null when it was used before, has run out, or is invented.</returns>
    public static string? Use(Call call, string purpose, string code) => call.Connection.Value<string>(
        "delete from sign_in_codes where code = $1 and purpose = $2 and valid_until > $3 returning name", Identity.KeyOf(code), purpose, call.Now);

    /// <summary>A little at a time: nobody waits while thousands are thrown away.</summary>
    public static void Forget(Call call) => call.Connection.Run(
        "delete from sign_in_codes where code in (select code from sign_in_codes where valid_until < $1 order by valid_until limit $2)", call.Now, ForgottenEachMinute);
}
