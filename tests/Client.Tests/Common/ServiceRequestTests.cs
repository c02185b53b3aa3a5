/*
 * Checks the REST client, the feature communication built on FeatureRestComms and the asset
 * manager against a ScriptedServer on this machine. A test queues answers first, then sends a
 * request and waits for its promise with Await, which keeps the stage running meanwhile. Callbacks
 * write into _told, so its order and length show who was informed and how often, and the server's
 * Requests show what was really sent. The login token and dp are static and therefore shared by
 * all clients.
 */
using System.Text.Json.Nodes;
using Kestrune.Embedding;

namespace Kestrune.Client.Tests;

/// <summary>What features post to the services and fetch from the content server, against a server with prepared answers.</summary>
public sealed class ServiceRequestTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly ScriptedServer _server = new();
    private readonly List<string> _told = [];
    private readonly QuillmarRestClient _client;

    public ServiceRequestTests()
    {
        QuillmarLogger.WritesToConsole = false;
        // Set again for every test, because one of them invalidates the token for the whole class.
        QuillmarRestClient.LoginToken = "abc";
        QuillmarRestClient.dp = "salt";
        _client = new QuillmarRestClient(_server.Address)
        {
            DuplicateLoginCallback = () => _told.Add("elsewhere"),
            BannedUserCallback = () => _told.Add("banned"),
            MaintainanceProcedureCallback = () => _told.Add("maintenance"),
            NetworkErrorCallback = (command, status, _) => _told.Add($"{command} {status}"),
        };
    }

    public void Dispose()
    {
        _client.Dispose();
        _server.Dispose();
        _stage.Dispose();
    }

    /// <summary>
    /// Success says that an answer with a status came under the command's name, even if that status
    /// is an error; the callback's flag tells whether the command itself worked. The status is read
    /// without regard to case. Codes 801, 803 and 5002 inform their own listener before the
    /// callback, and with no entry for the command the callback isn't called.
    /// </summary>
    [Theory]
    [InlineData("""{"roll":{"sts":"s","n":3}}""", true, "True")]
    [InlineData("""{"roll":{"sts":"E","eNr":801}}""", true, "elsewhere False")]
    [InlineData("""{"roll":{"sts":"E","eNr":802}}""", true, "False")]
    [InlineData("""{"roll":{"sts":"E","eNr":803}}""", true, "banned False")]
    [InlineData("""{"roll":{"sts":"E","eNr":5002}}""", true, "maintenance False")]
    [InlineData("""{"roll":{}}""", false, "False")]
    [InlineData("""{"sts":"S"}""", false, "")]
    [InlineData("null", false, "")]
    public void An_answer_tells_whoever_it_concerns(string answer, bool success, string told)
    {
        _server.Answer(200, answer);
        var response = Await(_client.SendRequest("roll", new JsonObject { ["n"] = 1 }, (ok, _) => _told.Add($"{ok}")));

        Assert.Equal(success, response.Success);
        Assert.Equal(told, string.Join(' ', _told));
    }

    [Fact]
    public void A_failed_request_is_tried_again_as_often_as_allowed_and_signed_each_time()
    {
        _server.Answer(500, "").Answer(500, "").Answer(200, """{"roll":{"sts":"S"}}""");
        var response = Await(
            _client.SendRequest(
                "roll",
                new JsonObject(),
                signRequest: true,
                commandPrefix: "board",
                customRetryAmount: 3
            )
        );

        Assert.True(response.Success);
        // The first attempt has no query, and later ones carry the same retry=1, which is a mark
        // and not a count.
        Assert.Equal(
            ["/board/roll", "/board/roll?retry=1", "/board/roll?retry=1"],
            _server.Requests.Select(r => r.Path)
        );
        Assert.All(_server.Requests, request => Assert.Equal("abc", request.Headers["Auth-Token"]));
        var last = _server.Requests[^1];
        // The digest is computed anew from the body, the salt and the time in the utp header, so a
        // changed body or time would no longer match it.
        Assert.Equal(RequestDigest.Create(last.Body, "salt", long.Parse(last.Headers["utp"]!)), last.Headers["Digest"]);
        Assert.Equal("1", last.Headers["Retry"]);
    }

    [Fact]
    public void What_never_gets_through_is_told_once_and_nothing_is_sent_without_a_valid_token()
    {
        // The first request isn't retried by default and reports its 500. The second may be
        // retried five times, but 801 ends it at once. The last two report status 0 and never
        // reach the server, even when the invalidated token is passed explicitly.
        _server.Answer(500, "").Answer(801, "");
        Assert.False(Await(_client.SendRequest("roll", new JsonObject())).Success);
        Assert.False(Await(_client.SendRequest("roll", new JsonObject(), customRetryAmount: 5)).Success);
        QuillmarRestClient.InvalidateLoginToken();
        Assert.False(Await(_client.SendRequest("roll", new JsonObject())).Success);
        Assert.False(Await(_client.SendRequest("roll", new JsonObject(), customLoginToken: "abc")).Success);

        Assert.Equal(2, _server.Requests.Count);
        Assert.Equal(["roll 500", "elsewhere", "roll 0", "roll 0"], _told);
    }

    /// <summary>
    /// An answer without a status counts as a success. Code 801 makes the host log in again and is
    /// still reported as an error, while an empty object and unreadable text both end as a null
    /// response.
    /// </summary>
    [Theory]
    [InlineData("""{"drawBingoBall":{"sts":"S","n":5}}""", "5")]
    [InlineData("""{"drawBingoBall":{"n":5}}""", "5")]
    [InlineData(
        """{"drawBingoBall":{"sts":"E","eNr":3}}""",
        "Quillmar Bingo Server returned 'Insufficient Entry Fee' error"
    )]
    [InlineData(
        """{"drawBingoBall":{"sts":"E","eNr":9}}""",
        "Quillmar Bingo Server returned error status 9 which is unfamiliar to the client."
    )]
    [InlineData(
        """{"drawBingoBall":{"sts":"E","eNr":801}}""",
        "elsewhere, Quillmar Bingo Server returned error status 801 which is unfamiliar to the client."
    )]
    [InlineData("""{}""", "Quillmar Bingo Server response is null.")]
    [InlineData("<html>", "Quillmar Bingo Server response is null.")]
    public void A_feature_gets_its_answer_or_the_host_the_reason(string answer, string told)
    {
        new Node("host", _stage.Root).Add(new Host(_told));
        _server.Answer(200, answer);
        Await(new BingoComms(_server.Address).Draw(_told));

        Assert.Equal(told, string.Join(", ", _told));
        var request = Assert.Single(_server.Requests);
        Assert.Equal("/bingo/drawBingoBall", request.Path);
        // The argument with a null value is left out of the body.
        Assert.Equal("""{"dBId":1}""", JsonNode.Parse(request.Body)!.ToJsonString());
    }

    [Fact]
    public void A_document_is_asked_for_until_it_can_be_read_and_once_for_all_who_want_it()
    {
        var assets = new QuillmarRemoteAssetManager(_server.Address);
        _server.Answer(200, "<no json>").Answer(404, "").Answer(200, """{"a":1}""");
        var first = assets.LoadJSON("plans/a.json");
        // While the first load is pending, a second call gets the same promise, even with another
        // antiCache setting, so no further request is made.
        Assert.Same(first, assets.LoadJSON("plans/a.json", antiCache: false));

        Assert.Equal(1, (int?)Await(first).JsonNode?["a"]);
        // Unreadable JSON and a 404 each cost one attempt, and the third answer succeeds.
        Assert.Equal(3, _server.Requests.Count);
        Assert.StartsWith("/plans/a.json?c=", _server.Requests[0].Path);
        Assert.False(Await(new QuillmarRemoteAssetManager().LoadJSON("plans/a.json")).Success);
        Assert.Null(Await(assets.LoadSprite("none.png", fetchAttemptCap: 0)));
        // The prepared answers are used up, so the server replies 404 until the manager gives up
        // at its third attempt.
        Assert.StartsWith("Attempt 3", Await(assets.LoadAssetBundle("none.zip")).ErrorMessage);
    }

    [Fact]
    public void Only_what_needs_no_escaping_stands_in_an_address()
    {
        var mixed = new Dictionary<string, string> { ["x"] = "a b", ["y"] = "1" };
        // A value that would need escaping is left out silently, or throws when the second
        // argument is true.
        Assert.Equal("?y=1", HttpUtils.CreateQueryParamsString(mixed));
        Assert.Contains(
            "key: x, value: a b",
            Assert.Throws<ArgumentException>(() => HttpUtils.CreateQueryParamsString(mixed, true)).Message
        );
        // Parts without exactly one equals sign, here "b" and "c=2=3", are skipped.
        Assert.Equal(["a"], HttpUtils.ParseQueryParams(new Uri("http://h/?a=1&b&c=2=3")).Keys);
    }

    private T Await<T>(IPromise<T> promise)
    {
        // The answer comes over a real connection, so the stage has to run in real time until the
        // promise is settled; simulated time alone wouldn't wait for it.
        _stage.RunUntilReal(() => promise.State != PromiseState.Pending);
        return promise.Value;
    }

    private sealed class Host(List<string> told) : GameAdapter
    {
        /// <summary>
        /// What arrives here is the readable reason, as the expected texts show, and not the name
        /// of the command.
        /// </summary>
        public override void OnCommsError(string command) => told.Add(command);

        public override void Relogin() => told.Add("elsewhere");
    }

    /// <summary>
    /// The second argument appears in the error texts and the third is the first part of the
    /// request path.
    /// </summary>
    private sealed class BingoComms(string host) : FeatureRestComms(host, "Bingo", "bingo")
    {
        public IPromise<Response> Draw(List<string> told) =>
            SendCommandTask(
                "drawBingoBall",
                answer => (int)answer["n"]!,
                n => told.Add($"{n}"),
                ("dBId", 1),
                ("x", null)
            );
    }
}
