namespace Tarvello;

internal sealed class FriendsFeature : Feature
{
    public FriendsFeature()
    {
        OpenCalls.OnAnswer("/users/blessFriend/", Friends.TakeBlessing);
        OpenCalls.OnAnswer("/users/blessFriends/", Friends.TakeBlessings);
    }

    public override IEnumerable<SceneObject> SettingLines() => [new SupportSettingBehaviour().Line()];
}
