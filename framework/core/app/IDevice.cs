namespace OrrisKit;

/// <summary>Facts about the device that the game runs on.</summary>
public interface IDevice
{
    string PlatformString { get; }

    string GetDeviceUniqueIdentifier();

    bool IsEditor();

    /// <summary>Development builds write the local log and offer the developer options.</summary>
    bool IsDevelopment();

    /// <summary>The running mean of 1 / <paramref name="deltaTime"/> over all calls.</summary>
    double GetAverageFps(double deltaTime);

    /// <summary>The part of the display that the on-screen keyboard covers, 0 to 1.</summary>
    float GetKeyboardHeightRatio(bool includeInput);

    int GetKeyboardHeight(bool includeInput);

    bool IsValidEmail(string? email);

    void Exit();
}
