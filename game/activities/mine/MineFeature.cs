namespace Tarvello;

internal sealed class MineFeature : Feature
{
    public override void Tick(double now) => GameManager.Backend.HellMine.Update();
}
