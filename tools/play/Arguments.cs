using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Tarvello.Play;

/// <summary>What the command line asks for.</summary>
internal sealed record Arguments
{
    public const string Usage = """
        usage: play [--data DIR] [--seed N] [--size WxH] [--sample NAME] [SCRIPT]

        Plays the game without a window, by commands from SCRIPT or standard input, one a line:
          wait S                     let S seconds pass
          until NAME [S]             wait until NAME can be seen and tapped (at most S seconds, 60)
          tap NAME [N], hold NAME S  press it
          drag NAME DX DY, drop NAME ONTO
          scroll NAME NOTCHES        turn the mouse wheel over it (down is negative)
          type NAME TEXT, key KEY
          see [NAME], text NAME      print what is visible
          expect NAME TEXT           fail unless it shows TEXT
          shot FILE                  save the picture
          restart [S], kill [S]      end the game (kill: without warning), start it again S seconds later
          stats S                    draw every frame of S seconds and print times and memory
          shots DIR                  save a picture of every registered screen
        NAME is an object's name or the end of its path; put it in quotes when it holds blanks.
        """;

    public string? Data { get; init; }

    public int Seed { get; init; } = 1;

    public int Width { get; init; } = 720;

    public int Height { get; init; } = 1280;

    /// <summary>Shows one registered screen instead of starting the game; empty shows nothing yet.</summary>
    public string? Sample { get; init; }

    public string? Script { get; init; }

    /// <summary>This process is the game that another one plays.</summary>
    public bool IsGame { get; init; }

    /// <summary>The game's wall clock at its start, in seconds since 1970.</summary>
    public double Clock { get; init; }

    public static bool TryRead(string[] args, [NotNullWhen(true)] out Arguments? arguments, out string fault)
    {
        var read = new Arguments();
        arguments = null;
        fault = "";
        for (var i = 0; i < args.Length; i++)
        {
            var name = args[i];
            if (name == "--game")
            {
                read = read with { IsGame = true };
                continue;
            }

            if (!name.StartsWith("--", StringComparison.Ordinal))
            {
                if (read.Script != null)
                {
                    fault = $"'{name}' is one script too many";
                    return false;
                }

                read = read with { Script = name };
                continue;
            }

            if (++i == args.Length)
            {
                fault = $"{name} needs a value";
                return false;
            }

            var value = args[i];
            var size = value.Split('x');
            switch (name)
            {
                case "--data":
                    read = read with { Data = value };
                    break;
                case "--sample" when read.IsGame || Samples.All.Any(sample => sample.Name == value):
                    read = read with { Sample = value };
                    break;
                case "--seed" when int.TryParse(value, out var seed):
                    read = read with { Seed = seed };
                    break;
                case "--clock" when double.TryParse(value, CultureInfo.InvariantCulture, out var clock):
                    read = read with { Clock = clock };
                    break;
                case "--size" when size.Length == 2 && int.TryParse(size[0], out var width) && int.TryParse(size[1], out var height) && width is > 0 and < 10000 && height is > 0 and < 10000:
                    read = read with { Width = width, Height = height };
                    break;
                case "--sample":
                    fault = $"no screen is registered as '{value}'. There are: {string.Join(", ", Samples.All.Select(static sample => sample.Name))}";
                    return false;
                default:
                    fault = $"{name} {value} is not understood";
                    return false;
            }
        }

        if (read.Script != null && !File.Exists(read.Script))
        {
            fault = $"there is no script '{read.Script}'";
            return false;
        }

        arguments = read;
        return true;
    }

    public static int Refuse(string fault)
    {
        Console.Error.WriteLine($"play: {fault}\n\n{Usage}");
        return 2;
    }
}
