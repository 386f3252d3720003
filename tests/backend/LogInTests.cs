/*
 * Starts games against servers that refuse, stay away, lose their data or fall silent, and checks
 * that the player gets in with his save. The scripted cases use a ListeningServer whose answers
 * are exchanged while the game runs; the lost data needs a real GameServer, which Start runs on a
 * folder of its own. A test first plays with a willing server, so that there is a save and an
 * account, and only then changes the answers.
 */
using Tarvello.Server;

namespace Tarvello.Tests;

/// <summary>A player gets in whatever became of his account; only a missing answer counts as a missing connection.</summary>
public sealed class LogInTests
{
    private static object Refusal => new { status = 403, error = "Unauthorized", serverTimestamp = 1800000000.0 };

    [Theory]
    [InlineData("known by another id", true, "Question")]
    [InlineData("not wanted", false, "You can't be logged in")]
    [InlineData("not there", false, "Nobody answers at http://127.0.0.1")]
    [InlineData("not there, but something odd is", false, "Nobody answers at http://127.0.0.1")]
    public void ARefusedPlayerConnectsAgainAndKeepsHisSave(string who, bool isAdmitted, string question)
    {
        using var server = new ListeningServer();
        using var game = new PlayedGame { Server = server.Address }.Play();
        GameManager.Player.NumberOfClicks = 77;
        game.Close();

        // The arms are tried in order, so a server that is not there gives the same answer at
        // every address. A player known by another id is refused as u1, gets u2 from connectDevice
        // and is let in with it. One who is not wanted is refused as u2 as well, because
        // isAdmitted is false.
        server.AnswerCall = call => (who, call.Address) switch
        {
            ("not there", _) => "",
            ("not there, but something odd is", _) => new { status = 200, data = "{\"Key\":\"odd\"}" },
            (_, "/api/connectDevice") => new { status = 200, data = "u2", serverTimestamp = 1800000000.0 },
            (_, "/api/users/login") when call.Headers["userId"] == "u1" || !isAdmitted => Refusal,
            (_, "/api/users/login") => new { status = 200, serverTimestamp = 1800000000.0, user = new { UserId = "u2" } },
            _ => null,
        };
        game.Start();
        game.Until(() => GameManager.IsPlaying || GameMaster.PopupManager.IsOpened(PopAbleType.ConfirmPopup), "The loading screen stands still.");
        Assert.Equal(isAdmitted, GameManager.IsPlaying);
        if (!isAdmitted)
        {
            Assert.Contains(question, GameMaster.PopupManager.GetCurrentPopup<ConfirmPopup>()!._text.Text);
            // The server must be willing again before yes is pressed, since that press starts the
            // next try.
            server.AnswerCall = static _ => null;
            GameMaster.PopupManager.GetCurrentPopup<ConfirmPopup>()!.OnClickYes();
            game.Until(static () => GameManager.IsPlaying, "The next try does not get through.");
        }

        Assert.Equal(77UL, GameManager.Player.NumberOfClicks);
        // Without a usable answer the old id stays. In the two refused cases connectDevice has
        // already handed out u2, and it is kept even if the login after it failed.
        Assert.Equal(who.StartsWith("not there", StringComparison.Ordinal) ? "u1" : "u2", GameManager.Settings.UserId);
    }

    /// <summary>The first one is drawn at random, so others would see a stranger after each start.</summary>
    [Fact]
    public void ThePlayersFaceStaysTheSame()
    {
        using var game = new PlayedGame().Play();
        game.Wait(1);
        var avatar = GameManager.Settings.CurrentAvatarId;
        for (var start = 0; start < 3; start++)
        {
            game.Restart(10);
            Assert.Equal((avatar, avatar), (GameManager.Settings.CurrentAvatarId, GameManager.Backend.LoggedInUser!.Avatar));
        }
    }

    [Fact]
    public void AServerThatLostItsDataIsFoundAgainWhileTheGameGoesOn()
    {
        using var game = new PlayedGame();
        var lost = Directory.CreateTempSubdirectory("tarvello-lost-").FullName;
        var server = Start(lost);
        game.Server = server.Address;
        game.Play();
        Task.Run(async () => await server.StopAsync()).Wait();
        Directory.Delete(lost, recursive: true);
        // The new server takes the old address, port included, but begins with an empty folder, so
        // it knows nothing of the account that the running game still uses.
        server = Start(lost, server.Address);
        game.Clock.Advance(100);
        // Null means that the upload has not ended, false that it has failed; the wait ends with
        // either.
        bool? isStored = null;
        GameManager.Backend.UserSaveAsyncSender.UpdateCloudSaveAsync(answer => isStored = answer);
        game.Until(() => isStored != null, "The upload never ends.");
        Assert.True(isStored);
        Task.Run(async () => await server.StopAsync()).Wait();
        Directory.Delete(lost, recursive: true);
    }

    /// <summary>What the device holds is enough to play; nobody waits for the fresh copies.</summary>
    [Fact]
    public void ASilentServerDoesNotKeepThePlayerFromTapping()
    {
        using var server = new ListeningServer
        {
            Answer = static route => route == "api/configs/getConfig" ? new { status = 200, data = "{}", serverTimestamp = 1800000000.0 } : null,
        };
        using var game = new PlayedGame { Server = server.Address }.Play();
        using var silence = new ManualResetEventSlim();
        server.AnswerCall = _ =>
        {
            silence.Wait();
            return "";
        };
        game.Clock.Advance(301);
        // Forgets the earlier calls, so that the last check can only be met by one made after the
        // server fell silent.
        server.Calls.Clear();
        GameManager.Backend.GetConfiguration<NetworkConfig>(Backend.ConfigType.NetworkConfig, null);
        var isBlocked = IsBlocked();
        // The shields are looked at while the server is still silent. It is released before the
        // assertion, so a failure does not leave its thread waiting.
        silence.Set();
        Assert.False(isBlocked);
        game.Until(() => !server.Calls.IsEmpty, "Nothing was fetched.");

        // A shield that is not found counts as not shown, just like an inactive one.
        static bool IsBlocked() => new[] { "Waiting Shield", "Busy Shield" }.Any(static shield => Scenes.Root.Find(shield) is { IsActive: true });
    }

    /// <summary>
    /// Port 0 lets the system choose a free port, which the server's Address then names. The folder
    /// is created if it is missing, as it is after a test has deleted it.
    /// </summary>
    private static GameServer Start(string folder, Uri? address = null) => Task.Run(() => GameServer.StartAsync(new ServerOptions
    {
        DataFolder = Directory.CreateDirectory(folder).FullName,
        Url = address?.ToString() ?? "http://127.0.0.1:0",
        Clock = Time.Clock,
    })).Result;
}
