/*
 * Shows single scenes of the topical lounge from the gallery on a client stage, without a journey
 * through the lobby. A test builds its scene, runs the stage for some seconds so that the lounge
 * can appear, and then reads nodes or clicks. The scenes put their state into the shared `Bg`
 * controllers, so the stage must be there before a scene is built.
 */
using Kestrune.Client.Features.Topical;
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>The lounge in which chests bring hearts, and hearts lead to prizes.</summary>
public sealed class TopicalHeartsTests
{
    [Fact]
    public void The_way_of_the_hearts_is_filled_up_to_where_they_lead()
    {
        using var client = new ClientStage();
        Topicals.Topical(client.Stage.Root);
        client.Run(3);
        var lounge = Bg.C.topical.popup!.Node;
        var end = lounge.Find<SlidingMaskProgressBar>()!.Node.Descendant("progressFill")!.WorldBounds.Right;
        var prizes = lounge
            .FindAll<TopicalProgressCheckpointView>()
            .Select(prize => prize.Node.WorldCenter.X)
            .ToArray();
        // Twelve hearts are a quarter of the way from the tenth to the eighteenth.
        Assert.Equal(prizes[1] + (prizes[2] - prizes[1]) / 4, end, 5f);
    }

    [Fact]
    public void The_wheel_waits_until_the_heart_of_the_chest_was_counted()
    {
        using var client = new ClientStage();
        Topicals.TopicalWheel(client.Stage.Root);
        var wasTold = false;
        // The wheel gets at most 150 steps of 0.1 seconds, which is 15 seconds. The amount is seen
        // for a short time, so it is looked for after each step and remembered in `wasTold`.
        for (var step = 0; step < 150 && !Bg.C.topical.GetSubView<FeatureWheel>()!.isOpen; step++)
        {
            client.Run(0.1);
            wasTold |= Bg.V.effectsLayer.Find<PrizeAmount>() != null;
        }
        Assert.True(wasTold);
        Assert.True(Bg.C.topical.GetSubView<FeatureWheel>()!.isOpen);
        Assert.Null(Bg.V.effectsLayer.Find<PrizeAmount>());
    }

    [Fact]
    public void The_rules_of_the_seasons_table_can_be_read_twice()
    {
        using var client = new ClientStage();
        Topicals.TopicalWelcome(client.Stage.Root);
        client.Run(3);
        for (var time = 0; time < 2; time++)
        {
            client.Click(Bg.C.topical.popup!.Node.Find<SeasonalTableView>()!.Node.Descendant("infoBtn")!);
            client.Run(2);
            Assert.IsType<InfoCashPopup>(Bg.C.popups.activePopup).OnCloseClick();
            // The popup needs time to leave before the second round clicks the same button again.
            client.Run(2);
        }
    }

    [Fact]
    public void A_full_chest_is_opened_before_the_next_game()
    {
        using var client = new ClientStage();
        Topicals.TopicalOtherTables(client.Stage.Root);
        client.Run(3);
        Assert.Equal((false, true), Ways());
        var progress = Bg.C.topical.progress!;
        // A balance equal to the threshold is the smallest that fills the chest. The lounge learns
        // of it through the signal raised next, as the balance is set directly.
        progress.itemBalance = progress.stageThreshold;
        Bg.C.topical.onPlanChanged.Raise();
        Assert.Equal((true, false), Ways());

        static (bool Open, bool Play) Ways()
        {
            var lounge = Bg.C.topical.popup!.Node;
            return (lounge.Descendant("chestOpenButton")!.IsActiveInTree, lounge.Descendant("play")!.IsActiveInTree);
        }
    }
}
