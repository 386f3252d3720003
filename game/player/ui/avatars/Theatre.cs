using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>All faces of the game in one theatre: the player's own on the stage, whoever is won in the rows, and whoever isn't sits there in the dark.</summary>
internal sealed class Theatre : Component
{
    private const float SecondsToHop = 0.4f;

    /// <summary>How high they hop over the heads of the others.</summary>
    private const float Hop = 90;
    private const float HeroFoot = 44;
    private const float Hero = 218;

    /// <summary>A head has no shoulders to be so high for.</summary>
    private const float HeroHead = 184;

    /// <summary>From the back: where the seats of a row stand, how high who sits there is, and how far from the middle the outer ones are.</summary>
    private static readonly (float Foot, float Size, float Reach, int Seats)[] Rows = [(124, 66, 250, 8), (207, 72, 255, 7), (295, 78, 270, 7), (393, 84, 282, 7), (491, 88, 308, 8)];

    private readonly TheatreStage _house = new();
    private readonly List<TheatreSeat> _seats = [];
    private readonly SceneObject _rows = new("Rows");
    private readonly StandingPicture _face = new() { CatchesPointer = false };
    private readonly SceneObject _hero;
    private Item? _chosen;
    private Vector2 _room;
    private Liveliness _life = new(1);

    public Theatre() => _hero = new SceneObject("On Stage", _face, new HitArea(), new Button(ShowChosen) { PressedScale = 1 });

    public SceneObject Create()
    {
        _rows.Add(this);
        return _house.Create("Theatre", DrawHouse, 242, _rows.Fill(), _hero);
    }

    public void Show(List<Item> avatars)
    {
        var chosen = avatars.Find(static avatar => avatar.IsCurrentAvatar()) ?? avatars.FirstOrDefault();
        if (chosen == null)
            return;
        var place = _chosen == null || chosen.Id == _chosen.Id ? null : _seats.Find(seat => seat.Avatar?.Id == chosen.Id);
        if (place != null && IsRunning)
        {
            Change(place, chosen);
            return;
        }

        _chosen = chosen;
        var others = avatars.FindAll(avatar => avatar.Id != chosen.Id);
        while (_seats.Count < others.Count)
        {
            var seat = new TheatreSeat();
            _seats.Add(seat);
            _rows.Add(seat.Create());
        }

        var seen = GameMaster.Settings.SeenAvatars;
        foreach (var (index, seat) in _seats.Index())
            seat.Show(others.ElementAtOrDefault(index), isNew: seen.Count > 0 && index < others.Count && !seen.Contains(others[index].Id));
        _face.Id = chosen.Graphic;
        _hero.Name = chosen.GetName();
        Arrange();
        MarkAsSeen(avatars);
    }

    protected override void OnEnable() => _life.Begin();

    protected override void OnUpdate()
    {
        if (Box.ActualSize != _room)
            Arrange();
        if (_life.IsDue(out var strength) && strength > 0 && _seats.Count > 0 && _seats[Random.Shared.Next(_seats.Count)] is { IsUnlocked: true } seat)
            seat.Nod();
    }

    /// <summary>From now on only later ones are new. Who has never been here finds all of them new, and none is marked.</summary>
    private static void MarkAsSeen(List<Item> avatars)
    {
        var seen = GameMaster.Settings.SeenAvatars;
        var won = avatars.Where(static avatar => avatar.IsAvatarUnlocked()).Select(static avatar => avatar.Id).ToList();
        if (won.TrueForAll(seen.Contains))
            return;
        GameMaster.Settings.SeenAvatars = [.. seen, .. won];
        EventManager.OnItemListRefresh.Invoke();
    }

    /// <summary>The first faces sit in front. More than there are seats for make the rows longer.</summary>
    private void Arrange()
    {
        _room = Box.ActualSize;
        if (_seats.Count == 0 || _room.Y <= 0)
            return;
        var (high, wide) = (_room.Y / TheatreStage.DesignHeight, _room.X / Screen.DesignSize.X);
        var seats = Rows.Select(static row => row.Seats).ToArray();
        for (var row = 0; seats.Sum() < _seats.Count; row = (row + 1) % seats.Length)
            seats[row]++;
        var next = 0;
        for (var row = Rows.Length - 1; row >= 0; row--)
        {
            var (foot, size, reach, usual) = Rows[row];
            size *= Math.Min(high, wide) * Math.Min(1, usual / (float)seats[row]);
            for (var i = 0; i < seats[row] && next < _seats.Count; i++, next++)
            {
                var side = ((2f * i) / (seats[row] - 1)) - 1;
                _seats[next].Place(new Vector2(side * reach * wide, -((foot * high) + (StepSag(row) * side * side) + 8)), size);
            }
        }

        // Who sits further back is drawn first.
        foreach (var seat in _seats)
            seat.SceneObject.MakeFirstSibling();
        PlaceHero(Vector2.Zero, 1);
    }

    private void PlaceHero(Vector2 from, float scale)
    {
        var height = (FaceGround.IsHead(_chosen!.Id) ? HeroHead : Hero) * Math.Min(1, _room.Y / TheatreStage.DesignHeight);
        _hero.Size(Hero * 1.3f, height).PivotAt(0.5f, 0);
        (_hero.Box.AnchorMin, _hero.Box.AnchorMax, _hero.Box.Position) = (new Vector2(0.5f, 0), new Vector2(0.5f, 0), from + new Vector2(0, HeroFoot));
        _hero.Box.Scale = new Vector2(scale);
    }

    /// <summary>The new one hops down to the stage, and the former one takes his seat.</summary>
    private void Change(TheatreSeat seat, Item chosen)
    {
        var (former, stage) = (_chosen!, new Vector2(0, HeroFoot - _room.Y));
        var way = seat.Position - stage;
        _chosen = chosen;
        _face.Id = chosen.Graphic;
        _hero.Name = chosen.GetName();
        seat.Show(former, isNew: false);
        new TweenFloat(at =>
        {
            var high = Hop * MathF.Sin(at * MathF.PI);
            PlaceHero((way * (1 - at)) + new Vector2(0, high), 1 + (((seat.Size / Hero) - 1) * (1 - at)));
            // They pass each other.
            seat.Move((-way * (1 - at)) + new Vector2(way.X < 0 ? high : -high, 0), 1 + (((Hero / seat.Size) - 1) * (1 - at)));
        }, 0, 1)
        {
            Creator = this, Time = SecondsToHop, UnscaledTime = true, AnimationCurve = Curves.EaseInOut, OnFinished = () =>
            {
                PlaceHero(Vector2.Zero, 1);
                seat.Move(Vector2.Zero, 1);
            },
        }.Play();
    }

    private void ShowChosen()
    {
        AudioManagerBehaviour.PlayButtonClick();
        _chosen.ShowPopup(true);
    }

    private static float StepSag(int row) => 12 + (2.5f * row);

    private static void DrawHouse(SKCanvas canvas, SKSize size)
    {
        TheatreStage.DrawFolds(canvas, size, "#56389C", "#2A1A68");
        var share = size.Height / TheatreStage.DesignHeight;
        foreach (var (row, step) in Rows.Index())
            TheatreStage.DrawStep(canvas, size, step.Foot * share, StepSag(row), 94 * share, "#957CE2", "#6444B6", "#35217C");
    }
}
