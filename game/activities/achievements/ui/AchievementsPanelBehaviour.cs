using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>A night in which everything that one can reach hangs as a star. The one just earned comes first.</summary>
public sealed class AchievementsPanelBehaviour : CharacterPopupContent
{
    internal readonly VirtualList _loopScroll = new() { Cell = AchievementCell.Create, Spacing = new Vector2(0, 12), Padding = new Padding(16, 0, 16, 16) };

    private readonly SceneObject _light = new SceneObject("Light")
    {
        new Rays(SKColor.Parse("#FFC564").WithAlpha(0xB0), 22, softness: 0.12f).Create().Size(1300, 1300).At(Anchor.Center),
    }.Size(10, 10).At(Anchor.Top, 0, -150);

    private int _shownFirst;

    private AchievementsPanelBehaviour() => _loopScroll.HeightOf = HeightOf;

    public static SceneObject Create()
    {
        var panel = new AchievementsPanelBehaviour();
        return new SceneObject("Achievements", new Mask(), panel) { Look.NightSky(0.16f).Fill(), panel._light, Look.List("List", panel._loopScroll).Fill() };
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
        var first = achievements is [{ IsAbleToBeClaimed: true } ready, ..] ? ready.Id : 0;
        _light.SetActive(first != 0);
        _loopScroll.Replace(achievements);
        if (first != 0 && first != _shownFirst)
        {
            AudioManagerBehaviour.PlayLevelUp();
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

    private float HeightOf(object achievement) =>
        _loopScroll.Items is [var first, ..] && first == achievement && ((Achievement)achievement).IsAbleToBeClaimed ? AchievementCell.ReadyHeight : AchievementCell.Height;
}
