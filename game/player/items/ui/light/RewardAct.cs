using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>What happens in the light from the birth of a thing to its way home. All follows from the seconds since it began.</summary>
internal abstract class RewardAct(RewardStage stage)
{
    /// <summary>So long nobody can have meant it.</summary>
    private const double LeastSeconds = 0.25;

    private double _start;

    /// <summary>The next one may come.</summary>
    public bool IsOver { get; protected set; }

    /// <summary>Stands there until the player has answered.</summary>
    public virtual bool Waits => false;

    /// <summary>A finger or key that is held down hurries it on.</summary>
    public bool CanBeHurried => !Waits && Age >= LeastSeconds;

    /// <summary>The player has tapped it on, and knows that it is gone.</summary>
    public bool WasHurried { get; private set; }

    protected RewardStage Stage => stage;

    protected double Age => Time.UnscaledNow - _start;

    protected virtual double EarliestTap => LeastSeconds;

    public void Begin()
    {
        _start = Time.UnscaledNow;
        stage.Clear();
        Appear();
        Move(0);
    }

    public void Update() => Move((float)Age);

    /// <summary>The window has another size: everything stands where it belongs now, as far as it has come.</summary>
    public virtual void PlaceAgain()
    {
        stage.Clear();
        Appear();
        Update();
    }

    public void Tap()
    {
        if (Age < EarliestTap)
            return;
        WasHurried = true;
        Answer();
    }

    /// <summary>Whoever doesn't want it now finds it where everything lies that he owns.</summary>
    public virtual void PutAway() => Answer();

    protected abstract void Appear();

    protected abstract void Move(float age);

    /// <summary>The player has seen enough, or has pressed the button.</summary>
    protected abstract void Answer();

    /// <summary>From 0 to 1 between two moments.</summary>
    protected static float Between(float age, float from, float seconds) => Math.Clamp((age - from) / seconds, 0, 1);

    /// <summary>From nothing to its size, a little too large on the way.</summary>
    protected static float Birth(float share) => share <= 0 ? 0 : Math.Max(0, 1 + (2.9f * MathF.Pow(share - 1, 3)) + (1.9f * MathF.Pow(share - 1, 2)));

    /// <summary>The same for what is put together from many pictures: smaller ones would have to be painted anew.</summary>
    protected static float LateBirth(float share) => Math.Max(0.71f, Birth(share));

    protected static void Scale(Component what, float scale) => what.SceneObject.Box.Scale = new(Math.Max(0, scale));

    /// <summary>Springs up in its place.</summary>
    protected static void SpringUp(Component what, float age, float from)
    {
        what.SceneObject.SetActive(age > from);
        Scale(what, Curves.Spring(Between(age, from, 0.22f)));
    }
}
