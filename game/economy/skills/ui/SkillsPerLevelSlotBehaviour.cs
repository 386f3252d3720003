/*
 * Shows one level as a plaque with cords that lead to its skill bulbs, or as a low row with two
 * small dark bulbs while it is locked. The list asks HeightOf for the room and then hands the
 * level to SetLevel, which fills the slots and compares the choice with the one shown before. If a
 * choice has just been made, FillLine lets light run along the cord and ReachBulb lights the bulb
 * at its end. DrawLines works from the fields that these methods set, so a change to them needs a
 * redraw of _lines. Lamps reports the light of the bulbs as they are at that moment.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The skills of one level side by side: bulbs on one cord. The one that was chosen burns.
/// </summary>
public sealed class SkillsPerLevelSlotBehaviour : Component, IListCell, ILitCell
{
    private const float ReachedHeight = 270;
    private const float OpenHeight = 320;
    private const float LockedHeight = 120;

    /// <summary>The lines begin in the row above.</summary>
    private const float LinesReach = 17;

    /// <summary>
    /// From the row's upper edge to the bulbs. DrawLines uses it too, so that the cords still end
    /// at the bulbs when it changes.
    /// </summary>
    private const float SlotsTop = 43;
    private const float SecondsToFill = 0.5f;

    /// <summary>A level offers at most so many.</summary>
    private const int MostSkills = 3;

    private const float PlaqueHeight = 40;

    /// <summary>Of the bulbs that nobody can see by yet.</summary>
    private const float FromMiddle = 212;
    private const float SmallBulb = 0.42f;

    /// <summary>Of their light.</summary>
    private const float Reach = 330;
    private const float Glimmer = 235;
    private const float Halo = 118;

    private static readonly SKColor Flame = SKColor.Parse("#FF9646").WithAlpha(0xF4);
    private static readonly SKColor Ember = SKColor.Parse("#FF7350");
    private static readonly SKColor EmberHalo = SKColor.Parse("#FFA24C").WithAlpha(0xB8);

    internal readonly Label _levelLabel = new("", Look.Heading with { Size = 21, SmallestSize = 0, Wraps = false }) { FitsWidth = true };
    /// <summary>
    /// Made once for each row and used again for each level it shows; SetLevel hides those that a
    /// level doesn't need.
    /// </summary>
    internal readonly SkillSlot[] _slots = [.. Enumerable.Range(0, MostSkills).Select(static _ => new SkillSlot())];

    private readonly Drawing _lines;
    private readonly SceneObject _lock = new SceneObject("Lock") { Look.Icon("lock", 24).At(Anchor.Center) }.Size(26, 0);
    private readonly Panel _plaque = new(Plaque) { CatchesPointer = false };
    /// <summary>
    /// Starts at 0, while the panel's levels begin at 1, so the first level shown counts as another
    /// one and plays no animation.
    /// </summary>
    private int _level;
    private List<Skill>? _skillsForLevel;
    /// <summary>
    /// Index into _skillsForLevel and _slots alike; -1 while nothing is chosen.
    /// </summary>
    private int _chosen = -1;
    /// <summary>
    /// Lit share of the chosen cord, from 0 to 1. It is below 1 only while the light runs.
    /// </summary>
    private float _filled = 1;

    private static readonly PanelStyle Plaque = new() { Fill = SKColor.Parse("#1D1150"), Corners = 20, Border = SKColor.Parse("#5B45AE"), BorderWidth = 2 };

    public SkillsPerLevelSlotBehaviour() => _lines = new Drawing(DrawLines) { CatchesPointer = false };

    /// <summary>
    /// A level with one skill or none counts as locked however far the player is, as there is
    /// nothing to choose between. When this is true, _skillsForLevel is not null, on which the code
    /// behind it relies.
    /// </summary>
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
            }.Size(0, PlaqueHeight).At(Anchor.Top),
        };
        // The slots all start at the same place; SetLevel spreads them once it knows how many
        // skills there are.
        foreach (var slot in row._slots)
            made.Add(slot.Create().At(Anchor.Top, 0, -SlotsTop));
        return made;
    }

    /// <summary>For the list, which asks before it makes the row.</summary>
    public static float HeightOf(object entry)
    {
        var level = (int)entry;
        // The opposite of IsReached, written out because no row exists yet. The two must agree, or
        // a locked row gets the height of an open one.
        if (GameManager.Player.GetCurrentLevel() < level || GameManager.Skills.GetSkillsForLevel(level) is not { Count: > 1 })
            return LockedHeight;
        return GameManager.Player.IsSkillChosenOnLevel(level) ? ReachedHeight : OpenHeight;
    }

    public void ScrollCellIndex(int index, object data) => SetLevel((int)data);

    public void SetLevel(int level)
    {
        // Has to be compared before _level is overwritten in the next step. IsReached in turn
        // needs both _level and _skillsForLevel to be set before it is read.
        var isOther = level != _level;
        _level = level;
        _skillsForLevel = GameManager.Skills.GetSkillsForLevel(level);
        SceneObject.Name = "Level " + level.ToString(null, null);
        _levelLabel.Text = GameManager.Language.Get(IsReached ? "LEVEL" : "SKILLS_FROM_LEVEL", level);
        _levelLabel.Color = IsReached ? SKColors.White : Look.Lilac;
        _plaque.Style = IsReached ? Plaque with { Border = SKColor.Parse("#FFD98A") } : Plaque;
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
                // On a locked level this hides all the slots, and on one with two skills the
                // third.
                _slots[i].SceneObject.SetActive(false);
            }
        }

        var chosen = ChosenOn(level);
        // Only a choice that appears while the row shows the same level is animated. A row that
        // scrolls to a level chosen long ago shows its light at once.
        var isNew = !isOther && chosen >= 0 && _chosen < 0;
        _chosen = chosen;
        if (isNew)
            FillLine();
        _lines.Redraw();
    }

    IEnumerable<(Vector2 Place, float Reach, SKColor Color)> ILitCell.Lamps
    {
        get
        {
            foreach (var slot in _slots)
            {
                // Hidden slots and dark bulbs give no light.
                if (!slot.IsRunning || slot.Light == BulbLight.Out)
                    continue;
                if (slot.Light == BulbLight.Burns)
                {
                    yield return (slot.Middle, Reach, Flame);
                    continue;
                }

                // A bulb that is neither out nor burning gives two lights at one place: a wide one
                // and a smaller halo within it.
                yield return (slot.Middle, Glimmer, Ember);
                yield return (slot.Middle, Halo, EmberHalo);
            }
        }
    }

    /// <summary>
    /// Gives -1 both when the level has no skills and when none of them is chosen.
    /// </summary>
    private static int ChosenOn(int level) => GameManager.Skills.GetSkillsForLevel(level)?.FindIndex(static skill => skill.IsChosen()) ?? -1;

    /// <summary>
    /// Spreads the bulbs evenly around the middle, as shares of the width: three stand at 0.18, 0.5
    /// and 0.82, two at 0.34 and 0.66.
    /// </summary>
    private static float PlaceOf(int index, int count) => 0.5f + ((index - ((count - 1) / 2f)) * 0.32f);

    /// <summary>The light runs from the last choice to this one.</summary>
    private void FillLine()
    {
        // The bulb is told to wait first; it burns only when the tween ends in ReachBulb.
        _slots[_chosen].Await();
        new TweenFloat(share =>
        {
            _filled = share;
            _lines.Redraw();
        }, 0, 1) { Creator = this, Time = SecondsToFill, UnscaledTime = true, OnFinished = ReachBulb }.Play();
    }

    private void ReachBulb()
    {
        _filled = 1;
        // The choice may be gone by the time the light arrives, as SetLevel can set _chosen back
        // to -1 during the half second.
        if (_chosen >= 0)
            _slots[_chosen].Burn();
    }

    /// <summary>All choices were taken back.</summary>
    internal void GoOut(float delay)
    {
        foreach (var slot in _slots)
        {
            if (slot.IsRunning)
                slot.GoOut(delay);
        }
    }

    private void DrawLines(Painter painter, SKRect bounds)
    {
        // The drawing begins LinesReach above the row, so that is added back: the plaque's middle
        // lies 17 + 20 = 37 below the upper bound.
        var (middle, plaque) = (bounds.MidX, bounds.Top + LinesReach + (PlaqueHeight / 2));
        Cord(painter, middle, bounds.Top, middle, plaque, IsReached, 1);
        if (!IsReached)
        {
            Cord(painter, middle, plaque, middle, bounds.Bottom, isLit: false, 1);
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                var x = middle + (side * FromMiddle);
                // Ends 2 below the upper edge of the small bulb, so that no gap shows between
                // them.
                Cord(painter, middle, plaque - 2, x, plaque + 21, isLit: false, 1);
                painter.Cached("Small bulb",
                    SKRect.Create(x - (SmallBulb * SkillBulb.Width / 2), plaque + 19, SmallBulb * SkillBulb.Width, SmallBulb * SkillBulb.Height),
                    static (canvas, size) => SkillBulb.Paint(canvas, size, BulbLight.Out));
            }

            return;
        }

        for (var i = 0; i < _skillsForLevel!.Count; i++)
        {
            // The same share that SetLevel gives the slot, so each cord ends above its own bulb.
            var x = bounds.Left + (bounds.Width * PlaceOf(i, _skillsForLevel.Count));
            // While the choice is open all cords are lit; afterwards only the chosen one is.
            var isLit = _chosen < 0 || i == _chosen;
            // The lit cord is still cut short, so a whole dark one is laid beneath it for the
            // stretch that the light hasn't reached.
            if (i == _chosen && _filled < 1)
                Cord(painter, middle, plaque - 2, x, bounds.Top + LinesReach + SlotsTop + 4, isLit: false, 1);
            Cord(painter, middle, plaque - 2, x, bounds.Top + LinesReach + SlotsTop + 4, isLit, i == _chosen ? _filled : 1);
        }
    }

    /// <summary>It leaves the plaque at its side and hangs down to the bulb.</summary>
    /// <param name="share">So far the light has come.</param>
    private static void Cord(Painter painter, float x, float y, float toX, float toY, bool isLit, float share)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(x, y);
        if (x == toX)
            outline.LineTo(toX, toY);
        else
            outline.CubicTo(x + ((toX - x) * 0.6f), y, toX, y + 4, toX, toY);
        using var way = outline.Detach();
        var canvas = painter.Canvas;
        // The margin holds the shadow too: moved down by 7 and with half its stroke of 6, it
        // reaches 10 below the path.
        using var fading = painter.FadeAsOne(SKRect.Inflate(way.Bounds, 4, 11));
        // Cuts the path to its first part, at 0.25 the first quarter of its length. The lower
        // limit keeps that part from being empty at the start.
        using var part = share < 1 ? SKPathEffect.CreateTrim(0, Math.Max(0.001f, share)) : null;
        // One paint serves shadow, cord and bright core, so all three are cut at the same point.
        using var cord = new SKPaint { IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round, PathEffect = part, StrokeWidth = 6, Color = SKColor.Parse("#150D44").WithAlpha(0xA0) };
        // A vertical cord gets no shadow, which would be moved along the cord itself and lie
        // hidden under it.
        if (x != toX)
        {
            canvas.Save();
            canvas.Translate(0, 7);
            canvas.DrawPath(way, cord);
            canvas.Restore();
        }

        (cord.StrokeWidth, cord.Color) = (isLit ? 6 : 5, isLit ? SKColor.Parse("#F4C66E") : SKColor.Parse("#6656C0"));
        canvas.DrawPath(way, cord);
        if (!isLit)
            return;
        (cord.StrokeWidth, cord.Color) = (2.6f, SKColor.Parse("#FFF4CC"));
        canvas.DrawPath(way, cord);
    }
}
