/*
 * Plays the entry of one gained item on the reward stage, from its first frame to its flight home.
 * Appear fills the stage once, Move animates it by age, and Answer starts the flight and clears
 * the stage. Whether a wreath was made in Appear decides the path in Move: a passing thing answers
 * by itself when its ring is full, while a first one gets a button and waits. The moment stored in
 * _left ends both paths.
 */
using System.Numerics;

namespace Tarvello;

/// <summary>One thing in the light: it goes on when its name is read. The first of its kind hangs in a wreath until the player keeps it.</summary>
internal sealed class ThingInLight(RewardStage stage, Gain gain, int number) : RewardAct(stage)
{
    private const float SecondsToGrow = 0.4f;
    private const float SecondsToTurn = 0.55f;
    private const float RingFrom = 0.3f;
    private const float Leaves = 1.6f;
    /// <summary>Who taps his world without a pause must see what he keeps.</summary>
    private const double SecondsToSee = 0.7;

    private const float NextComes = 0.15f;
    private const float SizeInWreath = 270;

    private GoldenWreath? _wreath;
    /// <summary>
    /// Infinity means it has not left, since no age reaches it; Answer puts the current age here.
    /// </summary>
    private double _left = double.PositiveInfinity;

    public override bool Waits => IsFirst && !HasLeft;

    protected override double EarliestTap => Math.Max(IsFirst ? SecondsToSee : base.EarliestTap, gain.Item.RewardPopOffsetTime);

    private bool IsFirst => gain.Kind == GainKind.First;

    /// <summary>It began when he got it, so there is nothing to keep.</summary>
    private bool IsRunning => gain.Item.Type == ItemType.AutoClickBot || (gain.Item.Type == ItemType.Modyfier && DynamicIncomeModyfiers.BeginAtOnce);

    private bool HasLeft => Age >= _left;

    private float Size => IsFirst ? SizeInWreath : RewardStage.ThingSize;

    public override void PlaceAgain()
    {
        // Answer has already cleared the stage, so there is nothing left to lay out.
        if (!HasLeft)
            base.PlaceAgain();
    }

    protected override void Appear()
    {
        Stage.Glow.Shine(RewardThing.LightOf(gain.Item));
        Stage.Burst.Play(44);
        Stage.Thing.Id = gain.Item.Graphic;
        Stage.Name.Text = gain.Item.GetName();
        // Stays empty for a single item, and the wreath then gets no "Many" text.
        var amount = gain.Item.Amount > 1 ? "+" + StringFormat.FormatCurrency(gain.Item.Amount) : "";
        if (!IsFirst)
        {
            Stage.Amount.Text = amount;
            return;
        }

        _wreath = new GoldenWreath { CatchesPointer = false };
        Stage.Words.Text = gain.Item.GetDescription();
        var wreath = new SceneObject("Wreath", _wreath);
        Stage.Behind.Add(wreath);
        RewardStage.Put(wreath, GoldenWreath.Width * Stage.Scale, GoldenWreath.Height * Stage.Scale, Stage.LightPlace + new Vector2(0, 20 * Stage.Scale));
        var ribbon = new SceneObject("Ribbon", _wreath.Ribbon);
        Stage.Props.Add(ribbon);
        RewardStage.Put(ribbon, 344, 90, Stage.LightPlace + new Vector2(0, 250 * Stage.Scale));
        if (amount.Length == 0)
            return;
        var many = new SceneObject("Many", new GoldenText { Text = amount, Size = 78, CatchesPointer = false });
        Stage.Props.Add(many);
        RewardStage.Put(many, 220, 110, Stage.LightPlace + (new Vector2(128, 142) * Stage.Scale));
    }

    protected override void Move(float age)
    {
        if (HasLeft)
        {
            // Leaving at age 1.6 makes this over at 1.75, a short gap before the act ends.
            IsOver = Age >= _left + NextComes;
            return;
        }

        var draws = Between(age, Leaves - 0.06f, 0.06f);
        Scale(Stage.Thing, Size / RewardStage.ThingSize * Birth(Between(age, 0.05f, SecondsToGrow)) * (_wreath == null ? 1 - (0.04f * draws) : 1));
        // Fast at first, then slowing: halfway through the time the turn is already at 1 - 0.5³ =
        // 0.875.
        Stage.Thing.Turn = 1 - MathF.Pow(1 - Between(age, 0.05f, SecondsToTurn), 3);
        SpringUp(Stage.Name, age, 0.1f);
        SpringUp(Stage.Amount, age, 0.16f);
        SpringUp(Stage.Words, age, 0.2f);
        if (_wreath != null)
        {
            _wreath.Grown = Between(age, 0.45f, 0.5f);
            _wreath.Unrolled = Between(age, 0.92f, 0.18f);
            // Move runs again and again, so HasButton keeps the button from being shown twice.
            if (age > 0.6f && !Stage.HasButton)
                Stage.ShowButton(IsRunning ? "REWARD_RUNS" : "REWARD_KEEP");
            return;
        }

        // Starts at 0.3 and takes 1.3 seconds, so the ring is full just when the thing leaves at
        // 1.6.
        Stage.Ring.Share = Between(age, RingFrom, Leaves - RingFrom);
        if (age >= Leaves)
            Answer();
    }

    protected override void Answer()
    {
        // A second answer would start another flight and push back the end.
        if (HasLeft)
            return;
        _left = Age;
        FlightHome.Begin(gain, Stage.OnPicture(Stage.LightPlace), new FlightHome.Way(Size * Stage.Scale, 0.34f, Tone: number));
        Stage.Clear();
    }
}
