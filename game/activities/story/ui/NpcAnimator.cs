using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>
/// The moves of those who speak: a hill slides up before the world, somebody hops onto it, and a cloud grows out of his mouth. At the
/// end of each way the panel is told.
/// </summary>
public sealed class NpcAnimator : Component
{
    private const float PanelTime = 0.35f;
    private const float HopTime = 0.4f;
    private const float CloudTime = 0.18f;
    private const float LettersPerSecond = 90;

    /// <summary>While it swells: any larger, and it would leave a narrow window.</summary>
    private const float LargestCloud = 1.03f;

    /// <summary>The speaker's feet: from the middle of the world, and from the window's lower edge.</summary>
    private const float FootX = -122;
    private const float FootY = 98;
    private const float HopHeight = 50;

    /// <summary>The hill's picture, and where in it somebody stands, from its lower left corner.</summary>
    private static readonly Vector2 HillSize = new(1500, 288);
    private static readonly Vector2 HillTop = new(750, 115);

    /// <summary>The picture's edge is soft: with less the dusk would shine through between two hills.</summary>
    private const float HillOverlap = 6;

    /// <summary>Under the screens, but over the world and what flies there: in a wide window the interface lies beside the talk.</summary>
    private const int DepthBesideColumn = 58;
    private const int DepthOverScreens = 5500;

    private readonly NpcPanelBehaviour _panel;
    private readonly SceneObject[] _hills;
    private readonly SceneObject _ground;
    private readonly SceneObject _npc;
    private readonly SceneObject _shadow = SpeechLook.Shadow();
    private readonly SceneObject _cloud;
    private Tween? _cloudGrowth;
    private Tween? _letters;
    private Pace _breath = new(20);
    private float _shown;
    private float _hop;
    private double _blinkAt;
    private bool _isStanding;

    public NpcAnimator(NpcPanelBehaviour panel)
    {
        _panel = panel;
        // A window wider than one hill sees it again, mirrored.
        _hills = [Hill("Hill"), Hill("Hill at the Left"), Hill("Hill at the Right")];
        _ground = SpeechLook.Dusk();
        _ground.Add(_hills);
        _npc = new SceneObject("Speaker", panel._npcImage).Size(452, 356).At(Anchor.BottomLeft).PivotAt(0.5f, 0);
        _cloud = SpeechLook.Cloud();
        _cloud.Add(new SceneObject("Text", panel._npcCloud).FillTop(150, 26, 36, 30));
        Stage = new SceneObject("Stage")
        {
            new SceneObject("Next", new HitArea(), new Button(panel.OnClick) { PressedScale = 1, TakesEveryTap = true }).Fill(), _ground, _shadow, _npc, _cloud,
        }.Hidden();
    }

    public SceneObject Stage { get; }

    public void SetTrigger(string trigger)
    {
        switch (trigger)
        {
            case NpcPanelBehaviour.SHOW_PANEL_ANIMATOR:
                ShowPanel();
                break;
            case NpcPanelBehaviour.SHOW_NPC_ANIMATOR:
                _npc.SetActive(true);
                Run(HopTime, Curves.EaseOut, at => _hop = at, () =>
                {
                    (_isStanding, _blinkAt) = (true, Time.UnscaledNow + 1.5);
                    _panel.OnNpcShowAnimationFinished();
                });
                break;
            case NpcPanelBehaviour.TEXT_ANIMATE_ANIMATOR:
                Speak();
                break;
            case NpcPanelBehaviour.HIDE_NPC_ANIMATOR:
                _isStanding = false;
                _cloud.SetActive(false);
                Run(HopTime * 0.75f, Curves.EaseIn, at => _hop = 1 - at, () =>
                {
                    _npc.SetActive(false);
                    _panel.OnNpcHideAnimationFinished();
                });
                break;
            case NpcPanelBehaviour.HIDE_PANEL_ANIMATOR:
                AudioManagerBehaviour.PlaySlideOut();
                Run(PanelTime, Curves.EaseIn, at => _shown = 1 - at, () => Stage.SetActive(_panel.IsVisible));
                break;
        }
    }

    protected override void OnUpdate()
    {
        if (!Stage.IsActiveSelf)
            return;
        Place();
        if (!_isStanding || !_breath.IsDue())
            return;
        var breath = 0.008f * MathF.Sin((float)(Time.UnscaledNow / 3 % 1) * MathF.Tau);
        _npc.Box.Scale = new Vector2(1 - (breath / 2), 1 + breath);
        Blink();
    }

    private static SceneObject Hill(string name) =>
        new SceneObject(name, new Picture("things/npcs/hill") { CatchesPointer = false }).Size(HillSize.X, HillSize.Y).At(Anchor.BottomLeft).PivotAt(0.5f, 0);

    private void ShowPanel()
    {
        (_shown, _hop) = (0, 0);
        _npc.SetActive(false);
        _cloud.SetActive(false);
        Stage.SetActive(true);
        Place();
        AudioManagerBehaviour.PlaySlideIn();
        Run(PanelTime, Curves.EaseOut, at => _shown = at, _panel.OnPanelShowed);
    }

    /// <summary>The stage is the whole window, and the talk is in the middle of the world that can be seen.</summary>
    private void Place()
    {
        Get<Canvas>()?.SetDepth(RootCanvasBehaviour.IsColumn ? DepthBesideColumn : DepthOverScreens);
        Stage.Size(Screen.Size.X, Screen.Size.Y).At(Anchor.Center);
        Stage.Box.Position = (Screen.Size / 2) - Box.WorldCenter;
        var middle = Screen.FreeWidth / 2;
        _ground.Size(Screen.Size.X, SpeechLook.DuskHeight).At(Anchor.BottomLeft, 0, (_shown - 1) * SpeechLook.DuskHeight);
        for (var i = 0; i < _hills.Length; i++)
        {
            var side = i == 2 ? 1 : -i;
            _hills[i].Box.Position = new Vector2(middle + FootX - HillTop.X + (HillSize.X / 2) + ((HillSize.X - HillOverlap) * side), FootY - HillTop.Y);
            _hills[i].Box.Scale = new Vector2(side == 0 ? 1 : -1, 1);
        }

        var way = middle + FootX + (_npc.Box.Width / 2);
        _npc.Box.Position = new Vector2(middle + FootX - ((1 - _hop) * way), FootY + (HopHeight * MathF.Sin(_hop * MathF.PI)));
        _shadow.SetActive(_npc.IsActiveSelf);
        _shadow.Box.Position = new Vector2(_npc.Box.Position.X, FootY + 6);
        _shadow.Box.Scale = new Vector2(1 - (0.3f * MathF.Sin(_hop * MathF.PI)));
        _cloud.Box.Position = new Vector2(middle - (Screen.DesignSize.X / 2) + SpeechLook.CloudLeft + SpeechLook.TailX, SpeechLook.CloudBottom);
    }

    /// <summary>The first line's cloud grows out of its tail; those that follow only swell it.</summary>
    private void Speak()
    {
        var from = _cloud.IsActiveSelf ? 0.95f : 0.1f;
        _cloud.SetActive(true);
        _cloudGrowth?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        _cloudGrowth = Run(CloudTime, Curves.Spring, at => _cloud.Box.Scale = new Vector2(Math.Min(LargestCloud, from + ((1 - from) * at))), () => _cloud.Box.Scale = Vector2.One);
        _letters?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        var text = _panel._npcCloud;
        text.VisibleCharacters = 0;
        _letters = Run(text.Text.Length / LettersPerSecond, Curves.Linear, at => text.VisibleCharacters = (int)(at * text.Text.Length), () => text.VisibleCharacters = int.MaxValue);
    }

    /// <summary>Once in a while, for a moment.</summary>
    private void Blink()
    {
        if (Time.UnscaledNow < _blinkAt)
            return;
        var image = _panel._npcImage;
        var isShut = image.Id.EndsWith(NpcPanelBehaviour.Blinking, StringComparison.Ordinal);
        if (isShut)
            image.Id = image.Id[..^NpcPanelBehaviour.Blinking.Length];
        else if (PictureStore.Current.Has(image.Id + NpcPanelBehaviour.Blinking))
            image.Id += NpcPanelBehaviour.Blinking;
        _blinkAt = Time.UnscaledNow + (isShut ? 2 + (3 * Luck.Dice.NextDouble()) : 0.12);
    }

    private TweenFloat Run(float seconds, AnimationCurve curve, Action<float> move, Action then)
    {
        Screen.ShowEveryPicture(seconds);
        move(0);
        var tween = new TweenFloat(at => move(curve(at)), 0, 1) { Creator = this, Time = seconds, UnscaledTime = true, OnFinished = then };
        tween.Play();
        return tween;
    }
}
