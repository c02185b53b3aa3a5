using System.Text.Json.Nodes;
using Kestrune.Client.Core;
using Kestrune.Client.Economy;
using Kestrune.Client.Messaging;
using Kestrune.Client.UI;
using Kestrune.Client.Util;

namespace Kestrune.Gallery;

/// <summary>Games of luck that messages sell.</summary>
public static class Luck
{
    private static readonly int[] Ring = [2000, 5000, 3000, 10000, 4000, 25000, 2500, 7500, 3500, 50000];
    private static readonly int[] Boxes = [3000, 5000, 8000, 15000, 40000];

    [Exhibit]
    public static void LuckyRing(Node screen) => Show("luckyRing", Ring);

    [Exhibit(After = 3)]
    public static void LuckyRingRuns(Node screen) => Play("luckyRing", Ring, won: 5);

    [Exhibit(After = 8)]
    public static void LuckyRingWon(Node screen) => Play("luckyRing", Ring, won: 5);

    [Exhibit]
    public static void LuckyBoxes(Node screen) => Show("luckyBoxes", Boxes);

    [Exhibit(After = 2)]
    public static void LuckyBoxesClosed(Node screen) => Play("luckyBoxes", Boxes, won: 3);

    [Exhibit(After = 1.4)]
    public static void LuckyBoxesOpen(Node screen)
    {
        Play("luckyBoxes", Boxes, won: 3);
        FrameHooks.OnEnterFrame(
            30,
            () => Bg.C.popups.activePopup!.Node.Descendant("nc_luck_prize_1")!.Find<Button>()!.Click()
        );
    }

    private static void Play(string game, int[] prizes, int won)
    {
        Show(game, prizes);
        FrameHooks.OnEnterFrame(
            20,
            () => ((IPurchasePopup)Bg.C.popups.activePopup!).TryPurchase(Goods.Read($"{{{{C,{prizes[won]}}}}}"), won)
        );
    }

    private static void Show(string game, int[] prizes)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        var goods = string.Join(',', prizes.Select(coins => $$"""[{"gTe":"C","quy":{{coins}}}]"""));
        var zone = IMSModelParser.ParseInteractionZone(
            game,
            JsonNode
                .Parse(
                    $$"""
                    {
                      "tId": "RA", "src": "{{game}}", "vLt": { "exs": {{Client.Util.Now.Seconds + 93_784}} },
                      "acs": [{ "aId": 2, "aVe": { "vae": "a", "ePId": "a" }, "dCt": { "cot": 1.99, "gSLt": [{{goods}}] } }]
                    }
                    """
                )!
                .AsObject()
        )!;
        Bg.C.popups.DisplayPopup(() => Bg.C.ims.imsFactory.CreateImsPopup(zone, 0), PopupDisplayMode.ShowAndRemove);
    }
}
