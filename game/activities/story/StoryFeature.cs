namespace Tarvello;

/// <summary>The story, and the levels from which features open.</summary>
internal sealed class StoryFeature : Feature
{
    public override void Load(ScriptableObjectConfigsManager authored)
    {
        GameManager.StoryLine.Refresh(authored.StoryLine);
        GameManager.FeatureLocks.Refresh(RemoteRecords.Read<FeatureLocksModel>(FirebaseRemoteDefaultConfig.FEATURE_LOCKS_CONFIG));
    }
}
