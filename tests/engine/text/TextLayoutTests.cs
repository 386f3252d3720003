/*
 * Checks how TextLayout.Get breaks, shrinks and aligns a text, and how a finished layout answers
 * questions about carets, selections, links and points. Expected widths are mostly taken from
 * other layouts in the same style rather than written as numbers, so the tests do not hang on the
 * exact font. The last test also paints a layout and looks for its pixels through RightmostInk.
 */
using Engine;
using SkiaSharp;

namespace Tarvello.Engine.Tests;

public sealed class TextLayoutTests
{
    private static readonly TextStyle Style = new() { Size = 20 };
    private const string Long = "Life began in warm water, long before anyone was there to count the cells";

    [Fact]
    public void WrappingCuttingAndShrinkingKeepATextInItsPlace()
    {
        var wrapped = TextLayout.Get(Long, Style, 200);
        Assert.True(wrapped.LineCount > 2 && wrapped.Width <= 200 && !wrapped.IsCut);

        var cut = TextLayout.Get(Long, Style with { MaxLines = 2 }, 200);
        Assert.Equal((2, true), (cut.LineCount, cut.IsCut));

        var line = TextLayout.Get(Long, Style with { Wraps = false });
        Assert.Equal(1, line.LineCount);

        var shrunk = TextLayout.Get("CONGRATULATIONS", Style with { SmallestSize = 6, Wraps = false }, 100, 30);
        // Shrinking may miss the room by one unit, here in width and below in height.
        Assert.True(shrunk.Width <= 101 && shrunk.FontScale < 1 && shrunk.LineCount == 1);

        var shrunkLines = TextLayout.Get(Long, Style with { SmallestSize = 5 }, 200, 60);
        Assert.True(shrunkLines.Height <= 61 && !shrunkLines.IsCut);
    }

    [Theory]
    [InlineData("This is as far as time has come. Your world will still grow.")]
    [InlineData("So viel kostet das Leben in genau diesem kurzen Augenblick\u00A0!")]
    public void NoWordStaysAloneInTheLastLineUnlessAPlayerWroteIt(string text)
    {
        var all = TextLayout.Get(text, Style);
        // Five units less than the whole line needs, so plain breaking would push just the last
        // word down.
        var width = all.Width - 5;
        var written = TextLayout.Get(text, Style with { HasMarkup = false }, width);
        foreach (var align in new[] { TextAlign.Left, TextAlign.Center })
        {
            var balanced = TextLayout.Get(text, Style with { Align = align }, width);
            Assert.Equal((2, 2), (written.LineCount, balanced.LineCount));
            // Text without markup counts as written by a player and is broken plainly: its first
            // line stays over 75% of the width. The other text is balanced, which brings its
            // widest line under 65%.
            Assert.True(written.Width > width * 0.75f && balanced.Width < width * 0.65f, $"{align}: {written.Width} and {balanced.Width} of {width}");
        }

        Assert.True(TextLayout.Get("Your world will still grow\nno", Style with { Align = TextAlign.Center }, width).Width > 200, "A line of its own was meant so.");
        // A name that was cut within a picture letter ends in half of it.
        Assert.Equal(2, TextLayout.Get("Your world will still grow, says Mira\uD83D…", Style, 250).LineCount);
    }

    [Fact]
    public void AlignmentMovesTheTextInsideItsPlace()
    {
        // x is the share of the free room that lies left of the text: a text 40 wide in 300 starts
        // at 0, 130 or 260.
        foreach (var (align, x) in new[] { (TextAlign.Left, 0f), (TextAlign.Center, 0.5f), (TextAlign.Right, 1f) })
        {
            var layout = TextLayout.Get("abc", Style with { Align = align, Place = TextPlace.Bottom });
            var offset = layout.OffsetIn(new SKSize(300, 100));
            Assert.Equal((300 - layout.Width) * x, offset.X, 2);
            Assert.Equal(100 - layout.Height, offset.Y, 2);
            // The caret before the first letter stands where the letter is drawn, also with a given width.
            Assert.Equal(offset.X, TextLayout.Get("abc", Style with { Align = align }, 300).CaretAt(0).Left, 1);
        }
    }

    [Fact]
    public void CaretsAndSelectionsCountCharactersAsStringsDo()
    {
        var layout = TextLayout.Get("a😀bc", Style with { HasMarkup = false });
        // The emoji takes two characters of a string, at 1 and 2. Index 2 would fall inside it and
        // is left out, so "b" begins at 3 and the end is 5.
        var places = new[] { 0, 1, 3, 4, 5 }.Select(index => layout.CaretAt(index).Left).ToArray();
        Assert.Equal(places.Order(), places);
        Assert.Equal(5, places.Distinct().Count());
        Assert.Equal(layout.Width, places[^1], 1);
        for (var i = 0; i < places.Length; i++)
            Assert.Equal(new[] { 0, 1, 3, 4, 5 }[i], layout.IndexAt(new SKPoint(places[i] + 0.5f, 5)));
        // A point far right of the text gives the end, not an error.
        Assert.Equal(5, layout.IndexAt(new SKPoint(500, 5)));

        // The ends may come in reverse order: 3 and 1 select "bc".
        var chosen = Assert.Single(TextLayout.Get("abcd", Style with { HasMarkup = false }).Selection(3, 1));
        Assert.Equal(TextLayout.Get("bc", Style).Width, chosen.Width, 0.5f);

        // An empty text still needs a caret of a line's height, and any point in it means index 0.
        var empty = TextLayout.Get("", Style);
        Assert.True(empty.CaretAt(0).Height > 15 && empty.IndexAt(new SKPoint(9, 9)) == 0);
    }

    [Fact]
    public void LinksAreFoundAndPicturesTakeTheirRoom()
    {
        var layout = TextLayout.Get("Read the <link=\"terms\">terms of use</link> now", Style);
        Assert.Null(layout.LinkAt(new SKPoint(5, 10)));
        // The width up to the first "t" of the link lies at that letter's right edge, inside the
        // link or at its border with the next letter.
        Assert.Equal("terms", layout.LinkAt(new SKPoint(TextLayout.Get("Read the t", Style).Width, 10)));

        var withPicture = TextLayout.Get("5<sprite=\"text_icons\" index=0>", Style);
        // At size 20 a picture takes 25 units and stands for one character in PlainText.
        Assert.Equal(TextLayout.Get("5", Style).Width + 25, withPicture.Width, 1);
        Assert.Equal(2, withPicture.PlainText.Length);
    }

    [Theory]
    [InlineData("<b>x</b>")]
    [InlineData("<sprite index=1><color=red>")]
    [InlineData("</noparse>")]
    public void WhatOtherPlayersWroteIsOnlyText(string text) => Assert.Equal(text, TextLayout.Get(text, Style with { HasMarkup = false }).PlainText);

    /// <summary>In a name as in a message, and under the caret: few machines have letters for them all.</summary>
    [Fact]
    public void WrittenEmojisArePicturesThatStayWhatWasWritten()
    {
        // A thumb and its skin tone, two characters each in a string. Together they make one
        // picture 25 wide, so the caret behind it has index 1 + 4 = 5.
        const string thumb = "\U0001F44D\U0001F3FD";
        var layout = TextLayout.Get($"a{thumb}b", Style with { HasMarkup = false });
        Assert.Equal($"a{thumb}b", layout.PlainText);
        Assert.Equal(TextLayout.Get("ab", Style).Width + 25, layout.Width, 1);
        Assert.Equal(layout.CaretAt(1 + thumb.Length).Left, layout.CaretAt(1).Left + 25, 1);
        Assert.Equal(1 + thumb.Length, layout.IndexAt(new SKPoint(layout.CaretAt(1 + thumb.Length).Left + 0.5f, 5)));
    }

    [Fact]
    public void OnlyTheFirstCharactersAreDrawnWhenAsked()
    {
        var layout = TextLayout.Get("IIIIIIII", Style);
        // With three of eight letters drawn, the last ink must lie between the carets 2 and 3,
        // give or take a unit. A count beyond the text draws it all, and zero draws nothing.
        Assert.InRange(RightmostInk(layout, 3), layout.CaretAt(2).Left, layout.CaretAt(3).Left + 1);
        Assert.InRange(RightmostInk(layout, 100), layout.CaretAt(7).Left, layout.Width + 1);
        Assert.Equal(-1, RightmostInk(layout, 0));
    }

    /// <summary>
    /// Searches the columns from the right and returns the first with clear ink, or -1 for an empty
    /// picture. The limit of 100 passes over the faint edges of smoothed letters.
    /// </summary>
    private static int RightmostInk(TextLayout layout, int characters)
    {
        using var surface = SKSurface.Create(new SKImageInfo(200, 40, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using var cache = new PictureCache();
        using var painter = new Painter(surface.Canvas, cache);
        painter.Text(layout, 0, 0, null, characters);
        using var pixels = surface.PeekPixels();
        for (var x = 199; x >= 0; x--)
        {
            for (var y = 0; y < 40; y++)
            {
                if (pixels.GetPixelColor(x, y).Alpha > 100)
                    return x;
            }
        }

        return -1;
    }
}
