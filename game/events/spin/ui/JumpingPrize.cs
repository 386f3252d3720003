/*
 * Shows one prize in three phases: it springs from the place of the hit to the middle, rests there
 * among stars, and flies up to the page's upper edge. Paint works out each picture from the shares
 * of coming and leaving that the base class keeps. From has to be set before the prize is shown,
 * as the jump starts there.
 */
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>A prize that was hit jumps towards the player.</summary>
internal sealed class JumpingPrize : PrizeShow
{
    private const float Largest = 286;
    private const float Hangs = -150;

    private static readonly (float X, float Y, float Size)[] Stars = [(-166, -104, 26), (170, -116, 34), (-186, 28, 16), (190, 40, 20), (-96, -148, 14)];
    private static readonly TextStyle Amount = Look.Floating with { Size = 92, Outline = 12, Shadow = 4, Color = SKColors.White };

    /// <summary>Where it hangs on the target, from the middle of the rectangle, downwards.</summary>
    public SKPoint From { get; set; }

    private protected override double SecondsToCome => 0.4;

    private protected override double SecondsOfRest => 1.4;

    private protected override void Begin() => AudioManagerBehaviour.PlayRewardClip();

    private protected override float PrizeSize => Largest;

    private protected override void Paint(Painter painter, SKRect bounds)
    {
        // Squared, the flight sets off slowly: halfway through, only a quarter of the way is done.
        var (jump, flown) = (Share(0, SecondsToCome), Flown * Flown);
        var way = Curves.EaseOut(jump);
        var opacity = painter.Opacity;
        painter.Opacity *= 1 - (0.6f * flown);
        // Only the first item is drawn, so prizes have to be handed over singly. The size grows
        // from 0.3 to 1 and shrinks to 0.15 on leaving.
        DrawPrize(painter, Items[0], bounds.MidX + (From.X * (1 - way) * (1 - flown)), Mix(bounds.MidY + Mix(From.Y, Hangs, way), bounds.Top + HeroBetween.Top, flown), Largest,
            (0.3f + (0.7f * Curves.Spring(jump))) * (1 - (0.85f * flown)), Amount, Largest * 0.36f);
        painter.Opacity = opacity;
        if (jump == 1 && flown == 0)
            TwinklingStars.Draw(painter, bounds.MidX, bounds.MidY + Hangs, Stars);
    }
}
