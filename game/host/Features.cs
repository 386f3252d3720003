namespace Tarvello;

/// <summary>All features of the game. A new one is a folder, a class and a line here.</summary>
internal static class Features
{
    /// <summary>Saves are installed and ticks are run in this order; screens are made in it, and later ones lie above earlier ones.</summary>
    public static readonly Feature[] All =
    [
        new BackendFeature(),
        new DialogsFeature(),
        new MainScreenFeature(),
        new ItemsFeature(),
        new SkillsFeature(),
        new SpeciesFeature(),
        new BoostsFeature(),
        new ResearchesFeature(),
        new EonsFeature(),
        new BigBangFeature(),
        new IncomeObjectsFeature(),
        new AbsenceFeature(),
        new OffersFeature(),
        new GiftsFeature(),
        new ShopFeature(),
        new MarketFeature(),
        new CraftsFeature(),
        new DailyFeature(),
        new QuestsFeature(),
        new AchievementsFeature(),
        new StoryFeature(),
        new GuildsFeature(),
        new PartyFeature(),
        new ChatFeature(),
        new MailboxFeature(),
        new RankingsFeature(),
        new MineFeature(),
        new SoulFeature(),
        new GluttonyFeature(),
        new EventsFeature(),
        new DotsFeature(),
        new FriendsFeature(),
        new EventLogFeature(),
        new SpinFeature(),
        new CardsFeature(),
        new ProfileFeature(),
        new TrophiesFeature(),
        new ReviewFeature(),
        new PrivacyFeature(),
        new SettingsFeature(),
        new NotificationsFeature(),
    ];

    /// <summary>Made once: a delegate for each feature at each tick would be cleaned up again and again.</summary>
    private static readonly Action<double>[] Ticks = [.. All.Select(static feature => (Action<double>)feature.Tick)];

    /// <summary>One that fails is reported and harms no other.</summary>
    public static void Tick(double now)
    {
        foreach (var tick in Ticks)
            Faults.Guard(tick, now);
    }
}
