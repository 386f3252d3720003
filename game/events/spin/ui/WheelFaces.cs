using SkiaSharp;

namespace Tarvello;

/// <summary>A wheel's face in its last few looks, painted once each: with other lamps, and with and without the blur of its speed.</summary>
/// <typeparam name="T">All that a look depends on.</typeparam>
internal sealed class WheelFaces<T> : IDisposable where T : struct, IEquatable<T>
{
    private const int Most = 6;

    private readonly List<Face> _faces = [];
    private int _versions;

    /// <param name="radius">Of the disc, in units.</param>
    /// <param name="scale">Pixels a unit.</param>
    /// <param name="paint">Paints it with its middle at zero, in units.</param>
    public Face Get(T look, float radius, float scale, PictureCache cache, Action<Painter, SKCanvas> paint)
    {
        // A clear pixel all around.
        var size = ((int)MathF.Ceiling(radius * scale) * 2) + 2;
        var known = _faces.Find(face => face.Look.Equals(look) && face.Size == size);
        if (known == null)
        {
            // A picture may still be on its way: then the next look is another one.
            known = _faces.Count < Most ? new Face() : _faces[0];
            if (known.Size != size)
            {
                known.Surface?.Dispose();
                known.Surface = Surfaces.Create(size, size);
            }

            (known.Look, known.Size, known.Version) = (look, size, ++_versions);
            var canvas = known.Surface!.Canvas;
            canvas.Clear();
            canvas.Save();
            canvas.Translate(size / 2f, size / 2f);
            canvas.Scale(scale);
            using (var painter = new Painter(canvas, cache, scale))
                paint(painter, canvas);
            canvas.Restore();
        }

        _faces.Remove(known);
        _faces.Add(known);
        return known;
    }

    public void Dispose()
    {
        foreach (var face in _faces)
            face.Surface?.Dispose();
        _faces.Clear();
    }

    internal sealed class Face
    {
        public T Look { get; set; }
        public int Size { get; set; }
        public int Version { get; set; }
        public SKSurface? Surface { get; set; }
    }
}
