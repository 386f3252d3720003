namespace Tarvello;

/// <summary>Hears that it ran into something.</summary>
public interface IObstacleCallbackReceiver
{
    void OnObstacleHit();
}

/// <summary>Something in the way.</summary>
public sealed class MiniGameObstacleBehaviour(string characterTag) : Component, IContact
{
    public void OnContact(HitShape other)
    {
        if (other.SceneObject.Tag == characterTag)
            other.SceneObject.Get<IObstacleCallbackReceiver>()?.OnObstacleHit();
    }
}
