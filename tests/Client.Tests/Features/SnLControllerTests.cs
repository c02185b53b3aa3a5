using Kestrune.Gallery;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>How the client handles the messages of snakes and ladders.</summary>
public sealed class SnLControllerTests : IDisposable
{
    private readonly ClientStage _client = new();
    private readonly DeskStand<SnakesDesk> _desk;
    private readonly List<string> _heard = [];

    public SnLControllerTests()
    {
        _desk = Answers.From(host => new SnakesDesk(host));
        // The tests expect the tiles of the second tier's board.
        _desk.Desk.Do(_desk.Player, (_, progress) => progress.Tier = 1);
        _desk.LogIn();
        _desk.Ask("Z4");
        Snl.onTurnStart.Add(() => _heard.Add("start"));
        Snl.onTurnEnd.Add(() => _heard.Add("end"));
        Snl.onDoublePrizeStart.Add(tile => _heard.Add($"double {tile}"));
        Snl.onDiceManiaBalanceChange.Add(() => _heard.Add("mania"));
        Snl.onTierComplete.Add(() => _heard.Add("tier"));
        Snl.onExclusiveTierComplete.Add(() => _heard.Add("stage"));
        Snl.onPlanCompleted.Add(() => _heard.Add("plan"));
        Snl.onErrorMessage.Add(error => _heard.Add($"{error.Code} {error.Error}"));
    }

    private static BgSnLController Snl => Bg.C.snl;

    public void Dispose()
    {
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Theory]
    // The starting tile, the dice, and the meter before the roll; what is raised, and where the player is then.
    [InlineData(0, "2", 0, "start end", 23)]
    [InlineData(18, "1", 0, "start end", 3)]
    [InlineData(25, "1", 0, "start double 26 end", 26)]
    [InlineData(34, "6", 0, "start tier end", 38)]
    [InlineData(23, "1 2 1 1", 10, "start double 26 mania end", 28)]
    public void Landing_has_its_effect(int from, string dice, int mania, string told, int end)
    {
        Place(from, dice, mania);
        _desk.Ask("Z4");
        var rolls = Snl.regularRollsAmount;
        Roll("Z5");
        Assert.Equal(told, string.Join(' ', _heard));
        Assert.Equal((end, end == 38 ? "C" : "I"), (Snl.currentTileIndex, Snl.tierState));
        Assert.InRange(Snl.regularRollsAmount - rolls, mania > 0 ? 0 : -1, 2);
        Assert.True(Snl.isInteractable);
    }

    [Fact]
    public void A_tile_leads_to_the_exclusive_stage_where_rolls_cost_gems()
    {
        _desk.Desk.Do(
            _desk.Player,
            (goods, _) =>
            {
                goods.Set(Good.Gems, 10);
                return true;
            }
        );
        Place(15, "2 1 3 6", 0);
        Roll("Z5");
        _desk.Ask("Z6");
        Assert.Equal(
            (true, 10, 0, 0),
            (Snl.isExclusiveStageActive, Snl.tilesCount, Snl.currentTileIndex, Snl.rollsAmount)
        );
        Roll("Z9");
        Assert.Equal((1, 4, 10), (Snl.currentTileIndex, Snl.rollsAmount, Snl.gemBalance));
        Roll("Z9");
        Assert.Equal((4, 6, 6), (Snl.currentTileIndex, Snl.rollsAmount, Snl.gemBalance));
        Roll("Z9");
        Assert.Equal(("C", 0), (Snl.exclusiveTierState, Snl.gemBalance));
        Assert.Contains("stage", _heard);
        _desk.Ask("Z8", 2);
        _client.Run(0.2);
        Assert.Equal((false, 39, 17), (Snl.isExclusiveStageActive, Snl.tilesCount, Snl.currentTileIndex));
    }

    /// <summary>The server's total already includes rolls won on a tile, so the client adds only rolls from elsewhere.</summary>
    [Fact]
    public void Rolls_are_counted_once()
    {
        Place(8, "1", 0);
        Roll("Z5");
        Place(8, "1", 0);
        Roll("Z5");
        Assert.Equal((10, 10), (Snl.regularRollsAmount, Bg.M.goods["SD"]));
        Place(28, "1", 0);
        Roll("Z5");
        Assert.Equal((10, 10), (Snl.regularRollsAmount, Bg.M.goods["SD"]));
        Bg.C.goods.UpdateGoods(new(new GoodSnLRegularRoll(3)));
        Assert.Equal((13, 13), (Snl.regularRollsAmount, Bg.M.goods["SD"]));
    }

    [Theory]
    // The tier that is collected, what is raised, and the plan's state afterwards.
    [InlineData(4, "plan", "C")]
    [InlineData(3, "", "I")]
    [InlineData(6, "", "R")]
    public void The_last_tier_completes_the_plan(int tier, string told, string planState)
    {
        _desk.Desk.Do(
            _desk.Player,
            (_, progress) =>
            {
                SnakesRules.GoTo(progress, tier);
                progress.IsPaid = tier > 4;
                return progress.Tile = 66;
            }
        );
        _desk.Ask("Z4");
        Assert.Equal("C", Snl.tierState);
        _desk.Ask("Z8", 0);
        _client.Run(0.2);
        Assert.Equal(told, string.Join(' ', _heard.Where(word => word == "plan")));
        Assert.Equal(planState, Snl.planState);
    }

    [Theory]
    // A message, and the error that is reported.
    [InlineData("Z8{1}", "Z8 no active plan")]
    [InlineData("Z8{0,3,5,{}}", "Z8 *invalid number in action id*")]
    [InlineData("Z5{0,{{3,{4},{}}},100,9,0,0}", "Z5 *")]
    [InlineData("Z5{0,{{3,{4},{}}},100,9,0,0,{{1,3}}}", "Z5 *")]
    [InlineData("Z5{3}", "Z5 unknown error")]
    [InlineData("ZA{2}", "ZA internal server error")]
    public void What_cant_be_read_or_was_refused_frees_the_board(string message, string error)
    {
        Snl.Hold("a request");
        Answers.Receive(message);
        Assert.Matches($"^{error.Replace("*", "[\\s\\S]*", StringComparison.Ordinal)}$", Assert.Single(_heard));
        Assert.True(Snl.isInteractable);
    }

    [Fact]
    public void Messages_say_no_more_than_they_must()
    {
        Answers.Receive("Z1{0,4,3600,5,0,1,4,3,{{snakes},{}}}");
        Assert.Equal((4, 0, 3600), (Snl.activePlan!.id, Snl.ftueAwardedRegularRolls, Snl.remainingSeconds));
        Answers.Receive("Z2{4,0,8,2,9,11,0,77,3,{5,x},4}");
        Assert.Equal(("77", 4), (Snl.awardData!.gameId, Snl.awardData.currentTurnLightningBalance));
        Assert.Equal(["5", "x"], Snl.awardData.goodsTrianglesPositionsString);
        Assert.Empty(Snl.awardData.goodsTrianglesPositions);
        Answers.Receive("Z3{2}");
        Assert.DoesNotContain(
            _heard,
            told => told.StartsWith("Z3", StringComparison.Ordinal) && !told.Contains("Send Failed")
        );
    }

    [Theory]
    [InlineData(113, "snake", "snake")]
    [InlineData(118, "randomGoodChest", "regular")]
    [InlineData(121, "oneWayTeleport", "oneWayTeleport")]
    [InlineData(56, "spin", "regular")]
    [InlineData(53, "fake", "regular")]
    public void Markers_say_what_a_tile_does(int id, string type, string movement)
    {
        Assert.Equal(type, TileTypes.GetTileType(new(new GoodFake(1, id), new GoodCoins(5))));
        Assert.Equal(movement, TileTypes.GetMovementType(type));
        Assert.Equal("realGood", TileTypes.GetTileType(new(new GoodCoins(5), new GoodFake(1, id))));
    }

    [Theory]
    [InlineData(0, "randomPack")]
    [InlineData(3, "realGood")]
    public void Packs_are_closed_or_not(int rarity, string type) =>
        Assert.Equal(type, TileTypes.GetTileType(new(new GoodCollectiblePack(1, maxRarity: rarity))));

    [Fact]
    public void Another_player_finds_nothing_of_the_last_one()
    {
        Place(25, "1", 0);
        Roll("Z5");
        Assert.Equal((true, 86_400), (Snl.isDoublePrizeIsActive, Snl.doublePrizeRemainingSeconds));
        Bg.M.player.SetUserId(7);
        Assert.Equal(
            (0, "", false, 0, false),
            (
                Snl.regularRollsAmount,
                Snl.planState,
                Snl.isDoublePrizeIsActive,
                Snl.doublePrizeRemainingSeconds,
                Snl.hasNewPlanFtue
            )
        );
    }

    private void Place(int tile, string dice, int mania)
    {
        _desk.Desk.Do(
            _desk.Player,
            (_, progress) =>
            {
                (progress.Tile, progress.Mania) = (tile, mania);
                return progress.NextDice = [.. dice.Split(' ').Select(int.Parse)];
            }
        );
    }

    private void Roll(string code)
    {
        _desk.Ask(code);
        _client.Run(0.2);
    }
}
