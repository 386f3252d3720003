using System.ComponentModel;
using System.Diagnostics;

namespace OrrisKit;

internal sealed class SystemBrowser : IWebBrowser
{
    public void Open(Uri page)
    {
        try
        {
            using var _ = Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true });
        }
        catch (Exception exception) when (exception is Win32Exception or InvalidOperationException or PlatformNotSupportedException)
        {
            Log.Warning("No browser could be started: " + exception.Message);
        }
    }
}
