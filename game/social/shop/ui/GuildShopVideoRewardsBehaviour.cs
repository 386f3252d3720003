/*
 * Shows a strip of seven video rewards, from claimed to coming, and the button that plays the next
 * video. The watch count and the cooldown belong to the player and to GuildShopVideoRewards; the
 * strip only reads them, in Refresh and, for the time, on each update. A click runs Watch, whose
 * callback gives input back, redraws everything and slides the film if the count has risen. Create
 * hands the cooldown lock its object before the strip can be enabled, since Refresh sets that
 * lock.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>A strip of film: each video moves it on by one picture, and the lit one is what the next video brings.</summary>
public sealed class GuildShopVideoRewardsBehaviour : Component
{
    public const float Height = 280;

    private const int Shown = 7;
    /// <summary>
    /// The pictures stand this far apart, as the 144 in GuildShopRewardSlotConfig.Create does; the
    /// two must agree, or the film would jump when it moves on.
    /// </summary>
    private const float Step = 144;
    private const float SecondsToMove = 0.4f;

    private static readonly SoundSource Moves = new("reward");

    internal readonly SwitchBehaviour _cooldownLock = new();
    internal readonly Label _cooldownTxt = new("", Look.Amount with { Align = TextAlign.Center, Size = 23, Outline = 3 });
    /// <summary>
    /// Minus seven halved is cut towards zero and gives -3, so the places run from -3 to 3 with the
    /// lit one, 0, in the middle.
    /// </summary>
    internal readonly GuildShopRewardSlotConfig[] Rewards = [.. Enumerable.Range(-Shown / 2, Shown).Select(static place => new GuildShopRewardSlotConfig(place))];
    internal readonly ButtonLoader _buttonBehaviour;

    private readonly SceneObject _film = new SceneObject("Film").Fill();
    /// <summary>
    /// The seconds last shown. The largest int is no cooldown that occurs, so the next UpdateTimer
    /// is sure to write.
    /// </summary>
    private int _lastSec = int.MaxValue;

    public GuildShopVideoRewardsBehaviour() => _buttonBehaviour = new ButtonLoader("", ButtonColor.Gold, OnClickVideoBtn);

    private static GuildShopVideoRewards Videos => GameManager.Backend.GuildShop.GuildShopVideoRewards;

    internal SceneObject Create()
    {
        // Nine steps for seven pictures: MoveOn starts the film 144 to the right, and the spare
        // length keeps its left end out of the window.
        _film.Add(new SceneObject("Strip", new Drawing(static (painter, bounds) => painter.Cached("Film", bounds, DrawFilm)) { CatchesPointer = false })
            .Size(Step * 9, 146).At(Anchor.Center));
        // The farthest are added first and the lit one last, so it lies over its neighbours with
        // its glow.
        foreach (var picture in Rewards.OrderByDescending(static picture => Math.Abs(picture.Index)))
            _film.Add(picture.Create());
        _cooldownLock._trueObject = new SceneObject("Pause", new Panel(new PanelStyle { Fill = SKColor.Parse("#140A38").WithAlpha(0xB8), Corners = 18 }) { CatchesPointer = false })
        {
            Look.Icon("clock", 40).At(Anchor.Center, 0, 20), new SceneObject("Time", _cooldownTxt).FillBottom(40, 14, 4, 4),
        }.Size(140, 128).At(Anchor.Center).Hidden();
        return new SceneObject("Videos", this, _cooldownLock, new Panel(Look.Sheet), new HitArea())
        {
            new SceneObject("Frame", new Mask()) { _film, _cooldownLock._trueObject }.FillTop(150, 18),
            new SceneObject("Watch", _buttonBehaviour).Size(360, 76).At(Anchor.Bottom, 0, 18),
        };
    }

    public void Refresh()
    {
        // Forgetting the last value makes UpdateTimer set the lock again even if the seconds are
        // the same.
        _lastSec = int.MaxValue;
        SetupButton();
        SetupSlots();
        UpdateTimer();
    }

    public void SetupButton()
    {
        // An owned ticket goes before a ready video; with neither, the button says that there is
        // none.
        _buttonBehaviour.UpdateText(GameManager.Language.Get(VideoTicket.IsOwned ? "BUTTON_USE_VIDEO_TICKET" : VideoTicket.IsVideoReady ? "CLAIM" : "BUTTON_NO_AD_AVAILABLE"), true);
        _buttonBehaviour.UpdateIcon(VideoTicket.Icon);
        _buttonBehaviour.UpdatePrice(VideoTicket.IsOwned ? "1" : null);
        // The cooldown plays no part here: a click during it reaches Watch, which answers with the
        // time left.
        _buttonBehaviour.IsEnabled = VideoTicket.IsUsable;
    }

    public void SetupSlots()
    {
        foreach (var picture in Rewards)
            picture.Setup(Videos);
    }

    public void TimerChanged(int seconds)
    {
        // At zero the lock goes, and the old text may stay, as it is hidden along with it.
        _cooldownLock.SetValue(seconds > 0, false);
        if (seconds > 0)
            _cooldownTxt.Text = StringFormatter.TimeWithSymbols(seconds);
    }

    public void OnClickVideoBtn()
    {
        // Taken before the video, so the callback can tell a watched one from one refused or
        // broken off.
        var watched = GameManager.Player.NumberOfWatchedGuildShopVideos;
        // Input stays blocked until the callback comes, so Watch has to call it on every way out,
        // as it does during a cooldown.
        var shield = InputBlocker.While();
        Videos.Watch(() =>
        {
            // Comes before the check below, or a strip destroyed meanwhile would leave input
            // blocked.
            shield.Dispose();
            if (IsDestroyed)
                return;
            Refresh();
            if (GameManager.Player.NumberOfWatchedGuildShopVideos > watched)
                MoveOn();
        });
    }

    protected override void OnEnable() => Refresh();

    protected override void OnUpdate() => UpdateTimer();

    private static void DrawFilm(SKCanvas canvas, SKSize size)
    {
        using var film = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#0C052C") };
        canvas.DrawRect(SKRect.Create(size), film);
        film.Color = SKColor.Parse("#4A3A98");
        // Five holes to a picture, 28.8 apart. A move by one step therefore puts holes where holes
        // were, and the strip seems endless.
        for (var x = 3f; x < size.Width; x += Step / 5)
        {
            canvas.DrawRoundRect(x, 7, 15, 11, 4, 4, film);
            canvas.DrawRoundRect(x, size.Height - 18, 15, 11, 4, 4, film);
        }
    }

    private void UpdateTimer()
    {
        // The label and the lock are touched only when the second changes, not on each update.
        var seconds = Videos.Cooldown;
        if (seconds == _lastSec)
            return;
        _lastSec = seconds;
        TimerChanged(seconds);
    }

    private void MoveOn()
    {
        if (!IsRunning)
            return;
        Moves.Play();
        // Refresh has already put the new rewards in place. Starting one step to the right shows
        // each where it stood before, and the film then glides back to 0.
        new TweenFloat(at => _film.Box.Position = new Vector2(Step * (1 - at), 0), 0, 1)
        {
            Creator = this, Time = SecondsToMove, UnscaledTime = true, AnimationCurve = Curves.EaseInOut,
        }.Play();
    }
}

/// <summary>One picture of the film.</summary>
/// <param name="index">Its place beside the lit one.</param>
public sealed class GuildShopRewardSlotConfig(int index)
{
    private static readonly PanelStyle Lit = new()
    {
        Fill = SKColor.Parse("#FFF4CC"), FillBottom = SKColor.Parse("#FFC65C"), Corners = 18, Border = SKColor.Parse("#FFF8E0"), BorderWidth = 3,
        Glow = SKColor.Parse("#FFB060").WithAlpha(0x90), GlowSize = 24,
    };

    private static readonly PanelStyle Coming = new()
    {
        Fill = SKColor.Parse("#5A44B0"), FillBottom = SKColor.Parse("#3C2A88"), Corners = 14, Border = SKColor.Parse("#6C54C4"), BorderWidth = 2,
    };
    private static readonly PanelStyle Gone = new() { Fill = SKColor.Parse("#241658"), Corners = 14 };

    private readonly StandingPicture _thing = new() { CatchesPointer = false };
    private readonly Label _amount = new("", Look.BadgeText with { Size = 18 }) { FitsWidth = true };
    private readonly SceneObject _tag = new SceneObject("Amount",
        new Panel(Look.GreenBadge) { CatchesPointer = false },
        new Row { FitsContent = true, Padding = new Padding(10, 0), CrossAlign = Align.Stretch }).Size(0, 25);
    /// <summary>
    /// What Setup last found for this place; the button reads it at the click, so the popup fits
    /// the current picture.
    /// </summary>
    private Item? _item;

    /// <summary>It has been claimed.</summary>
    internal SceneObject Progress { get; } = Look.Icon("check", 30, "Claimed");

    public int Index => index;

    internal SceneObject Create()
    {
        _tag.Add(new SceneObject("Text", _amount));
        // Size and style hang on the place alone and are set once; Setup changes only what the
        // picture shows.
        var isLit = index == 0;
        return new SceneObject("Picture", new Panel(isLit ? Lit : index > 0 ? Coming : Gone), new Button(() => _item.ShowPopup()))
        {
            new SceneObject("Thing", _thing).Fill(24, 12, 24, 22), _tag.At(Anchor.BottomRight, -6, 6), Progress.At(Anchor.BottomRight, -8, 6),
        }.Size(isLit ? 140 : 118, isLit ? 128 : 98).At(Anchor.Center, index * 144);
    }

    public void Setup(GuildShopVideoRewards rewards)
    {
        var count = GuildShopVideoRewards.Config.VideoRewards.Count;
        // The count moves on before a reward is given, so the next video brings the one after the current.
        var number = GameManager.Player.NumberOfWatchedGuildShopVideos + 1 + index;
        // C# keeps the sign of a remainder, hence the second one. With 5 rewards and nothing
        // watched, place -3 has number -2: -2 % 5 is -2, plus 5 is 3, so it shows reward 3. An
        // empty list gives no item and avoids dividing by zero.
        _item = count > 0 ? rewards.GetReward(((number % count) + count) % count)?.GetItems()?.FirstOrDefault() : null;
        _thing.Id = _item?.Graphic ?? "";
        // Pictures already past are paler.
        _thing.Color = SKColors.White.WithAlpha((byte)(index < 0 ? 0x70 : 0xFF));
        _amount.Text = StringFormat.FormatCurrency(_item?.Amount ?? 0);
        // Beyond the window's edge nobody can read it.
        _tag.SetActive(index is >= 0 and <= 2 && _item != null);
        // Videos count from 1, so a number of 0 or less was never watched. After two videos,
        // places -1 and -2 have numbers 2 and 1 and get a check, while -3 has 0 and gets none.
        Progress.SetActive(index < 0 && number > 0);
    }
}
