using System.Numerics;
using OrrisKit.Tweens;
using Tarvello.Project.Scripts.UI;

namespace Tarvello;

/// <summary>The string of lanterns that hangs from the top bar: one for each shortcut that the player has switched on.</summary>
public sealed class QuickAccessMenuBehaviour : Component
{
    /// <summary>From one lantern to the next.</summary>
    public const float Distance = 94;

    /// <summary>With a drawer open, all eight have to stay above its edge.</summary>
    private const float ShortDistance = 60;

    private const float ShortScale = 54 / 74f;
    private const float SecondsToSlide = 0.4f;
    private const float SwaySeconds = 4;
    private const float Sway = 3;

    /// <summary>Slow things don't need every frame.</summary>
    private const double SecondsBetweenMoves = 1 / 20.0;

    private static QuickAccessMenuBehaviour? _instance;

    private readonly CanvasGroup _group = new();
    private readonly BtnConfig[] _buttons;
    private float _shortness;
    private double _lastMove;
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
        return made.Size(Lantern.Width, 0).At(Anchor.TopRight, -22, -Look.TopBarHeight + 8);
    }

    public void RefreshMenu()
    {
        var place = 0;
        foreach (var button in _buttons)
        {
            var lantern = button.Lantern;
            var isNew = button.IsEnabled && !lantern.SceneObject.IsActiveSelf;
            lantern.SceneObject.SetActive(button.IsEnabled);
            if (!button.IsEnabled)
                continue;
            // A new one slides down the string, and the others make room.
            lantern.From = isNew ? 0 : lantern.Place;
            lantern.To = place++;
        }

        foreach (var button in _buttons)
            button.Lantern.IsLast = button.IsEnabled && button.Lantern.To == place - 1;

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
        if (Math.Abs(Time.UnscaledNow - _lastMove) < SecondsBetweenMoves)
            return;
        var step = (float)Math.Min(1, (Time.UnscaledNow - _lastMove) / 0.25);
        _lastMove = Time.UnscaledNow;
        var isShort = GameMaster.PopupManager.GetCurrentPopup<MinimizablePopup>() != null || BottomMenuBehaviour.IsMenuMoreOpen;
        _shortness = Math.Clamp(_shortness + (isShort ? step : -step), 0, 1);
        var distance = Distance + ((ShortDistance - Distance) * _shortness);
        var scale = 1 + ((ShortScale - 1) * _shortness);
        foreach (var button in _buttons)
        {
            var lantern = button.Lantern;
            // Each a little later than the one above it.
            var swing = GameMaster.Settings.IsLowBatteryUsageEnabled ? 0 : MathF.Sin((float)((Time.UnscaledNow / SwaySeconds * Math.Tau) - (lantern.Place * 0.5)));
            lantern.Hang(new Vector2(swing * Sway * (0.5f + (lantern.Place * 0.35f)), -lantern.Place * distance), swing * Sway, scale);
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
