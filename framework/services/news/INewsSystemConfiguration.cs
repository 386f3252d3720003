namespace OrrisKit;

/// <summary>What the news system asks of the game that shows it.</summary>
public interface INewsSystemConfiguration
{
    double NewsValidityInSeconds { get; }

    /// <summary>Characters of a paragraph that a card shows.</summary>
    int ShortcutLength { get; }

    /// <summary>For articles without a picture of their own.</summary>
    ImageBundle DefaultHeaderBundle { get; }

    /// <summary>Shows the whole article.</summary>
    void OpenNews(int id);

    /// <summary>Hears what an article's web page says, where the game shows such pages itself. The system's browser tells nothing.</summary>
    void OnHtmlReturnedData(string returnedData);

    /// <summary>Added to the address of every article's web page.</summary>
    IReadOnlyDictionary<string, string>? GetHtmlParameters();
}
