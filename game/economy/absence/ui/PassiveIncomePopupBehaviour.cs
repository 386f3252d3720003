namespace Tarvello;

/// <summary>Offers what the world has earned while the player was away.</summary>
public sealed class PassiveIncomePopupBehaviour : PopableObject
{
    /// <summary>One for all: there is only one absence to tell of.</summary>
    private static PassiveIncomeInformation? _incomeInformation;

    internal CountingLabel _passiveIncomeInformation = null!;
    internal Label _time = null!;
    internal ButtonLoader _buttonVipOnly = null!;
    internal ButtonLoader _buttonVideo = null!;

    public override void Setup(object? parameter)
    {
        _incomeInformation = parameter as PassiveIncomeInformation;
        SetupVipOnlyButton();
        SetupVideoButton();
        SetupText();
    }

    public void SetupVipOnlyButton()
    {
        _buttonVipOnly.SceneObject.SetActive(GameManager.Player.IsVip());
        _buttonVipOnly.UpdateText(GameManager.Language.Get("VIP_ONLY_CLAIM", PassiveIncomeInformation.Multiplied), true);
    }

    public void SetupVideoButton()
    {
        var isShown = !GameManager.Player.IsVip() && VideoTicket.IsUsable;
        _buttonVideo.SceneObject.SetActive(isShown);
        if (!isShown)
            return;
        _buttonVideo.UpdateColor(ButtonColor.Gold);
        _buttonVideo.UpdateText(GameManager.Language.Get("BUTTON_PASSIVE_INCOME_BUTTON_VIDEO", PassiveIncomeInformation.Multiplied), true);
        _buttonVideo.UpdateIcon(VideoTicket.Icon);
        _buttonVideo.IsEnabled = true;
    }

    public void SetupText()
    {
        _passiveIncomeInformation.Write(0);
        if (_incomeInformation is not { } information)
        {
            _time.Text = "";
            Log.Error("_income information is null");
            return;
        }

        _passiveIncomeInformation.CountTo(information.BasicCurrency);
        _time.Text = IconStringGetter.GetIcon(TextIcon.Clock) + " " + StringFormatter.TimeWithSymbols((int)information.SecondsInBackground, forceSymbols: true);
    }

    public void OnClickClaim() => Claim(static information => information.Claim(false));

    public void OnClickVipOnlyButton2x() => Claim(static information => information.ClaimX2());

    public void OnClickClaimForVideo2x()
    {
        if (_incomeInformation == null)
        {
            _buttonVideo.IsEnabled = false;
            Log.Error("Can't claim income information for the video, information is null");
        }
        else
        {
            VideoTicket.Use("passive_income_x2", result =>
            {
                if (result)
                {
                    Claim(static information => information.ClaimX2());
                    return;
                }

                SetupVipOnlyButton();
                SetupVideoButton();
            });
        }
    }

    /// <summary>At the start of the game the first video may still be on its way.</summary>
    protected override void OnUpdate()
    {
        if (!_buttonVideo.SceneObject.IsActiveSelf)
            SetupVideoButton();
    }

    private void Claim(Action<PassiveIncomeInformation> claim)
    {
        // Whatever the window shows once it is hidden, this is what the player was offered.
        var offered = _incomeInformation;
        if (offered == null)
            Log.Error("Can't claim income information, passive income information is null");
        GameMaster.PopupManager.Hide(PopAbleType.PassiveIncomePopup);
        if (offered != null)
            claim(offered);
    }
}
