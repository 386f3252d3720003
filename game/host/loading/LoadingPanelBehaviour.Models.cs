using System.Collections;
using Newtonsoft.Json;

namespace Tarvello;

/// <summary>The steps that fill the models: first with what authors made, then with the player's save. One heavy one a frame, so that the bar moves.</summary>
public sealed partial class LoadingPanelBehaviour
{
    private static ScriptableObjectConfigsManager Configs => GameMaster.ScriptableObjectConfigsManager;

    private static IEnumerator UpdateIaoffs()
    {
        GameManager.SpecialOffersManager.Refresh(Configs.InApps);
        yield return null;
    }

    private static IEnumerator UpdateItems()
    {
        GameManager.Items.Refresh(Configs.Items);
        yield return null;
    }

    private static IEnumerator UpdateShop()
    {
        GameManager.Shops.Refresh(Configs.InGameShopConfig);
        yield return null;
    }

    private static IEnumerator UpdateStoryLine()
    {
        GameManager.StoryLine.Refresh(Configs.StoryLine);
        yield return null;
    }

    private static IEnumerator UpdateGuildPartyMilestonesConfig()
    {
        var milestones = RemoteRecord<NewGuildPartyMilestonesModel>(FirebaseRemoteDefaultConfig.GUILD_PARTY_MILESTONES);
        yield return null;
        GameManager.Backend.GuildParty.GuildMilestones.Refresh(milestones);
    }

    private static IEnumerator UpdateFeatureLocks()
    {
        GameManager.FeatureLocks.Refresh(RemoteRecord<FeatureLocksModel>(FirebaseRemoteDefaultConfig.FEATURE_LOCKS_CONFIG));
        yield return null;
    }

    private static IEnumerator UpdateGuildShopProducts()
    {
        GameManager.Backend.GuildShop.Refresh(RemoteRecord<GuildShopModel>(FirebaseRemoteDefaultConfig.GUILD_SHOP_CONFIG));
        yield return null;
    }

    private static IEnumerator LoadSave()
    {
        GameManager.LoadSave(GameMaster.Settings.GameSave);
        if (!IsSaveWhole())
            LoadOlderSave();
        yield return null;
    }

    /// <summary>
    /// A save that can't be read is set aside for good. The one before it takes its place, then a new game, each with the player's
    /// own second copy when that has come further; the cloud may know better still.
    /// </summary>
    private static void LoadOlderSave()
    {
        for (var tries = 0; tries < 2 && !IsSaveWhole(); tries++)
        {
            Log.Error("The save can't be read. It is kept, and the game goes on from an older one.");
            GameManager.LoadSave(GameMaster.Settings.FallBackToOlderSave());
        }

        if (GameManager.Save is { } save && GameManager.Settings.PlayerSave is { } copy && GameManager.IsAhead(copy, save.Player))
            save.Player = copy;
    }

    private static bool IsSaveWhole() => GameManager.Save is { Player: not null, Config: not null };

    private static IEnumerator UpdateResearches()
    {
        GameManager.Researches.Refresh(Configs.Researches.Researches);
        GameManager.Ages.Refresh(Configs.Researches.Ages);
        yield return null;
        if (GameManager.Save is { } save)
            OlderLayouts.MoveRunIntoPlayer(save);
    }

    private static IEnumerator UpdateIncomeObjects()
    {
        GameManager.IncomeObjects.Refresh(Configs.IncomeObjects.IncomeObjects);
        yield return null;
        if (GameManager.Save is { } save)
            OlderLayouts.MoveIncomeObjectsIntoRun(save);
    }

    private static IEnumerator UpdateQuestsAndAchievements()
    {
        GameManager.Quests.Refresh(Configs.QuestsAndAchievements.Quests);
        GameManager.Achievements.Refresh(Configs.QuestsAndAchievements.Achievements);
        yield break;
    }

    private static IEnumerator InitializeGameManager()
    {
        GameManager.ReInitialize(GameManager.Save);
        yield break;
    }

    /// <summary>Fills a record from a text of remote configuration; what the text lacks, or all when it can't be read, keeps its default.</summary>
    private static T RemoteRecord<T>(string key) where T : new()
    {
        var record = new T();
        var text = GameMaster.Firebase.Config.GetStringValue(key);
        if (text.Length == 0)
            return record;
        try
        {
            JsonConvert.PopulateObject(text, record);
        }
        catch (JsonException exception)
        {
            Log.Error($"The remote configuration {key} can't be read: {exception.Message}");
        }

        return record;
    }
}
