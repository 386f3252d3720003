using System.Numerics;
using OrrisKit.Tweens;
using Tarvello.Project.Scripts.UI;

namespace Tarvello;

/// <summary>Something with wings that waits over the world until it is tapped: a gift, or the question for a review.</summary>
public class GiftBehaviour : Component
{
    private const string GiftPicture = "things/rewards/gift";
    private const string ReviewPicture = "star";
    private const float Size = 122;
    private const float Float = 8;

    /// <summary>As the world's visitors are: it must not be larger than the hero's head.</summary>
    private const float Scale = 0.48f;

    /// <summary>The gift hangs a little askew; the wings half as much, which leaves them few enough degrees to be kept turned.</summary>
    private const float Tilt = 3.5f;

    private const double SecondsOfFloat = 3d * Wings.Beat / Wings.PicturesPerSecond;
    private const double SecondsOfLeaving = 0.45;

    private static readonly SoundSource Arrives = new("gift") { Volume = AudioManagerBehaviour.Aside };

    /// <summary>Where those wait that come while others are there, from the first one.</summary>
    private static readonly Vector2[] Beside = [default, new(-92, 78), new(88, 84)];

    internal readonly CanvasGroup _canvasGroup = new() { Alpha = 0, BlocksRaycasts = false };

    private readonly Picture _icon = new() { CatchesPointer = false };
    private readonly GiftTrail _trail = new() { CatchesPointer = false };
    private readonly SceneObject _body;
    private readonly Vector2 _shift;
    private readonly float _size;
    private Gift? _gift;
    private double _time;
    private double _left;
    private Vector2 _leftFrom;
    private Pace _floating = new(Wings.PicturesPerSecond);
    private bool _isAlreadyUsed;
    private bool _isAppReview;
    private bool _hasArrived;

    /// <param name="index">Those that come later wait beside the first.</param>
    private GiftBehaviour(int index)
    {
        (_shift, _size) = (Beside[index % Beside.Length], Scale * (index == 0 ? 1 : 0.76f));
        var picture = new SceneObject("Picture", _icon).Size(Size, Size).At(Anchor.Center);
        picture.Box.Rotation = -Tilt;
        _body = new SceneObject("Gift", new HitArea(), new Button(ClaimGift))
        {
            Wings.Create(0.66f, 88).Size(10, 10).At(Anchor.Center, 0, -6),
            picture,
        };
        _body.Size(210, 160).At(Anchor.TopLeft);
        _body.Box.Pivot = new Vector2(0.5f);
    }

    /// <summary>Its place is taken until it has flown away.</summary>
    public bool IsDisplayed { get; private set; }

    internal static SceneObject Create(int index)
    {
        var slot = new GiftBehaviour(index);
        return new SceneObject("Flying Gift", slot._canvasGroup, slot) { new SceneObject("Trail", slot._trail).Fill(), slot._body }.Fill().Hidden();
    }

    public void Setup(Gift gift) => (_gift, _isAppReview, _isAlreadyUsed, IsDisplayed) = (gift, false, false, true);

    public void SetupAsAppReview() => (_gift, _isAppReview, _isAlreadyUsed, IsDisplayed) = (null, true, false, true);

    public virtual void Show()
    {
        if (SceneObject.IsActiveSelf)
        {
            Log.Error("Gift Slot is enabled on first start!!!");
            return;
        }

        _icon.Id = _isAppReview ? ReviewPicture : GiftPicture;
        (_time, _left) = (0, 0);
        Move();
        _hasArrived = false;
        SceneObject.SetActive(true);
        TryToArrive();
    }

    public virtual void Hide()
    {
        if (!SceneObject.IsActiveSelf || _left > 0)
            return;
        _left = double.Epsilon;
        this.Fade(_canvasGroup, false, (float)SecondsOfLeaving, OnHideAnimationFinished);
    }

    public virtual void OnHideAnimationFinished()
    {
        SceneObject.SetActive(false);
        (IsDisplayed, _isAlreadyUsed, _isAppReview) = (false, false, false);
    }

    public void ClaimGift()
    {
        if (_isAlreadyUsed || _left > 0)
            return;
        if (_isAppReview)
        {
            Hide();
            ShowAppReview();
        }
        else if (_gift == null)
        {
            Log.Error("Gift is null so cannot be claimed!");
        }
        else if (_gift.IsAvailableX5 && VideoTicket.IsVideoReady)
        {
            Screens.Open(PopAbleType.Gift, _gift);
            Hide();
        }
        else
        {
            _isAlreadyUsed = true;
            _gift.Claim();
            Hide();
        }
    }

    protected override void OnUpdate()
    {
        if (!_hasArrived && !TryToArrive())
            return;
        _time += Time.UnscaledDelta;
        if (_left > 0)
            _left += Time.UnscaledDelta;
        // Where it only floats, as many pictures do as for its wings.
        else if (_time > GiftFlight.Seconds && !_floating.IsDue())
            return;
        Move();
    }

    /// <summary>Above a drawer, and beside the column of a wide window, there is sky left to see.</summary>
    private static bool IsSkySeen => GameMaster.SceneManager.GetCurrentGameScene() == null
        && (RootCanvasBehaviour.IsColumn || GameMaster.PopupManager.GetCurrentPopup<PopableObject>() is null or MinimizablePopup);

    /// <summary>
    /// A new eon has the stage, and the music, to itself; so has the count of what a run has brought. And whoever can't see the
    /// present come is not to hear it.
    /// </summary>
    private bool TryToArrive()
    {
        if (!IsSkySeen || GameMaster.PopupManager.IsOpened(PopAbleType.NewAgePresentation) || BigBangAnimator.IsCounting)
            return false;
        _hasArrived = true;
        this.Fade(_canvasGroup, true);
        Arrives.Play();
        return true;
    }

    private static async void ShowAppReview()
    {
        var text = GameMaster.Firebase.Config.GetStringValue(FirebaseRemoteDefaultConfig.APP_REVIEW_REWARD);
        if (await GameMaster.Serializer.DeserializeAsync<RewardModel>(text) is { } reward)
            Screens.Open(PopAbleType.AppReview, Reward.FromRewardModel(reward));
        else
            Log.Error("Couldn't deserialize reward for app review popup");
    }

    /// <summary>In, floating, and out again upwards.</summary>
    private void Move()
    {
        var flown = (float)Math.Clamp(_time / GiftFlight.Seconds, 0, 1);
        // It belongs to the world, and glides with it.
        var world = WorldView.Current;
        var air = world?.Sky ?? WorldSky.Of("");
        var rest = RootCanvasBehaviour.IsColumn ? air.RestInWideWindow : air.Rest;
        var sky = world != null ? Box.FromWorld(world.PlaceOf(rest)) : new Vector2((Box.Width / 2) + rest.X, Box.Height - rest.Y);
        // "Space above the top bar" lowers all that hangs over the world, and the gift stays beside it.
        var lowered = Screen.Size.Y - RootCanvasBehaviour.GetSafeArea().Bottom;
        var home = new Vector2(sky.X, Box.Height - sky.Y + lowered);
        _trail.Rest = home;
        var left = Box.WorldPosition.X - (Box.Width * Box.Pivot.X);
        var place = home + (_shift * flown) + (
            flown < 1 ? GiftFlight.PlaceAt(flown)
            : _left > 0 ? _leftFrom
            : GiftFlight.Cross(_time - GiftFlight.Seconds, left + home.X, Screen.Size.X - left - home.X));
        if (_left == 0)
            _leftFrom = place - home - (_shift * flown);
        var floating = Math.Max(0, _time - GiftFlight.Seconds) / SecondsOfFloat;
        place.Y += Float * MathF.Sin((float)(floating % 1 * Math.Tau));
        var gone = (float)Math.Clamp(_left / SecondsOfLeaving, 0, 1);
        place += new Vector2(240, -260) * gone * gone;
        _body.Box.Position = new Vector2(MathF.Round(place.X), -MathF.Round(place.Y));
        // It comes from afar, so that its loop can be seen around it.
        _body.Box.Scale = new Vector2(0.22f + ((_size - 0.22f) * flown * flown));
        _body.Box.Rotation = -Tilt + (flown < 1 ? 8 * MathF.Sin(flown * 12) : 0);
        _trail.Show(_time);
    }
}
