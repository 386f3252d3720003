using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>What the player got flies to where he will find it: to its balance, or to himself, who carries everything else.</summary>
internal static class FlightHome
{
    private const float Seconds = 0.6f;
    private const float LandingSize = 44;

    /// <param name="owner">Lies above everything that the thing flies over.</param>
    /// <param name="from">The thing's middle on the whole picture.</param>
    public static void Begin(Component owner, Item item, Vector2 from, float size)
    {
        if (!owner.IsRunning || TopBarBehaviour.HomeOf(item) is not { } home)
            return;
        var thing = Look.Icon(item.Graphic, size, "Flight Home");
        thing.At(Anchor.Center);
        owner.SceneObject.Add(thing);
        var to = home.WorldCenter;
        // Up in a bow, a little to the side.
        var bow = Vector2.Lerp(from, to, 0.5f) + new Vector2(to.X < from.X ? 150 : -150, 60);
        Fly(0);
        new TweenFloat(Fly, 0, 1) { Creator = owner, Time = Seconds, UnscaledTime = true, AnimationCurve = Curves.EaseIn, OnFinished = Land }.Play();

        void Fly(float at)
        {
            thing.Box.WorldPosition = Vector2.Lerp(Vector2.Lerp(from, bow, at), Vector2.Lerp(bow, to, at), at);
            thing.Box.Scale = new Vector2(1 + (((LandingSize / size) - 1) * at));
        }

        void Land()
        {
            thing.Destroy();
            home.SceneObject.Get<Bounce>()?.Play(0.35f);
        }
    }
}
