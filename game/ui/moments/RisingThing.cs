using System.Numerics;

namespace Tarvello;

/// <summary>What rises out of the sea in a great moment, what is said about it, and where it goes home. Its size is in the painted world's units.</summary>
internal abstract class RisingThing
{
    /// <summary>Seconds after which it has risen, and its words stand there.</summary>
    public const float AllThere = 1.3f;

    private const float Shortest = 1.9f;

    private readonly List<(SceneObject Object, CanvasGroup Group, Vector2 Place)> _words = [];
    private float _secondsToRead;

    /// <summary>Seconds after which it flies home: one may read all that is said first.</summary>
    public float Leaves => Math.Max(Shortest, AllThere + _secondsToRead);

    /// <summary>Of its middle, from the world's upper edge.</summary>
    public abstract float Y { get; }

    public abstract float Height { get; }

    /// <summary>Those of more weight come first.</summary>
    public abstract int Weight { get; }

    /// <summary>Where the player finds it again; none while that is away.</summary>
    public abstract Box? Home { get; }

    /// <summary>As large as it is there, in shares of its size here.</summary>
    public abstract float SizeAtHome { get; }

    public IReadOnlyList<(SceneObject Object, CanvasGroup Group, Vector2 Place)> Words => _words;

    /// <summary>The thing itself, around the middle of its rectangle.</summary>
    public abstract SceneObject Create();

    /// <summary>Many of one kind share one moment.</summary>
    public virtual void Join(List<RisingThing> waiting)
    {
    }

    /// <param name="age">Seconds since the world has held its breath.</param>
    public virtual void Move(float age)
    {
    }

    /// <summary>One bell: it is there.</summary>
    public abstract void Sound();

    public virtual void Arrive()
    {
    }

    protected static float Between(float age, float from, float seconds) => Math.Clamp((age - from) / seconds, 0, 1);

    /// <param name="y">Of its middle, from the world's upper edge.</param>
    protected void Say(SceneObject words, float width, float height, float y, float x = 0)
    {
        var group = new CanvasGroup { Alpha = 0, BlocksRaycasts = false };
        words.Add(group);
        words.Size(width, height).At(Anchor.Top).PivotAt(0.5f, 0.5f);
        _words.Add((words, group, new Vector2(x, y)));
        _secondsToRead += words.GetInChildren<Label>().Sum(static label => Reading.SecondsFor(label.Text, label.Style));
    }
}
