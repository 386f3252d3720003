/*
 * Lays out up to three stars on threads, either in a row from the left or, on the stage, around
 * the middle of the screen. The stars are made once; Show picks the large one, places and sizes
 * those that count and hides the rest. LetDown moves the star that the last Show picked, so Show
 * has to come first.
 */
using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>The stars of a goal, each on its own thread. The one that is being filled is the largest.</summary>
/// <param name="isStage">The light of the whole page: it hangs in the middle.</param>
internal sealed class HangingStars(bool isStage) : Component
{
    private const int Most = 3;
    private const float Small = 46;
    private const float Large = 80;
    private const float Between = 11;
    private const float Left = 27;
    private const float SmallThread = 18;
    private const float LargeThread = 17;

    /// <summary>The same on the stage.</summary>
    private const float StageLarge = 204;
    private const float StageSmall = 106;
    private const float StageThread = 27;
    private const float StageSmallThread = 38;
    private const float FromMiddle = 182;
    private const float FromNext = 92;

    private const float SecondsToComeDown = 0.6f;

    private static readonly SkiaSharp.SKColor Gold = SkiaSharp.SKColor.Parse("#D9B072");
    private static readonly SkiaSharp.SKColor Violet = SkiaSharp.SKColor.Parse("#6D57C0");

    private readonly Star[] _stars = [.. Enumerable.Range(0, Most).Select(static place => new Star(place))];
    /// <summary>
    /// Index of the large star; -1 on a stage where none is lit, and then no star is large and
    /// LetDown does nothing.
    /// </summary>
    private int _current;

    public SceneObject Create()
    {
        var made = new SceneObject("Stars");
        foreach (var star in _stars)
            made.Add(star.Object);
        made.Add(this);
        return made;
    }

    /// <summary>The middle of the star that is being filled, from the left.</summary>
    public float Middle { get; private set; }

    /// <param name="count">Of all stars of this goal.</param>
    /// <param name="lit">So many are full, from the left.</param>
    /// <param name="share">Of the next one.</param>
    public void Show(int count, int lit, float share)
    {
        // The stage shows the star just earned, the row the next to fill, or the last when all are
        // full. With 1 of 3 lit, that is index 0 on the stage and 1 in the row.
        _current = isStage || lit == count ? lit - 1 : lit;
        // A single star skips the room of one small star, so its middle is at 27 + 46 + 11 + 40 =
        // 124, just where the second of three stands when it is the large one.
        var left = count == 1 ? Left + Small + Between : Left;
        for (var i = 0; i < Most; i++)
        {
            _stars[i].Object.SetActive(i < count);
            if (i >= count)
                continue;
            var isLarge = i == _current;
            var size = isStage ? isLarge ? StageLarge : StageSmall : isLarge ? Large : Small;
            var x = isStage ? StageX(i - _current) : left + (size / 2);
            left += size + Between;
            if (isLarge)
                Middle = x;
            var isFull = i < lit;
            var thread = isStage ? isLarge ? StageThread : StageSmallThread : isLarge ? LargeThread : SmallThread;
            _stars[i].Show(x, size, thread, isFull ? 1 : isLarge ? share : 0, isLarge, isFull || isLarge ? Gold : Violet);
        }
    }

    /// <summary>The star that has just been filled comes down on its thread.</summary>
    public void LetDown()
    {
        if (_current < 0)
            return;
        var star = _stars[_current].Object;
        // Thread and star together, 27 + 204 = 231: the star starts that far from its resting
        // place.
        var height = StageThread + StageLarge;
        // Changes Y alone and leaves the X that Show has set. The end sets Y to exactly 0,
        // whatever the curve's last value was.
        new TweenFloat(at => star.Box.Position = star.Box.Position with { Y = height * (1 - at) }, 0, 1)
        {
            Creator = this, Time = SecondsToComeDown, AnimationCurve = Curves.Spring, UnscaledTime = true, OnFinished = () => star.Box.Position = star.Box.Position with { Y = 0 },
        }.Play();
    }

    /// <summary>
    /// Offsets from the middle are 0 for the current star, 182 for its neighbour and 182 + 92 = 274
    /// for the one beyond, negative to the left.
    /// </summary>
    private static float StageX(int fromCurrent) => (Screen.DesignSize.X / 2) + (Math.Sign(fromCurrent) * (FromMiddle + (FromNext * (Math.Abs(fromCurrent) - 1))));

    private sealed class Star
    {
        private readonly FillingStar _light = new() { CatchesPointer = false };
        private readonly Panel _thread = new(Look.Lilac) { CatchesPointer = false };

        /// <summary>
        /// Each place starts its swaying 1.3 later than the one before, so that the stars don't
        /// move in step.
        /// </summary>
        public Star(int place) => Object = new SceneObject("Star " + (place + 1), new LampMotion(LampLife.Sways) { Start = place * 1.3 })
        {
            new SceneObject("Thread", _thread).At(Anchor.Top), new SceneObject("Star", _light).At(Anchor.Bottom),
        };

        public SceneObject Object { get; }

        public void Show(float x, float size, float thread, float share, bool isCurrent, SkiaSharp.SKColor color)
        {
            _light.SceneObject.Size(size, size * 0.96f);
            // The thread reaches a tenth of the star's size into the star's box, so that no gap
            // shows between them: at size 80 it is 17 + 8 = 25 long.
            _thread.SceneObject.Size(size > Large ? 3 : 2.2f, thread + (size * 0.1f));
            _thread.Style = new PanelStyle { Fill = color };
            _light.Show(share, isCurrent);
            // The pivot is the middle of the upper edge, where the thread is held, so the star
            // swings from there.
            Object.Size(size, thread + (size * 0.96f)).At(Anchor.TopLeft, x - (size / 2), 0).PivotAt(0.5f, 1);
        }
    }
}
