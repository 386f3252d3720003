/*
 * Checks that a mailbox letter is shown in the player's language whatever form it was stored in.
 * Each case deserializes one stored form and compares GetSender and GetText with the expected
 * pair. Known text keys are translated and filled with values, and everything else falls back to
 * the plain text of the letter.
 */
using Newtonsoft.Json;

namespace Tarvello.Tests;

public sealed class LetterTests
{
    private const string Sender = "Die Küche";
    /// <summary>
    /// The German text has two places to fill, here with "Good cooks" and "1".
    /// </summary>
    private const string Message = "Good cooks hat sich letzte Saison auf Platz 1 gekocht. Die Küche ist stolz, und das hier ist für dich.";

    /// <summary>Letters lie for years, and servers are older or newer than games.</summary>
    [Theory]
    [InlineData("550fe11a", """{"Sender":"LETTER_SEASON_SENDER","Message":"LETTER_SEASON","TextValues":["Good cooks","1"]}""", Sender, Message)]
    [InlineData("07514aa6", """{"Sender":"The kitchen","SenderTag":"LETTER_SEASON_SENDER","Message":"Good cooks","MessageTag":"LETTER_SEASON","TextValues":["Good cooks","1"]}""", Sender, Message)]
    [InlineData("today", """{"Sender":"The kitchen","SenderTag":"LETTER_SEASON_SENDER","Message":"Good cooks","MessageParts":["LETTER_SEASON","Good cooks","1"]}""", Sender, Message)]
    [InlineData("one to come", """{"Sender":"The moon","SenderTag":"NPC_MOON","Message":"Good night.","MessageTag":"LETTER_MOON"}""", "The moon", "Good night.")]
    [InlineData("a host's own", """{"Sender":"Your host","Message":"{0} is open."}""", "Your host", "{0} is open.")]
    public void TheGamesOwnLettersAreReadInOnesLanguageWhicheverServerWroteThem(string writer, string stored, string sender, string message)
    {
        using var game = new ModelGame();
        Scenes.Keep(new SceneObject("Texts", new Translations()));
        // German is chosen because the stored plain texts are English, so a fallback can't pass
        // for a translation.
        OrrisKit.GameMaster.Settings!.ChosenLanguage = SystemLanguage.German;
        // The key stands in Message itself, in MessageTag, or first in MessageParts with the
        // values after it. A key that the game doesn't know, such as NPC_MOON, gives way to the
        // plain text. A letter without any key keeps its braces as written.
        var letter = JsonConvert.DeserializeObject<MailboxMessage>(stored)!;
        letter.DevMessage = true;
        // The writer takes no part in the check; it only tells in the failure message which form
        // was misread.
        Assert.True((letter.GetSender(), letter.GetText()) == (sender, message), $"{writer}: {letter.GetSender()}, {letter.GetText()}");
    }
}
