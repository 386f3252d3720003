/*
 * Fills one cell of the mailbox list with a letter and passes on what the player taps. Create
 * builds the cell; after that ScrollCellIndex hands it a letter each time it is used, and Setup
 * writes what depends on the letter anew from _message. HeightOf works without a cell, so its
 * numbers have to agree with the layout in the constructor and in Create. A plain letter shows the
 * claim button and its reward, an invitation shows its two answers instead.
 */
namespace Tarvello;

/// <summary>A letter: whose face is on the stamp, what it says, and what lies in it or what it asks.</summary>
public sealed class MailboxMessageSlotBehaviour : Component, IListCell
{
    /// <summary>
    /// The text is measured for 688 - 136 - 18 = 534, so this has to be the width a cell really
    /// gets in the list.
    /// </summary>
    private const float Width = 688;
    private const float Left = 136;
    private const float Right = 18;
    private const float TextTop = 48;
    private const float Reward = 68;
    private const float MostTilt = 3;

    internal readonly ButtonLoader _acceplyAndClaimButton;
    internal readonly Label _txtName = new("", LetterPaper.Name);
    internal readonly Label _txtDate = new("", LetterPaper.Date);
    internal readonly Label _txtMessage = new("", LetterPaper.Words);
    internal readonly GuildInvitationBehaviour _guildInvitationSubPanelBehaviour = new();
    internal readonly FriendInvitationBehaviour _friendInvitationSubPanelBehaviour =
        new(static (isAccepted, letter) => GameManager.Backend.Mailbox.SendResponseToFriendInvitations(isAccepted, letter.Number, null));

    private readonly LetterContent _rewardBehaviour = new(Reward);
    private readonly StandingPicture _avatarBehaviour = new() { CatchesPointer = false };
    private readonly Drawing _frame;
    private readonly SceneObject _devAvatar = Look.Icon("world", 66, "Team").At(Anchor.Center, 0, -1);
    private readonly Drawing _paper;
    private readonly SceneObject _stamp;
    private readonly SceneObject _claim;
    private readonly SceneObject _friendship;
    private readonly SceneObject _guild;
    /// <summary>
    /// Read by the frame's drawing when it paints, so it starts with a frame that can be drawn
    /// before the first Setup.
    /// </summary>
    private AvatarFrame _ring = AvatarFrame.All[0];
    private MailboxMessage? _message;

    public MailboxMessageSlotBehaviour()
    {
        _acceplyAndClaimButton = new ButtonLoader("CLAIM", ButtonColor.Green, OnClickClaimAndDelete);
        _frame = new Drawing((painter, bounds) => _ring.Draw(painter, bounds)) { CatchesPointer = false };
        // Looks up _message at the moment of painting, which is why SetupStamp asks for a redraw
        // when the letter changes.
        _paper = new Drawing((painter, bounds) => LetterPaper.DrawStamp(painter, bounds, LetterPaper.GroundOf(_message)));
        _stamp = new SceneObject("Stamp", _paper, new Button(ShowPlayer) { PressedScale = 0.97f })
        {
            new SceneObject("Face", _avatarBehaviour).Size(66, 66).At(Anchor.Center, 0, -1), _devAvatar, new SceneObject("Frame", _frame).Size(76, 76).At(Anchor.Center),
        }.Size(102, 110).At(Anchor.TopLeft, 16, -20);
        _claim = new SceneObject("Claim", _acceplyAndClaimButton).Size(158, 62).At(Anchor.BottomRight, -Right, 14);
        _friendship = _friendInvitationSubPanelBehaviour.Create().Size(298, 52).At(Anchor.BottomRight, -Right, 16);
        _guild = _guildInvitationSubPanelBehaviour.Create().Size(298, 52).At(Anchor.BottomRight, -Right, 16);
    }

    public bool IsThisAGuildInvitation => _message?.IsGuildInvitation() == true;

    public bool IsThisAFriendInvitation => _message?.IsFriendInvitation() == true;

    public static SceneObject Create()
    {
        var slot = new MailboxMessageSlotBehaviour();
        var letter = LetterPaper.Sheet("Letter");
        letter.Add(slot);
        foreach (var part in (ReadOnlySpan<SceneObject>)
        [
            slot._stamp,
            new SceneObject("Postmark", new Drawing(LetterPaper.DrawPostmark) { CatchesPointer = false }).Size(62, 36).At(Anchor.TopLeft, 70, -22),
            new SceneObject("Name", slot._txtName).FillTop(34, 15, Left, 242), new SceneObject("Date", slot._txtDate).Size(222, 28).At(Anchor.TopRight, -Right, -18),
            new SceneObject("Message", slot._txtMessage).Fill(Left, TextTop, Right, 0), slot._rewardBehaviour.In("Content").At(Anchor.BottomLeft, Left, 14),
            slot._claim, slot._friendship, slot._guild,
        ])
            letter.Add(part);
        return letter;
    }

    public static float HeightOf(object letter)
    {
        var message = (MailboxMessage)letter;
        var text = TextLayout.Get(message.GetText(), LetterPaper.Words, Width - Left - Right).Height;
        // The last number is the room below the text. The reward is 68 high and 14 from the
        // bottom, with 6 of air 88; the answers are 52 and 16, with 4 of air 72. Text 60.3 high
        // over a reward gives 48 + 60.3 + 88 = 196.3, rounded up to 197.
        return MathF.Ceiling(TextTop + text + (message.IsGuildInvitation() || message.IsFriendInvitation() ? 72 : 88));
    }

    public void ScrollCellIndex(int index, object data)
    {
        // Anything but a letter becomes null, and Setup then shows a cell without text or buttons.
        _message = data as MailboxMessage;
        Setup();
    }

    public void Setup()
    {
        _txtName.Text = _message?.GetSender() ?? "";
        SceneObject.Name = _txtName.Text.Length > 0 ? _txtName.Text : "Letter";
        SetupStamp();
        _txtDate.Text = _message?.GetReceivedDate() ?? "";
        _txtMessage.Text = _message?.GetText() ?? "";
        _claim.SetActive(_message != null && !IsThisAGuildInvitation && !IsThisAFriendInvitation);
        _guild.SetActive(IsThisAGuildInvitation);
        _guildInvitationSubPanelBehaviour.Setup(_message);
        _friendship.SetActive(IsThisAFriendInvitation);
        _friendInvitationSubPanelBehaviour.Setup(_message);
        // Reads the state the claim button was given above, so it has to come after that.
        // Invitations and empty cells pass null, which hides icons left from the letter before.
        _rewardBehaviour.Setup(_claim.IsActiveSelf ? _message?.GetPackage() : null);
    }

    public void ShowPlayer()
    {
        AudioManagerBehaviour.PlayButtonClick();
        // A letter without a sender id just clicks. A profile that doesn't come opens nothing.
        if (_message is { SenderId.Length: > 0 } message)
        {
            GameManager.Backend.Users.GetProfile(message.SenderId, static profile =>
            {
                if (profile != null)
                    Screens.Open(PopAbleType.Statistics, profile);
            }, true);
        }
    }

    public void OnClickClaimAndDelete()
    {
        if (_message == null)
            return;
        GameManager.Backend.Mailbox.ClaimMessage(_message.Number, static isClaimed =>
        {
            if (!isClaimed)
                AlertManager.Show("WE_CANT_CONNECT_TO_SERVER");
        });
    }

    /// <summary>It sticks a little askew, always the same on the same letter.</summary>
    private void SetupStamp()
    {
        var isTeam = _message?.IsDevMessage() == true;
        _devAvatar.SetActive(isTeam);
        // One of those who speak in the game may have written it.
        _devAvatar.Get<Picture>()!.Id = GameMaster.ScriptableObjectConfigsManager.Npcs.Find(npc => npc.Id == _message?.SenderAvatar)?.Avatar ?? "world";
        _avatarBehaviour.Id = isTeam || _message == null ? "" : GameMaster.ScriptableObjectConfigsManager.Items.GetGraphic(LetterPaper.FaceOn(_message)) ?? "profile";
        _ring = GameMaster.FrameManager.GetFrame(_message?.Frame ?? 0);
        // Without a letter the comparison is false, so the ring is hidden then, as it is for frame
        // 0 and for the team.
        _frame.SceneObject.SetActive(!isTeam && _message?.Frame > 0);
        _frame.Redraw();
        _paper.Redraw();
        // The remainder, 0 to 6, turns into a tilt of -3 to 3. Number 4 gives 20 % 7 = 6 and 6 / 3
        // * 3 - 3 = 3; number 7 gives 0 and so -3.
        _stamp.Box.Rotation = ((_message?.Number ?? 0) * 5 % 7 / 3f * MostTilt) - MostTilt;
    }
}
