namespace Kestrune.LocalServer.Features;

/// <summary>How far a player is with what he is taught.</summary>
public sealed class Pupil
{
    public const string Learning = "I";
    public const string Finished = "C";
    public const string Paid = "A";
    public const string Skipped = "S";

    private const int LastStage = 5;

    public Teaching Teaching { get; set; }

    /// <summary>The lesson that comes next, from 1.</summary>
    public int Stage { get; set; } = 1;

    public string Status { get; set; } = Learning;

    /// <summary>He has said that he knows the game: an ordinary one is his first.</summary>
    public bool KnowsGame { get; set; }

    /// <summary>Nothing will be offered to him any more.</summary>
    public bool IsDone => Status is not (Learning or Finished or Skipped);

    public Lesson NextLesson(Course course) =>
        Teaching == Teaching.Onboarding
            ? course.Find(Lesson.Onboarding, Stage)
            : course.Find(Lesson.Alternative, Teaching == Teaching.TwoGames ? Stage : 1);

    /// <summary>He has played a lesson to its end.</summary>
    /// <returns>False, and nothing changed, when it wasn't his next one.</returns>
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
            Status = Teaching switch
            {
                Teaching.Short => "F",
                Teaching.TwoGames => "H",
                _ => "G",
            };
        return true;
    }

    /// <summary>
    /// A game at another table shows that he doesn't need his second lesson. The five lessons are there for him, as for whoever has left them.
    /// </summary>
    /// <returns>Whether he would have had one.</returns>
    public bool PlayElsewhere()
    {
        var hadLesson = Status == Learning && Teaching == Teaching.TwoGames;
        if (hadLesson)
            (Teaching, Stage, Status, KnowsGame) = (Teaching.Onboarding, 1, Skipped, false);
        return hadLesson;
    }
}
