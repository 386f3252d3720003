namespace Tarvello.Server;

/// <summary>
/// Counts wrong guesses at each password: whoever calls from a hundred networks has hardly more of them than from one. A few are left to each
/// network, so that no stranger can lock an account's owner out. A new password begins anew.
/// </summary>
internal sealed class Guesses
{
    private readonly DailyAllowance _all = new(30);
    private readonly DailyAllowance _ofEachNetwork = new(5);

    /// <exception cref="Refusal">Too many were wrong today. Whether this one is right is not said.</exception>
    public void Judge(Call call, string address, bool isRight)
    {
        var password = call.Connection.Value<string>("select secret from sign_in_ways where provider = $1 and name = $2", SignIns.Email, address) ?? address;
        var (guesses, who) = _all.Take(call, 1, password) ? (_all, password) : (_ofEachNetwork, $"{password} {call.Caller.Address}");
        if (guesses == _ofEachNetwork && !guesses.Take(call, 1, who))
            throw Refusal.TooOften("Too many wrong passwords for this account today. A new one lets you in at once.");
        if (isRight)
            guesses.Take(call, -1, who);
    }
}
