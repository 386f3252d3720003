using System.Numerics;
using OrrisKit.Tweens;
using Tarvello.Contract;

namespace Tarvello;

/// <summary>One cell: a slab of ground, and what stands on it. Ground gives way with the blow itself; a stone loses what the answer names.</summary>
public sealed class FieldSlotBehaviour : Component
{
    private const float FootY = -34;
    private const float SecondsOfShaking = 0.24f;

    private readonly PaintedThing _ground = new() { CatchesPointer = false };
    private readonly PaintedThing _object = new() { CatchesPointer = false };
    private readonly Button _button;
    private readonly SceneObject _standing;
    private MineConfig _look = new();
    private Tween? _shaking;

    /// <summary>Blows that have fallen and were not answered yet.</summary>
    private int _blows;

    internal FieldSlotBehaviour(Action<FieldSlotBehaviour> onTap)
    {
        _button = new Button(() => onTap(this)) { PressedScale = 1 };
        _standing = new SceneObject("Object", _object).Size(2, 2).At(Anchor.Center, 0, FootY);
    }

    public FieldSlot? Slot { get; private set; }

    /// <summary>What is left to do here, as far as the player can know.</summary>
    public int BlowsLeft => Slot is { IsActive: true } ? Math.Max(0, Slot.NumberOfActionsLeft - _blows) : 0;

    public bool IsStone => Slot?.SlotType > 0;

    internal MineConfig Look => _look;

    internal string Ground => _ground.Id;

    public void Setup(FieldSlot? slot, MineConfig look, bool refreshFieldBackground = true)
    {
        (Slot, _look, _blows) = (slot, look, 0);
        if (refreshFieldBackground)
            _ground.Id = slot?.IsActive == true ? look.GetBasicGround() : "";
        _button.IsInteractable = slot?.IsActive == true;
        Refresh();
    }

    /// <summary>The blow falls now. What came out of it is told later.</summary>
    internal void Hit()
    {
        _blows++;
        if (IsStone)
            Shake();
        Refresh();
    }

    /// <summary>The blow was answered, or never will be: from here on only the server's word counts.</summary>
    internal void Settle()
    {
        _blows = Math.Max(0, _blows - 1);
        Refresh();
    }

    internal SceneObject Create(string name) => new SceneObject(name, new HitArea(), _button, this)
    {
        new SceneObject("Ground", _ground).Size(2, 2).At(Anchor.TopLeft, -1, 1),
        _standing,
    }.Size(FieldView.CellWidth, FieldView.CellHeight);

    protected override void OnEnable() => Listen(EventManager.OnSlotRefreshed, slotId =>
    {
        if (slotId == Slot?.SlotId)
            Refresh();
    });

    protected override void OnDisable() => _standing.Box.Scale = Vector2.One;

    private void Refresh()
    {
        var isEntrance = Slot?.IsEntrance == true;
        // Below a stone the slab stays; bare ground is gone once it was dug.
        _ground.SceneObject.SetActive(Slot is { IsActive: true } && !isEntrance && (IsStone || BlowsLeft > 0));
        _object.Id = isEntrance ? _look.DownstairsSlot
            : IsStone ? _look.GetObjectSprite(Slot!.SlotType, MineRule.Crystals(Slot.SlotType, Slot.NumberOfActionsLeft))
            : "";
        _standing.At(Anchor.Center, 0, isEntrance ? 0 : FootY);
    }

    /// <summary>It is squeezed, and springs back.</summary>
    private void Shake()
    {
        _shaking?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        _shaking = new TweenFloat(at =>
        {
            var swing = MathF.Sin(at * 9.4f) * (1 - at) * 0.16f;
            _standing.Box.Scale = new Vector2(1 + swing, 1 - swing);
        }, 0, 1) { Creator = this, Time = SecondsOfShaking, UnscaledTime = true, OnFinished = () => _standing.Box.Scale = Vector2.One };
        _shaking.Play();
    }
}
