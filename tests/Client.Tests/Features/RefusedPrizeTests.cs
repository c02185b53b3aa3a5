using System.Text.Json;
using System.Text.Json.Nodes;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server, which refuses a prize that lies over a lounge.</summary>
public sealed class RefusedPrizeTests() : FeatureJourney(experience: Levels.Start(30))
{
    /// <summary>What the server has stored when a prize waits, by the feature's name.</summary>
    private static readonly Dictionary<string, (string Kind, Action<JsonNode> Win)> Prizes = new()
    {
        ["album"] = (
            "album",
            progress => progress["cards"] = Json(Enumerable.Range(0, 9).ToDictionary(card => card, _ => 1))
        ),
        ["bingo"] = ("bingo", progress => progress["cards"]![0]!["marked"] = Json(Enumerable.Range(0, 25))),
        ["crafting"] = ("crafting", Build),
        ["diceboard"] = ("monopoly", progress => progress["damage"] = 9000),
        ["miniGame"] = ("minigames", Finish),
        ["picker"] = ("picker", progress => progress["isTierWon"] = true),
        ["snakes"] = ("SnL", progress => progress["tile"] = 99),
        ["tiles"] = ("TileMatching", progress => progress["stars"] = 9000),
    };

    public static TheoryData<string> Features => [.. Prizes.Keys];

    /// <summary>The prize covers the lounge's close button.</summary>
    [Theory]
    [MemberData(nameof(Features))]
    public void A_refused_prize_lets_the_player_leave_and_waits_for_their_return(string name)
    {
        var feature = Bg.C.GetFeature(name);
        var (kind, win) = Prizes[name];
        var player = Bg.M.player.user_id;
        Await(() => feature.isPlanActive);
        // The client now asks for the player's progress, which some features begin only then.
        Live(1);
        Room.Keep(work =>
        {
            var kept = work.Read<JsonObject>(kind, player)!;
            win(kept["progress"] ?? kept);
            work.Write(kind, player, kept);
            return true;
        });
        Await(() => Bg.C.comms.isConnected && feature.isPlanActive && IsLobbyClear());
        // The album would otherwise begin with its introduction.
        Bg.C.album.baseFeature.SaveIntValue("main_ftue_shown", 3);
        Bg.C.comms.mocks.Add(new Miser());
        Collect();
        Await(() => feature.GetSubView<IErrorDialog>(includeInactive: false) != null);
        Live(3);
        Scene.Current.System<Keyboard>().Back.Press();
        Await(() => feature.popup == null && IsLobbyClear());
        Bg.C.comms.mocks.Clear();
        Collect();
        AssertPaid();

        void Collect()
        {
            Insist(
                () =>
                {
                    feature.OpenPopup();
                    return true;
                },
                () => feature.popup is { isDisplayed: true, isLeaving: false }
            );
            var lounge = feature.popup!.Node;
            Await(() => Find() != null);
            AwaitPress(Find()!, name == "miniGame" ? "collectButton" : "button");

            Node? Find() => lounge.Find<GreatMoment>()?.Node ?? lounge.Find<MiniGameCollectView>()?.Node;
        }
    }

    private static void Build(JsonNode progress)
    {
        foreach (var building in progress["buildings"]!.AsArray())
            (building!["level"], building["reached"]) = (5, 5);
    }

    private static void Finish(JsonNode games)
    {
        var run = games["1"]!;
        run["state"] = MiniGameModel.STATE_COMPLETED;
        run["prizes"] = Json(new[] { new { code = "G", quantity = 5 } });
    }

    private static JsonNode? Json(object value) => JsonSerializer.SerializeToNode(value);

    /// <summary>A server that refuses all prizes.</summary>
    private sealed class Miser : MockComms
    {
        [Answer("AT")]
        [Answer("H4")]
        [Answer("HJ")]
        [Answer("JA")]
        [Answer("N3")]
        [Answer("P7")]
        [Answer("Q6")]
        [Answer("Z8")]
        private static object?[] Refuse() => [3];
    }
}
