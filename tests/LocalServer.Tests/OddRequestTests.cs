/*
 * Sends odd values to all desks, as wire messages and as commands over HTTP, and watches for
 * internal errors and endless gains. The constructor builds the desks on a store in memory and
 * logs one player in, whose session all requests share. Each test hands its whole list of requests
 * to AssertEnds, which repeats it until a pass leaves the player with no more coins or gems than
 * before.
 */
using System.Text.Json.Nodes;
using Kestrune.LocalServer.Features;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests that every desk goes on answering whatever clients ask for, and that nobody gains without end.</summary>
public sealed class OddRequestTests : IDisposable
{
    /// <summary>
    /// Pairs of these signs give 36 * 36 = 1296 codes to try.
    /// </summary>
    private const string Signs = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    /// <summary>First values below this number are all tried, since they may name a kind of bonus or a part of a feature.</summary>
    private const int Kinds = 20;

    /// <summary>How many times all messages are sent at most: prizes lead to other prizes, but not for long.</summary>
    private const int MostPasses = 10;

    private static readonly object[] Odd =
    [
        0,
        -1,
        int.MaxValue,
        int.MinValue,
        long.MaxValue,
        "",
        "x",
        QuillmarMessages.Group(),
    ];

    /// <summary>
    /// Each value is put under all keys of a request at once, so a command meets it whichever key
    /// it reads.
    /// </summary>
    private static readonly JsonNode?[] OddOverHttp = [null, -1, int.MaxValue, long.MaxValue, 0.5, "", "x", true];

    private static readonly string[] Keys =
    [
        "cOs",
        "choice",
        "dBId",
        "eId",
        "iId",
        "iTn",
        "id",
        "mDa",
        "pId",
        "product",
        "pzId",
        "sBIx",
        "sMr",
        "tBt",
        "tId",
        "tIdx",
    ];

    /// <summary>
    /// Nothing moves this clock during a test, so a gain in a later pass can't come from time that
    /// has gone by.
    /// </summary>
    private readonly FakeTimeProvider _time = new(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
    /// <summary>
    /// The session adds here what it sends to the player. Ask clears the list before each message,
    /// so it holds only what came since the last one.
    /// </summary>
    private readonly List<MMessage> _heard = [];
    private readonly Sessions _sessions = new();
    private readonly Store _store;
    private readonly Desks _desks;
    private readonly CommandTable _commands = new(_ => { });
    private readonly Session _session;

    public OddRequestTests()
    {
        _store = Store.InMemory(_time);
        _session = new(_heard.Add);
        var options = new ServerOptions
        {
            DataFolder = "",
            Experience = Levels.Start(60),
            Time = _time,
            Luck = 1,
        };
        _desks = new(_store, _sessions, options);
        foreach (var desk in _desks.All.Append(_desks.Login))
            _commands.Add(desk);
        // The login has to come before the tests, because Owned looks up the belongings by the
        // player id of the session.
        Ask(Login.Code, "odd", 2, 1000000);
    }

    public void Dispose()
    {
        // The desks are stopped first, so that none still works on the store when it is disposed.
        foreach (var desk in _desks.All)
            desk.Stop();
        _store.Dispose();
    }

    [Fact]
    public void Every_message_is_answered_and_none_pays_for_ever()
    {
        // A code counts as known if a message without values isn't answered with UnknownCommand.
        // Login is left out, so the session stays with the player whose belongings are counted.
        var codes =
            from first in Signs
            from second in Signs
            select $"{first}{second}" into code
            where code != Login.Code && !Hears(ServerError.UnknownCommand, code)
            select code;
        // The lists are built before AssertEnds starts, so the probing of the codes happens once
        // and outside the passes. Each code gets 1 + 8 * 4 + 19 * 2 * 2 = 109 requests.
        var requests = (from code in codes.ToList() from values in Requests() select (code, values)).ToList();
        AssertEnds(() =>
        {
            foreach (var (code, values) in requests)
                Assert.False(Hears(ServerError.Internal, code, values), $"{QuillmarMessages.Create(code, values)}");
        });
    }

    [Fact]
    public void Every_command_over_http_is_answered_and_none_pays_for_ever()
    {
        var api = new ApiTable(_sessions, _ => { }, _time);
        var plan = MessagePlan.Load();
        // The packages of the features join the plan before the desks for messages and purchases
        // are built on it.
        plan = plan with { Others = [.. _desks.Features.SelectMany(feature => feature.Packages)] };
        var messages = new MessageDesk(_store, plan, new(_store), _time, []);
        messages.Register(api);
        new PurchaseDesk(new(_store, plan, _time), plan, messages).Register(api);
        foreach (var feature in _desks.Features)
            feature.Register(api);
        AssertEnds(() =>
        {
            foreach (var command in api.Commands)
            foreach (var odd in OddOverHttp)
                Ask(command, odd);
        });

        void Ask(string command, JsonNode? odd)
        {
            // A JsonNode can have only one parent, so each key needs its own clone. A null value
            // stays null under the key.
            var request = new JsonObject(Keys.Select(key => KeyValuePair.Create(key, odd?.DeepClone())))
            {
                ["aVe"] = new JsonObject { ["vae"] = odd?.DeepClone() },
            };
            try
            {
                // Exceptions other than those for bad values leave this method and fail the test.
                api.Answer(command, request, _session);
            }
            // A command may refuse a value that it can't read.
            catch (Exception error) when (ApiTable.IsBadValue(error)) { }
        }
    }

    private static IEnumerable<object[]> Requests()
    {
        yield return [];
        foreach (var odd in Odd)
        {
            yield return [odd];
            yield return [odd, odd, odd, odd, odd];
            yield return [QuillmarMessages.Group(odd)];
            yield return [QuillmarMessages.Group(odd, odd), odd];
        }
        // Zero is already among the odd values, so the kinds run from 1 to 19.
        for (var kind = 1; kind < Kinds; kind++)
            foreach (var odd in new[] { -1, int.MaxValue })
            {
                yield return [kind, odd, odd];
                yield return [kind, QuillmarMessages.Group(odd, odd)];
            }
    }

    /// <summary>Asserts that asking for everything again and again brings nothing in the end.</summary>
    private void AssertEnds(Action askForAll)
    {
        // The belongings are counted afresh in each pass. If coins go from 100 to 150 and then
        // stay there, the first pass counts as a gain and the second ends the test. More gems
        // count as a gain even when coins were spent for them.
        for (var pass = 0; pass < MostPasses; pass++)
        {
            var before = Owned();
            askForAll();
            // The pattern matches any result and only gives names to its two values.
            if (Owned() is var (coins, gems) && coins <= before.Coins && gems <= before.Gems)
                return;
        }
        Assert.Fail("Somebody gains by asking again and again.");
    }

    private bool Hears(string answer, string code, params object[] values)
    {
        Ask(code, values);
        return _heard.Exists(message => message.Code == answer);
    }

    private void Ask(string code, params object[] values)
    {
        _heard.Clear();
        _commands.Execute(_session, QuillmarMessages.Create(code, values));
    }

    /// <summary>
    /// Both counts are read in one piece of work on the store.
    /// </summary>
    private (long Coins, long Gems) Owned() =>
        _store.Do(work =>
        {
            var goods = new Belongings(work, _session.PlayerId);
            return (goods.Count(Good.Coins), goods.Count(Good.Gems));
        });
}
