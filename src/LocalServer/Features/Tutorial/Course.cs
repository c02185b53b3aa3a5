namespace Kestrune.LocalServer.Features;

/// <summary>All lessons, who may take them, and the prize for completing them.</summary>
/// <param name="MaxLevel">
/// The lowest level at which players can neither go on with lessons nor repeat them. Clients have a limit of their own as well.
/// </param>
public sealed record Course(int MaxLevel, IReadOnlyList<Good> Prize, IReadOnlyList<Lesson> Lessons)
{
    // The seconds on the clock of a lesson: so many that hardly anybody loses by time.
    private const int TurnTime = 3600;
    private const int ReserveTime = 600;

    private static readonly Lazy<Course> Content = new(() => EmbeddedFile.Read<Course>("tutorial/plan.json"));

    public static Course Load() => Content.Value;

    /// <summary>The tables of the lessons, without a stake and without a doubling cube.</summary>
    public IEnumerable<Table> Tables =>
        Lessons.Select(lesson => new Table
        {
            Id = lesson.Table,
            Level = 1,
            Bet = 0,
            MaxDouble = 1,
            TurnTime = TurnTime,
            GlobalTime = ReserveTime,
            Variant = "A",
            Start = lesson.Start,
        });

    /// <summary>The ids of the tables at which the five lessons are played, in their order.</summary>
    public IEnumerable<int> Onboarding =>
        Lessons
            .Where(lesson => lesson.Course == Lesson.Onboarding)
            .OrderBy(lesson => lesson.Stage)
            .Select(lesson => lesson.Table);

    public Lesson Find(string course, int stage) =>
        Lessons.First(lesson => lesson.Course == course && lesson.Stage == stage);
}
