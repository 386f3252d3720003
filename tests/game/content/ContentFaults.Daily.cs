/*
 * Holds the daily tasks, chests and login calendar to each other and to items.json. CheckDaily
 * adds up what all tasks bring and measures each chest against that sum, then hands the rewards of
 * chests and days to CheckGift, which refuses empty gifts and items that the server keeps.
 */
using Newtonsoft.Json.Linq;

namespace Tarvello.Tests;

internal sealed partial class ContentFaults
{
    /// <summary>Every day can be won, and brings only what the game itself may give.</summary>
    private void CheckDaily()
    {
        var tasks = Entries("daily_tasks").ToList();
        foreach (var task in tasks)
        {
            Expect("daily_tasks", task, Enum.TryParse<TaskType>((string?)task["Type"], out var type) && type != TaskType.Unknown, "counts nothing: set Type");
            Expect("daily_tasks", task, Number(task, "ReqValue") > 0 && Number(task, "DailyPoints") > 0, "needs a ReqValue and DailyPoints above 0");
        }

        var points = tasks.Sum(static task => Number(task, "DailyPoints"));
        foreach (var chest in Entries("daily_milestones"))
        {
            // With tasks of 10, 20 and 30 points the sum is 60, so a chest that asks for 70 is
            // reported.
            Expect("daily_milestones", chest, Number(chest, "RequiredScore") <= points, $"can never be opened: all tasks together bring {points} points");
            CheckGift("daily_milestones", chest, chest.SelectTokens("Reward.Items[*].TemplateId").Select(static id => (int)id));
        }

        // Index counts from 0, so the third entry must have DayNumber 3: the entries have to stand
        // in the order of the days.
        foreach (var (index, day) in Entries("daily_login_calendar").Index())
        {
            Expect("daily_login_calendar", day, Number(day, "DayNumber") == index + 1, $"stands at place {index + 1}, so its DayNumber should be that");
            CheckGift("daily_login_calendar", day, IdsIn(day.SelectToken("Reward.ItemIdsAmount") ?? new JArray()));
        }
    }

    private void CheckGift(string file, JToken entry, IEnumerable<int> items)
    {
        var given = items.ToHashSet();
        Expect(file, entry, given.Count > 0, "gives nothing: set Reward");
        Expect(file, entry, !Entries("items").Any(item => (bool?)item["IsServerItem"] == true && given.Contains((int)item["Id"]!)), "gives an item of the server, which would be lost");
    }
}
