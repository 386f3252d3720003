/*
 * Draws one chest on the half circle of the daily screen and answers taps on it. Create builds the
 * object, and Show gives it a milestone, a size and a spot on the arc. Setup then reads the state
 * from GameManager.DailyTasks, and runs again on enabling and at the two events listened to, so
 * whether the chest can be claimed is never stored here. OnUpdate only rocks the chest that Setup
 * has put in the light.
 */
using System.Numerics;

namespace Tarvello;

/// <summary>One chest on the sun's way. The first that can be opened is the hero of the screen.</summary>
public sealed class DailyMilestoneBehaviour : Component
{
    private const float Usual = 78;
    private const float Last = 108;
    private const float Ready = 122;
    private const float Bob = 3;
    private const double SecondsPerBob = 1.6;

    internal int _dailyMilestoneId;

    /// <summary>From the first chest of a day to the last.</summary>
    private static readonly string[] Colors = ["brown", "blue", "red", "green", "violet"];

    private readonly StandingPicture _chest = new() { CatchesPointer = false };
    private readonly SceneObject _light = new SceneObject("Light")
    {
        new Rays(SkiaSharp.SKColor.Parse("#FFE9A8").WithAlpha(0xD0), 18, softness: 0.2f).Create().Size(420, 420).At(Anchor.Center),
        new SceneObject("Glow", new Drawing(static (painter, bounds) => painter.Spark(bounds, SkiaSharp.SKColor.Parse("#FFE08A").WithAlpha(0x90))) { CatchesPointer = false })
            .Size(190, 190).At(Anchor.Center),
    }.Size(10, 10).At(Anchor.Center).Hidden();

    private readonly Bounce _bounce = new();
    private readonly SceneObject _place;
    private float _usual = Usual;
    private int _number;
    private Pace _pace = new(12);

    private DailyMilestoneBehaviour() => _place = new SceneObject("Chest", _chest).At(Anchor.Center).PivotAt(0.5f, 0.5f);

    private static DailyTasks Tasks => GameManager.DailyTasks;

    internal static SceneObject Create()
    {
        var milestone = new DailyMilestoneBehaviour();
        return new SceneObject("Milestone", milestone, new HitArea(), new Button(milestone.OnClick), milestone._bounce) { milestone._light, milestone._place };
    }

    /// <param name="number">From 0, of so many.</param>
    internal void Show(DailyMilestone milestone, int number, int count, float share)
    {
        (_dailyMilestoneId, _number) = (milestone.Id, number);
        _usual = number == count - 1 ? Last : Usual;
        SceneObject.Name = $"Chest {number + 1}";
        SceneObject.Size(_usual, _usual).At(Anchor.Bottom).PivotAt(0.5f, 0.5f);
        // The share runs from left to right: 0 gives (-276, 26), 0.5 the top at (0, 302), and 1
        // gives (276, 26).
        Box.Position = SunsWay.PlaceAt(share);
        Setup();
    }

    public void Setup()
    {
        SetupIcons();
        // Several may wait. Only one stands in the light.
        var isHero = Tasks.GetMilestones().Find(static milestone => Tasks.IsMilestoneAbleToBeClaimed(milestone.Id))?.Id == _dailyMilestoneId;
        // Find takes the first match in list order. With nothing to claim it gives null, which
        // equals no id, so every chest stays unlit.
        _light.SetActive(isHero);
        if (isHero)
            SceneObject.MakeLastSibling();
        var size = isHero ? Ready : _usual;
        _place.Size(size, size);
        // Takes back the last bob. OnUpdate stops moving a chest that has lost the light, which
        // would otherwise hang up to 3 off its place.
        _place.Box.Position = Vector2.Zero;
    }

    /// <summary>Pale and shut until its score is reached, then in its colours with the lid ajar, and at last open and empty.</summary>
    public void SetupIcons()
    {
        var isWaiting = Tasks.IsMilestoneAbleToBeClaimed(_dailyMilestoneId);
        // Colours start over after the fifth, so number 5 is brown again. A shut chest uses
        // neither its colour nor the event's.
        var color = Tasks.IsEventRewardCollectingActive ? "event" : Colors[_number % Colors.Length];
        _chest.Id = "things/daily/chest-" + (!Tasks.IsMilestoneReached(_dailyMilestoneId) ? "shut" : isWaiting ? color + "-ajar" : color + "-open");
    }

    public void OnClick()
    {
        if (Tasks.IsMilestoneAbleToBeClaimed(_dailyMilestoneId))
            Tasks.ClaimMilestone(_dailyMilestoneId);
        else
            Explain();
    }

    private void Explain()
    {
        _bounce.Play(0.08f);
        // Claimed is asked first, since such a chest can't be claimed either. If the id is not in
        // the list, the bounce is the only answer.
        if (Tasks.IsMilestoneClaimed(_dailyMilestoneId))
            AlertManager.Show("DAILY_CHEST_EMPTY");
        else if (Tasks.GetMilestones().Find(milestone => milestone.Id == _dailyMilestoneId) is { } milestone)
            AlertManager.Show("DAILY_CHEST_SHUT", milestone.RequiredScore, string.Join("   ", milestone.Reward.GetItems()?.OfType<Item>().Select(static item => $"<sprite name=\"{item.Graphic}\"> {StringFormat.FormatCurrency(item.Amount)}") ?? []));
    }

    protected override void OnEnable()
    {
        Listen(EventManager.DailyTaskStateChanged, _ => Setup());
        Listen(EventManager.DailyTaskChanged, Setup);
        Setup();
    }

    protected override void OnUpdate()
    {
        // The remainder is taken in double, before the cast, so the swing stays smooth at large
        // clock values. After 0.4 of the 1.6 seconds the sine is 1 and the offset 3.
        if (_light.IsActiveSelf && _pace.IsDue())
            _place.Box.Position = new Vector2(0, Bob * MathF.Sin((float)(Time.UnscaledNow / SecondsPerBob % 1 * Math.Tau)));
    }
}
