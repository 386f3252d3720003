/*
 * Runs the pot: it takes dropped items, shows the chosen one hovering and animates what falls in.
 * A drop goes through OnGameItemDropped to Setup, which clears a choice that no longer holds,
 * passes the result to the information panel and raises Chosen. Throw is a separate way in, for
 * the player's own things and for those of others; on landing it raises Splashed, sparks, swells
 * the pot and shows the gain. Create has to come before the first Setup, as it wires the switch
 * that shows or hides the chosen item.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The pot. What the player has chosen hangs over it until he is sure; what anybody throws in falls into the soup.</summary>
public sealed class GuildPartyIngredientDropZoneBehaviour : Component
{
    public const float Width = 484;

    /// <summary>Of the opening's middle, from the pot's lower edge.</summary>
    private const float Opening = 232;

    /// <summary>Over the ground, so that the fire has room.</summary>
    private const float Hanging = 66;

    private const float Hover = 86;
    private const float Bob = 6;
    private const double SecondsOfBob = 1.8;
    private const float SecondsOfFall = 0.35f;
    private const float SecondsToColour = 0.9f;
    private const float Swelling = 0.03f;
    private const int Sparks = 50;

    private static readonly SoundSource Falls = new("craft");
    private static readonly SoundSource Splashes = new("water 1");

    internal readonly SwitchBehaviour _isEmpty = new();
    internal readonly GuildPartyIngredientInformationBehaviour _information;
    internal readonly Particles _insertedItemFx = new(Splash("#FFB070", "#F4707C")) { IsEmitting = false, CatchesPointer = false };
    internal readonly Particles _boostedInsertedItemFx = new(Splash("#FFF0A0", "#FFC23A")) { IsEmitting = false, CatchesPointer = false };
    internal readonly Label _points = new("", Look.Title with { Size = 76, Color = SKColor.Parse("#FFE08A"), Outline = 7, Shadow = 4, SmallestSize = 30 });

    private readonly StandingPicture _itemIcon = new() { CatchesPointer = false };
    private readonly SceneObject _item;
    private readonly SceneObject _soup = Part("soup", 408, 98, 0, Opening);
    private readonly SceneObject _water = Part("water", 408, 98, 0, Opening);
    private readonly CanvasGroup _isWater = new() { Alpha = 0 };
    private readonly Bubbles _bubbles = new() { CatchesPointer = false };
    private readonly SceneObject _body = new SceneObject("Pot").Size(Width, 420).At(Anchor.Bottom, 0, Hanging);
    private readonly SceneObject _blaze = Part("blaze", 436, 214, 0, -8, atFoot: true);
    private readonly SceneObject _embers = Part("embers", 190, 104, 0, -22, atFoot: true);
    private readonly SceneObject _coals = Part("coals", 229, 75, 0, -22, atFoot: true);
    private readonly SceneObject _falling = new SceneObject("Falling").Fill();
    private readonly TextAnimation _gain;
    private readonly SceneObject _gainObject;
    private Pace _pace = new(12);
    private Pace _flicker = new(12);
    private Tween? _swelling;
    private GuildPartyIngredient? _insertedIngredient;

    internal GuildPartyIngredientDropZoneBehaviour(GuildPartyIngredientInformationBehaviour information)
    {
        _information = information;
        _information._insertFx = [_insertedItemFx, _boostedInsertedItemFx];
        // Opening + Hover is the height of the item's middle, 318; less half of its 128 that gives
        // the foot, 254. OnUpdate bobs around the same sum, so change both together.
        _item = new SceneObject("Ingredient", _itemIcon).Size(128, 128).At(Anchor.Bottom, 0, Opening + Hover - 64);
        _gainObject = Look.FloatingText("Gain", Look.Floating with { Size = 46 }, out _gain);
        (_gain._vectorToMoveUp, _gain._animationTime) = (new Vector2(0, 110), 1.1f);
    }

    /// <summary>What the player has chosen changes; none is nothing.</summary>
    internal event Action<GuildPartyIngredient?>? Chosen;

    /// <summary>Something has fallen into the soup.</summary>
    internal event Action? Splashed;

    internal bool IsAnythingFalling => _falling.Children.Count > 0;

    private static GuildParty Party => GameManager.Backend.GuildParty;

    /// <summary>Zero is the ground below the pot's middle.</summary>
    internal SceneObject Create()
    {
        _isEmpty._falseObject = _item;
        _body.Add(_soup);
        _water.Add(_isWater);
        _body.Add(_water);
        _body.Add(_item);
        _body.Add(_falling);
        _body.Add(new SceneObject("Bubbles", _bubbles).Size(340, 110).At(Anchor.Bottom, 0, Opening - 14));
        _body.Add(Part("pot", 484, 235, 0, 0, atFoot: true));
        _body.Add(new SceneObject("Points", _points, Counting).Size(330, 92).At(Anchor.Bottom, 0, 82));
        _body.Add(Look.Translated("GUILD_PARTY_TONIGHT", Look.Heading with { Size = 22, Align = TextAlign.Center, Outline = 4 }, "Tonight").Size(300, 34).At(Anchor.Bottom, 0, 54));
        _body.Add(new SceneObject("Splash", _insertedItemFx).Size(200, 20).At(Anchor.Bottom, 0, Opening - 6));
        _body.Add(new SceneObject("Golden Splash", _boostedInsertedItemFx).Size(200, 20).At(Anchor.Bottom, 0, Opening - 6));
        _body.Add(_gainObject.Size(360, 60).At(Anchor.Bottom, 0, Opening + 70));
        return new SceneObject("Kitchen", this, _isEmpty, new HitArea(), new DropPlace(cargo => OnGameItemDropped((Item)cargo)) { Accepts = static cargo => cargo is Item, Hovered = Swell })
        {
            _blaze, _body, _embers, _coals,
        }.Size(Width, 420);
    }

    /// <summary>Counts up as the soup gets better.</summary>
    internal CountingLabel Counting => field ??= new CountingLabel(_points, static points => points.ToString("0", System.Globalization.CultureInfo.InvariantCulture)) { Seconds = 0.6f };

    /// <summary>Water is clear until somebody throws the first thing in.</summary>
    internal void Colour(bool isWater, bool atOnce = false)
    {
        // The bubbles take their new colour at the next drawing, while the water fades over 0.9
        // seconds unless atOnce is set.
        _bubbles.IsWater = isWater;
        this.Fade(_isWater, isWater, atOnce ? 0 : SecondsToColour);
    }

    public void OnGameItemDropped(Item item)
    {
        // An item that the party has no ingredient for gives null, which clears the earlier choice
        // without a click sound.
        _insertedIngredient = Party.GetIngredientById(item.Id);
        if (_insertedIngredient != null)
            AudioManagerBehaviour.PlayButtonClick();
        Setup();
    }

    public void Setup()
    {
        // The choice falls away when the party isn't active, the ingredient has no item or less
        // than one is owned. Guild refreshes come here too, so this also happens when the last
        // piece has been used up meanwhile.
        if (!Party.IsActive || _insertedIngredient?.Item is not { } item || item.GetOwnedAmount() < 1)
            _insertedIngredient = null;
        _information.Setup(_insertedIngredient);
        _itemIcon.Id = _insertedIngredient?.Item?.Graphic ?? "";
        _isEmpty.SetValue(_insertedIngredient == null, false);
        var isBoosted = Party is { IsOpened: true, IsBoosted: true };
        _boostedInsertedItemFx.SceneObject.SetActive(isBoosted);
        _insertedItemFx.SceneObject.SetActive(!isBoosted);
        // Raised at each Setup, even when the choice is the same, so listeners must bear repeats.
        Chosen?.Invoke(_insertedIngredient);
    }

    /// <summary>Lets something fall into the soup.</summary>
    /// <param name="isOwn">From where it hangs; what others throw comes in a bow from beside the pot.</param>
    public void Throw(string graphic, double points, bool isOwn)
    {
        if (!IsRunning)
            return;
        var thing = new SceneObject("Thing", new StandingPicture { Id = graphic, CatchesPointer = false }).Size(112, 112).At(Anchor.Bottom);
        _falling.Add(thing);
        // The new thing is already counted: a first one from others makes the count 1, which is
        // odd, and starts at 300; a second one while that still falls starts at -300. The player's
        // own starts in the middle at 262, about where it hung.
        var from = isOwn ? new Vector2(0, Opening + Hover - 56) : new Vector2(_falling.Children.Count % 2 == 0 ? -300 : 300, Opening + 40);
        // The end lies 84 below the opening's middle, at 148. Things from others land 60 beside
        // the centre, a fifth of the distance at which they started.
        var to = new Vector2(isOwn ? 0 : from.X * 0.2f, Opening - 84);
        Move(0);
        Falls.Play();
        new TweenFloat(Move, 0, 1) { Creator = this, Time = isOwn ? SecondsOfFall : SecondsOfFall * 2, UnscaledTime = true, OnFinished = Land }.Play();

        void Move(float at)
        {
            // Up a little first, then down: nobody drops a cake straight.
            var rise = isOwn ? 60 : 190;
            // The term 4 × at × (1 - at) is 0 at both ends and 1 in the middle, so the bow adds up
            // to rise and still ends on the target. The player's own also speeds up: at 0.5 only a
            // quarter of the way is done, so y is 233.5 + 60 = 293.5.
            thing.Box.Position = Vector2.Lerp(from, to, isOwn ? at * at : at) + new Vector2(0, 4 * rise * at * (1 - at));
            thing.Box.Rotation = (isOwn ? 50 : -from.X) * at;
            thing.Box.Scale = new Vector2(1 - (0.35f * at));
        }

        void Land()
        {
            thing.Destroy();
            Splashed?.Invoke();
            Splashes.Play();
            foreach (var splash in (ReadOnlySpan<Particles>)[_insertedItemFx, _boostedInsertedItemFx])
                splash.Emit(Sparks);
            Swell();
            // Less than one point would read as +0 or be rounded up to +1, so no gain is shown for
            // it.
            if (points >= 1)
                _gain.Set($"+{points:0}", false, TextIcon.Unknown);
        }
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnGuildRefreshed, Setup);
        // A choice from the last visit isn't kept; Setup then tells the panel and the listeners.
        _insertedIngredient = null;
        Setup();
    }

    protected override void OnDisable()
    {
        // Destroying may change Children, so a copy is walked through. The scale is put back
        // afterwards because a swelling can be cut off halfway.
        foreach (var thing in _falling.Children.ToArray())
            thing.Destroy();
        _body.Box.Scale = Vector2.One;
    }

    protected override void OnUpdate()
    {
        if (_insertedIngredient != null && _pace.IsDue())
            _item.Box.Position = new Vector2(0, Opening + Hover - 64 + (Bob * MathF.Sin((float)(Time.UnscaledNow / SecondsOfBob % 1 * Math.Tau))));
        if (!_flicker.IsDue())
            return;
        _blaze.SetActive(Party.IsActive);
        _embers.SetActive(Party.IsActive);
        _coals.SetActive(!Party.IsActive);
        // Two sines of different speed keep the flicker from looking regular. The height stays
        // between 0.95 and 1.05, and as Part puts the pivot at the foot, the flames stretch from
        // there.
        var (one, other) = (MathF.Sin((float)(Time.UnscaledNow * 5.1 % Math.Tau)), MathF.Sin((float)(Time.UnscaledNow * 8.3 % Math.Tau)));
        _blaze.Box.Scale = new Vector2(1 + (0.01f * other), 1 + (0.03f * one) + (0.02f * other));
    }

    private static ParticleLook Splash(params string[] colors) => new()
    {
        Colors = [.. colors.Select(SKColor.Parse)], Direction = (48, 132), Speed = (220, 520), Gravity = 900, Life = (0.5f, 1.1f), Size = (8, 20), Drag = 0.4f,
    };

    private static SceneObject Part(string name, float width, float height, float x, float y, bool atFoot = false)
    {
        // Without atFoot, y means the middle: the soup, 98 high at 232, gets its foot at 183. The
        // pivot is at the foot either way, which the scaling of the blaze relies on.
        var part = new SceneObject(name, new Picture("things/party/" + name) { CatchesPointer = false }).Size(width, height).At(Anchor.Bottom, x, atFoot ? y : y - (height / 2));
        part.Box.Pivot = new Vector2(0.5f, 0);
        return part;
    }

    private void Swell(bool isOver)
    {
        if (isOver)
            Swell();
    }

    private void Swell()
    {
        // A running swelling is ended first, or two tweens would write the same scale. The sine
        // goes from 0 to 1 and back, thus the pot reaches 1.03 halfway; OnFinished then sets
        // exactly 1.
        _swelling?.StopAndDestroy();
        _swelling = new TweenFloat(at => _body.Box.Scale = new Vector2(1 + (Swelling * MathF.Sin(at * MathF.PI))), 0, 1)
        {
            Creator = this, Time = 0.3f, UnscaledTime = true, OnFinished = () => _body.Box.Scale = Vector2.One,
        };
        _swelling.Play();
    }

    /// <summary>They rise out of the soup, grow and burst.</summary>
    private sealed class Bubbles : Graphic
    {
        private Pace _pace = new(12);

        public bool IsWater { private get; set; }

        protected override void OnUpdate()
        {
            if (Party.IsActive && _pace.IsDue())
                MarkDirty();
        }

        protected override void Draw(Painter painter, SKRect bounds)
        {
            if (!Party.IsActive)
                return;
            for (var i = 0; i < 7; i++)
            {
                // Nothing is stored about a bubble; all follows from the clock. The fraction of
                // life is its age, the whole part its round. Bubble 2 needs 2.2 + 0.236 = 2.436
                // seconds for a round, and the differing periods and offsets keep the bubbles out
                // of step.
                var life = (Time.UnscaledNow / (2.2 + (i * 0.618 % 1))) + (i * 0.414);
                var (age, round) = ((float)(life % 1), (int)(life % 997));
                // The round goes into the place, so a bubble changes its spot from one rise to the
                // next, between 5% and 95% of the width.
                var x = bounds.Left + (bounds.Width * ((((round * 0.377f) + (i * 0.618f)) % 1 * 0.9f) + 0.05f));
                // Full size is reached after a third of its life; bubble 3 grows to 5 + 4 = 9.
                var size = (5 + (i * 5 % 11)) * MathF.Min(1, age * 3);
                // Alpha stays at 190 until age 5/6 and is gone at 1: at 0.9 it is 190 × 0.6 = 114.
                var color = SKColor.Parse(IsWater ? "#E4F8FF" : i % 2 == 0 ? "#FFC8D0" : "#FFDCA0").WithAlpha((byte)(190 * Math.Clamp((1 - age) * 6, 0, 1)));
                var y = bounds.Bottom - 12 - (age * (bounds.Height - 24));
                painter.Circle(x, y, size, color.WithAlpha((byte)(color.Alpha / 3)));
                painter.Circle(x, y, size, color, 1.6f);
                painter.Circle(x - (size * 0.35f), y - (size * 0.35f), size * 0.2f, SKColors.White.WithAlpha(color.Alpha));
            }
        }
    }
}
