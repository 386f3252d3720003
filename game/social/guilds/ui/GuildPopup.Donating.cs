/*
 * Lets a member give to his guild, in a normal and an extra way, and celebrates it.
 * `SetupDonating` decides whether there are buttons at all and prices them once the configuration
 * arrives. A tap leads through `Donate`, which sends one request at a time, takes over the guild's
 * new state, refreshes the page and, on success, lets `Burn` play. `ShowRest` covers the buttons
 * while the player has to wait. Answers arrive later, so the callbacks first check whether the
 * page still exists or runs.
 */
using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>What a member gives to his guild.</summary>
public sealed partial class GuildPopup
{
    private const float SecondsToFly = 0.45f;
    private const float BetweenWatts = 0.04f;
    private const int FlyingWatts = 6;

    private static readonly SoundSource Gives = new("water 1");

    internal readonly ButtonLoader _btnDonate;
    internal readonly ButtonLoader _btnExtraDonate;
    internal readonly SwitchBehaviour _donateNotAvailable = new();
    internal readonly SwitchBehaviour _donateIsLocked = new();
    internal readonly SwitchBehaviour _cantDonateNotMemberOfThisGuild = new();
    internal readonly Label _tfDonateTimer = new("", Look.Amount with { Align = TextAlign.Center });

    private readonly SceneObject _flights = new("Flights");
    private readonly SceneObject _gain;
    private readonly TextAnimation _textAnimation;
    /// <summary>
    /// The seconds last written into the timer, kept so that the text is only made anew when they
    /// change.
    /// </summary>
    private int _secondsTillNextDonate;
    /// <summary>
    /// Shared by both ways of giving: while one request is out, a tap on either button does
    /// nothing.
    /// </summary>
    private bool _isDonateSent;

    public void OnClickDonate() => Donate(false);

    public void OnClickExtraDonate() => Donate(true);

    private void Donate(bool isExtra)
    {
        if (_isDonateSent)
            return;
        _isDonateSent = true;
        Guilds.DonateGuild(isExtra, isDone =>
        {
            // Released before anything else, so that a failed gift or a destroyed page doesn't
            // leave it set.
            _isDonateSent = false;
            if (IsDestroyed)
                return;
            // Without a guild of his own in the answer, the page keeps the one it showed.
            if (Guilds.MyGuild is { } own)
                _guild = own;
            // Refreshes after a failure too, while the celebration needs a success and starts from
            // the refreshed page.
            Refresh();
            if (isDone)
                Burn(isExtra);
        });
    }

    /// <summary>The time until he may give again lies over the buttons.</summary>
    private void ShowRest()
    {
        // Relies on the switch that `SetupDonating` sets for visitors. In each of these cases the
        // cover is taken away, as there is nothing to wait for.
        if (!GameManager.Backend.IsLoggedIn || _cantDonateNotMemberOfThisGuild.Value || _guild == null || Guilds.IsAbleToDonate)
        {
            _donateIsLocked.SetValue(false, false);
            return;
        }

        var seconds = Guilds.SecondsLeftToNextDonate;
        // Both halves are needed: if the cover was taken off meanwhile, the same number of seconds
        // still has to bring it back.
        if (seconds == _secondsTillNextDonate && _donateIsLocked.Value)
            return;
        _donateIsLocked.SetValue(true, false);
        _secondsTillNextDonate = seconds;
        _tfDonateTimer.Text = GameManager.Language.Get("GUILD_NEXT_DONATE_IN", IconStringGetter.GetIcon(TextIcon.Clock), StringFormatter.Stopper(seconds));
    }

    /// <summary>The Watts fly into the fire, and what the player gets for them rises from it.</summary>
    private void Burn(bool isExtra)
    {
        var config = GameManager.Backend.NetworkConfiguration;
        if (!IsRunning)
            return;
        Gives.Play();
        _gifts.FoldIn();
        for (var i = 0; i < FlyingWatts; i++)
        {
            // Heights count upwards from the upper edge, as `Put` anchors them, hence the minus.
            // The six start side by side from -22.5 to 22.5, 9 apart, and meet 40 above the fire's
            // foot.
            var (from, to) = (new Vector2((i - 2.5f) * 9, 60), new Vector2(0, -Measures.Foot + 40));
            var watt = Look.Icon("watts", 42, "Watts").Put(0, -60);
            _flights.Add(watt);
            new TweenFloat(at => watt.Box.Position = Vector2.Lerp(from, to, at), 0, 1)
            {
                // The cube starts slowly and ends fast: at half the time only an eighth of the way
                // is done. Each icon destroys itself on arrival, so none pile up in `_flights`.
                Creator = this, Delay = i * BetweenWatts, Time = SecondsToFly, UnscaledTime = true, AnimationCurve = static t => t * t * t, OnFinished = watt.Destroy,
            }.Play();
        }

        // Timed to the first arrival at 0.45 seconds. The last icon leaves 0.2 seconds after the
        // first and lands at 0.65, into the fire that is already swelling.
        RoutineInvoker.RunAfterSeconds(SecondsToFly, () =>
        {
            if (!IsRunning)
                return;
            _fire.Swell();
            _textAnimation.Set($"+{(isExtra ? config.GuildCoinsForExtraDonate : config.GuildCoinsForNormalDonate)} ", true, TextIcon.GuildCoin);
        });
    }

    private void SetupDonating()
    {
        // Hidden until the prices are known, so that nobody can give without seeing the cost.
        // Visitors return below and never get them.
        _btnDonate.SceneObject.SetActive(false);
        _btnExtraDonate.SceneObject.SetActive(false);
        _donateNotAvailable.SetValue(false, false);
        _cantDonateNotMemberOfThisGuild.SetValue(!_guild!.IsMyGuild, false);
        if (!_guild.IsMyGuild)
            return;
        GameManager.Backend.GetConfiguration<NetworkConfig>(Backend.ConfigType.NetworkConfig, config =>
        {
            if (IsDestroyed)
                return;
            // Without a configuration the buttons stay hidden, and the switch marks giving as
            // unavailable.
            if (config == null)
            {
                AlertManager.Show("ALERT_GUILD_DONATE_NOT_AVAILABLE");
                _donateNotAvailable.SetValue(true, false);
                return;
            }

            _btnDonate.SceneObject.SetActive(true);
            _btnExtraDonate.SceneObject.SetActive(true);
            _btnDonate.UpdateIcon(TextIcon.Watt);
            _btnDonate.UpdatePrice(StringFormat.FormatCurrency(config.GuildPowderDonateCost));
            _btnExtraDonate.UpdateIcon(TextIcon.Premium);
            _btnExtraDonate.UpdatePrice(StringFormat.FormatPremiumCurrency(config.GuildExtraGemsDonateCost));
            // The extra gift costs two currencies, so its button carries a second icon and price.
            _btnExtraDonate.UpdateIcon2(TextIcon.Watt);
            _btnExtraDonate.UpdatePrice2(StringFormat.FormatCurrency(config.GuildExtraPowderDonateCost));
        });
    }

    private SceneObject Donating()
    {
        // Made first because it is used twice: as the object of the lock's switch, and as the last
        // child, which puts it above the buttons.
        _donateIsLocked._trueObject = new SceneObject("Rest", new Panel(Look.Grey.Normal)) { new SceneObject("Time", _tfDonateTimer).Fill() }.Fill().Hidden();
        return new SceneObject("Give", _donateIsLocked, _cantDonateNotMemberOfThisGuild, _donateNotAvailable)
        {
            new SceneObject("Ways", new Row { Spacing = 12, CrossAlign = Align.Stretch })
            {
                new SceneObject("Donate", _btnDonate, new LayoutElement { Flexible = 1 }),
                new SceneObject("Give Extra", _btnExtraDonate, new LayoutElement { Flexible = 1 }),
            }.Fill(),
            _donateIsLocked._trueObject,
        };
    }
}
