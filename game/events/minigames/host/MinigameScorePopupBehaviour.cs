using System.Globalization;
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;
using Tarvello.MiniGames;

/// <summary>What a round has brought, in a heap: to take, to double, or to try again for more.</summary>
public sealed class MinigameScorePopupBehaviour : EventPopupComponent
{
    private const float SecondsToDarken = 0.3f;
    private const float SecondsToCount = 0.8f;

    /// <summary>Who is still tapping for his life must not take or buy anything.</summary>
    private const double SecondsUntilTaps = 0.55;

    private const float VesselHeight = 620;
    private const float LightHeight = VesselHeight + 50;

    /// <summary>Of the two small buttons that share a line.</summary>
    private const float BesideMiddle = 133;

    internal readonly ButtonLoader _restartButton = new("RETRY", ButtonColor.Gold) { IsPriceBelow = true };
    internal readonly Label _scorePopupScoreText = new("", Look.Title with { Size = 118, Outline = 12, SmallestSize = 40, Align = TextAlign.Left });
    internal readonly VideoRewardButtonBehaviour ButtonVideo = new();

    private readonly ButtonLoader _claimButton;
    private readonly MiniGameLook _look;
    private readonly CanvasGroup _group = new() { Alpha = 0 };
    private readonly SceneObject _vessel = new SceneObject("Heap").Size(0, 0);
    private readonly SceneObject _hero;

    /// <summary>Only for who has won something.</summary>
    private readonly SceneObject _light = new SceneObject("Light")
    {
        // As large as the page and no larger: there is no room to keep more, and it would be painted anew for each spark.
        new SceneObject("Rays", new Drawing(static (painter, bounds) => painter.Cached(nameof(MinigameScorePopupBehaviour), bounds, DrawLight)) { CatchesPointer = false }).Fill(),
        new SceneObject("Sparks", new Sparkle(new SKRect(0.05f, 0.2f, 0.95f, 0.95f), 9) { CatchesPointer = false }).Size(640, 420).At(Anchor.Bottom, 0, LightHeight - 70),
    }.Fill();

    private readonly Picture _token = new() { CatchesPointer = false };
    private readonly Particles _falling;
    private readonly Label _better = new("", Look.Body with { Size = 21, Align = TextAlign.Center, Outline = 3, MaxLines = 1 });
    private bool _isReported;
    private int _shownSize = -1;
    private Action? _onClose;
    private Action? _onRestart;

    internal MinigameScorePopupBehaviour(MiniGameLook look)
    {
        _look = look;
        _claimButton = new ButtonLoader("", ButtonColor.Green, OnClickClaim);
        _restartButton.OnClick.AddListener(RestartGame);
        _hero = look.Art.Create(look.Hero, size: look.HeroSizeAtResult);
        _falling = new Particles(new ParticleLook
        {
            Picture = $"things/{look.Art.Folder}/{look.Piece}", Life = (0.27f, 0.33f), Speed = (620, 760), Direction = (268, 272), Size = (64, 72), EndScale = 1, Gravity = 900, FadesFrom = 0.9f,
        }) { IsEmitting = false, CatchesPointer = false };
    }

    public bool IsShown => SceneObject.IsActive;

    /// <summary>From 0 to 1, while the round behind it grows dark.</summary>
    internal float Opacity => IsShown ? _group.Alpha : 0;

    /// <summary>Another try is the player's own.</summary>
    internal bool IsOfAutopilot { get; set; }

    internal bool TakesTaps => _group.IsInteractable;

    /// <summary>The best since the player has taken something. Who pays for another try never ends with less.</summary>
    internal OpenRound Round { get; } = new();

    internal SceneObject Create() => new SceneObject("Result", this, _group, new Panel(new PanelStyle { Fill = Look.Night.WithAlpha(0xD8), FillBottom = Look.Night }), new HitArea())
    {
        _light,
        new SceneObject("Stand") { _look.CreateStand(), _hero, _vessel }.Size(0, 0).At(Anchor.Bottom, 0, VesselHeight),
        new SceneObject("Falling", _falling).Size(300, 20).At(Anchor.Bottom, 0, VesselHeight + 330),
        new SceneObject("Lower Night", new Panel(new PanelStyle { Fill = Look.Night.WithAlpha(0), FillBottom = Look.Night }) { CatchesPointer = false }).FillBottom(460),
        new SceneObject("Score", new Row { Spacing = 18, Align = Align.Center, CrossAlign = Align.Center, FitsContent = true })
        {
            new SceneObject("Token", _token).Size(112, 112), new SceneObject("Figure", _scorePopupScoreText, new Bounce()).Size(0, 130),
        }.Size(0, 130).At(Anchor.Top, 0, -112),
        new SceneObject("Better Round", _better).FillTop(32, 244, 24, 24),
        new SceneObject("Claim", _claimButton).Size(520, 108).At(Anchor.Bottom, 0, 182),
        ButtonVideo.Create("Double").Size(254, 104).At(Anchor.Bottom, -BesideMiddle, 60),
        new SceneObject("Try Again", _restartButton).Size(254, 104).At(Anchor.Bottom, BesideMiddle, 60),
    }.Fill().Hidden();

    /// <param name="score">Of the round that has just ended. After a retry the better one is shown.</param>
    /// <param name="onRestart">The retry is paid.</param>
    /// <param name="onClose">The points are reported, and the result is gone.</param>
    public void Setup(int score, Action onRestart, Action onClose)
    {
        (_isReported, _onRestart, _onClose) = (false, onRestart, onClose);
        Round.Keep(EventId, score);
        SetupAdButton();
        SetupRestartButton();
        _token.Id = Event?.MiniGame?.Token?.GetItem().Graphic ?? "";
        _better.Text = score < Round.Score ? GameManager.Language.Get("MINIGAME_BETTER_ROUND", score)
            : _restartButton.SceneObject.IsActiveSelf ? GameManager.Language.Get("MINIGAME_BETTER_WILL_COUNT") : "";
        _claimButton.UpdateText(GameManager.Language.Get(Round.Score > 0 ? "BUTTON_CLAIM" : "BUTTON_CONTINUE"), true);
        _light.SetActive(Round.Score > 0);
        SceneObject.Activate();
        Count(Round.Score);
    }

    public void OnClickClaim() => Report(false, null);

    /// <summary>For who leaves instead.</summary>
    internal void ClaimAndThen(Action then) => Report(false, then);

    public void OnVideoWatched(bool result)
    {
        if (Event?.MiniGame == null)
            Log.Error("The event is not a minigame type!!!!");
        if (result)
            Report(true, null);
    }

    public void RestartGame()
    {
        // What was reached counts also after the event's end; a new round does not.
        if (Event?.IsActiveOrTold() != true)
            return;
        Event.MiniGame?.TryForGems(isPaid =>
        {
            if (!isPaid)
                return;
            SceneObject.Deactivate();
            _onRestart?.Invoke();
        });
    }

    protected override void OnCreate()
    {
        _scorePopupScoreText.FitsWidth = true;
        ButtonVideo._button.IsPriceBelow = true;
    }

    private void Report(bool isDoubled, Action? then)
    {
        if (_isReported)
            return;
        _isReported = true;
        var (score, call) = Round.Take();
        if (Event?.MiniGame is { } game)
            game.RegisterGameFinished(score, isDoubled, Finish, call);
        else
            Finish();

        void Finish()
        {
            if (IsDestroyed)
                return;
            // First, so that whoever is told finds it closed.
            SceneObject.Deactivate();
            _onClose?.Invoke();
            then?.Invoke();
        }
    }

    /// <summary>Nothing can't be doubled.</summary>
    private void SetupAdButton()
    {
        ButtonVideo.SceneObject.SetActive(Round.Score > 0);
        ButtonVideo.Setup(GameManager.Language.Get("DOUBLE_SCORE"), OnVideoWatched, "flappy_double_score");
    }

    /// <summary>A round without points costs nothing, so the next one needs no gems. Beyond a full one there is nothing to win.</summary>
    private void SetupRestartButton()
    {
        var isOffered = Event?.MiniGame is { } played && Round.Score > 0 && Round.Score < played.PointsLimit;
        _restartButton.SceneObject.ChangeActive(isOffered);
        ButtonVideo.Box.Position = ButtonVideo.Box.Position with { X = isOffered ? -BesideMiddle : 0 };
        if (Event?.MiniGame is not { } game)
        {
            Log.Error("Price is null");
            return;
        }

        _restartButton.UpdateText(GameManager.Language.Get(IsOfAutopilot ? "MINIGAME_YOUR_TURN" : "RETRY"), true);
        _restartButton.UpdateIcon(TextIcon.Premium);
        _restartButton.UpdateColor(Event.IsActive && GameManager.Pocket.Premium.IsEnough(game.CurrentGemsPrice()) ? ButtonColor.Gold : ButtonColor.Grey);
        _restartButton.UpdatePrice(game.CurrentGemsPrice().ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>The picture grows dark, the pieces fall, and the figure counts along.</summary>
    private void Count(int score)
    {
        _group.Alpha = 0;
        _group.IsInteractable = false;
        _group.TweenAlpha(this, 0, 1, SecondsToDarken, unscaledTime: true);
        RoutineInvoker.RunAfterSeconds(SecondsUntilTaps, () =>
        {
            if (!IsDestroyed)
                _group.IsInteractable = true;
        });
        var isFull = false;
        Show(0);
        if (score > 0)
            _falling.Rate = 26;
        new TweenFloat(at =>
        {
            Show((int)MathF.Round(score * at));
            _falling.IsEmitting = at < 0.7f && score > 0;
            if (at < 1 || isFull)
                return;
            isFull = true;
            if (score == 0)
                return;
            AudioManagerBehaviour.PlayRewardClip();
            _scorePopupScoreText.SceneObject.Get<Bounce>()!.Play(0.16f);
        }, 0, 1) { Creator = this, Delay = score > 0 ? SecondsToDarken : 0, Time = SecondsToCount, UnscaledTime = true, AnimationCurve = Curves.EaseOut, OnFinished = () => Show(score) }.Play();
    }

    /// <summary>What shines is what lies in the heap.</summary>
    private static void DrawLight(SKCanvas canvas, SKSize size)
    {
        const float reach = 700;
        var middle = new SKPoint(size.Width / 2, size.Height - LightHeight);
        using var glow = SKShader.CreateRadialGradient(middle, reach, [SKColor.Parse("#FFC060").WithAlpha(0xB8), SKColor.Parse("#D0609A").WithAlpha(0x58), SKColor.Parse("#6A3CC0").WithAlpha(0)], [0, 0.42f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = glow };
        canvas.DrawCircle(middle, reach, paint);
        Tarvello.Rays.Paint(canvas, middle, 1000, SKColor.Parse("#FFD890").WithAlpha(0xA0), 18, 0.1f);
    }

    private void Show(int score)
    {
        _scorePopupScoreText.Text = score.ToString(CultureInfo.InvariantCulture);
        var share = score / (float)Math.Max(1, Event?.MiniGame?.PointsLimit ?? 1);
        var size = score <= 0 ? 0 : Math.Clamp((int)MathF.Ceiling(MathF.Sqrt(share) * MiniGameLook.MostFull), 1, MiniGameLook.MostFull);
        if (size == _shownSize)
            return;
        _shownSize = size;
        _vessel.DestroyChildren();
        var heap = _look.Art.Create($"{_look.Vessel}-{size}", name: "Vessel");
        _vessel.Add(heap);
        // Whoever won it sits on top, or looks into what is empty.
        var top = (1 - heap.Box.Pivot.Y) * heap.Box.Size.Y;
        _hero.Box.Position = _look.HeroPlace + new Vector2(0, _look.SitsOnTop ? top : 0);
        var beside = size == 0 ? _look.BesideEmpty : null;
        _vessel.Box.Position = new Vector2(beside?.Vessel ?? 0, 0);
        _vessel.MakeLastSibling();
        if (beside is not { } place)
            return;
        _hero.Box.Position = place.Hero;
        _hero.MakeLastSibling();
    }
}
