/*
 * Feeds race messages to the client as text, or JSON to the HTTP parser, and checks what the
 * race's model makes of them. Plans come as R1, racers as R4 and prizes as R6; most tests send a
 * plan first and then its racers. At builds times relative to the scene's clock, so a race can be
 * running or over as needed. QuietServer stands in for a server and counts what the client asks
 * for.
 */
using System.Text.Json.Nodes;
using Kestrune.Embedding;
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>How the client handles the race's messages, from the game's server and over HTTP.</summary>
public sealed class RaceMessagesTests : IDisposable
{
    /// <summary>
    /// Ines has 15 items after 5, Mei 30 after 20. In this plain string double braces stay double,
    /// while in the interpolated messages below they become single ones.
    /// </summary>
    private const string Racers = "{{Ines,,a3.png,15,5,1,{{C,500}}},{Mei,,a4.png,30,20,2,{}}}";

    private readonly ClientStage _client = new();

    private static BgRaceEvolutionController Race => Bg.C.raceEvolution;

    public void Dispose()
    {
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void Places_are_shares_of_the_way_and_never_beyond_the_line()
    {
        Answers.Receive($"R1{{0,4,0,{Soon},I,1,{{{{a,b,c}},{{d}}}}}}");
        Answers.Receive($"R4{{0,I,7,{Soon},{Racers},20,{{1,3}}}}");
        Assert.True(Race.isRaceActive && Race.isWinnerRace && Race.anyRacerNeedsMoving);
        Assert.Equal("b", Race.activePlan!.assetPaths!.loungePath);
        Assert.Null(Race.activePlan.assetPaths.ingamePath);
        // With a threshold of 20, Ines is at 15/20 = 0.75 and was at 5/20 = 0.25. Mei's 30 items
        // are cut to 20, so her share is 1.
        Assert.Equal((0.75f, 0.25f), (Race.GetRacerProgression(0), Race.GetRacerPreviousProgression(0)));
        Assert.Equal((20, 1f), (Race.GetRacerBalance(1), Race.GetRacerProgression(1)));
        Assert.Equal((1, 3, 500), (Race.loseScore, Race.winScore, Race.RacerGoods(0)!.Goods[0].Quantity));
        Assert.Null(Race.RacerGoods(1));

        // The player hasn't seen the boat move yet, so it still starts from its old place.
        Answers.Receive($"R4{{0,I,7,{Soon},{Racers.Replace("15,5", "16,15")},20,{{}}}}");
        // The message gives 15 as the previous count, but 5 is kept, since the way from 5 on
        // hasn't been shown yet.
        Assert.Equal((16, 5), (Race.GetRacerBalance(0), Race.GetRacerPreviousBalance(0)));
    }

    [Fact]
    public void A_prize_is_counted_once_and_another_player_finds_nothing_of_it()
    {
        Answers.Receive($"R1{{0,4,0,{At(-5)},C,0,{{}}}}");
        Answers.Receive($"R4{{0,C,7,{At(-5)},{Racers},20,}}");
        var coins = Bg.M.player.balance;
        Answers.Receive("R2{4,0,7,3,20,15,0,77,3}");
        // The same answer comes twice, yet the balance may rise by 500 once.
        for (var i = 0; i < 2; i++)
            Answers.Receive("R6{0,500,{{C,500}}}");
        Assert.Equal((coins + 500, "A"), (Bg.M.player.balance, Race.raceStatus));

        Assert.True(Race.hasWonAGame);
        // Another user id must empty the race, or the next player would see the racers and wins of
        // the last.
        Bg.M.player.SetUserId(7);
        Assert.Equal((false, 0, false), (Race.hasWonAGame, Race.racersAmount, Race.isPlanActive));
    }

    /// <summary>Only a prize whose answer was lost is asked for again.</summary>
    [Fact]
    public void After_a_refused_prize_the_race_is_asked_for_its_racers()
    {
        var server = new QuietServer();
        // Added before the messages, so that requests they cause are counted too.
        Bg.C.comms.mocks.Add(server);
        Answers.Receive($"R1{{0,4,0,{At(-5)},C,0,{{}}}}");
        Answers.Receive($"R4{{0,C,7,{At(-5)},{Racers},20,}}");
        Race.CollectRaceReward();
        _client.Run(0.1);
        Race.OpenPopup();
        _client.Run(0.1);
        // A refusal is an answer, so opening the lounge must not ask for the prize a second time.
        // It asks for the racers instead.
        Assert.Equal((1, 1), (server.AskedForPrize, server.AskedForRacers));
    }

    /// <summary>The client asks for the next race even if the consolation prize comes when the lounge is closed.</summary>
    [Fact]
    public void Whoever_leaves_a_lost_race_early_hears_of_the_next_one()
    {
        var server = new QuietServer();
        Bg.C.comms.mocks.Add(server);
        Answers.Receive($"R1{{0,4,0,{At(-5)},C,0,{{}}}}");
        Answers.Receive($"R4{{0,C,7,{At(-5)},{Racers},20,}}");
        _client.Run(0.1);
        // Taken after a short run, because the completed race may already have caused requests;
        // the difference is what counts.
        var before = server.Asked;
        Answers.Receive("R6{0,500,{}}");
        _client.Run(2);
        Assert.Equal(before + 1, server.Asked);
    }

    [Theory]
    [InlineData("I", -1, 0, "C", true)]
    [InlineData("I", 60, 0, "I", true)]
    [InlineData("P", 0, 0, "P", true)]
    [InlineData("P", 0, 60, "P", true)]
    [InlineData("P", 0, -1, "P", false)]
    [InlineData("A", 0, 0, "A", false)]
    public void The_lobby_shows_what_can_be_done(string sent, int end, int entry, string status, bool isShown)
    {
        Answers.Receive($"R1{{0,4,0,{At(end)},{sent},0,{{}},{At(entry)}}}");
        Assert.Equal((status, isShown), (Race.raceStatus, Race.isPlanActive));
    }

    [Fact]
    public void Answers_over_http_say_the_same()
    {
        var plan = RaceRestParser.ParsePlanResponse(
            Read(
                """{"racePlanId":4,"raceClientStateMark":"I","isWinnerRace":1,"bundleAssets":["a","b"],"raceEndDateSec":9}"""
            )
        );
        Assert.Equal(
            (4, "I", true, "b", 9),
            (plan.id, plan.raceStatus, plan.isWinnersRace, plan.assetPaths!.loungePath, plan.raceEndDate)
        );
        // An answer with nothing but isWinnerRace must raise an exception instead of passing as a
        // half-empty plan.
        Assert.ThrowsAny<Exception>(() => RaceRestParser.ParsePlanResponse(Read("""{"isWinnerRace":true}""")));
        var progress = RaceRestParser.ParseProgressResponse(
            Read(
                """{"raceThreshold":20,"gameEventMark":6,"raceCompetitorsDataParam":[{"name":"Ines","balance":3,"goods":[{"gTe":"C","quy":5}]}]}"""
            )
        );
        Assert.Equal((20, 6, 3), (progress.thresholdItems, progress.raceEventId, progress.racersData[0].balance));
        Assert.Equal(5, progress.racersData[0].goods!.Goods[0].Quantity);
    }

    /// <summary>
    /// Ten minutes ahead, far enough that the race doesn't end during a test.
    /// </summary>
    private static long Soon => At(600);

    private static JsonObject Read(string json) => JsonNode.Parse(json)!.AsObject();

    /// <summary>The time that is the given seconds away, in Unix seconds; 0 stays 0.</summary>
    private static long At(int seconds) => seconds == 0 ? 0 : Scene.Current.Clock.UtcNow.ToUnixTimeSeconds() + seconds;

    /// <summary>
    /// Counts requests by their code through the Answer attributes. R1 and R4 get no content back,
    /// so the model keeps what the tests have sent.
    /// </summary>
    private sealed class QuietServer : MockComms
    {
        /// <summary>How often the client has asked for the race.</summary>
        public int Asked { get; private set; }

        [Answer("R1")]
        private object?[]? Hear()
        {
            Asked++;
            return null;
        }

        public int AskedForRacers { get; private set; }

        public int AskedForPrize { get; private set; }

        [Answer("R4")]
        private object?[]? HearOfRacers()
        {
            AskedForRacers++;
            return null;
        }

        [Answer("R6")]
        private object?[] Refuse()
        {
            AskedForPrize++;
            // The prize answers in the tests above begin with 0; this 1 in its place makes it a
            // refusal.
            return [1];
        }
    }
}
