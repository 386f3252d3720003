/*
 * Presents new trophies under a glass dome, with their names and, for one alone, its description
 * and effects. Show queues a moment with Sunrise, which at once calls Join on it, so that a crowd
 * of waiting trophies merges into one moment. Create runs only when the turn comes, and therefore
 * builds the trophies and words from the final list. After that, Move lets the trophies hop and
 * drives the gleam on the glass.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A trophy that the player has never had rises under its glass. Several at once share it.</summary>
internal sealed class NewTrophy : RisingThing
{
    private const float Size = 430;
    private const float Foot = 390;
    private const float TrophyHeight = 215;
    private const float Hop = 60;
    /// <summary>
    /// Up to this many waiting trophies keep a moment each. A third one merges them all.
    /// </summary>
    private const int MostAlone = 2;

    private static readonly TextStyle Above = Look.Body with { Size = 26, Color = Look.Gold, Align = TextAlign.Center, Outline = 6, MaxLines = 1 };
    private static readonly TextStyle Name = Look.Title with { Size = 58, Outline = 8, Shadow = 4, SmallestSize = 28 };
    private static readonly TextStyle Line = Look.Body with { Size = 25, Color = SKColors.White, Align = TextAlign.Center, Outline = 6, SmallestSize = 16, MaxLines = 2 };
    private static readonly TextStyle Effect = Look.Body with { Size = 22, Color = Look.Good, Align = TextAlign.Center };
    private static readonly PanelStyle Frame = new() { Fill = SKColor.Parse("#170C42").WithAlpha(0xE8), Corners = 28, Border = SKColor.Parse("#6FE79B"), BorderWidth = 3 };
    private static readonly SoundSource Reward = new("reward");
    private static readonly SoundSource Clink = new("clink");

    private readonly List<Item> _trophies;
    /// <summary>
    /// Filled by Create, so that Move can reach the trophies on every frame.
    /// </summary>
    private readonly List<SceneObject> _things = [];
    private readonly Drawing _gleam;
    private float _gleams;

    private NewTrophy(Item trophy)
    {
        _trophies = [trophy];
        _gleam = new Drawing(DrawGleam) { CatchesPointer = false };
    }

    public override float Y => 378;

    public override float Height => Size;

    public override int Weight => 1;

    /// <summary>
    /// A merged moment flies as a whole to the home of its first trophy.
    /// </summary>
    public override Box? Home => TopBarBehaviour.HomeOf(_trophies[0]);

    public override float SizeAtHome => 0.12f;

    public static void Show(Item trophy) => Sunrise.Show(new NewTrophy(trophy));

    /// <summary>
    /// Sunrise has already put this moment into the list, so the count includes it. One that is
    /// rising has left the list and takes in no more trophies.
    /// </summary>
    public override void Join(List<RisingThing> waiting)
    {
        NewTrophy[] all = [.. waiting.OfType<NewTrophy>()];
        if (all.Sum(static moment => moment._trophies.Count) <= MostAlone)
            return;
        // The first in the queue takes over the others' trophies before those moments are removed.
        // The array is a copy, so removing from the list does not disturb it.
        all[0]._trophies.AddRange(all.Skip(1).SelectMany(static moment => moment._trophies));
        waiting.RemoveAll(moment => moment is NewTrophy && moment != all[0]);
    }

    public override SceneObject Create()
    {
        var dome = new SceneObject("Dome") { Part("foot") };
        // Whole-number division places them by turns to the left and right: x is 0, -52, 52, -104,
        // 104 and so on. The first has size 0.8, the others 0.62, and a single trophy is full size
        // in the middle.
        for (var i = 0; i < _trophies.Count; i++)
        {
            // Beside each other, the first one in front.
            var (x, size) = _trophies.Count == 1 ? (0, 1f) : ((i + 1) / 2 * 52 * (i % 2 == 0 ? 1 : -1), i == 0 ? 0.8f : 0.62f);
            // The height is added to the foot line, so trophies of any size stand on the same
            // ground: at full size y is -390 + 215 = -175. Move repeats this sum.
            var thing = new SceneObject(_trophies[i].GetName(), new StandingPicture { Id = _trophies[i].Graphic, CatchesPointer = false })
                .Size(210 * size, TrophyHeight * size).At(Anchor.Top, x, -Foot + (TrophyHeight * size));
            _things.Add(thing);
            dome.Add(thing);
            // Index 0 is the foot. Each further trophy goes in right above it, and so behind all
            // earlier ones.
            if (i > 0)
                thing.SiblingIndex = 1;
        }

        // Glass and gleam are added last to lie over the trophies.
        dome.Add(Part("dome"));
        dome.Add(new SceneObject("Gleam", _gleam).Size(272, 340).At(Anchor.Top, 0, -Foot + 332));
        // The words must be said before Create returns, because Sunrise reads them right
        // afterwards.
        Speak();
        return dome.Size(Size, Size);
    }

    public override void Move(float age)
    {
        // Half a sine wave: up from 0.5 seconds, 60 high at 0.675, and down again at 0.85.
        var hop = Hop * MathF.Sin(MathF.PI * Between(age, 0.5f, 0.35f));
        foreach (var thing in _things)
            thing.Box.Position = thing.Box.Position with { Y = -Foot + thing.Box.Size.Y + hop };
        // Before 0.95 and after 1.5 seconds the value stands still at 0 or 1, so nothing is
        // repainted. The step to 1 still causes one repaint, which clears the light away.
        var gleams = Between(age, 0.95f, 0.55f);
        if (gleams == _gleams)
            return;
        _gleams = gleams;
        _gleam.Redraw();
    }

    public override void Sound()
    {
        Reward.Play();
        Clink.Play();
    }

    private static SceneObject Part(string name) =>
        new SceneObject(name, new PaintedThing { Id = "things/feast/" + name, CatchesPointer = false }).Size(1, 1).At(Anchor.Top, 0, -Foot);

    private void Speak()
    {
        Say(Look.Text(GameManager.Language.Get(_trophies.Count == 1 ? "NEW_TROPHY" : "NEW_TROPHIES"), Above, "Above"), 660, 40, 666);
        if (_trophies is not [var trophy])
        {
            Say(Look.Text(string.Join(", ", _trophies.Select(static one => one.GetName())), Name with { MaxLines = 3, Size = 44 }, "Names"), 660, 150, 756);
            return;
        }

        Say(Look.Text(trophy.GetName(), Name, "Name"), 680, 76, 718);
        Say(Look.Text(trophy.GetDescription(), Line, "Words"), 640, 60, 780);
        // Trimmed, since a line break at the end would count as a line below, and blank text
        // should bring no frame.
        var effects = trophy.DescribeModifiers(false).Trim();
        if (effects.Length == 0)
            return;
        // Height and middle grow together, which keeps the frame's upper edge at 824, below the
        // description that ends at 810. One line gives a height of 56 around 852, three lines give
        // 112 around 880.
        var lines = effects.Count(static letter => letter == '\n') + 1;
        var width = Math.Clamp(TextLayout.Get(effects, Effect).Width + 90, 240, 620);
        Say(new SceneObject("Effect", new Panel(Frame) { CatchesPointer = false }) { Look.Text(effects, Effect).Fill(24, 6, 24, 6) },
            width, 28 + (28 * lines), 824 + (14 * (lines + 1)));
    }

    /// <summary>Light runs over the glass once.</summary>
    private void DrawGleam(Painter painter, SKRect bounds)
    {
        if (_gleams is <= 0 or >= 1)
            return;
        var canvas = painter.Canvas;
        // Restore below lifts both clips again, which would otherwise cut whatever is painted
        // next.
        canvas.Save();
        using var outline = new SKPathBuilder();
        var round = bounds.Width / 2;
        // The rectangle reaches one radius below the bounds, so its lower round corners are
        // clipped off and only the top of the glass is round.
        outline.AddRoundRect(new SKRoundRect(new SKRect(bounds.Left, bounds.Top, bounds.Right, bounds.Bottom + round), round));
        using var glass = outline.Detach();
        canvas.ClipRect(bounds);
        canvas.ClipPath(glass, SKClipOperation.Intersect, true);
        // The middle of the stripe starts and ends 120 outside the glass. The 26 in the gradient
        // tilts it, so its lower end trails the upper one.
        var x = float.Lerp(bounds.Left - 120, bounds.Right + 120, _gleams);
        using var light = SKShader.CreateLinearGradient(new SKPoint(x - 50, bounds.Top), new SKPoint(x + 50, bounds.Top + 26),
            [SKColors.White.WithAlpha(0), SKColors.White.WithAlpha(0x90), SKColors.White.WithAlpha(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light };
        canvas.DrawRect(bounds, paint);
        canvas.Restore();
    }
}
