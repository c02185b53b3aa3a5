/*
 * Draws the built and damaged levels as two bars and a "built/total" text. The view redraws itself
 * without animation when a village loads, while callers of ITierProgressBar can run the same
 * routine animated and wait for it.
 */
using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>Shows how many levels of the village are built, and how many were damaged.</summary>
public sealed class CraftingTierProgressBarView : LoungeModule<BaseCraftingController>, ITierProgressBar
{
    private const float FillTime = 0.5f;

    [FromView]
    private readonly ProgressBar _damaged = null!,
        _constructed = null!;

    [FromView]
    private readonly Label _progressText = null!;

    public IEnumerator UpdateProgressBarView(bool animate, (int Constructed, int Damaged) points)
    {
        // A total of 0 counts as 1, which keeps NaN out of both bars.
        var most = Math.Max(1, controller.totalBuildingsMaxLevel);
        _progressText.Text = $"{points.Constructed}/{most}";
        // Damage is added on top of what is built: 5 built and 3 damaged of 10 give 0.8 here
        // against 0.5 below, and the difference shows the loss.
        _damaged.SetValue(points.Damaged == 0 ? 0 : (points.Constructed + points.Damaged) / (float)most);
        var built = points.Constructed / (float)most;
        if (!animate)
        {
            _constructed.SetValue(built);
            yield break;
        }
        _constructed.SetValueAnimated(built, FillTime);
        yield return Wait.Seconds(FillTime);
    }

    protected override void OnModel()
    {
        Listen(controller.onTierLoaded, Show);
        Show();
    }

    private void Show()
    {
        // The bar tells nothing of somebody else's village.
        Node.Active = !controller.outOfVillage;
        // Calling the iterator alone would change nothing; the routine has to run it.
        services.StartRoutine(UpdateProgressBarView(animate: false, controller.GetProgressPoints()));
    }
}
