namespace Kestrune.LocalServer.Features;

/// <summary>All lessons there are, who may take them, and the prize of those who have been through all.</summary>
/// <param name="MaxLevel">From this level on nobody is taught any more.</param>
public sealed record Course(int MaxLevel, IReadOnlyList<Good> Prize, IReadOnlyList<Lesson> Lessons)
{
    // Nobody who is learning loses by the clock.
    private const int TurnTime = 3600;
    private const int ReserveTime = 600;

    private static readonly Lazy<Course> Content = new(() => EmbeddedFile.Read<Course>("tutorial/plan.json"));

    public static Course Load() => Content.Value;

    /// <summary>The tables of the lessons. Nothing is played for, and there is no cube.</summary>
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

    public Lesson Find(string course, int stage) =>
        Lessons.First(lesson => lesson.Course == course && lesson.Stage == stage);
}
