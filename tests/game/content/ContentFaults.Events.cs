/*
 * Checks each event file by itself, and then the quests that events draw on. CheckEvents first
 * gathers from items.json which items the server keeps, which a guild can hold and which name a
 * source, then walks the parsed files below events/ and measures prices and crafts against these
 * sets. The event ids seen so far are kept across the whole walk, so that a repeated one shows.
 * The entries of event_quests come last, since they belong to no single event.
 */
using Newtonsoft.Json.Linq;
using OrrisKit.Tests;

namespace Tarvello.Tests;

internal sealed partial class ContentFaults
{
    private const int CardsOnBoard = 9;

    /// <summary>Of one thing that an event gives, for one of its prizes.</summary>
    private const int MostGathered = 200;

    /// <summary>Each folder below events is an event of its own, and needs nothing beside it.</summary>
    private void CheckEvents()
    {
        var onServer = Entries("items").Where(static item => (bool?)item["IsServerItem"] == true).Select(static item => (int)item["Id"]!).ToHashSet();
        var ofGuild = Entries("items").Where(static item => (bool?)item["IsGuildItem"] == true).Select(static item => (int)item["Id"]!).ToHashSet();
        var withSource = Entries("items").Where(static item => item["SourceTag"] != null).Select(static item => (int)item["Id"]!).ToHashSet();
        var known = new HashSet<int>();
        foreach (var (file, one) in _files.Where(static file => file.Key.StartsWith("events/", StringComparison.Ordinal) && file.Value is JObject))
        {
            // All that follows needs Config, so an event without one gets this single line and is
            // left.
            if (one["Config"] is not JObject config)
            {
                Fault(file, one, "needs a Config");
                continue;
            }

            // A missing EventId reads as 0 and fails the second half; when two events share 7, the
            // one read later is reported.
            Expect(file, one, known.Add((int?)config["EventId"] ?? 0) && (int?)config["EventId"] > 0, "needs an EventId that no other event has");
            Expect(file, one, System.IO.File.Exists(ContentFolder.File($"art/{one["EventImageSprite"]}.webp")), $"has no poster: there is no art/{one["EventImageSprite"]}.webp");
            // Three Days with Every at 4 leave one day free; with Every at 3 the next run would
            // follow at once.
            Expect(file, one, Number(one["Plan"]!, "Days") >= 1 && Number(one["Plan"]!, "Every") > Number(one["Plan"]!, "Days"), "needs a Plan with a day between two runs");
            foreach (var part in new[] { "TopBar", "Content" })
                Expect(file, one, (string?)one[part] is null or "" || EventParts.Exists((string)one[part]!), $"names the {part} \"{one[part]}\", which {nameof(EventParts)} doesn't know");
            foreach (var quest in config.SelectTokens("EventQuestsBackendConfig.Quests[*].Quest").Where(quest => !Ids("event_quests").Contains((int)quest)))
                Fault(file, quest, $"quest {quest} is not in event_quests.json");
            // The game takes nothing of its own there: it would be free.
            var prices = new[] { "SpinConfig.Price", "CardsConfig.ActionItem", "CardsConfig.ResetBoardPrice", "MiniGameConfig.TryPrice" }.Select(config.SelectToken);
            // SelectToken yields null for a part that the event lacks, and OfType drops it, so
            // only prices that are written get checked.
            foreach (var price in prices.Concat(config.SelectTokens("CraftConfig.Crafts[*].Ingredients[*]")).OfType<JObject>())
            {
                Expect(file, price, onServer.Contains((int)price["TemplateId"]!), $"takes item {price["TemplateId"]}, which the server doesn't keep");
                Expect(file, price, withSource.Contains((int)price["TemplateId"]!), $"takes item {price["TemplateId"]}, which needs a SourceTag: who lacks it asks where it comes from");
                Expect(file, price, Number(price, "Amount") <= MostGathered, $"takes {price["Amount"]} of item {price["TemplateId"]}, and nobody gathers more than {MostGathered} while it lasts");
            }

            foreach (var craft in config.SelectTokens("CraftConfig.Crafts[*]").Where(static craft => (bool?)craft["ToGuildInventory"] == true))
                Expect(file, craft, craft["Rewards"]!.All(item => ofGuild.Contains((int)item["TemplateId"]!)), "makes something for the guild that no guild can keep");
            Expect(file, one, config["SpinConfig"] is null || config.SelectToken("SpinConfig.GemPrices")?.Any() == true, "needs a price in GemPrices");
            // Each id counts once: nine cards of which two share an id make eight, and fail.
            Expect(file, one, config["CardsConfig"] is null || config.SelectTokens("CardsConfig.PossibleCards[*].Id").Distinct().Count() >= CardsOnBoard, $"needs {CardsOnBoard} different cards");
        }

        foreach (var quest in Entries("event_quests"))
        {
            Expect("event_quests", quest, quest["Requirement"] is JObject required && required.PropertyValues().Any(static amount => (double)amount > 0),
                "asks for nothing, and so can never be claimed");
            // A missing RequiredEventQuest reads as 0, which stands for no earlier quest.
            Expect("event_quests", quest, Number(quest, "RequiredEventQuest") == 0 || Ids("event_quests").Contains((int)quest["RequiredEventQuest"]!), "needs a quest that does not exist");
        }
    }
}
