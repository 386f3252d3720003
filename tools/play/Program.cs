using Tarvello.Play;

return Arguments.Run(args, static arguments => arguments.IsGame ? GameSide.Run(arguments) : Runner.Run(arguments));
