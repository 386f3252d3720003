namespace Tarvello;

/// <summary>What one tab of the player's own screen shows.</summary>
public abstract class CharacterPopupContent : Component
{
    /// <summary>Called for the chosen tab and, with false, for all others.</summary>
    public virtual void Enable(bool enable) => SceneObject.SetActive(enable);

    /// <summary>Makes ahead what the tab will need. Called once.</summary>
    public virtual void CreatePools()
    {
    }
}

/// <summary>A tab that a feature adds to the player's own screen.</summary>
/// <param name="Tag">Key of its name.</param>
/// <param name="Badges">The screen whose marks it carries.</param>
/// <param name="Create">Makes its content, switched off or on, with a <see cref="CharacterPopupContent"/>.</param>
internal sealed record CharacterTab(CharacterPopupBehaviour.Tab Tab, string Tag, string Picture, PopAbleType Badges, Template Create);
