namespace Tarvello;

/// <summary>Keeps one soul stone off the screen, for all who show one. It rests while nobody does.</summary>
public sealed class SoulOfTheGodRendererBehaviour : Component
{
    private readonly OffscreenView _camera = new();
    private readonly SceneObject _stone = SoulStoneBehaviour.Create();

    public static SoulOfTheGodRendererBehaviour? Instance { get => field is { IsDestroyed: false } ? field : null; private set; }

    internal OffscreenView View => _camera;

    public static SceneObject Create()
    {
        var renderer = new SoulOfTheGodRendererBehaviour();
        return new SceneObject("Soul Renderer", renderer, renderer._camera) { renderer._stone.At(Anchor.Center).Hidden() }.Size(SoulStoneBehaviour.Width, SoulStoneBehaviour.Height);
    }

    public void SetupStoneVisual(SafeUser? user)
    {
        _stone.SetActive(_camera.Users > 0);
        _stone.Get<SoulStoneBehaviour>()!.Setup(user);
    }

    internal void Heat(float heat) => _stone.Get<SoulStoneBehaviour>()!.Heat = heat;

    protected override void OnCreate()
    {
        if (Instance != null)
        {
            SceneObject.Destroy();
            return;
        }

        Instance = this;
        _camera.UsersChanged += users => _stone.SetActive(users > 0);
    }
}

/// <summary>Shows a player's soul stone where it stands.</summary>
public sealed class SoulOfTheGodBehaviour : Component
{
    private readonly ViewPicture _picture = new() { CatchesPointer = false };
    private SafeUser? _user;

    /// <param name="size">Height of the stone itself; its lights reach further.</param>
    internal SceneObject Create(float size)
    {
        var scale = size / SoulStoneBehaviour.StoneHeight;
        return new SceneObject("Soul", _picture, this).Size(SoulStoneBehaviour.Width * scale, SoulStoneBehaviour.Height * scale);
    }

    /// <param name="user">None is the player himself.</param>
    public void Setup(SafeUser? user)
    {
        _user = user;
        _picture.View = SoulOfTheGodRendererBehaviour.Instance?.View;
        SoulOfTheGodRendererBehaviour.Instance?.SetupStoneVisual(user);
    }

    protected override void OnEnable()
    {
        // Another stone may have been looked at meanwhile.
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, () => Setup(_user));
        Setup(_user);
    }
}
