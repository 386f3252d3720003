/*
 * Shows the hint of the local ads as a cloud in the world's sky and opens it on a tap. OnUpdate
 * makes a Thought from a new strip number once nothing else wants attention and puts it into
 * Current, which outlives a single cloud; Show then brings it into this cloud's words, picture and
 * height. Place and light follow from the thought's age, so a cloud that is built anew carries on
 * where the last one was. TryTap clears Current, bursts the puffs and opens the hint.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// A cloud that has something to say. It drifts in like the others, shows its words for a while and drifts on; a tap opens what it
/// speaks of. It is a part of the world's picture: behind whatever hangs there, and no screen is moved by it.
/// </summary>
internal sealed class HintCloud : Component
{
    private const float Width = 474;
    private const float HeightOfTwoLines = 84;
    private const float LineHeight = 25;

    /// <summary>From the upper edge of the interface, and, where the world has much sky, from the left edge.</summary>
    private const float Top = 116;
    private const float MiddleInWideWindow = 400;

    /// <summary>
    /// The times count seconds from the start of the thought: the cloud arrives by 2.2, its words
    /// appear from 1.2 to 1.9 and fade from 14 to 14.6, and it drifts off until 26. Keep this
    /// order, as OnUpdate divides by the differences. WayIn and WayOut are distances.
    /// </summary>
    private const float SecondsToCome = 2.2f;
    private const float WayIn = 480;
    private const float WordsBegin = 1.2f;
    private const float WordsAreThere = 1.9f;
    private const float WordsFade = 14;
    private const float WordsAreGone = 14.6f;
    private const float Ends = 26;
    private const float WayOut = 620;
    /// <summary>Of its light with every move, while a panel lifts the world and the cloud would stand behind the top bar, half to be read.</summary>
    private const float Dims = 0.25f;

    private const float SecondsToBurst = 0.4f;

    /// <summary>After all others who come when the game begins.</summary>
    private const float ItsMomentInTheShow = 1.7f;

    private static readonly TextStyle Words = Look.Body with { Size = 20, Weight = 800, SmallestSize = 16 };

    /// <summary>The eons' light: above, below, type.</summary>
    private static readonly (SKColor Above, SKColor Below, SKColor Type) Day = (SKColors.White, SKColor.Parse("#D9B8F0"), SKColor.Parse("#3A2470"));
    private static readonly (SKColor Above, SKColor Below, SKColor Type) Evening = (SKColor.Parse("#FFF6F0"), SKColor.Parse("#F2A8C6"), SKColor.Parse("#3A2470"));
    private static readonly (SKColor Above, SKColor Below, SKColor Type) Night = (SKColor.Parse("#4A3A98"), SKColor.Parse("#8A5AB8"), SKColors.White);

    /// <summary>What is in the sky. The world may be built anew meanwhile, for another window.</summary>
    private static readonly PerGame<Thought?> Current = new();

    private readonly (SKColor Above, SKColor Below, SKColor Type) _light;
    private readonly CanvasGroup _cloudLight = new();
    private readonly CanvasGroup _wordsLight = new() { Alpha = 0 };
    private readonly Label _words;
    private readonly Picture _picture = new() { CatchesPointer = false };
    private readonly SceneObject _cloud;
    private readonly Puffs _puffs = new() { CatchesPointer = false };
    /// <summary>
    /// What this cloud displays, while Current says what it should display. OnUpdate calls Show
    /// when the two differ.
    /// </summary>
    private Thought? _shown;
    private float _sight = 1;
    private Pace _pace = new(20);

    private HintCloud(string world)
    {
        // A world that isn't listed gets the light of day.
        _light = world switch
        {
            "ordovician" or "paleogene" or "pleistocene" or "holocene" => Night,
            "archean" or "silurian" or "triassic" or "jurassic" or "neogene" => Evening,
            _ => Day,
        };
        _words = new Label("", Words with { Color = _light.Type });
        // The light is part of the cache key because the drawing depends on it. The 26 must equal
        // the margin in DrawCloud, which the puffs and the shadow reach into.
        _cloud = new SceneObject("Cloud", _cloudLight,
            new Drawing((painter, bounds) => painter.Cached((nameof(HintCloud), _light), SKRect.Inflate(bounds, 26, 26), DrawCloud)) { CatchesPointer = false })
        {
            new SceneObject("Words", _wordsLight)
            {
                new SceneObject("Picture", _picture).Size(44, 44).At(Anchor.Left, 30),
                new SceneObject("Hint", _words).Fill(86, 6, 34, 8),
            }.Fill(),
        }.Size(Width, HeightOfTwoLines).At(Anchor.TopLeft).Hidden();
    }

    /// <summary>What the cloud of this world can be tapped by.</summary>
    private static HintCloud? Instance { get => field is { IsDestroyed: false } ? field : null; set; }

    /// <summary>Nothing else asks for the player's attention.</summary>
    private static bool IsCalm =>
        Arrival.IsWorldFree && (RootCanvasBehaviour.IsColumn || !QuickAccessMenuBehaviour.HasOwnStrings) && Arrival.Age > ItsMomentInTheShow
        && !NpcsManager.IsAnybodySpeaking && !GuidingLight.IsAnyShining && !RewardPopupBehaviour.IsShowing;

    /// <summary>
    /// The puffs stand beside the cloud and not in it, so they can still be seen when the cloud is
    /// switched off.
    /// </summary>
    public static SceneObject Create(string world)
    {
        var cloud = new HintCloud(world);
        return new SceneObject("Hint", cloud) { cloud._cloud, new SceneObject("Puffs", cloud._puffs).Size(Width, HeightOfTwoLines).At(Anchor.TopLeft) }.Fill();
    }

    /// <summary>True when the tap was meant for the cloud and not for the world.</summary>
    public static bool TryTap(Vector2 worldPoint)
    {
        // A tap counts only while the words are at least half lit, about 1.55 to 14.3 seconds, and
        // the cloud isn't dimmed. Otherwise the world gets it.
        if (Instance is not { _shown: { } thought } cloud || cloud._wordsLight.Alpha < 0.5f || cloud._sight < 1 || !cloud._cloud.Box.Contains(worldPoint))
            return false;
        // The pattern above already holds the thought, so it can be opened after this. The next
        // OnUpdate notices the change and calls Show.
        Current.Value = null;
        // The puffs don't follow the cloud, so they are moved to it before they burst.
        cloud._puffs.SceneObject.Box.Position = cloud._cloud.Box.Position;
        cloud._puffs.Burst(cloud._light.Above);
        thought.Hint.Open();
        return true;
    }

    protected override void OnCreate()
    {
        // The newest cloud takes the taps.
        Instance = this;
        // Another language changes the length of the text, so words and height are set again; the
        // age runs on.
        Listen(OrrisKit.EventManager.OnTranslationChanged, () => Show(_shown));
    }

    protected override void OnUpdate()
    {
        // With no thought yet, the number is null and differs from any strip's. A thought that has
        // run out stays in Current, which keeps the same strip from starting it again.
        if (PlatformServices.Current.Ads is LocalAds { IsStripVisible: true } ads && Current.Value?.Number != ads.StripNumber && IsCalm)
            Current.Value = new Thought(ads.StripNumber, PlayHints.Get(ads.StripNumber), Time.UnscaledNow);
        if (_shown != Current.Value)
            Show(Current.Value);
        if (_shown == null || !_pace.IsDue())
            return;
        var age = (float)(Time.UnscaledNow - _shown.Since);
        if (age > Ends)
        {
            // _shown is kept, so that it still equals Current and Show isn't called again.
            _cloud.SetActive(false);
            return;
        }

        // Without a column the cloud is centred. With one, it stands at a fixed place until there
        // is a world, whose sky then finds a place with regard to its light.
        var middle = !RootCanvasBehaviour.IsColumn ? Screen.FreeWidth / 2
            : WorldView.Current is not { } world ? MiddleInWideWindow
            : world.Sky.Beside(MiddleInWideWindow, Width, world.PlaceOf(world.Sky.Light ?? default).X, world.Scale, Screen.FreeWidth);
        // A height of 1000 with a safe Bottom of 960 gives 40 + 116 = 156 from the upper edge,
        // which is set as -156 below.
        var top = Screen.Size.Y - RootCanvasBehaviour.GetSafeArea().Bottom + Top;
        var rest = 1 - Math.Clamp(age / SecondsToCome, 0, 1);
        var gone = Math.Clamp((age - WordsAreGone) / (Ends - WordsAreGone), 0, 1);
        // The cube lets it arrive fast and settle: at 1.1 seconds rest is 0.5 and only 60 of 480
        // are left. The square lets it leave slowly: at 20.3 seconds it is 155 of 620 away.
        // Between them it sways by 3 within 6 seconds.
        var x = middle - (Width / 2) - (WayIn * rest * rest * rest) + (3 * MathF.Sin((float)((age - SecondsToCome) / 6 * Math.Tau))) + (WayOut * gone * gone);
        _cloud.Box.Position = new Vector2(MathF.Round(x), -MathF.Round(top));
        // The lower of fading in and fading out wins; at 14.3 seconds that is 0.5.
        _wordsLight.Alpha = Math.Min(Math.Clamp((age - WordsBegin) / (WordsAreThere - WordsBegin), 0, 1), Math.Clamp((WordsAreGone - age) / (WordsAreGone - WordsFade), 0, 1));
        // Four moves take it from full light to none, and four bring it back.
        _sight = Math.Clamp(_sight + (WorldView.Current is { IsLifted: true } ? -Dims : Dims), 0, 1);
        // Stays full until gone reaches 0.6, at about 21.4 seconds, and then falls to zero.
        _cloudLight.Alpha = Math.Min(1, (1 - gone) * 2.5f) * _sight;
    }

    private void Show(Thought? thought)
    {
        _shown = thought;
        _cloud.SetActive(thought != null);
        if (thought == null)
            return;
        (_words.Text, _picture.Id) = (thought.Hint.Text, thought.Hint.Picture);
        // The 120 are the 86 and 34 that the label leaves free at its sides; change them together.
        var lines = (int)MathF.Round(TextLayout.Get(thought.Hint.Text, _words.Style, Width - 120).Height / Look.HeightOf(Words, 1));
        // Two lines fit the basic height; three make it 84 + 25 = 109.
        _cloud.Size(Width, HeightOfTwoLines + (LineHeight * Math.Max(0, lines - 2)));
    }

    /// <summary>Puffs all around an even ground, on which words can be read.</summary>
    private void DrawCloud(SKCanvas canvas, SKSize whole)
    {
        const float around = 26;
        var place = new SKRect(around, around, whole.Width - around, whole.Height - around);
        using var outline = new SKPathBuilder();
        outline.AddRoundRect(new SKRoundRect(SKRect.Inflate(place, -12, -8), 34));
        // The fixed seed gives the same outline at each drawing.
        var chance = new Random(11);
        for (var x = place.Left + 30; x < place.Right - 24; x += 26 + (chance.NextSingle() * 14))
        {
            var hill = MathF.Sin((x - place.Left) / place.Width * MathF.PI);
            var above = 17 + (11 * hill) + (chance.NextSingle() * 5);
            // The top of each circle lies up to 9 above the place, highest in the middle, where
            // hill is 1.
            outline.AddCircle(x, place.Top + above - (9 * hill), above);
        }

        for (var x = place.Left + 34; x < place.Right - 30; x += 20 + (chance.NextSingle() * 30))
        {
            var below = 9 + (chance.NextSingle() * 13);
            outline.AddCircle(x, place.Bottom - below + 2 + (chance.NextSingle() * 5), below);
        }

        outline.AddCircle(place.Left + 22, place.MidY + 4, 24);
        outline.AddCircle(place.Right - 20, place.MidY + 6, 22);
        using var path = outline.Detach();
        // Overlapping circles must fill as one shape; an even-odd fill would leave holes where
        // they cross.
        path.FillType = SKPathFillType.Winding;
        using var paint = new SKPaint { IsAntialias = true };
        using (paint.ImageFilter = SKImageFilter.CreateDropShadow(0, 5, 6, 6, SKColor.Parse("#2A1060").WithAlpha(0x48)))
        {
            paint.Color = _light.Below;
            canvas.DrawPath(path, paint);
        }

        // The second pass lies over the first and must not cast the shadow again.
        paint.ImageFilter = null;
        using (paint.Shader = SKShader.CreateLinearGradient(new SKPoint(0, place.Top), new SKPoint(0, place.Bottom + 4),
            [_light.Above, _light.Above, _light.Below], [0, 0.66f, 1], SKShaderTileMode.Clamp))
            canvas.DrawPath(path, paint);
    }

    private sealed record Thought(int Number, PlayHint Hint, double Since);

    /// <summary>What is left of a cloud that was tapped.</summary>
    private sealed class Puffs : Graphic
    {
        /// <summary>
        /// Endlessly long ago, so the age is 1 and nothing is drawn before the first Burst.
        /// </summary>
        private double _since = double.NegativeInfinity;
        private SKColor _color;
        private float _age = 1;

        public void Burst(SKColor color)
        {
            (_color, _since) = (color, Time.UnscaledNow);
            MarkDirty();
        }

        protected override void OnUpdate() => Set(ref _age, Math.Min(1, (float)(Time.UnscaledNow - _since) / SecondsToBurst));

        protected override void Draw(Painter painter, SKRect bounds)
        {
            if (_age >= 1)
                return;
            for (var i = 0; i < 5; i++)
            {
                var x = bounds.Left + (bounds.Width * (0.14f + (0.18f * i)));
                // Halfway through, the outer puffs have moved 30 aside, every second one has risen
                // 24 instead of 12, the radius is 22.5 and the alpha 115.
                painter.Circle(x + ((i - 2) * 30 * _age), bounds.MidY - (24 * _age * (1 + (i % 2))), 30 * (1 - (0.5f * _age)), _color.WithAlpha((byte)(230 * (1 - _age))));
            }
        }
    }
}
