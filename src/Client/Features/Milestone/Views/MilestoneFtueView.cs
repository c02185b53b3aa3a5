using System.Collections;

namespace Kestrune.Client.Features.Milestone;

/// <summary>First steps on the first roads: where the player stands, and what a milestone brings. A click leads on.</summary>
public sealed class MilestoneFtueView : LoungeGuideView<BaseMilestoneController>
{
    [FromView]
    private readonly Node _continueText = null!;

    protected override void OnModel()
    {
        base.OnModel();
        _continueText.Active = false;
        if (controller.needToShowFtue)
            Begin(Steps());
    }

    private IEnumerator Steps()
    {
        yield return Wait.Until(() => controller.popup is { isDisplayed: true });
        // Whatever happens now, the player has seen it.
        controller.OnMainFtueFinish();
        if (controller.GetSubView<MilestoneProgressBarView>()?.Node is not { } road)
            yield break;
        Show(road.Descendant("token")!, "milestone ftue road", controller.iconTag);
        yield return Tap();
        if (road.Find<MilestoneStageView>() is { } stage)
        {
            Show(stage.Node, "milestone ftue stage");
            yield return Tap();
        }
        _continueText.Active = false;
        End();
    }

    private IEnumerator Tap()
    {
        var isTapped = false;
        var clicks = Scene.System<Pointer>().Clicked;
        _continueText.Active = true;
        clicks.Add(OnClick);
        try
        {
            yield return Wait.Until(() => isTapped);
        }
        finally
        {
            clicks.Remove(OnClick);
        }

        void OnClick(PointerEvent e) => isTapped = true;
    }
}
