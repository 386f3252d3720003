namespace Tarvello;

internal sealed class GiftsFeature : Feature
{
    public override void Take(GameSave content) => GameManager.Gifts.Initialize(content);

    public override void Tick(double now) => GameManager.Gifts.Update();
}
