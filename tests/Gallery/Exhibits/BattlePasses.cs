/*
 * Puts the battle pass into fixed states by writing a plan and progress straight into the client's
 * model and handing made-up messages to its controller. Exhibits that show the pass itself go
 * through Open, which fills the model first and opens the popup last. Those that need a message
 * hook it to a later frame, so that it meets a pass that is already open. End shows the prizes of
 * a finished plan without opening the pass, and AddPass only registers a running plan for a board
 * or picker that links to it.
 */
namespace Kestrune.Gallery;

/// <summary>The battle pass in several states.</summary>
public static class BattlePasses
{
    /// <summary>Frames until the pass has opened.</summary>
    private const int Opened = 60;

    /// <summary>
    /// Picked by stage modulo 4, so the four kinds take turns while the amount grows by integer
    /// division. Stage 5 on the free side gives 5 % 4 = 1, hence 2 + 5 / 4 = 3 gems. The premium
    /// side shifts the kind by two and triples the argument.
    /// </summary>
    private static readonly Func<int, QuillmarGood>[] Prizes =
    [
        i => new GoodCoins(1000 + 500 * i),
        i => new GoodGem(2 + i / 4),
        i => new GoodPicker(1 + i / 5),
        i => new GoodMonopolyRoll(5),
    ];

    /// <summary>
    /// On the free side stages 0 to 26 are "A", 27 is "C", 28 is "I" and 29 is "L". The premium
    /// side is "L" throughout.
    /// </summary>
    [Exhibit(After = 2)]
    public static void BattlePass(Node screen) => Open(stage: 28, claimed: 27);

    [Exhibit(After = 2)]
    public static void BattlePassBegin(Node screen) => Open(stage: 0, claimed: 0);

    /// <summary>
    /// Two stages, 26 and 27, are "C" on both sides here, as claimed is two below stage.
    /// </summary>
    [Exhibit(After = 2)]
    public static void BattlePassActive(Node screen) => Open(stage: 28, claimed: 26, isPremium: true);

    /// <summary>
    /// Stage 30 lies one past the last index, 29, so no stage is "I" and both sides are "A"
    /// throughout. The vault holds 12,000 of its 50,000.
    /// </summary>
    [Exhibit(After = 2)]
    public static void BattlePassVault(Node screen) => Open(stage: 30, claimed: 30, isPremium: true, vault: 12_000);

    /// <summary>The last stage has just been reached, so that keys now fill the vault behind it.</summary>
    [Exhibit(After = 4)]
    public static void BattlePassVaultOpens(Node screen) =>
        Open(stage: 30, claimed: 29, isPremium: true, isVaultNew: true, previous: 29);

    /// <summary>The battle pass with an advert that would bring keys.</summary>
    [Exhibit(After = 2)]
    public static void BattlePassAdvert(Node screen)
    {
        // Placed first, so that the advert is there before Open fills the lobby and opens the
        // pass.
        Lobbies.Place("BT14", "gift", """{ "gTe": "BK", "quy": 25 }""", isView: false);
        Open(stage: 12, claimed: 12);
    }

    [Exhibit(After = 2)]
    public static void BattlePassFirstSteps(Node screen) => Open(stage: 1, claimed: 0, isFirst: true);

    /// <summary>The prizes of four stages are added to the player's coins, gems, hammers and rolls.</summary>
    [Exhibit(After = 3.6, IsMoving = true)]
    public static void BattlePassClaimed(Node screen)
    {
        // Waits 40 frames longer than the class's own Opened before the prizes arrive.
        const int opened = 100;
        Open(stage: 8, claimed: 4);
        FrameHooks.OnEnterFrame(
            opened,
            () =>
            {
                // These are just the stages that Open has left at "C". The prizes use the same
                // formula as the free side, so they match what the stages show: 3,000 coins, 3
                // gems, 2 of the picker's good and 5 rolls.
                for (var stage = 4; stage < 8; stage++)
                    Bg.C.battlepass.OnStageAwardMessageRecieved(
                        new(1, 14, stage, false, 0, new(Prizes[stage % 4](stage)))
                    );
            }
        );
    }

    /// <summary>The premium side for sale, over the pass.</summary>
    [Exhibit(After = 2.5)]
    public static void BattlePassOffer(Node screen)
    {
        Open(stage: 12, claimed: 12);
        // The 14 is the plan type that Open has registered. The goods are left empty here, which
        // is the difference from BattlePassOfferWithPrizes.
        FrameHooks.OnEnterFrame(
            Opened,
            () => Bg.C.battlepass.OnOpenOfferModelRecieved(new(14, new(), 4.99f, 0, "pass", "1", ""))
        );
    }

    /// <summary>The premium side for sale, with the prizes that the player would get at once.</summary>
    [Exhibit(After = 2.5)]
    public static void BattlePassOfferWithPrizes(Node screen)
    {
        Open(stage: 12, claimed: 12);
        FrameHooks.OnEnterFrame(
            Opened,
            () =>
                Bg.C.battlepass.OnOpenOfferModelRecieved(
                    new(14, new(new GoodCoins(68_000), new GoodGem(41), new GoodPicker(20)), 4.99f, 0, "pass", "1", "")
                )
        );
    }

    /// <summary>The goods that come with the premium side, which the player has just bought.</summary>
    [Exhibit(After = 2.5)]
    public static void BattlePassBought(Node screen)
    {
        // Premium stays off in the model, so the message of the purchase meets a pass whose
        // premium side is still "L".
        Open(stage: 12, claimed: 12);
        FrameHooks.OnEnterFrame(
            Opened,
            () => Bg.C.battlepass.OnPurchaseSuccessfull(new(new GoodCoins(1_000_000), new GoodGem(20)))
        );
    }

    [Exhibit(After = 2)]
    public static void BattlePassOver(Node screen) => End(new(new GoodCoins(4_000), new GoodGem(12)), new());

    /// <summary>The pass of the jars is over, and the main one goes on.</summary>
    [Exhibit(After = 2)]
    public static void BattlePassOfFeatureOver(Node screen)
    {
        // The plan has to be set before it is fetched, because the result is used without a null
        // check. The grace timer is started here, where AddPass starts the plan timer.
        Bg.C.battlepass.model.SetPlanByType(new() { planType = BattlepassPlanTypes.PLAN_TYPE_PICKER });
        Bg.C.battlepass.model.GetPlanByType(BattlepassPlanTypes.PLAN_TYPE_PICKER)!.graceTimer.StartTimerByDuration(600);
        End(new(new GoodCoins(4_000), new GoodGem(12)), new());
    }

    [Exhibit(After = 2)]
    public static void BattlePassOverWithVault(Node screen) =>
        End(new(new GoodCoins(4_000), new GoodGem(12)), new(new GoodCoins(50_000)));

    /// <summary>A dice board with a ticket that leads to the board's own battle pass.</summary>
    [Exhibit(After = 1.5)]
    public static void DiceBoardWithPass(Node screen)
    {
        // Comes before the board opens, so no change has to be announced, unlike in
        // PickerWithPass.
        AddPass(BattlepassPlanTypes.PLAN_TYPE_MONOPOLY);
        SampleDiceBoard.Open();
    }

    [Exhibit]
    public static void PickerWithPass(Node screen)
    {
        Pickers.Open(tier: 2);
        AddPass(BattlepassPlanTypes.PLAN_TYPE_PICKER);
        // The picker was opened before the plan existed, so its listeners have to be told of the
        // change.
        Bg.C.battlepass.onPlanChanged.Raise();
    }

    private static void AddPass(int type)
    {
        // Registers the plan first, since the next line fetches it by the same type and would fail
        // on null.
        Bg.C.battlepass.model.SetPlanByType(new() { planType = type });
        Bg.C.battlepass.model.GetPlanByType(type)!.planTimer.StartTimerByDuration(1_051_000);
    }

    private static void End(QuillmarGoodsList free, QuillmarGoodsList vault)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        // Runs two frames later, once the lobby is shown and the common bundle has been requested.
        FrameHooks.OnEnterFrame(2, () => Bg.C.battlepass.OnEndOfPlanAwardMessageRecieved(new(0, free, vault, new())));
    }

    /// <summary>
    /// Stages count from 0, so stage is both the index of the current one and the number of those
    /// reached. Keep claimed at or below stage, or reached and unreached stages mix. A negative
    /// previous means that the player has not moved since the last look.
    /// </summary>
    private static void Open(
        int stage,
        int claimed,
        bool isPremium = false,
        int vault = 0,
        bool isFirst = false,
        int previous = -1,
        bool isVaultNew = false,
        int stages = 30
    )
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        var pass = Bg.C.battlepass;
        // The stored flag is the reverse of isFirst. It is written on each call, so a value left
        // by another exhibit does not carry over.
        pass.baseFeature.SaveKeyValue("SHOW_BATTLEPASS_FTUE", !isFirst);
        pass.model.SetPlanByType(
            new()
            {
                planType = 14,
                assetPaths = new() { loungePath = "battlepass" },
            }
        );
        pass.model.GetPlanByType(14)!.planTimer.StartTimerByDuration(1_051_000);
        // The order of the tests decides the state: with stage 8 and claimed 4, free stages 0 to 3
        // are "A", 4 to 7 "C", 8 "I" and the rest "L". The premium side has no "I", and without
        // premium it is "L" whatever has been claimed.
        pass.model.SetProgressByType(
            new()
            {
                planType = 14,
                freemiumPassData =
                [
                    .. Enumerable
                        .Range(0, stages)
                        .Select(i => new BattlepassStageData
                        {
                            state =
                                i < claimed ? "A"
                                : i < stage ? "C"
                                : i == stage ? "I"
                                : "L",
                            goods = new(Prizes[i % 4](i)),
                        }),
                ],
                premiumPassData =
                [
                    .. Enumerable
                        .Range(0, stages)
                        .Select(i => new BattlepassStageData
                        {
                            state =
                                !isPremium || i >= stage ? "L"
                                : i < claimed ? "A"
                                : "C",
                            goods = new(Prizes[(i + 2) % 4](i * 3)),
                        }),
                ],
                currentStage = stage,
                prevStage = previous < 0 ? stage : previous,
                itemBalance = 70,
                prevItemsBalance = 70,
                itemThreshold = 100,
                previousStageThreshold = 100,
                isPremiumActive = isPremium,
                isVaultActive = true,
                didVaultJustUnlock = isVaultNew,
                vaultBalance = vault,
                vaultThreshold = 50_000,
                fillBarReactivationAwardAmount = new(new GoodCoins(1000)),
            }
        );
        // Comes last, so that the popup finds the plan, its timer and the progress in the model.
        pass.OpenPopup(show: true, fifo: true).Done();
    }
}
