using SkiaSharp;

namespace Tarvello;

/// <summary>How the game names its pages and asks its questions: with one voice.</summary>
internal static partial class Look
{
    public const float AnswerHeight = 72;
    private const float BetweenAnswers = 20;

    /// <summary>How much wider than its neighbour the answer that goes on is, where a row is as wide as there is room.</summary>
    public const float Onward = 1.33f;

    /// <summary>The strip above a question: one sees what one decides about before one has read it.</summary>
    public const float ViewHeight = 170;

    /// <summary>Into the window below it.</summary>
    public const float ViewFade = 64;

    /// <summary>Two answers in one row: the one that goes on stands at the right, a third wider.</summary>
    public static SceneObject Answers(SceneObject aside, SceneObject onward)
    {
        var answers = new SceneObject("Answers", new Row { Spacing = BetweenAnswers, Align = Align.Center, CrossAlign = Align.Stretch }) { aside, onward }.FillBottom(AnswerHeight);
        Order(aside, onward);
        return answers;
    }

    /// <summary>A single one stands in the middle.</summary>
    public static SceneObject Answer(SceneObject onward) => onward.Size(285, AnswerHeight).At(Anchor.Bottom);

    /// <summary>Who goes on can change from question to question.</summary>
    public static void Order(SceneObject aside, SceneObject onward)
    {
        aside.Size(216, AnswerHeight);
        onward.Size(285, AnswerHeight);
        onward.MakeLastSibling();
    }

    /// <summary>The title of a drawer, and the way on beside it.</summary>
    public static SceneObject DrawerHead(string tag, SceneObject onward) =>
        new SceneObject("Header") { Translated(tag, Title, "Title").Fill(190, 0, 190, 0), onward.At(Anchor.Right, -16) }.FillTop(50, -8);

    /// <summary>What lies above a window's title ends in the window's own colour.</summary>
    /// <param name="share">Of the window's height that lies above its end.</param>
    public static SceneObject FadeOf(float share, float height = ViewFade)
    {
        var ground = Shades.Mixed(Window.Fill, Window.FillBottom ?? Window.Fill, share);
        return new SceneObject("Fade", new Panel(new PanelStyle { Fill = ground.WithAlpha(0), FillBottom = ground }) { CatchesPointer = false }).FillBottom(height, -1);
    }
}
