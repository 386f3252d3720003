using SkiaSharp;

namespace Tarvello;

/// <summary>
/// What is being researched, under the lens: the golden ring is its progress, and the being grows sharp while it fills. It stands
/// half in the world, and the ways to have it sooner stand beside it.
/// </summary>
internal sealed class ResearchLens : Component
{
    public const float Height = 206;

    private const float Ring = 15;

    /// <summary>The end: the ring closes, who was researched hops out, and the lens waits until he has landed.</summary>
    private const float SecondsToClose = 0.1f;
    private const float SecondsToLeave = SecondsToClose + WorldNewcomer.SecondsOfHop;
    private const float SecondsOfShine = 0.35f;

    /// <summary>Who researches without the player begins the next one within a second: until then nothing moves.</summary>
    private const float SecondsToNext = 1.1f;
    private const float SizeOfBeing = 144;

    private static readonly TextStyle Title = Look.Title with { Size = 30, Align = TextAlign.Left, SmallestSize = 16 };
    private static readonly TextStyle About = Look.Body with { Size = 17, Place = TextPlace.Top, SmallestSize = 12, MaxLines = 2 };

    private readonly Label _name = new("", Title);
    private readonly Label _description = new("", About);
    private readonly Label _leads = new("", Look.Small with { Size = 18, SmallestSize = 10 });
    private readonly Label _gain = new("", Look.BadgeText with { Size = 18, SmallestSize = 11 });
    private readonly SceneObject _gainPill;
    private readonly Drawing _ring;
    private readonly BlurredPicture _being = new();
    private readonly FinishSooner _sooner = new("research", Look.Heading with { Size = 24, SmallestSize = 14, Wraps = false }, Look.GoldBar)
    {
        Finished = EventManager.OnDeactivateResearchSlot.Invoke,
    };

    private readonly CanvasGroup _view = new();
    private readonly SceneObject _cancel;

    private Research? _research;
    private float _shown = -1;
    private float _shownBefore;
    private double _found = double.PositiveInfinity;
    private bool _isQuiet;

    public ResearchLens()
    {
        _ring = new Drawing(DrawRing) { CatchesPointer = false };
        _cancel = Look.IconButton("Cancel", "close", OnClickCancel, Look.Red, 20);
        _gainPill = new SceneObject("Gain", new Panel(Look.GreenBadge with { Corners = 17 }) { CatchesPointer = false }) { new SceneObject("Text", _gain).Fill(4, 0, 4, 0) };
    }

    public static SceneObject Create(Action showEons, out ResearchLens lens)
    {
        lens = new ResearchLens();
        return new SceneObject("Lens", lens, lens._sooner)
        {
            new SceneObject("Glass", new Panel(Look.IconHollow with { Corners = 93, Shadow = new SKColor(0, 0, 0, 0x80), ShadowBlur = 12, ShadowDrop = 4 }))
            {
                new SceneObject("Window", new Mask { Corners = 80 }) { new SceneObject("Being", lens._being, lens._view).Fill(-18, 0, -18, 0) }.Fill(13, 13, 13, 13),
                new SceneObject("Ring", lens._ring).Fill(),
            }.Size(186, 186).At(Anchor.TopLeft, 24, 70),
            new SceneObject("Name", lens._name).FillTop(36, -6, 232, 178),
            new SceneObject("Description", lens._description).FillTop(56, 34, 232, 178),
            new SceneObject("Leads To", lens._leads).FillTop(24, 90, 232, 178),
            new SceneObject("Eons", new ButtonLoader("RESEARCHES_SHOW_EONS", ButtonColor.Blue, showEons)).Size(150, 48).At(Anchor.TopRight, -16, 20),
            new SceneObject("Choices", new Column { Spacing = 6, Align = Align.End })
            {
                Sharing(lens._sooner.ForGems), Sharing(lens._sooner.ForVideo), Sharing(lens._sooner.ForVip),
            }.Size(150, 134).At(Anchor.TopRight, -16, -36),
            Look.Icon("clock", 28).At(Anchor.TopLeft, 26, -132),
            lens._sooner.TimeLeft.Size(84, 34).At(Anchor.TopLeft, 58, -129),
            lens._gainPill.Size(150, 34).At(Anchor.TopLeft, 140, -129),
            lens._sooner.Progress.FillTop(20, 136, 300, 236),
            lens._cancel.Size(46, 46).At(Anchor.TopRight, -178, -122),
        };
    }

    /// <summary>One choice has all the room, two have half of it each.</summary>
    private static SceneObject Sharing(SceneObject choice)
    {
        choice.Add(new LayoutElement { Flexible = 1 });
        return choice;
    }

    /// <summary>What it showed is done, and takes its leave.</summary>
    public bool IsLeaving => !double.IsInfinity(_found);

    /// <param name="research">None any more: the lens stays as it is until its screen has put it away.</param>
    public void Show(Research? research)
    {
        (_research, _found) = (research, double.PositiveInfinity);
        if (research == null)
            return;
        _view.Alpha = 1;
        _cancel.Activate();
        _name.Text = research.Name;
        _description.Text = research.Description;
        _leads.Text = ResearchSlotBehaviour.LeadsTo(research);
        _gain.Text = ResearchSlotBehaviour.GainOf(research);
        _gainPill.SetActive(_gain.Text.Length > 0);
        _being.Show(research.GraphicId, this);
        _being.Blur = 1 - research.GetProgress();
        _shown = -1;
        _sooner.Show(research);
    }

    /// <summary>Lets what was just found out go into the world. False when there is nothing, or nobody who could see it.</summary>
    public bool Leave()
    {
        if (IsLeaving)
            return true;
        if (!IsRunning || _research is not { IsCompleted: true } research || GameMaster.PopupManager.GetCurrentPopup<ResearchesPanelBehaviour>() == null)
            return false;
        (_found, _shownBefore, _isQuiet) = (Time.Now, Math.Max(0, _shown), GameManager.Autoresearch.IsAbleToUseAutoResearch());
        _cancel.Deactivate();
        if (!_isQuiet)
            WorldView.Current?.Bring(research.Id, (Family)research.IncomeObjectTargetId, _ring.Box.WorldCenter, SizeOfBeing, SecondsToClose);
        return true;
    }

    protected override void OnEnable() => Forget();

    protected override void OnDisable() => Forget();

    protected override void OnUpdate()
    {
        if (IsLeaving)
        {
            ShowLeave((float)(Time.Now - _found));
            return;
        }

        if (_research == null)
            return;
        if (_research.IsCompleted)
        {
            EventManager.OnDeactivateResearchSlot.Invoke();
            return;
        }

        var progress = MathF.Round(_research.GetProgress() * 500) / 500;
        if (progress == _shown)
            return;
        if (progress >= 1)
        {
            // Who looks at it sees it end at its time, not when the game looks after it the next time. After a sleep that comes first:
            // what was earned meanwhile is counted without it.
            if (_research.HasJustEnded)
                _research.EvaluateFinish();
            return;
        }

        _shown = progress;
        _being.Blur = 1 - progress;
        _ring.Redraw();
    }

    /// <summary>What ends while nobody looks has left long before somebody looks again.</summary>
    private void Forget()
    {
        if (_research is { IsCompleted: true })
            Show(null);
    }

    private void ShowLeave(float age)
    {
        _being.Blur = 0;
        _shown = float.Lerp(_shownBefore, 1, Math.Min(1, age / SecondsToClose));
        if (!_isQuiet)
            _view.Alpha = 1 - Math.Clamp((age - SecondsToClose) / 0.2f, 0, 1);
        if (age < SecondsToClose + SecondsOfShine + 0.1f)
            _ring.Redraw();
        if (_isQuiet ? age < SecondsToNext && !GameManager.Researches.IsInventing : age < SecondsToLeave)
            return;
        Show(null);
        EventManager.OnDeactivateResearchSlot.Invoke();
    }

    private void DrawRing(Painter painter, SKRect bounds)
    {
        var place = SKRect.Inflate(bounds, -Ring / 2, -Ring / 2);
        painter.Circle(place.MidX, place.MidY, place.Width / 2, SKColor.Parse("#241554"), Ring);
        using var paint = new SKPaint
        {
            IsAntialias = true, IsStroke = true, StrokeWidth = Ring - 4, StrokeCap = SKStrokeCap.Round,
            Shader = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, bounds.Height), [SKColor.Parse("#FFE08A"), SKColor.Parse("#F7A929")], SKShaderTileMode.Clamp),
        };
        var canvas = painter.Canvas;
        using (painter.FadeAsOne(bounds))
            canvas.DrawArc(place, -90, 360 * Math.Clamp(_shown, 0.004f, 0.9999f), false, paint);
        // A closed ring flashes, and its light runs outwards.
        var shine = IsLeaving && !_isQuiet ? (float)(Time.Now - _found - SecondsToClose) / SecondsOfShine : 1;
        if (shine is < 0 or >= 1)
            return;
        painter.Circle(place.MidX, place.MidY, place.Width / 2, SKColor.Parse("#FFF6D0").WithAlpha((byte)(255 * (1 - shine))), Ring - 4);
        painter.Circle(place.MidX, place.MidY, (place.Width / 2) + (34 * shine), SKColor.Parse("#FFD86B").WithAlpha((byte)(170 * (1 - shine))), 9 * (1 - shine));
    }

    private void OnClickCancel()
    {
        if (_research is not { } research)
            return;
        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isSure =>
        {
            if (isSure && research.IsInProgress)
                research.CancelResearch();
            EventManager.OnDeactivateResearchSlot.Invoke();
        }, "ARE_YOU_SURE_CANCEL_RESEARCH") { YesButtonColor = ButtonColor.Red });
    }
}
