namespace Tarvello;

/// <summary>All screens of the game and the parts that are always there. Each feature adds its own here.</summary>
internal static class Screens
{
    /// <summary>Made once when the game starts, in this order.</summary>
    public static readonly PopupToLoad[] Popups =
    [
        new(PopAbleType.ConfirmPopup, ConfirmPopup.Create),
        new(PopAbleType.InformationPopup, InformationPopup.Create),
        new(PopAbleType.AppReview, AppReviewPopupBehaviour.Create),
        new(PopAbleType.ChangeNickname, ChooseNamePopupBehaviour.Create),
        new(PopAbleType.Private, PrivacyTemplates.AgeGate),
        new(PopAbleType.DoNotSellMyData, PrivacyTemplates.DoNotSellMyData),
        new(PopAbleType.PrivacyPolicyPopup, PrivacyTemplates.Consent),
        new(PopAbleType.Settings, SettingsTemplate.Create),
        new(PopAbleType.ChooseLanguagePopup, LanguageChooserTemplate.Create),
        new(PopAbleType.NotificationSettings, NotificationSettingsTemplate.Create),
        new(PopAbleType.IncomeObjects, IncomeObjectsPanelTemplate.Create),
        new(PopAbleType.Researches, ResearchesPanelTemplate.Create),
        new(PopAbleType.Age, AgePanelTemplate.Create),
        new(PopAbleType.NewAgePresentation, NewEonPresentationTemplate.Create),
        new(PopAbleType.PassiveIncomePopup, PassiveIncomePopupTemplate.Create),
    ];

    /// <summary>Parts of the main screen with their depth.</summary>
    public static readonly TemplateToLoad[] Parts =
    [
        new(FamilyIconManager.Create, 0),
        new(IncomeModifiersBarTemplate.Create, 50),
        new(StopperSwitcher.Create, 60),
        new(TopBarTemplate.Create, GameMaster.BaseSortingOrder),
        new(BottomMenuTemplate.Create, GameMaster.BaseSortingOrder + 10),
        new(NotificationPopupBehaviour.Create, 8000),
        new(InputBlocker.Create, 19000),
        new(AlertManager.Create, 20000),
    ];

    public static bool Exists(PopAbleType type) => Array.Exists(Popups, popup => popup.Type == type);

    /// <summary>Opens a screen from the main screen. One that nobody has made yet says so instead of leaving the tap unanswered.</summary>
    public static void Open(PopAbleType type, object? parameter = null)
    {
        if (Exists(type))
            GameMaster.PopupManager.Show(type, parameter);
        else
            AlertManager.Show("SCREEN_NOT_READY");
    }

    /// <summary>Templates that are loaded by path when they are first needed.</summary>
    public static readonly Dictionary<string, Template> Templates = new()
    {
        ["templates/StandardButton"] = TarvelloButton.Create,
    };
}
