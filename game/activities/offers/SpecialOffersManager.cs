namespace TarvelLogic;

/// <summary>Shows one timed offer at a time.</summary>
public sealed class SpecialOffersManager(SpecialOffersConfiguration? config, bool dontWarnAboutMissingData)
    : DataObject<SpecialOffersConfiguration>(config, dontWarnAboutMissingData)
{
    public void TryDisplay() { }

    public void DisplaySpecialOffer(int id) { }

    public void TestSpecialOffer() { }
}

public sealed class SpecialOffersConfiguration;
