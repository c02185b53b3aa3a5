/*
 * Replaces the stages of a sample quest with a made-up number of them, opens its popup and checks
 * which stages the views show.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>Quests of another server may have more stages than their views have places, or fewer.</summary>
public sealed class QuestLengthTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    [Theory]
    [InlineData("D", 1, 0)]
    [InlineData("D", 3, 1)]
    [InlineData("D", 9, 7)]
    [InlineData("C", 3, 1)]
    [InlineData("C", 9, 7)]
    public void A_quest_of_any_length_shows_where_the_player_is(string kind, int count, int current)
    {
        SampleLobby.Fill();
        Quests.Open(points: 0, kind: kind);
        var quest = Bg.C.quest.ResolveCurrentQuest()!;
        // The new list is built before it is assigned, so questStages[^1] still means the sample's
        // last stage. Stages span 100 points each: with current at 7 the player gets 750 points,
        // halfway through the stage with index 8.
        quest.questStages =
        [
            .. Enumerable
                .Range(0, count)
                .Select(i => new QuestStageModel
                {
                    questId = quest.id,
                    stageId = i,
                    index = i + 1,
                    goods = quest.questStages[^1].goods,
                    startingDicePoints = i * 100,
                    targetDicePoints = (i + 1) * 100,
                }),
        ];
        (quest.stagesNum, quest.currentStageIndex, quest.currentQuestPoints) = (count, current, current * 100 + 50);
        Bg.C.quest.OpenDiceQuest(show: true, fifo: true);
        _client.Run(2);
        Assert.Empty(_client.Problems);
        // Places may show just some of the stages, but in rising order, with the player's own
        // among them and the last at the end. For 9 stages and current 7, that means 8 is shown
        // and 9 comes last.
        var places = Bg.C.popups.activePopup!.Node.FindAll<SeasonalStageView>();
        var shown = places.ConvertAll(place => place.stageModel.index);
        Assert.Equal(shown.Order(), shown);
        Assert.Contains(current + 1, shown);
        Assert.Equal(count, shown[^1]);
        _client.Save($"quest-{kind}-{count}");
    }
}
