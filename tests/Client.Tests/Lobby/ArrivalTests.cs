/*
 * Checks which steps the lobby's queue runs, and in which order, when a player returns from a
 * game. Each test fills the sample lobby, then lays its own quests, news, origin or offer over it
 * in the models behind Bg. Arrive turns the wishes into post-game data, hands them to the lobby
 * and records the name of each command that the queue starts. Those names, less the ones that
 * follow every game, are compared with the expected ones.
 */
using System.Text.Json.Nodes;
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>What the lobby does when the player comes back from a game.</summary>
public sealed class ArrivalTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    /// <summary>
    /// The order of the steps is the lobby's own and not that of the wishes: "Piggy,BuyCoins" gives
    /// the cashier first and the pig second. With a completed quest, the wish for challenges is met
    /// by OpenDiceQuest, and ChallengesPopup doesn't come as well.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData("Challenges,Piggy", "ChallengesPopup,PiggyPopup")]
    [InlineData("PiggyEvolution,Piggy", "PiggyEvolution,PiggyPopup")]
    [InlineData("Piggy,BuyCoins", "ShowCashier,PiggyPopup")]
    // The challenges come by themselves, and the player has pressed the pig.
    [InlineData("Challenges,Piggy", "OpenDiceQuest,PiggyPopup", true)]
    [InlineData("Challenges", "OpenDiceQuest", true, "C")]
    // The announcement waits for the feature, for which the player has asked.
    [InlineData("Piggy", "PiggyPopup,BgPopupBase", false, "C")]
    public void What_the_player_has_chosen_in_the_result_comes_after_prizes_and_before_news(
        string wishes,
        string expected,
        bool hasQuestPrize = false,
        string? news = null
    )
    {
        SampleLobby.Fill(level: 9);
        if (hasQuestPrize)
            Bg.M.quests.quests =
            [
                new QuestModel { status = QuestModel.DICE_QUEST_STATUS_COMPLETED, questStages = [new()] },
            ];
        (Bg.M.levelUp.isNewContentUnlocked, Bg.M.levelUp.unlockedContentType) = (news != null, news);
        // No steps at all join to an empty string, which is what the first row expects.
        Assert.Equal(expected, string.Join(',', Arrive(wishes)));
    }

    [Fact]
    public void News_that_a_game_has_kept_from_its_turn_is_told_after_it()
    {
        SampleLobby.Fill(level: 12);
        (Bg.M.levelUp.isNewContentUnlocked, Bg.M.levelUp.unlockedContentType) = (true, "CH");
        var queue = Bg.V.GetLobbyQueue();
        // With the automatic start off, the arrival only fills the queue. Clearing it then throws
        // the steps away before any has run, so the news is still untold when the queue is allowed
        // to start again.
        queue.SetAutoStart(false);
        Bg.C.lobby.OnLobbyAdded(null);
        queue.ClearCommandQueue();
        queue.SetAutoStart(true);
        Assert.Equal(["BgPopupBase"], Arrive(""));
        // The first arrival has told the news, so the second one has nothing left to show.
        Assert.Equal([], Arrive(""));
    }

    [Theory]
    [InlineData("", "OpenDiceQuest")]
    [InlineData("PiggyEvolution", "PiggyEvolution")]
    // A friend has called the player to another game meanwhile.
    [InlineData("", "", true)]
    public void Whoever_set_out_from_the_quest_comes_back_to_it_unless_something_else_leads_on(
        string wishes,
        string expected,
        bool isCalled = false
    )
    {
        SampleLobby.Fill(level: 9);
        Bg.M.quests.quests = [new QuestModel { status = QuestModel.DICE_QUEST_STATUS_RUNNING }];
        Bg.M.gameCollection.gameOrigin = OpenTableRequestOrigin.Quest;
        // The call is set up with a table of the sample lobby. It takes precedence over the way
        // back to the quest, so the expected list is empty.
        if (isCalled)
        {
            Bg.C.playWithFriends.InitSliderParams("", "", "", Bg.M.lobby.rooms[0].tables[0].id);
            Bg.C.playWithFriends.InitGameParams();
        }
        Assert.Equal(expected, string.Join(',', Arrive(wishes)));
    }

    [Theory]
    [InlineData("", "miniGame")]
    [InlineData("Challenges", "ChallengesPopup")]
    [InlineData("Piggy", "PiggyPopup")]
    public void Whoever_set_out_from_a_lounge_comes_back_to_it_unless_something_else_leads_on(
        string wishes,
        string expected
    )
    {
        SampleLobby.Fill(level: 9);
        // The lounge is the feature "miniGame", and the step that leads back to it bears the
        // feature's name.
        Bg.M.miniGames.activePlans = [MiniGameModel.PlanType.Lobby];
        (Bg.M.gameCollection.gameOrigin, Bg.M.gameCollection.lounge) = (
            OpenTableRequestOrigin.Lounge,
            Bg.C.GetFeature("miniGame")
        );
        Assert.Equal(expected, string.Join(',', Arrive(wishes)));
    }

    /// <summary>
    /// The first decision refers by its key to the entry "offer" in the map below; the second
    /// carries its data as JSON within a string. Either one yields to a wish of the player's, as
    /// the rows with Piggy show.
    /// </summary>
    [Theory]
    [InlineData("""{"id":1,"iZs":["offer"]}""", "", "BgPopupBase")]
    [InlineData("""{"id":1,"iZs":["offer"]}""", "Piggy", "PiggyPopup")]
    [InlineData("""{"id":92,"vas":["{\"pId\":1}"]}""", "", "DECISION_SHOW_FBB")]
    [InlineData("""{"id":92,"vas":["{\"pId\":1}"]}""", "Piggy", "PiggyPopup")]
    public void An_offer_is_made_when_there_is_nothing_else(string decision, string wishes, string expected)
    {
        SampleLobby.Fill(level: 9);
        // In this raw string only doubled braces insert a value, so the single ones stay part of
        // the JSON. The decision is inserted as it is and must be valid JSON itself.
        Bg.C.ims.ParseImsResponse(
            JsonNode
                .Parse(
                    $$"""
                    {
                      "ims": {
                        "iZMp": { "offer": { "acs": [{ "aId": 22 }] } },
                        "evs": { "11": { "des": [ {{decision}} ] } }
                      }
                    }
                    """
                )!
                .AsObject()
        );
        Assert.Equal([expected], Arrive(wishes));
    }

    /// <summary>
    /// Brings the player back to the lobby, closes each popup that opens, and returns the lobby's steps, without those that come
    /// after every game.
    /// </summary>
    private List<string> Arrive(string wishes)
    {
        // Empty entries are dropped, so "" means no wish at all. A name that isn't a
        // PostGameAction makes Enum.Parse throw and the test fail.
        var (steps, data) = (new List<string>(), new SummaryPopupBase.PostGameData());
        foreach (var wish in wishes.Split(',', StringSplitOptions.RemoveEmptyEntries))
            data.exitActions.Add(Enum.Parse<SummaryPopupBase.PostGameAction>(wish));
        // Subscribed before the arrival so that the first step is recorded too. Each call fills a
        // list of its own, which keeps two arrivals in one test apart.
        Bg.V.GetLobbyQueue().onCommandWillStart += steps.Add;
        Bg.C.lobby.OnLobbyAdded(data);
        // The lobby gets 60 times 0.1, that is 6 seconds. A step that started later would be
        // missing from the list.
        for (var i = 0; i < 60; i++)
        {
            _client.Run(0.1);
            Bg.C.popups.ClearAllPopups();
        }
        // This step comes after every game, so its presence proves that the queue has really run.
        // Without the check, an empty result could also mean that nothing had happened.
        Assert.Contains("TriggerImsBackToLobby", steps);
        return
        [
            .. steps.Where(step =>
                step is not ("ShowExternalStoreGoods" or "TriggerImsBackToLobby")
                && !step.EndsWith("_Break", StringComparison.Ordinal)
            ),
        ];
    }
}
