using Microsoft.Data.Sqlite;

namespace Tarvello.Server;

/// <summary>One call in work. All that it reads and changes through <see cref="Connection"/> belongs to one moment and is stored together.</summary>
internal sealed class Call(SqliteConnection connection, Fields fields, IHeaderDictionary headers, double now)
{
    private Player? _player;

    public SqliteConnection Connection { get; } = connection;
    public Fields Fields { get; } = fields;

    /// <summary>Server time in seconds since 1970.</summary>
    public double Now { get; } = now;

    public Players Players { get; } = new(connection);
    public string DeviceKey { get; } = Identity.KeyOf(headers["deviceId"].ToString());
    public string UserId { get; } = headers["userId"].ToString();
    public string Token { get; } = headers["token"].ToString();

    /// <summary>Who calls, proved by his device.</summary>
    public Player Player
    {
        get => _player ?? throw new InvalidOperationException("This call is open to everybody: nobody was identified.");
        set => _player = value;
    }

    public bool IsIdentified => _player != null;
}
