/*
 * Hands the command line to Lives.Run and ends with its result.
 */
using Tarvello.Keeping;

return Lives.Run(args);
