/*
 * Builds sixteen boxes in two columns and fills them with a player's statistics. Create must come
 * before Show, which first writes the final texts, midnight's values and the differences into the
 * boxes, and then lets a tween run the current values up from midnight's. Boxes and statistics are
 * matched by their order alone, so the dictionaries must list the same statistics in the same
 * order.
 */
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>What another player has achieved, in two columns: each value with that of midnight, from which it counts up, and what lies between.</summary>
internal sealed class ProfileValues : Component
{
    private const int Rows = 8;
    private const float SecondsToCount = 0.7f;
    private const float Gap = 7;

    private static readonly SoundSource Sound = new("page");
    private static readonly PanelStyle Dark = new() { Fill = Look.Night.WithAlpha(0x60), Corners = 16 };
    private static readonly PanelStyle Bright = new() { Fill = SKColor.Parse("#46358C"), Corners = 16 };

    /// <summary>
    /// Chunk cuts them in two: 0 to 7 make the first column, 8 to 15 the second.
    /// </summary>
    private readonly Value[] _values = [.. Enumerable.Range(0, 2 * Rows).Select(static _ => new Value())];
    private Tween? _counting;

    public SceneObject Create()
    {
        var columns = new SceneObject("Values", this, new Row { Spacing = 12, CrossAlign = Align.Stretch });
        foreach (var column in _values.Chunk(Rows))
        {
            var made = new SceneObject("Column", new LayoutElement { Flexible = 1 }, new Column { Spacing = Gap, CrossAlign = Align.Stretch });
            foreach (var (row, value) in column.Index())
                made.Add(value.Create(row % 2 == 0 ? Dark : Bright));
            columns.Add(made);
        }

        return columns;
    }

    public void Show(PlayerStatistics.Stats now, PlayerStatistics.Stats midnight)
    {
        // An earlier count would go on writing the former player's numbers into the same labels.
        _counting?.StopAndDestroy();
        var (before, difference) = (midnight.GetStatsDictionary(), now.GetDifference(midnight, "#8CF0B0", "#FFC06A"));
        // Zip ends with the shorter side: a seventeenth statistic would not be shown, and with
        // fewer the last boxes keep their old texts. Each key of now must be in the other two
        // dictionaries as well.
        foreach (var (value, (key, text)) in _values.Zip(now.GetStatsDictionary()))
            value.Set(key, text, before[key], difference[key]);
        // Without running there is no count and no sound; the final values stand already.
        if (!IsRunning)
            return;
        // Puts the starting values in at once, so that the final ones aren't seen before the
        // tween's first step.
        Count(0);
        Sound.Play();
        // Unscaled time lets it count also while the game's time stands still. The last Count(1)
        // makes sure of the exact end.
        _counting = new TweenFloat(Count, 0, 1) { Creator = this, Time = SecondsToCount, UnscaledTime = true, AnimationCurve = Curves.EaseOut, OnFinished = () => Count(1) };
        _counting.Play();

        void Count(float share)
        {
            foreach (var (value, text) in _values.Zip(now.GetStatsDictionary(midnight, share).Values))
                value.Now.Text = SingleStatBehaviour.InShort(text, 10);
        }
    }

    private sealed class Value
    {
        private readonly Label _name = new("", Look.Small with { Size = 17, SmallestSize = 10 });
        private readonly Label _before = new("", Look.Small with { Size = 16, Align = TextAlign.Right, SmallestSize = 9 });
        private readonly Label _difference = new("", Look.Small with { Size = 18, Align = TextAlign.Right, SmallestSize = 9 });
        private SceneObject? _made;

        public Label Now { get; } = new("", Look.Amount with { Size = 25, SmallestSize = 12 });

        /// <summary>
        /// Keeps the object for Set, which renames it and fails if this hasn't run.
        /// </summary>
        public SceneObject Create(PanelStyle style) => _made = new SceneObject("Value", new Panel(style), new LayoutElement { Flexible = 1 })
        {
            new SceneObject("Name", _name).FillTop(24, 3, 14, 104),
            new SceneObject("Now", Now).FillBottom(32, 2, 14, 116),
            new SceneObject("Difference", _difference).FillTop(24, 3, 200, 14),
            new SceneObject("Before", _before).FillBottom(26, 4, 210, 14),
        };

        public void Set(string key, string now, string before, string difference)
        {
            _made!.Name = _name.Text = GameManager.Language.Get(key);
            (Now.Text, _before.Text, _difference.Text) = (SingleStatBehaviour.InShort(now, 10), SingleStatBehaviour.InShort(before, 9), SingleStatBehaviour.InShort(difference, 8));
        }
    }
}
