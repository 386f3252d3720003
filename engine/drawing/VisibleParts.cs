/*
 * Cuts a picture into square tiles and returns rectangles that together cover its non-zero pixels.
 * Of goes down the tile rows, Runs joins filled neighbours within a row, and IsClear reads one
 * tile. Runs with equal left and right edges in successive rows grow into one rectangle, so
 * results don't overlap.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Finds where a picture holds anything at all, so that the clear rest of it need not be drawn.</summary>
internal static class VisibleParts
{
    private const int Tile = 64;

    /// <summary>A few rectangles of whole tiles. A texture and a small picture are one.</summary>
    public static IReadOnlyList<SKRectI> Of(SKImage picture)
    {
        using var pixels = picture.PeekPixels();
        var whole = new SKRectI(0, 0, picture.Width, picture.Height);
        // Both sides must be under 256 pixels to skip the search: 300 by 40 is still searched.
        if (pixels == null || picture.AlphaType == SKAlphaType.Opaque || (picture.Width < Tile * 4 && picture.Height < Tile * 4))
            return [whole];
        var parts = new List<SKRectI>();
        var above = new List<SKRectI>();
        for (var top = 0; top < picture.Height; top += Tile)
        {
            var row = Runs(pixels, top, Math.Min(top + Tile, picture.Height));
            // What goes on below its like is one with it.
            for (var i = 0; i < row.Count; i++)
            {
                var run = row[i];
                var same = above.FindIndex(part => part.Left == run.Left && part.Right == run.Right);
                if (same < 0)
                    continue;
                // The taller rectangle replaces the shorter: equal runs at 0 to 64 and 64 to 128
                // leave one entry, 0 to 128.
                parts.Remove(above[same]);
                row[i] = new SKRectI(run.Left, above[same].Top, run.Right, run.Bottom);
            }

            parts.AddRange(row);
            // Carries the grown rectangles on; a clear row empties this, so later runs start anew.
            above = row;
        }

        return parts;
    }

    private static List<SKRectI> Runs(SKPixmap pixels, int top, int bottom)
    {
        var runs = new List<SKRectI>();
        for (var left = 0; left < pixels.Width; left += Tile)
        {
            var right = Math.Min(left + Tile, pixels.Width);
            if (IsClear(pixels, new SKRectI(left, top, right, bottom)))
                continue;
            if (runs.Count > 0 && runs[^1].Right == left)
                runs[^1] = new SKRectI(runs[^1].Left, top, right, bottom);
            else
                runs.Add(new SKRectI(left, top, right, bottom));
        }

        return runs;
    }

    private static bool IsClear(SKPixmap pixels, SKRectI tile)
    {
        var all = MemoryMarshal.Cast<byte, uint>(pixels.GetPixelSpan<byte>());
        for (var y = tile.Top; y < tile.Bottom; y++)
        {
            // Counts in pixels of four bytes; RowBytes gives the step because rows may be padded
            // beyond the width.
            if (all.Slice((y * pixels.RowBytes / 4) + tile.Left, tile.Width).ContainsAnyExcept(0u))
                return false;
        }

        return true;
    }
}
