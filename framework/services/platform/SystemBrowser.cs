/*
 * Passes on a page's absolute address; OpenPage refuses other schemes beforehand.
 */
using Engine;

namespace OrrisKit;

internal sealed class SystemBrowser : IWebBrowser
{
    public void Open(Uri page) => WebLinks.Open(page.AbsoluteUri);
}
