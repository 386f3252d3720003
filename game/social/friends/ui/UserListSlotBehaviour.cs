/*
 * Shows one user as a label on the gift's ribbon, with activity light, level and a button to give.
 * Cells are reused: ScrollCellIndex puts in new data and Setup rewrites everything that depends on
 * it. From then on OnUpdate asks for the cooldown through ShowCooldown, which is also how a gift
 * is noticed: when a wait begins, FlyToFace sends a parcel to the face. A row without a Config is
 * the list's head and shows no user.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>One who could get the gift, on a label at its ribbon. The list's first row is the gift itself.</summary>
public sealed class UserListSlotBehaviour : Component, IListCell
{
    internal const float Height = 110;

    /// <summary>
    /// With a row height of 110 this leaves 8 between two labels.
    /// </summary>
    private const float LabelHeight = 102;
    /// <summary>
    /// In degrees, to either side.
    /// </summary>
    private const float MostTilt = 0.6f;

    private static readonly SKColor Pen = SKColor.Parse("#2C1650");
    private static readonly TextStyle Facts = Look.Small with { Color = SKColor.Parse("#7C4A5E") };
    private static readonly SoundSource Sound = new("gift");

    internal readonly AvatarBehaviour _avatarBehaviour = new() { _isUsedAsOtherPlayerAvatar = true };
    internal readonly Label _name = new("", GuildPieces.Name with { Size = 27, Color = Pen });
    internal readonly Label _level = new("", Facts) { FitsWidth = true };
    internal readonly Label _lastActive = new("", Facts) { FitsWidth = true };
    /// <summary>
    /// Both lights have the same place. The green one comes after the yellow one in the label, so
    /// it covers it when both are on.
    /// </summary>
    internal readonly SceneObject _loggedInGreenLight = Light(SKColor.Parse("#2FBF71"));
    internal readonly SceneObject _loggedInYellowLight = Light(SKColor.Parse("#F5A92E"));
    internal readonly ButtonLoader chooseButton;
    internal readonly SceneObject _cooldownGo;
    internal readonly Label _cooldownTimer = new("", Look.Heading with { Size = 21, Align = TextAlign.Center, Color = Pen, Wraps = false });

    private readonly SceneObject _row;
    private readonly SceneObject _label;
    private readonly SceneObject _parcel = Look.Icon("gift", 46, "Parcel").At(Anchor.TopLeft, GiftRibbon.X - 23, 0).Hidden();
    /// <summary>
    /// The wait last shown, or -1 when nothing has been shown for the present data. Real waits are
    /// never below 0, so -1 forces the next ShowCooldown to refresh.
    /// </summary>
    private double _lastCooldown = -1;
    private Config? _config;

    public UserListSlotBehaviour()
    {
        chooseButton = new ButtonLoader("GIVE_TO", ButtonColor.Green, OnClickChoose);
        _cooldownGo = new SceneObject("Cooldown", new Panel(new PanelStyle { Fill = SKColor.Parse("#E9CFA0"), Corners = 18 }))
        {
            Look.Icon("clock", 24).At(Anchor.Left, 16), new SceneObject("Time", _cooldownTimer).Fill(42, 2, 8, 2),
        }.Fill().Hidden();
        var face = _avatarBehaviour.Create("Face", 76, OpenProfile, hasLevel: false).At(Anchor.Left, 68, 2);
        _label = new SceneObject("Label", new Drawing(GiftRibbon.DrawLabel) { CatchesPointer = false })
        {
            face,
            _loggedInYellowLight, _loggedInGreenLight,
            new SceneObject("Name", _name).FillTop(36, 14, 162, 186),
            new SceneObject("Facts", new Row { Spacing = 5 })
            {
                new SceneObject("Level", _level).Size(0, 24),
                Look.Text("·", Facts with { Align = TextAlign.Center }, "Dot").Size(6, 24),
                new SceneObject("Active", _lastActive).Size(0, 24),
            }.FillTop(24, 52, 162, 0),
            new SceneObject("Give", chooseButton) { _cooldownGo }.Size(160, 60).At(Anchor.Right, -18, 2),
        }.FillTop(LabelHeight);
        // The order makes the ribbon seem to pass through the label: one piece covers its upper
        // half, the other goes on behind it from the middle, at 51. The front piece is 53 long, so
        // the two overlap by 2 and no seam shows.
        _row = new SceneObject("Row")
        {
            Ribbon("Ribbon Behind").FillLeft(18, GiftRibbon.X - 9, LabelHeight / 2, 0),
            _label,
            Ribbon("Ribbon Before").Size(18, (LabelHeight / 2) + 2).At(Anchor.TopLeft, GiftRibbon.X - 9, 0),
            _parcel,
        };
    }

    public static SceneObject Create()
    {
        var slot = new UserListSlotBehaviour();
        return HeadPlace.Around(slot._row, slot, hasGround: false);
    }

    public void ScrollCellIndex(int index, object data)
    {
        // The head's data isn't a Config, so it becomes null here and Setup clears whatever an
        // earlier user left in the cell.
        _config = data as Config;
        Setup();
    }

    public void Setup()
    {
        var user = _config?.User;
        SceneObject.Name = user?.NickName ?? "Head";
        _avatarBehaviour.Setup(user);
        _name.Text = user?.NickName ?? "";
        _level.Text = user == null ? "" : GameManager.Language.Get("LEADERBOARDS_LEVEL", user.GetCurrentLevel());
        _lastActive.Text = user == null ? "" : GameManager.Language.Get("LAST_ACTIVE", StringFormat.TimeTillNowShort(user.LastActive));
        // Without a user the last activity counts as 0, which makes the absence as long as the
        // whole timestamp and keeps both lights off.
        var away = Timer.ServerTimestamp() - (user?.LastActive ?? 0);
        _loggedInGreenLight.SetActive(away < FriendsListSlotBehaviour.SecondsOfGreen);
        _loggedInYellowLight.SetActive(away < FriendsListSlotBehaviour.SecondsOfYellow);
        chooseButton.SceneObject.SetActive(user != null);
        // The tilt comes from the id, so a user keeps it however often the cell is refilled. For
        // the id "ab" the letters add up to 195, whose sine is about 0.22, which gives 0.13
        // degrees.
        _label.Box.Rotation = MostTilt * MathF.Sin(user?.UserId.Sum(static letter => letter) ?? 0);
        // Forgets the previous user's wait. Otherwise a cell that goes from a user without a wait
        // to one with the same value would skip its refresh.
        _lastCooldown = -1;
        ShowCooldown(isSent: false);
    }

    /// <summary>
    /// Only reports the choice. The button and the timer change when GetCooldown returns a new
    /// value.
    /// </summary>
    public void OnClickChoose() => _config?.OnClick();

    protected override void OnUpdate()
    {
        if (_config != null)
            ShowCooldown(isSent: true);
    }

    private static SceneObject Ribbon(string name) => new(name, new Drawing(GiftRibbon.DrawStraight) { CatchesPointer = false });

    private static SceneObject Light(SKColor color) =>
        new SceneObject("Light", new Panel(new PanelStyle { Fill = color, Corners = 13, Border = Look.Ink, BorderWidth = 3 }) { CatchesPointer = false })
            .Size(26, 26).At(Anchor.TopLeft, 122, -64).Hidden();

    private void OpenProfile()
    {
        if (_config?.User is { } user)
            Screens.Open(PopAbleType.Statistics, user);
    }

    /// <param name="isSent">A wait that begins while one looks means that the gift is on its way.</param>
    private void ShowCooldown(bool isSent)
    {
        // Negative waits count as 0, so one that has run out opens the button again.
        var cooldown = _config == null ? 0 : Math.Max(0, _config.GetCooldown(_config.User));
        if (cooldown == _lastCooldown)
            return;
        // Only a step from 0 to a wait starts the parcel. Going from 0 to 30 sends it, from 30 to
        // 29 doesn't, and neither does a wait that was already there when the cell was filled.
        if (isSent && _lastCooldown == 0)
            FlyToFace();
        _lastCooldown = cooldown;
        _cooldownGo.SetActive(cooldown > 0);
        chooseButton.IsEnabled = cooldown == 0;
        _cooldownTimer.Text = StringFormat.Stoper(cooldown, false);
    }

    /// <summary>Down the ribbon and over to the face.</summary>
    private void FlyToFace()
    {
        _parcel.SetActive(true);
        Sound.Play();
        // The end puts the middle of the 46 wide parcel on that of the face: 83 + 23 = 106 = 68 +
        // 76 / 2.
        var (from, to) = (new Vector2(GiftRibbon.X - 23, 40), new Vector2(83, -28));
        new TweenFloat(at =>
        {
            _parcel.Box.Position = Vector2.Lerp(from, to, at);
            // Shrinks slowly at first and ends at half size: 0.875 at the midpoint, 0.5 at the
            // face.
            _parcel.Box.Scale = new Vector2(1 - (0.5f * at * at));
        }, 0, 1) { Creator = this, Time = 0.5f, UnscaledTime = true, AnimationCurve = Curves.EaseOut, OnFinished = () => _parcel.SetActive(false) }.Play();
    }

    /// <param name="GetCooldown">Seconds until he can get the next one.</param>
    public sealed record Config(SafeUser User, Action OnClick, Func<SafeUser, int> GetCooldown);
}
