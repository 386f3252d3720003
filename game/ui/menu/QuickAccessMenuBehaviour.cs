using System.Numerics;
using OrrisKit.Tweens;
using Tarvello.Project.Scripts.UI;

namespace Tarvello;

/// <summary>The string of lanterns that hangs from the top bar: one for each shortcut that the player has switched on.</summary>
public sealed class QuickAccessMenuBehaviour : Component
{
    private const float Top = 108;

    /// <summary>One lantern is large. More are smaller, and from the third on they have strings of their own, three on each.</summary>
    private const float ShortScale = 54 / Lantern.Width;
    private const float ShortDistance = 60;
    private const float Air = 8;
    private const int MostOnString = 2;
    private const int OnOwnString = 3;
    private const float ToOwnStrings = 90;

    private const float SecondsToSlide = 0.4f;
    private const float SwaySeconds = 4;
    private const float Sway = 3;

    private static QuickAccessMenuBehaviour? _instance;

    private readonly CanvasGroup _group = new();
    private readonly BtnConfig[] _buttons;
    private Pace _pace = new(20);
    private float _scale = 1;
    private Tween? _slide;

    public QuickAccessMenuBehaviour() => _buttons =
    [
        new(QuickAccessButton.Chat, "chat", PopAbleType.FirebaseChat, static () =>
            BottomMenuBehaviour.RequireLogin(static () => Screens.Open(PopAbleType.FirebaseChat))),
        new(QuickAccessButton.Inventory, "inventory", PopAbleType.Inventory, static () =>
            Screens.Open(PopAbleType.Character, CharacterPopupBehaviour.Tab.Inventory)),
        new(QuickAccessButton.Trophies, "trophies", PopAbleType.Trophies, static () =>
            Screens.Open(PopAbleType.Character, CharacterPopupBehaviour.Tab.Trophies)),
        new(QuickAccessButton.Guild, "guild", PopAbleType.GuildPopup, static () => BottomMenuBehaviour.RequireLogin(GuildsButtonBehaviour.OpenGuildOrAll)),
        new(QuickAccessButton.Events, "events", PopAbleType.EventCalendar, static () =>
            BottomMenuBehaviour.RequireLogin(static () => Screens.Open(PopAbleType.EventCalendar))),
        new(QuickAccessButton.Achievements, "achievements", PopAbleType.Achievements, static () =>
            Screens.Open(PopAbleType.Character, CharacterPopupBehaviour.Tab.Achievements)),
        new(QuickAccessButton.Species, "species", PopAbleType.Species, static () => Screens.Open(PopAbleType.Species)),
        new(QuickAccessButton.Skills, "skills", PopAbleType.Skills, static () => Screens.Open(PopAbleType.Character, CharacterPopupBehaviour.Tab.Skills)),
    ];

    /// <summary>The numbers are kept in the player's settings.</summary>
    public enum QuickAccessButton
    {
        Chat = 0,
        Inventory = 1,
        Trophies = 2,
        Guild = 3,
        Events = 4,
        Achievements = 5,
        Species = 6,
        Skills = 7,
    }

    /// <summary>Where the lanterns leave the string at the right to others, from the upper edge of the interface.</summary>
    internal static float EndOnString => !GameManager.IsPlaying ? Top : GameManager.Settings.QuickAccessMenu.Count switch
    {
        0 or > MostOnString => Top + Air,
        1 => Top + Lantern.StringHeight + Lantern.Width + Air,
        var count => Top + (count * ShortDistance) + (Lantern.StringHeight * ShortScale) + Air,
    };

    /// <summary>Lower end of the last lantern.</summary>
    internal static float End => HasOwnStrings ? Top + (OnOwnString * ShortDistance) + Air : EndOnString;

    /// <summary>There are so many that they take the place of the sky in a narrow window.</summary>
    internal static bool HasOwnStrings => GameManager.IsPlaying && GameManager.Settings.QuickAccessMenu.Count > MostOnString;
    /// <summary>The shortcut to all that the player owns, if he has one in sight.</summary>
    internal static Box? InventoryLantern => _instance is { IsRunning: true, _group.Alpha: > 0 } menu
        ? Array.Find(menu._buttons, static button => button is { Type: QuickAccessButton.Inventory, IsEnabled: true })?.Lantern.Box
        : null;

    public static SceneObject Create()
    {
        var menu = new QuickAccessMenuBehaviour();
        var made = new SceneObject("Shortcuts", new Canvas(), menu._group, menu);
        foreach (var button in menu._buttons)
            made.Add(button.Lantern.Create(button.Type.ToString()).Hidden());
        return made.Size(Lantern.Width, 0).At(Anchor.TopRight, (Lantern.Width / 2) - MarksColumn.FromEdge, -Top);
    }

    public void RefreshMenu()
    {
        var enabled = _buttons.Where(static button => button.IsEnabled).ToArray();
        foreach (var button in _buttons.Except(enabled))
            button.Lantern.SceneObject.SetActive(false);
        foreach (var (number, button) in enabled.Index())
        {
            var lantern = button.Lantern;
            var isOnOwnString = enabled.Length > MostOnString;
            lantern.To = isOnOwnString
                ? new Vector2(-ToOwnStrings - (number / OnOwnString * ShortDistance), -(number % OnOwnString) * ShortDistance)
                : new Vector2(0, -number * ShortDistance);
            // A new one slides down the string, and the others make room.
            lantern.From = lantern.SceneObject.IsActiveSelf ? lantern.Place : lantern.To with { Y = 0 };
            lantern.SceneObject.SetActive(true);
            lantern.IsLast = isOnOwnString && (number % OnOwnString == OnOwnString - 1 || number == enabled.Length - 1);
        }

        _scale = enabled.Length > 1 ? ShortScale : 1;

        _slide?.StopAndDestroy();
        _slide = new TweenFloat(share =>
        {
            foreach (var button in _buttons)
                button.Lantern.Place = button.Lantern.From + ((button.Lantern.To - button.Lantern.From) * share);
        }, 0, 1) { Creator = this, Time = SecondsToSlide, AnimationCurve = Curves.EaseOut, UnscaledTime = true };
        _slide.Play();
    }

    protected override void OnCreate() => _instance = this;

    protected override void OnEnable()
    {
        Listen(EventManager.OnQuickMenuStateChanged, RefreshMenu);
        Listen(EventManager.OnGameStarted, RefreshMenu);
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, OnPopupsStateChanged);
        Listen(GameMaster.Events.OnGameSceneChanged, _ => OnPopupsStateChanged());
        Listen(EventManager.OnBigBangStarted, () => this.Fade(_group, false));
        Listen(EventManager.OnBigBangDone, OnPopupsStateChanged);
        OnPopupsStateChanged();
        if (GameManager.IsPlaying)
            RefreshMenu();
    }

    protected override void OnUpdate()
    {
        if (_group.Alpha == 0 || !_pace.IsDue())
            return;
        var show = Arrival.Age;
        // At the very beginning the string unrolls from behind the top bar, and what hangs on it swings once.
        var rolledUp = show < 0 ? 0 : 1 - Curves.EaseOut(Math.Min(1, show / 0.5f));
        var turn = show is > 0.4f and < 3 ? 9 * MathF.Exp(-3 * (show - 0.4f)) * MathF.Sin(9 * (show - 0.4f)) : 0;
        foreach (var button in _buttons)
        {
            var lantern = button.Lantern;
            var below = -lantern.Place.Y / ShortDistance;
            // Each a little later than the one above it.
            var swing = GameMaster.Settings.IsLowBatteryUsageEnabled ? 0 : MathF.Sin((float)(Time.UnscaledNow / SwaySeconds % 1 * Math.Tau) - (below * 0.5f));
            lantern.Hang(lantern.Place + new Vector2(swing * Sway * (0.4f + (below * 0.3f)), rolledUp * 210), turn, _scale);
        }
    }

    /// <summary>It belongs to the world: a screen that takes the world's place takes the lanterns', too.</summary>
    private void OnPopupsStateChanged() => this.Fade(_group,
        GameMaster.SceneManager.GetCurrentGameScene() == null && GameMaster.PopupManager.GetCurrentPopup<PopableObject>() is null or MinimizablePopup or { TakesPlaceOfWorld: false });

    private sealed record BtnConfig(QuickAccessButton Type, string Picture, PopAbleType Badges, Action Open)
    {
        public Lantern Lantern { get; } = new(Picture, Badges, Open);

        public bool IsEnabled => GameManager.Settings.QuickAccessMenu.Contains((int)Type);
    }
}
