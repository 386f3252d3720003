namespace Tarvello;

/// <summary>
/// The one button of a game of skill: the whole window, the space bar and the gamepad's A. It answers to the press and not to the
/// release, within the same frame.
/// </summary>
internal sealed class TapSurface(Action onTap) : Component, IPointerDown
{
    /// <summary>It lies below everything that can be tapped, and its stage gives it its steps.</summary>
    public SceneObject Create()
    {
        var pad = new GamepadOverrideComponentBehaviour { RegisterOnEnable = true };
        pad._baseButtons.Add(new GamepadButtonConfig(onTap, null, GamePadButton.A));
        return new SceneObject("Tap", new HitArea(), this, pad).Fill();
    }

    public void OnPointerDown(PointerEvent pointer) => onTap();

    // The steps of a frame come before its updates, but not every frame has one.
    protected override void OnFixedUpdate() => TakeKey();

    protected override void OnUpdate() => TakeKey();

    private void TakeKey()
    {
        if (Input.TakeKey(Key.Space) | Input.TakeKey(Key.Up))
            onTap();
    }
}
