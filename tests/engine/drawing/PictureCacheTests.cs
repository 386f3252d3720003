using Engine;
using SkiaSharp;

namespace Tarvello.Engine.Tests;

public sealed class PictureCacheTests
{
    private const int Side = 10;

    [Fact]
    public void WhatIsDearStaysLongestButNeverFillsTheRoom()
    {
        using var cache = new PictureCache(capacity: 8 * Side * Side * 4);
        Keep("land", isDear: true);
        Keep("sky", isDear: true);
        for (var page = 0; page < 12; page++)
        {
            Keep(page);
            cache.Trim();
        }

        Assert.True(cache.FindKept("land") != null && cache.FindKept("sky") != null && cache.FindKept(0) == null);

        // One world after another, as when eons go by: the last one keeps its place, and pages find theirs.
        for (var world = 0; world < 6; world++)
        {
            Keep(("land", world), isDear: true);
            Keep(("sky", world), isDear: true);
            cache.Trim();
        }

        for (var page = 20; page < 26; page++)
            Keep(page);
        cache.Trim();
        Assert.NotNull(cache.FindKept(("land", 5)));
        Assert.All(Enumerable.Range(22, 4), page => Assert.NotNull(cache.FindKept(page)));

        void Keep(object key, bool isDear = false) => cache.Keep(key, Side, Side, static canvas => canvas.Clear(SKColors.Red), isDear);
    }
}
