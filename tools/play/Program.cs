using Tarvello.Play;

if (args is ["--help" or "-h"])
{
    Console.WriteLine(Arguments.Usage);
    return 0;
}

return Arguments.TryRead(args, out var arguments, out var fault)
    ? arguments.IsGame ? GameSide.Run(arguments) : Runner.Run(arguments)
    : Arguments.Refuse(fault);
