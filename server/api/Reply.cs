using System.Globalization;
using TarvelLogic;

namespace Tarvello.Server;

/// <summary>Fresh records that an answer can carry beside its result. Each is read when the call has ended, complete.</summary>
[Flags]
internal enum Carry
{
    Nothing = 0,
    User = 1,
    EventsCalendar = 2,
    HellMine = 4,
    Guild = 8,
    Gluttony = 16,
    EventsProgress = 32,

    /// <summary>The player's save and statistics, within the user. They are large, and the game has them: only a log-in brings them.</summary>
    Save = 64,

    /// <summary>A log-in: it succeeds even when one of the records beside the user can't be read.</summary>
    Everything = 127,
}

/// <param name="Data">JSON or a bare value, as text.</param>
/// <param name="Reward">The game grants it at once. Server items in it are only shown: they lie in the user's inventory already.</param>
internal sealed record Reply(string Data = "", Carry Carry = Carry.Nothing, RewardModel? Reward = null)
{
    public ResponseStatus Status { get; init; } = ResponseStatus.Ok;
    public string? Error { get; init; }
    public bool IsAccountDeleted { get; init; }

    /// <summary>Names of further records that come along: see <see cref="Api.Fill(string, Func{Call, object})"/>.</summary>
    public IReadOnlyList<string> Also { get; init; } = [];

    public static Reply Of(object data, Carry carry = Carry.Nothing) => new(Json.Write(data), carry);
}

/// <summary>Ends a call: what it changed is taken back, and the answer says why. Never names players or their values.</summary>
internal sealed class Refusal(int status, string reason) : Exception(reason)
{
    public Reply Reply { get; private set; } = new() { Status = (ResponseStatus)status, Error = reason };

    /// <summary>When the game asked in vain because it holds an old record, the refusal brings the new one.</summary>
    public Refusal With(Carry carry)
    {
        Reply = Reply with { Carry = carry };
        return this;
    }

    public static Refusal AccountDeleted()
    {
        var refusal = Unauthorized("This account was deleted.");
        refusal.Reply = refusal.Reply with { IsAccountDeleted = true };
        return refusal;
    }

    public static Refusal LevelRequired(int level)
    {
        var refusal = new Refusal((int)ResponseStatus.LevelRequired, "This takes a higher level.");
        refusal.Reply = refusal.Reply with { Data = level.ToString(CultureInfo.InvariantCulture) };
        return refusal;
    }

    public static Refusal BadInput(string reason) => new(400, reason);
    public static Refusal Unauthorized(string reason = "Unauthorized") => new((int)ResponseStatus.Unauthorized, reason);
    public static Refusal NotFound(string reason) => new(404, reason);
    public static Refusal Conflict(string reason) => new(409, reason);
    public static Refusal TooOften(string reason = "Too many calls of this kind: wait a minute.") => new(429, reason);
}
