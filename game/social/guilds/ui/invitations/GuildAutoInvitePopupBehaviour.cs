/*
 * Shows a guild's invitation as a flag that slides in from the right edge, and asks the backend at
 * intervals whether there is one to show. The backend's answer comes back through an event to
 * Show, which fills the flag and slides it in. Joining, declining or being found in a guild slides
 * it out again. The buttons and the emblem react only while _isEnabled is set, which is between
 * the two slides. OnUpdate also keeps the flag in place and lets cloth and hand move for the first
 * seconds.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>A flag that is carried into the sky now and then: a guild has a place for who has none.</summary>
public sealed class GuildAutoInvitePopupBehaviour : Component
{
    private const float Width = 624;
    private const float Height = 226;
    private const float LowestPlace = 380;
    private const float SecondsToSlide = 0.5f;
    private const double SecondsToWave = 9;

    internal readonly Label _txtGuildName = new("", GuildPieces.Name with { Size = 30, Outline = 4, Shadow = 2 });
    internal readonly Label _txtDescription = new("", GuildPieces.Words with { Size = 20, MaxLines = 2 });
    internal readonly AvatarBehaviour _avatar = new() { _isUsedAsOtherPlayerAvatar = true };
    /// <summary>
    /// Seconds between two checks, on the unscaled clock.
    /// </summary>
    internal readonly double _checkRatio = 75;

    private Vector2 _shownPosition;
    private Vector2 _hiddenPosition = new(Width + 60, 0);
    private readonly Drawing _cloth;
    private readonly SceneObject _hand = Look.Icon("waving hand", 58, "Hand");
    private readonly SceneObject _flag;
    private readonly CanvasGroup _all = new();
    private Tween? _tween;
    private Guild? _guild;
    /// <summary>
    /// Set when the slide onto the screen has ended and cleared when the slide off it begins.
    /// Meanwhile the tween alone moves the flag.
    /// </summary>
    private bool _isEnabled;
    /// <summary>
    /// Starts at 0, so the first check is due as soon as the clock has reached 75.
    /// </summary>
    private double _lastCheckTimestamp;
    private double _shownAt;
    private Pace _pace = new(15);

    private GuildAutoInvitePopupBehaviour()
    {
        _cloth = new Drawing(DrawCloth);
        _flag = new SceneObject("Flag", _cloth)
        {
            _avatar.Create("Leader", 152, OnClickEmblem, hasLevel: false).At(Anchor.Left, 56, 0),
            _hand.At(Anchor.TopLeft, 164, -14),
            new SceneObject("Name", _txtGuildName).FillTop(42, 20, 240, 16),
            new SceneObject("Words", _txtDescription).FillTop(58, 62, 240, 64),
            new SceneObject("Ways", new Row { Spacing = 12, CrossAlign = Align.Stretch })
            {
                new SceneObject("Not Now", new ButtonLoader("GUILD_NOT_NOW", ButtonColor.Blue, OnClickDecline), new LayoutElement { Flexible = 1 }),
                new SceneObject("Join", new ButtonLoader("GUILD_JOIN", ButtonColor.Green, OnClickJoinGuild), new LayoutElement { Flexible = Look.Onward }),
            }.FillBottom(62, 26, 230, 22),
        }.Size(Width, Height);
    }

    private static Guilds Guilds => GameManager.Backend.Guilds;

    public static SceneObject Create()
    {
        var popup = new GuildAutoInvitePopupBehaviour();
        popup._flag.At(Anchor.TopRight, popup._hiddenPosition.X, popup._hiddenPosition.Y).Hidden();
        return new SceneObject("Guild Invitation", new Canvas(), popup._all, popup) { popup._flag }.Fill();
    }

    public void Show(Guild? guild)
    {
        // _isEnabled is still false during a slide, so the active flag is what turns away a second
        // invitation then.
        if (guild == null || _isEnabled || _flag.IsActiveSelf)
            return;
        _guild = guild;
        _txtGuildName.Text = guild.Name;
        _avatar.Setup(guild.Leader);
        WriteWords();
        // The slide takes both positions as values when it starts, so they must be worked out
        // before.
        FindPlace();
        _flag.SetActive(true);
        AudioManagerBehaviour.PlaySlideIn();
        _shownAt = Time.UnscaledNow;
        Slide(_hiddenPosition, _shownPosition, () => _isEnabled = true);
    }

    public void OnClickJoinGuild()
    {
        if (!_isEnabled || _guild is not { } guild)
            return;
        if (Guilds.IsInGuild)
        {
            Log.Warning("The player is in a guild already");
            return;
        }

        // The answer is handled later, and only if the player is in a guild by then. It uses the
        // local guild, so another invitation shown meanwhile can't change which one is announced
        // and recorded. The flag leaves without waiting for the answer.
        Guilds.JoinGuild(guild.GetAsMini(), () =>
        {
            if (!Guilds.IsInGuild)
                return;
            AlertManager.Show("YOU_HAVE_JOINED_GUILD", guild.Name);
            GameManager.Backend.GuildAutoInvite.AddToAttendedGuilds(guild.GuildId);
            GuildHouse.Visit();
        });
        SlideIn();
    }

    public void OnClickDecline()
    {
        if (!_isEnabled || _guild is not { } guild)
            return;
        GameManager.Backend.GuildAutoInvite.AddToDeclined(guild);
        // Counting starts anew, so the next check comes a full 75 seconds after the refusal.
        _lastCheckTimestamp = Time.UnscaledNow;
        SlideIn();
    }

    public void OnClickEmblem()
    {
        if (_isEnabled && _guild is { } guild)
            Screens.Open(PopAbleType.GuildPopup, guild.GuildId);
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnShowGuildAutoInvite, Show);
        // The sentence is put together from a translation and the leader's name, so it has to be
        // written again in a new language. That may happen before any invitation, when the name is
        // left empty.
        Listen(OrrisKit.EventManager.OnTranslationChanged, WriteWords);
        // Who has found a guild meanwhile needs no invitation.
        Listen(EventManager.OnGuildRefreshed, () =>
        {
            if (_isEnabled && Guilds.IsInGuild)
                SlideIn();
        });
    }

    protected override void OnUpdate()
    {
        // The flag belongs to the world: in heaven it would hang before the guild house.
        var isWorld = GameMaster.SceneManager.GetCurrentGameScene() == null;
        (_all.Alpha, _all.BlocksRaycasts) = (isWorld ? 1 : 0, isWorld);
        if (Time.UnscaledNow - _lastCheckTimestamp >= _checkRatio)
        {
            // Set before the conditions are tested, so an unsuitable moment costs a whole interval
            // and is not tried again in the next frame.
            _lastCheckTimestamp = Time.UnscaledNow;
            // Over a screen nobody would know what it is about.
            if (isWorld && GameManager.IsPlaying && !GameMaster.PopupManager.IsAnythingOpened())
                GameManager.Backend.GuildAutoInvite.TryShowAutoInvitation();
        }

        // Meanwhile the window gets another shape, or somebody comes who hangs there too.
        if (_isEnabled)
        {
            FindPlace();
            _flag.Box.Position = _shownPosition;
        }

        // It may hang there for hours, so cloth and hand come to rest.
        var age = Time.UnscaledNow - _shownAt;
        // The hidden or resting flag is sorted out first, and the pace limits how often the cloth
        // is drawn anew.
        if (!_flag.IsActiveSelf || age > SecondsToWave || !_pace.IsDue())
            return;
        _cloth.Redraw();
        // One swing a second, three in all. The sine is 0 at 3 seconds, so the hand stops upright
        // without a jump.
        _hand.Box.Rotation = age < 3 ? 16 * MathF.Sin((float)(age * Math.Tau)) : 0;
    }

    /// <summary>Below whatever hangs from the top bar at this side, so that it covers no button.</summary>
    private void FindPlace()
    {
        // Negative is downwards from the top. With a bar of 100 and a column ending at 300 the
        // flag hangs at -308. If the column ended at 600, the limit of 480 would win and give
        // -488.
        var top = -8 - Math.Min(Look.TopBarHeight + LowestPlace, MarksColumn.End);
        // A docked column leaves a gap at the window's edge, and a flag that ends in mid-air hangs from nothing.
        var (left, width) = Screen.SafeArea;
        // What is left of the window to the right of the safe area: a width of 2000 with a safe
        // area from 100 to 1900 gives 100. The flag is moved out by that much, and hidden by its
        // own width and 60 more.
        var edge = Screen.Size.X - left - width;
        (_shownPosition, _hiddenPosition) = (new Vector2(edge, top), new Vector2(edge + Width + 60, top));
    }

    private void WriteWords() => _txtDescription.Text = GameManager.Language.Get("GUILD_INVITATION_TEXT", _guild?.Leader?.NickName ?? "");

    /// <summary>
    /// Moves the flag off the screen. _isEnabled is cleared first, so that OnUpdate no longer sets
    /// the position against the tween and further clicks do nothing. The flag stays active until it
    /// is out, which keeps Show from using it too early.
    /// </summary>
    private void SlideIn()
    {
        _isEnabled = false;
        Slide(_shownPosition, _hiddenPosition, () => _flag.SetActive(false));
    }

    private void Slide(Vector2 from, Vector2 to, Action then)
    {
        _tween?.StopAndDestroy();
        _tween = new TweenFloat(at => _flag.Box.Position = from + ((to - from) * at), 0, 1)
        {
            Creator = this, Time = SecondsToSlide, UnscaledTime = true, AnimationCurve = Curves.EaseOut, OnFinished = then,
        };
        _tween.Play();
    }

    private void DrawCloth(Painter painter, SKRect bounds)
    {
        var age = Time.UnscaledNow - _shownAt;
        // Full height of 4 until 7 seconds, 2 at 8 and flat at 9, just when OnUpdate stops
        // redrawing, so the last picture is a still one.
        var wave = 4 * (float)Math.Clamp((SecondsToWave - age) / 2, 0, 1);
        using var outline = new SKPathBuilder();
        outline.MoveTo(bounds.Left, bounds.Top + 8);
        // The top edge runs to the right and the bottom edge back to the left, both with the same
        // lift at the same x, so the cloth keeps its thickness. The width of 624 is 52 steps of
        // 12, so both edges end exactly at the sides.
        for (var x = 12f; x <= bounds.Width; x += 12)
            outline.LineTo(bounds.Left + x, bounds.Top + 6 + Lift(x));
        for (var x = bounds.Width; x >= 0; x -= 12)
            outline.LineTo(bounds.Left + x, bounds.Bottom - 8 + Lift(x));
        // A point pulled inwards at half height cuts the notch into the left end.
        outline.LineTo(bounds.Left + 38, bounds.MidY);
        outline.Close();
        using var cloth = outline.Detach();
        painter.Path(cloth, SKColor.Parse("#33216F"));
        painter.Path(cloth, Look.Gold, 3);

        // The wave travels to the right and repeats every 3 seconds. It is about 942 long, so the
        // flag shows two thirds of it.
        float Lift(float x) => wave * MathF.Sin((float)((x / 150) - (age / 3 * Math.Tau)));
    }
}
