/*
 * Checks the request queue against a server that answers by script. Each test lays down answers
 * for a route, sends requests and steps the game until the verdicts are in, then compares these
 * with what the server was asked. The tests share the game built for the class, whose short
 * request timeout keeps silent and endless answers from holding them up. Further tests cover what
 * a request carries and the plain web calls that pass by the queue.
 */
using System.Diagnostics;

namespace OrrisKit.Tests;

/// <summary>The queue to the framework's API: strictly one after the other, and each request gets its verdict once.</summary>
public sealed class ApiTests : IDisposable
{
    private const string Route = "POST /api/orriskit/users/delete";

    private readonly ApiGame _game = new("""{"orriskit_request_timeout": 1}""");

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Refusals with 403 or 404 and broken connections are tried four times in all; 500, 503 and
    /// unreadable bodies end the request at once. A heard " 0" is an empty body followed by a
    /// status without a name, which prints as its number.
    /// </summary>
    [Theory]
    // what the server says one time after another (the last goes on), how often it is asked, what the caller hears, is the failure announced
    [InlineData("42", 1, "42 Ok", false)]
    [InlineData("refresh", 1, "42 Ok", false)]
    [InlineData("403 403 42", 3, "42 Ok", false)]
    [InlineData("403", 4, " Unauthorized", true)]
    [InlineData("404", 4, " 0", true)]
    [InlineData("silent", 4, " 0", true)]
    [InlineData("cut", 4, " 0", true)]
    [InlineData("endless", 4, " 0", true)]
    [InlineData("500", 1, " Error", true)]
    [InlineData("503", 1, " Maintenance", false)]
    [InlineData("null", 1, " Error", true)]
    [InlineData("garbage", 1, " Error", true)]
    [InlineData("no-time", 1, "42 Ok", false)]
    public void EveryRequestEndsOnce(string answers, int calls, string heard, bool isAnnounced)
    {
        // Words without a case of their own are read as status codes, so "42" has to be caught
        // before it gets that far.
        _game.Server.On(Route, [.. answers.Split(' ').Select(static answer => answer switch
        {
            "42" => FakeAnswer.Api("42"),
            "refresh" => FakeAnswer.Api("42", refreshToken: true),
            "no-time" => FakeAnswer.Api("42", ts: 1e300),
            "silent" => new FakeAnswer("", trouble: Trouble.Silent),
            "cut" => new FakeAnswer("""{"Ts": 1000, "Data": "42"}""", trouble: Trouble.CutOff),
            "endless" => new FakeAnswer("", trouble: Trouble.Endless),
            "null" => new FakeAnswer("null"),
            "garbage" => new FakeAnswer("<html>Welcome to the hotel</html>"),
            _ => new FakeAnswer("no", int.Parse(answer)),
        })]);
        var answered = new List<string>();
        var announced = 0;
        // A named function, so that the same handler can be taken off the static event again; left
        // there, it would go on counting.
        void Count() => announced++;
        EventManager.OnNetworkRequestFailed += Count;

        new DeleteUserRequest().Send((body, status) =>
        {
            answered.Add($"{body?.GetData()} {status}");
            // The exception must neither bring a second verdict nor stop the queue.
            throw new InvalidOperationException("The caller fails over it.");
        });
        ApiGame.Until(() => answered.Count > 0);
        // Gives a late repeat or a second verdict 20 seconds of game time to show itself.
        ServicesGame.Run(20, 1);
        EventManager.OnNetworkRequestFailed -= Count;

        Assert.Equal([heard], answered);
        Assert.Equal((calls, isAnnounced ? 1 : 0), (_game.Server.Asked.Count, announced));
        // A further request has to be answered, which shows that the queue still moves after the
        // failure.
        var isNext = false;
        _game.Server.On(Route, FakeAnswer.Api("1"));
        new DeleteUserRequest().Send(_ => isNext = true);
        ApiGame.Until(() => isNext);
    }

    /// <summary>
    /// Five requests meet three answers. Number 2 gets the 500 and hears an empty body; 3 and 4 are
    /// dropped and their callers hear nothing, so the list stays at three lines.
    /// </summary>
    [Fact]
    public void RequestsGoOneAfterTheOtherAndAServerErrorDropsThoseThatWait()
    {
        _game.Server.On(Route, FakeAnswer.Api("1"), FakeAnswer.Api("2"), new FakeAnswer("no", 500));
        var heard = new List<string>();
        for (var i = 0; i < 5; i++)
        {
            // The loop variable is shared by its lambdas, which would show its last value when
            // they run later; the copy keeps each request's own number.
            var name = i;
            new DeleteUserRequest().Send((body, _) => heard.Add($"{name}: {body?.GetData()}"));
        }

        ApiGame.Until(() => heard.Count == 3);
        ServicesGame.Run(5);
        Assert.Equal(["0: 1", "1: 2", "2: "], heard);
    }

    /// <summary>
    /// Two requests are sent from inside the callback of a failed one. The first of them gets no
    /// answer and so holds the queue, and the second must not reach the server meanwhile.
    /// </summary>
    [Fact]
    public void WhatIsSentBecauseAnotherFailedAlsoGoesOneAfterTheOther()
    {
        _game.Server.On(Route, new FakeAnswer("no", 500), new FakeAnswer("", trouble: Trouble.Silent));
        new DeleteUserRequest().Send(static _ =>
        {
            new DeleteUserRequest().Send(static _ => { });
            new DeleteUserRequest().Send(static _ => { });
        });
        ApiGame.Until(() => _game.Server.Asked.Count == 2);
        var start = Stopwatch.GetTimestamp();
        // The pause stays well below the timeout of 1, after which the silent request would be
        // repeated and raise the count by itself.
        ApiGame.Until(() => Stopwatch.GetElapsedTime(start).TotalSeconds > 0.3);
        Assert.Equal(2, _game.Server.Asked.Count);
    }

    [Fact]
    public void WithoutATokenOrAnAddressARequestFailsAndTheNextGoesOn()
    {
        var heard = new List<HttpResponseStatus>();
        // A configuration without an address makes the request fail with status 0.
        GameMaster.OrriskitConfig = new OrriskitConfig();
        new DeleteUserRequest().Send((_, status) => heard.Add(status));
        ApiGame.Until(() => heard.Count == 1);

        GameMaster.Firebase.Auth.SignOut();
        ServicesGame.Run(0.2);
        new DeleteUserRequest().Send((_, status) => heard.Add(status));
        // Signed out, the request waits for a token before it gives up: no verdict after 14
        // seconds, one after 16.
        ServicesGame.Run(14);
        Assert.Single(heard);
        ServicesGame.Run(2);
        Assert.Equal([0, 0], heard);
    }

    [Fact]
    public void ARequestSaysWhoAsksAndHidesNothingInItsValues()
    {
        _game.Server.On("GET /api/orriskit/jsonConfigs/get", FakeAnswer.Api("")).On("POST /api/orriskit/getMultiple", FakeAnswer.Api("[]"));
        var answers = 0;
        // The name contains the characters that separate query values. Unescaped, it would end at
        // the ampersand and bring an md5 of its own; the test expects the whole name and an empty
        // md5.
        new JsonConfigDownloadRequest("a&md5=b?c/ü", "").Send(_ => answers++);
        new JsonConfigsDownloadRequest(["x", "y=1&z"], ["1", "2"]).Send(_ => answers++);
        ApiGame.Until(() => answers == 2);

        var (get, post) = (_game.Server.Asked[0], _game.Server.Asked[1]);
        Assert.Equal(("a&md5=b?c/ü", ""), (get.Values["configName"], get.Values["md5"]));
        // Both names arrive under the same key, and the one with "=" and "&" stays in one piece.
        Assert.Equal(["x", "y=1&z"], post.Values.GetValues("config_names")!);
        Assert.Equal(["1.2.3", "build", "com.example.game", "android", "token of user-1", "Alpha"],
            new[] { "version", "buildGUID", "bundle", "platform", "token", "server" }.Select(name => get.Headers[name]));
        // Neither the token nor a request's values may turn up in the crash notes; "y=1" is part
        // of the second name sent above.
        Assert.DoesNotContain(_game.Crashes.Lines.Concat(_game.Crashes.Reports), static line => line.Contains("token of") || line.Contains("y=1"));
    }

    /// <summary>
    /// A call marked as secret ends with an error and code 0 for a plain http address, a file and
    /// an empty address.
    /// </summary>
    [Theory]
    [InlineData("http://example.com/", false)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("", false)]
    public void WhatProvesTheAccountLeavesThisMachineEncryptedOnly(string address, bool isSent)
    {
        var call = new WebCall(HttpMethod.Get, address) { IsSecret = true };
        ApiGame.Wait(call.SendAsync());
        Assert.Equal((isSent, 0), (call.Error == null, call.Code));
    }

    /// <summary>
    /// A 404 with a readable body is still handed over. Text that is no JSON brings no callback at
    /// all, hence null, while a connection cut off brings a callback with null, noted as "none".
    /// </summary>
    [Theory]
    [InlineData("""{"Data": "hello"}""", 200, Trouble.None, "hello")]
    [InlineData("""{"Data": "hello"}""", 404, Trouble.None, "hello")]
    [InlineData("hello", 200, Trouble.None, null)]
    [InlineData("""{"Data": "hello"}""", 200, Trouble.CutOff, "none")]
    public void APlainCallHandsOverWhatCanBeRead(string body, int code, Trouble trouble, string? heard)
    {
        _game.Server.On("GET /plain", new FakeAnswer(body, code, trouble)).On("POST /plain", new FakeAnswer(body, code, trouble));
        var texts = new List<string?>();
        var raw = new List<string>();
        var address = new Uri(_game.Server.Address, "plain").AbsoluteUri;
        SimpleEngineWebRequest.SendGet<ApiResponseModel>(address, answer => texts.Add(answer?.Data ?? "none"));
        SimpleEngineWebRequest.SendPost<ApiResponseModel>(address, [], answer => texts.Add(answer?.Data ?? "none"));
        RoutineInvoker.Run(SimpleEngineWebRequest.Send(address, raw.Add));
        // Three calls must reach the server. Where no text is expected the condition cannot wait
        // for one, so the second of running that follows gives an unwanted callback time to
        // appear.
        ApiGame.Until(() => raw.Count == 1 && _game.Server.Asked.Count == 3 && texts.Count >= (heard == null ? 0 : 2));
        ServicesGame.Run(1);

        Assert.Equal(heard == null ? [] : [heard, heard], texts);
        Assert.Equal([trouble == Trouble.None ? body : ""], raw);
    }
}
