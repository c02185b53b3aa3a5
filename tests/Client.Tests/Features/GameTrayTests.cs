/*
 * Checks the counters and notices around the board while a game is going on. The constructor sets
 * up a game with its feature panels and lets three seconds pass. The tests then hand messages to
 * the feature controllers as if the server had sent them, run the stage where the view needs time,
 * and read the labels. Several of them first take values from the sample game, so their
 * expectations follow its data.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>The counters beside the board, when the program is started anew in the middle of a game.</summary>
public sealed class GameTrayTests : IDisposable
{
    private readonly ClientStage _client = new();

    public GameTrayTests()
    {
        GameTrays.GameEvents(Bg.V.backLayer);
        _client.Run(3);
    }

    public void Dispose()
    {
        Assert.Empty(_client.Problems);
        _client.Dispose();
    }

    [Fact]
    public void What_the_game_has_brought_before_still_counts()
    {
        var formula = Bg.C.formula;
        // Noted first, because the change of user below clears the award data.
        var (player, game, found) = (Bg.M.player.user_id, formula.awardData!.gameId, formula.gameFinds);
        Assert.True(found > 0);
        // As after a start, nothing is known of the player's features.
        Bg.M.player.SetUserId(player + 1);
        // Going to another user and back leaves the same player with no award data, as the next
        // line proves.
        Bg.M.player.SetUserId(player);
        Assert.Null(formula.awardData);
        // The message names the game but no finds, so the number must come from what the client
        // has kept for this game. The next game's id starts the count at 0.
        formula.OnAwardDataReceived(new AwardDataModel { gameId = game });
        Assert.Equal(found, formula.gameFinds);
        formula.OnAwardDataReceived(new AwardDataModel { gameId = game + 1 });
        Assert.Equal(0, formula.gameFinds);
    }

    /// <summary>The dice fill a bar, and only a full bar brings the tubes that the counter's picture shows.</summary>
    [Fact]
    public void A_bar_is_counted_by_how_full_it_is_and_not_at_all_when_it_has_just_paid()
    {
        var (award, panel) = (Bg.C.formula.awardData!, Bg.V.game!.Node.Find<FormulaGamePanelView>()!);
        var found = panel.Node.Descendant("foundText")!.Get<Label>()!;
        // The balance as a percentage of the threshold: 5 of 20 would read 25%.
        Assert.Equal($"{100 * award.gameItemsBalance / award.stageThreshold}%", found.Text);
        // Balance and threshold are equal here, which would make 100%, but the counter has to be
        // empty.
        Bg.C.formula.OnAwardDataReceived(
            new()
            {
                gameId = award.gameId,
                stageThreshold = award.stageThreshold,
                gameItemsBalance = award.stageThreshold,
            }
        );
        Assert.Equal("", found.Text);
    }

    /// <summary>Both have their place below the tray.</summary>
    [Fact]
    public void A_finished_task_is_reported_after_a_found_bag_and_makes_room_for_one()
    {
        var layer = Bg.V.gameEffectsLayer;
        // The task is finished first, yet six seconds later, two after the bag was found, its
        // notice still isn't there. It has to come within three more seconds, and the bag must be
        // gone by then.
        Bg.C.achievements.OnTaskCompleteRecieved(new());
        _client.Run(4);
        FindBag();
        _client.Run(2);
        Assert.Null(Notice());
        Assert.True(_client.Stage.RunUntil(() => Notice() != null, 3));
        Assert.Null(layer.Find<QuestBoostGameView>());
        _client.Run(1);
        // Now the bag comes while the notice is shown. The notice has to slide left until the
        // centre of its button is at a negative X.
        FindBag();
        _client.Run(0.4);
        Assert.True(Notice()!.Node.Descendant("btn")!.WorldCenter.X < 0);
        // In tournaments, the board may be put aside while a bag is shown.
        Bg.V.game!.Node.Active = false;
        // The bag's view must also end while the board is inactive.
        _client.Run(3);
        Assert.Null(layer.Find<QuestBoostGameView>());

        void FindBag() => DiceQuestController.ShowBoostAwardedView(new(1, 1, 4, 1.5f));
        AchievementsTaskCompleteNotificationView? Notice() => layer.Find<AchievementsTaskCompleteNotificationView>();
    }

    /// <summary>Each hit brings keys, which also fill the bar of a stage.</summary>
    [Fact]
    public void Keys_for_the_pass_are_counted_one_by_one()
    {
        // The counter shows the 5 keys of this game, not the balance of 7 or its share of 20.
        Bg.C.battlepass.OnInGameAwardMessageRecieved(
            new()
            {
                gameId = Bg.M.game.gameId,
                numOfItemsAwardedDuringGame = 5,
                itemsBalance = 7,
                itemsThreshold = 20,
            }
        );
        _client.Run(1);
        var panel = Bg.V.game!.Node.Find<BattlepassGamePanelView>()!;
        Assert.Equal("5", panel.Node.Descendant("foundText")!.Get<Label>()!.Text);
        // In the explanation, it would look like a further prize.
        Assert.False(panel.Node.Descendant("rewardText")!.Active);
    }

    [Fact]
    public void Pieces_are_counted_anew_when_the_server_has_told_what_the_table_brings()
    {
        const int perChecker = 4;
        var puzzle = Bg.C.puzzle;
        SampleLobby.Fill();
        // A plan without any configs, so the award arrives before the client knows how many pieces
        // a checker brings.
        puzzle.OnConfigDataReceived(new TablePlanConfigModel());
        puzzle.OnAwardDataReceived(
            new AwardDataModel
            {
                gameId = puzzle.awardData!.gameId,
                awardedGameItemsAmount = 2 * perChecker,
                moveCheckersNotYetCollected = puzzle.awardData.moveCheckersNotYetCollected,
            }
        );
        _client.Run(1);
        // The factor of 4 comes after the award of 8 pieces. The panel must count again without a
        // new award: 8 / 4 = 2 checkers, the first number in "2/5".
        puzzle.OnConfigDataReceived(
            new TablePlanConfigModel
            {
                configs =
                [
                    new()
                    {
                        tableList = [-1],
                        maxBet = long.MaxValue,
                        itemsFactor = perChecker,
                    },
                ],
            }
        );
        _client.Run(2);
        Assert.Equal("2/5", Bg.V.game!.Node.Find<PuzzlePanelView>()!.Node.Find<ProgressBar>()!.txtField!.Text);
    }
}
