/*
 * Plays guild life against the server, from founding and donating to handing over, leaving and
 * being put out. OtherPlayer guests act on the server by plain requests, and the game has to learn
 * of it by itself. Calls on Guilds are answered later, so the tests wait for a callback or for
 * Guilds.MyGuild, which is null while the game knows of no guild of the player's. Founding costs
 * 500 gems, so the tests in which he founds one himself fill the pocket first. The last test kills
 * the game in the middle of founding and checks what it finds again.
 */
using Newtonsoft.Json;

namespace Tarvello.Tests;

/// <summary>The whole game and its server, with others who play there too.</summary>
public sealed class GuildGameTests
{
    private static Guilds Guilds => GameManager.Backend.Guilds;

    [Fact]
    public void AGuildIsPaidForOnceAndOthersReachItsOpenPage()
    {
        using var game = new PlayedGame().Play();
        // Enough for two foundings at 500 each, so a charge for the refused name would leave 0
        // where 500 is expected.
        GameManager.Pocket.Premium.Initialize(1000);
        GameManager.Pocket.Watts.Initialize(1_000_000);
        game.Until(static () => GameManager.Backend.IsLoggedIn, "Nobody logs in.");

        Found(game, "No <b>");
        Assert.Null(Guilds.MyGuild);
        Found(game, "Giants of Mild Manners");
        Assert.Equal(("Giants of Mild Manners", true, 500), (Guilds.MyGuild!.Name, Guilds.IsLeader, GameManager.Pocket.Premium.Amount));

        // He is far below the level that opens the list of guilds.
        GuildsButtonBehaviour.OpenCorrectGuildPopup();
        game.Wait(1);
        var page = GameMaster.PopupManager.GetCurrentPopup<GuildPopup>()!;
        Assert.True(page._leaderMenu.Value);
        var coins = GameManager.Player.GetInventory().GetAmount(47);
        // No frame lies between the two taps and only one donation may count: 200,000 of the
        // million watts, 1000 experience, five of item 47 and one on the counter.
        page.OnClickDonate();
        page.OnClickDonate();
        game.Until(static () => Guilds.MyGuild!.Experience > 0, "The donation doesn't arrive.");
        game.Wait(0.5);
        Assert.Equal((1000UL, 800_000, coins + 5, 1U),
            (Guilds.MyGuild.Experience, GameManager.Pocket.Watts.Amount, GameManager.Player.GetInventory().GetAmount(47), GameManager.Player.NumberOfGuildDonations));
        Assert.False(Guilds.IsAbleToDonate);
        // The next donation has to wait two hours, 7200 seconds; the range leaves room for the
        // time that passed in the test.
        Assert.InRange(Guilds.SecondsLeftToNextDonate, 7100, 7200);
        Assert.True(page._donateIsLocked._trueObject!.IsActive);

        // What others do reaches the open page.
        var guest = OtherPlayer.Join("Guest");
        Assert.Equal(ResponseStatus.Ok, guest.Get("users/guilds/join", ("guildId", Guilds.MyGuild.GuildId)).Status);
        game.Until(static () => Guilds.MyGuild!.Members.Count == 2, "Nobody says that a guest has come.");
        // The leader stands first in the list, so the guest is whoever follows him.
        Assert.Equal(["Guest"], Guilds.MyGuild.Members.Skip(1).Select(static member => member.NickName));

        // A new leader may put the old one out, who sees it at once.
        var isHandedOver = false;
        // The callback says whether it worked. A refusal leaves the flag false, and the wait below
        // fails.
        Guilds.AssignNewLeader(Guilds.MyGuild.Members[1], done => isHandedOver = done);
        game.Until(() => isHandedOver, "The crown stays.");
        Assert.Equal((false, guest.Id), (Guilds.IsLeader, Guilds.MyGuild.Leader!.UserId));
        guest.Get("users/guilds/kick", ("kickId", GameManager.Backend.LoggedInUser!.UserId));
        // The guild must be gone from the game, and yet the alert still has to name it.
        game.Until(static () => !Guilds.IsInGuild && Guilds.MyGuild == null && AlertManager.IsShowing
            && Scenes.Root.Find("Alert")!.GetInChildren<Label>().Single().Text == "You are no longer a member of Giants of Mild Manners.", "Nobody says that he was put out.");
        // He has read it and goes on to something else: it is not told again.
        game.Wait(10);
        // Another alert comes and has ten seconds to go. If the old news had been put in line
        // again, it would be showing now.
        AlertManager.Show("ALERT_NOT_IN_GUILD");
        game.Wait(10);
        Assert.False(AlertManager.IsShowing);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ScreensOpenOverEachOtherAndLoseNothing()
    {
        using var game = new PlayedGame().Play();
        GameManager.Pocket.Premium.Initialize(1000);
        game.Until(static () => GameManager.Backend.IsLoggedIn, "Nobody logs in.");
        Screens.Open(PopAbleType.GuildsListPopup);
        var list = GameMaster.PopupManager.GetCurrentPopup<GuildsListPopupBehaviour>()!;
        // He writes before the list has come.
        list._inputField.Text = "Owls";
        game.Wait(1);
        // Nobody has founded a guild on this server, so the list is empty, and the sign of loading
        // must be gone as well.
        Assert.Equal((true, false), (list._isGuildListEmpty.Value, list._isDownloading.Value));
        list._btnCreateGuild.OnClick.Invoke();
        game.Wait(1);

        var founding = GameMaster.PopupManager.GetCurrentPopup<GuildCreateChangePopupBehaviour>()!;
        (founding._ifGuildName.Text, founding._ifDescription.Text, founding._ifLevel.Text) = ("Night Owls", "Awake when the others are.", "99");
        founding.OnClickCreate();
        game.Wait(0.5);
        // The tag is still missing, so the form must not found anything.
        Assert.Null(Guilds.MyGuild);
        founding.OnClickChangeEmblemSymbol();
        game.Wait(0.5);
        GameMaster.PopupManager.GetCurrentPopup<SelectablePopupBehaviour>()!.OnClickExitButton();
        game.Wait(0.5);
        // Choosing an emblem opens another popup over the form. What was typed has to survive
        // that, or the second attempt would go out without its name.
        Assert.Equal("Night Owls", founding._ifGuildName.Text);
        founding._ifTagField.Text = "OWL";
        founding.OnClickCreate();
        game.Until(static () => GameMaster.PopupManager.GetCurrentPopup<GuildPopup>() != null, "The new guild's page doesn't open.");
        game.Wait(1);
        // Nobody asks for more than he has reached himself.
        Assert.Equal(GameManager.Player.GetCurrentLevel(), Guilds.MyGuild!.Settings.MinLevel);
        // The tag has a wait of its own, so it may reach the game later than the rest of the
        // guild.
        game.Until(static () => Guilds.MyGuild.Tag == "OWL", "The tag never comes.");

        var page = GameMaster.PopupManager.GetCurrentPopup<GuildPopup>()!;
        // Pairs each button of the page with the popup it must open. Members, officers and the
        // choice of a new leader all use GuildMembersList.
        foreach (var (open, type) in new (Action, Type)[]
        {
            (page.OnClickMembers, typeof(GuildMembersList)), (page.OnClickManageOfficers, typeof(GuildMembersList)), (page.OnClickAssignNewLeader, typeof(GuildMembersList)),
            (page.OnClickSkillsLeaderButton, typeof(GuildSkillsLeaderPopup)), (page.OnClickEditGuild, typeof(GuildCreateChangePopupBehaviour)),
            (page.OnClickShowManageAutoInvite, typeof(GuildLeaderAutoInvitePopupBehaviour)),
        })
        {
            open();
            game.Wait(1);
            var shown = GameMaster.PopupManager.GetCurrentPopup<PopableObject>()!;
            Assert.Equal(type, shown.GetType());
            shown.OnClickExitButton();
            game.Wait(1);
            // Not just any guild page will do: the very object from before must be current again,
            // since the next round presses a button on it.
            Assert.True(page == GameMaster.PopupManager.GetCurrentPopup<GuildPopup>(),
                $"{type.Name} leaves {GameMaster.PopupManager.GetCurrentPopup<PopableObject>()?.GetType().Name ?? "nothing"} behind. {string.Join(" ", game.Log)}");
        }

        page.OnClickEditGuild();
        game.Wait(1);
        // The same kind of popup serves for founding and for editing, so the variable is filled
        // again with the one now open.
        founding = GameMaster.PopupManager.GetCurrentPopup<GuildCreateChangePopupBehaviour>()!;
        (founding._ifGuildName.Text, founding._ifTagField.Text) = ("Early Birds", "BIRD");
        founding.OnClickUpdateGuildData();
        // Name and tag are changed with one press, and both have to come back from the server
        // before this passes.
        game.Until(static () => Guilds.MyGuild is { Name: "Early Birds", Tag: "BIRD" }, "Not all changes were saved.");
        // This name must be refused, and the guild keeps the one it has.
        founding._ifGuildName.Text = "x";
        founding.OnClickUpdateGuildData();
        game.Wait(1);
        Assert.Equal("Early Birds", Guilds.MyGuild.Name);
        founding.OnClickExitButton();
        game.Wait(1);

        var income = GameManager.Pocket.Jules;
        // Both start at 100 and run through the same modifiers, one before the skill is bought and
        // one after, so only the skill makes a difference. Its first step adds 75 percent: if the
        // first comes out as 100, the second must be 175.
        var (before, after) = (100.0, 100.0);
        income.AddModifiers(ref before, null, false, Family.Unknown);
        Guilds.UpgradeSkill(GuildSkillType.EnergyIncome, null);
        game.Until(static () => Guilds.MyGuild.GetTotalSkillValue(GuildSkillType.EnergyIncome) > 0, "The skill doesn't grow.");
        income.AddModifiers(ref after, null, false, Family.Unknown);
        Assert.Equal(Math.Round(before * 1.75), after);
        Guilds.LeaveGuild(null);
        game.Until(static () => Guilds.MyGuild == null, "He can't leave.");
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void WhoIsLetInWhileHeLooksForAGuildEntersIt()
    {
        using var game = new PlayedGame().Play();
        game.Until(static () => GameManager.Backend.IsLoggedIn, "Nobody logs in.");
        var founder = OtherPlayer.Join("Founder");
        // Settings and emblem travel as JSON inside plain text fields. The settings are an empty
        // object, so the model's own defaults hold for this guild.
        var id = founder.Post("users/guilds/newCreate", ("guildName", "Night Owls"), ("description", "Awake when others are."), ("tag", "OWL"),
            ("settings", "{}"), ("emblem", JsonConvert.SerializeObject(GuildEmblems.BaseEmblem))).GetData<GuildModel>()!.GuildId;
        Screens.Open(PopAbleType.GuildsListPopup);
        game.Until(static () => GameMaster.PopupManager.GetCurrentPopup<GuildsListPopupBehaviour>() is { _isGuildListNotEmpty.Value: true }, "The list stays empty.");
        // The list of guilds is open, so being let in must lead to the guild's page without a tap.
        // Further down the same happens with no popup open, and then an alert has to tell it.
        LetIn();
        game.Until(static () => GameMaster.PopupManager.GetCurrentPopup<GuildPopup>() != null, "He goes on looking.");
        Assert.Equal(id, Guilds.MyGuild!.GuildId);

        // While he does something else he is told.
        GameMaster.PopupManager.Hide();
        Guilds.LeaveGuild(null);
        game.Until(static () => Guilds.MyGuild == null, "He can't leave.");
        // Ten seconds let older alerts run out, so the one awaited below can only come from being
        // let in.
        game.Wait(10);
        Assert.False(AlertManager.IsShowing);
        LetIn();
        game.Until(static () => AlertManager.IsShowing && Scenes.Root.Find("Alert")!.GetInChildren<Label>().Single().Text == "Welcome to Night Owls", "Nobody says that he was let in.");

        // The order matters: the founder can accept only after the application has reached the
        // server, so its answer is awaited first.
        void LetIn()
        {
            var isOver = false;
            // The guild is put together by hand from its id and fresh settings, so applying
            // doesn't depend on the list on the screen.
            Guilds.ApplyToGuild(new MiniGuild(new MiniGuildModel { GuildId = id, Settings = new GuildSettingsModel() }), () => isOver = true);
            game.Until(() => isOver, "No answer comes.");
            Assert.Equal(ResponseStatus.Ok, founder.Get("users/guilds/acceptMember", ("userIdToAccept", GameManager.Backend.LoggedInUser!.UserId)).Status);
        }
    }

    /// <summary>Somebody has let him in, and the line broke before the game heard more of that guild.</summary>
    [Fact]
    public void ThePageForFoundersClosesAlsoWhenNobodyKnowsHisGuildYet()
    {
        using var game = new PlayedGame().Play();
        game.Until(static () => GameManager.Backend.IsLoggedIn, "Nobody logs in.");
        Screens.Open(PopAbleType.GuildChangeCreate, true);
        game.Wait(1);
        // Only the record changes: it names a guild of which the game has no data, and MyGuild
        // stays empty. There is no page to go on to, but the form must close all the same.
        GameManager.Backend.LoggedInUser!.Data.GuildId = "far away";
        GameMaster.PopupManager.GetCurrentPopup<GuildCreateChangePopupBehaviour>()!.OnClickExitButton();
        game.Wait(1);
        Assert.False(GameMaster.PopupManager.IsOpened(PopAbleType.GuildChangeCreate));
    }

    /// <summary>The gems go with the answer, also when the game was killed before it came.</summary>
    [Fact]
    public void AKillWhileFoundingCostsTheGemsOnceAndKeepsTheGuild()
    {
        using var game = new PlayedGame().Play();
        GameManager.Pocket.Premium.Initialize(1000);
        // Written to disk at once, for the restart reads the pocket from there and must find the
        // 1000 gems.
        GameManager.SaveImmediate();
        game.Until(static () => GameManager.Backend.IsLoggedIn, "Nobody logs in.");
        Guilds.CreateGuild("Survivors", "We were here before.", "BACK", GuildEmblems.BaseEmblem, new GuildSettingsModel { IsFreeToJoin = true }, null);
        // Long enough to be written down and sent, too short to be heard.
        for (var i = 0; i < 3; i++)
            Runtime.Step(1 / 60.0);
        // Three frames are a twentieth of a second in the game, and no callback was given, so the
        // call has to be finished from what was saved.
        game.Kill();
        game.Restart(30);
        game.Until(static () => Guilds.MyGuild != null && GameManager.Pocket.Premium.Amount < 1000, "The guild is lost.", 120);
        // Leaves time for a second charge to show itself, should the same call be carried out
        // twice.
        game.Wait(40);
        Assert.Equal(("Survivors", 500), (Guilds.MyGuild!.Name, GameManager.Pocket.Premium.Amount));
        // Another start must find the call settled: the guild is there again and no more gems go.
        game.Restart();
        game.Until(static () => Guilds.MyGuild != null, "The guild is lost after a restart.");
        Assert.Equal(500, GameManager.Pocket.Premium.Amount);
    }

    /// <summary>
    /// The callback comes for a refusal too, so returning says only that there was an answer; the
    /// caller looks at MyGuild to see which.
    /// </summary>
    private static void Found(PlayedGame game, string name)
    {
        var isOver = false;
        Guilds.CreateGuild(name, "Long necks, short meetings.", "MILD", GuildEmblems.BaseEmblem, new GuildSettingsModel { IsFreeToJoin = true }, () => isOver = true);
        game.Until(() => isOver, "No answer comes.");
    }
}
