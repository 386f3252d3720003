/*
 * One cell of a list of members, which shows either a player's card or the picture at the head of
 * the list. ScrollCellIndex decides by the type of the data and keeps a Config for a player. Setup
 * fills the card from it, and SetupWays shows the buttons that the mode and both players' roles
 * allow. The click handlers read the player from the config and call the backend; role changes and
 * gifts come back through SetupIfDone, which fills the card again. In the gift mode OnUpdate also
 * swaps the button for a countdown.
 */
namespace Tarvello;

/// <summary>One player in a list of members, with what the viewer may do about him. The list's first row is its head.</summary>
public sealed class GuildMemberSlot : Component, IListCell
{
    internal const float Height = 94;

    internal readonly Label _tfName = new("", GuildPieces.Name with { Size = 24 });
    internal readonly Label _tfLevel = new("", Look.Small) { FitsWidth = true };
    internal readonly Label _tfLastActive = new("", Look.Small) { FitsWidth = true };
    internal readonly Label _tfDonatedExp = new("", Look.Small);
    internal readonly ButtonLoader _btnAcceptUser;
    internal readonly ButtonLoader _btnDismissUser;
    internal readonly ButtonLoader _btnKickUser;
    internal readonly ButtonLoader _btnAssignLeadership;
    internal readonly ButtonLoader _btnAssignOfficer;
    internal readonly ButtonLoader _btnRemoveOfficer;
    internal readonly ButtonLoader _btnSendGift;
    internal readonly Label _officerLimitText = new("", Look.Small with { Align = TextAlign.Center, MaxLines = 2 });
    internal readonly Label _cooldownTimer = new("", Look.Body with { Align = TextAlign.Center, MaxLines = 1 });

    private readonly MemberFace _face = new(70);
    private readonly Panel _card = new(Look.Card);
    private readonly SceneObject _row;
    /// <summary>
    /// Wider than the cell by 16 on both sides, so that the picture can reach beyond the cards.
    /// Hidden until the cell is given a head.
    /// </summary>
    private readonly SceneObject _head = new SceneObject("Head").Fill(-16, 0, -16, 0).Hidden();
    private readonly SceneObject _facts;
    private readonly SceneObject _OfficerLimitOverlay;
    private readonly SceneObject _cooldownGo;
    /// <summary>
    /// Null for the head of the list and before the first data; the properties below then answer
    /// with Preview and no user.
    /// </summary>
    private Config? _config;
    /// <summary>
    /// The cooldown that button and plate show at present. Zero stands for a visible button, which
    /// is how SetupWays leaves it.
    /// </summary>
    private int _lastCooldown;

    public GuildMemberSlot()
    {
        _btnAcceptUser = new ButtonLoader("GUILD_ACCEPT", ButtonColor.Green, OnClickAcceptUser);
        _btnDismissUser = new ButtonLoader("GUILD_DISMISS", ButtonColor.Blue, OnClickDismissUser);
        _btnKickUser = new ButtonLoader("GUILD_KICK", ButtonColor.Red, OnClickKickUser);
        _btnAssignLeadership = new ButtonLoader("GUILD_CROWN", ButtonColor.Blue, OnClickAssignNewLeader);
        _btnAssignOfficer = new ButtonLoader("GUILD_APPOINT", ButtonColor.Green, OnClickAssignNewOfficer);
        _btnRemoveOfficer = new ButtonLoader("GUILD_DEMOTE", ButtonColor.Blue, OnClickRemoveOfficer);
        _btnSendGift = new ButtonLoader("GUILD_GIVE", ButtonColor.Green, OnClickSendGift);
        _OfficerLimitOverlay = Plate("Limit", _officerLimitText, 170);
        _cooldownGo = Plate("Cooldown", _cooldownTimer, 150);
        _facts = new SceneObject("About")
        {
            new SceneObject("Name", _tfName).FillTop(32, 8, 0, 270),
            new SceneObject("Facts", new Row { Spacing = 8 }) { new SceneObject("Level", _tfLevel).Size(0, 24), Look.Text("·", Look.Small with { Align = TextAlign.Center }, "Dot").Size(8, 24), new SceneObject("Active", _tfLastActive).Size(0, 24) }
                .FillTop(24, 38),
            new SceneObject("Gave", _tfDonatedExp).FillTop(24, 61, 0, 270),
        };
        // All ways lie in one row and begin hidden; SetupWays shows those that apply.
        _row = new SceneObject("Card", _card)
        {
            _face.Object.At(Anchor.Left, 16), _facts,
            new SceneObject("Ways", new Row { Spacing = 10, Align = Align.End })
            {
                Way("Dismiss", _btnDismissUser, 116), Way("Accept", _btnAcceptUser, 158), Way("Kick", _btnKickUser, 116), Way("Crown", _btnAssignLeadership, 140),
                Way("Appoint", _btnAssignOfficer, 170), Way("Demote", _btnRemoveOfficer, 170), Way("Give", _btnSendGift, 120), _OfficerLimitOverlay, _cooldownGo,
            }.FillRight(300, 16),
        };
    }

    /// <summary>
    /// What the list is for and who looks at it. It decides which buttons appear, and an
    /// application also shows neither role nor donations.
    /// </summary>
    public enum Mode
    {
        Preview = 0,
        Member = 1,
        Leader = 2,
        Application = 3,
        GiftAssignment = 4,
        AssignNewLeader = 5,
        ManageOfficers = 6,
        Officer = 7,
    }

    public Mode ViewMode => _config?.Mode ?? Mode.Preview;

    public SafeUser? SafeUser => _config?.SafeUser;

    private static Guilds Guilds => GameManager.Backend.Guilds;

    /// <summary>
    /// False as well when nobody is logged in, so that the buttons aimed at another player stay
    /// hidden then.
    /// </summary>
    private bool IsOther => SafeUser != null && GameManager.Backend.LoggedInUser is { } user && user.UserId != SafeUser.UserId;

    public static SceneObject Create()
    {
        var slot = new GuildMemberSlot();
        return new SceneObject("Member", slot) { slot._row.Fill(), slot._head };
    }

    public void ScrollCellIndex(int index, object data)
    {
        // A head carries no config, so the player from the cell's earlier use is cleared as well
        // and the handlers find nobody.
        var head = data as GuildMembersList.Head;
        _row.SetActive(head == null);
        _head.SetActive(head != null);
        _config = data as Config;
        if (head == null)
        {
            Setup();
            return;
        }

        // The picture belongs to the list and not to the cell: it moves here when another cell had
        // it, and is left alone if it is here already.
        if (head.Picture.Parent != _head)
            _head.Add(head.Picture.Fill());
        // The cell may have shown the picture of another list before.
        foreach (var picture in _head.Children)
            picture.SetActive(picture == head.Picture);
    }

    public void OnClickKickUser() => Ask("CONFIRM_ARE_YOU_SURE_ABOUT_KICKING_MEMBER", user => Guilds.KickMember(user.UserId, null));

    public void OnClickAcceptUser()
    {
        if (SafeUser is { } user)
            Guilds.AcceptMember(user.UserId, null);
    }

    /// <summary>
    /// Turning down an application costs nobody his place, so the button for yes is green here
    /// instead of red.
    /// </summary>
    public void OnClickDismissUser() => Ask("CONFIRM_DISMISS_APPLICATION", user => Guilds.DismissMember(user.UserId, null), isLost: false);

    /// <summary>
    /// The popup closes whether it worked or not, since the viewer's role may have changed; the
    /// good news comes on success alone.
    /// </summary>
    public void OnClickAssignNewLeader() => Ask("CONFIRM_ASSIGNMENT_OF_NEW_LEADER", static user => Guilds.AssignNewLeader(user, static isDone =>
    {
        GameMaster.PopupManager.Hide(PopAbleType.GuildMembersPopup);
        if (isDone)
            AlertManager.Show("ALERT_SUCCESFUL_GUILD_LEADER_CHANGE");
    }));

    public void OnClickAssignNewOfficer()
    {
        if (SafeUser is { } user)
            Guilds.AssignOfficerRole(user.UserId, SetupIfDone);
    }

    public void OnClickRemoveOfficer()
    {
        // Checked against the guild of the moment and not the one in the config, whose officers
        // may have changed since the list was made.
        if (SafeUser is { } user && Guilds.MyGuild?.IsUserAnOfficer(user.UserId) == true)
            Guilds.RemoveOfficerRole(user.UserId, SetupIfDone);
    }

    public void OnClickSendGift()
    {
        if (_config?.Gift is not { } gift)
        {
            Log.Warning("_config Gift is null but User could ");
            return;
        }

        // Locked until the answer, so that a second click does not send the same gift twice.
        _btnSendGift.IsEnabled = false;
        GameManager.Backend.Mailbox.SendGift(gift, _config.SafeUser.UserId, isSent =>
        {
            // The last one is gone if sending worked and not even one is left. Then the popup
            // closes, the button stays locked and the card is not filled again. After a failure
            // the button works once more.
            var isLast = isSent && !ItemExtensions.IsEnough(gift, 1, false);
            if (isLast)
                GameMaster.PopupManager.Hide();
            _btnSendGift.IsEnabled = !isLast;
            SetupIfDone(isSent && !isLast);
        });
    }

    protected override void OnUpdate()
    {
        if (ViewMode != Mode.GiftAssignment || !IsOther)
            return;
        var cooldown = GameManager.Backend.Mailbox.GetSecondsLeftTillNextGift(SafeUser!.UserId);
        // The text changes when the number does, so most updates end here. With no cooldown at the
        // start both are 0, and the button stays as SetupWays left it.
        if (cooldown == _lastCooldown)
            return;
        _lastCooldown = cooldown;
        // Button and plate share one place, and exactly one of them is shown. At 90 seconds it is
        // the plate, at 0 the button returns.
        _cooldownGo.SetActive(cooldown > 0);
        _btnSendGift.SceneObject.SetActive(cooldown <= 0);
        _cooldownTimer.Text = StringFormat.Stoper(cooldown, false);
    }

    private static SceneObject Way(string name, ButtonLoader button, float width) => new SceneObject(name, button).Size(width, 58).Hidden();

    private static SceneObject Plate(string name, Label text, float width) =>
        new SceneObject(name, new Panel(Look.Hollow)) { new SceneObject("Text", text).Fill(10, 2, 10, 2) }.Size(width, 56).Hidden();

    private void SetupIfDone(bool isDone)
    {
        // The answer can come after the cell is gone, and after a failure there is nothing new to
        // show.
        if (isDone && !IsDestroyed)
            Setup();
    }

    private void Ask(string question, Action<SafeUser> then, bool isLost = true)
    {
        // The player is held here before the question. If the cell gets another one while the
        // popup is open, the answer still concerns the one who was named.
        if (SafeUser is not { } user)
            return;
        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isYes =>
        {
            if (isYes)
                then(user);
        }, question, ShownName.Of(user.NickName)) { YesButtonColor = isLost ? ButtonColor.Red : ButtonColor.Green, CreateView = FireView.Create });
    }

    private void Setup()
    {
        var (user, guild) = (SafeUser, _config?.Guild);
        SceneObject.Name = user?.NickName ?? "Member";
        // The viewer's own card stands out. A missing user must not count as him, hence the first
        // condition.
        _card.Style = user != null && !IsOther ? Look.CardChosen : Look.Card;
        // An applicant has no role in the guild yet, so the face is told of none.
        _face.Setup(user, ViewMode == Mode.Application ? null : guild);
        _tfName.Text = user?.NickName ?? "";
        _tfLevel.Text = user == null ? "" : GameManager.Language.Get("LEADERBOARDS_LEVEL", user.GetCurrentLevel());
        _tfLastActive.Text = user == null ? "" : GameManager.Language.Get("LAST_ACTIVE", StringFormat.TimeTillNowShort(user.LastActive));
        _tfDonatedExp.Text = user == null || ViewMode == Mode.Application ? "" : GameManager.Language.Get("DONATED_EXP", StringFormat.Grouped(user.DonatedExp));
        // Without the line about donations the other two move down by 12, so that they sit in the
        // middle of the card. It has to follow the texts, whose length it reads.
        _facts.Fill(104, _tfDonatedExp.Text.Length > 0 ? 0 : 12);
        SetupWays(user, guild);
    }

    private void SetupWays(SafeUser? user, Guild? guild)
    {
        // Roles of the player in this row; what the viewer may do lies in the mode.
        var isLeader = user != null && guild?.IsUserAnLeader(user.UserId) == true;
        var isOfficer = user != null && guild?.GuildOfficerIds?.Contains(user.UserId) == true;
        var most = GameManager.Backend.NetworkConfiguration.GuildMaximumOfficersCount;
        var mayAppoint = ViewMode == Mode.ManageOfficers && IsOther && !isLeader && !isOfficer;
        // Without a guild or a list of officers the comparison with null is false, so the guild
        // does not count as full.
        var isFull = guild?.GuildOfficerIds?.Count >= most;
        _btnAcceptUser.SceneObject.SetActive(ViewMode == Mode.Application);
        _btnDismissUser.SceneObject.SetActive(ViewMode == Mode.Application);
        // A leader may dismiss anybody but himself, an officer just those who are neither leader
        // nor officer.
        _btnKickUser.SceneObject.SetActive(IsOther && !isLeader && (ViewMode == Mode.Leader || (ViewMode == Mode.Officer && !isOfficer)));
        _btnAssignLeadership.SceneObject.SetActive(ViewMode == Mode.AssignNewLeader && IsOther);
        // Appointing has two faces: the button while there is room among the officers, and the
        // plate with the limit, shown in the next line, once there is none.
        _btnAssignOfficer.SceneObject.SetActive(mayAppoint && !isFull);
        _OfficerLimitOverlay.SetActive(mayAppoint && isFull);
        _btnRemoveOfficer.SceneObject.SetActive(ViewMode == Mode.ManageOfficers && IsOther && !isLeader && isOfficer);
        _btnSendGift.SceneObject.SetActive(ViewMode == Mode.GiftAssignment && IsOther);
        _officerLimitText.Text = GameManager.Language.Get("LIMIT_OFFICERS", most);
        // Back to the state that a cooldown of 0 stands for, whatever the cell showed before. The
        // next OnUpdate puts the plate back if the player still has to wait.
        _cooldownGo.SetActive(false);
        _lastCooldown = 0;
    }

    /// <summary>
    /// What a row needs to know. Gift may be null; sending one then ends with a warning.
    /// </summary>
    public sealed record Config(SafeUser SafeUser, Mode Mode, Item? Gift, Guild Guild);
}
