using Engine;
using SkiaSharp;
using Topten.RichTextKit;

namespace Tarvello.Engine.Tests;

public sealed class FontStoreTests
{
    [Theory]
    [InlineData("Jules 4.73 Qa", FontStore.Bold)]
    [InlineData("Żółć, ğüş, é", FontStore.Black)]
    [InlineData("Жизнь на Земле", FontStore.Bold)]
    public void TheGamesOwnTypefaceDrawsTheseScripts(string text, int weight)
    {
        var fonts = new FontStore();
        var own = fonts.Get(weight);
        Assert.Equal(("Nunito", weight), (own.FamilyName[..6], own.FontWeight));
        Assert.All(text.EnumerateRunes(), letter => Assert.Same(own, fonts.ForCharacter(letter.Value, weight)));
    }

    [Fact]
    public void WithoutThePackageTextsAreStillDrawnAndEachMissingFontIsNamed()
    {
        var log = new List<string>();
        void Keep(LogLevel level, string message) => log.Add(message);
        EngineLog.Written += Keep;
        var fonts = new FontStore("/no/such/folder");
        EngineLog.Written -= Keep;
        Assert.Collection(log, line => Assert.Contains("800ExtraBold", line), line => Assert.Contains("900Black", line));

        fonts.ServeTexts();
        var text = new RichString().Add("Bacteria 中 ✓", fontSize: 20);
        using var surface = SKSurface.Create(new SKImageInfo(200, 40));
        text.Paint(surface.Canvas);
        Assert.True(text.MeasuredWidth > 50);
        new FontStore().ServeTexts();
    }

    [Theory]
    [InlineData(100_000)]
    [InlineData(0)]
    public void ATypefaceThatBrokeOffIsNamedBeforeEveryTextIsEmpty(int length)
    {
        var content = Directory.CreateTempSubdirectory("tarvello").FullName;
        const string Bold = "node_modules/@expo-google-fonts/nunito/800ExtraBold/Nunito_800ExtraBold.ttf";
        var file = Path.Combine(content, Bold);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, File.ReadAllBytes(ContentFolder.File(Bold))[..length]);
        var fault = Assert.Throws<InvalidDataException>(() => new FontStore(content)).Message;
        // Windows takes both kinds of slashes.
        Assert.Contains(file.Replace('\\', '/'), fault.Replace('\\', '/'), StringComparison.Ordinal);
        Directory.Delete(content, recursive: true);
    }
}
