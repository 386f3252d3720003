/*
 * Shows one message of the chat in a slot that the list uses again for other messages. The list
 * calls ScrollCellIndex; the slot asks the panel for the ChatLineShape of the message, Write fills
 * in texts, face and paleness, and Arrange puts each part where the shape says. Whether the menu
 * is open is known to the panel alone: a tap asks it to open or close, and it has the lines
 * concerned refreshed. The slot itself remembers only its message and whether that was the newest,
 * which tells it when a large face has to shrink.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>One line of the chat: who says it, when, and what. A tap on the face opens a small menu below it.</summary>
public sealed class ChatMessageSlotBehaviour : Component, IListCell
{
    private const float SecondsToShrink = 0.3f;

    /// <summary>Said, but not with the others yet.</summary>
    private const float Pale = 0.55f;

    private static readonly PanelStyle Theirs = new()
    {
        Fill = SKColor.Parse("#4D3896"), FillBottom = SKColor.Parse("#3E2B81"), Corners = 20, Shadow = new SKColor(10, 4, 40, 0x50), ShadowBlur = 6, ShadowDrop = 3,
    };

    private static readonly PanelStyle Own = Theirs with { Fill = SKColor.Parse("#1E7A4E"), FillBottom = SKColor.Parse("#16613F") };
    /// <summary>
    /// The texts are children of the bubble, so a line without a bubble only loses its paint;
    /// switching the bubble off would hide the words too.
    /// </summary>
    private static readonly PanelStyle None = new();
    internal static readonly PanelStyle Newest = Theirs with { Fill = SKColor.Parse("#FFF9E8"), FillBottom = SKColor.Parse("#FDE6B8"), Corners = 28 };

    internal readonly Label _nickName = new();
    internal readonly Label _message = new();
    internal readonly Label _date = new();
    internal readonly SceneObject _officer = Look.Icon("shield", 24, "Officer");
    internal readonly SceneObject _leader = Look.Icon("crown", 24, "Leader");
    internal readonly SceneObject _menu;

    private readonly FirebaseChatPanelBehaviour _chat;
    private readonly AvatarBehaviour _avatar = new() { _isUsedAsOtherPlayerAvatar = true };
    /// <summary>
    /// Two faces are built once and switched between, and Write sets up just the one that is seen.
    /// </summary>
    private readonly AvatarBehaviour _largeAvatar = new() { _isUsedAsOtherPlayerAvatar = true };
    private readonly SceneObject _face;
    private readonly SceneObject _largeFace;
    private readonly SceneObject _crown = Look.Icon("crown", 60, "Crown").At(Anchor.Top, 0, 30);
    private readonly Panel _paper = new(Theirs) { CatchesPointer = false };
    private readonly ChatTail _tail = new();
    private readonly SceneObject _bubble;
    private readonly SceneObject _words;
    private readonly SceneObject _report;
    private readonly CanvasGroup _canvasGroup = new();
    /// <summary>
    /// Null until the first message comes, so every handler of a tap checks it.
    /// </summary>
    private ChatMessageModel? _shown;
    private bool _wasNewest;

    private ChatMessageSlotBehaviour(FirebaseChatPanelBehaviour chat)
    {
        _chat = chat;
        _face = _avatar.Create("Face", ChatLineShape.SmallFace, OnClickAvatar, hasLevel: false);
        _largeFace = _largeAvatar.Create("Face", ChatLineShape.LargeFace, OnClickAvatar, hasLevel: false);
        _largeFace.Add(_crown);
        // Letters with towers of accents stay within their own line.
        _words = new SceneObject("Words", new Mask())
        {
            new SceneObject("Name", _nickName), _officer, _leader, new SceneObject("Date", _date), new SceneObject("Text", _message),
        }.Fill();
        _bubble = new SceneObject("Bubble", _paper) { new SceneObject("Tail", _tail), _words };
        _report = new SceneObject("Report", new ButtonLoader("CHAT_REPORT", ButtonColor.Red, Report)).Size(150, 46).At(Anchor.Left, 160);
        _menu = new SceneObject("Ways") { new SceneObject("Profile", new ButtonLoader("CHAT_PROFILE", ButtonColor.Blue, Profile)).Size(150, 46).At(Anchor.Left), _report };
    }

    internal static SceneObject Create(FirebaseChatPanelBehaviour chat)
    {
        var slot = new ChatMessageSlotBehaviour(chat);
        return new SceneObject("Line", slot, slot._canvasGroup) { slot._bubble, slot._face, slot._largeFace, slot._menu };
    }

    public void ScrollCellIndex(int index, object? data)
    {
        // Null or an object of another type is logged, and the slot keeps what it showed before.
        if (data is not ChatMessageModel message)
        {
            Log.Error("given message parameter is null");
            return;
        }

        var shape = _chat.ShapeOf(message);
        // Must be worked out before the next line overwrites both fields. A slot that is handed a
        // different message doesn't animate; only the same message that has lost its place as the
        // newest does.
        var hasShrunk = message == _shown && _wasNewest && !shape.IsNewest;
        (_shown, _wasNewest) = (message, shape.IsNewest);
        SceneObject.Name = message.Name;
        Write(message, shape);
        Arrange(message, shape);
        // Comes after Arrange, because Place sets the scale back to one. The small face starts at
        // 1.5 and shrinks; the large one starts at the small one's share of its size and grows.
        if (hasShrunk)
            Resize(_face, 1.5f);
        else if (shape.IsNewest && _chat.IsArriving(message))
            Resize(_largeFace, ChatLineShape.SmallFace / ChatLineShape.LargeFace);
    }

    public void OnClickAvatar()
    {
        if (_shown != null)
            _chat.OpenMenu(_chat.IsMenuOpen(_shown) ? null : _shown);
    }

    public void Report()
    {
        // The message is held in a local because the answer to the popup comes later, when this
        // slot may already show somebody else's line.
        if (_shown is not { } message)
            return;
        DisableMenu();
        // Without a logged-in user the comparison is false, and the question is asked.
        if (GameManager.Backend.LoggedInUser?.ReportedUsers.Contains(message.UserId) == true)
        {
            AlertManager.Show("ALERT_ALREADY_REPORTED");
            return;
        }

        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isYes =>
        {
            if (isYes)
                SendReport(message.UserId);
        }, "ARE_YOU_SURE_REPORT"));
    }

    public void Profile()
    {
        DisableMenu();
        // The user comes through a callback; when it brings null, no screen opens.
        _shown?.GetUser(static user =>
        {
            if (user != null)
                Screens.Open(PopAbleType.Statistics, user);
        });
    }

    public void DisableMenu() => _chat.OpenMenu(null);

    /// <summary>
    /// Nobody waits for this, and only the status Ok is announced.
    /// </summary>
    private static async void SendReport(string userId)
    {
        if (await new ReportUserRequest(userId).AskAsync() is { Status: ResponseStatus.Ok })
            AlertManager.Show("ALERT_REPORTED_SUCCESSFULLY");
    }

    private void Write(ChatMessageModel message, in ChatLineShape shape)
    {
        (_nickName.Style, _nickName.Text) = (shape.NickStyle, shape.NickText);
        (_date.Style, _date.Text) = (shape.DateStyle, message.FormattedDate);
        (_message.Style, _message.Text) = (shape.WordsStyle, message.Message);
        (shape.IsNewest ? _largeAvatar : _avatar).Setup(message.Avatar, message.Frame);
        // Set in both cases, or a slot that once showed a pale message would stay pale for the
        // next one.
        _canvasGroup.Alpha = message.IsOnItsWay ? Pale : 1;
    }

    /// <summary>
    /// Switches every optional part on or off at each call, because the slot still carries the
    /// state of its last message.
    /// </summary>
    private void Arrange(ChatMessageModel message, in ChatLineShape shape)
    {
        var isLeader = message.Tp == ChatMessageModel.SenderType.Leader;
        _face.SetActive(!shape.IsNewest);
        _largeFace.SetActive(shape.IsNewest);
        // The crown hangs on the large face and vanishes with it, so it needs no test for the
        // newest line; the small leader mark does.
        _crown.SetActive(isLeader);
        _leader.SetActive(isLeader && !shape.IsNewest);
        _officer.SetActive(message.Tp == ChatMessageModel.SenderType.Officer);
        Place(shape.IsNewest ? _largeFace : _face, shape.Face);
        Place(_bubble, shape.Bubble);
        Place(_nickName.SceneObject, shape.NickPlace);
        // Both marks share one place. A sender has a single type, so at most one of them is
        // visible.
        Place(_officer, shape.MarkPlace);
        Place(_leader, shape.MarkPlace);
        Place(_date.SceneObject, shape.DatePlace);
        Place(_message.SceneObject, shape.WordsPlace);

        // The order decides: no bubble comes first, then the newest, then whose line it is. The
        // player's own newest line is therefore cream, not green.
        _paper.Style = !shape.HasBubble ? None : shape.IsNewest ? Newest : shape.IsMine ? Own : Theirs;
        _tail.SceneObject.SetActive(shape.HasBubble);
        // Each colour lies between the upper and lower fill of its bubble, so a changed style
        // needs a changed tail. The last value is the middle of the face measured from the
        // bubble's top: a face from 10 to 110 and a bubble starting at 20 give 60 - 20 = 40.
        _tail.Point(SKColor.Parse(shape.IsNewest ? "#FEF0D0" : shape.IsMine ? "#1A6F47" : "#47328E"), shape.IsMine, shape.IsNewest, shape.Face.MidY - shape.Bubble.Top);

        _menu.SetActive(_chat.IsMenuOpen(message));
        _report.SetActive(!shape.IsMine);
        Place(_menu, shape.Menu);
    }

    /// <summary>
    /// Shapes count downwards from the top, scene positions upwards, hence the minus: a rectangle
    /// from (20, 30) to (120, 80) becomes 100 by 50 at (20, -30). The pivot in the middle makes
    /// Resize scale around the centre, and the scale of one clears what an earlier animation left.
    /// </summary>
    private static void Place(SceneObject part, SKRect place)
    {
        part.Size(place.Width, place.Height).At(Anchor.TopLeft, place.Left, -place.Top).PivotAt(0.5f, 0.5f);
        part.Box.Scale = Vector2.One;
    }

    private void Resize(SceneObject face, float from)
    {
        // Set at once, so the face isn't seen at full size before the tween takes its first step.
        face.Box.Scale = new Vector2(from);
        new TweenScale(face, new Vector2(from), Vector2.One) { Creator = this, Time = SecondsToShrink, UnscaledTime = true, AnimationCurve = Curves.EaseOut }.Play();
    }
}
