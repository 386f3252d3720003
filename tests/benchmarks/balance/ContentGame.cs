/*
 * Builds a model game from the game's own content, for measurements. CreateNew gives a beginner
 * with the default save, before the story's start; CreateRich takes such a game and fills it up to
 * the last eon. Both also change what is reached through the static GameManager, so a process
 * should work with one game at a time.
 */
using Newtonsoft.Json;
using Tarvello.Tests;

namespace Tarvello.Benchmarks;

/// <summary>The model with the content of the game, as new or with everything owned.</summary>
internal static class ContentGame
{
    public static ModelGame CreateNew()
    {
        var game = new ModelGame(authored: ScriptableObjectConfigsManager.FromContent(), save: JsonConvert.DeserializeObject<GameSave>(GameContent.DefaultGameData));
        // What the server sends to every player.
        OrrisKit.PlayerData.SaveData("remote_config_values", GameContent.Text("remote_config") ?? "{}");
        _ = GameMaster.Firebase.Config.Initialize(new FirebaseRemoteDefaultConfig());
        GameManager.IncomeObjects.BuyingMode = BuyingMode.Single;
        // He hears the story from its beginning, and what waits for it is closed to him until then.
        game.Player.IsTutorialFinished = false;
        game.Player.Timestamp = Timer.Timestamp();
        GameManager.EnableUpdate();
        return game;
    }

    /// <summary>
    /// Gives things directly instead of playing for them, so no price is paid and no time passes.
    /// It has to undo the unfinished tutorial that CreateNew sets.
    /// </summary>
    public static ModelGame CreateRich()
    {
        var game = CreateNew();
        game.Player.IsTutorialFinished = true;
        foreach (var research in GameManager.Researches.GetAll())
            GameManager.Iteration.CompletedResearches!.Add(research.Id);
        foreach (var incomeObject in GameManager.IncomeObjects.GetAll())
        {
            incomeObject.Amount = 400;
            incomeObject.CurrentIncomeModifier = 1e6;
        }

        foreach (var specie in GameManager.Species.GetSave())
            game.Player.UnlockSpecie(specie.Id);
        game.Player.AddExperience(1e9);
        game.Login(new UserModel { ExtraExperience = 1e7 });
        // Takes the first skill of each level and skips levels for which there is no list.
        for (var level = 1; level <= GameManager.Skills.GetHighestLevelWhereSkillAvaiable(); level++)
            GameManager.Skills.GetSkillsForLevel(level)?[0].Choose();
        // The id must be above 3 for trophies and generic items alike, because the type pattern is
        // evaluated as a whole before the &&.
        foreach (var item in GameContent.List<ItemModel>("items"))
        {
            if (item.Type is ItemType.Trophy or ItemType.Generic && item.Id > 3)
                Item.Create(1, item.Id)!.GetInventory()!.AddItem(item.Id, 1, 0);
        }

        GameManager.Iteration.Data.CurrentAgeType = AgeType.QuaternaryHolocene;
        GameManager.DynamicIncomeModyfiers.ModifierClaimed(GameManager.Items.GetItem(52), 100);
        return game;
    }
}
