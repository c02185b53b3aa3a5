/*
 * Opens games of luck in two ways. Show writes a message with one group of goods per prize and
 * lets imsFactory make its popup, while Buy registers a zone and lets a purchase open the
 * follow-up. To play a game, both ways call TryPurchase on the active popup some frames later,
 * with the goods won and the index of the prize. Exhibits that share the same call differ only in
 * After, and so catch different moments of one run.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Gallery;

/// <summary>Games of luck that messages sell, or that follow a purchase.</summary>
public static class Luck
{
    /// <summary>
    /// The position in the array is the index that TryPurchase gets, so won: 5 means 25000.
    /// Reordering the prizes changes what the exhibits win.
    /// </summary>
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

    /// <summary>The mouse is over one of the boxes.</summary>
    [Exhibit(After = 2)]
    public static void LuckyBoxesAjar(Node screen)
    {
        Play("luckyBoxes", Boxes, won: 3);
        // Play makes its purchase at frame 20, so the pointer moves only after that, when the
        // popup is there to be searched.
        FrameHooks.OnEnterFrame(
            30,
            () =>
                Scene
                    .Current.System<Pointer>()
                    .Move(Bg.C.popups.activePopup!.Node.Descendant("nc_luck_prize_1")!.WorldCenter)
        );
    }

    [Exhibit(After = 1.4)]
    public static void LuckyBoxesOpen(Node screen)
    {
        Play("luckyBoxes", Boxes, won: 3);
        FrameHooks.OnEnterFrame(
            30,
            () => Bg.C.popups.activePopup!.Node.Descendant("nc_luck_prize_1")!.Find<Button>()!.Click()
        );
    }

    [Exhibit(After = 1)]
    public static void MultiplierThanks(Node screen) => Buy("RM", 1);

    [Exhibit(After = 4)]
    public static void MultiplierWheel(Node screen) => Buy("RM", 1);

    [Exhibit(After = 11)]
    public static void MultiplierWheelWon(Node screen) => Buy("RM", 1, won: 6);

    [Exhibit(After = 1)]
    public static void Lottery(Node screen) => Buy("RL", 2);

    [Exhibit(After = 2.4)]
    public static void LotteryDraws(Node screen) => Buy("RL", 2, won: 5);

    [Exhibit(After = 7)]
    public static void LotteryWon(Node screen) => Buy("RL", 2, won: 5);

    [Exhibit(After = 1)]
    public static void LotteryLeft(Node screen)
    {
        Buy("RL", 2);
        FrameHooks.OnEnterFrame(30, () => Bg.C.popups.activePopup!.OnCloseClick());
    }

    /// <summary>Opens the game of luck that follows a purchase in the store, and plays it if a prize is given.</summary>
    private static void Buy(string template, int game, int? won = null)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        float[] factors = [1.5f, 2, 1.5f, 3, 1.8f, 10, 5, 1.5f, 2.5f, 2];
        // The purchase itself holds 35000 coins, and each wedge gives what its factor adds to
        // them: 1.5 gives 17500 and 10 gives 315000. The invariant format keeps a point in 1.5,
        // since a decimal comma would break the JSON.
        var wedges = string.Join(
            ',',
            factors.Select(factor =>
                FormattableString.Invariant($$"""{"gTe":"C","quy":{{35_000 * (factor - 1)}},"far":{{factor}}}""")
            )
        );
        // TryOpenFollowUp gets only the goods, so the zone with the wedges has to be at the
        // handler before that call.
        Bg.C.ims.imsHandler.AddIZone("more", Zone(template, $$"""{ "cot": 1.99, "gLt": [{{wedges}}] }"""));
        // Doubled braces stand for single ones here. For game 2 the text is
        // {{BM,1,2},{C,35000},{G,10}}.
        var goods = Goods.Read($"{{{{BM,1,{game}}},{{C,35000}},{{G,10}}}}");
        goods.MGAP = true;
        Bg.C.ims.TryOpenFollowUp(goods);
        // Without won the game only opens. With won: 6 the factor is 5, so the popup gets 140000
        // coins and index 6.
        if (won is { } index)
            FrameHooks.OnEnterFrame(
                20,
                () =>
                    ((IPurchasePopup)Bg.C.popups.activePopup!).TryPurchase(
                        Goods.Read($"{{{{C,{35_000 * (factors[index] - 1)}}}}}"),
                        index
                    )
            );
    }

    private static IMSInteractionZone Zone(string template, string content) =>
        IMSModelParser.ParseInteractionZone(
            template,
            JsonNode
                .Parse(
                    $$"""{ "tId": "{{template}}", "acs": [{ "aId": 2, "aVe": { "vae": "a", "ePId": "a" }, "dCt": {{content}} }] }"""
                )!
                .AsObject()
        )!;

    /// <summary>
    /// Goods and index come from the same entry, so that the prize paid is the prize shown: for
    /// Ring and won: 5 the goods are {{C,25000}}. An index outside the array throws when the hook
    /// runs, not here.
    /// </summary>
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
        // Each prize becomes a list of its own inside gSLt, as in
        // [{"gTe":"C","quy":2000}],[{"gTe":"C","quy":5000}], whereas Buy puts its wedges side by
        // side in one gLt.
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
