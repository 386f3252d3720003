/*
 * Plays the opening of a boxed item as a scene on the reward stage. Appear builds the parts, and
 * Move draws them: while _opened is infinite the box falls and knocks, and after a tap Play
 * follows a timeline of fixed beats. Answer first takes the contents out through Open, then JumpTo
 * sets the clock, as it also does for later taps that hurry the scene. At the end of a round Play
 * opens the next one of a small stack or ends the act.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// A box on the beach that knocks until it is opened. Then somebody knocks back, harder, is silent, and comes out with all that he has kept.
/// </summary>
internal sealed class ClosedBox(RewardStage stage, Gain gain) : RewardAct(stage)
{
    private const float SecondsToFall = 0.28f;
    private const float BetweenKnocks = 1.6f;

    // The beats, from the tap on.
    private const float Harder = 0.95f;
    private const float Silence = 1.5f;
    private const float Peek = 1.74f;
    private const float Shut = 2.2f;
    private const float Out = 2.35f;
    private const float ThingsFly = 2.57f;
    private const float GoesHomeAfter = 2;
    private const float SecondsToRead = 0.6f;

    /// <summary>Suspense wears off: from the third on they are quicker.</summary>
    private const int PatientOpenings = 2;

    /// <summary>
    /// A stack of 3 is opened one by one in three rounds; a stack of 4 or more is opened at once
    /// and shown in a single round.
    /// </summary>
    private const int MostOneByOne = 3;

    /// <summary>Who taps his world without a pause must see what he opens.</summary>
    private const double SecondsToSee = 0.7;

    /// <summary>Beside the box, from the light's middle and the window's upper edge.</summary>
    private static readonly Vector2[] Places = [new(-232, 290), new(232, 320), new(-232, 500), new(232, 530), new(-232, 710), new(232, 740)];

    private static readonly SoundSource Knocks = new("knock");
    private static readonly SoundSource Wonders = new("hm") { Volume = 0.8f };
    private static readonly SoundSource Reward = new("reward");

    /// <summary>
    /// Static, so all boxes count together, and only in memory.
    /// </summary>
    private static (double Day, int Count) _openings;

    private readonly OpenableBox.Kind _kind = OpenableBox.Of(gain.Item.Graphic);
    private Parts _parts = new(OpenableBox.Of(gain.Item.Graphic));
    private readonly List<(Gain Gain, SceneObject Thing)> _things = [];
    private Pace _pace = new(24);
    private Vector2 _foot;
    /// <summary>
    /// Age at the last jump. Infinite means still closed, and only JumpTo makes it finite; Waits,
    /// EarliestTap, Move and Answer tell the two states apart by it.
    /// </summary>
    private double _opened = double.PositiveInfinity;
    /// <summary>
    /// Moment of the timeline that belongs to _opened, so the present moment is Age - _opened +
    /// _from.
    /// </summary>
    private float _from;
    private float _home;
    /// <summary>
    /// While closed this holds the share of the last knock, once open the moment last played.
    /// JumpTo overwrites it before Play reads it, so the two do not mix.
    /// </summary>
    private float _last;
    private double _left;
    private bool _isAway;

    public override bool Waits => double.IsPositiveInfinity(_opened) && !_isAway;

    protected override double EarliestTap => double.IsPositiveInfinity(_opened) ? SecondsToSee : base.EarliestTap;

    private float Width => _kind.Width * Stage.Scale;

    private float End => _home + 0.5f;

    public override void PutAway()
    {
        if (!Waits)
        {
            Answer();
            return;
        }

        _isAway = true;
        FlightHome.Begin(gain, Stage.OnPicture(_foot - new Vector2(0, Width * 0.5f)), new FlightHome.Way(Width, 0.4f));
        Stage.Clear();
        IsOver = true;
    }

    public override void PlaceAgain()
    {
        // Appear starts from the whole amount and with new parts, which would undo the count of an
        // opening under way.
        if (Waits)
            base.PlaceAgain();
    }

    protected override void Appear()
    {
        _left = gain.Item.Amount;
        _parts = new Parts(_kind);
        _foot = Stage.At(0, _kind.Foot);
        Stage.Glow.Shine(RewardGlow.Hue.Gold);
        Stage.Glow.Strength = 0.93f;
        Stage.Name.Text = gain.Item.GetName() + (gain.Item.Amount > 1 ? " x" + StringFormat.FormatCurrency(gain.Item.Amount) : "");
        Stage.Words.Text = gain.Item.GetDescription();
        var rings = new SceneObject("Rings", _parts.Rings);
        Stage.Behind.Add(rings);
        RewardStage.Put(rings, 680 * Stage.Scale, 150 * Stage.Scale, _foot + new Vector2(0, -8));
        var night = new SceneObject("Silence", _parts.Night).Hidden();
        // Added after the rings and before the box, so that the dark covers the beach but not the
        // box.
        Stage.Behind.Add(night.Fill());
        // Nothing flies before the face of whoever comes out.
        var (shards, box, crumbs) = (new SceneObject("Shards", _parts.Shards), new SceneObject("Box", _parts.Box), new SceneObject("Crumbs", _parts.Crumbs));
        foreach (var thing in (ReadOnlySpan<SceneObject>)[shards, box, crumbs])
            Stage.Behind.Add(thing);
        foreach (var bits in (ReadOnlySpan<SceneObject>)[shards, crumbs])
            RewardStage.Put(bits, Width, 40, _foot - new Vector2(0, Width * 0.7f));
        // The middle lies 0.65 widths above the foot and the height is 1.3 widths, so the lower
        // edge, on which the picture stands, meets _foot. Lift relies on the same 0.65.
        RewardStage.Put(box, Width, Width * 1.3f, _foot - new Vector2(0, Width * 0.65f));
        // Started now and not awaited, because OpenableBox draws no lodger as long as this picture
        // is missing.
        _ = PictureStore.Current.PreloadAsync(["things/lodgers/" + _kind.Lodger], 400 * Screen.PixelScale);
    }

    protected override void Move(float age)
    {
        if (!double.IsPositiveInfinity(_opened))
        {
            Play((float)(Age - _opened) + _from);
            return;
        }

        var fall = Between(age, 0, SecondsToFall);
        // Squared, so it falls faster and faster: halfway through the time it still hangs 90 of
        // the 120 units up.
        Lift(-120 * (1 - (fall * fall)));
        SpringUp(Stage.Name, age, 0.3f);
        SpringUp(Stage.Words, age, 0.36f);
        if (age > 0.5f && !Stage.HasButton)
            Stage.ShowButton("BUTTON_OPEN");
        // Two short turns, the lid jumps, and light comes out. It may knock for hours.
        if (age > 1 && !_pace.IsDue())
            return;
        // Each knock takes 0.4 of every 1.6 seconds. At age 2.5 since is 0.2, so knock is 0.5,
        // jump is 1 and the lid stands at 14 + 20 = 34.
        var since = (age - 0.7f) % BetweenKnocks;
        var knock = age > 0.7f && since < 0.4f ? since / 0.4f : 0;
        // Only the first frame of a knock finds _last at 0, so the rings start once for each
        // knock.
        if (knock > 0 && _last == 0)
            _parts.Rings.Knock();
        _last = knock;
        var jump = MathF.Sin(MathF.PI * knock);
        // Landing presses it flat for 0.08 seconds. A shell has no loose lid to jump, so it shows
        // a short crack instead.
        _parts.Box.Now = new OpenableBox.Pose(3 * MathF.Sin(4 * MathF.PI * knock) * (1 - knock), age is > SecondsToFall and < SecondsToFall + 0.08f ? 0.08f : 0,
            _kind.IsCracked ? 0 : MathF.Round(14 + (20 * jump)), Crack: _kind.IsCracked ? 0.22f : 0);
    }

    /// <summary>Opens it; later it only hurries on.</summary>
    protected override void Answer()
    {
        if (!double.IsPositiveInfinity(_opened))
        {
            // A tap before Out skips to the coming out, and one between 2.82 and _home sends the
            // things home. Between Out and 2.82, and after _home, a tap changes nothing.
            var now = (float)(Age - _opened) + _from;
            if (now < Out)
                JumpTo(Out);
            else if (now > ThingsFly + 0.25f && now < _home)
                JumpTo(_home);
            return;
        }

        if (!Open())
        {
            // _opened is still infinite here, so Waits holds and PutAway sends the box home
            // instead of calling back.
            PutAway();
            return;
        }

        var today = Timer.DayTimestamp();
        // The first two taps of a day play from 0, the third begins at Harder. Further rounds of
        // the same stack are not counted.
        _openings = _openings.Day == today ? (today, _openings.Count + 1) : (today, 1);
        Stage.ShowButton(null);
        Stage.Words.Text = "";
        JumpTo(_openings.Count > PatientOpenings ? Harder : 0);
    }

    /// <summary>
    /// Sets the clock to a moment and plays it at once. _last lands just before that moment, so a
    /// beat that lies exactly on it still happens, while beats that were jumped over do not.
    /// </summary>
    private void JumpTo(float moment)
    {
        (_opened, _from) = (Age, moment);
        _last = moment - 0.001f;
        // End rests on _home, so Open must have run before the first jump.
        Screen.ShowEveryPicture(End - moment);
        Play(moment);
    }

    /// <summary>All that is in it belongs to the player from now on.</summary>
    private bool Open()
    {
        var found = new List<Gain>();
        var isAll = _left > MostOneByOne;
        // found is filled only through this callback, so OpenSome has to run inside the using
        // block.
        using (new ShownGains(found.AddRange))
        {
            gain.Item.OpenSome(isAll ? _left : 1);
        }

        // Goes down even if nothing was found, so the rounds that Play starts come to an end.
        _left -= isAll ? _left : 1;
        _things.Clear();
        foreach (var (index, thing) in Gain.AddUp(found).Index())
        {
            // Who finds more than there is room for finds the rest where everything lies.
            if (index < Places.Length)
                _things.Add((thing, ThingOf(thing.Item)));
            else
                FlightHome.Tell(thing);
        }

        // More things stay longer: two go home at 2.57 + 2 + 1.2 = 5.77, six at 8.17.
        _home = ThingsFly + GoesHomeAfter + (SecondsToRead * _things.Count);
        return found.Count > 0;
    }

    /// <summary>
    /// Made for the 180 by 196 that Play gives it: the picture takes the upper 138, the amount the
    /// lower 52.
    /// </summary>
    private static SceneObject ThingOf(Item item) => new(item.GetName())
    {
        new SceneObject("Picture", new RewardHeap(item.Graphic) { CatchesPointer = false }).Size(138, 138).At(Anchor.Top),
        new SceneObject("Amount",
            new Label("x" + StringFormat.FormatCurrency(item.Amount), Look.Floating with { Size = 42, Outline = 7, Shadow = 3, Color = SKColors.White })).FillBottom(52),
    };

    /// <summary>
    /// Turn, lid, lift and glow are worked out from the moment alone, which is why JumpTo may go
    /// anywhere. What must happen once, such as a sound, hangs on before and now.
    /// </summary>
    private void Play(float now)
    {
        var (before, knock, harder) = (_last, Between(now, 0.1f, 0.4f), Between(now, Harder, 0.5f));
        _last = now;
        var isSilent = now is >= Silence and < Out;
        _parts.Night.SceneObject.SetActive(isSilent);
        if (Passed(0.1f) || Passed(Harder))
        {
            Knocks.Play();
            _parts.Crumbs.Fly(now < Harder ? 7 : 16, now < Harder ? 180 : 300);
        }

        // ComeOut brings the music back, so each round hushes it anew.
        if (Passed(Silence))
            AudioManagerBehaviour.HushMusic(0.1f, isSilent: false);
        if (Passed(Peek))
            Wonders.Play();
        if (Passed(Out))
            ComeOut();
        // Has no time limit as Passed has, and stands before the check for End. So even one long
        // frame that crosses both sends these things home before Open clears the list.
        if (now >= _home && before < _home)
            SendHome();
        // 0.4 and 0.5 are the lengths of the two knocks in seconds, and both swing 6.7 times a
        // second. The factors (1 - knock) and (1 - harder) let them die away to rest.
        var turn = (6 * MathF.Sin(knock * 0.4f * 6.7f * MathF.Tau) * (1 - knock) * (knock > 0 ? 1 : 0)) + (10 * MathF.Sin(harder * 0.5f * 6.7f * MathF.Tau) * (1 - harder));
        var size = 1 + (0.05f * knock) + (0.07f * harder);
        Stage.Glow.Strength = now >= Out ? 1 : isSilent ? 0.3f : 0.93f + (0.07f * harder);
        if (now < Out)
        {
            var isLooking = now is >= Peek and < Shut;
            // The lid needs 0.08 seconds to rise and 0.05 to drop, so it is fully up from 1.82 to
            // 2.15.
            var rise = isLooking ? Math.Min(1, Math.Min((now - Peek) / 0.08f, (Shut - now) / 0.05f)) : 0;
            // In the silence the lid lies at 0, fully shut but for the peek; before that it rests
            // at 14, with light in the gap.
            var lid = _kind.IsCracked ? 46 * rise : isSilent ? 46 * rise : 14 + (14 * MathF.Sin(MathF.PI * knock)) + (22 * MathF.Sin(MathF.PI * harder));
            var eyes = !isLooking ? 0 : now < 1.9f ? 1 : now < 2.04f ? 2 : 3;
            // The crack only grows: 0.22 at first, 0.5 after the first knock and the whole way
            // round after the second, as both shares stay at 1.
            _parts.Box.Now = new OpenableBox.Pose(turn, now >= Shut ? 0.06f : 0, MathF.Round(lid), Crack: Math.Max(0.22f, (0.5f * knock) + (0.5f * harder)), Eyes: eyes);
            Scale(_parts.Box, size);
            Lift(-26 * MathF.Sin(MathF.PI * harder));
            return;
        }

        var up = Between(now, Out, 0.3f);
        var duck = Between(now, _home, 0.25f);
        // For a shell the Lid of the pose is the share of the cap's flight, from 0 to 1, and
        // IsLidGone is set from the start. For a box it is a height, up to 900, and the lid is
        // gone only when it gets there.
        var cap = Between(now, Out, 0.5f);
        Scale(_parts.Box, 1.08f);
        // The cap turns in the air and lands on a head; a lid flies away.
        _parts.Box.Now = _kind.IsCracked
            ? new OpenableBox.Pose(0, 0, cap, 0, 1, 0, Birth(up) * (1 - duck), IsLidGone: true)
            : new OpenableBox.Pose(0, 0, 900 * cap, 50 * cap, 0, 0, Birth(up) * (1 - duck), IsLidGone: cap >= 1);
        // The box drops out of sight from 0.2 seconds after _home and is done exactly at End.
        Lift(1200 * MathF.Pow(Between(now, _home + 0.2f, 0.3f), 2));
        foreach (var (index, (_, thing)) in _things.Index())
        {
            var share = Between(now, ThingsFly + (0.07f * index), 0.35f);
            thing.SetActive(share > 0 && now < _home);
            // Fast at first, then slower: at half the time a thing has gone three quarters of its
            // way. Open keeps no more things than there are Places, so the index fits.
            var place = Vector2.Lerp(_foot - new Vector2(0, Width * 0.6f), Stage.At(Places[index].X, Places[index].Y), 1 - ((1 - share) * (1 - share)));
            RewardStage.Put(thing, 180, 196, place);
            thing.Box.Scale = new Vector2(LateBirth(share));
        }

        SpringUp(Stage.Words, now, ThingsFly + 0.1f);
        if (now < End)
            return;
        // The next round needs no tap and skips the knocks. With 3 in the stack, _left is 2 after
        // the tap, then 1, then 0, and the act is over.
        if (_left >= 1 && Open())
            JumpTo(Silence);
        else
            (IsOver, _isAway) = (true, true);

        // True only in the frame that crosses the moment, and not if that frame comes 0.2 seconds
        // late or more.
        bool Passed(float moment) => before < moment && now >= moment && now < moment + 0.2f;
    }

    private void ComeOut()
    {
        AudioManagerBehaviour.BringMusicBack(0.5f);
        Reward.Play();
        Stage.Burst.Play(60);
        _parts.Shards.Fly(22, 760);
        Stage.Words.Text = GameManager.Language.Get(_kind.Words);
        // The fifth and sixth things take the lowest Places, so the texts make room for them.
        Stage.PlaceTexts(lower: _things.Count > 4 ? 150 : 0);
        // Hidden until Play finds that their share of the flight is above 0.
        foreach (var (_, thing) in _things)
            Stage.Props.Add(thing.Hidden());
    }

    private void SendHome()
    {
        foreach (var (index, (found, thing)) in _things.Index())
        {
            // The picture sits above the middle of its thing, so the flight starts 26 higher.
            FlightHome.Begin(found, Stage.OnPicture(Stage.At(Places[index].X, Places[index].Y - 26)), new FlightHome.Way(138, Delay: 0.05f * index, Tone: index));
            thing.Destroy();
        }

        // Play goes through this list right afterwards and must not touch destroyed things.
        _things.Clear();
        Stage.Words.Text = "";
    }

    /// <summary>
    /// _foot counts downwards and the position upwards, hence the minus. A negative down raises the
    /// box.
    /// </summary>
    private void Lift(float down) => _parts.Box.Box.Position = new Vector2(_foot.X, -(_foot.Y - (Width * 0.65f) + down));

    /// <summary>They go with the stage's other things, and are made anew when these are placed again.</summary>
    private sealed class Parts(OpenableBox.Kind kind)
    {
        public OpenableBox Box { get; } = new(kind) { CatchesPointer = false };

        public BeachRings Rings { get; } = new() { CatchesPointer = false };

        public Crumbs Crumbs { get; } = new(kind.Bits) { CatchesPointer = false };

        public Crumbs Shards { get; } = new(kind.Bits) { CatchesPointer = false };

        public Drawing Night { get; } = new(static (painter, bounds) => painter.Fill(bounds, SKColor.Parse("#170A48").WithAlpha(0x9E))) { CatchesPointer = false };
    }

    /// <summary>Light that runs over the sand with each knock.</summary>
    private sealed class BeachRings : Graphic
    {
        /// <summary>
        /// Three rings start 0.13 apart and each lasts 1.1 - 0.26 = 0.84 seconds, so the last one
        /// ends exactly here.
        /// </summary>
        private const double Seconds = 1.1;

        /// <summary>
        /// Before the first knock every share is infinite, and Draw skips all rings.
        /// </summary>
        private double _since = double.NegativeInfinity;
        private Pace _pace = new(18);

        public void Knock()
        {
            _since = Time.UnscaledNow;
            MarkDirty();
        }

        protected override void OnUpdate()
        {
            // The extra 0.1 leaves time for a last drawing without rings.
            if (Time.UnscaledNow - _since < Seconds + 0.1 && _pace.IsDue())
                MarkDirty();
        }

        protected override void Draw(Painter painter, SKRect bounds)
        {
            painter.Cached(nameof(BeachRings), bounds, static (canvas, size) =>
            {
                using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9);
                using var shadow = new SKPaint { Color = SKColor.Parse("#241048").WithAlpha(0xA0), MaskFilter = blur };
                canvas.DrawOval(size.Width / 2, size.Height / 2, size.Width * 0.27f, size.Height * 0.16f, shadow);
            });
            for (var i = 0; i < 3; i++)
            {
                var share = (float)((Time.UnscaledNow - _since - (i * 0.13)) / (Seconds - 0.26));
                if (share is <= 0 or >= 1)
                    continue;
                using var outline = new SKPathBuilder();
                var (wide, high) = (bounds.Width * (0.28f + (0.2f * share)), bounds.Height * (0.26f + (0.22f * share)));
                outline.AddOval(new SKRect(bounds.MidX - wide, bounds.MidY - high, bounds.MidX + wide, bounds.MidY + high));
                using var ring = outline.Detach();
                painter.Path(ring, SKColor.Parse("#FFF2C0").WithAlpha((byte)(230 * (1 - share))), 5 - (3 * share));
            }
        }
    }
}
