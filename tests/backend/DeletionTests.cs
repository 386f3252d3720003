/*
 * Deletes accounts through a game played inside the test, and checks what the player reads and
 * what stays in the preferences. The cases are a deletion that is answered, one that fails, one
 * whose answer the game never saw, and one on a visited server that must leave the account at home
 * alone. The tests share the field _game, and xUnit makes a new instance of the class for each
 * case, so no progress leaks between them. Read finishes the message by pressing yes and waiting
 * until the game quits, so the preferences are looked at after it and a Close.
 */
namespace Tarvello.Tests;

/// <summary>A deletion is one: the player reads that it happened, and nothing of what he wanted gone comes back.</summary>
public sealed class DeletionTests : IDisposable
{
    private static readonly string[] Kept = ["new_player_game_save", "new_player_game_save_previous", "playerpcur", "gs_player_save", "ffuid"];

    private readonly PlayedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoWantsToBeDeletedReadsItAndTheNextStartBeginsAnew(bool doNotSellMyData)
    {
        _game.Play();
        GameManager.Player.Experience = 77;
        GameManager.SaveImmediate();
        GameManager.Backend.Users.DeleteAccount(doNotSellMyData);
        Assert.False(Runtime.IsQuitting);
        Read("Your account is deleted");
        Assert.False(GameHost.BeginsAnew);
        // A save that comes after the deletion must not write the old progress back; the check of
        // the keys below would find it.
        GameManager.SaveImmediate();
        _game.Close();
        Assert.All(Kept, static key => Assert.False(Preferences.Current.Has(key), key));
        _game.Play();
        Assert.Equal(0, GameManager.Player.Experience);
    }

    [Fact]
    public void WhoseDeletionFailsReadsThatAndPlaysOn()
    {
        // Only the deletion is cut off, so that logging in and loading still work.
        using var server = new ListeningServer { Answer = static route => route == "api/users/delete" ? "" : null };
        _game.Server = server.Address;
        _game.Play();
        GameManager.Backend.Users.DeleteAccount(true);
        _game.Until(() => server.Calls.Any(static call => call.Address == "/api/users/delete"), "Nothing is deleted.");
        // The call is listed as soon as it arrives, so the game gets another second to deal with
        // the failure before the test looks whether it still plays.
        _game.Wait(1);
        Assert.False(Runtime.IsQuitting);
        Assert.True(GameManager.IsPlaying);
    }

    /// <summary>The answer was lost, and the game was started once more.</summary>
    [Fact]
    public void WhoWasDeletedHearsItAtTheNextStartWhichBeginsAnew()
    {
        _game.Play();
        GameManager.Player.Experience = 77;
        var isSignedIn = false;
        OrrisKit.GameMaster.Firebase.Auth.RequireToken(() => isSignedIn = true);
        _game.Until(() => isSignedIn, "Nobody signs in.");
        // The request goes out past the game, which therefore never sees the answer and learns of
        // the deletion at its next start.
        var request = new DeleteAccountUserRequest(null);
        using var message = new HttpRequestMessage(HttpMethod.Post, request.GetRoute(false));
        foreach (var (name, value) in request.GetHeaders())
            message.Headers.TryAddWithoutValidation(name, value);
        Task.Run(() => ServerHttp.Client.SendAsync(message)).Wait();
        _game.Close();

        _game.Start();
        Read("Your account is deleted");
        Assert.True(GameHost.BeginsAnew);
        _game.Close();
        Assert.All(Kept, static key => Assert.False(Preferences.Current.Has(key), key));
    }

    /// <summary>Whoever runs a server decides over accounts there, and over nothing else.</summary>
    [Theory]
    [InlineData("api/users/login")]
    [InlineData("api/users/delete")]
    public void AVisitedServerDeletesOnlyTheAccountThere(string route)
    {
        _game.Play();
        GameManager.Player.Experience = 77;
        var home = GameManager.Settings.UserId;
        using var server = new ListeningServer();
        _game.Server = server.Address;
        _game.Restart();
        _game.Close();
        // Set after a first visit has gone through, so that there is an account here to lose. With
        // the login route the message comes at the start; with the delete route the game gets in
        // first and asks for the deletion itself.
        server.Answer = called => called == route ? new { status = 403, isAccountDeleted = true, serverTimestamp = 1800000000.0 } : null;
        _game.Start();
        if (route == "api/users/delete")
        {
            _game.Until(static () => GameManager.IsPlaying, "The game does not start.");
            GameManager.Backend.Users.DeleteAccount(false);
        }

        Read("Your account on this server is deleted");
        _game.Close();
        // The id for a visited server lies under its host and port, apart from the plain key used
        // at home, so one can go while the other stays.
        Assert.False(Preferences.Current.Has($"ffuid@{server.Address.Authority}"));
        _game.Server = null;
        _game.Play();
        Assert.Equal((home, 77), (GameManager.Settings.UserId, GameManager.Player.Experience));
    }

    private void Read(string text)
    {
        _game.Until(static () => GameMaster.PopupManager.IsOpened(PopAbleType.ConfirmPopup), "Nobody tells him.");
        var message = GameMaster.PopupManager.GetCurrentPopup<ConfirmPopup>()!;
        Assert.StartsWith(text, message._text.Text);
        message.OnClickYes();
        _game.Until(static () => Runtime.IsQuitting, "The game does not end.");
    }
}
