using System.Collections;

namespace Kestrune.Client.Features.Milestone;

/// <summary>The introduction to the milestone road: where the token stands, and what a milestone brings. A click leads on.</summary>
public sealed class MilestoneFtueView : LoungeGuideView<BaseMilestoneController>
{
    protected override void OnModel()
    {
        base.OnModel();
        if (controller.needToShowFtue)
            Begin(Steps());
    }

    private IEnumerator Steps()
    {
        yield return controller.WaitUntilShown();
        // Saved now, since the player may leave in the middle of the introduction.
        controller.OnMainFtueFinish();
        if (controller.GetSubView<MilestoneProgressBarView>() is not { } way)
            yield break;
        yield return Wait.While(() => way.isWalking);
        var road = way.Node;
        // A node can't be lifted out of a part that is drawn as one picture.
        var scenery = road.FindAbove<Still>()!;
        scenery.Enabled = false;
        try
        {
            Show(road.Descendant("token")!, "milestone ftue road", controller.iconTag);
            yield return WaitForClick();
            if (road.Find<MilestoneStageView>() is { } stage)
            {
                Show(stage.Node, "milestone ftue stage");
                yield return WaitForClick();
            }
        }
        finally
        {
            scenery.Enabled = true;
        }
        End();
    }
}
