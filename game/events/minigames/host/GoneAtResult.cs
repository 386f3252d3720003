namespace Tarvello;

/// <summary>Who has played stands in the result, and not a second time behind it.</summary>
internal sealed class GoneAtResult(CanvasGroup player) : Component
{
    private MiniGameHost? _host;

    protected override void OnLateUpdate()
    {
        _host ??= SceneObject.GetInParents<MiniGameHost>();
        player.Alpha = 1 - (_host?._resultPopupBehaviour.Opacity ?? 0);
    }
}
