using SkiaSharp;

namespace Tarvello;

/// <summary>The player's own soul above its cloud in heaven, as far as it has come.</summary>
internal sealed class SoulOfTheGodButtonBehaviour : HeavenPlace
{
    private const float Height = 310;

    private readonly SoulStoneBehaviour _stone = new();

    public SoulOfTheGodButtonBehaviour()
        : base("Soul", "HEAVEN_SOUL", "")
    {
        RequiredLevel = static () => GameManager.Backend.NetworkConfiguration.SoulOfTheGodRequiredLevel;
        Open = static () => Screens.Open(PopAbleType.SoulOfTheGodEnhancePanel);
    }

    protected override SKColor Shade => SKColor.Parse("#FFB23E");

    protected override float Breadth => 428;

    protected override SceneObject CreateThing(float size) => new SceneObject("Thing")
    {
        _stone.Create(Height * size).At(Anchor.Bottom),
    }.Size(Height * SoulStone.Shape * size, Height * size).At(Anchor.Center, 0, Height * size / 2).PivotAt(0.5f, 0);

    /// <summary>It is there before all others, and flares up while they come.</summary>
    protected override float ComingFrom(float age)
    {
        if (!IsLocked && age < 1)
            _stone.Heat = Math.Clamp(1 - (age / 0.6f), 0, 1);
        return 0;
    }

    protected override void ShowThing(bool isLocked)
    {
        _stone.Setup(null);
        _stone.Heat = isLocked ? -1 : 0;
    }
}
