using Kestrune.Gallery;

namespace Kestrune.Client.Tests;

/// <summary>The greeting that new players see, with a gift to open.</summary>
public sealed class GreetingTests
{
    [Fact]
    public void The_greeting_leaves_once_its_gift_is_opened()
    {
        using var stage = new Headless();
        stage.Scene.Failed += problem => Assert.Fail(problem.ToString());
        var view = Views.Create("greeting", stage.Root);
        stage.Run(0.3);

        view.Descendant("open")!.Get<Button>()!.Click();
        Assert.True(stage.RunUntil(() => view.IsDestroyed, most: 2));
    }
}
