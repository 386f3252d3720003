using Microsoft.Data.Sqlite;

namespace Tarvello.Server;

/// <summary>
/// One step from an empty file to today's tables. Steps run once, in order, and are never edited after a release:
/// a change is a further step. The name says whose step it is, such as "users 1".
/// </summary>
public sealed record SchemaStep(string Name, string Sql)
{
    internal static void Apply(SqliteConnection connection, IReadOnlyCollection<SchemaStep> steps)
    {
        using var transaction = connection.BeginTransaction();
        connection.Run("create table if not exists schema_steps (name text primary key) without rowid");
        var done = connection.Rows("select coalesce(name, '') from schema_steps", row => row.GetString(0)).ToHashSet();
        if (done.Except(steps.Select(static step => step.Name)).FirstOrDefault() is { } unknown)
        {
            // A newer server has all steps of this one too. Where one is missing, it is that one's name which can't be read any more.
            throw steps.All(step => done.Contains(step.Name))
                ? new NewerDataException($"{connection.DataSource} was written by a newer server, which knows \"{unknown}\". Start that one.")
                : new InvalidDataException($"\"{unknown}\" is no step of any server");
        }
        foreach (var step in steps)
        {
            if (!done.Add(step.Name))
                continue;
            connection.Run(step.Sql);
            connection.Run("insert into schema_steps values ($1)", step.Name);
        }
        transaction.Commit();
    }
}

/// <summary>The file is whole, and only a newer program can go on with it.</summary>
public sealed class NewerDataException(string message) : IOException(message);
