using System.Numerics;

namespace Engine;

/// <summary>
/// The place of something that moves in the fixed steps of a <see cref="Stage"/>. Contacts are found at its true place; between two
/// steps it is shown a little further on its way, so that it moves evenly at any rate of pictures and never lags behind.
/// </summary>
public struct Glide
{
    private Vector2 _way;

    /// <summary>Where the last step has put it.</summary>
    public Vector2 Place { get; private set; }

    /// <summary>Puts it somewhere else without a way between.</summary>
    public void Put(Box box, Vector2 place)
    {
        _way = Vector2.Zero;
        box.Position = Place = place;
    }

    /// <summary>One step.</summary>
    public void Move(Box box, Vector2 way)
    {
        _way = way;
        box.Position = Place += way;
    }

    /// <summary>Once a frame, after the steps.</summary>
    public readonly void Show(Box box, Stage? stage) => box.Position = Place + (_way * (stage?.Ahead ?? 0));
}
