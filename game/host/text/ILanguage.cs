namespace TarvelLogic;

/// <summary>The game logic's way to the translated texts.</summary>
public interface ILanguage
{
    string Get(string tag, params object?[] parameters);
}
