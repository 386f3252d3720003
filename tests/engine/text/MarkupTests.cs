/*
 * Checks how Markup.Parse cuts a text into pieces, each with its text, its look and perhaps a
 * picture. The first theory joins the pieces again to see which tags vanish and which stay as
 * text, the second reads the picture, and the last test follows the look through nested tags.
 */
using Engine;
using SkiaSharp;

namespace Tarvello.Engine.Tests;

public sealed class MarkupTests
{
    /// <summary>
    /// Unknown, unfinished or wrongly filled tags stay visible, while stray end tags disappear.
    /// Inside noparse even known tags are text.
    /// </summary>
    [Theory]
    [InlineData("plain", "plain")]
    [InlineData("<b>bold</b> <i>x</i>", "bold x")]
    [InlineData("4 < 5 and 6 > 5", "4 < 5 and 6 > 5")]
    [InlineData("<unknown>stays</unknown>", "<unknown>stays</unknown>")]
    [InlineData("<color=green>2</color>/<color=#FF0000>3 </color >", "2/3 ")]
    [InlineData("<color=nocolour>stays", "<color=nocolour>stays")]
    [InlineData("</b>a stray end</color>", "a stray end")]
    [InlineData("<noparse><b>shown</b></noparse>", "<b>shown</b>")]
    [InlineData("a<br>b", "a\nb")]
    [InlineData("<b", "<b")]
    [InlineData("<>", "<>")]
    [InlineData("<line-height=50%>tags of other tools</line-height>", "tags of other tools")]
    public void TextWithoutItsTags(string text, string shown) => Assert.Equal(shown, string.Concat(Markup.Parse(text).Select(static piece => piece.Text)));

    /// <summary>
    /// Without a sheet of its own a picture comes from "emoji", and an index is kept as text just
    /// like a name.
    /// </summary>
    [Theory]
    [InlineData("<sprite=\"text_icons\" index=12>", "text_icons", "12")]
    [InlineData("<sprite=\"text_icons\" name=\"gem bag\">", "text_icons", "gem bag")]
    [InlineData("<sprite index=3>", "emoji", "3")]
    [InlineData("<sprite=7>", "emoji", "7")]
    [InlineData("<sprite name=\"smile\">", "emoji", "smile")]
    public void InlinePictures(string text, string sheet, string name) =>
        Assert.Equal(new InlinePicture(sheet, name), Assert.Single(Markup.Parse(text)).Picture);

    [Fact]
    public void NestedTagsGiveBackWhatTheyHadChanged()
    {
        // The colour ends inside the bold part, so the tags overlap: "c" is bold and coloured, "d"
        // is still bold without colour, and "e" is plain again.
        var pieces = Markup.Parse("<color=#11223344>a<size=60%><voffset=0.2em>b</voffset></size><b>c</color>d</b>e", 20);
        Assert.Equal(["a", "b", "c", "d", "e"], pieces.Select(static piece => piece.Text));
        Assert.Equal(new SKColor(0x11, 0x22, 0x33, 0x44), pieces[0].Look.Color);
        Assert.Equal(0.6f, pieces[1].Look.Scale, 4);
        Assert.Equal(0.2f, pieces[1].Look.Rise, 4);
        Assert.Equal((true, true), (pieces[2].Look.IsBold, pieces[2].Look.Color != null));
        Assert.Equal((true, null), (pieces[3].Look.IsBold, pieces[3].Look.Color));
        Assert.Equal(MarkupLook.Plain, pieces[4].Look);
    }
}
