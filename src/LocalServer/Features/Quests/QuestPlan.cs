namespace Kestrune.LocalServer.Features;

/// <summary>The stages, points and prizes of the quests.</summary>
/// <param name="Win">The points for a won game.</param>
/// <param name="Gammon">The points for a game won by a gammon or more.</param>
/// <param name="Loss">The points for a lost game.</param>
/// <param name="MomentumMinutes">The minutes without a finished game after which the momentum is gone.</param>
/// <param name="Bags">
/// What a double brings: an entry for each of the <see cref="Feed.Steps"/>, then those for certain tables.
/// </param>
/// <param name="Quests">The quests, which take turns. Players who have a quest's dice or board don't get it again.</param>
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
    public static QuestPlan Load() => EmbeddedFile.Read<QuestPlan>("quests/plan.json");

    /// <summary>The prizes of a stage. The last stage also has the prize of the quest.</summary>
    public IEnumerable<Good> PrizeOf(int stage, Quest quest) =>
        stage < Stages.Length - 1 ? Stages[stage].Prize : Stages[stage].Prize.Append(quest.Prize);

    /// <summary>The stage on which a player with these points is; the last one when all are completed.</summary>
    public int StageAt(long points) =>
        Math.Min(Stages.Length - 1, Stages.TakeWhile(stage => stage.Points <= points).Count());

    /// <summary>The index of the bag that a double brings at a table.</summary>
    public int BagAt(Table table, Feed feed)
    {
        var own = Array.FindIndex(Bags, bag => bag.Tables?.Contains(table.Id) == true);
        return own >= 0 ? own : feed.At(table) - 1;
    }

    public long StartOf(int stage) => stage == 0 ? 0 : Stages[stage - 1].Points;

    /// <summary>A step of the momentum, which raises the points of players who go on without a long break.</summary>
    /// <param name="Factor">The factor on the player's points at this step.</param>
    /// <param name="Points">The momentum at which the next step begins; 0 for the last step.</param>
    public sealed record Step(double Factor, int Points);

    /// <summary>The points that a double in a game brings.</summary>
    /// <param name="Tables">The ids of the tables with this bag; null if the stake decides which tables have it.</param>
    public sealed record Bag(int Points, int[]? Tables = null);

    /// <summary>A quest, whose last stage pays a prize of its own, such as dice.</summary>
    /// <param name="Kind">The letter by which clients know what the quest looks like.</param>
    /// <param name="Skin">Tells quests of the same kind apart; for dice and boards their number.</param>
    /// <param name="BagsCountLater">Whether the points for doubles are added with the game's result instead of at once.</param>
    /// <param name="Looks">The skin with the quest's pictures.</param>
    public sealed record Quest(string Kind, int Skin, Good Prize, bool BagsCountLater = false, string Looks = "quests");

    /// <summary>A stage, which all quests share.</summary>
    /// <param name="Points">The points from the quest's beginning that complete the stage.</param>
    public sealed record Stage(long Points, Good[] Prize);
}
