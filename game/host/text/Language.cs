namespace Tarvello;

/// <summary>Gives the game logic the texts of the chosen language.</summary>
public sealed class Language : ILanguage
{
    public string Get(string tag, params object?[] parameters) =>
        Translations.Instance?.Get(tag, parameters) ?? Translations.NOT_FOUND_STRING;
}
