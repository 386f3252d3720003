namespace Tarvello.Server;

/// <summary>Where the links in mails lead: one confirms the address, the other asks for a new password.</summary>
internal sealed class MailPages(Api api, string contentFolder)
{
    public const string Prefix = "/mail";

    private const int LargestForm = 4 << 10;

    public async Task ShowAsync(HttpContext http)
    {
        var code = (string)http.Request.RouteValues["code"]!;
        await Pages.WriteAsync(http, contentFolder, http.Request.Method switch
        {
            "GET" => await api.ChangeAsync(call => Open(call, code)),
            "POST" when http.Request.ContentLength is <= LargestForm => await SetAsync(http, code),
            _ => "mail-ended",
        });
    }

    /// <summary>Looking at the form uses nothing up.</summary>
    private static string Open(Call call, string code)
    {
        if (call.Connection.Value<long>("select count(*) from sign_in_codes where code = $1 and purpose = $2 and valid_until > $3", Identity.KeyOf(code), Codes.Reset, call.Now) > 0)
            return "mail-password";
        if (Codes.Use(call, Codes.Verify, code) is not { } address)
            return "mail-ended";
        call.Connection.Run("update sign_in_ways set is_verified = 1 where provider = $1 and name = $2", SignIns.Email, address);
        return "mail-confirmed";
    }

    private async Task<string> SetAsync(HttpContext http, string code)
    {
        // Nobody without a code makes the server work for a fingerprint.
        var page = await api.ChangeAsync(call => Open(call, code));
        if (page != "mail-password")
            return page;
        if (await ReadPasswordAsync(http) is not { Length: >= Passwords.Shortest and <= Passwords.Longest } password)
            return page;
        var secret = Passwords.Keep(password);
        return await api.ChangeAsync(call =>
        {
            if (Codes.Use(call, Codes.Reset, code) is not { } address)
                return "mail-ended";
            var account = SignIns.AccountOf(call.Connection, SignIns.Email, address);
            // Whoever has named an address that isn't his has left himself another way into its owner's account.
            call.Connection.Run("""
                delete from sign_in_ways where account = $3 and not (provider = $1 and name = $2)
                    and exists (select * from sign_in_ways where provider = $1 and name = $2 and is_verified = 0)
                """, SignIns.Email, address, account);
            call.Connection.Run("update sign_in_ways set secret = $3, is_verified = 1 where provider = $1 and name = $2", SignIns.Email, address, secret);
            // Whoever knew the old one is out, wherever he plays.
            call.Connection.Run("delete from sign_ins where id = $1", account);
            return "mail-changed";
        });
    }

    private static async Task<string?> ReadPasswordAsync(HttpContext http)
    {
        try
        {
            return (await Fields.ReadAsync(http, LargestForm)).Text("password", LargestForm);
        }
        catch (Refusal)
        {
            // A form that can't be read is shown again.
            return null;
        }
    }
}
