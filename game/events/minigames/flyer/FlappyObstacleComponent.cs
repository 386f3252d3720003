namespace Tarvello;

/// <summary>Ends the round of a bird that touches it.</summary>
public sealed class FlappyObstacleComponent : Component, IContact
{
    public void OnContact(HitShape other)
    {
        if (other.SceneObject.Tag == BirdBehaviour.Tag)
            other.SceneObject.Get<BirdBehaviour>()?.Crash();
    }
}
