using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>Shows a newcomer what to do: break the first box, and then see where gems are collected.</summary>
public sealed class PickerFtueView : LoungeModule<PickerControllerBase>
{
    private const string Seen = "pickerFtueShown";
    private const float ReadingTime = 6;

    /// <summary>Only on the first tier, before any box is broken.</summary>
    private bool NeedToShow =>
        controller is { canOpenBoxes: true, progress: { currentTier: < 2 } progress }
        && !progress.boxesState.Contains(0)
        && !services.LoadKeyValue(Seen);

    private FeatureGuideView Guide => controller.GetSubView<FeatureGuideView>()!;

    protected override void OnModel()
    {
        Listen(controller.onLoungeReady, Begin);
        Listen(controller.onBoxBreak, _ => GoOn());
    }

    private void Begin()
    {
        if (!NeedToShow || controller.GetSubView<PickerBoxView>() is not { } box)
            return;
        services.SaveKeyValue(Seen, true);
        Guide.Point(box.Node, "picker ftue 1");
    }

    private void GoOn()
    {
        if (Guide.isActive && controller.GetSubView<PickerMiniJackpotView>() is { } jackpot)
            services.StartRoutine(Explain(jackpot.Node));
    }

    private IEnumerator Explain(Node jackpot)
    {
        Guide.Point(jackpot, "picker ftue 2");
        yield return Wait.Seconds(ReadingTime);
        Guide.Hide();
    }
}
