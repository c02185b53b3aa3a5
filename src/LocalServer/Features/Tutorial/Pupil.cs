namespace Kestrune.LocalServer.Features;

/// <summary>How far a newcomer has come with learning the game.</summary>
public sealed class Pupil
{
    public const string Learning = "I";
    public const string Finished = "C";
    public const string Paid = "A";
    public const string Skipped = "S";

    private const int LastStage = 5;

    public Teaching Teaching { get; set; }

    /// <summary>
    /// The number, from 1, of the lesson that the player is in or plays next. After the last lesson it stays as it is.
    /// </summary>
    public int Stage { get; set; } = 1;

    public string Status { get; set; } = Learning;

    /// <summary>
    /// Whether the player has claimed to know the game, and so begins with an ordinary game instead of a lesson.
    /// </summary>
    public bool KnowsGame { get; set; }

    /// <summary>Whether the player has learned the game without the five lessons, and isn't offered them.</summary>
    public bool IsDone => Status is not (Learning or Finished or Skipped or Paid);

    public Lesson NextLesson(Course course) =>
        Teaching == Teaching.Onboarding
            ? course.Find(Lesson.Onboarding, Stage)
            : course.Find(Lesson.Alternative, Teaching == Teaching.TwoGames ? Stage : 1);

    /// <summary>
    /// Leads the player on when a lesson has ended, or ends the learning after the last one. The five lessons of the onboarding
    /// have to be won for this, others don't.
    /// </summary>
    /// <returns>False when the player isn't learning any more or this wasn't their next lesson. Nothing changes then.</returns>
    public bool Learn(Lesson lesson, Course course, bool hasWon)
    {
        if (Status != Learning || NextLesson(course) != lesson)
            return false;
        if (Teaching == Teaching.Onboarding)
        {
            if (hasWon && Stage == LastStage)
                Status = Finished;
            else if (hasWon)
                Stage++;
        }
        else if (Teaching == Teaching.TwoGames && Stage == 1)
            Stage++;
        else
            Status = Teaching == Teaching.TwoGames ? "H" : "G";
        return true;
    }

    /// <summary>
    /// Skips the two games by which the player may be learning, since they have now played one that isn't a lesson. The five
    /// lessons stay open, as for everybody who has skipped them.
    /// </summary>
    /// <returns>Whether the player was still learning in two games.</returns>
    public bool PlayElsewhere()
    {
        var hadLesson = Status == Learning && Teaching == Teaching.TwoGames;
        if (hadLesson)
            (Teaching, Stage, Status, KnowsGame) = (Teaching.Onboarding, 1, Skipped, false);
        return hadLesson;
    }
}
