using System.Text.RegularExpressions;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// Where characters speak, one line a tap. What moves is the <see cref="NpcAnimator"/>'s affair: the panel says what is to happen,
/// and hears from it when the way is over.
/// </summary>
public sealed partial class NpcPanelBehaviour : Component
{
    internal const string SHOW_PANEL_ANIMATOR = "ShowPanel";
    internal const string SHOW_NPC_ANIMATOR = "ShowNpc";
    internal const string TEXT_ANIMATE_ANIMATOR = "AnimateText";
    internal const string HIDE_NPC_ANIMATOR = "HideNpc";
    internal const string HIDE_PANEL_ANIMATOR = "HidePanel";

    /// <summary>Ends the name of the picture on which the eyes are closed.</summary>
    internal const string Blinking = "-blink";

    private const double ShortestLook = 0.4;

    /// <summary>Fingers that are busy with the world don't mean the speaker. After such a pause they do,</summary>
    private const double RestOfFingers = 0.7;

    /// <summary>or when there was time to read the line.</summary>
    private const double LettersReadPerSecond = 18;

    private static readonly TextStyle Spoken = new() { Size = 32, Weight = 800, Color = SKColor.Parse("#2A1A5E"), SmallestSize = 24 };

    internal readonly StandingPicture _npcImage = new() { CatchesPointer = false };
    internal readonly Label _npcCloud = new("", Spoken);
    internal readonly NpcAnimator _animator;

    private readonly LinkedList<SingleDialog> _dialogTagsToDisplay = new();
    private int _spriteNpcId;
    private SingleDialog? _currentDialog;
    private string? _currentTag;

    /// <summary>What the line asks for. In a wide window that can be done while it stands there.</summary>
    private Requirements? _wish;
    private double _lineSince;
    private double _lastTap;
    private bool _isNpcVisible;
    private Action? _onShowPanelAnimationFinished;
    private Action? _onNpcShowAnimationFinished;
    private Action? _onNpcHideAnimationFinished;

    public NpcPanelBehaviour() => _animator = new NpcAnimator(this);

    public bool IsVisible { get; private set; }

    public SceneObject Create() => new SceneObject("Speech", new Canvas(), this, _animator) { _animator.Stage }.Fill();

    public void Setup(SingleDialog? dialog)
    {
        if (dialog == null)
        {
            Log.Error("Given single dialog is null");
            return;
        }

        _dialogTagsToDisplay.AddLast(dialog);
        if (IsVisible)
            TryShowNextDialog();
        else
            ShowPanel(TryShowNextDialog);
    }

    public void OnTapped()
    {
        if (!_isNpcVisible)
            return;
        _currentTag = null;
        _wish = null;
        TryShowNextTag();
    }

    public void OnPanelShowed() => Run(ref _onShowPanelAnimationFinished);

    public void OnNpcShowAnimationFinished() => Run(ref _onNpcShowAnimationFinished);

    public void OnNpcHideAnimationFinished() => Run(ref _onNpcHideAnimationFinished);

    public void ShowPanel(Action then)
    {
        _onShowPanelAnimationFinished = then;
        (IsVisible, _isNpcVisible) = (true, false);
        _lastTap = Time.UnscaledNow;
        _animator.SetTrigger(SHOW_PANEL_ANIMATOR);
    }

    public void HidePanel()
    {
        (_currentDialog, _currentTag) = (null, null);
        (IsVisible, _isNpcVisible) = (false, false);
        _animator.SetTrigger(HIDE_PANEL_ANIMATOR);
    }

    public void ShowNpc(Action then)
    {
        _npcCloud.Text = "";
        _onNpcShowAnimationFinished = then;
        _animator.SetTrigger(SHOW_NPC_ANIMATOR);
    }

    public void HideNpc(Action then)
    {
        _onNpcHideAnimationFinished = then;
        _animator.SetTrigger(HIDE_NPC_ANIMATOR);
    }

    public void SetupNpc()
    {
        if (_currentDialog == null)
        {
            Log.Warning("Cannot set npc sprite because current dialog is null");
            return;
        }

        if (_npcImage.Id.Length > 0 && _spriteNpcId == _currentDialog.NpcId)
        {
            Log.Info("Skipping setup of sprite, npc id is the same as a current sprite");
            return;
        }

        _spriteNpcId = _currentDialog.NpcId;
        _npcImage.Id = NpcsBehaviour.GetNpcSprite(_spriteNpcId) ?? "";
    }

    public void TryShowNextDialog()
    {
        // Whoever speaks next comes when the one before has left, or he would be taken away with him.
        if (_currentDialog != null || _onNpcHideAnimationFinished != null)
            return;
        if (_dialogTagsToDisplay.First is not { } next)
        {
            HidePanel();
            return;
        }

        _currentTag = null;
        _dialogTagsToDisplay.RemoveFirst();
        _currentDialog = next.Value;
        SetupNpc();
        Fetch(_currentDialog.DialogTags);
        TakePose(_currentDialog.DialogTags.FirstOrDefault());
        ShowNpc(() =>
        {
            _isNpcVisible = true;
            TryShowNextTag();
        });
    }

    public void TryShowNextTag()
    {
        if (!string.IsNullOrEmpty(_currentTag))
            return;
        if (_currentDialog == null)
        {
            Log.Error("Can't get next dialog tag because current dialog is null");
            return;
        }

        if (_currentDialog.DialogTags.Count > 0)
        {
            _currentTag = _currentDialog.DialogTags[0];
            _currentDialog.DialogTags.RemoveAt(0);
            _wish = _currentDialog.DialogTags.Count == 0 && _currentDialog.Until is { } wish && !wish.IsUnlocked() ? wish : null;
            TakePose(_currentTag);
            _npcCloud.Text = InBreaths(_currentDialog.Untranslated ? _currentTag : GameManager.Language.Get(_currentTag));
            _lineSince = Time.UnscaledNow;
            _animator.SetTrigger(TEXT_ANIMATE_ANIMATOR);
            AudioManagerBehaviour.PlayNpcCloudSwitch();
            return;
        }

        (_currentDialog, _currentTag, _isNpcVisible) = (null, null, false);
        HideNpc(() =>
        {
            if (!IsDestroyed)
                TryShowNextDialog();
        });
    }

    /// <summary>A tap anywhere on the panel, or a key.</summary>
    internal void OnClick()
    {
        var now = Time.UnscaledNow;
        var isMeant = now - _lastTap >= RestOfFingers;
        _lastTap = now;
        if (_isNpcVisible && now - _lineSince >= (isMeant ? ShortestLook : Math.Max(ShortestLook, _npcCloud.Text.Length / LettersReadPerSecond)))
            OnTapped();
        else if (!isMeant)
            ClickableAreaBehaviour.Instance?.TapBehindTalk();
    }

    protected override void OnUpdate()
    {
        if (IsVisible && TextField.Focused == null && Pointers.TakeKeyAsTap())
            OnClick();
        if (_isNpcVisible && _wish?.IsUnlocked() == true)
            OnTapped();
    }

    /// <summary>Each sentence on a row of its own, where the cloud has room for that: the pause is half of the joke.</summary>
    internal string InBreaths(string line)
    {
        var apart = SentenceEnd().Replace(line, "$1\n");
        var width = _npcCloud.Box.ActualSize.X;
        return TextLayout.Get(apart, Spoken, width).Height <= TextLayout.Get("1\n2\n3", Spoken, width).Height + 1 ? apart : line;
    }

    [GeneratedRegex("([.?!]) +")]
    private static partial Regex SentenceEnd();

    /// <summary>Some lines have a picture of their own.</summary>
    private void TakePose(string? tag) => _npcImage.Id = PoseFor(tag);

    private string PoseFor(string? tag) =>
        NpcsBehaviour.Instance?.GetSettingById(_spriteNpcId) is { } npc ? tag != null && npc.Poses.TryGetValue(tag, out var pose) ? pose : npc.NpcSprite : "";

    /// <summary>So that nobody vanishes for a moment when he blinks or moves.</summary>
    private void Fetch(List<string> tags) => _ = PictureStore.Current.PreloadAsync(
        tags.Select(PoseFor).SelectMany(static pose => new[] { pose, pose + Blinking }).Where(PictureStore.Current.Has), _npcImage.Box.Width * Screen.PixelScale);

    private static void Run(ref Action? pending)
    {
        var then = pending;
        pending = null;
        then?.Invoke();
    }
}
