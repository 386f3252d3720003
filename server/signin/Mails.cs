/*
 * Send gets a fresh code from Codes, puts its link into the text for the purpose and writes the
 * result as one file; Forget deletes old files from the same folder. Codes.New drops the earlier
 * code for the same purpose and address, so only the link in the newest mail works.
 */
using System.Globalization;

namespace Tarvello.Server;

/// <summary>
/// The mails about accounts. This server sends nothing away: each lies as a file in "mails" beside its database, for whoever runs it to
/// open or to pass on.
/// </summary>
internal sealed class Mails(SharedContent content)
{
    private const double SecondsValid = 24 * 3600;
    private const double DaysKept = 7;

    private readonly Lazy<Dictionary<string, Mail>> _texts = new(() => content.Record<Dictionary<string, Mail>>("mails"));

    internal sealed record Mail(string Subject, string Text);

    public void Send(Call call, string address, string purpose)
    {
        // A purpose without a text still gives a usable mail: the purpose as subject, the bare
        // link as body.
        var (subject, text) = _texts.Value.GetValueOrDefault(purpose) ?? new Mail(purpose, "{0}");
        var link = $"{call.Caller.Site}{MailPages.Prefix}/{Codes.New(call, purpose, address, SecondsValid)}";
        var folder = Directory.CreateDirectory(FolderOf(call)).FullName;
        var time = DateTimeOffset.FromUnixTimeMilliseconds((long)(call.Now * 1000));
        // Part of a random secret keeps two mails of the same second apart.
        var name = string.Create(CultureInfo.InvariantCulture, $"{time:yyyy-MM-dd HH-mm-ss} {purpose} {Identity.NewSecret()[..8]}.txt");
        File.WriteAllText(Path.Combine(folder, name), $"To: {address}\nSubject: {subject}\n\n{text.Replace("{0}", link, StringComparison.Ordinal)}\n");
    }

    public static void Forget(Call call)
    {
        if (new DirectoryInfo(FolderOf(call)) is not { Exists: true } folder)
            return;
        foreach (var file in folder.EnumerateFiles("*.txt"))
            if (file.LastWriteTimeUtc < DateTime.UtcNow.AddDays(-DaysKept))
                file.Delete();
    }

    private static string FolderOf(Call call) => Path.Combine(Path.GetDirectoryName(call.Connection.DataSource)!, "mails");
}
