namespace Tarvello;

internal sealed class MineFeature : Feature
{
    public MineFeature() => Carried.On<HellMineModel>("hellMine", static mine => GameManager.Backend.HellMine.Refresh(mine));

    public override void Tick(double now) => GameManager.Backend.HellMine.Update();
}
