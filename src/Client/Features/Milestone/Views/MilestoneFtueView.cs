using System.Collections;

namespace Kestrune.Client.Features.Milestone;

/// <summary>First steps on the first roads: where the player stands, and what a milestone brings. A click leads on.</summary>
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
        yield return Wait.Until(() => controller.popup is { isDisplayed: true });
        // Whatever happens now, the player has seen it.
        controller.OnMainFtueFinish();
        if (controller.GetSubView<MilestoneProgressBarView>() is not { } way)
            yield break;
        yield return Wait.While(() => way.isWalking);
        var road = way.Node;
        // Nothing can be lifted out of a picture.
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
