/*
 * Shows the logged-in user's extra level and its income boost in percent. It starts hidden, and
 * the top bar calls Refresh, which hides it again without a user or at level 0.
 */
namespace Tarvello;

/// <summary>Tells what the levels beyond the level table add to the income.</summary>
public sealed class ExtraLevelBoostBehaviour : Component
{
    internal readonly Label _text = new("", Look.Tiny with { Size = 16, Color = Look.Lilac });

    internal SceneObject Create() => new SceneObject("Extra Level", _text, this).Hidden();

    public void Refresh()
    {
        if (GameManager.Backend.LoggedInUser?.GetExtraLevelInformation().Level is not (> 0 and var level))
        {
            SceneObject.Deactivate();
            return;
        }

        SceneObject.Activate();
        // Halves go to the even number: a boost of 0.125 is 12.5 percent and is written as 12.
        var percents = MathF.Round((float)GameManager.Player.GetExtraExperienceBoostValue() * 100, MidpointRounding.ToEven);
        _text.Text = GameManager.Language.Get("EXTRA_LEVEL_BOOST_INFO", level, percents);
    }
}
