/*
 * Tests the models' rules for names, winning rows, the doubling cube, the board, table plans,
 * quests, bonus codes and vouchers. Most tests fill a fresh model by hand and compare what it
 * calculates; those on the player and the vouchers use the models that Bg.M holds, and write down
 * the events in a list to check their order and number. The stage is created without texts.
 */
namespace Kestrune.Client.Tests;

/// <summary>What the client's models calculate, and which changes they tell.</summary>
public sealed class ModelTests : IDisposable
{
    private readonly ClientStage _client = new(hasTexts: false);

    public void Dispose() => _client.Dispose();

    /// <summary>
    /// A made-up name is "pl" in either case with at least three digits right after it, whatever
    /// follows: PL123x is one, but pl12a4 and pl12 have only two digits there. Blank names and null
    /// count as no name.
    /// </summary>
    [Theory]
    [InlineData("Ann", true)]
    [InlineData("pl1234", false)]
    [InlineData("PL123x", false)]
    [InlineData("pl12a4", true)]
    [InlineData("pl12", true)]
    [InlineData("  ", false)]
    [InlineData(null, false)]
    public void A_name_that_the_server_made_up_doesnt_count(string? name, bool expected) =>
        Assert.Equal(expected, new OpponentModel { nickname = name }.HasNickname());

    [Fact]
    public void Games_are_counted_in_a_row_for_each_stake()
    {
        var player = Bg.M.player;
        Bg.M.game.gameBet = 100;
        player.Win();
        player.Win();
        player.Loose();
        // The rows are kept under the stake as text. After two wins, the loss sets the row of wins
        // back to 0 and begins a row of losses at 1, while the totals stay at 2 and 1.
        Assert.Equal((0, 1), (player.winsInRowMap["100"], player.losesInRowMap["100"]));
        Assert.Equal((2, 1, 0, 1), (player.numWins, player.numLoose, player.numWinRow, player.numLooseRow));
    }

    [Fact]
    public void Another_user_and_other_balances_are_told_when_they_are_others()
    {
        var news = new List<string>();
        var player = Bg.M.player;
        // The user id 17 ends in 7, and so the player gets local prices below.
        Bg.M.lobby.localPricesDigitsList = ["7"];
        player.onUserIdChange += change => news.Add($"{change}");
        player.onGemBalanceUpdate += gems => news.Add($"gems {gems}");
        // This handler is added before the one that writes down the coins, so its failure would
        // silence that one if the handlers weren't called separately.
        player.onBalanceUpdate += _ => throw new IOException("one who fails keeps nobody from hearing");
        player.onBalanceUpdate += coins => news.Add($"coins {coins}");
        player.SetUserId(17);
        player.SetUserId(17);
        player.gemBalance = 3;
        player.gemBalance = 3;
        player.balance = 5;
        player.balance = 5;
        // The id and the gems are told only when they change, the id as a pair of new and old. The
        // coins are told at each setting, even with the same amount.
        Assert.Equal(["(17, 0)", "gems 3", "coins 5", "coins 5"], news);
        Assert.True(player.useLocalPrices);
    }

    /// <summary>
    /// Without an owner the player may double, and afterwards only the cube's owner may. At the
    /// highest value, 4 of 4, even the owner can't.
    /// </summary>
    [Theory]
    [InlineData(1, 4, BgColor.NoOwner, true)]
    [InlineData(2, 4, BgColor.White, true)]
    [InlineData(2, 4, BgColor.Black, false)]
    [InlineData(4, 4, BgColor.White, false)]
    public void The_stake_is_doubled_by_who_owns_the_cube(int value, int most, BgColor owner, bool expected)
    {
        var game = new GameModel
        {
            playerColor = BgColor.White,
            doubleValue = value,
            maxDoubleValue = most,
            doubleCubeOwner = owner,
        };
        Assert.Equal(expected, game.PlayerCanDoubleBet());
    }

    [Fact]
    public void The_board_takes_no_more_places_than_it_has()
    {
        var game = new GameModel { playerColor = BgColor.White };
        game.SetCheckers(Enumerable.Repeat(1, 30));
        // Of 30 values 28 are kept, and the player's bar is among these places.
        Assert.Equal((28, 1), (game.checkers.Count, game.GetPlayerBarCheckersCount()));
        game.SetCheckers(game.initalCheckers);
        // The initial board has 24 places and none for the bar, which must then count as empty.
        // Both sides have equally many checkers with opposite signs, so the sum is 0.
        Assert.Equal((24, false), (game.checkers.Count, game.PlayerHasCheckersOnBar()));
        Assert.Equal(0, game.checkers.Sum());
    }

    /// <summary>
    /// A list with -1 names all tables, an empty one names none. The table here is special, which
    /// the types 0 and 2 accept and 1 refuses. The stake must also lie within the plan's limits, so
    /// 5000 is too much for 1000.
    /// </summary>
    [Theory]
    [InlineData("-1", 0, 500, true)]
    [InlineData("7", 2, 500, true)]
    [InlineData("7", 1, 500, false)]
    [InlineData("8", 0, 500, false)]
    [InlineData("", 0, 500, false)]
    [InlineData("-1", 0, 5000, false)]
    public void A_plan_applies_to_the_tables_that_it_names(string tables, int special, long bet, bool expected)
    {
        var config = new TableConfigData
        {
            minBet = 100,
            maxBet = 1000,
            tableList = [.. tables.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)],
            specialTableType = special,
        };
        var table = new TableModel
        {
            id = 7,
            bet = bet,
            gameType = TableGameType.Cash,
            isSpecial = true,
        };
        Assert.Equal(expected, new TablePlanConfigModel { configs = [config] }.GetTableConfig(table) == config);
        // The lock alone rules out the plan, even in the rows that matched above.
        table.lockMode = ServerLockMode.LOCKED;
        Assert.Null(new TablePlanConfigModel { configs = [config] }.GetTableConfig(table));
    }

    /// <summary>
    /// The part is (points - 100) / (200 - 100): 150 gives 0.5, and 250 would give 1.5 but stops at
    /// 1. Below the start, 50 gives -1 as a mark that the stage hasn't begun, which is shown as 0.
    /// </summary>
    [Theory]
    [InlineData(150, 0.5f, 0.5f)]
    [InlineData(250, 1, 1)]
    [InlineData(50, -1, 0)]
    public void A_stage_of_a_quest_fills_between_its_first_points_and_its_last(long points, float part, float shown)
    {
        var quest = new QuestModel
        {
            currentQuestPoints = points,
            questStages =
            [
                new()
                {
                    stageId = 4,
                    startingDicePoints = 100,
                    targetDicePoints = 200,
                },
            ],
        };
        Assert.Equal((part, 0, -1), (quest.currentStageProgress, quest.GetStepIndexByID(4), quest.GetStepIndexByID(5)));
        Assert.Equal((part, shown), (quest.GetStepState(0), quest.currentProgressPointByIndex.Completion));
        Assert.Equal((1, (int)(shown * 100)), quest.currentProgressPoint);
        // An index beyond the only stage gives -1 and doesn't fail.
        Assert.Equal(-1, quest.GetStepState(1));
        quest.status = QuestModel.DICE_QUEST_STATUS_COMPLETED;
        // A completed quest counts its step as full whatever the points say, and an awarded stage
        // goes on to 2.
        Assert.Equal(1, quest.GetStepState(0));
        quest.questStages[0].state = QuestStageModel.AWARDED;
        Assert.Equal((2, true), (quest.GetStepState(0), quest.IsAllAwarded()));
    }

    /// <summary>Amounts too large for 32 bits are read without loss. A refused code brings nothing.</summary>
    [Theory]
    [InlineData("-1", 123_456_789, 9_876_543_211)]
    [InlineData("2", 0, 0)]
    public void A_bonus_code_brings_what_the_server_says(string status, long coins, long balance)
    {
        var whole = QuillmarMessages.Group("GIFT", status, 123_456_789, "", 9_876_543_211);
        var code = new BonusCodeModel(whole);
        Assert.Equal(("GIFT", coins, 0, balance), (code.code, code.coins, code.xp, code.balance));
        // A message that ends after its status is read as well, with 0 coins.
        Assert.Equal(0, new BonusCodeModel(QuillmarMessages.Group("GIFT", status)).coins);
    }

    [Fact]
    public void A_voucher_pays_until_it_is_used_up_or_expires()
    {
        var news = new List<string>();
        var group = Bg.M.voucherGroup;
        group.onVouchersChange += () => news.Add("changed");
        group.onVoucherUsed += _ => news.Add("used");
        group.onVoucherRemoved += _ => news.Add("removed");
        group.UpdateVouchers([
            new VoucherModel
            {
                id = 1,
                value = 100,
                quantity = 1,
                expirationDate = Now.Seconds + 60,
            },
            new VoucherModel
            {
                id = 2,
                value = 100,
                quantity = 1,
                expirationDate = Now.Seconds,
            },
        ]);
        // The stake equals the value of the vouchers, so the one that is still valid opens the
        // table.
        var table = new TableModel { bet = 100, gameType = TableGameType.Cash };
        Assert.True(table.CanEnter());
        group.UseVoucher(1);
        group.UseVoucher(1);
        // The second voucher expired at this very second, so it doesn't help once the first is
        // used up.
        Assert.False(table.CanEnter());
        // The second use of voucher 1 finds nothing left and tells nothing; the first use tells
        // "used", "removed" and "changed" in this order.
        Assert.Equal(["changed", "used", "removed", "changed"], news);
    }
}
