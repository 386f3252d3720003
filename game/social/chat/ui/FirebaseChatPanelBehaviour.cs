/*
 * Runs the chat popup with its two channels, the list of lines, the field and the emoji picker.
 * OnUpdate compares the selected channel with what the list holds and calls RefreshMessages, which
 * appends, replaces or refills the lines; StandAtTheFire then sets the room above them. The shape
 * of a line depends on _newest and _menuOwner, so whoever changes one of these must refresh the
 * lines it concerns. Enter and Leave enclose the stay in a channel, and Leave has to run while
 * _selected still names the old one.
 */
using System.Numerics;

namespace Tarvello;

/// <summary>The chats, one at a time: what was said, and a field to answer in. New lines never move what the player is reading.</summary>
public sealed class FirebaseChatPanelBehaviour : PopableObject
{
    private const float HeadHeight = 88;
    private const float InputHeight = 106;
    private const float Spacing = 14;
    private const float BelowLast = 25;
    private const double SecondsOfArrival = 0.4;
    private const double SecondsBetweenVoices = 1;

    /// <summary>More than fit on any screen.</summary>
    private const int ManyLines = 30;

    internal readonly VirtualList _scroll;
    internal readonly TextField _inputField = new();
    internal readonly SwitchBehaviour _isEmpty = new();
    internal readonly SwitchBehaviour _isAvailable = new();
    internal readonly TabMenu _tabs = new();

    /// <summary>
    /// The position is the number of the tab: 0 for everybody, 1 for the guild. Create and
    /// ShowState rely on this order.
    /// </summary>
    private readonly IChatInterface[] _chats = [GameManager.GlobalChat, GameManager.GuildChat];
    /// <summary>
    /// Stands for a channel that isn't available and is recognised by reference, so it must stay
    /// this one instance and stay empty.
    /// </summary>
    private readonly List<ChatMessageModel> _nothing = [];
    private readonly ChatPlace _place = new();
    private readonly ChatSilence _nobody = new();
    private readonly ChatSilence _closed = new(GuildsButtonBehaviour.OpenCorrectGuildPopup, "CHAT_FIND_GUILD");
    private readonly SceneObject _list;
    private readonly SceneObject _states;
    private readonly SceneObject _sheet = new("Sheet", new Panel(Look.Sheet));
    private readonly SceneObject _picker;
    private readonly Button _emojis;
    private readonly ButtonLoader _send;
    private readonly SceneObject _unread = new GuildChatBadgeBehaviour().Create().At(Anchor.TopRight, -4, 8);
    private int _selected;
    /// <summary>
    /// The very list that the lines came from. Another instance means another channel or a rebuilt
    /// history, even if the contents are alike.
    /// </summary>
    private List<ChatMessageModel>? _shown;
    private bool _wasHeard;
    private ChatMessageModel? _newest;
    private ChatMessageModel? _menuOwner;
    /// <summary>
    /// The owner of a menu that was pressed beside, kept until the finger is lifted.
    /// </summary>
    private ChatMessageModel? _leftMenu;
    /// <summary>
    /// The list's height when the lines were last settled. Zero also asks for all lines to be
    /// measured again.
    /// </summary>
    private float _knownHeight;
    private double _arrival;
    private bool _hasArrived;
    private double _lastVoice;

    private FirebaseChatPanelBehaviour()
    {
        (IsTopBarVisible, HideAll) = (true, true);
        _scroll = new VirtualList
        {
            Cell = () => ChatMessageSlotBehaviour.Create(this), HeightOf = message => ShapeOf((ChatMessageModel)message).Height, Spacing = new Vector2(0, Spacing), FollowsEnd = true,
        };
        _list = Look.List("Lines", _scroll);
        _isEmpty._trueObject = _nobody.Object;
        _isAvailable._trueObject = _closed.Object;
        _states = new SceneObject("States", _isEmpty) { new SceneObject("Closed", _isAvailable) { _closed.Object }.Fill(), _nobody.Object };
        _picker = new EmojisSelector(_inputField).Create();
        _emojis = new Button(OnClickEmojis) { Look = Look.Purple, IsMeantOnce = true };
        _send = new ButtonLoader("CHAT_SEND", ButtonColor.Green, SendMessage) { IsMeantOnce = true };
        // Whoever sends with Enter goes on writing.
        _inputField.Submitted += ValidateAndSend;
    }

    private IChatInterface Chat => _chats[_selected];

    private List<ChatMessageModel> Messages => Chat.IsAvailable() ? Chat.Messages : _nothing;

    public static SceneObject Create()
    {
        var screen = new FirebaseChatPanelBehaviour();
        screen._sheet.Add(screen._picker.Hidden());
        screen._sheet.Add(new SceneObject("Input")
        {
            new SceneObject("Emojis", new Panel(Look.Purple.Normal), screen._emojis)
            {
                new SceneObject("Picture", new Label("<sprite index=0>", Look.Body with { Size = 32, Align = TextAlign.Center })).Fill(0, 0, 0, 5),
            }.Size(70, 72).At(Anchor.Left, 24),
            Look.Field("Message", screen._inputField, "CHAT_HINT").Fill(106, 19, 168, 19),
            new SceneObject("Send", screen._send).Size(132, 72).At(Anchor.Right, -24),
        }.FillBottom(InputHeight));
        var tabs = Look.Tabs("Channels", screen._tabs, (0, "GLOBAL_CHAT", 0), (1, "GUILD_CHAT", 0));
        // The tab is found by the tag it was made with, so both strings must stay the same.
        tabs.Find("GUILD_CHAT")!.Add(screen._unread);
        return Look.Popup("Chat", screen, new SceneObject("Night", new Panel(Look.Night), new RoundInColumn()).Fill(), new SceneObject("Page", new Mask { Corners = Corners.Top(30) }, new HitArea())
        {
            screen._place.Object,
            screen._list,
            screen._states,
            new SceneObject("Head")
            {
                tabs.Fill(16, 0, 82, 0),
                Look.CloseButton(screen).At(Anchor.Right, -16),
            }.FillTop(54, 19),
            screen._sheet,
        }.Fill(0, Look.TopBarHeight, 0, Look.MenuHeight));
    }

    /// <summary>What did not arrive, or was not said to its end, is still in the field.</summary>
    public override void Setup(object? parameter) => RefreshMessages();

    /// <summary>Enter on an empty line is silent; who taps SEND expects something.</summary>
    public void SendMessage()
    {
        // Spaces alone would pass ValidateText by their length, so an empty string is handed over
        // to bring up the alert.
        if (string.IsNullOrWhiteSpace(_inputField.Text))
            ValidateText("");
        else
            ValidateAndSend(_inputField.Text);
    }

    public void OnChatChanged(int index)
    {
        // The selected tab is turned away too, or tapping it again would clear the field and
        // reconnect.
        if (index < 0 || index >= _chats.Length || index == _selected)
            return;
        // Still speaks of the old channel, so that one gets its time of viewing; only then may the
        // index change.
        Leave();
        _selected = index;
        _inputField.Text = "";
        Enter();
    }

    public void OnClickEmojis()
    {
        _picker.SetActive(!_picker.IsActiveSelf);
        Arrange();
    }

    /// <summary>
    /// Both the height that the list reserves and the slot's layout come from here, which keeps
    /// them equal.
    /// </summary>
    internal ChatLineShape ShapeOf(ChatMessageModel message) => ChatLineShape.Of(message, message == _newest, IsMenuOpen(message), _scroll.Box.Width);

    internal bool IsMenuOpen(ChatMessageModel message) => message == _menuOwner;

    /// <summary>It has just come.</summary>
    internal bool IsArriving(ChatMessageModel message) => message == _newest && Time.UnscaledNow - _arrival < SecondsOfArrival;

    /// <param name="message">None closes the menu that is open.</param>
    internal void OpenMenu(ChatMessageModel? message)
    {
        var before = _menuOwner;
        if (before == message)
            return;
        // Changed before the two refreshes, because the shapes of both lines are worked out from
        // it.
        _menuOwner = message;
        RefreshLine(before);
        // RefreshLine gives -1 for null or a line that is gone, and then nothing scrolls.
        // Otherwise the list moves so that the opened menu can be seen.
        if (RefreshLine(message) is >= 0 and var index)
            _scroll.ScrollTo(index);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _tabs.Setup(OnChatChanged, _selected);
        _inputField.CharacterLimit = GameManager.Backend.NetworkConfiguration.MaximumChatCharacters;
        Listen(EventManager.OnUserRefreshed, RefreshChannel);
        Listen(EventManager.ChatMsgsRefreshed, message => RefreshLine(message));
        // In a smaller window small type is larger, and needs more room.
        Listen(Screen.SizeChanged, () => _knownHeight = 0);
        Enter();
    }

    protected override void OnDisable()
    {
        Leave();
        base.OnDisable();
    }

    protected override void OnUpdate()
    {
        // The order matters: on the first pass _shown is null, and the first test ends the
        // condition before its count is read. The last test catches the first answer of a channel
        // that turns out to be empty.
        if (Messages != _shown || _shown.Count != _scroll.Items.Count || (Chat.IsHeard && !_wasHeard))
            RefreshMessages();
        else if ((_hasArrived || _list.Box.Height != _knownHeight) && !_list.Get<ScrollView>()!.IsMoving)
            StandAtTheFire();
        CloseLeftMenu();
    }

    /// <summary>A tap beside the menu closes it, but only when it is over: the lines must not move under the finger.</summary>
    private void CloseLeftMenu()
    {
        if (_menuOwner != null && Input.WasPointerPressed && !IsMenuTouched())
            _leftMenu = _menuOwner;
        if (_leftMenu == null || Input.IsPointerDown)
            return;
        // The tap may itself have opened another menu. If A was open and B is the owner now, B
        // stays.
        if (_leftMenu == _menuOwner)
            OpenMenu(null);
        _leftMenu = null;
    }

    private bool IsMenuTouched() => _scroll.Cells.Values.Any(static line => line.Get<ChatMessageSlotBehaviour>() is { } slot && slot._menu.IsActive && Pointers.IsOver(slot._menu));

    private void Enter()
    {
        Chat.Connect();
        RefreshChannel();
        // The badge is of no use while the guild's own lines are on the screen.
        _unread.SetActive(_selected == 0);
        Arrange();
        RefreshMessages();
        Chat.SetViewTs();
    }

    /// <summary>What came while the player was here is not new to him.</summary>
    private void Leave()
    {
        // The whole game may be closing.
        if (GameMaster.Instance is { IsDestroyed: false })
            Chat.SetViewTs();
        foreach (var chat in _chats)
            chat.Disconnect();
    }

    /// <summary>Asked for its name, the guild's channel looks which guild that is.</summary>
    private void RefreshChannel() => _ = Chat.Name;

    /// <summary>
    /// Chooses between three ways: append to the same list, replace a list that overlaps the old
    /// one, or refill from the end. The last also serves the first showing, a changed channel and a
    /// list that hasn't grown.
    /// </summary>
    private void RefreshMessages()
    {
        var messages = Messages;
        // How many messages the list holds already. With 40 lines and 43 messages in the same
        // instance, Skip(40) leaves the three new ones.
        var known = messages == _shown ? _scroll.Items.Count : 0;
        // A new instance whose first message was in the old one is the same talk with its
        // beginning cut off: A B C D followed by C D E. It must be tested before _shown is
        // overwritten.
        var isCut = _shown != null && messages != _shown && messages.Count > 0 && _shown.Contains(messages[0]);
        (_shown, _wasHeard) = (messages, Chat.IsHeard);
        var before = _newest;
        // Set before the list is touched, since measuring a line asks whether it is the newest.
        _newest = messages.LastOrDefault();
        if (known > 0 && messages.Count > known)
        {
            (_arrival, _hasArrived) = (Time.UnscaledNow, true);
            _scroll.Append(messages.Skip(known));
            // The line that was newest until now has to take its ordinary shape.
            RefreshLine(before);
            // Lines of others make a sound and leave the reader where he is; his own message
            // brings him to the end.
            if (!IsOwn(_newest))
                Speak();
            else if (!_scroll.IsAtEnd)
                _scroll.ScrollTo(messages.Count - 1);
        }
        else if (isCut)
        {
            // Asked before Replace, which may change the answer.
            var wasAtEnd = _scroll.IsAtEnd;
            _scroll.Replace(messages);
            StandAtTheFire();
            if (wasAtEnd)
                _scroll.ScrollTo(messages.Count - 1);
        }
        else
        {
            _scroll.RefillFromEnd(messages);
            StandAtTheFire();
        }

        // Before the first answer nobody knows whether it is quiet.
        ShowState(messages != _nothing, messages.Count == 0 && _wasHeard);
        Arrange();
    }

    private void ShowState(bool isAvailable, bool isEmpty)
    {
        var isGuild = _selected == 1;
        // Only a logged-in player without a guild counts as alone. A guild channel can be
        // unavailable for other reasons, and then he keeps the field and gets no button.
        var isAlone = isGuild && GameManager.Backend is { IsLoggedIn: true, Guilds.IsInGuild: false };
        _isAvailable.SetValue(!isAvailable, false);
        _isEmpty.SetValue(isAvailable && isEmpty, false);
        _closed.Button!.SetActive(isAlone);
        // Nobody would hear him.
        _send.IsEnabled = _emojis.IsInteractable = !isAlone;
        _inputField.SceneObject.SetActive(!isAlone);
        // The emoji button is disabled now and couldn't close the picker any more. RefreshMessages
        // calls Arrange afterwards, which takes back its room.
        if (isAlone)
            _picker.SetActive(false);
        // Whoever isn't alone hears that the chat is not available; for a player without a guild
        // the words depend on NamedServer.
        if (!isAvailable)
            _closed.Say(isAlone ? 5 : 3, !isAlone ? "CHAT_NOT_AVAILABLE" : GameHost.NamedServer == null ? "GUILDS_EMPTY_HOW" : "CHAT_NO_GUILD");
        else if (isEmpty)
            _nobody.Say(isGuild ? 3 : 1, isGuild ? "CHAT_EMPTY_GUILD" : "CHAT_EMPTY");
    }

    /// <summary>A few lines stand at the lower edge, where the next one comes. Those that are there glide up first.</summary>
    private void StandAtTheFire()
    {
        // Remembered first, because new padding shifts the end.
        var isAtEnd = _scroll.IsAtEnd;
        if (_knownHeight == 0)
            _scroll.Replace(_scroll.Items);
        (_knownHeight, _hasArrived) = (_list.Box.Height, false);
        var lines = _scroll.Items;
        var room = 0f;
        // Each line is counted with a gap, and one gap too many is given back. With a height of
        // 600 and three lines of 100: 600 - 342 + 14 - 25 = 247 above them. From 30 lines on
        // nothing is summed, and the least padding of 12 applies.
        if (lines.Count is > 0 and < ManyLines)
            room = _knownHeight - lines.Sum(line => ShapeOf((ChatMessageModel)line).Height + Spacing) + Spacing - BelowLast;
        var padding = new Padding(0, Math.Max(12, room), 0, BelowLast);
        if (padding != _scroll.Padding && lines.Count > 0)
        {
            _scroll.Padding = padding;
            _scroll.RefreshEntry(lines.Count - 1);
        }

        if (isAtEnd)
            _scroll.ScrollTo(lines.Count - 1);
    }

    private void Arrange()
    {
        // The 14 is the gap above the grid. Three rows of emojis make 219 + 14 = 233, and the
        // sheet becomes 339 high.
        var picker = _picker.IsActiveSelf ? EmojisSelector.Height + 14 : 0;
        var sheet = InputHeight + picker;
        _sheet.FillBottom(sheet);
        _picker.FillTop(EmojisSelector.Height, 14, 22, 22);
        _list.Fill(0, HeadHeight, 0, sheet);
        _states.Fill(0, HeadHeight, 0, sheet);
        _place.Arrange(sheet, IsOwn(_newest));
    }

    /// <summary>
    /// Searches from the end and returns the index of the refreshed line, or -1 for null and for
    /// messages that aren't in the list.
    /// </summary>
    private int RefreshLine(ChatMessageModel? message)
    {
        for (var i = _scroll.Items.Count - 1; i >= 0 && message != null; i--)
        {
            if (_scroll.Items[i] != message)
                continue;
            _scroll.RefreshEntry(i);
            return i;
        }

        return -1;
    }

    private static bool IsOwn(ChatMessageModel? message) => message != null && message.UserId == GameManager.Settings.UserId;

    private void Speak()
    {
        // After a sound at 10.0 a line at 10.6 is silent and one at 11.2 is heard. Silent lines
        // don't move the time, so a steady stream still sounds about once a second.
        if (Math.Abs(Time.UnscaledNow - _lastVoice) < SecondsBetweenVoices)
            return;
        _lastVoice = Time.UnscaledNow;
        AudioManagerBehaviour.PlayNpcCloudSwitch();
    }

    /// <summary>
    /// Accepts 1 up to the longest permitted length; too short and too long share one alert, which
    /// names the limit.
    /// </summary>
    private static bool ValidateText(string text)
    {
        var longest = GameManager.Backend.NetworkConfiguration.MaximumChatCharacters;
        if (text.Length > 0 && text.Length <= longest)
            return true;
        AlertManager.Show("ALERT_MESSAGE_CANNOT_BE_EMPTY", longest);
        return false;
    }

    private void ValidateAndSend(string text)
    {
        if (string.IsNullOrWhiteSpace(text) || !ValidateText(text))
            return;
        // Held for the callbacks, which may run after the player has changed the channel.
        var chat = Chat;
        // The first callback empties the field if this text is still in it; the second puts the
        // text back if the field is empty.
        chat.Send(text, () => Exchange(text, ""), () => Exchange("", text));
        // It stands above the field now. What must wait a moment stays in it.
        if (chat.Messages is [.., { IsOnItsWay: true } said] && said.Msg == text)
            _inputField.Text = "";

        // Nothing that he has written meanwhile is touched.
        void Exchange(string present, string next)
        {
            if (chat == Chat && _inputField.Text == present)
                _inputField.Text = next;
        }
    }
}
