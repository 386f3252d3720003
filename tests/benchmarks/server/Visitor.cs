using System.Net.Http.Headers;
using System.Text;
using TarvelLogic;
using Tarvello.Live;
using Tarvello.Server.Tests;

namespace Tarvello.Benchmarks;

/// <summary>One of many players who come at once. Every step fails when the server's answer isn't the right one.</summary>
internal sealed class Visitor(ServerProcess server, GameClient game)
{
    public const string Chat = "Chats/Messages/Global";

    private readonly TaskCompletionSource _heard = new();
    private LiveClient _live = null!;

    /// <summary>Completes with the first message in the chat that comes after those he found there.</summary>
    public Task Heard => _heard.Task;

    public async Task LogInAsync(Save expected)
    {
        var user = await game.LogInAsync();
        if (user.Save != expected.Text)
            throw new InvalidOperationException("The server did not answer with the last save.");
    }

    public async Task SaveAsync(Save save)
    {
        var reply = await game.SendAsync(new HttpRequestMessage(HttpMethod.Post, "users/saveUser") { Content = save.Form() });
        if (reply.Status != ResponseStatus.Ok)
            throw new InvalidOperationException("The server did not take a save: " + reply.Error);
    }

    public Task SayAsync(string text) => _live.GetReference(Chat).Push().WriteAsync(new { Msg = text });

    public Task LeaveAsync() => _live.StopAsync();

    public async Task ListenAsync()
    {
        var listening = new TaskCompletionSource();
        _live = game.Listen(server);
        _live.GetReference(Chat).ValueChanged += (_, _) =>
        {
            if (!listening.TrySetResult())
                _heard.TrySetResult();
        };
        await listening.Task;
    }
}

/// <summary>A save of 100 kB, encoded once: the players' own work is not what is measured.</summary>
internal sealed class Save
{
    private static readonly string Objects = string.Join(",", Enumerable.Range(0, 9100).Select(i => $"\"{i:0000}\":1{i % 10}0"));

    private readonly byte[] _form;

    public Save(int experience)
    {
        Text = $$"""{ "Experience": {{experience}}, "Objects": { {{Objects}} } }""";
        _form = Encoding.UTF8.GetBytes("save=" + Uri.EscapeDataString(Text));
    }

    public string Text { get; }

    public HttpContent Form() => new ByteArrayContent(_form) { Headers = { ContentType = new MediaTypeHeaderValue("application/x-www-form-urlencoded") } };
}
