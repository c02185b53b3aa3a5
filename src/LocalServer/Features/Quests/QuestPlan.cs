namespace Kestrune.LocalServer.Features;

/// <summary>What quests are made of.</summary>
/// <param name="Win">Points for a won game.</param>
/// <param name="Gammon">Points for one that was won higher.</param>
/// <param name="Loss">Points for a lost one.</param>
/// <param name="MomentumMinutes">After so long without a game the momentum is gone.</param>
/// <param name="Bags">What a double brings at tables for a quarter of the player's measure, half of it, and all of it.</param>
/// <param name="Quests">They take turns.</param>
public sealed record QuestPlan(
    int Days,
    int Win,
    int Gammon,
    int Loss,
    int MomentumMinutes,
    QuestPlan.Step[] Momentum,
    QuestPlan.Bag[] Bags,
    QuestPlan.Quest[] Quests,
    QuestPlan.Stage[] Stages
)
{
    public static QuestPlan Load(Edition edition = Edition.Present) => edition.Read<QuestPlan>("quests");

    /// <summary>The prizes of a stage; that of the last one has the quest's own with it.</summary>
    public IEnumerable<Good> PrizeOf(int stage, Quest quest) =>
        stage < Stages.Length - 1 ? Stages[stage].Prize : Stages[stage].Prize.Append(quest.Prize);

    /// <summary>The stage in which so many points are; the last one when all is done.</summary>
    public int StageAt(long points) =>
        Math.Min(Stages.Length - 1, Stages.TakeWhile(stage => stage.Points <= points).Count());

    /// <summary>The bag that a double brings at a table, by its place in the plan.</summary>
    public int BagAt(Table table, Feed feed)
    {
        var own = Array.FindIndex(Bags, bag => bag.Tables?.Contains(table.Id) == true);
        return own >= 0 ? own : feed.At(table) - 1;
    }

    public long StartOf(int stage) => stage == 0 ? 0 : Stages[stage - 1].Points;

    /// <param name="Factor">Points count so much more.</param>
    /// <param name="Points">With so many the next one is reached; 0 for the last.</param>
    public sealed record Step(double Factor, int Points);

    /// <param name="Tables">The tables where there are no others; none for the first ones, among which the stake decides.</param>
    public sealed record Bag(int Points, int[]? Tables = null);

    /// <param name="Kind">The letter by which clients know what it looks like.</param>
    /// <param name="Skin">Which one of that kind.</param>
    /// <param name="BagsCountLater">What doubles bring is counted with the game's result, instead of at once.</param>
    /// <param name="Looks">The bundle with its pictures.</param>
    public sealed record Quest(string Kind, int Skin, Good Prize, bool BagsCountLater = false, string Looks = "quests");

    public sealed record Stage(long Points, Good[] Prize);
}
