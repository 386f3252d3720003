namespace Tarvello;

/// <summary>The story, and the levels from which features open.</summary>
internal sealed class StoryFeature : Feature
{
    public override IEnumerable<TemplateToLoad> Parts => [new(NpcsBehaviour.Create, 0), new(GuidingLight.CreateAll, 5400), new(NpcsManager.Create, 5500)];

    public override void Load(ScriptableObjectConfigsManager authored)
    {
        GameManager.StoryLine.Refresh(authored.StoryLine);
        GameManager.FeatureLocks.Refresh(RemoteRecords.Read<FeatureLocksModel>(FirebaseRemoteDefaultConfig.FEATURE_LOCKS_CONFIG));
    }

    /// <summary>Another player's save can come in while the game runs: he hears the story from where he left it.</summary>
    public override void Install(GameSave save)
    {
        GameManager.StoryLine.Refresh(GameManager.StoryLine.Data);
        // Who came this far before there was a story needs none.
        if (save.Player is { DisplayedStories: null, IsTutorialFinished: false, TutorialStep: 0 } player && (player.NumberOfDoneBigBangs > 0 || player.IterationData?.CurrentAgeType >= AgeType.Kambr))
            player.TutorialStep = 1;
    }

    public override void Tick(double now) => GameManager.StoryLine.Update();
}
