/*
 * Shows a reward as a row of clickable pictures with their amounts. `In` builds the empty row and
 * `SetupReward` fills it; `_shown` holds what was last drawn.
 */
namespace Tarvello;

/// <summary>What one gets, in a line: each thing with its amount beside it.</summary>
internal sealed class RewardLine(float size, TextStyle style, string beforeAmount = "") : Component
{
    private (Reward? Reward, Wording Wording) _shown;

    public SceneObject In(string name) => new(name, this, new Row { Spacing = size * 0.2f, Align = Align.Center, CrossAlign = Align.Stretch });

    public void SetupReward(Reward? reward)
    {
        var shown = (reward, Wording.Now);
        // The same reward under the same wording leaves the row untouched, so repeated calls are
        // cheap. A change of wording alone rebuilds it.
        if (shown == _shown)
            return;
        _shown = shown;
        SceneObject.DestroyChildren();
        foreach (var item in reward?.GetItems().OfType<Item>() ?? [])
        {
            SceneObject.Add(new SceneObject("Thing")
            {
                ThingStand.Create(item.GetName(), new ThingStand { Id = item.Graphic }, () => item.ShowPopup()).Size(size, size).At(Anchor.Center),
            }.Size(size, 0));
            SceneObject.Add(new SceneObject(item.GetName() + " Amount", new Label(beforeAmount + StringFormat.FormatCurrency(item.Amount), style) { FitsWidth = true }));
        }
    }
}
