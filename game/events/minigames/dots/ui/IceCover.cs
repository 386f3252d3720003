/*
 * Builds the ice picture and the badge with its number, and hands them to the blocker, which from
 * then on drives both through its animator. The group starts transparent, so nothing is seen until
 * the Blocked clip runs.
 */
using OrrisKit.MiniGames.Dots;
using SkiaSharp;

namespace Tarvello.MiniGames;

/// <summary>Ice over a cell: it cracks with each hit, and at last it bursts.</summary>
internal static class IceCover
{
    private const float Size = 92;

    private static readonly PanelStyle Badge = new() { Fill = SKColor.Parse("#1D5FA8"), Corners = 15, Border = SKColors.White, BorderWidth = 2.5f };

    public static SceneObject Create(DotBlockerBehaviour blocker)
    {
        var (ice, group, animator) = (new PaintedThing { CatchesPointer = false }, new CanvasGroup { Alpha = 0, BlocksRaycasts = false }, new ClipPlayer());
        blocker._hpLeft = new Label("", Look.Tiny with { Size = 19 });
        blocker._hpWrapper = new SceneObject("Left", new Panel(Badge) { CatchesPointer = false }) { new SceneObject("Text", blocker._hpLeft).Fill() }.Size(31, 31).At(Anchor.BottomRight, 2, -2);
        blocker._animator = animator;
        // A clip without length: it sets the full opacity and picks the picture for the hits left
        // at the moment it runs.
        animator[DotBlockerBehaviour.Blocked] = new Clip(0, _ => (group.Alpha, ice.Id) = (1, Cells.PictureOfIce(blocker.LifesLeft)));
        var cover = new SceneObject("Ice", group, animator, blocker) { new SceneObject("Block", ice).Fill(), blocker._hpWrapper }.Size(Size, Size).At(Anchor.Center);
        // Halfway through, the ice is at half opacity and 1.175 times its size; at the end the
        // scale is 1 again for the next use. Ice that is already transparent stays so, and a free
        // cell doesn't flash.
        animator[DotBlockerBehaviour.Free] = new Clip(0.2f, way =>
        {
            group.Alpha = group.Alpha > 0 ? 1 - way : 0;
            cover.Box.Scale = new(way < 1 ? 1 + (way * 0.35f) : 1);
        });
        return cover;
    }
}
