using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The skills of one level side by side. Lines of light join each choice to the one before, so that all of them together are the
/// player's own constellation.
/// </summary>
public sealed class SkillsPerLevelSlotBehaviour : Component, IListCell
{
    private const float ReachedHeight = 230;
    private const float OpenHeight = 276;
    private const float LockedHeight = 100;

    /// <summary>The lines begin in the row above.</summary>
    private const float LinesReach = 17;

    private const float SlotsTop = 44;
    private const float SecondsToFill = 0.5f;

    /// <summary>A level offers at most so many.</summary>
    private const int MostSkills = 3;

    private static readonly SKColor Light = SKColor.Parse("#FFE08A");

    internal readonly Label _levelLabel = new("", Look.Heading with { Size = 21, SmallestSize = 0, Wraps = false }) { FitsWidth = true };
    internal readonly SkillSlot[] _slots = [.. Enumerable.Range(0, MostSkills).Select(static _ => new SkillSlot())];

    private readonly Drawing _lines;
    private readonly SceneObject _lock = new SceneObject("Lock") { Look.Icon("lock", 24).At(Anchor.Center) }.Size(26, 0);
    private readonly Panel _plaque = new(Plaque) { CatchesPointer = false };
    private int _level;
    private List<Skill>? _skillsForLevel;
    private int _chosen = -1;
    private float _filled = 1;

    private static readonly PanelStyle Plaque = new() { Fill = SKColor.Parse("#1D1150"), Corners = 20, Border = SKColor.Parse("#5B45AE"), BorderWidth = 2 };

    public SkillsPerLevelSlotBehaviour() => _lines = new Drawing(DrawLines) { CatchesPointer = false };

    private bool IsReached => _skillsForLevel is { Count: > 1 } && GameManager.Player.GetCurrentLevel() >= _level;

    public static SceneObject Create()
    {
        var row = new SkillsPerLevelSlotBehaviour();
        var made = new SceneObject("Level", row)
        {
            new SceneObject("Lines", row._lines).Fill(0, -LinesReach, 0, 0),
            new SceneObject("Plaque", row._plaque, new Row { FitsContent = true, Spacing = 4, Padding = new Padding(20, 0), CrossAlign = Align.Stretch })
            {
                row._lock, new SceneObject("Text", row._levelLabel),
            }.Size(0, 40).At(Anchor.Top),
        };
        foreach (var slot in row._slots)
            made.Add(slot.Create().At(Anchor.Top, 0, -SlotsTop));
        return made;
    }

    /// <summary>For the list, which asks before it makes the row.</summary>
    public static float HeightOf(object entry)
    {
        var level = (int)entry;
        if (GameManager.Player.GetCurrentLevel() < level || GameManager.Skills.GetSkillsForLevel(level) is not { Count: > 1 })
            return LockedHeight;
        return GameManager.Player.IsSkillChosenOnLevel(level) ? ReachedHeight : OpenHeight;
    }

    public void ScrollCellIndex(int index, object data) => SetLevel((int)data);

    public void SetLevel(int level)
    {
        var isOther = level != _level;
        _level = level;
        _skillsForLevel = GameManager.Skills.GetSkillsForLevel(level);
        SceneObject.Name = "Level " + level.ToString(null, null);
        _levelLabel.Text = GameManager.Language.Get(IsReached ? "LEVEL" : "SKILLS_FROM_LEVEL", level);
        _levelLabel.Color = IsReached ? SKColors.White : Look.Lilac;
        _lock.SetActive(!IsReached);
        for (var i = 0; i < _slots.Length; i++)
        {
            if (IsReached && i < _skillsForLevel!.Count)
            {
                _slots[i].Set(_skillsForLevel[i]);
                _slots[i].SceneObject.Box.AnchorMin = _slots[i].SceneObject.Box.AnchorMax = new Vector2(PlaceOf(i, _skillsForLevel.Count), 1);
            }
            else
            {
                _slots[i].SceneObject.SetActive(false);
            }
        }

        var chosen = ChosenOn(level);
        if (!isOther && chosen >= 0 && _chosen < 0)
            FillLine();
        _chosen = chosen;
        _lines.Redraw();
    }

    private static int ChosenOn(int level) => GameManager.Skills.GetSkillsForLevel(level)?.FindIndex(static skill => skill.IsChosen()) ?? -1;

    private static float PlaceOf(int index, int count) => 0.5f + ((index - ((count - 1) / 2f)) * 0.32f);

    /// <summary>The light runs from the last choice to this one.</summary>
    private void FillLine() => new TweenFloat(share =>
    {
        _filled = share;
        _lines.Redraw();
    }, 0, 1) { Creator = this, Time = SecondsToFill, UnscaledTime = true, OnFinished = () => _filled = 1 }.Play();

    private void DrawLines(Painter painter, SKRect bounds)
    {
        var from = new SKPoint(bounds.MidX, bounds.Top);
        for (var before = _level - 1; before > 0; before--)
        {
            if (GameManager.Skills.GetSkillsForLevel(before) is not { } skills)
                continue;
            if (ChosenOn(before) is >= 0 and var chosen)
                from.X = bounds.Left + (bounds.Width * PlaceOf(chosen, skills.Count));
            break;
        }

        if (!IsReached)
        {
            Dots(painter, from, new SKPoint(bounds.MidX, bounds.Top + LinesReach), Look.Lilac.WithAlpha(0x80));
            Dots(painter, new SKPoint(bounds.MidX, bounds.Top + LinesReach + 46), new SKPoint(bounds.MidX, bounds.Bottom - LinesReach),
                Look.Lilac.WithAlpha(0x80));
            return;
        }

        for (var i = 0; i < _skillsForLevel!.Count; i++)
        {
            var to = new SKPoint(bounds.Left + (bounds.Width * PlaceOf(i, _skillsForLevel.Count)), bounds.Top + LinesReach + SlotsTop + 4);
            if (_chosen < 0 || (i == _chosen && _filled < 1))
                Dots(painter, from, to, Light.WithAlpha(0xD0));
            if (i == _chosen)
                Beam(painter, from, to, _filled);
        }
    }

    private static SKPath Way(SKPoint from, SKPoint to)
    {
        using var way = new SKPathBuilder();
        way.MoveTo(from);
        way.CubicTo(new SKPoint(from.X, from.Y + ((to.Y - from.Y) * 0.75f)), new SKPoint(to.X, from.Y + ((to.Y - from.Y) * 0.25f)), to);
        return way.Detach();
    }

    private static void Dots(Painter painter, SKPoint from, SKPoint to, SKColor color)
    {
        using var way = Way(from, to);
        using var dash = SKPathEffect.CreateDash([0.1f, 12], 0);
        using var dots = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 5, StrokeCap = SKStrokeCap.Round, PathEffect = dash, Color = color };
        painter.Canvas.DrawPath(way, dots);
    }

    private static void Beam(Painter painter, SKPoint from, SKPoint to, float share)
    {
        using var way = Way(from, to);
        using var part = share < 1 ? SKPathEffect.CreateTrim(0, Math.Max(0.001f, share)) : null;
        foreach (var (width, alpha) in (ReadOnlySpan<(float, int)>)[(18, 0x28), (12, 0x50), (6, 0xFF)])
        {
            using var beam = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, PathEffect = part,
                Color = Light.WithAlpha((byte)alpha) };
            painter.Canvas.DrawPath(way, beam);
        }
    }
}
