/*
 * Ties gifts into the game: registers their popup and panel, passes loaded content to the manager,
 * and has it check for a due gift on each beat.
 */
namespace Tarvello;

internal sealed class GiftsFeature : Feature
{
    private Beat _look = new(1);

    public override IEnumerable<PopupToLoad> Popups => [new(PopAbleType.Gift, GiftPopupBehaviour.Create)];

    public override IEnumerable<TemplateToLoad> Parts => [new(GiftsPanelBehaviour.Create, 55)];

    public override void Take(GameSave content) => GameManager.Gifts.Initialize(content);

    public override void Tick(double now)
    {
        if (_look.IsDue(now))
            GameManager.Gifts.Update();
    }
}
