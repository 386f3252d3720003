/*
 * Runs the one benchmark named by the first argument and returns the exit code it left in
 * Environment.ExitCode, or 2 when the arguments don't fit.
 */
using Tarvello.Benchmarks;

// What a measurement starts in a process of its own.
if (args is ["server-bully", var server, var deed])
{
    await Bully.ActAsync(new Uri(server), deed);
    return 0;
}

var runs = new Dictionary<string, Func<Task>>
{
    ["start"] = Starts.RunAsync,
    ["window"] = WindowCost.RunAsync,
    ["big-bang"] = BigBangCost.RunAsync,
    ["pages"] = () => PageCost.RunAsync(args[1..]),
    ["hour"] = LongPlay.RunAsync,
    ["balance"] = () => BalanceRun.RunAsync(args[1..]),
    ["tick"] = TickCost.RunAsync,
    ["server"] = ServerLoad.RunAsync,
    ["chat"] = ChatSpread.RunAsync,
    ["server-strangers"] = () => ServerStrangers.RunAsync(args[1..]),
    ["server-empty-endpoint"] = EmptyEndpoint.ServeAsync,
};

// Further arguments are refused except after the three names whose entries read args[1..]; the
// others would silently ignore them.
if (args.Length == 0 || (args.Length > 1 && args[0] is not ("balance" or "pages" or "server-strangers")) || !runs.TryGetValue(args[0], out var run))
{
    Console.Error.WriteLine("usage: benchmarks " + string.Join(" | ", runs.Keys));
    return 2;
}
await run();
return Environment.ExitCode;
