using System.Text.Json.Nodes;
using Kestrune.Client.Core;
using Kestrune.Client.Economy;
using Kestrune.Client.Features.Slots;
using Kestrune.Client.UI;
using Kestrune.Client.Util;
using Kestrune.Content;
using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>The slot machine over the lobby; its spins come from the server's own desk.</summary>
public static class SlotMachines
{
    private static readonly Lazy<Package> Machine = new(() =>
        new Package(
            ContentSource.Open(Path.Combine(ContentFolder.Path, "features", "slots", "machine")),
            BgAssetsCollection.shipped
        )
    );

    [Exhibit(After = 1)]
    public static void Slots(Node screen) => Open();

    [Exhibit(After = 1.6)]
    public static void SlotsTurning(Node screen) => Open(game => game.StartSlots(false));

    /// <summary>Three cubes on the middle line.</summary>
    [Exhibit(After = 4.6)]
    public static void SlotsWin(Node screen) =>
        Open(
            game => game.StartSlots(false),
            Spin([12800, 0, 0, 0, 0], "crown", "cube", "gem", "dice", "cube", "clover", "bell", "cube", "crown")
        );

    /// <summary>An aslant line, with the outer reels between two symbols.</summary>
    [Exhibit(After = 4.6)]
    public static void SlotsAslant(Node screen) =>
        Open(
            game => game.StartSlots(false),
            Spin([0, 0, 0, 800, 0], "bell", "Z", "crown", "dice", "bell", "clover", "crown", "Z", "bell")
        );

    [Exhibit(After = 1.2)]
    public static void SlotsPays(Node screen) =>
        Open(game => game.Node.Descendant("payTableButton")!.Get<Button>()!.Click());

    /// <summary>The store's machine has stopped on a row.</summary>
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
                for (var i = 0; i < model.paytableRowsPatterns.Length; i++)
                    machine.SetPaytableRow(i, model.paytableRowsPatterns[i], 1000 * (i + 1) * (i + 1));
                for (var i = 0; i < machine.reelCount; i++)
                    machine.SetReelSymbols(i, model.initalReels[i], 1);
                machine.spinBtn.SetTextMapping("slots spin");
                machine.SetPaytableState(true, true, machine.StartSpin);
            }
        );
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

    private static void Open(Action<SlotGameManager>? then = null, JsonObject? spin = null)
    {
        SampleLobby.Fill(level: 24, balance: 61_050);
        Bg.V.ShowLobby();
        FrameHooks.OnEnterFrame(
            20,
            () =>
            {
                var desk = Answers.From(host => new SlotsDesk(host));
                desk.Desk.Own(desk.Player, goods => goods.Set(Good.Coins, 61_050));
                Bg.C.sideGames.Init();
                var stage = Bg.V.lobby!.sideGameStage;
                stage.Active = true;
                var game = Machine.Value.Template("Slots3")!.Create<SlotGameManager>(stage);
                game.Node.Get<SlotsAPIManager>()!.Answerer = (address, text) =>
                    Promise.Resolved(
                        new JsonObject
                        {
                            [address] =
                                address == APIDomains.SpinThreeSlot && spin != null
                                    ? spin.DeepClone()
                                    : desk.Post(address, (JsonObject)JsonNode.Parse(text)!),
                        }.ToJsonString()
                    );
                if (then != null)
                    FrameHooks.OnEnterFrame(10, () => then(game));
            }
        );
    }

    private static JsonObject Spin(int[] wins, params string[] symbols) =>
        new()
        {
            ["cBe"] = 61_050 + wins.Sum(),
            ["tPt"] = wins.Sum(),
            ["sRt"] = new JsonArray([.. symbols.Select(name => (JsonNode)name)]),
            ["lPts"] = new JsonArray([.. wins.Select(win => (JsonNode)win)]),
        };
}
