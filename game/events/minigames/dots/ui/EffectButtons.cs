/*
 * A row of buttons with which the player picks an effect and then a place for it on the board. The
 * choice itself lives in the board's SelectedSpecialEffectType; this class keeps the level and
 * which effects are used up. Choose changes the selection, the board's events report placement,
 * and both lead to Refresh, which restyles the buttons from that state. Begin starts a round by
 * making the effects usable again.
 */
using OrrisKit.MiniGames.Dots;
using SkiaSharp;

namespace Tarvello.MiniGames;

/// <summary>Each effect may be put onto the board once a round, wherever the player wants it.</summary>
internal sealed class EffectButtons(CellBoard board) : Component
{
    private static readonly PanelStyle Waiting = Look.Purple.Normal with { Corners = 20, Border = Look.Gold, BorderWidth = 4 };
    private static readonly ControlLook Usual = new(
        Look.Purple.Normal with { Fill = SKColor.Parse("#9479F0"), FillBottom = SKColor.Parse("#7552DA"), LowerEdge = SKColor.Parse("#4E3899") })
    {
        Disabled = Look.Purple.Disabled,
    };

    private readonly List<Tool> _tools = [.. CellRound.Effects.Select(static effect => new Tool(effect))];
    private int _level;

    public SceneObject Create()
    {
        var row = new SceneObject("Effects", this, new Row { Spacing = 16, Align = Align.Center, CrossAlign = Align.Stretch });
        foreach (var tool in _tools)
            row.Add(tool.Create(() => Choose(tool)));
        return row;
    }

    public void Begin(int level)
    {
        _level = level;
        _tools.ForEach(static tool => tool.IsUsed = false);
        Refresh();
    }

    protected override void OnEnable()
    {
        Listen(BoardBehaviour.OnSelectionOfPlaceStateChanged, _ => Refresh());
        Listen(BoardBehaviour.OnSpecialEffectPlaced, placed =>
        {
            // Used up on placement and not on choice, so an effect may be chosen and put back
            // freely. The type placed must have a button here.
            _tools.Find(tool => tool.Effect == placed)!.IsUsed = true;
            Refresh();
        });
    }

    private void Choose(Tool tool)
    {
        AudioManagerBehaviour.PlayButtonClick();
        // A level equal to the first one is enough: an effect of level 5 is locked at 4 and open
        // at 5.
        if (_level < CellRound.FirstLevelOf(tool.Effect))
        {
            AlertManager.Show("DOTS_EFFECT_LOCKED", CellRound.FirstLevelOf(tool.Effect));
        }
        else if (tool.IsUsed)
        {
            AlertManager.Show("DOTS_EFFECT_USED");
        }
        else
        {
            // A second click on the chosen effect takes the choice back; Unknown stands for no
            // choice.
            var isChosen = board.SelectedSpecialEffectType == tool.Effect;
            board.SelectedSpecialEffectType = isChosen ? DotEffectType.Unknown : tool.Effect;
            Refresh();
        }
    }

    private void Refresh()
    {
        foreach (var tool in _tools)
            tool.Show(_level < CellRound.FirstLevelOf(tool.Effect), board.SelectedSpecialEffectType == tool.Effect);
    }

    private sealed class Tool(DotEffectType effect)
    {
        private readonly Panel _panel = new(Usual.Normal);
        private readonly Picture _picture = new(Cells.PictureOf(effect)) { CatchesPointer = false };
        private readonly SceneObject _lock = Look.Icon("lock", 44, "Lock").At(Anchor.BottomRight, -4, 6).Hidden();

        public DotEffectType Effect => effect;

        public bool IsUsed { get; set; }

        public SceneObject Create(Action onClick) => new SceneObject(effect.ToString(), _panel, new Button(onClick))
        {
            new SceneObject("Picture", _picture).Size(108, 108).At(Anchor.Center, 0, 3), _lock,
        }.Size(138, 121);

        public void Show(bool isLocked, bool isChosen)
        {
            // Locked or used outranks chosen, so such a button never gets the golden border.
            _panel.Style = isLocked || IsUsed ? Usual.Disabled! : isChosen ? Waiting : Usual.Normal;
            _picture.Color = SKColors.White.WithAlpha((byte)(isLocked || IsUsed ? 0x70 : 0xFF));
            _lock.SetActive(isLocked);
        }
    }
}
