using SkiaSharp;

namespace Tarvello;

/// <summary>The small pot over the world: how long the party lasts, or how long it can still be opened.</summary>
public sealed class GuildPartyButtonBehaviour : Component
{
    private const float TIME_BETWEEN_REFRESH = 0.2f;

    internal readonly CanvasGroup _cnv = new();
    internal readonly SceneObject _openThePartyInfo;
    internal readonly SceneObject _isActivePartyInfo;
    internal readonly SceneObject _partyIsComingSoon;
    internal readonly Label _timeLeftToOpen = new("", Look.Small with { Size = 19.8f, Align = TextAlign.Center, Color = SKColors.White, SmallestSize = 19.8f });
    internal readonly Label _timeLeftToFinish = new("", Look.Small with { Size = 19.8f, Align = TextAlign.Center, Color = SKColors.White, SmallestSize = 19.8f });
    internal readonly Bar _finishProgress = new(Look.GoldBar);

    private readonly LayoutElement _room = new();
    private readonly SceneObject _sign;
    private float _timeDelta;
    private int _lastSecond = -1;

    private GuildPartyButtonBehaviour()
    {
        _openThePartyInfo = new SceneObject("Open It") { new SceneObject("Time", _timeLeftToOpen).Fill() }.FillBottom(24, 6, -2, -2);
        _isActivePartyInfo = new SceneObject("Running") { new SceneObject("Time", _timeLeftToFinish).Fill(0, 0, 0, 9), new SceneObject("Progress", _finishProgress).FillBottom(7, 0, 6, 6) }.FillBottom(32, 6, -2, -2);
        _partyIsComingSoon = Look.Translated("COMMING_SOON", Look.Tiny, "Coming Soon").FillBottom(24, 6, 4, 4);
        _sign = new SceneObject("Party", _cnv, new Panel(Look.Plaque), new Button(OnClick))
        {
            new SceneObject("Pot", new StandingPicture { Id = "things/party/pot", CatchesPointer = false }).Size(66, 34).At(Anchor.Top, 0, -22),
            Look.Icon("cake", 26, "Cake").At(Anchor.Top, 0, -4),
            _openThePartyInfo, _isActivePartyInfo, _partyIsComingSoon,
        }.Fill();
    }

    private static Guilds Guilds => GameManager.Backend.Guilds;

    private static GuildParty Party => GameManager.Backend.GuildParty;

    private static bool MayOpen => Guilds.IsLeader || Guilds.IsOfficer;

    private static bool IsClosed
    {
        get
        {
            var (now, config) = (Timer.ServerTimestamp(), GameMaster.Firebase.Config);
            return now > config.GetLongValue(FirebaseRemoteDefaultConfig.GUILD_PARTY_CLOSE_TS) && now < config.GetLongValue(FirebaseRemoteDefaultConfig.GUILD_PARTY_OPEN_TS);
        }
    }

    public static SceneObject Create()
    {
        var button = new GuildPartyButtonBehaviour();
        return new SceneObject("Guild Party", button, button._room) { button._sign }.Size(MarksColumn.Width, 92);
    }

    public void Refresh()
    {
        if (GameManager.PlayerOrNone == null)
            return;
        var (isClosed, isInGuild) = (IsClosed, Guilds.IsInGuild);
        _partyIsComingSoon.SetActive(isClosed);
        _cnv.Alpha = !isClosed && isInGuild && Party.IsOpened ? 1 : 0.5f;
        _openThePartyInfo.SetActive(!isClosed && isInGuild && Party is { SecondsLeftTillOpeningIsPossible: > 0, IsOpened: false } && MayOpen);
        _isActivePartyInfo.SetActive(!isClosed && isInGuild && Party.IsActive);
        // The world has better things to show than a party that nobody can go to.
        var isNews = isInGuild && (isClosed || Party.IsOpened || _openThePartyInfo.IsActiveSelf);
        _sign.SetActive(isNews);
        _room.IgnoresLayout = !isNews;
        if (_openThePartyInfo.IsActiveSelf)
            _cnv.Alpha = 1;
    }

    /// <summary>The way to the party, from the mark over the world as from the party's place in heaven.</summary>
    public static void OnClick()
    {
        AudioManagerBehaviour.PlayButtonClick();
        if (IsClosed)
            AlertManager.Show("COMMING_SOON");
        else if (!Guilds.IsInGuild)
            AlertManager.Show("ALERT_GUILD_PARTY_NOT_IN_GUILD");
        else if (Party.IsOpened)
            Screens.Open(PopAbleType.GuildPartyPopup);
        else if (!MayOpen)
            AlertManager.Show("ALERT_GUILD_PARTY_NOT_OPENED");
        else
            GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isYes =>
            {
                if (isYes && MayOpen)
                    Party.OpenParty(null);
            }, "CONFIRM_OPEN_GUILD_PARTY", StringFormatter.TimeWithSymbols((int)Party.Config.GuildPartyTime)) { CreateView = FireView.Create });
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnGuildRefreshed, Refresh);
        Listen(EventManager.OnGuildPartyRefreshed, Refresh);
        Refresh();
    }

    protected override void OnUpdate()
    {
        _timeDelta += Time.UnscaledDelta;
        if (_timeDelta < TIME_BETWEEN_REFRESH)
            return;
        _timeDelta = 0;
        Refresh();
        if (_isActivePartyInfo.IsActiveSelf && IsNew(Party.SecondsLeftTillFinish))
        {
            _finishProgress.Fraction = 1 - (_lastSecond / (float)Math.Max(1, Party.Config.GuildPartyTime));
            _timeLeftToFinish.Text = GameManager.Language.Get("GUILD_PARTY_BUTTON_LEFT_ACTIVE_TIME", IconStringGetter.GetIcon(TextIcon.Clock), StringFormat.Stoper(_lastSecond, _lastSecond < 3600));
        }
        else if (_openThePartyInfo.IsActiveSelf && IsNew(Party.SecondsLeftTillOpeningIsPossible))
        {
            _timeLeftToOpen.Text = _lastSecond < 3600
                ? GameManager.Language.Get("GUILD_PARTY_BUTTON_LEFT_ACTIVE_TIME", IconStringGetter.GetIcon(TextIcon.Clock), StringFormat.Stoper(_lastSecond, true))
                : GameManager.Language.Get("GUILD_PARTY_TIME_LEFT_FOR_OPENING", StringFormatter.TimeWithSymbols(_lastSecond, rounded: true, forceSymbols: true, withoutMinutesAndSeconds: true));
        }
    }

    private bool IsNew(int seconds)
    {
        if (seconds == _lastSecond)
            return false;
        _lastSecond = seconds;
        return true;
    }
}
