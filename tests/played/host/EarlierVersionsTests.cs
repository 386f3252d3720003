/*
 * Takes the folders that one version of game and server has written, puts them under a fresh game
 * and checks that progress, guild, ranking, mail and unanswered calls are still there. The data
 * comes from Write, which plays a session with the present code, or from a zip in the earlier
 * folder, and in both cases lies in the subfolders game and server of one temporary folder. The
 * field _server holds the server that runs at the moment. Stop has to end it before its files are
 * touched or another one is started.
 */
using System.IO.Compression;
using System.Runtime.CompilerServices;
using Newtonsoft.Json;
using Tarvello.Server;

namespace Tarvello.Tests;

/// <summary>
/// An update costs nobody anything: this version goes on with what earlier ones have written. Their folders lie in <c>earlier</c>, where a
/// README says how the next one gets there.
/// </summary>
public sealed class EarlierVersionsTests : IDisposable
{
    /// <summary>
    /// Names no zip: for this case the test writes its data itself, through Write.
    /// </summary>
    private const string ThisOne = "this one";

    /// <summary>First Gallop, which has begun four days before.</summary>
    private const int Gallop = 6;
    /// <summary>
    /// Two of these in the inventory show Write that the server has answered the collection
    /// request.
    /// </summary>
    private const int Apple = 611;
    /// <summary>
    /// Their number is the score too: 38 are counted while the server runs and 20 are sent after it
    /// is gone, which makes the 58 that the test expects.
    /// </summary>
    private const int Horseshoe = 606;

    /// <summary>His first letter lies there unread.</summary>
    private const string Guest = "the guest's device";

    /// <summary>
    /// xUnit makes a new instance for each case, so no two cases share this folder.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("tarvello-earlier-").FullName;
    private GameServer? _server;

    /// <summary>
    /// A zip laid into the earlier folder becomes a case by its file name, without a change here.
    /// Only the case listed by hand runs with isAlone set.
    /// </summary>
    public static TheoryData<string, bool> Versions
    {
        get
        {
            // The first one noted unanswered calls alike for its own server and for any other on its machine, so they are good for both.
            var all = new TheoryData<string, bool> { { ThisOne, false }, { "35a58b4e", true } };
            foreach (var file in Directory.GetFiles(Earlier(), "*.zip"))
                all.Add(Path.GetFileNameWithoutExtension(file), false);
            return all;
        }
    }

    private static Backend Backend => GameManager.Backend;

    private string Played => Path.Combine(_folder, "game");

    private string Served => Path.Combine(_folder, "server");

    public void Dispose()
    {
        // The server has files open in the folder that is deleted next.
        Stop();
        Directory.Delete(_folder, recursive: true);
    }

    /// <param name="isAlone">On the game's own server, and not on one that he has named.</param>
    [Theory]
    [MemberData(nameof(Versions))]
    public void WhatOneHasWrittenGoesOn(string version, bool isAlone)
    {
        if (version == ThisOne)
            Write();
        else
            ZipFile.ExtractToDirectory(Path.Combine(Earlier(), version + ".zip"), _folder);
        // Nothing reads the new folder before Play, so the old files can still be laid into it.
        // Play writes the save of a new player only if the preferences hold none, so they have to
        // be there first.
        using var game = new PlayedGame();
        foreach (var file in Directory.GetFiles(Played))
            File.Copy(file, Path.Combine(game.Folder, Path.GetFileName(file)));
        // The clock of a new PlayedGame begins at the same noon as the one in Write. Without this
        // hour the files could come from the future.
        game.Clock.Advance(3600);
        // With game.Server left null the game runs its own server, whose data lies in the folder
        // server below its own. Otherwise a server outside the game opens the data where it is.
        if (isAlone)
            Directory.Move(Served, Path.Combine(game.Folder, "server"));
        else
            game.Server = Serve(game.Clock);
        game.Play();

        game.Until(static () => GameManager.Pocket.Premium.Amount == 560 && Backend.LoggedInUser!.Inventory.GetAmount(Horseshoe) == 58, "What was not answered yet is lost.");
        Leaderboard? ranking = null;
        Backend.Leaderboards.GetLeaderboard(LeaderboardType.Event, found => ranking = found);
        game.Until(() => ranking != null, "There is no ranking.");
        // Single also fails if the player stands in the ranking twice.
        Assert.Equal(("Ada", 58), (ranking!.Ranking.Single().NickName, ranking.Ranking[0].Score));
        Assert.Equal(("Ada", 5000), (GameManager.Settings.CurrentNickname, GameManager.Player.Experience));
        Assert.Equal(("Night Owls", 1000UL), (Backend.Guilds.MyGuild!.Name, Backend.Guilds.MyGuild.Experience));
        // Sorted, so the order in which the server lists the members doesn't matter.
        Assert.Equal(["Ada", "Guest"], Backend.Guilds.MyGuild.Members.Select(static member => member.NickName).Order());
        // The guest asks under the same device name as in Write, so he is the same player to the
        // server. Single fails if his letter was lost or a second one came.
        var letter = JsonConvert.DeserializeObject<MailboxModel>(OtherPlayer.Join("Guest", Guest).Get("users/mailbox/get").RawData!)!.Messages.Single();
        Assert.Equal(("Maurice", "Your first letter. The post office opens in four billion years, so I walked."), (letter.GetSender(), letter.GetText()));
        // The games of 550fe11a take sender and message for keys wherever they find this list.
        Assert.Equal(letter.TextValues != null, letter.Sender == "NPC_MAURICE");
        // Only a message that waits to be read would still stand there.
        game.Wait(10);
        Assert.False(AlertManager.IsShowing, "What he has read comes once more, since the server has another address.");
        Assert.Empty(game.Errors);
    }

    /// <summary>Plays until the server is gone and some calls find nobody any more.</summary>
    private void Write()
    {
        using (var game = new PlayedGame())
        {
            game.Server = Serve(game.Clock);
            game.Play();
            // The event has to be active before the requests for it below make sense.
            game.Until(static () => Backend.IsLoggedIn && Backend.NewEvents.GetEventById(Gallop) is { IsActive: true }, "There is no event.");
            Backend.Users.ChangeNickName("Ada");
            GameManager.Player.Experience = 5000;
            GameManager.Pocket.Premium.Initialize(1000);
            GameManager.Pocket.Watts.Initialize(1_000_000);
            Backend.Guilds.CreateGuild("Night Owls", "Awake when the others are.", "OWL", GuildEmblems.BaseEmblem, new GuildSettingsModel { IsFreeToJoin = true }, null);
            game.Until(static () => Backend.Guilds.MyGuild != null, "There is no guild.");
            var guest = OtherPlayer.Join("Guest", Guest);
            guest.Get("users/guilds/join", ("guildId", Backend.Guilds.MyGuild!.GuildId));
            guest.Get("users/mailbox/get");
            Backend.Guilds.DonateGuild(false, null);
            new ReportEventItemCollectionRequest(Gallop).Send();
            game.Until(static () => Backend.LoggedInUser!.Inventory.GetAmount(Apple) == 2, "There are no apples.");
            new FinishMiniGameRequest(Gallop, false, 38).Send();
            // Send returns before the server has answered. Both the score and the guest's joining
            // have to be back here before the server may stop, or the folders would lack them.
            game.Until(static () => Backend.LoggedInUser!.Inventory.GetAmount(Horseshoe) == 38 && Backend.Guilds.MyGuild.Members.Count == 2, "He can't take part.");
            List<MailboxMessage>? letters = null;
            Backend.Mailbox.GetAndRefreshIfNeeded(found => letters = found, true);
            game.Until(() => letters is { Count: 1 }, "There is no letter.");
            var isRead = false;
            void Read(PushMessage message) => isRead = true;
            FirebaseMessaging.RemoteNotificationsReceived += Read;
            PushMessages.Send(Served, GameManager.Settings.UserId!, "The server closes at noon.");
            // The condition reports the pointer again at each check, so the game gets input during
            // the whole wait. It may take 120 seconds, twice the usual limit.
            game.Until(
                () =>
                {
                    Input.ReportPointer(new System.Numerics.Vector2(5, 5));
                    return isRead;
                },
                "There is no message.", 120);
            // The event is static and would go on calling this handler after the run.
            FirebaseMessaging.RemoteNotificationsReceived -= Read;

            // From here on nobody answers. The claim, the coupon and the 20 horseshoes can only
            // survive in the game's own files, and the test looks for their effects after the next
            // start.
            Stop();
            Backend.Mailbox.ClaimMessage(letters![0].Number, null);
            Backend.Users.RedeemCoupon("FIRSTCELL");
            new FinishMiniGameRequest(Gallop, false, 20).Send();
            game.Wait(1);
            game.Close();
            // The database has to be closed before its file is copied, as the copy takes nothing
            // that is still open beside it.
            Preferences.Current.Dispose();
            Directory.CreateDirectory(Played);
            foreach (var kept in new[] { "device", "preferences.db" })
                File.Copy(Path.Combine(game.Folder, kept), Path.Combine(Played, kept));
        }

        // Leaves server.db alone in the folder. This is possible only because the server has been
        // stopped above.
        foreach (var file in Directory.GetFiles(Served).Where(static file => Path.GetFileName(file) != "server.db"))
            File.Delete(file);
        // If the variable is set, its value names a new zip, which Versions offers as a case from
        // then on. A name that is taken makes this throw. The base folder is left out, so game and
        // server lie at the root, where extracting expects them.
        if (Environment.GetEnvironmentVariable("TARVELLO_KEEP") is { Length: > 0 } name)
            ZipFile.CreateFromDirectory(_folder, Path.Combine(Earlier(), name + ".zip"), CompressionLevel.SmallestSize, false);
    }

    /// <summary>
    /// The server shares the game's clock, so both agree on the time. Task.Run keeps the start away
    /// from the test's synchronization context, on which blocking for the result could wait
    /// forever.
    /// </summary>
    private Uri Serve(TimeProvider clock)
    {
        _server = Task.Run(() => GameServer.StartAsync(new ServerOptions { DataFolder = Served, Clock = clock })).Result;
        return _server.Address;
    }

    /// <summary>
    /// Can be called again without harm, since the field is emptied: Write stops its server, and
    /// Dispose calls this in any case.
    /// </summary>
    private void Stop()
    {
        if (_server is { } server)
            Task.Run(async () => await server.StopAsync()).Wait();
        _server = null;
    }

    /// <summary>
    /// The compiler fills in the path of this source file, so the folder is found beside the source
    /// and not beside the built tests. Callers must pass nothing.
    /// </summary>
    private static string Earlier([CallerFilePath] string file = "") => Path.Combine(Path.GetDirectoryName(file)!, "earlier");
}
