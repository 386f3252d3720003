namespace Tarvello.Server;

/// <summary>The pages about privacy and terms that the game opens in the browser: content/pages/NAME.html.</summary>
internal static class Pages
{
    public const string Prefix = "/pages";

    public static void MapPages(this WebApplication app, string contentFolder) =>
        app.Map(Prefix + "/{name}", http => WriteAsync(http, contentFolder, (string)http.Request.RouteValues["name"]!));

    public static async Task WriteAsync(HttpContext http, string contentFolder, string name)
    {
        var file = Path.Combine(contentFolder, "pages", name + ".html");
        // Only the letters of a page's name, so that no address leads out of the folder.
        if (!name.All(static letter => char.IsAsciiLetterLower(letter) || letter == '-') || !File.Exists(file))
        {
            http.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        http.Response.ContentType = "text/html; charset=utf-8";
        http.Response.Headers.ContentSecurityPolicy = "default-src 'none'; style-src 'unsafe-inline'";
        await http.Response.WriteAsync(await File.ReadAllTextAsync(file));
    }
}
