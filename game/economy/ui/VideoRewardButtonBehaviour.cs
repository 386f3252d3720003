namespace Tarvello;

/// <summary>
/// Pays with a video, or with the ticket that stands for one. Its owner says what for, and may let it rest between two videos: the time
/// then stands below it.
/// </summary>
public sealed class VideoRewardButtonBehaviour : Component
{
    private const float CooldownHeight = 26;

    internal readonly SwitchBehaviour _isCooldownActive = new();
    internal readonly Label _cooldownTxt = new("", Look.Small with { Align = TextAlign.Center, Color = Look.Body.Color });
    internal readonly ButtonLoader _button;

    private string _videoRewardPlacement = "";
    private string _buttonText = "";

    /// <summary>What the button itself has to name, since nothing beside it does.</summary>
    private Item? _reward;
    private Action<bool>? _onVideoFinished;
    private Func<int>? _getCooldown;
    private int _lastSec = int.MaxValue;
    private bool _isUsable = true;

    public VideoRewardButtonBehaviour() => _button = new ButtonLoader("", ButtonColor.Ocean, OnClick);

    public static Item? VideoRewardTicket => VideoTicket.Item;

    public static bool IsVideoAvailable => VideoTicket.IsVideoReady;

    public static bool IsForTicket => VideoTicket.IsOwned;

    /// <summary>Seconds until the next one.</summary>
    public int Cooldown => _getCooldown?.Invoke() ?? 0;

    /// <summary>The button fills the object; the time hangs below its lower edge.</summary>
    public SceneObject Create(string name)
    {
        _isCooldownActive._trueObject = new SceneObject("Cooldown", _cooldownTxt).FillBottom(CooldownHeight, -CooldownHeight, -40, -40).Hidden();
        return new SceneObject(name, this, _isCooldownActive) { new SceneObject("Watch", _button).Fill(), _isCooldownActive._trueObject };
    }

    /// <param name="onVideoFinished">Hears whether the reward is earned.</param>
    /// <param name="getCooldown">None lets it never rest.</param>
    public void Setup(string buttonText, Action<bool>? onVideoFinished, string videoPlacement, Func<int>? getCooldown = null)
    {
        (_buttonText, _reward, _onVideoFinished, _videoRewardPlacement, _getCooldown) = (buttonText, null, onVideoFinished, videoPlacement, getCooldown);
        _lastSec = int.MaxValue;
        RefreshButton();
        RefreshCooldown();
    }

    /// <summary>For one thing, with its picture.</summary>
    public void SetupFor(Item reward, Action<bool>? onVideoFinished, string videoPlacement, Func<int>? getCooldown)
    {
        Setup("", onVideoFinished, videoPlacement, getCooldown);
        _reward = reward;
        RefreshButton();
    }

    /// <summary>Also who holds a ticket waits for a video to be ready.</summary>
    public void RefreshButton()
    {
        _button.IsEnabled = IsVideoAvailable && _isUsable;
        _button.UpdateIcon(VideoTicket.Icon);
        _button.UpdatePrice(IsForTicket ? "1" : null);
        _button.UpdateText(_reward is not { } reward ? _buttonText
            : GameManager.Language.Get(IsForTicket ? "EVENT_VIDEO_TICKET_BUTTON" : "EVENT_VIDEO_BUTTON", StringFormat.FormatCurrency(reward.Amount), reward.TextPicture), true);
    }

    public void RefreshCooldown()
    {
        if (Cooldown is var cooldown && cooldown == _lastSec)
            return;
        _lastSec = cooldown;
        _cooldownTxt.Text = GameManager.Language.Get("NEXT_AD_COOLDOWN", StringFormatter.TimeWithSymbols(cooldown));
        _button.UpdateColor(cooldown > 0 ? ButtonColor.Grey : ButtonColor.Ocean);
        _isCooldownActive.SetValue(cooldown > 0, false);
    }

    public void ChangeInteractibility(bool newState) => _isUsable = newState;

    public void OnClick()
    {
        if (_onVideoFinished is not { } onFinished)
        {
            Log.Error("_onVideoFinished is null");
        }
        else if (Cooldown is > 0 and var cooldown)
        {
            AlertManager.Show("NEXT_AD_COOLDOWN", StringFormatter.TimeWithSymbols(cooldown));
        }
        else if (IsForTicket)
        {
            VideoRewardTicket!.Spend(1);
            onFinished(true);
        }
        else
        {
            GameMaster.MaxSdkAdsManager?.ShowRewardedVideo(onFinished, _videoRewardPlacement);
        }
    }

    protected override void OnUpdate()
    {
        RefreshButton();
        RefreshCooldown();
    }
}
