/*
 * Plays the game itself or runs the script that drives it.
 */
using Engine;
using Tarvello.Play;

NativeMemory.GiveBackWhatIsFree();
return Arguments.Run(args, static arguments => arguments.IsGame ? GameSide.Run(arguments) : Runner.Run(arguments));
