using System.Numerics;

namespace Engine;

/// <summary>
/// Many click twice from habit, or tap on without looking. Such a tap does only what the one before it did: everything else waits until the
/// finger has rested, or has tapped there in vain for a while.
/// </summary>
internal sealed class TappingFinger
{
    /// <summary>Presses that follow each other sooner and nearer are one tapping finger.</summary>
    private const double SecondsOfRest = 0.6;
    private const float WayOfTapping = 40;

    /// <summary>Whoever taps so long at one thing has seen it.</summary>
    private const double SecondsOfInsisting = 1.5;

    /// <summary>A price often comes up where something free has just been tapped, and many go on tapping there at their ease.</summary>
    private const double SecondsToReadPrice = 2;

    /// <summary>What lay beneath a reward, or has come up over the world.</summary>
    private const double SecondsToSee = 1.2;

    private static readonly Vector2 Elsewhere = new(float.MaxValue);

    private ClickMeaning? _got;
    private bool _wasAnywhere;
    private double _gotAt = double.NegativeInfinity;
    private double _lastPress = double.NegativeInfinity;
    private Vector2 _place = Elsewhere;

    /// <summary>The last press came from a finger that taps on at one place.</summary>
    public bool IsTappingOn { get; private set; }

    /// <summary>Whoever taps there next without having moved still taps at one place: what he would tap has changed its own.</summary>
    public void StayAt(Vector2 place) => _place = place;

    /// <summary>That was no tap: the next one is the first, unless the finger taps on.</summary>
    public void StopList(Vector2 place)
    {
        IsTappingOn = !HasRested(place);
        if (IsTappingOn)
            _lastPress = Time.UnscaledNow;
    }

    /// <summary>It can't be used yet. Whoever has gone there and taps on means what it will do.</summary>
    public void PressInVain(Vector2 place, ClickMeaning? meaning)
    {
        if (HasMoved(place))
            _got = meaning;
        StopList(place);
        _place = place;
    }

    /// <summary>The press became a drag, or the player has looked where he presses next.</summary>
    public void Rest() => _place = Elsewhere;

    /// <summary>A key stands for a tap anywhere.</summary>
    public void PressKey() => (_gotAt, _lastPress) = (Time.UnscaledNow, Time.UnscaledNow);

    /// <param name="meaning">None of what takes every tap, such as the world.</param>
    /// <returns>Whether the press counts.</returns>
    public bool Press(Vector2 place, ClickMeaning? meaning)
    {
        var (now, hasMoved, hasRested) = (Time.UnscaledNow, HasMoved(place), HasRested(place));
        (_place, _lastPress, IsTappingOn) = (place, now, !hasRested);
        if (meaning != null && !hasMoved && !IsMeant(meaning, hasRested, now))
            return false;
        (_gotAt, _wasAnywhere) = (now, meaning == null);
        // Rewards that one taps through in between don't slow down whoever goes on claiming.
        if (hasMoved || meaning != null)
            _got = meaning;
        return true;
    }

    private bool HasMoved(Vector2 place) => Vector2.Distance(place, _place) > WayOfTapping;

    private bool HasRested(Vector2 place) => HasMoved(place) || Time.UnscaledNow - _lastPress is < 0 or >= SecondsOfRest;

    private bool IsMeant(ClickMeaning meaning, bool hasRested, double now)
    {
        var since = now - _gotAt;
        if (meaning.IsCoveredBy(_got))
            return hasRested || since >= (meaning.Price > 0 ? SecondsOfInsisting : meaning.IsMeantOnce ? SecondsOfRest : 0);
        return meaning.Price > 0
            ? hasRested && Math.Min(since, now - meaning.PricedSince) >= SecondsToReadPrice
            : (hasRested && (!_wasAnywhere || since >= SecondsToSee)) || since >= SecondsOfInsisting;
    }
}
