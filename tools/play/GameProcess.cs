using System.Diagnostics;
using System.Globalization;
using System.Text;
using Engine;
using Newtonsoft.Json;

namespace Tarvello.Play;

/// <summary>What the game's process answers to a command.</summary>
/// <param name="Errors">What the game itself has reported since the last answer.</param>
internal sealed record Answer(bool IsDone, string Text, double Clock, IReadOnlyList<string> Errors);

/// <summary>
/// A game in a process of its own, which it needs since its classes keep their state in statics. It can be closed or
/// killed and started again on the same data, at a later time of its own clock.
/// </summary>
internal sealed class GameProcess(Arguments arguments) : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(5);

    private readonly StringBuilder _errors = new();
    private readonly List<string> _reported = [];
    private Process? _process;
    private double _clock = new DateTimeOffset(2027, 3, 1, 12, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();

    /// <summary>The game's own time, in seconds since 1970.</summary>
    public double Clock => _clock;

    public string Do(string line) => Do(Command.Parse(line) ?? throw new CommandFailed("an empty command"));

    public string Do(Command command)
    {
        switch (command.Name)
        {
            case "restart":
                var pause = command.Seconds(0, 0);
                Close();
                _clock += pause;
                return Ask("wait 0");
            case "kill":
                var gap = command.Seconds(0, 0);
                Kill();
                _clock += gap;
                return Ask("wait 0");
            case "shots":
                Gallery.Save(command.Text(0), command.Rest(1), arguments);
                return "";
            case "taps":
                Gallery.Tap(command.Rest(0), arguments);
                return "";
            case "sheets":
                return Sheets.Save(command.Text(0), command.Rest(1));
            case "sounds":
                return SoundFiles.SaveAll(command.Text(0));
            default:
                return Ask(command.Line);
        }
    }

    /// <summary>Ends the game as a player does, by closing its window.</summary>
    public void Close()
    {
        if (_process == null)
            return;
        Ask("quit");
        if (!_process.WaitForExit(Patience))
            throw new CommandFailed("The game does not end.");
        Forget();
    }

    public void Kill()
    {
        _process?.Kill(entireProcessTree: true);
        _process?.WaitForExit();
        Forget();
    }

    /// <summary>What the games have reported as errors since this was last asked, whether or not a command failed of it.</summary>
    public string[] TakeErrors()
    {
        string[] errors = [.. _reported];
        _reported.Clear();
        return errors;
    }

    public void Dispose() => Kill();

    private string Ask(string line)
    {
        var process = _process ??= Start();
        try
        {
            process.StandardInput.WriteLine(line);
            process.StandardInput.Flush();
        }
        catch (IOException)
        {
            throw new CommandFailed($"The game has ended.\n{_errors}");
        }

        var reading = Task.Run(process.StandardOutput.ReadLine);
        if (!reading.Wait(Patience))
            throw new CommandFailed($"The game gives no answer.\n{_errors}");
        if (reading.Result is not { } text)
            throw new CommandFailed($"The game has ended.\n{_errors}");
        var answer = JsonConvert.DeserializeObject<Answer>(text)!;
        _clock = answer.Clock;
        _reported.AddRange(answer.Errors);
        return answer.IsDone ? answer.Text : throw new CommandFailed(answer.Text);
    }

    private Process Start()
    {
        // Tests run in a program of their own.
        var start = new ProcessStartInfo("dotnet", [typeof(GameProcess).Assembly.Location])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            StandardInputEncoding = new UTF8Encoding(false),
            StandardOutputEncoding = Encoding.UTF8,
        };
        foreach (var argument in new[]
        {
            "--game", "--data", arguments.Data!, "--seed", $"{arguments.Seed}", "--size", $"{arguments.Width}x{arguments.Height}", "--top", $"{arguments.RoomAtTheTop}",
            "--clock", _clock.ToString("R", CultureInfo.InvariantCulture),
        })
            start.ArgumentList.Add(argument);
        if (arguments.Language != null)
        {
            start.ArgumentList.Add("--language");
            start.ArgumentList.Add(arguments.Language);
        }

        if (arguments.Sample != null)
        {
            start.ArgumentList.Add("--sample");
            start.ArgumentList.Add(arguments.Sample);
        }

        if (arguments.Server != null)
        {
            start.ArgumentList.Add("--server");
            start.ArgumentList.Add(arguments.Server);
        }

        var process = Process.Start(start)!;
        process.ErrorDataReceived += (_, line) =>
        {
            lock (_errors)
            {
                if (line.Data != null && _errors.Length < 20_000)
                    _errors.AppendLine(line.Data);
            }
        };
        process.BeginErrorReadLine();
        return process;
    }

    private void Forget()
    {
        _process?.Dispose();
        _process = null;
    }
}
