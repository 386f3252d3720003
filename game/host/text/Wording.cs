namespace Tarvello;

/// <summary>
/// How everything is written just now. What remembers that it has nothing new to write remembers this, too, or it would go on in the
/// language or notation that the player has left.
/// </summary>
internal readonly record struct Wording(LanguageTranslation? Language, CurrencyNotation Notation)
{
    public static Wording Now => new(Translations.Instance?.Translation, GameManager.Settings.GetCurrencyNotation());
}
