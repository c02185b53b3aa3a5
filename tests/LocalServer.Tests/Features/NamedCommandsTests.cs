/*
 * Sends JSON commands to the desks of the bingo, the dice board, the picker and the race, and
 * checks their answers. Open sets up a desk for a player with enough experience for its plan,
 * unless a test passes 0. Ask and AssertRefused both go through Post; the first requires success,
 * the second a certain error. Commands build on each other within a desk, so their order matters:
 * cheats prepare the state which the next command then uses or collects.
 */
using System.Text.Json.Nodes;
using Kestrune.Gallery;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests features that are asked over HTTP: their desks answer as they do to messages.</summary>
public sealed class NamedCommandsTests
{
    /// <summary>
    /// All tests here share this clock, which is possible because none of them moves it.
    /// </summary>
    private static readonly FakeTimeProvider Time = new(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));

    /// <summary>A refusal has a number that gives the reason.</summary>
    [Fact]
    public void What_cant_be_done_is_refused()
    {
        var bingo = Open(host => new BingoDesk(host));
        Ask(bingo, "bingo/getActivePlan");
        // With the booster set to 0 there is nothing to pay for a ball, so the draw below is
        // refused as unpaid.
        Ask(bingo, "bingo/cheat/setBingoInventoryBooster", """{"gTe":"BI","id":0,"quy":0}""");
        AssertRefused(CommandError.Unpaid, bingo, "bingo/drawBingoBall", """{"dBId":1}""");
        AssertRefused(CommandError.WrongMoment, bingo, "bingo/collectTierJackpot", """{"tIdx":0}""");
        AssertRefused(CommandError.Internal, bingo, "bingo/useMagnetBooster", """{"trIdx":0,"teIdxs":[]}""");

        var board = Open(host => new DiceBoardDesk(host));
        // This player could have a plan but has won nothing yet, which is the wrong moment. The
        // players without experience below get NoPlan instead.
        AssertRefused(CommandError.WrongMoment, board, "monopoly/collectPrize", """{"jTe":1}""");

        var newcomer = Open(host => new PickerDesk(host), experience: 0);
        AssertRefused(CommandError.NoPlan, newcomer, "picker/openBox", """{"sBIx":0,"sMr":1}""");
        var stranger = Open(host => new DiceBoardDesk(host), experience: 0);
        AssertRefused(CommandError.NoPlan, stranger, "monopoly/getUserPlanProgress", "{}");
    }

    [Fact]
    public void Cheats_lead_to_prizes_that_are_counted()
    {
        var bingo = Open(host => new BingoDesk(host));
        Ask(bingo, "bingo/getActivePlan");
        Ask(bingo, "bingo/cheat/completeTiers", """{"trIdxs":[1]}""");
        var card = Ask(bingo, "bingo/collectTierJackpot", """{"tIdx":1}""");
        Assert.Equal((1, "C"), ((int)card["tIdx"]!, (string?)card["gLt"]![0]!["gTe"]));

        var board = Open(host => new DiceBoardDesk(host));
        Ask(board, "monopoly/getActivePlan");
        // Each cheat leads to one of the prizes below: the boss at 0 to collectPrize, the full bar
        // to goCompleted.
        Ask(board, "monopoly/cheats/setBossHpBalance", """{"bHb":0}""");
        Ask(board, "monopoly/cheats/setUpGoBar", """{"gBi":100}""");
        Assert.Equal("T", (string?)Ask(board, "monopoly/collectPrize", """{"jTe":0}""")["jTe"]);
        Assert.NotEmpty(Ask(board, "monopoly/goCompleted")["gJt"]!.AsArray());
        Assert.Equal(4, (int)Ask(board, "monopoly/cheats/setNextRollValue", """{"nRl":4}""")["dRe"]!);
        var progress = Ask(board, "monopoly/getUserPlanProgress");
        Assert.Equal((0, 28), ((int)progress["fSs"]!, progress["gBd"]!.AsArray().Count));
    }

    [Fact]
    public void A_race_is_run_and_collected()
    {
        var race = Open(host => new RaceDesk(host));
        Assert.Equal("P", (string?)Ask(race, "race/getActivePlan")["raceClientStateMark"]);
        var racers = Ask(race, "race/assignUserToRace")["raceCompetitorsDataParam"]!.AsArray();
        // As many different names as racers means that no two share one.
        Assert.Equal(racers.Count, racers.Select(racer => (string?)racer!["name"]).Distinct().Count());
        Ask(race, "race/cheats/instantWinCheat");
        // The refusal comes first, so the claim below also shows that asking for the wrong prize
        // doesn't use up the right one.
        AssertRefused(CommandError.NoPlan, race, "race/collectPrize", """{"pzId":1}""");
        var prize = Ask(race, "race/collectPrize", """{"pzId":0}""");
        Assert.NotEmpty(prize["racePrizes"]!.AsArray());
    }

    private static DeskStand<T> Open<T>(Func<FeatureHost, T> open, double experience = 1e7)
        where T : FeatureDesk => new(open, Time, _ => { }, experience);

    private static JsonObject Ask<T>(DeskStand<T> desk, string command, string request = "{}")
        where T : FeatureDesk
    {
        var answer = Post(desk, command, request);
        Assert.Equal("S", (string?)answer["sts"]);
        return answer;
    }

    private static void AssertRefused<T>(CommandError error, DeskStand<T> desk, string command, string request)
        where T : FeatureDesk
    {
        var answer = Post(desk, command, request);
        // A count of 2 makes sure that a refusal holds only its status and its number, and no part
        // of a normal answer.
        Assert.Equal(("E", (int)error, 2), ((string?)answer["sts"], (int?)answer["eNr"], answer.Count));
    }

    /// <summary>
    /// Writes the answer as text and parses it again, so that tests see what a client would read.
    /// Numbers from parsed text can also be cast to int where a node made in memory from another
    /// type may refuse. The request must be a JSON object.
    /// </summary>
    private static JsonObject Post<T>(DeskStand<T> desk, string command, string request)
        where T : FeatureDesk =>
        JsonNode.Parse(desk.Post(command, JsonNode.Parse(request)!.AsObject()).ToJsonString())!.AsObject();
}
