/*
 * Plays messages of the dice board into the client's controller and checks its state and the
 * events it raises. Most tests go through a stand with the local server's desk: Ask sends a
 * command there and its answer reaches the controller, while Desk.Do changes what the server
 * keeps. Others hand a message to the client as text through Answers.Receive. The constructor logs
 * in, loads the progress and only then adds listeners, which write each event into one shared list
 * in the order of their arrival.
 */
using Kestrune.Gallery;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>How the client handles the dice board's messages.</summary>
public sealed class MonopolyControllerTests : IDisposable
{
    private readonly ClientStage _client = new();
    private readonly DeskStand<DiceBoardDesk> _desk;
    private readonly List<string> _heard = [];

    public MonopolyControllerTests()
    {
        _desk = Answers.From(host => new DiceBoardDesk(host));
        // Login and the first Q4 come before the listeners are added, so nothing they raise gets
        // into _heard.
        _desk.LogIn();
        _desk.Ask("Q4");
        Board.onTurnStart.Add(() => _heard.Add("start"));
        Board.onTurnEnd.Add(() => _heard.Add("end"));
        Board.onDoublePrizeStart.Add(() => _heard.Add("double"));
        Board.onBossHealthChanged.Add(isAlive => _heard.Add(isAlive ? "hit" : "dead"));
        Board.onErrorMessage.Add(error => _heard.Add($"{error.Code} {error.Error}"));
        Board.onInsufficientDice.Add(isAuto => _heard.Add($"none {isAuto}"));
        Board.onPlanCompleted.Add(() => _heard.Add("completed"));
    }

    private static BgMonopolyController Board => Bg.C.monopoly;

    public void Dispose()
    {
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    /// <summary>
    /// Land puts the player one tile short and rolls a 1. Tile 6 sends him on to 18 and tile 25 to
    /// 27, so the end can differ from the tile reached. The second landing on tile 2 kills the
    /// boss, while the second on tile 24 doesn't start the double prize again.
    /// </summary>
    [Theory]
    // The tile on which the player lands, and how often; what is raised, where the player is then, and the kind of that tile.
    [InlineData(3, 1, "start end", 3, eTileType.empty)]
    [InlineData(2, 1, "start hit end", 2, eTileType.attackBoss)]
    [InlineData(2, 2, "start hit end start dead end", 2, eTileType.attackBoss)]
    [InlineData(6, 1, "start end", 18, eTileType.teleport)]
    [InlineData(25, 1, "start end", 27, eTileType.empty)]
    [InlineData(7, 1, "start end", 7, eTileType.realGood)]
    [InlineData(24, 2, "start double end start end", 24, eTileType.doublePrize)]
    public void Landing_has_its_effect(int tile, int times, string told, int end, eTileType type)
    {
        for (var i = 0; i < times; i++)
            Land(tile);
        Assert.Equal(told, string.Join(' ', _heard));
        Assert.Equal((end, type), (Board.playerCurrentTile, Board.GetCurrentTileType()));
        // A hit leaves the tier at "I"; only the boss's death completes it.
        Assert.Equal(_heard.Contains("dead") ? "C" : "I", Board.tierState);
        Assert.True(Board.isInteractable);
    }

    /// <summary>
    /// A 6 frees the player and moves him from 21 to 27. A 1 leaves him where he is, and the roll
    /// is spent without a step.
    /// </summary>
    [Theory]
    [InlineData(6, 27, false)]
    [InlineData(1, 21, true)]
    public void A_prisoner_waits_for_his_number(int die, int tile, bool isInPrison)
    {
        Land(21);
        Assert.Equal((true, 10, 300), (Board.isInPrison, Board.prisonGemCost, Board.prisonRemainingSeconds));
        Roll(die);
        Assert.Equal((tile, isInPrison), (Board.playerCurrentTile, Board.isInPrison));
    }

    [Fact]
    public void Gems_that_are_missing_are_offered_and_others_open_the_prison()
    {
        // Set on the server before the landing: 14 gems less the price of 10 leave 4.
        _desk.Desk.Do(
            _desk.Player,
            (goods, _) =>
            {
                goods.Set(Good.Gems, 14);
                return true;
            }
        );
        Land(21);
        _desk.Ask("Q8");
        Assert.Equal((false, 0, 4L), (Board.isInPrison, Board.prisonRemainingSeconds, Bg.M.player.gemBalance));
    }

    /// <summary>The server's total already includes rolls won on a tile, so the client adds only rolls from elsewhere.</summary>
    [Fact]
    public void Rolls_are_counted_once()
    {
        Assert.Equal(15, Board.currentDiceAmount);
        Land(10);
        // The server's total of 16 already contains the tile's prize, so a client that added the
        // prize itself would show more. Then QB brings 3 and UpdateGoods 2 + 1, which makes 22.
        Assert.Equal((16, 16), (Board.currentDiceAmount, Bg.M.goods["MR"]));
        Answers.Receive("QB{3}");
        Bg.C.goods.UpdateGoods(new(new GoodMonopolyRoll(2), new GoodMonopolyRoll(1)));
        Assert.Equal((22, 22), (Board.currentDiceAmount, Bg.M.goods["MR"]));
    }

    [Fact]
    public void Without_rolls_nothing_is_asked()
    {
        // Takes away the 15 rolls with which the player starts, so none are left.
        Answers.Receive("QB{-15}");
        Board.OnRollDiceClick(isAutoRoll: true);
        Assert.Equal("none True", Assert.Single(_heard));
        Assert.True(Board.isInteractable);
    }

    [Fact]
    public void The_last_tier_completes_the_plan()
    {
        for (var tier = 1; tier <= 4; tier++)
        {
            Assert.Equal((tier, "I"), (Board.currentTier, Board.planState));
            // The damage is written on the server, so that Q6 with action 0 finds a beaten boss in
            // each of the four tiers.
            _desk.Desk.Do(_desk.Player, (_, progress) => progress.Damage = 250);
            _desk.Ask("Q6", 0);
            // After the fourth tier no progress is fetched. The states checked below are thus
            // those that the client sets from the reply to Q6 itself.
            if (tier < 4)
                _desk.Ask("Q4");
        }
        Assert.Single(_heard, "completed");
        Assert.Equal(("C", "I"), (Board.planState, Board.tierState));
    }

    /// <summary>
    /// In these messages a first value other than 0 is an error code and is turned into a text.
    /// After a 0 come the data, and data that can't be read are reported as an error too.
    /// </summary>
    [Theory]
    // A message, and the error that is reported.
    [InlineData("Q6{1}", "Q6 no active plan")]
    [InlineData("Q6{0,2}", "Q6 *invalid number in action id*")]
    [InlineData("Q5{0,3,100,9,{},0,3,3,0,0,0}", "Q5 *")]
    [InlineData("Q5{3}", "Q5 unknown error")]
    [InlineData("Q7{2}", "Q7 internal server error")]
    public void What_cant_be_read_or_was_refused_frees_the_board(string message, string error)
    {
        // Blocks the board as a request would. Without this, the last assertion would be true from
        // the start.
        Board.Hold("a request");
        Answers.Receive(message);
        // An asterisk stands for any text, line breaks included, so the test doesn't depend on the
        // wording of exceptions. Assert.Single also demands that nothing else was raised.
        Assert.Matches($"^{error.Replace("*", "[\\s\\S]*", StringComparison.Ordinal)}$", Assert.Single(_heard));
        Assert.True(Board.isInteractable);
    }

    /// <summary>Messages may leave out values at their end.</summary>
    [Fact]
    public void Short_messages_are_read()
    {
        // Here the values at the end are missing: the amount of dice becomes 0 and the legend
        // null.
        Answers.Receive("Q1{0,4,1,4000000000,5,{{diceboard},{}}}");
        Assert.Equal((4, 0), (Board.activePlan!.id, Board.activePlan.diceAmountToBeAwarded));
        Assert.Null(Board.activePlan.goLegend);
        Answers.Receive("Q2{4,0,5,2,9,11,0,77,3}");
        Assert.Equal(("77", 3), (Board.awardData!.gameId, Board.awardData.awardedGameItemsAmount));
        // The tenth value may be a plain text, which is kept as it is, or a list: {8,b} gives two
        // positions.
        Answers.Receive("Q2{4,0,5,2,9,11,0,77,3,points}");
        Assert.Equal("points", Board.awardData!.goodPositionRawString);
        Answers.Receive("Q2{4,0,5,2,9,12,0,77,3,{8,b}}");
        Assert.Equal((12, 2), (Board.awardData!.gameItemsBalance, Board.awardData.goodsTrianglesPositionsString.Count));
        Answers.Receive("Q3{2}");
        Answers.Receive("Q9{0}");
        Assert.Equal((true, 0), (Board.hasNewPlanFtue, Board.ftueAwardedDice));
        Answers.Receive("Q6{0,1}");
        // Reports of failed sends are let through. Any other text that begins with Q would be an
        // error in reading.
        Assert.DoesNotContain(_heard, told => told[0] == 'Q' && !told.Contains("Send Failed"));
    }

    [Fact]
    public void A_tile_without_goods_is_empty_and_the_others_keep_their_places()
    {
        // Numbers outside the board have an answer too: 40 counts as empty and -3 as the go tile.
        Board.progress!.tiles![2] = new();
        Assert.Equal(eTileType.empty, Board.GetTileType(2));
        Assert.Equal((21, 0), (Board.GetPrisonTileId(), Board.GetGoTileId()));
        Assert.Equal((eTileType.empty, eTileType.go), (Board.GetTileType(40), Board.GetTileType(-3)));
    }

    /// <summary>
    /// Four looks repeat from tier 1 on, so tier 5 gives 1. Tier 0 gives 1 as well, not 4.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(4, 4)]
    [InlineData(5, 1)]
    [InlineData(0, 1)]
    public void Looks_of_tiers_come_again(int tier, int looks) => Assert.Equal(looks, Board.GetTierCycledIndex(tier));

    [Fact]
    public void Another_player_finds_nothing_of_the_last_one()
    {
        // The prison gives the first player something to lose. Otherwise some of the expected
        // values would be there without any reset.
        Land(21);
        Bg.M.player.SetUserId(7);
        Assert.Equal(
            (0, "", false, 0, false),
            (
                Board.currentDiceAmount,
                Board.planState,
                Board.isInPrison,
                Board.prisonRemainingSeconds,
                Board.hasNewPlanFtue
            )
        );
    }

    /// <summary>
    /// Moves the player on the server and in the client alike, since both must start the roll from
    /// the same tile. To land on 10, he is put on 9 and rolls a 1.
    /// </summary>
    private void Land(int tile)
    {
        _desk.Desk.Do(_desk.Player, (_, progress) => progress.Tile = tile - 1);
        Board.progress!.playerCurrentTile = tile - 1;
        Roll(1);
    }

    private void Roll(int die)
    {
        // The die must be fixed before Q5 is asked, because the answer depends on it. Running the
        // stage afterwards gives the client time to end the turn.
        _desk.Desk.Do(_desk.Player, (_, progress) => progress.NextDie = die);
        _desk.Ask("Q5");
        _client.Run(0.2);
    }
}
