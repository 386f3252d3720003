using Tarvello.Benchmarks;

var runs = new Dictionary<string, Func<Task>>
{
    ["window"] = MainScreen.RunAsync,
    ["balance"] = () => BalanceRun.RunAsync(args[1..]),
    ["tick"] = TickCost.RunAsync,
    ["server"] = ServerLoad.RunAsync,
    ["server-strangers"] = ServerStrangers.RunAsync,
    ["server-empty-endpoint"] = EmptyEndpoint.ServeAsync,
};

if (args.Length == 0 || (args.Length > 1 && args[0] != "balance") || !runs.TryGetValue(args[0], out var run))
{
    Console.Error.WriteLine("usage: benchmarks " + string.Join(" | ", runs.Keys));
    return 2;
}
await run();
return Environment.ExitCode;
