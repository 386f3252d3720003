using Tarvello.Play;

return Arguments.TryRead(args, out var arguments, out var fault)
    ? arguments.IsGame ? GameSide.Run(arguments) : Runner.Run(arguments)
    : Arguments.Refuse(fault);
