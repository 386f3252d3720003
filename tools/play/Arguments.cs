/*
 * Defines the command line of the play tool and turns it into one immutable record. Run declares
 * the options, lets System.CommandLine parse and check them, and hands the finished record to the
 * work it was given. The same command line also starts the game's own process: GameProcess passes
 * these values on to a child together with the hidden options. An option that the child needs must
 * therefore be declared here and added in GameProcess.Start as well.
 */
using System.CommandLine;
using System.CommandLine.Parsing;
using System.Globalization;
using Engine;

namespace Tarvello.Play;

/// <summary>What the command line asks for.</summary>
internal sealed record Arguments
{
    /// <summary>
    /// Shown as the description in the help. Nothing is parsed from it, so a command added or
    /// changed in GameProcess.Do or in the game has to be changed here by hand.
    /// </summary>
    private const string About = """
        Plays the game without a window, by commands from SCRIPT or standard input, one a line:
          wait S                     let S seconds pass
          until NAME [S]             wait until NAME can be seen and tapped (at most S seconds, 60)
          tap NAME [N], hold NAME S  press it
          drag NAME DX DY, drop NAME ONTO
          scroll NAME NOTCHES        turn the mouse wheel over it (down is negative)
          type NAME TEXT, key KEY [N]
          pad on, pad off            plug in a gamepad: from then on every tap is made with it
          pad BUTTON [N]             press it: Up, Down, Left, Right, A, B, X, Y, LeftShoulder...
          keys on, keys off          from then on every tap is made with the keys alone
          hear [S]                   tap through what is said, if somebody speaks within S seconds (2), and print it
          see [NAME], text NAME      print what is visible
          expect NAME TEXT           fail unless it shows TEXT
          shot FILE                  save the picture; as .webp it is small
          restart [S], kill [S]      end the game (kill: without warning), start it again S seconds later
          stats S                    draw every frame of S seconds and print times and memory
          shots DIR [PART]           save a picture of every registered screen, or of those with PART in their name; mark those that are slow or fail
          taps [PART]                list what a tap on each of their buttons does, and where two quick ones do something else
          sheets DIR [PART]          lay the pictures in DIR on a few sheets
          sounds DIR                 save every sound as a file, and print how loud and how bright each is
        NAME is an object's name or the end of its path; put it in quotes when it holds blanks.
        """;

    /// <summary>
    /// Null when not given. GameProcess.Start passes it on without a check, so it must be set
    /// before a game starts; Gallery puts a temporary folder here for each of its games.
    /// </summary>
    public string? Data { get; init; }

    public int Seed { get; init; } = 1;

    /// <summary>
    /// Run fills in the size from the option's own default. The values here serve records made in
    /// code, and the two places should agree.
    /// </summary>
    public int Width { get; init; } = 720;

    public int Height { get; init; } = 1280;

    /// <summary>How far the interface is lowered, as the player's setting does.</summary>
    public float RoomAtTheTop { get; init; }

    /// <summary>What the player's computer speaks, and so the game, until he chooses another; none is English.</summary>
    public string? Language { get; init; }

    /// <summary>Shows one registered screen instead of starting the game; empty shows nothing yet.</summary>
    public string? Sample { get; init; }

    /// <summary>
    /// The full path of the script, or null when none was named.
    /// </summary>
    public string? Script { get; init; }

    /// <summary>How many take pictures of the screens at once.</summary>
    public int Games { get; init; }

    /// <summary>Where others play too; none is the game's own server.</summary>
    public string? Server { get; init; }

    /// <summary>This process is the game that another one plays.</summary>
    public bool IsGame { get; init; }

    /// <summary>The game's wall clock at its start, in seconds since 1970.</summary>
    public double Clock { get; init; }

    /// <summary>Reads the command line and does what it asks for: help, a word about what is wrong with it, or the work.</summary>
    public static int Run(string[] args, Func<Arguments, int> work)
    {
        var data = new Option<string?>("--data") { HelpName = "DIR", Description = "Keeps the player's files in DIR." };
        var seed = new Option<int>("--seed") { HelpName = "N", Description = "Another number, another luck.", DefaultValueFactory = static _ => 1 };
        // The size is one word, such as 1080x1920, so it needs a parser of its own to become two
        // numbers.
        var size = new Option<int[]>("--size") { HelpName = "WxH", Description = "Pixels of the screen, such as 1080x1920.", CustomParser = ReadSize, DefaultValueFactory = static _ => [720, 1280] };
        var top = new Option<float>("--top") { HelpName = "UNITS", Description = "Lowers the samples' interface, as the setting \"Space above the top bar\" does (at most 100)." };
        // The codes allowed are the names of the files in the texts folder: de.json permits "de".
        // A new file there is a new language without a change here.
        var language = new Option<string?>("--language") { HelpName = "CODE", Description = "The language of the texts, such as de or pt-BR (en)." }
            .AcceptOnlyFromAmong([.. Directory.GetFiles(ContentFolder.File("texts"), "*.json").Select(static file => Path.GetFileNameWithoutExtension(file))]);
        // The empty name has to be allowed: Gallery starts its games with it and names the screens
        // later by command. Without it the child would refuse its own command line.
        var sample = new Option<string?>("--sample") { HelpName = "NAME", Description = "Shows one registered screen in place of the game." }
            .AcceptOnlyFromAmong(["", .. Samples.All.Select(static sample => sample.Name)]);
        // A script that does not exist is reported as an error of the command line, before any
        // work begins.
        var script = new Argument<FileInfo>("SCRIPT") { Arity = ArgumentArity.ZeroOrOne }.AcceptExistingOnly();
        var server = new Option<string?>("--server") { HelpName = "ADDRESS", Description = "Plays on the server at ADDRESS, with others who do." };
        var games = new Option<int>("--games")
        {
            HelpName = "N", Description = "How many games \"shots\" and \"taps\" run at once (one for each core).", DefaultValueFactory = static _ => Environment.ProcessorCount,
        };
        // Gallery starts as many workers as this says. With 0 it would start none, visit no screen
        // and still print its closing line.
        games.Validators.Add(static read =>
        {
            if (read.GetValueOrDefault<int>() < 1)
                read.AddError("--games needs a number from 1 on.");
        });
        // Hidden from the help, since GameProcess sets this and the clock when it starts the
        // child.
        var isGame = new Option<bool>("--game") { Hidden = true };
        // GameProcess writes the clock in the invariant culture, so it must be read the same way.
        // Under German settings 1.5 would otherwise become 15.
        var clock = new Option<double>("--clock") { Hidden = true, CustomParser = static read => double.Parse(read.Tokens[0].Value, CultureInfo.InvariantCulture) };
        // An option missing from this list is unknown to the parser, even if it is declared above.
        var command = new RootCommand(About) { data, seed, size, top, language, sample, server, games, script, isGame, clock };
        // Runs only if the line was parsed without errors, so the size is never null here and has
        // exactly two sides.
        command.SetAction(read => work(new Arguments
        {
            Data = read.GetValue(data), Seed = read.GetValue(seed), Width = read.GetValue(size)![0], Height = read.GetValue(size)![1],
            RoomAtTheTop = read.GetValue(top), Language = read.GetValue(language), Sample = read.GetValue(sample), Server = read.GetValue(server),
            Script = read.GetValue(script)?.FullName, Games = read.GetValue(games), IsGame = read.GetValue(isGame), Clock = read.GetValue(clock),
        }));
        // Returns what the work returned. After help or an error the work has not run, and an
        // error gives a code other than 0.
        return command.Parse(args).Invoke();
    }

    /// <summary>
    /// Reads 720x1280 as [720, 1280]. Each side must lie between 1 and 9999; null goes with a
    /// reported error.
    /// </summary>
    private static int[]? ReadSize(ArgumentResult read)
    {
        // A side that is no number becomes 0 and fails the range check below, so 720xabc, 0x5 and
        // a lone 720 all end in the same message.
        int[] size = [.. read.Tokens[0].Value.Split('x').Select(static side => int.TryParse(side, out var pixels) ? pixels : 0)];
        if (size.Length == 2 && size.All(static side => side is > 0 and < 10000))
            return size;
        read.AddError($"'{read.Tokens[0].Value}' is no size such as 720x1280.");
        return null;
    }
}
