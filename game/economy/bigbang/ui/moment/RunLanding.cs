using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The new run begins: the stars of the old one fly to the player, his level's bar fills up once more, and somebody says a word. None of
/// it is in his way: he may tap the world all the while.
/// </summary>
internal sealed class RunLanding : Component
{
    private const float BarsCome = 0.9f;
    private const float SecondsOfBars = 0.28f;
    private const float StarsRise = 1.05f;
    private const float LevelComes = 1.95f;
    private const float SomebodySpeaks = 2.1f;
    private const float BarGoes = 3;

    /// <summary>After it has left the sky, until it is at home.</summary>
    private const float SecondsHome = 0.5f;

    private const float FromTop = 226;

    /// <summary>What comes later is painted for the first time while all is white: that takes more than one frame.</summary>
    private const float Painting = 0.1f;
    private const float Unseen = 0.004f;

    private readonly LevelGain _gain;
    private readonly uint _bangs;
    private readonly YoungWorld _world;
    private readonly StarsOnTheirWay _stars = new();
    private readonly LevelBar _bar = new();
    private readonly CanvasGroup _barGroup = new() { Alpha = 0, BlocksRaycasts = false };
    private readonly List<(Box Bar, Vector2 Home, float From)> _bars = [];
    private readonly NewLevel? _newLevel;
    private SceneObject? _dawn;
    private float _since;
    private bool _hasFilled;
    private bool _hasRisen;
    private bool _hasSpoken;

    private RunLanding(LevelGain gain, uint bangs, Task<WorldPhoto> photo)
    {
        (_gain, _bangs) = (gain, bangs);
        _world = new YoungWorld { Sea = WorldPlace.In(Screen.Size, Screen.FreeWidth).Down(WorldPlace.SeaLine) };
        _ = ShowAsync(photo);
        // Extra levels open nothing.
        if (!gain.IsNewLevel || gain.IsExtra)
            return;
        TopBarAvatar.HoldLevel(gain.Level);
        _newLevel = new NewLevel(gain.Next, LevelPlace.Opened(gain.Level, gain.Next));
    }

    /// <param name="gain">What the last run has brought.</param>
    /// <param name="bangs">How many there were, with this one.</param>
    /// <param name="photo">Of the new world, which may still be on its way.</param>
    public static RunLanding Begin(LevelGain gain, uint bangs, Task<WorldPhoto> photo)
    {
        var landing = new RunLanding(gain, bangs, photo);
        Scenes.Keep(new SceneObject("Landing", new Canvas { OverridesSorting = true, Order = BigBangAnimator.Depth - 1 }, landing._stars, landing)
        {
            new SceneObject("Level Bar", landing._barGroup, landing._bar).Size(LevelBar.Width * 0.93f, 40),
        }.Fill());
        return landing;
    }

    /// <summary>Nothing that was begun stays half done.</summary>
    public void End()
    {
        ShowInterface(1);
        if (_newLevel != null && !_hasRisen)
        {
            Sunrise.PaintAhead(_newLevel, false);
            TopBarAvatar.TellLevel();
        }

        _dawn?.Destroy();
        SceneObject.Destroy();
    }

    /// <param name="since">Seconds since the run has ended.</param>
    public void Show(float since)
    {
        _since = since;
        TakePlace();
        _world.Show(since);
        ShowInterface((since - BarsCome) / SecondsOfBars);
        _stars.Show(since - StarsRise, new Vector2(Screen.FreeWidth / 2, Screen.Size.Y - _world.Sea));
        ShowLevel(since);
        if (since < (_newLevel != null ? LevelComes + _newLevel.Leaves + SecondsHome : SomebodySpeaks) || _hasSpoken)
            return;
        _hasSpoken = true;
        FirstWords.Say(_bangs);
        FirstTapHint.ShowAfter(_bangs);
    }

    public bool IsOver => _since >= YoungWorld.Seconds;

    /// <summary>The level's bar stands where things hang over the world, or is about to.</summary>
    public bool HasBar => _since < BarIsGone;

    private float BarIsGone => _newLevel != null ? LevelComes + 0.05f : BarGoes;

    protected override void OnCreate()
    {
        if (RootCanvasBehaviour.Instance is not { } root)
            return;
        foreach (var bar in root.SceneObject.GetInChildren<TopBarBehaviour>().Take(1))
            _bars.Add((bar.Box, bar.Box.Position, Look.TopBarHeight + 20));
        foreach (var menu in root.SceneObject.GetInChildren<BottomMenuBehaviour>().Take(1))
            _bars.Add((menu.Box, menu.Box.Position, -Look.MenuHeight - 20));
    }

    private async Task ShowAsync(Task<WorldPhoto> onItsWay)
    {
        try
        {
            var photo = await onItsWay;
            if (IsOver || _world.IsDestroyed)
                photo.Dispose();
            else
                _world.Photo = photo;
        }
        catch (Exception fault) when (fault is not OutOfMemoryException)
        {
            Log.Error($"The new world comes to rest unseen: {fault}");
        }
    }

    /// <summary>On the new world as soon as there is one, below everything that the interface puts before it.</summary>
    private void TakePlace()
    {
        if (_dawn != null || WorldView.Current?.SceneObject.Parent is not { } world)
            return;
        _dawn = new SceneObject("Dawn", _world).Fill(-BigBangStage.Beyond, -BigBangStage.Beyond, -BigBangStage.Beyond, -BigBangStage.Beyond);
        world.Add(_dawn);
    }

    /// <summary>The young world is alone at first; then the bars slide in.</summary>
    private void ShowInterface(float share)
    {
        var way = Curves.EaseOut(Math.Clamp(share, 0, 1));
        // Drawn all the while, though nobody can see it: what is not would give up its painted pieces to the great pictures of the dawn.
        var isPainting = share <= 0;
        RootCanvasBehaviour.Instance?.CanvasGroup?.Alpha = isPainting ? Unseen : way;
        foreach (var (bar, home, from) in _bars)
        {
            if (!bar.SceneObject.IsDestroyed)
                bar.Position = isPainting ? home : home + new Vector2(0, from * (1 - way));
        }
    }

    private void ShowLevel(float since)
    {
        var middle = new Vector2(Screen.FreeWidth / 2, -FromTop);
        _bar.SceneObject.At(Anchor.TopLeft, middle.X - (_bar.Box.Width / 2), middle.Y + 20);
        if (since >= StarsRise && !_hasFilled)
        {
            _hasFilled = true;
            _bar.Show(_gain, from: 0, delay: 0.12f, seconds: LevelComes - StarsRise - 0.15f);
        }

        _barGroup.Alpha = Math.Min((since - StarsRise + 0.15f) / 0.2f, (BarIsGone - since) / 0.15f);
        if (_newLevel == null || _hasRisen)
            return;
        Sunrise.PaintAhead(_newLevel, since < Painting);
        if (since < LevelComes)
            return;
        _hasRisen = true;
        Sunrise.Show(_newLevel);
    }
}

/// <summary>The Watts of the last run have become stars, and go to the player's face.</summary>
internal sealed class StarsOnTheirWay : Graphic
{
    private const int Stars = 15;
    private const float Seconds = 0.5f;
    private const float Between = 0.045f;

    private float _since;
    private Vector2 _from;

    public StarsOnTheirWay() => CatchesPointer = false;

    /// <param name="from">The water below them, in the window.</param>
    public void Show(float since, Vector2 from)
    {
        _from = from;
        if (since < 0.8f + (Stars * Between) + Seconds)
            Set(ref _since, since);
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_since <= 0 || RootCanvasBehaviour.Instance?.SceneObject.GetInChildren<TopBarAvatar>().FirstOrDefault() is not { } face)
            return;
        var to = face.Box.WorldCenter;
        var picture = PictureStore.Current.Get("experience", 48 * painter.Scale);
        for (var i = 0; i < Stars; i++)
        {
            var (own, share) = (i * 0.618f % 1, (_since - (i * Between)) / Seconds);
            if (share is <= 0 or >= 1)
                continue;
            var start = _from + new Vector2((own - 0.5f) * 420, 0);
            // Straight up out of the water first, then over to the face.
            var bend = new Vector2(start.X, float.Lerp(start.Y, to.Y, 0.72f));
            var way = Curves.EaseInOut(share);
            var at = Vector2.Lerp(Vector2.Lerp(start, bend, way), Vector2.Lerp(bend, to, way), way);
            var size = 20 + (22 * MathF.Sin(share * MathF.PI));
            painter.Spark(SKRect.Create(at.X - 30, bounds.Height - at.Y - 30, 60, 60), SKColor.Parse("#FFC850").WithAlpha(0x90));
            painter.Picture(picture, SKRect.Create(at.X - (size / 2), bounds.Height - at.Y - (size / 2), size, size));
        }
    }
}
