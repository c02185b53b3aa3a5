/*
 * Runs slot machines with three and five reels over a sample lobby, and the store's slot machine
 * in its own view. Open fills the lobby, waits 20 frames, creates the game from its package and
 * sets how its requests are answered; 10 frames later it calls the action that an exhibit passes.
 * If an exhibit passes an answer built by Spin, spins get that fixed result, while other requests
 * go to a SlotsDesk. ShowReels uses neither desk nor lobby: it sets up the view by hand and stops
 * the reels after a fixed wait.
 */
using System.Text.Json.Nodes;
using Kestrune.Content;
using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>The slot machine over the lobby; its spins come from the server's own desk.</summary>
public static class SlotMachines
{
    private const string ThreeReels = "Slots3";
    private const string FiveReels = "Slots5";

    /// <summary>
    /// Both packages are opened when this field is first needed, and the exhibits then share them.
    /// The name serves as key, folder and template, so the three must agree.
    /// </summary>
    private static readonly Dictionary<string, Package> Machines = new[] { ThreeReels, FiveReels }.ToDictionary(
        name => name,
        name => new Package(
            ContentSource.Open(Path.Combine(ContentFolder.Path, "features", "slots", "machines", name)),
            BgAssetsCollection.shipped
        )
    );

    [Exhibit(After = 1)]
    public static void Slots(Node screen) => Open();

    [Exhibit(After = 1.6)]
    public static void SlotsTurning(Node screen) => Open(game => game.StartSlots(false));

    /// <summary>Three cubes have won on the middle line.</summary>
    [Exhibit(After = 4.6)]
    public static void SlotsWin(Node screen) =>
        Open(
            game => game.StartSlots(false),
            Spin([12800, 0, 0, 0, 0], "crown", "cube", "gem", "dice", "cube", "clover", "bell", "cube", "crown")
        );

    /// <summary>A slanting line has won, with the outer reels between two symbols.</summary>
    [Exhibit(After = 4.6)]
    public static void SlotsAslant(Node screen) =>
        Open(
            game => game.StartSlots(false),
            Spin([0, 0, 0, 800, 0], "bell", "Z", "crown", "dice", "bell", "clover", "crown", "Z", "bell")
        );

    [Exhibit(After = 1.2)]
    public static void SlotsPays(Node screen) =>
        Open(game => game.Node.Descendant("payTableButton")!.Get<Button>()!.Click());

    [Exhibit(After = 1)]
    public static void SlotsFive(Node screen) => Open(machine: FiveReels);

    /// <summary>Two of the lines have won, and are shown in turn.</summary>
    [Exhibit(After = 5.4)]
    public static void SlotsFiveWin(Node screen) =>
        Open(game => game.StartSlots(false), Spin(Lines((3, 400), (4, 90)), Row), FiveReels);

    [Exhibit(After = 5.8)]
    public static void SlotsFiveBigWin(Node screen) =>
        Open(game => game.StartSlots(false), Spin(Lines((3, 16_000)), Row), FiveReels);

    /// <summary>Three stars have won eight free games.</summary>
    [Exhibit(After = 6.4)]
    public static void SlotsFreeGames(Node screen)
    {
        // No line pays, so the balance in the answer stays at 61,050 and only the eight games are
        // won.
        var spin = Spin(Lines(), Row);
        (spin["fSLt"], spin["fSWn"]) = (8, 8);
        Open(game => game.StartSlots(false), spin, FiveReels);
    }

    [Exhibit(After = 1.2)]
    public static void SlotsFivePays(Node screen) =>
        Open(game => game.Node.Descendant("payTableButton")!.Get<Button>()!.Click(), machine: FiveReels);

    /// <summary>The store's slot machine has stopped on a row that pays.</summary>
    [Exhibit(After = 8.2)]
    public static void StoreReels(Node screen) => ShowReels(screen, hasSummary: false);

    [Exhibit(After = 9.5)]
    public static void StoreReelsPrize(Node screen) => ShowReels(screen, hasSummary: true);

    private static void ShowReels(Node screen, bool hasSummary)
    {
        var machine = Views.Show("slotMachineView", screen).Get<SlotMachineView>()!;
        var model = new SlotMachineModel();
        FrameHooks.OnEnterFrame(
            2,
            () =>
            {
                // Index i pays 1000 times the square of i + 1, so index 6, which StopSpin is given
                // below, comes to 49,000, the amount in the summary.
                for (var i = 0; i < model.paytableRowsPatterns.Length; i++)
                    machine.SetPaytableRow(i, model.paytableRowsPatterns[i], 1000 * (i + 1) * (i + 1));
                for (var i = 0; i < machine.reelCount; i++)
                    machine.SetReelSymbols(i, model.initalReels[i], 1);
                machine.spinBtn.SetTextMapping("slots spin");
                machine.SetPaytableState(true, true, machine.StartSpin);
            }
        );
        // The stop follows its own clock and not a signal from the spin, so StartSpin must have
        // been called before this wait of 5.5 is over.
        machine
            .Tween()
            .Wait(5.5)
            .OnDone(() =>
                machine.StopSpin(
                    [3, 1, 5],
                    6,
                    () =>
                    {
                        machine.SetSummaryBonusAmount(49_000);
                        machine.SetSummaryState(hasSummary, animated: hasSummary);
                    }
                )
            );
    }

    private static void Open(Action<SlotGameManager>? then = null, JsonObject? spin = null, string machine = ThreeReels)
    {
        SampleLobby.Fill(level: 24, balance: 61_050);
        Bg.V.ShowLobby();
        FrameHooks.OnEnterFrame(
            20,
            () =>
            {
                var desk = Answers.From(host => new SlotsDesk(host));
                // The desk gets the same 61,050 as the lobby and as Spin, so that the balances
                // agree whoever answers.
                desk.Desk.Own(desk.Player, goods => goods.Set(Good.Coins, 61_050));
                Bg.C.sideGames.Init();
                var stage = Bg.V.lobby!.sideGameStage;
                stage.Active = true;
                var game = Machines[machine].Template(machine)!.Create<SlotGameManager>(stage);
                // Each answer is wrapped in an object under its address. The prepared spin is
                // cloned because a JsonNode can have only one parent, so a second spin would throw
                // without it.
                game.Node.Get<SlotsAPIManager>()!.Answerer = (address, text) =>
                    Promise.Resolved(
                        new JsonObject
                        {
                            [address] =
                                address.StartsWith("spin", StringComparison.Ordinal) && spin != null
                                    ? spin.DeepClone()
                                    : desk.Post(address, (JsonObject)JsonNode.Parse(text)!),
                        }.ToJsonString()
                    );
                if (then != null)
                    FrameHooks.OnEnterFrame(10, () => then(game));
            }
        );
    }

    /// <summary>
    /// The symbols on five reels: a line of dice from the upper left, one of bells from the lower left, and three stars. The cube
    /// counts as a joker in both lines.
    /// </summary>
    private static string[] Row =>
        [
            .. ((string[])["dice", "star", "bell"]),
            .. ((string[])["gem", "cube", "ivory"]),
            .. ((string[])["bell", "walnut", "dice"]),
            .. ((string[])["crown", "dice", "star"]),
            .. ((string[])["gem", "star", "bell"]),
        ];

    /// <param name="wins">The lines that have won, counted from 0, and what they pay.</param>
    private static int[] Lines(params (int Line, int Pays)[] wins)
    {
        // Lines that aren't named pay 0: (3, 400) and (4, 90) fill places 3 and 4 of the twenty. A
        // line outside 0 to 19 throws, and one named twice keeps its last amount.
        var lines = new int[20];
        foreach (var (line, pays) in wins)
            lines[line] = pays;
        return lines;
    }

    /// <summary>
    /// Builds the answer to a spin. The symbols run reel by reel from top to bottom, three to a
    /// reel, so in SlotsWin the cubes at places 1, 4 and 7 make the middle line. Its 12,800 is the
    /// only win there, which gives a total of 12,800 and a balance of 73,850.
    /// </summary>
    private static JsonObject Spin(int[] wins, params string[] symbols) =>
        new()
        {
            ["cBe"] = 61_050 + wins.Sum(),
            ["tPt"] = wins.Sum(),
            ["sRt"] = new JsonArray([.. symbols.Select(name => (JsonNode)name)]),
            ["lPts"] = new JsonArray([.. wins.Select(win => (JsonNode)win)]),
        };
}
