/*
 * Shows up to three goals as cards with a picture, a count and a check mark. Create builds the
 * scene objects and must run before Show or PlaceOf, which reach into them. Show hands each card
 * its goal, or null to hide it, and the card compares the goal with its previous one to decide
 * whether to bounce.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello.MiniGames;

/// <summary>What the level asks for, side by side.</summary>
internal sealed class GoalCards
{
    private static readonly PanelStyle Hollow = new() { Fill = SKColor.Parse("#180C42"), Corners = 18 };
    private static readonly PanelStyle Done = new() { Fill = SKColor.Parse("#35B36B"), Corners = 6, Border = SKColor.Parse("#7FE0A4"), BorderWidth = 1.5f };

    /// <summary>
    /// Three cards are made once and reused; those without a goal are hidden, and a fourth goal
    /// would not be shown.
    /// </summary>
    private readonly Card[] _cards = [new(), new(), new()];

    public SceneObject Create(float spacing)
    {
        var row = new SceneObject("Goals", new Row { Spacing = spacing, Align = Align.Center, CrossAlign = Align.Stretch });
        foreach (var card in _cards)
            row.Add(card.Create());
        return row;
    }

    /// <param name="isOver">What is missing now will be missing for good.</param>
    public void Show(List<CellGoal> goals, bool isOver = false)
    {
        for (var i = 0; i < _cards.Length; i++)
            _cards[i].Show(i < goals.Count ? goals[i] : null, isOver);
    }

    /// <summary>The middle of a thing's card, as long as more of it is wanted.</summary>
    public Vector2? PlaceOf(string picture) => Array.Find(_cards, card => card.Wants(picture))?.Place;

    private sealed class Card
    {
        private const float Smaller = 0.84f;

        private readonly PaintedThing _picture = new() { CatchesPointer = false };
        private readonly Label _amount = new("", Look.Amount with { Size = 23, Align = TextAlign.Center });
        private readonly Bounce _bounce = new();
        private readonly SceneObject _check = new SceneObject("Check", new Panel(Done) { CatchesPointer = false })
        {
            Look.Icon("check white", 20).At(Anchor.Center),
        }.Size(30, 30).At(Anchor.TopRight, -7, -7).Hidden();
        private readonly SceneObject _thing;
        private SceneObject _card = null!;
        private CellGoal _goal;

        public Card()
        {
            _thing = new SceneObject("Picture", _picture).Size(2, 2).At(Anchor.Center);
            _thing.Box.Scale = new Vector2(Smaller);
        }

        public Vector2 Place => _picture.Box.WorldCenter;

        public SceneObject Create() => _card = new SceneObject("Goal", new Panel(Hollow))
        {
            new SceneObject("Wanted", _bounce) { _thing }.Size(2, 2).At(Anchor.Top, 0, -44),
            new SceneObject("Amount", _amount).FillBottom(32, 5, 4, 4),
            _check,
        }.Size(170, 114);

        /// <summary>
        /// A hidden card keeps its former goal, so its visibility must be tested too. The count
        /// plays no part in the match.
        /// </summary>
        public bool Wants(string picture) => _card.IsActiveSelf && _goal.Picture == picture;

        public void Show(CellGoal? shown, bool isOver)
        {
            _card.SetActive(shown != null);
            if (shown is not { } goal)
                return;
            // Compared before _goal is overwritten. Going from 3 to 5 of the same picture bounces
            // once; a new picture or a lower count, as at the start of a round, does not.
            if (goal.Have > _goal.Have && goal.Picture == _goal.Picture)
                _bounce.Play(0.25f);
            _goal = goal;
            _picture.Id = goal.Picture;
            _amount.Text = $"{goal.Have}/{goal.Wanted}";
            // Reached wins over the end of the round, so a goal that was met stays in the good
            // colour and the bad one marks those that were missed.
            _amount.Color = goal.IsReached ? Look.Good : isOver ? Look.Bad : SKColors.White;
            _check.SetActive(goal.IsReached);
        }
    }
}
