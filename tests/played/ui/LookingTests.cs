/*
 * Opens and leaves each popup page and checks that nothing lasting has changed. Kept flattens the
 * user, the guild and the saved preferences into single named values, without those listed in
 * Marks. Compare sets a new such picture against the last one, writes down the differences and
 * keeps the new one for the next comparison. All differences are gathered first, so one run
 * reports them for every page.
 */
using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;

namespace Tarvello.Tests;

/// <summary>Whoever only looks at a page loses nothing by it.</summary>
public sealed class LookingTests
{
    /// <summary>What the game notes for itself: when it saved, and what the player has seen.</summary>
    private static readonly string[] Marks =
    [
        "Timestamp", "SaveNumber", "shown_offers", "daily_task_view_timestamp", "chat_view_ts", nameof(Player.DisplayedStories),
        nameof(Player.CurrentDailyLoginCalendarDay), nameof(Player.IsGuildPromotionPanelAlreadyShown), nameof(Player.IsAppReviewAlreadySeen),
        nameof(Player.WasAllOldServerItemsTransitionedToNormal), nameof(Player.AppliedCalls), nameof(UserModel.IsMailReceived), "user Number",
    ];

    [Fact]
    public void APageThatIsOpenedAndLeftChangesNothing()
    {
        using var game = new PlayedGame { AnswersQuestions = false }.Play();
        game.Until(static () => GameManager.Backend.IsLoggedIn && GameManager.Backend.NewEvents.NewEventsCalendar.Events.Count > 0, "No calendar comes.");
        GameMaster.Settings.CurrentLanguage = "en";
        GameManager.Player.AddExperience(1e7);
        GameManager.Pocket.Premium.Initialize(1000);
        GameManager.Backend.Guilds.CreateGuild("Soup and Company", "Bring a spoon.", "SOUP", GuildEmblems.BaseEmblem, new GuildSettingsModel(), null);
        game.Until(static () => GameManager.Backend.Guilds.MyGuild != null, "The guild is not founded.");
        // Lets the effects of the preparations settle, so that they are in the first picture and
        // aren't blamed on the first page.
        game.Wait(5);

        var changes = new List<string>();
        var before = Kept(game);
        foreach (var page in Screens.Popups.Select(static popup => popup.Type))
        {
            // Each page is opened twice, because the exit button and the way back may run
            // different code.
            foreach (var leave in new Action<PopableObject>[] { static front => front.OnClickExitButton(), static front => front.GoBack() })
            {
                GameMaster.PopupManager.Show(page);
                game.Wait(0.3);
                // So it would be if the game ended now.
                Compare($"{page} is open");
                if (GameMaster.PopupManager.GetCurrentPopup<PopableObject>() is { } front)
                    leave(front);
                game.Wait(0.3);
                // Some wait for an answer.
                GameMaster.PopupManager.HideAll();
                game.Wait(0.3);
                Compare($"{page} was left");
            }
        }

        Assert.True(changes.Count == 0, string.Join('\n', changes));

        void Compare(string moment)
        {
            var now = Kept(game);
            // Keys of both pictures are joined and a missing value reads as null, so a value that
            // appears or vanishes is reported like one that changes.
            changes.AddRange(now.Keys.Union(before.Keys).Where(place => now.GetValueOrDefault(place) != before.GetValueOrDefault(place))
                .Select(place => $"{moment}, and {place} is '{now.GetValueOrDefault(place)}' and no longer '{before.GetValueOrDefault(place)}'"));
            // Moving on to the new picture reports a change once, at the moment it happened, and
            // not again for each later page.
            before = now;
        }
    }

    /// <summary>All that this computer and the server remember of the player.</summary>
    private static Dictionary<string, string> Kept(PlayedGame game)
    {
        // The preferences are read from the file below, so the game must write them first. That
        // saving changes marks such as SaveNumber, which is why they are left out.
        GameManager.SaveImmediate();
        var kept = new Dictionary<string, string>();
        Add("user", GameMaster.Serializer.Serialize(GameManager.Backend.LoggedInUser!.Data, false));
        Add("guild", GameMaster.Serializer.Serialize(GameManager.Backend.Guilds.MyGuild!.Data, false));
        // A second connection beside the game's own: read-only, so that looking can't change the
        // file, and without pooling, so that it is let go when disposed.
        using var preferences = new SqliteConnection($"Data Source={Path.Combine(game.Folder, "preferences.db")};Mode=ReadOnly;Pooling=False");
        preferences.Open();
        using var command = preferences.CreateCommand();
        command.CommandText = $"select key, value from preferences where key not like '%{Preferences.Reserve}'";
        using var rows = command.ExecuteReader();
        while (rows.Read())
            Add(rows.GetString(0), rows.GetString(1));
        return kept;

        void Add(string key, string text)
        {
            // An object is broken into its leaves, so {"a":{"b":[1]}} under the key save gives
            // "save a.b[0]" with the value 1. Other text is one value with an empty path. Nulls
            // are dropped, so null and absent are the same.
            var values = text is ['{', ..] ? JObject.Parse(text).Descendants().OfType<JValue>() : [new JValue(text)];
            foreach (var value in values.Where(static value => value.Type != JTokenType.Null))
            {
                var place = $"{key} {value.Path}";
                // A mark matches anywhere in key and path, with case, so "Timestamp" also leaves
                // out longer names that contain it.
                if (!Array.Exists(Marks, place.Contains))
                    kept[place] = value.ToString();
            }
        }
    }
}
