/*
 * Runs the village's lounge on a headless stage and checks the slot machine's stakes, reels,
 * prizes and automatic turns. Time passes only while a test calls Run or RunUntil, so a turn can
 * be interrupted at a chosen moment. Most tests call Play first, which takes the usual handlers
 * off SpinPressed and answers each turn at once with a given prize. The others hand results
 * straight to the machine, the controller or its test comms. Failures that the scene reports are
 * collected from the start and must be none at the end.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>The village's slot machine: its stakes, its prizes, and how it spins by itself.</summary>
public sealed class CraftingMachineTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly List<Problem> _problems = [];

    public CraftingMachineTests()
    {
        // Subscribed before the client opens, so that failures during its start are collected too.
        _stage.Scene.Failed += _problems.Add;
        Clients.Open(_stage.Scene);
        Villages.Village(_stage.Root);
        // Lounge reads the controller's popup, which must exist before a test touches it.
        Assert.True(_stage.RunUntil(() => Bg.C.crafting.isLoungeOpen));
        _stage.Run(0.6);
    }

    private static Node Lounge => Bg.C.crafting.popup!.Node;

    public void Dispose()
    {
        Assert.Empty(_problems);
        _stage.Dispose();
    }

    [Fact]
    public void Stakes_leave_spins_for_more_turns()
    {
        var button = Lounge.Find<SlotsMultiplierButton>()!;
        // The highest stake depends on the spins. Of 120 spins, 10 allows 12 turns, but 20 would
        // allow only 6 and isn't offered. Of 45, a stake of 5 would allow 9 turns, so 3 is the
        // highest. A click beyond the highest stake goes back to 1.
        button.SetMultipliers([1, 2, 3, 5, 10, 20], Bg.C.crafting.baseFeature);
        // The stake at first, the stakes after each of four clicks, and the player's spins.
        Assert.Equal("10: 1 2 3 5", Stakes(120));
        Assert.Equal("3: 1 2 3 1", Stakes(45));
        // With few spins the clicks still go round through 1, 2 and 3, but the stake at first is
        // no more than the player has, and 1 when there are none.
        Assert.Equal("2: 3 1 2 3", Stakes(2));
        Assert.Equal("1: 2 3 1 2", Stakes(0));

        string Stakes(long spins)
        {
            // The limit has to be set first, because the next call chooses the stake within it.
            button.SetMaxMultiplier(spins);
            button.SetMultiplierToCurrentMax(spins);
            var text = $"{button.CurrentMultiplier}:";
            for (var i = 0; i < 4; i++)
            {
                button.IncreaseCurrentMultiplier();
                text += $" {button.CurrentMultiplier}";
            }
            return text;
        }
    }

    [Fact]
    public void Reels_stop_where_the_server_has_decided()
    {
        var machine = Bg.C.crafting.GetSlotsView()!;
        QuillmarGood[] shown = [new GoodCraftingTokens(50), new GoodCraftingShields(1), new GoodFake(1, 112)];
        // The second round shows that the machine can turn again after a stop and keeps nothing of
        // the ignored answer.
        for (var turn = 0; turn < 2; turn++)
        {
            machine.OnRoleRecieved(new(shown), new(new GoodCraftingTokens(50)));
            // A second answer to the same turn changes nothing.
            machine.OnRoleRecieved(new(shown[1], shown[1], shown[1]), new(shown[1]));
            Assert.True(_stage.RunUntil(() => !machine.IsSlotsSpinning));
            // Both lists of names are sorted, so it doesn't matter which reel shows which good.
            Assert.Equal(
                shown.Select(good => good.GoodName).Order(),
                Lounge.FindAll<SlotReel>().Select(reel => reel.OnLine!.Name).Order()
            );
            Assert.True(machine.slotsInteractable);
        }
    }

    /// <summary>
    /// The first stake is one spin. Later the last chosen one is kept, and lowered only while the player has fewer spins.
    /// </summary>
    [Theory]
    // The stake that the player has chosen, the player's spins, and what is staked then.
    [InlineData(0, 900, 1)]
    [InlineData(1, 900, 1)]
    [InlineData(3, 900, 3)]
    [InlineData(3, 2, 2)]
    public void The_stake_is_what_the_player_has_chosen_last(int chosen, int spins, int staked)
    {
        var village = Bg.C.crafting;
        Lounge.Find<SlotsMultiplierButton>()!.SetMultipliers([1, 2, 3, 5], village.baseFeature);
        // The choice is written straight to its stored key, without clicks. It has to be there
        // before the balance and the event below make the machine settle its stake. With 3 stored,
        // 900 spins keep 3 although 5 is on offer, and 2 spins lower it to 2.
        village.baseFeature.SaveIntValue("slots_multiplier", chosen);
        village.UpdateSpinsBalance(spins);
        village.onInsufficientSpinsEventTriggered.Raise();
        Assert.Equal(staked, village.GetSlotsView()!.GetCurrentMultiplier());
    }

    /// <summary>Two spins of three are staked. The last one would otherwise lead to an offer of more.</summary>
    [Fact]
    public void The_last_spin_can_be_used_at_once_and_new_spins_allow_higher_stakes()
    {
        var village = Bg.C.crafting;
        var turns = Play(_ => new GoodCraftingTokens(50));
        var button = Lounge.Find<SlotsMultiplierButton>()!;
        button.SetMultipliers([1, 2, 3, 5], village.baseFeature);
        village.UpdateSpinsBalance(3);
        button.IncreaseCurrentMultiplier();
        Assert.Equal(2, button.CurrentMultiplier);
        Lounge.Find<SlotsViewHandler>()!.InvokeSpinPressed();
        // The player's 3 spins less the stake of 2. The stake must follow down to 1, or the last
        // spin couldn't be used.
        village.UpdateSpinsBalance(1);
        // The next press counts only when the machine accepts input again.
        Assert.True(_stage.RunUntil(() => village.GetSlotsView()!.slotsInteractable));
        Lounge.Find<SlotsViewHandler>()!.InvokeSpinPressed();
        Assert.Equal((2, 1), (turns(), button.CurrentMultiplier));
        Assert.True(_stage.RunUntil(() => village.GetSlotsView()!.slotsInteractable));

        village.UpdateSpinsBalance(60);
        // New spins allow more but don't raise the stake by themselves. Three clicks then lead
        // over 2 and 3 to 5.
        Assert.Equal(1, button.CurrentMultiplier);
        for (var i = 0; i < 3; i++)
            button.IncreaseCurrentMultiplier();
        Assert.Equal(5, button.CurrentMultiplier);

        // A stake that fell because the spins no longer pay for it can't be chosen again.
        village.UpdateSpinsBalance(4);
        // 4 spins don't pay for 5, so the stake falls to the next lower one, 3. This is now the
        // highest, and the click after it goes back to 1.
        Assert.Equal(3, button.CurrentMultiplier);
        button.IncreaseCurrentMultiplier();
        Assert.Equal(1, button.CurrentMultiplier);
    }

    /// <summary>Another request still holds the lounge when the first turn ends.</summary>
    [Fact]
    public void It_spins_on_by_itself_after_a_pause()
    {
        var turns = Play(_ => new GoodCraftingTokens(50));
        Lounge.Find<SlotsSpinButton>()!.ForceAuto();
        // The turn ends while the lounge is held, so the machine can't go on at that moment. It
        // has to try again once the hold is released at the end of the block.
        using (Bg.C.crafting.Hold("a building"))
        {
            Assert.True(_stage.RunUntil(() => !Bg.C.crafting.GetSlotsView()!.IsSlotsSpinning));
            _stage.Run(0.1);
        }
        _stage.Run(4);
        // At least one more turn must have come. The upper bound shows that there are pauses
        // between turns.
        Assert.InRange(turns(), 2, 9);
        Lounge.Find<SlotsSpinButton>()!.SetAutoFalse();
    }

    [Fact]
    public void It_rests_behind_a_popup()
    {
        var turns = Play(_ => new GoodCraftingTokens(50));
        Lounge.Find<SlotsSpinButton>()!.ForceAuto();
        Bg.C.crafting.OpenInfo();
        // Five seconds are longer than the four in which other tests see a further turn, so a
        // count of 1 means that the popup holds the machine back.
        _stage.Run(5);
        Assert.Equal(1, turns());
        Assert.True(Bg.C.crafting.popup!.TryCloseTop());
        Assert.True(_stage.RunUntil(() => turns() == 2));
        Lounge.Find<SlotsSpinButton>()!.SetAutoFalse();
    }

    /// <summary>The next plan's village comes already during the turn.</summary>
    [Fact]
    public void Its_turn_is_seen_to_its_end_though_the_plan_is_over()
    {
        var (village, isToldBefore) = (Bg.C.crafting, false);
        var (machine, shown) = (village.GetSlotsView()!, village.progress);
        var turns = Play(_ => new GoodCraftingTokens(50));
        Lounge.Find<SlotsSpinButton>()!.ForceAuto();
        _stage.Run(0.3);
        var isTold = false;
        // Notes whether the reels were still turning when the lounge was told to close. A later
        // look couldn't tell, as they would have stopped by then.
        village.onTimerEndTimeToCloseFeature.Add(() => (isTold, isToldBefore) = (true, machine.IsSlotsSpinning));
        village.onPlanTimerEnd.Raise();
        // An empty progress arrives in the middle of the turn. The last assertion shows that it
        // hasn't replaced the one on display.
        village.OnPlanProgressMessageReceived(new());
        Assert.True(_stage.RunUntil(() => isTold));
        Assert.Equal((1, false), (turns(), isToldBefore));
        Assert.Same(shown, village.progress);
    }

    /// <summary>A shield is explained when the first one comes.</summary>
    [Fact]
    public void It_spins_on_by_itself_when_its_first_shields_were_explained()
    {
        var turns = Play(_ => new GoodCraftingShields(1));
        Lounge.Find<SlotsSpinButton>()!.ForceAuto();
        var guide = Lounge.Find<CraftingFtueViewHandler>()!;
        // Play marks only the explanation of tokens as seen, so the first shield still brings up
        // its own.
        Assert.True(_stage.RunUntil(() => guide.isActive));
        _stage.Run(3);
        // Three seconds with the explanation open must not bring another turn. Only TryGoOn lets
        // the machine continue.
        Assert.Equal(1, turns());
        Assert.True(guide.TryGoOn());
        _stage.Run(4);
        Assert.InRange(turns(), 2, 9);
        Lounge.Find<SlotsSpinButton>()!.SetAutoFalse();
    }

    /// <summary>The village's state comes during the turn, as after a lost connection.</summary>
    [Theory]
    // The shields that the player can still hold, the stake, and the spins that come back.
    [InlineData(0, 1, 1)]
    [InlineData(1, 10, 9)]
    public void Shields_too_many_are_counted_as_the_spins_that_come_back(int missing, int stake, int returned)
    {
        var village = Bg.C.crafting;
        Play(_ => new GoodCraftingShields(1));
        // Leaves room for the missing shields. With 1 missing and a stake of 10, the win is 10
        // shields: 1 fits and 9 come back as spins. With none missing and a stake of 1, the single
        // shield comes back.
        village.UpdateShieldsBalance(village.maxShields - missing);
        village.lastMultiplierUsed = stake;
        var machine = Lounge.Find<SlotsViewHandler>()!;
        machine.InvokeSpinPressed();
        // The state that arrives during the turn already has full shields. Counted against it, all
        // 10 would come back instead of 9.
        village.progress!.shieldsBalance = village.maxShields;
        village.OnPlanProgressMessageReceived(village.progress);
        var (shields, amount) = (machine.Node.Descendant("shields")!.WorldCenter.X, "");
        // The amount is kept at the first moment it is seen, because the check after the loop
        // needs its text.
        Assert.True(_stage.RunUntil(() => (amount = AmountBefore(shields - 100)) != ""));
        Assert.Equal($"+{returned}", amount);

        // Looks for a prize amount further left than x, which keeps out those near the shields.
        // Gives an empty text while there is none, so that the wait goes on.
        static string AmountBefore(float x) =>
            Bg.V.effectsLayer.FindAll<PrizeAmount>()
                .Find(shown => shown.Node.WorldPosition.X < x)
                ?.Node.Get<Label>()!
                .Text
            ?? "";
    }

    [Fact]
    public void Spins_that_are_bought_while_the_reels_turn_are_counted()
    {
        var village = Bg.C.crafting;
        Play(_ => new GoodCraftingTokens(50));
        Lounge.Find<SlotsViewHandler>()!.InvokeSpinPressed();
        _stage.Run(0.3);
        Assert.True(village.GetSlotsView()!.IsSlotsSpinning);
        // The turn's answer was made with this balance, before the purchase. When the reels stop,
        // it must not overwrite the 60 new spins.
        var before = village.spinBalance;
        Bg.C.goods.UpdateGoods(new(new GoodCraftingSpins(60)));
        Assert.True(_stage.RunUntil(() => !village.GetSlotsView()!.IsSlotsSpinning));
        Assert.Equal(before + 60, village.spinBalance);
    }

    [Fact]
    public void A_win_counts_when_the_reels_have_stopped_though_the_player_builds_meanwhile()
    {
        var village = Bg.C.crafting;
        Play(_ => new GoodCraftingTokens(50));
        Lounge.Find<SlotsViewHandler>()!.InvokeSpinPressed();
        // Taken after the press, while the win of 50 is still held back, so before doesn't contain
        // it.
        var (before, old) = (village.craftingTokensCount, village.GetBuildingModel(0)!);
        village.OnModifyBuildingCommandReceived(
            new()
            {
                tierState = village.tierState,
                building = new()
                {
                    state = CraftingBuildingModel.BUILDING_STATE_INPROGRESS,
                    currentLevel = old.reachedLevel,
                    reachedLevel = old.reachedLevel,
                    maxLevel = old.reachedLevel + 1,
                    cost = 1_000_000,
                },
                // The server has added the win already.
                craftingTokensBalance = before + 50 - 20,
            }
        );
        // The server's balance is before + 50 - 20, but the 50 must not show while the reels turn.
        // The client takes the pending win off until they stop, and then reaches before + 30.
        Assert.Equal(before - 20, village.craftingTokensCount);
        // The player can't afford the building's next level.
        var counter = Lounge.Find<CraftingBuildButtonView>()!.Node.Descendant("counter")!;
        // The label is looked for even when inactive, since the counter may be hidden.
        Assert.Equal($"{village.storeButtonIndicatorCount}", counter.Find<Label>(includeInactive: true)!.Text);
        Assert.True(_stage.RunUntil(() => !village.GetSlotsView()!.IsSlotsSpinning));
        Assert.Equal(before + 50 - 20, village.craftingTokensCount);
    }

    /// <summary>A season may bring goods that this client doesn't know.</summary>
    [Fact]
    public void A_marker_that_nobody_knows_leads_nowhere()
    {
        Play(_ => new GoodFake(1, 999));
        Lounge.Find<SlotsViewHandler>()!.InvokeSpinPressed();
        Assert.True(_stage.RunUntil(() => !Bg.C.crafting.GetSlotsView()!.IsSlotsSpinning));
        // The machine must accept input again, or an unknown good would leave the player stuck.
        Assert.True(Bg.C.crafting.GetSlotsView()!.slotsInteractable);
    }

    /// <summary>The notice that bricks are missing may still be open then. Another turn would throw the attack away.</summary>
    [Fact]
    public void It_turns_for_nobody_who_can_attack_a_village()
    {
        var village = Bg.C.crafting;
        // The explanation of attacks is marked as seen, so that it doesn't get in the way of the
        // wait below.
        village.SetLocalFTUEState(CraftingFtueViewHandler.LOCAL_FTUE_KEY_ATTACK, true);
        var turns = Play(_ => new GoodFake(1, 111));
        var machine = Lounge.Find<SlotsViewHandler>()!;
        machine.InvokeSpinPressed();
        // The village must be interactable again, so that the second press is refused because of
        // the open attack and not because the lounge is busy.
        Assert.True(_stage.RunUntil(() => village is { outOfVillage: true, isInteractable: true }));
        village.OpenSlots();
        machine.InvokeSpinPressed();
        Assert.Equal(1, turns());
    }

    /// <summary>The village's test data answers the spin at once, and leads to a raid.</summary>
    [Fact]
    public void The_loot_of_a_raid_is_kept_and_first_shown_at_home()
    {
        var village = Bg.C.crafting;
        var counter = Lounge.Find<CraftingItemsAmountIndicatorView>()!.Node.Find<Label>()!;
        var shown = counter.Text;
        var mock = new TestCraftingComms(village);
        village.comms = mock;
        var before = village.craftingTokensCount;
        mock.SendSpinSlotCommand(1, 6);
        Assert.True(_stage.RunUntil(() => village.outOfVillage));
        _stage.Run(2);
        // The loot is in the balance as soon as the raid is open, while the label on the counter
        // keeps its old text until the raid has been collected.
        Assert.Equal(before + 500_000 * village.lastMultiplierUsed, village.craftingTokensCount);
        Assert.Equal(shown, counter.Text);
        village.OnCollectRaidCommandReceived();
        Assert.True(_stage.RunUntil(() => counter.Text == Currency.Long(village.craftingTokensCount)));
    }

    /// <summary>
    /// The machine has led to a raid while it spun by itself. When the player comes home, the village may be complete, and there
    /// may be news.
    /// </summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void It_rests_behind_a_prize_and_behind_news(bool isComplete, bool isNews)
    {
        var village = Bg.C.crafting;
        // Only the first turn leads to a raid. Any later one would bring plain tokens and raise
        // the count.
        var turns = Play(turn => turn == 1 ? new GoodFake(1, 112) : new GoodCraftingTokens(50));
        Lounge.Find<SlotsSpinButton>()!.ForceAuto();
        Assert.True(_stage.RunUntil(() => village.outOfVillage));
        _stage.Run(1);
        var known = village.progress!;
        // A clock was ahead when the player last saw news.
        village.baseFeature.SaveLongValue("crafting_event_timestamp", 2);
        // This progress brings the player home. It gives 50 spins, so a lack of spins can't be
        // what stops the machine.
        village.OnPlanProgressMessageReceived(
            new()
            {
                buildings = known.buildings,
                planState = known.planState,
                tierState = isComplete ? CraftingProgressModel.STATE_COMPLETE : known.tierState,
                currentTier = known.currentTier,
                tierJackpot = known.tierJackpot,
                tierBundlePath = known.tierBundlePath,
                spinBalance = 50,
                newsFeedModels = isNews
                    ?
                    [
                        new()
                        {
                            eventType = "R",
                            user = new() { userName = "Ann" },
                            timeStamp = 1,
                        },
                    ]
                    : [],
            }
        );
        _stage.Run(6);
        // The count stays at 1 exactly when a prize or news is waiting. With neither, the machine
        // must have turned again within the six seconds.
        Assert.Equal(isComplete || isNews, turns() == 1);
        Lounge.Find<SlotsSpinButton>()!.SetAutoFalse();
    }

    /// <summary>Lets the machine's turns be answered at once, with the given prizes.</summary>
    /// <returns>A function that returns the number of turns so far.</returns>
    private static Func<int> Play(Func<int, QuillmarGood> prize)
    {
        // The tokens' explanation is marked as seen and 100 spins are given, so that neither
        // interrupts a series of turns.
        var village = Bg.C.crafting;
        var turns = 0;
        village.SetLocalFTUEState(CraftingFtueViewHandler.LOCAL_FTUE_KEY_TOKENS, true);
        village.UpdateSpinsBalance(100);
        village.comms = new TestCraftingComms(village);
        var machine = village.GetSlotsView()!;
        // The existing handlers have to go before the new one is added, or a press would also send
        // a real request.
        machine.SpinPressed.RemoveAll();
        machine.SpinPressed.Add(_ =>
        {
            // The count rises before prize is called, so the first turn has number 1.
            var won = prize(++turns);
            // The balances are sent back as they stand at the press, without the win or the stake.
            // Tests that need a stake taken off set the balance themselves.
            village.OnCollectSlotRoleCommandReceived(
                new()
                {
                    craftingTokenBalance = village.craftingTokensCount,
                    spinBalance = village.spinBalance,
                    shieldsBalance = village.shieldsAmount,
                    displayPrizes = new(won, won, won),
                    awardedPrizes = new(won),
                }
            );
        });
        // The function reads the shared counter at each call, so it gives the count of that
        // moment.
        return () => turns;
    }

    /// <summary>The introduction to the player's own village may be under way, and ends.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_first_raid_is_explained_until_a_door_opens(bool isNewcomer)
    {
        var guide = Lounge.Find<CraftingFtueViewHandler>()!;
        if (isNewcomer)
        {
            // Starts the introduction anew and waits until the hand is pointing, so that the raid
            // below interrupts it halfway.
            Bg.C.crafting.SetLocalFTUEState(CraftingFtueViewHandler.LOCAL_FTUE_KEY_MAIN, false);
            new TestCraftingComms(Bg.C.crafting).SendGetProgressCommand();
            // TryGoOn is tried again at each check until there is something to go on from.
            Assert.True(_stage.RunUntil(guide.TryGoOn));
            Assert.True(_stage.RunUntil(() => Lounge.Find<FeatureGuideView>()!.isActive));
        }
        var raid = new CraftingRaidModel
        {
            UserModel = new() { userName = "Ann" },
            awardedGoods = new(new GoodCraftingTokens(50)),
            multipliedAwardedGoods = new(new GoodCraftingTokens(50)),
        };

        Bg.C.crafting.OnRaidCommandReceived(raid);
        Assert.True(_stage.RunUntil(() => Bg.C.crafting.outOfVillage));
        Assert.True(_stage.RunUntil(() => guide.isActive));
        _stage.Run(3);
        // Opens the first door in the grid, which ends the explanation.
        Bg.C.crafting.GetRaidViewHandler()!.GetGridContainer().Find<Button>()!.Click();
        Assert.True(_stage.RunUntil(() => !guide.isActive));
        Assert.True(Bg.C.crafting.IsLocalFtueComplete(CraftingFtueViewHandler.LOCAL_FTUE_KEY_RAID));
        // The interrupted introduction counts as complete as well, so it doesn't stay open after
        // the raid.
        Assert.True(Bg.C.crafting.IsLocalFtueComplete(CraftingFtueViewHandler.LOCAL_FTUE_KEY_MAIN));
    }
}
