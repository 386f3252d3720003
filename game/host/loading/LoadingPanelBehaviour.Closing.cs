using System.Collections;

namespace Tarvello;

/// <summary>The last steps of every load, after which the game can be played.</summary>
public sealed partial class LoadingPanelBehaviour
{
    private static IEnumerator TryDisplayPassiveIncomeInformation()
    {
        GameManager.CalculatePassiveIncome();
        var popups = GameMaster.PopupManager;
        // A window that still stands open offers a part of the same income.
        if (GameManager.BackgroundBehaviour.TryGetPasivIncomeInformation(out var information) && information!.IsAbleToShow)
            popups.Hide(PopAbleType.PassiveIncomePopup, () => popups.Show(PopAbleType.PassiveIncomePopup, information));
        else
            GameManager.SpecialOffersManager.TryDisplay();
        yield break;
    }

    private static IEnumerator UpdateFrame()
    {
        if (GameManager.Backend.IsLoggedIn)
            GameManager.Backend.Users.ChangeCurrentFrame(GameManager.Settings.CurrentFrameId, null, true);
        yield break;
    }

    /// <summary>Each server calls him by the name that he has there. One that knows none yet hears the one that he brings along.</summary>
    private static IEnumerator UpdateName()
    {
        var name = GameManager.Settings.CurrentNickname;
        if (GameManager.Backend.LoggedInUser is not { } user || user.NickName == name)
            yield break;
        if (!string.IsNullOrEmpty(user.NickName))
            GameManager.Settings.CurrentNickname = user.NickName;
        else if (!string.IsNullOrEmpty(name))
            new UsersChangeNameRequest(name).Send();
    }

    private static IEnumerator UpdateAvatar()
    {
        if (GameManager.Backend.IsLoggedIn)
            GameManager.Backend.Users.ChangeCurrentAvatar(GameManager.Settings.CurrentAvatarId, null, true);
        yield break;
    }

    private static IEnumerator UpdateUserSpecifics()
    {
        GameMaster.Analytics?.SetupUserSpecifics();
        yield return null;
    }

    private static IEnumerator TryDisplayVipStarterPackOffer()
    {
        EventManager.OnDisplayVipStarterPackOffer.Invoke();
        yield break;
    }

    private IEnumerator EnableClickableAreaBehaviour()
    {
        _clickableAreaBehaviour.SetActive(true);
        yield return null;
    }

    private static IEnumerator ResetEmblemsCache()
    {
        GameManager.Backend.GuildEmblems.ClearCache();
        yield break;
    }
}
