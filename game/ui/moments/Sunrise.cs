using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>
/// The great moments of a player's life are one gesture: the world holds its breath, something rises out of the sea like a sun, a ring of
/// light runs out over the world, and then it goes home. A tap sends it there at once.
/// </summary>
internal sealed class Sunrise : Component
{
    internal const int Depth = RewardPopupBehaviour.Depth + 50;

    private const float RiseFrom = 0.2f;
    private const float SecondsToRise = 0.55f;
    private const float RingFrom = 0.72f;
    private const float WordsFrom = 0.75f;
    private const float BetweenWords = 0.1f;
    private const float SecondsOfWord = 0.2f;
    private const float WordsRise = 14;
    private const float SecondsHome = 0.42f;
    private const float SecondsOfDawn = 0.3f;

    private static Sunrise? _instance;

    private readonly List<RisingThing> _waiting = [];
    private readonly WorldBehind _ground = new();
    private readonly CanvasGroup _groundShown = new();
    private readonly SunriseSky _sky = new();
    private readonly RunningRing _ring = new() { CatchesPointer = false };
    private readonly CanvasGroup _group = new();
    private readonly SceneObject _aboveSea = new("Above the Sea", new Mask());
    private readonly SceneObject _words = new("Words");
    private readonly SceneObject _flying = new("On Its Way");
    private readonly SceneObject _stage;
    private RisingThing? _thing;
    private SceneObject? _shown;
    private WorldPlace _place = new(360, 1);
    private double _start;
    private bool _hasSounded;
    private bool _hasLeft;
    private bool _isPainting;
    private WorldPhoto? _photo;

    private Sunrise() => _stage = new SceneObject("Stage", _group)
    {
        new SceneObject("World", _ground, _groundShown).Fill(),
        new SceneObject("Sky", _sky, new Button(Skip) { PressedScale = 1 }).Fill(),
        new SceneObject("Ring", _ring).Fill(),
        _aboveSea,
        _words.Fill(),
        _flying.Fill(),
    }.Hidden();

    /// <summary>Something rises, or is about to.</summary>
    public static bool IsShowing => _instance is { IsDestroyed: false } sunrise && (sunrise._thing != null || sunrise._waiting.Count > 0);

    public static SceneObject Create()
    {
        var sunrise = new Sunrise();
        return new SceneObject("Sunrise", new Canvas(), sunrise) { sunrise._stage }.Fill();
    }

    /// <summary>As soon as nothing else has the player's attention.</summary>
    public static void Show(RisingThing thing)
    {
        if (_instance is not { IsDestroyed: false } sunrise)
        {
            thing.Arrive();
            return;
        }

        var at = sunrise._waiting.FindIndex(waiting => waiting.Weight < thing.Weight);
        sunrise._waiting.Insert(at < 0 ? sunrise._waiting.Count : at, thing);
        thing.Join(sunrise._waiting);
    }

    /// <summary>Its light takes longer to paint than one frame may last. Whoever has a moment in which nobody sees that lets it be painted then.</summary>
    /// <param name="thing">What will rise.</param>
    /// <param name="isPainting">Off when the moment is over.</param>
    public static void PaintAhead(RisingThing thing, bool isPainting)
    {
        if (_instance is not { IsDestroyed: false, _thing: null } sunrise || sunrise._stage.IsActiveSelf == isPainting)
            return;
        sunrise._stage.SetActive(isPainting);
        sunrise._group.BlocksRaycasts = false;
        sunrise.TakePlace(thing);
        sunrise._sky.Dusk = sunrise._sky.Light = isPainting ? 1 : 0;
    }

    /// <summary>The back key sends it home.</summary>
    public static bool TrySkip()
    {
        if (_instance is not { IsDestroyed: false, _thing: not null } sunrise)
            return false;
        sunrise.Skip();
        return true;
    }

    protected override void OnCreate() => _instance = this;

    protected override void OnEnable() => Listen(Screen.SizeChanged, () =>
    {
        if (_thing != null)
            TakePlace(_thing);
    });

    protected override void OnUpdate()
    {
        if (_thing == null)
        {
            if (_waiting.Count > 0 && !_isPainting && MayBegin())
                BeginOverPage();
            return;
        }

        if (TextField.Focused == null && Pointers.TakeKeyAsTap())
            Skip();
        Play((float)(Time.UnscaledNow - _start));
    }

    private static bool MayBegin() => GameManager.IsPlaying && !RewardPopupBehaviour.IsShowing
        && !GameMaster.PopupManager.IsOpened(PopAbleType.PassiveIncomePopup) && !GameMaster.PopupManager.IsOpened(PopAbleType.NewAgePresentation);

    /// <summary>It belongs to the world. Where a page covers that, the world is painted for this moment.</summary>
    private async void BeginOverPage()
    {
        if (!GameMaster.PopupManager.IsAnythingOpened() || WorldView.Current == null)
        {
            Begin();
            return;
        }

        _isPainting = true;
        try
        {
            _photo = await WorldPhoto.TakeAsync(GameManager.Ages.CurrentAge(), WorldLife.OfPlayer, Time.Now, Screen.FreeWidth);
        }
        catch (Exception fault) when (fault is not OutOfMemoryException)
        {
            Log.Error($"A great moment comes without its world: {fault}");
        }

        _isPainting = false;
        if (IsDestroyed)
            _photo?.Dispose();
        else
            Begin();
    }

    private void Begin()
    {
        _thing = _waiting[0];
        _waiting.RemoveAt(0);
        (_hasSounded, _hasLeft) = (false, false);
        // With "Low battery usage" it begins with its last picture.
        _start = Time.UnscaledNow - (GameMaster.Settings.IsLowBatteryUsageEnabled ? RisingThing.AllThere : 0);
        _aboveSea.DestroyChildren();
        _words.DestroyChildren();
        _aboveSea.Add(_shown = _thing.Create().At(Anchor.Top).PivotAt(0.5f, 0.5f));
        foreach (var (words, _, _) in _thing.Words)
            _words.Add(words);
        _ground.Photo = _photo;
        _stage.SetActive(true);
        _group.BlocksRaycasts = true;
        TakePlace(_thing);
        Play((float)(Time.UnscaledNow - _start));
        Screen.ShowEveryPicture(RisingThing.AllThere + 0.6);
    }

    /// <summary>Over the middle of the world, wherever the interface leaves it.</summary>
    private void TakePlace(RisingThing thing)
    {
        _place = WorldPlace.In(Screen.Size, Screen.FreeWidth);
        _stage.Size(Screen.Size.X, Screen.Size.Y).At(Anchor.Center);
        CoverWindow();
        var sea = _place.Down(WorldPlace.SeaLine);
        _sky.Put(new Vector2(_place.Middle, _place.Down(thing.Y)), sea, _place.Scale);
        _aboveSea.FillTop(sea);
    }

    /// <summary>The interface around it may be laid out anew a little later than the window.</summary>
    private void CoverWindow() => _stage.Box.Position = (Screen.Size / 2) - _stage.Parent!.Box.WorldCenter;

    private void Play(float age)
    {
        var thing = _thing!;
        CoverWindow();
        // What comes next rises in the same light.
        var dawn = _waiting.Count > 0 ? 0 : Between(age, thing.Leaves, SecondsOfDawn);
        _groundShown.Alpha = Between(age, 0, RiseFrom) * (1 - dawn);
        _sky.Dusk = Between(age, 0, RiseFrom) * (1 - dawn);
        _sky.Light = Between(age, RiseFrom, 0.35f) * (1 - Between(age, thing.Leaves, SecondsOfDawn));
        _ring.Show(new Vector2(_place.Middle, _place.Down(thing.Y)), RunningRing.RadiusAfter(age - RingFrom) * _place.Scale);
        if (age >= RingFrom && !_hasSounded)
        {
            _hasSounded = true;
            thing.Sound();
            WorldView.Current?.Greet(new Vector2(0, thing.Y), RunningRing.RadiusAfter);
        }

        thing.Move(age);
        PlaceWords(thing, age);
        if (!_hasLeft)
            Rise(thing, age);
        if (age >= thing.Leaves && !_hasLeft)
            Leave(thing);
        if (age >= thing.Leaves + SecondsOfDawn)
            End();
    }

    private void Rise(RisingThing thing, float age)
    {
        var share = Between(age, RiseFrom, SecondsToRise);
        var y = float.Lerp(WorldPlace.SeaLine + (thing.Height / 2), thing.Y, Curves.Spring(share));
        _shown!.Box.Position = new Vector2(_place.Middle - (_stage.Box.Size.X / 2), -_place.Down(y));
        _shown.Box.Scale = new Vector2(_place.Scale);
    }

    private void PlaceWords(RisingThing thing, float age)
    {
        // In a high, narrow window the world grows, but there is no more room for words.
        var size = Math.Min(_place.Scale, Screen.FreeWidth / Screen.DesignSize.X);
        foreach (var (index, (words, group, place)) in thing.Words.Index())
        {
            var share = Curves.EaseOut(Between(age, WordsFrom + (BetweenWords * index), SecondsOfWord));
            group.Alpha = Math.Min(share, 1 - (Between(age, thing.Leaves, 0.16f)));
            words.Box.Scale = new Vector2(size);
            words.Box.Position = new Vector2(place.X * size, -_place.Down(place.Y + (WordsRise * (1 - share))));
        }

        _words.Box.Position = new Vector2(_place.Middle - (_stage.Box.Size.X / 2), 0);
    }

    private void Skip()
    {
        if (_thing is { } thing && !_hasLeft)
            _start = Math.Min(_start, Time.UnscaledNow - thing.Leaves);
    }

    /// <summary>It flies by itself: the next one may rise already.</summary>
    private void Leave(RisingThing thing)
    {
        _hasLeft = true;
        Screen.ShowEveryPicture(0.8);
        _group.BlocksRaycasts = false;
        var shown = _shown!;
        if (thing.Home is not { } home)
        {
            shown.Destroy();
            thing.Arrive();
            return;
        }

        shown.SetParent(_flying, keepsWorldPosition: true);
        var (from, size) = (shown.Box.WorldPosition, shown.Box.Scale.X);
        new TweenFloat(share =>
        {
            var way = Curves.EaseInOut(share);
            shown.Box.WorldPosition = Vector2.Lerp(from, home.WorldCenter, way) + new Vector2(0, 70 * MathF.Sin(MathF.PI * way));
            shown.Box.Scale = new Vector2(float.Lerp(size, thing.SizeAtHome, way));
        }, 0, 1)
        {
            Creator = this, Time = SecondsHome, UnscaledTime = true,
            OnFinished = () =>
            {
                shown.Destroy();
                home.SceneObject.Get<Bounce>()?.Play(0.33f);
                thing.Arrive();
            },
        }.Play();
    }

    private void End()
    {
        if (_waiting.Count > 0)
        {
            Begin();
            return;
        }

        // The one that is still in the air needs its stage.
        if (_flying.Children.Count > 0)
            return;
        _thing = null;
        _stage.SetActive(false);
        _ground.Photo = null;
        _photo?.Dispose();
        _photo = null;
    }

    private static float Between(float age, float from, float seconds) => Math.Clamp((age - from) / seconds, 0, 1);
}
