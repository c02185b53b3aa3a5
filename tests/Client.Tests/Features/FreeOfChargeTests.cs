/*
 * Checks that a price or a goal of zero is shown as "GRATIS" to a German player. One test takes
 * the price away from a lost mini game, the other gives zeros to a progress updater that has only
 * a label.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>What costs nothing says so in the player's language.</summary>
public sealed class FreeOfChargeTests : IDisposable
{
    private readonly Headless _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_revival_without_a_price_says_that_it_is_free()
    {
        Exhibit.All.Single(exhibit => exhibit.Name == "MiniGameLost").Hang(_stage.Scene, BgLang.German);
        _stage.Run(1);
        var lost = Bg.C.miniGames.game!;
        // The game must have a price at first, or the test would prove nothing.
        Assert.True(lost.GetRevivalCost() > 0);
        // Done before the event is raised, as the text is read straight after it.
        lost.reviveCostList = [.. lost.reviveCostList.Select(_ => 0)];
        lost.onGameDisqualified.Raise();

        Assert.Equal(
            "GRATIS",
            _stage.Root.Find<MiniGameGameOverView>()!.Node.Descendant("heartsText")!.Get<Label>()!.Text
        );
    }

    [Fact]
    public void A_progress_without_a_goal_says_that_it_is_free()
    {
        Clients.Open(_stage.Scene, lang: BgLang.German);
        var text = new Node("amount", Bg.V.floatLayer).Add<Label>();
        // Without animation the text is there at once, so the stage needn't run.
        new BaseProgressUpdater { amountText = text }.UpdateProgress(
            animate: false,
            progression: 0,
            balanceValue: 0,
            capValue: 0,
            Bg.C.GetFeature("lava")!.baseFeature,
            FormatType.SHORT
        );

        Assert.Equal("GRATIS", text.Text);
    }
}
