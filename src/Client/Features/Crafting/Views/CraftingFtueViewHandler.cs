using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>The first steps: build, then go to the machine; and what to do when a first attack comes from it.</summary>
public sealed class CraftingFtueViewHandler : LoungeGuideView<BaseCraftingController>
{
    public const string LOCAL_FTUE_KEY_MAIN = "crafting main ftue ";
    public const string LOCAL_FTUE_KEY_ATTACK = "crafting attack ftue";

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onLoungeReady, TryShowMainFtue);
        if (controller.GetAttackViewHandler() is { } attack)
            Listen(attack.OnAttack, TryShowAttackFtue);
    }

    /// <summary>Only in a village that nobody has touched.</summary>
    private void TryShowMainFtue()
    {
        if (isActive || controller.IsLocalFtueComplete(LOCAL_FTUE_KEY_MAIN))
            return;
        if (controller.currentTier == 1 && controller.GetProgressPoints() == (0, 0))
            Begin(ShowMainFtue());
        else
            CloseMainFtue();
    }

    private IEnumerator ShowMainFtue()
    {
        controller.CloseNews();
        controller.onFtueScreenEnabled.Raise();
        if (
            controller.craftingTokensCount >= controller.GetLowestBuildCost()
            && controller.GetLowestCostDialog().Dialog is { } dialog
        )
        {
            Show(dialog, "crafting build ftue text");
            yield return Wait.Until(() => controller.GetProgressPoints().Completed > 0);
        }
        // What was built is seen first. Who spins or puts the machine away meanwhile needs no hand.
        Clear();
        var spins = controller.spinBalance;
        yield return Wait.Seconds(2);
        if (
            spins > 0
            && controller.spinBalance == spins
            && controller.popup?.Node.Descendant("spinButton") is { IsActiveInTree: true } spin
        )
        {
            Show(spin, "crafting go to slots ftue text");
            yield return Wait.Until(() => controller.spinBalance != spins);
        }
        End();
        CloseMainFtue();
    }

    private void CloseMainFtue()
    {
        controller.SetLocalFTUEState(LOCAL_FTUE_KEY_MAIN, isComplete: true);
        controller.EndFtue();
    }

    private void TryShowAttackFtue()
    {
        if (!isActive && !controller.IsLocalFtueComplete(LOCAL_FTUE_KEY_ATTACK))
            Begin(ShowAttackFtue());
    }

    private IEnumerator ShowAttackFtue()
    {
        // The buttons over the buildings come last.
        yield return null;
        if (controller.GetFirstAttackableDialog() is { } dialog)
        {
            Show(dialog, "crafting attack ftue text");
            yield return Wait.Until(() => !controller.isInteractable || !controller.outOfVillage);
        }
        End();
        controller.SetLocalFTUEState(LOCAL_FTUE_KEY_ATTACK, isComplete: true);
    }
}
