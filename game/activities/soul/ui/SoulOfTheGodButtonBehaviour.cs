namespace Tarvello;

/// <summary>The player's own soul above its cloud in heaven, as far as it has come.</summary>
internal sealed class SoulOfTheGodButtonBehaviour : HeavenPlace
{
    private readonly SoulStoneBehaviour _stone = new();

    public SoulOfTheGodButtonBehaviour()
        : base("Soul", "HEAVEN_SOUL", "")
    {
        RequiredLevel = static () => GameManager.Backend.NetworkConfiguration.SoulOfTheGodRequiredLevel;
        Open = static () => Screens.Open(PopAbleType.SoulOfTheGodEnhancePanel);
    }

    protected override SceneObject CreateThing() => _stone.Create(322);

    protected override void ShowThing(bool isLocked)
    {
        _stone.Setup(null);
        _stone.Heat = isLocked ? -1 : 0;
    }
}
