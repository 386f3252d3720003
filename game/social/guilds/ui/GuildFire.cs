/*
 * Draws a campfire with seats around it and fills them with members of a guild. Create must come
 * first, because it makes the parts that Show switches on and off in each seat. Show hands out the
 * seats: the first to the player or to a visitor who may join, the next to the leader, the others
 * by last activity. Welcomes flies the player's face to the first seat, and on landing the seat is
 * taken, the flame swells and sparks fly. OnDisable clears what a flight or a swelling flame may
 * leave behind.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The guild's fire, and a few of its members around it. Where there is room for somebody, a seat is free.</summary>
internal sealed class GuildFire : Component
{
    /// <summary>
    /// In the player's own guild only the first five seats are used; the last two stay empty.
    /// </summary>
    public const int MemberSeats = 5;

    /// <summary>All of it is made as large as a visitor sees it.</summary>
    public const float Largest = 1.25f;

    /// <summary>
    /// Both times are in unscaled seconds, so a paused game doesn't hold up the fire.
    /// </summary>
    private const float SecondsToSwell = 0.5f;
    private const float SecondsToFly = 0.45f;

    private static readonly SoundSource Welcome = new("reward");

    /// <summary>Middle and width of each, from the fire's foot. The first is the player's own, the second the leader's; the last two are for those whom visitors see.</summary>
    private static readonly (float X, float Up, float Size)[] Seats = [(-107, 24, 78), (0, 111, 78), (-79, 86, 70), (79, 86, 70), (107, 24, 78), (-150, 103, 61), (150, 103, 61)];

    /// <summary>From the back to the front; the flame burns between the rows.</summary>
    private static readonly int[] Back = [5, 6, 1, 2, 3];
    /// <summary>
    /// Back and Front together must name each seat exactly once. One left out would never be
    /// created, and Show would fail on it.
    /// </summary>
    private static readonly int[] Front = [0, 4];

    private readonly List<Seat> _seats = [.. Seats.Select(static seat => new Seat(seat.Size * Largest))];
    /// <summary>
    /// Gives off nothing by itself; the sparks come only from the Emit call at the end of Welcomes.
    /// </summary>
    private readonly Particles _sparks = new(new ParticleLook
    {
        Colors = [SKColor.Parse("#FFF3B8"), SKColor.Parse("#FFC050")], Speed = (160, 420), Direction = (20, 160), Size = (7, 15), Life = (0.5f, 1), Gravity = 420, Drag = 1.1f,
    }) { IsEmitting = false, CatchesPointer = false, IgnoresTimeScale = true };

    /// <summary>
    /// Swell writes the scale of this box. The flicker sits on its parent "Burning", so the two
    /// motions don't get in each other's way.
    /// </summary>
    private readonly SceneObject _flame;
    private SceneObject? _newcomer;

    public GuildFire()
    {
        // Its foot is the middle of its box, from which it grows.
        _flame = new SceneObject("Flame") { Look.Icon("1f525", 80 * Largest, "Fire").At(Anchor.Top) }.Size(80 * Largest, 160 * Largest).At(Anchor.Center, 0, 12 * Largest);
    }

    public SceneObject Create()
    {
        var coals = new SceneObject("Coals", new PaintedThing { Id = "things/party/coals", CatchesPointer = false }).Size(1, 1).At(Anchor.Center, 0, 8 * Largest);
        // The coals' box is one unit wide, so their size comes from the scale alone: 0.46 * 1.25 =
        // 0.575.
        coals.Box.Scale = new Vector2(0.46f * Largest);
        var made = new SceneObject("Fire", this);
        // Children added later lie in front, so these calls follow the depth of the scene: back
        // row, embers, coals, flame, front row, sparks.
        Add(Back);
        made.Add(new SceneObject("Embers",
            new Drawing(static (painter, bounds) => painter.Cached("Embers", bounds, DrawEmbers)) { CatchesPointer = false },
            new LampMotion(LampLife.Breathes)).Size(240 * Largest, 90 * Largest).At(Anchor.Center, 0, 150 * Largest));
        made.Add(coals);
        made.Add(new SceneObject("Burning", new LampMotion(LampLife.Flickers)) { _flame }.Size(1, 1).At(Anchor.Center));
        Add(Front);
        made.Add(new SceneObject("Sparks", _sparks).Size(120, 40).At(Anchor.Center, 0, 40));
        return made.Size(1, 1);

        void Add(int[] seats)
        {
            foreach (var seat in seats)
                made.Add(_seats[seat].Create().At(Anchor.Center, Seats[seat].X * Largest, Seats[seat].Up * Largest));
        }
    }

    /// <param name="mayJoin">A visitor for whom the first seat is kept.</param>
    public void Show(Guild guild, int room, bool mayJoin)
    {
        var self = GameManager.Backend.LoggedInUser?.UserId;
        var own = guild.Members.Find(member => member.UserId == self);
        // Whoever was here last sits nearest; the leader always has his place.
        var others = guild.Members.Where(member => member != own)
            .OrderByDescending(member => guild.IsUserAnLeader(member.UserId)).ThenByDescending(static member => member.LastActive).ToList();
        // A seat from this number on gets neither a face nor a free place.
        var count = guild.IsMyGuild ? MemberSeats : _seats.Count;
        // One who can't join finds no place left at this fire.
        if (own == null && !mayJoin && others.Count > 1)
            (own, others) = (others[1], [others[0], .. others.Skip(2)]);
        // With mayJoin the same four would sit as free, L, A, B, C. A player who leads the guild
        // sits here himself, and the second seat goes to whoever was active last.
        _seats[0].Show(own, isFree: own == null && mayJoin);
        for (var i = 1; i < _seats.Count; i++)
        {
            var member = i < count ? others.ElementAtOrDefault(i - 1) : null;
            // Room counts all places, the player's own included. Two members and a room of 3 leave
            // the third seat free and the fourth empty. Visitors see no free seat but the first.
            _seats[i].Show(member, isFree: member == null && i < count && guild.IsMyGuild && i < room);
        }
    }

    /// <summary>The fire takes a gift.</summary>
    public void Swell() => new TweenFloat(at => _flame.Box.Scale = new Vector2(1 + (0.4f * MathF.Sin(at * MathF.PI))), 0, 1)
    {
        Creator = this, Time = SecondsToSwell, UnscaledTime = true, OnFinished = () => _flame.Box.Scale = Vector2.One,
    }.Play();

    /// <summary>The player's own face comes down from the bar above and takes the free seat.</summary>
    /// <param name="from">On the whole picture.</param>
    public void Welcomes(Vector2 from)
    {
        var face = new AvatarBehaviour();
        // Kept in a field so that Land can remove the face if the fire is switched off in
        // mid-flight.
        var flying = _newcomer = face.Create("Newcomer", Seats[0].Size * Largest, hasLevel: false);
        SceneObject.Add(flying.At(Anchor.Center));
        var to = new Vector2(Seats[0].X, Seats[0].Up) * Largest;
        // FromWorld counts from the box's corner and the seats from its middle, so half of the box
        // is taken off to make the two comparable.
        var start = Box.FromWorld(from) - (Box.ActualSize / 2);
        var tail = new SceneObject("Tail", new Drawing(static (painter, bounds) => painter.Cached("Newcomer's tail", bounds, DrawTail)) { CatchesPointer = false }).Size(64, 260);
        flying.Add(tail.At(Anchor.Center));
        (tail.Box.Pivot, tail.Box.Position) = (new Vector2(0.5f, 0), Vector2.Zero);
        // Turns the tail back towards the start. Unturned it points up, which is 90 degrees, hence
        // the subtraction: a start straight above gives 0, one straight to the right gives -90.
        tail.Box.Rotation = (MathF.Atan2(start.Y - to.Y, start.X - to.X) * 180 / MathF.PI) - 90;
        // Behind the face, or the light would cover it.
        tail.MakeFirstSibling();
        new TweenFloat(at =>
        {
            flying.Box.Position = Vector2.Lerp(start, to, at);
            // The tail has no length at start and landing and is longest halfway.
            tail.Box.Scale = new Vector2(1, MathF.Sin(at * MathF.PI));
        }, 0, 1)
        {
            Creator = this, Time = SecondsToFly, UnscaledTime = true, AnimationCurve = Curves.EaseIn,
            OnFinished = () =>
            {
                // The flying face goes and the seat's own face appears in the same step, so there
                // are never two of them or none.
                Land();
                _seats[0].ShowOwn();
                Welcome.Play();
                Swell();
                _sparks.Emit(22);
            },
        }.Play();
    }

    protected override void OnDisable()
    {
        // A flight cut off here may not reach its OnFinished, so its face is removed now. This
        // doesn't fill the seat; a later Show does.
        Land();
        _flame.Box.Scale = Vector2.One;
    }

    private void Land()
    {
        // Runs at the end of a flight and again in OnDisable; clearing the field makes the second
        // call do nothing.
        _newcomer?.Destroy();
        _newcomer = null;
    }

    private static void DrawEmbers(SKCanvas canvas, SKSize size)
    {
        // Places are shares of the box, but radii are in units and don't grow with it. In a box of
        // 300 by 112.5 the first ember lies at 60 and 84, with a core of about 2.1 and a glow of
        // 10.4.
        foreach (var (x, y, radius) in (ReadOnlySpan<(float, float, float)>)[
            (0.2f, 0.75f, 2.6f), (0.3f, 0.5f, 2), (0.42f, 0.38f, 2.2f), (0.57f, 0.12f, 1.8f), (0.68f, 0.55f, 2.4f), (0.78f, 0.9f, 2.8f), (0.12f, 0.3f, 1.6f)])
        {
            var place = new SKPoint(x * size.Width, y * size.Height);
            Glow.Paint(canvas, place, radius * 4, SKColor.Parse("#FFB040").WithAlpha(0xA0));
            using var ember = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#FFF0C0") };
            canvas.DrawCircle(place, radius * 0.8f, ember);
        }
    }

    private static void DrawTail(SKCanvas canvas, SKSize size)
    {
        using var outline = new SKPathBuilder();
        // Wide at the bottom, where the pivot holds it to the face, and a fifth of that at the
        // top. The light fades out the same way.
        outline.AddPoly([new(0, size.Height), new(size.Width, size.Height), new(size.Width * 0.6f, 0), new(size.Width * 0.4f, 0)], true);
        using var shape = outline.Detach();
        using var light = new SKPaint
        {
            IsAntialias = true, Shader = Shades.Down(0, size.Height, "#00FFE9A8", "#C0FFE9A8"), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5),
        };
        canvas.DrawPath(shape, light);
    }

    private sealed class Seat(float size)
    {
        /// <summary>
        /// One face is kept for the seat's whole life and only set up anew, so Show may be called
        /// as often as the guild changes.
        /// </summary>
        private readonly AvatarBehaviour _face = new() { _isUsedAsOtherPlayerAvatar = true };
        private SceneObject? _taken;
        private SceneObject? _free;

        public SceneObject Create()
        {
            _free = new SceneObject("Free", new Drawing(static (painter, bounds) => painter.Cached("Free seat", bounds, DrawFree)) { CatchesPointer = false }).Fill();
            _taken = _face.Create("Face", size, hasLevel: false).At(Anchor.Center);
            return new SceneObject("Seat") { _free, _taken }.Size(size, size);
        }

        public void Show(SafeUser? member, bool isFree)
        {
            // Both are set on each call, so nothing of an earlier guild stays. Without a member
            // and not free, the seat shows nothing.
            _free!.SetActive(isFree);
            _taken!.SetActive(member != null);
            if (member != null)
                _face.Setup(member);
        }

        public void ShowOwn()
        {
            _free!.SetActive(false);
            _taken!.SetActive(true);
            _face.Setup();
        }

        /// <summary>A place that somebody could take, and nothing to press.</summary>
        private static void DrawFree(SKCanvas canvas, SKSize size)
        {
            var middle = size.Width / 2;
            using var shade = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#3A2A44").WithAlpha(0x80) };
            canvas.DrawCircle(middle, middle, middle - 3, shade);
            // A dash and its gap take two of these 22 lengths, which makes eleven dashes. On a
            // seat of 97.5 a length is about 13.1, the dash 16.3 and the gap 9.8, of which the
            // round caps cover 3.
            var length = (middle - 3) * MathF.Tau / 22;
            using var dashes = SKPathEffect.CreateDash([length * 1.25f, length * 0.75f], 0);
            using var ring = new SKPaint
            {
                IsAntialias = true, IsStroke = true, StrokeWidth = 3, StrokeCap = SKStrokeCap.Round, Color = SKColor.Parse("#FFE3AC"), PathEffect = dashes,
            };
            canvas.DrawCircle(middle, middle, middle - 4, ring);
        }
    }
}
