using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

public sealed class LessonPromptTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    /// <summary>Each waits a moment before a click counts.</summary>
    [Fact]
    public void Two_that_follow_one_another_at_once_each_end_once()
    {
        Lessons.LessonTap(_client.Stage.Root);
        _client.Run(1.5);
        var teacher = Bg.V.game!.Node.Scene.Root.Find<SchoolingTooltipGameView>()!;
        var (first, second) = (0, 0);
        teacher.ShowTooltipEndedByUserClick(null, () => first++);
        _client.Run(0.2);
        teacher.ShowTooltipEndedByUserClick(null, () => second++);
        _client.Run(1);
        for (var click = 0; click < 3; click++)
            _client.Click(_client.Stage.Root);
        Assert.Equal((1, 1), (first, second));
    }
}
