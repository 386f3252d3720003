namespace Tarvello;

/// <summary>The ways on from a guild's page. Leaders and officers have more of them, in a row of their own.</summary>
internal sealed class GuildDoors
{
    private const float Height = 96;

    private readonly SceneObject _ranking;
    private readonly SceneObject _shop;
    private readonly SceneObject _leave;

    public GuildDoors(GuildPopup page)
    {
        _ranking = Door("Ranking", "leaderboard", page.OnClickGuildsRanking);
        _shop = Door("Shop", "shop", page.OnClickGuildShopButton);
        _leave = Door("Leave", "door", page.OnClickLeaveGuild, isQuiet: true);
        Common = Row("Doors", Door("Members", "friends", page.OnClickMembers), _ranking, _shop, Door("Bag", "inventory", page.OnClickShowInventory), _leave);
        ForLeader = Row("Leader's Doors", Door("Edit", "edit", page.OnClickEditGuild), Door("Applications", "door", page.OnClickManageApplications),
            Door("Skills", "skills", page.OnClickSkillsLeaderButton), Door("Officers", "shield", page.OnClickManageOfficers),
            Door("Crown", "crown", page.OnClickAssignNewLeader), Door("Invitations", "bell", page.OnClickShowManageAutoInvite));
        ForOfficer = Row("Officer's Doors", Door("Applications", "door", page.OnClickManageApplications), Door("Invitations", "bell", page.OnClickShowManageAutoInvite));
    }

    public SceneObject Common { get; }

    public SceneObject ForLeader { get; }

    public SceneObject ForOfficer { get; }

    public void Setup(Guild guild, bool isLeader, bool isOfficer)
    {
        foreach (var door in (ReadOnlySpan<SceneObject>)[_ranking, _shop, _leave])
            door.SetActive(guild.IsMyGuild);
        ForLeader.SetActive(isLeader);
        ForOfficer.SetActive(isOfficer);
        // Somebody waits, and only those who may open should see it.
        foreach (var row in (ReadOnlySpan<SceneObject>)[ForLeader, ForOfficer])
            row.Find("Waiting")!.SetActive(guild.PendingApplications.Count > 0);
    }

    private static SceneObject Row(string name, params ReadOnlySpan<SceneObject> doors)
    {
        var row = new SceneObject(name, new Row { Spacing = 12, CrossAlign = Align.Stretch }).Size(0, Height);
        foreach (var door in doors)
            row.Add(door);
        return row;
    }

    private static SceneObject Door(string name, string picture, Action onClick, bool isQuiet = false)
    {
        var door = new SceneObject(name, new Panel(isQuiet ? Look.Hollow : Look.Card), new Button(() =>
        {
            AudioManagerBehaviour.PlayButtonClick();
            onClick();
        }), new LayoutElement { Flexible = 1 })
        {
            Look.Icon(picture, 52).At(Anchor.Top, 0, -9),
            Look.Translated("GUILD_DOOR_" + name.ToUpperInvariant(), Look.Small with { Align = TextAlign.Center, Size = 18, SmallestSize = 11, Color = isQuiet ? Look.Lilac : SkiaSharp.SKColors.White }).FillBottom(32, 5, 4, 4),
        };
        if (name == "Applications")
            door.Add(new SceneObject("Waiting", new Panel(Look.RedBadge)).Size(22, 22).At(Anchor.TopRight, 4, 4));
        return door;
    }
}
