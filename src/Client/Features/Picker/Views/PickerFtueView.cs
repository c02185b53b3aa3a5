using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>
/// The introduction to the picker, in five parts: the player's pickers, the boxes, one that the player breaks, where gems are
/// collected, and what the cup is worth.
/// </summary>
public sealed class PickerFtueView : LoungeGuideView<PickerControllerBase>
{
    private const float InitialDelay = 0.4f;
    private const float BoxBreakDelay = 0.8f;

    private bool _isSmashing;

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onLoungeReady, TryBegin);
        Listen(controller.onInteractableChange, isFree => _isSmashing |= !isFree);
    }

    private void TryBegin()
    {
        if (!isActive && controller.needToShowFtue)
            Begin(Guide());
    }

    private IEnumerator Guide()
    {
        yield return Wait.Until(() => controller.isInteractable);
        yield return Wait.Seconds(InitialDelay);

        yield return Explain(controller.GetSubView<PickerPicksAmountView>()?.Node, "picker ftue 1");
        yield return Explain(
            controller.GetSubView<PickerBoxGroupView>(includeInactive: false)?.Node.Parent,
            "picker ftue 2"
        );

        if (controller.GetSubView<PickerBoxView>(includeInactive: false) is { } box)
        {
            _isSmashing = false;
            Show(box.Node, "picker press to break");
            yield return Wait.Until(() => _isSmashing);
            Clear();
            // Not before: if the lounge closes during the first steps, the introduction begins again.
            controller.SetFtueValue(true);
            yield return Wait.Until(() => controller.isInteractable);
            yield return Wait.Seconds(BoxBreakDelay);
            // If the first box held the cup, its prize is collected first. The strip that counts other goods would lie over the
            // text that says how to go on.
            yield return Wait.Until(() =>
                controller is { isInteractable: true, progress.hasPrizeWaiting: false } && !MiniHeaderView.IsAnySeen
            );
        }

        var jackpots = controller.popup?.Node.FindAll<PickerMiniJackpotView>() ?? [];
        yield return Explain(
            (jackpots.Find(jackpot => jackpot.hasGems) ?? jackpots.FirstOrDefault())?.Node,
            "picker ftue 4"
        );
        yield return Explain(controller.GetSubView<PickerTierPrizeView>()?.Node, "picker ftue 3");
        End();
    }

    private IEnumerator Explain(Node? part, string textKey)
    {
        if (part == null)
            yield break;
        Show(part, textKey);
        yield return WaitForClickAlone();
    }
}
