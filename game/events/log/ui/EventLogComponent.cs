using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>The newest lines of an event's log: four ants carry the last one home, the older ones still hang on their plant.</summary>
public sealed class EventLogComponent : EventPopupComponent
{
    private const float Ground = 564;
    private const float SecondsOfWalk = 0.6f;

    /// <summary>Places of the leaves, the newest first: left, top, width, height.</summary>
    private static readonly Vector4[] Places = [new(44, 384, 624, 112), new(92, 316, 454, 50), new(112, 248, 454, 50), new(118, 180, 374, 50)];

    /// <summary>One more than this is shown.</summary>
    internal int _numberToDisplay = 3;

    private readonly List<EventLogBehaviour> _spawned = [];
    private readonly SceneObject _carriers = new SceneObject("Carriers").Fill();
    private readonly SceneObject _parent = new SceneObject("Leaves").Fill();
    private List<IEventLogLine> _logs = [];

    /// <summary>There is something to show.</summary>
    public bool HasLines => _logs.Count > 0;

    public SceneObject Create()
    {
        for (var i = 0; i < Places.Length; i++)
        {
            var line = new EventLogBehaviour(i == 0, i == 0 ? 27 : 20);
            _spawned.Add(line);
        }

        for (var i = Places.Length - 1; i >= 0; i--)
            _parent.Add(Put(_spawned[i].Create("Line " + (i + 1)), Places[i]));
        foreach (var old in (ReadOnlySpan<int>)[2, 3])
            _spawned[old].SceneObject.Add(Ant.Create(62).At(Anchor.TopRight, -24, 24));
        for (var i = 0; i < 4; i++)
            _carriers.Add(Ant.Create(112, i * 0.13).At(Anchor.TopLeft, 88 + (i * 136), -Ground + 80));
        return new SceneObject("Log", this)
        {
            new SceneObject("Plant", new Drawing(PlantArt.Draw) { CatchesPointer = false }).FillTop(Ground - 90, 100),
            _carriers, _parent,
            Look.IconButton("All Lines", "scroll", OnClickLogPopup, iconSize: 40).Size(72, 64).At(Anchor.TopRight, -26, -298),
        }.Fill();
    }

    public override void Setup(int eventId)
    {
        base.Setup(eventId);
        Show([.. Event?.CraftLog?.Logs ?? []]);
    }

    public void OnClickLogPopup()
    {
        if (HasLines)
            GameMaster.PopupManager.Show(PopAbleType.EventLogPopup, _logs);
        else
            AlertManager.Show("ALERT_NOTHING_TO_SHOW_YET");
    }

    protected override void OnEnable() => Listen(EventManager.OnEventLogReceived, line =>
    {
        if (line.EventId != EventId)
            return;
        Setup(EventId);
        Carry();
    });

    /// <summary>However the screen was left, they have arrived when it is seen again.</summary>
    protected override void OnDisable() => Stand(0);

    private static SceneObject Put(SceneObject leaf, Vector4 place) => leaf.Size(place.Z, place.W).At(Anchor.TopLeft, place.X, -place.Y);

    private void Show(List<IEventLogLine> lines)
    {
        _logs = lines;
        for (var i = 0; i < _spawned.Count; i++)
        {
            var isShown = i <= _numberToDisplay && i < lines.Count;
            _spawned[i].SceneObject.SetActive(isShown);
            if (isShown)
                _spawned[i].Setup(lines[lines.Count - 1 - i]);
        }
    }

    /// <summary>The four with the newest leaf, so far from their place.</summary>
    private void Stand(float left)
    {
        _carriers.Box.Position = new Vector2(left, 0);
        _spawned[0].Box.Position = new Vector2(Places[0].X + left, -Places[0].Y);
    }

    /// <summary>The next four come with the new leaf.</summary>
    private void Carry()
    {
        if (!IsRunning)
            return;
        var ants = _carriers.GetInChildren<Ant>(includeInactive: false).ToArray();
        new TweenFloat(at => Stand(-760 * (1 - at)), 0, 1)
        {
            Creator = this, Time = SecondsOfWalk, UnscaledTime = true, AnimationCurve = Curves.EaseOut, OnFinished = () => Walk(false),
        }.Play();
        Walk(true);

        void Walk(bool isWalking) => Array.ForEach(ants, ant => ant.IsWalking = isWalking);
    }
}
