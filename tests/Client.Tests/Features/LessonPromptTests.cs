/*
 * Checks lessons at the moments where something comes too late or too early: progress after a
 * failed start, a text that replaces another, and Escape over a question. Each case sets up its
 * lesson by a message or a gallery scene, runs the stage, and then acts as server or player.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>A lesson that can't begin, and the teacher's texts that are clicked away.</summary>
public sealed class LessonPromptTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    /// <summary>Without a server the lesson can't begin. Progress that arrives later must not begin it.</summary>
    [Fact]
    public void A_lesson_that_couldnt_begin_doesnt_begin_later_by_itself()
    {
        Answers.Receive("S1{0,1,5,I,1,2,{{tutorial,tutorial},{tutorial-icon,tutorial-button}}}");
        Bg.C.schooling.StartSchoolingGame();
        _client.Run(30);
        // Added only after the attempt to start has had its time, so a request for a table can
        // only follow from the progress sent next.
        var server = new DeafServer();
        Bg.C.comms.mocks.Add(server);
        Bg.C.schooling.OnPlanProgressMessageReceived(new("I", 2, 901, 5, ePlanType.fullOnBoarding));
        _client.Run(1);
        Assert.False(server.IsAskedForTable);
    }

    /// <summary>The second text takes the first one's place before the first one reacts to clicks.</summary>
    [Fact]
    public void Two_texts_in_quick_succession_each_end_once()
    {
        Lessons.LessonTap(_client.Stage.Root);
        _client.Run(1.5);
        var teacher = Bg.V.game!.Node.Scene.Root.Find<SchoolingTooltipGameView>()!;
        var (first, second) = (0, 0);
        teacher.ShowTooltipEndedByUserClick(null, () => first++);
        _client.Run(0.2);
        teacher.ShowTooltipEndedByUserClick(null, () => second++);
        _client.Run(1);
        // One click more than there are texts, so an end reported twice would show in the counts.
        // The replaced text must still report its own end.
        for (var click = 0; click < 3; click++)
            _client.Click(_client.Stage.Root);
        Assert.Equal((1, 1), (first, second));
    }

    [Fact]
    public void Escape_closes_the_question_whether_to_stop_after_a_lost_lesson()
    {
        Lessons.LessonLost(_client.Stage.Root);
        _client.Run(1.5);
        var end = Bg.C.popups.activePopup!.Node;
        _client.Click(end.Descendant("quitTutorialBtn")!);
        var question = end.Find<SchoolingQuitTutorialView>()!.Node.Child("container")!;
        Assert.True(question.Active);
        _client.Stage.Scene.System<Keyboard>().Down(Key.Escape);
        // Lets the stage handle the key before the question is looked at.
        _client.Run(0.1);
        Assert.False(question.Active);
    }

    /// <summary>
    /// Notes that a table was asked for, and gives none.
    /// </summary>
    private sealed class DeafServer : MockComms
    {
        public bool IsAskedForTable { get; private set; }

        [Answer("LZ")]
        private object?[]? Hear()
        {
            IsAskedForTable = true;
            return null;
        }
    }
}
