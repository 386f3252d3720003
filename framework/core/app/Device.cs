using System.Net.Mail;
using Engine;

namespace OrrisKit;

public sealed class Device : IDevice
{
    /// <summary>Set by the host before the game starts, or in the build's runtime configuration.</summary>
    public const string DevelopmentSwitch = "OrrisKit.IsDevelopment";

    private readonly bool _isDevelopment = AppContext.TryGetSwitch(DevelopmentSwitch, out var isOn) && isOn;
    private double _fpsSamples;
    private double _averageFps;

    // The servers know this client by the name of the platform that it was made for.
    public string PlatformString => "android";

    public string GetDeviceUniqueIdentifier() => DeviceIdentity.Get();

    public bool IsEditor() => false;

    public bool IsDevelopment() => _isDevelopment;

    public double GetAverageFps(double deltaTime)
    {
        _fpsSamples++;
        _averageFps += (1 / deltaTime - _averageFps) / _fpsSamples;
        return _averageFps;
    }

    public float GetKeyboardHeightRatio(bool includeInput) =>
        Math.Clamp(GetKeyboardHeight(includeInput) / (float)Screen.PixelHeight, 0, 1);

    // A desktop has no keyboard that covers the picture.
    public int GetKeyboardHeight(bool includeInput) => 0;

    public bool IsValidEmail(string? email) => MailAddress.TryCreate(email, out var address) && address.Address == email;

    public void Exit() => OrriskitApplication.Quit();
}
