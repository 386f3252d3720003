/*
 * Fills a scrolling list with the sorted achievements and, when the first of them can be claimed,
 * gives it a taller cell, a light behind it and a sound. Setup does this on enabling and again
 * after each unlock or claim, so it has to bear repetition: _shownFirst keeps the entrance from
 * playing twice in a row for the same achievement. OnLateUpdate then ties the light to the list's
 * scrolling.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>A night in which everything that one can reach hangs as a star. The one just earned comes first.</summary>
public sealed class AchievementsPanelBehaviour : CharacterPopupContent
{
    internal readonly VirtualList _loopScroll = new() { Cell = AchievementCell.Create, Spacing = new Vector2(0, 12), Padding = new Padding(12, 0, 12, 16) };

    private readonly SceneObject _light = new SceneObject("Light")
    {
        new Rays(SKColor.Parse("#FFC564").WithAlpha(0xD8), 22, softness: 0.3f).Create().Size(2 * Reach, 2 * Reach).At(Anchor.Center),
        new Glow(SKColor.Parse("#FFCE60").WithAlpha(0xB0)).Create(Reach).At(Anchor.Center),
    }.Size(0, 0).At(Anchor.Top, 0, -AchievementCell.StarMiddle);

    /// <summary>Of the only rays here.</summary>
    private const float Reach = 320;

    /// <summary>
    /// Id of the ready achievement at the last Setup; 0 means that none was ready.
    /// </summary>
    private int _shownFirst;

    private AchievementsPanelBehaviour() => _loopScroll.HeightOf = HeightOf;

    public static SceneObject Create()
    {
        var panel = new AchievementsPanelBehaviour();
        return new SceneObject("Achievements", new Mask(), panel)
        {
            new SceneObject("Sky", new Drawing(static (painter, bounds) => painter.Cached("Stars to reach", bounds, DrawSky))).Fill(), panel._light, Look.List("List", panel._loopScroll).Fill(),
        };
    }

    public override void Enable(bool enable)
    {
        base.Enable(enable);
        if (enable)
            Setup();
    }

    public void Setup()
    {
        var achievements = GameManager.Achievements.GetSorted();
        // Looks at the head of the list alone, so the light and the entrance depend on GetSorted
        // putting what can be claimed first.
        var first = achievements is [{ IsAbleToBeClaimed: true } ready, ..] ? ready.Id : 0;
        _light.SetActive(first != 0);
        _loopScroll.Padding = _loopScroll.Padding with { Top = first == 0 ? 16 : 0 };
        _loopScroll.Replace(achievements);
        if (first != 0 && first != _shownFirst)
        {
            AudioManagerBehaviour.PlayLevelUp();
            // Has to follow Replace: only then does cell 0 belong to the new first achievement.
            // Without such a cell the star simply doesn't move.
            _loopScroll.Cells.GetValueOrDefault(0)?.Get<AchievementCell>()?.LetStarDown();
        }

        _shownFirst = first;
    }

    public void Refresh() => Setup();

    public void OnAchievementUnlocked(int id)
    {
        GameCenter.Instance.ReportAllAchievemnts();
        Setup();
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnAchievementUnlocked, OnAchievementUnlocked);
        Listen(EventManager.OnAchievementClaimed, Refresh);
        GameCenter.Instance.ReportAllAchievemnts();
    }

    /// <summary>The light goes where its star goes.</summary>
    protected override void OnLateUpdate() => _light.Box.Position = new Vector2(0, _loopScroll.Get<ScrollView>()!.Offset.Y - AchievementCell.StarMiddle);

    private static void DrawSky(SKCanvas canvas, SKSize size)
    {
        using var sky = new SKPaint { Shader = Shades.Down(0, size.Height, "#0E0A3E", "#1A1560", "#231C78") };
        canvas.DrawAir(size, sky);
        PaintedLand.DrawStars(canvas, size, 1);
    }

    /// <summary>
    /// Compares references, so the list must hold the very objects it asks about. A second
    /// claimable achievement still gets the common height.
    /// </summary>
    private float HeightOf(object achievement) =>
        _loopScroll.Items is [var first, ..] && first == achievement && ((Achievement)achievement).IsAbleToBeClaimed ? AchievementCell.ReadyHeight : AchievementCell.Height;
}
