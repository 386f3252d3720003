/*
 * Tests small helpers around scene objects: canvas groups, camera visibility, the destroy notifier
 * and list shuffling. The tests share only the TestGame, which supplies the scene and the frames
 * that the camera and the notifier need.
 */
using System.Numerics;
using Engine;

namespace OrrisKit.Tests;

public class SceneHelperTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Any one of the three properties is enough to make a group active. The alpha limit lies
    /// between 0.005 and 0.02, so an almost transparent group counts as unseen.
    /// </summary>
    [Theory]
    [InlineData(0.005f, false, false, false)]
    [InlineData(0.02f, false, false, true)]
    [InlineData(0, true, false, true)]
    [InlineData(0, false, true, true)]
    public void AGroupIsActiveWhileItCanBeSeenOrTapped(float alpha, bool blocks, bool interactable, bool isActive)
    {
        var group = new CanvasGroup { Alpha = alpha, BlocksRaycasts = blocks, IsInteractable = interactable };
        Assert.Equal(isActive, group.IsActive());
        group.Disable();
        Assert.False(group.IsActive());
        group.Enable();
        Assert.Equal((1, true, true), (group.Alpha, group.BlocksRaycasts, group.IsInteractable));
        ((CanvasGroup?)null).Enable(true);
        // Both helpers accept a null group: Enable does nothing and IsActive answers false.
        Assert.False(((CanvasGroup?)null).IsActive());
    }

    [Fact]
    public void ACameraSeesThePicture()
    {
        var camera = _game.Add(new WorldCamera());
        camera.SceneObject.Fill();
        _game.Frame();
        Assert.True(camera.IsVisible(Vector2.Zero));
        // At zoom 1 the right edge lies between 350 and 370. Zooming in narrows the view, so 350
        // drops out until the camera itself moves there.
        Assert.True(camera.IsVisible(new Vector2(350, 0)));
        Assert.False(camera.IsVisible(new Vector2(370, 0)));
        camera.Zoom = 2;
        Assert.False(camera.IsVisible(new Vector2(350, 0)));
        camera.Position = new Vector2(350, 0);
        Assert.True(camera.IsVisible(new Vector2(350, 0)));
    }

    [Fact]
    public void TheEndOfAnObjectIsToldOnce()
    {
        var ends = 0;
        var notifier = _game.Add(new DestroyNotifierBehaviour());
        notifier.OnDestroyed += () => ends++;
        notifier.SceneObject.Destroy();
        // The wait gives a second notification the time to show up.
        _game.Wait(0.1);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void ShufflingKeepsEveryCardAndReachesEveryOrder()
    {
        // Three cards have six orders. The chance that 1000 fair shuffles miss one is below 1 in
        // 10^70, so a failure here points at the shuffle. Sorting back to "abc" shows that no card
        // was lost or doubled.
        var orders = new HashSet<string>();
        for (var i = 0; i < 1000; i++)
        {
            var cards = new List<char>("abc");
            cards.Shuffle();
            orders.Add(string.Concat(cards));
            Assert.Equal("abc", string.Concat(OrrisMath.SortAlphabetic(cards)));
        }

        Assert.Equal(6, orders.Count);
    }
}
