namespace Tarvello;

/// <summary>How a game is started: where its files lie, and which server it plays on.</summary>
public sealed record GameOptions
{
    private const string ServerVariable = "TARVELLO_SERVER";

    public const string Usage = """
        usage: Tarvello [--data DIR] [--server ADDRESS]
          --data DIR         keeps the player's files in DIR
          --server ADDRESS   plays on the server at ADDRESS (also: the variable TARVELLO_SERVER), such as http://192.168.0.7:5001/
                             instead of the one inside the game
        """;

    /// <summary>None takes the player's own folder.</summary>
    public string? DataFolder { get; init; }

    /// <summary>None starts the game's own server.</summary>
    public Uri? Server { get; init; }

    /// <summary>None takes the system's own store for passwords.</summary>
    public ICredentialStore? Credentials { get; init; }

    /// <exception cref="FormatException">Says what is wrong with the arguments.</exception>
    public static GameOptions Read(IReadOnlyList<string> arguments)
    {
        var options = new GameOptions();
        if (Environment.GetEnvironmentVariable(ServerVariable) is { Length: > 0 } server)
            options = options with { Server = AddressFrom(server) };
        for (var i = 0; i < arguments.Count; i += 2)
        {
            options = arguments[i] switch
            {
                "--data" => options with { DataFolder = Value(i) },
                "--server" => options with { Server = AddressFrom(Value(i)) },
                _ => throw new FormatException($"{arguments[i]} is not known."),
            };
        }

        return options;

        string Value(int name) =>
            name + 1 < arguments.Count && arguments[name + 1].Length > 0 ? arguments[name + 1] : throw new FormatException($"{arguments[name]} needs a value.");
    }

    private static Uri AddressFrom(string text) =>
        Uri.TryCreate(text.EndsWith('/') ? text : text + "/", UriKind.Absolute, out var address) && address.Scheme is "http" or "https"
            ? address
            : throw new FormatException($"\"{text}\" is no address of a server.");
}
