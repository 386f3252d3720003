/*
 * Draws one guild skill as a fruit or blossom and lets a leader raise its level. CreateFruit
 * builds the scene and has to run before Setup, because Setup goes through Draw to SetSize, which
 * needs _body. Draw takes the level from SkillInfo and picks picture, label and size by it.
 * OnClickUpgrade asks for confirmation, sends the request and, when it succeeds, draws the fruit
 * again with a short swell. A flag shared by the fruits of a game holds back a second request
 * while one is under way.
 */
using System.Globalization;
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>One skill of a guild: a fruit that grows with its level. Without one it is still a blossom.</summary>
public sealed class GuildSkillBehaviour : Component
{
    private const float Smallest = 112;
    private const float Largest = 184;
    /// <summary>
    /// Level 1 measures 128 and each further level adds 18: level 4 has 182, and level 5 would have
    /// 200 but stops at Largest. Level 0 takes Smallest.
    /// </summary>
    private const float OfLevelOne = 128;
    private const float OfEachLevel = 18;

    /// <summary>
    /// A type without an entry here leaves _config null, so that neither picture nor upgrade button
    /// is shown.
    /// </summary>
    internal static readonly GuildSkillSetup[] _skillSetups =
    [
        new(GuildSkillType.MoreMembers, "hut"), new(GuildSkillType.EnergyIncome, "jules"), new(GuildSkillType.PowderIncome, "watts"),
        new(GuildSkillType.DonateModifier, "heart ribbon"), new(GuildSkillType.DonateCooldownModifier, "hourglass"), new(GuildSkillType.GiftsCooldownModifier, "gift"),
    ];

    /// <summary>
    /// Indexed by the number of the skill type, so a new type needs its colour at the matching
    /// place, or LightOf throws.
    /// </summary>
    private static readonly SKColor[] Shines = [.. new[] { "#FFFFFF", "#FF9A4A", "#FFC83A", "#F08AF0", "#FF6A80", "#5AB8FF", "#A89CFF" }.Select(SKColor.Parse)];
    private static readonly SoundSource Grows = new("level up");
    private static readonly PanelStyle Heart = new() { Fill = SKColor.Parse("#FFF0F6") };
    private static readonly PanelStyle Number = Look.GreenBadge with { Corners = 22, Border = Look.Ink, BorderWidth = 3 };

    /// <summary>Of all skills in the game: one point is spent at a time.</summary>
    private static readonly PerGame<bool> IsWaitingForRequest = new();

    internal readonly Label _levelLabel = new("", Look.BadgeText) { FitsWidth = true };
    internal readonly Picture _image = new() { CatchesPointer = false };
    internal readonly ButtonLoader _upgradeSkillButton;

    private readonly Picture _fruit = new() { CatchesPointer = false };
    private readonly SceneObject _levelParent;
    private readonly SceneObject _grow;
    /// <summary>
    /// Null until CreateFruit; OnUpdate and Swell check for that, SetSize doesn't.
    /// </summary>
    private SceneObject? _body;
    private readonly SceneObject _heart = new("Heart", new Panel(Heart) { CatchesPointer = false });
    /// <summary>
    /// As given to CreateFruit: 0 lets the level decide the size, anything above fixes it.
    /// </summary>
    private float _size;
    private GuildSkillSetup? _config;
    private List<GuildSkillInfo>? _skills;
    private GuildSkillInfo? _skillInfo;
    private bool _isInLeaderMode;
    private bool _isImageOnly;
    private readonly SceneObject _glow;
    private Liveliness _sway = new(12);

    public GuildSkillBehaviour()
    {
        _upgradeSkillButton = new ButtonLoader("GUILD_SKILL_GROW", ButtonColor.Green, OnClickUpgrade);
        // Reads _config when it paints, so the glow takes the colour of whichever type was set up
        // last.
        _glow = new SceneObject("Glow",
            new Drawing((painter, bounds) => painter.Spark(bounds, LightOf(_config?.Type ?? 0).WithAlpha(0x90))) { CatchesPointer = false },
            new LampMotion(LampLife.Breathes));
        _grow = new SceneObject("Grow", _upgradeSkillButton).Size(140, 52);
        _levelParent = new SceneObject("Level", new Panel(Look.GreenBadge with { Corners = 13 }) { CatchesPointer = false },
            new Row { FitsContent = true, Padding = new Padding(9, 0), CrossAlign = Align.Stretch })
        {
            new SceneObject("Number", _levelLabel),
        };
    }

    /// <summary>
    /// Looked up on first use and kept. A skill that isn't found is not remembered, so it is
    /// searched for again at the next call. Without a given list, the viewer's own guild supplies
    /// the skills.
    /// </summary>
    public GuildSkillInfo? SkillInfo => _skillInfo ??= _config == null
        ? null
        : (_skills ?? GameManager.Backend.Guilds.MyGuild?.GuildSkills)?.Find(skill => skill.Type == _config.Type);

    /// <summary>Of the light that a ripe fruit sheds.</summary>
    internal static SKColor LightOf(GuildSkillType type) => Shines[(int)type];

    /// <summary>
    /// A skill missing from the list counts as level 0, and so as a blossom.
    /// </summary>
    private int Level => SkillInfo?.CurrentLevel ?? 0;

    /// <summary>
    /// A fruit shown only as an image looks ripe even when the guild has no level in it.
    /// </summary>
    private bool IsBlossom => Level == 0 && !_isImageOnly;

    public void Setup(GuildSkillType type, List<GuildSkillInfo>? skills, bool isLeaderMode) => Setup(type, skills, isLeaderMode, isImageOnly: false);

    public void SetupImageOnly(GuildSkillType type) => Setup(type, null, false, isImageOnly: true);

    public void OnClickSkill()
    {
        // An image-only fruit ignores taps, so the one in the description popup can't open that
        // popup again.
        if (_isImageOnly || _config == null)
            return;
        AudioManagerBehaviour.PlayButtonClick();
        Screens.Open(PopAbleType.GuildSkillDescription, new GuildSkillDescriptionPopup.Config(_config.Type));
    }

    public void OnClickUpgrade()
    {
        // Keeps the config of this moment for the callbacks below; the request then goes to the
        // skill that was asked about, even if Setup has since given this fruit another.
        if (_config is not { } config)
        {
            Log.Error("_config is null but someone was able to click upgrade button:");
            return;
        }

        if (!_isInLeaderMode || IsWaitingForRequest.Value)
            return;
        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isYes =>
        {
            // Asked a second time, because another upgrade may have begun while the question stood
            // open.
            if (!isYes || IsWaitingForRequest.Value)
                return;
            IsWaitingForRequest.Value = true;
            GameManager.Backend.Guilds.UpgradeSkill(config.Type, isDone =>
            {
                // Released before anything else, on failure too and when this fruit is gone;
                // otherwise no other fruit could be upgraded after that.
                IsWaitingForRequest.Value = false;
                if (!isDone || IsDestroyed)
                    return;
                // Drops the kept info so that Draw looks the level up afresh.
                _skillInfo = null;
                Draw();
                SetupUpgradeButton();
                Swell();
            });
        }, "CONFIRM_GUILD_SKILL_CHOICE", GuildSkillInfo.GetDescription(config.Type)) { CreateView = FireView.Create });
    }

    /// <summary>
    /// An assigned skill changes whether points are left to spend, so the button is checked again;
    /// the fruit itself isn't redrawn here.
    /// </summary>
    protected override void OnEnable() => Listen(EventManager.OnGuildSkillAssigned, SetupUpgradeButton);

    /// <summary>Fruits sway a little, each in its own time.</summary>
    protected override void OnUpdate()
    {
        if (_body == null || !_sway.IsDue(out var strength))
            return;
        // One swing takes 4, 5 or 6 seconds by type: type number 4 gives 4 + 1 = 5.
        var seconds = 4 + ((int)(_config?.Type ?? 0) % 3);
        // Taking the fraction first keeps the angle within one turn, however long the game has
        // been running.
        _body.Box.Rotation = 2 * strength * MathF.Sin((float)(Time.UnscaledNow / seconds % 1 * Math.Tau));
    }

    /// <param name="size">Of all levels alike; 0 grows with them.</param>
    /// <param name="hasButton">The one that is only looked at has none.</param>
    internal SceneObject CreateFruit(string name, float size = 0, bool hasButton = true)
    {
        _size = size;
        _body = new SceneObject("Fruit", new HitArea(), new Button(OnClickSkill))
        {
            new SceneObject("Peel", _fruit).Fill(),
            _heart,
            new SceneObject("Picture", _image),
            _levelParent,
        };
        var fruit = new SceneObject(name, this) { _glow, _body };
        // Without a button _grow simply stays out of the scene; code that sizes or switches it
        // still works.
        if (hasButton)
            fruit.Add(_grow);
        // The outer object is just a small point to hang the fruit by; the body is centred on it
        // and reaches far beyond.
        return fruit.Size(10, 10);
    }

    /// <summary>Sizes the fruit; its stem's end stays where it hangs.</summary>
    internal void SetSize(float size)
    {
        // Small fruits get a smaller badge. The blossom's own 112 isn't below the limit and still
        // counts as large.
        var number = size < Smallest ? 32f : 42;
        _levelLabel.Style = Look.BadgeText with { Size = number * 0.55f };
        _levelParent.Get<Row>()!.Padding = new Padding(number / 3, 0);
        _levelParent.Get<Panel>()!.Style = Number with { Corners = number / 2 };
        _levelParent.Size(0, number).At(Anchor.BottomRight, -size * 0.02f, size * 0.02f);
        _body!.Size(size, size * 1.09f).At(Anchor.Center).PivotAt(0.5f, 0.46f);
        // The picture sits in the middle of a blossom, but a little higher on a fruit.
        _image.SceneObject.Size(size * 0.46f, size * 0.46f).At(Anchor.Center, 0, IsBlossom ? 0 : -size * 0.085f);
        _heart.Size(size / 2, size / 2).At(Anchor.Center).Get<Panel>()!.Style = Heart with { Corners = size / 4 };
        _glow.Size(size * 1.9f, size * 1.9f).At(Anchor.Center, 0, -size * 0.08f);
        // Sits above the fruit, 44 beyond half its size: at size 184 it is 136 up from the centre.
        _grow.At(Anchor.Center, 0, -(size * 0.5f) - 44);
    }

    private void Setup(GuildSkillType type, List<GuildSkillInfo>? skills, bool isLeaderMode, bool isImageOnly)
    {
        // Set before Draw, which decides by it between fruit and blossom and whether the level is
        // shown.
        _isImageOnly = isImageOnly;
        _config = Array.Find(_skillSetups, setup => setup.Type == type);
        (_skills, _isInLeaderMode, _skillInfo) = (skills, isLeaderMode, null);
        Draw();
        SetupUpgradeButton();
    }

    private void Draw()
    {
        _levelParent.SetActive(Level > 0 && !_isImageOnly);
        _levelLabel.Text = Level.ToString(CultureInfo.InvariantCulture);
        _image.SceneObject.SetActive(_config != null);
        // Leaves before sizing, so with an unknown type the fruit keeps the size it had.
        if (_config == null)
            return;
        _image.Id = _config.Image;
        _fruit.Id = IsBlossom ? "cherry blossom" : $"things/guilds/fruit-{(int)_config.Type}";
        _heart.SetActive(IsBlossom);
        // Glows only when ripe and growing with its level; a fruit of fixed size goes without.
        _glow.SetActive(!IsBlossom && _size == 0);
        SetSize(_size > 0 ? _size : Level == 0 ? Smallest : Math.Min(Largest, OfLevelOne + (OfEachLevel * (Level - 1))));
    }

    private void SetupUpgradeButton()
    {
        var guilds = GameManager.Backend.Guilds;
        // The mode alone isn't enough: the viewer must lead the guild, and the guild must be able
        // to upgrade. Having no guild fails the pattern and hides the button.
        _grow.SetActive(_isInLeaderMode && _config != null && guilds is { IsLeader: true, MyGuild.IsAbleToUpgradeGuildSkill: true });
    }

    private void Swell()
    {
        if (!IsRunning || _body == null)
            return;
        Grows.Play();
        // Half a sine wave: scale 1 at the start, 1.15 halfway and 1 again at the end, so nothing
        // has to be reset.
        new TweenFloat(at => _body.Box.Scale = new Vector2(1 + (0.15f * MathF.Sin(at * MathF.PI))), 0, 1) { Creator = this, Time = 0.4f, UnscaledTime = true }.Play();
    }
}

/// <param name="Image">Picture id.</param>
public sealed record GuildSkillSetup(GuildSkillType Type, string Image);
