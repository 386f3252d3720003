/*
 * Checks the tags, speaker and line lengths of each story, then whether every story gets its turn,
 * and last the pictures and names of the npcs. Lengths are measured on the English texts.
 * CheckAllAreTold plays the stories through from those that wait for nothing, and holds the
 * manually started ones back until the main story has finished.
 */
using Newtonsoft.Json.Linq;
using OrrisKit.Tests;

namespace Tarvello.Tests;

/// <summary>The story: that it can be told to its end, and that what is said fits its cloud.</summary>
internal sealed partial class ContentFaults
{
    private const int LongestLine = 80;

    private void CheckStory()
    {
        var stories = Entries("story_line").ToList();
        // Without stories the checks of the npcs are skipped too.
        if (stories.Count == 0)
            return;
        var texts = TextKeys.English();
        foreach (var story in stories)
        {
            Expect("story_line", story, story["StorylineTags"]?.Any() == true, "says nothing: set StorylineTags");
            Expect("story_line", story, Ids("npcs").Contains((int?)story["Npc"] ?? 0), $"is told by Npc {story["Npc"]}, who is not in npcs.json");
            foreach (var tag in story["StorylineTags"]?.Values<string>() ?? [])
                Expect("story_line", story, texts.GetValueOrDefault(tag!, "").Length <= LongestLine, $"{tag} has more than {LongestLine} characters");
        }

        Expect("story_line", stories[0], stories.Count(static story => (bool?)story["IsMainStoryFinish"] == true) == 1, "needs exactly one IsMainStoryFinish in all: half of the game waits for it");
        CheckAllAreTold(stories);
        foreach (var npc in Entries("npcs"))
        {
            foreach (var picture in (string?[])[(string?)npc["NpcSprite"], (string?)npc["Avatar"], .. ((JObject?)npc["Poses"])?.PropertyValues().Values<string>() ?? []])
                Expect("npcs", npc, picture != null && PictureStore.Current.Has(picture), $"has no picture \"{picture}\"");
            Expect("npcs", npc, npc["NameTag"] != null, "needs a NameTag");
        }
    }

    /// <summary>Tells all that can be told, until nothing changes any more.</summary>
    private void CheckAllAreTold(List<JToken> stories)
    {
        // 0 stands for no earlier story, as a missing Requirement.StoryLine reads as 0. It also
        // makes the count differ from before, so that the loop starts.
        var told = new HashSet<int> { 0 };
        for (var before = 0; before != told.Count;)
        {
            before = told.Count;
            // Taken before the pass, so manual stories join in the pass after the one that tells
            // the end. That pass surely comes, since the telling raised the count.
            var isEndTold = stories.Exists(story => (bool?)story["IsMainStoryFinish"] == true && told.Contains((int)story["Id"]!));
            told.UnionWith(stories.Where(story => told.Contains((int?)story.SelectToken("Requirement.StoryLine") ?? 0) && (isEndTold || (bool?)story["ManuallyStarted"] != true))
                .Select(static story => (int)story["Id"]!));
        }

        foreach (var story in stories.Where(story => !told.Contains((int)story["Id"]!)))
            Fault("story_line", story, "can never be told: it waits for a story that waits for it");
    }
}
