/*
 * Turns a visitor into a member, by joining at once or by applying. A successful join runs
 * `Enter`: the gate sinks, the fire welcomes the newcomer, and after a pause the page is refreshed
 * and glides from the visitor's layout to the member's. `_isEntering` spans all of this and blocks
 * a second join. `DropEmblem` is a separate animation of the shield falling into place.
 */
using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>How a visitor becomes a member.</summary>
public sealed partial class GuildPopup
{
    private const float SecondsToDrop = 0.45f;
    private const float SecondsToSink = 0.12f;
    private const float SecondsToSettle = 0.4f;
    private const float SecondsOfWelcome = 0.9f;

    private static readonly SoundSource Drops = new("level up");

    internal readonly ButtonLoader _btnJoin;
    internal readonly ButtonLoader _btnApply;
    internal readonly SwitchBehaviour _isAlreadyApplied = new();

    private bool _isEntering;

    public void OnClickJoinGuild()
    {
        if (_isEntering)
            return;
        if (Guilds.IsInGuild)
        {
            Log.Warning("The player is in a guild already");
            return;
        }

        // Until he has taken his seat, the page stays a visitor's.
        _isEntering = true;
        Guilds.JoinGuild(_guild?.GetAsMini(), () =>
        {
            // If the join failed or the page can't show it, the flag is dropped at once, which
            // allows another try.
            if (!IsDestroyed && Guilds.IsInGuild && IsRunning)
                Enter();
            else
                _isEntering = false;
        });
    }

    public void OnClickApplyGuild()
    {
        if (Guilds.IsInGuild || _guild == null)
            Log.Warning("The player is in a guild already");
        else
            Guilds.ApplyToGuild(_guild.GetAsMini(), SetupButtons);
    }

    /// <summary>The button sinks, the newcomer takes his seat, and the place becomes his.</summary>
    private void Enter()
    {
        // Moves the gate 110 further down within 0.12 seconds and then switches it off.
        new TweenFloat(at => _gate.Put(0, _room.Y - 112 + (110 * at)), 0, 1) { Creator = this, Time = SecondsToSink, UnscaledTime = true, OnFinished = () => _gate.SetActive(false) }.Play();
        _fire.Welcomes(Vector2.Transform(new Vector2(50, _room.Y + 54), _page.Box.ToWorld));
        RoutineInvoker.RunAfterSeconds(SecondsOfWelcome, () =>
        {
            if (IsDestroyed || !_isEntering)
                return;
            // Cleared before `Refresh`, which would otherwise still meet a visitor's page.
            _isEntering = false;
            _guild = Guilds.MyGuild ?? _guild;
            // `Refresh` replaces `_view`, so the old layout has to be read before it and the new
            // one after.
            var from = _view;
            Refresh();
            var to = _view;
            _doors.Hop(this);
            new TweenFloat(at =>
            {
                // Overwrites the new layout with a mix of both at each step. The lower part stays
                // invisible up to the middle and has alpha 0.5 at 0.75.
                _view = (from.Below + ((to.Below - from.Below) * at), from.Camp + ((to.Camp - from.Camp) * at));
                // The fire has to make room first.
                _lower.Alpha = Math.Max(0, (2 * at) - 1);
                Arrange(isMoving: at < 1);
            }, 0, 1)
            {
                Creator = this, Time = SecondsToSettle, UnscaledTime = true, AnimationCurve = Curves.EaseInOut, OnFinished = () =>
                {
                    _lower.Alpha = 1;
                    Arrange();
                },
            }.Play();
        });
    }

    private void DropEmblem()
    {
        if (!IsRunning)
            return;
        Drops.Play();
        // Starts 260 above the emblem's place. `Measures` is read at each step, so the shield
        // still lands correctly if the page's measures change during the fall.
        new TweenFloat(at => _shield.Put(0, Measures.EmblemMiddle - (260 * (1 - at))), 0, 1)
        {
            Creator = this, Time = SecondsToDrop, UnscaledTime = true, AnimationCurve = Curves.Spring,
        }.Play();
    }
}
