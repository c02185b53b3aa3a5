using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>The introduction to the village: explains building, the slot machine, attacks and raids.</summary>
public sealed class CraftingFtueViewHandler : LoungeGuideView<BaseCraftingController>
{
    public const string LOCAL_FTUE_KEY_MAIN = "crafting main ftue ";
    public const string LOCAL_FTUE_KEY_ATTACK = "crafting attack ftue";
    public const string LOCAL_FTUE_KEY_RAID = "crafting raid ftue";
    public const string LOCAL_FTUE_KEY_TOKENS = "crafting tokens ftue";
    public const string LOCAL_FTUE_KEY_SHIELDS = "crafting shields ftue";

    /// <summary>The seconds in which the view of a raid opens.</summary>
    private const float Entrance = 0.35f;

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onLoungeReady, TryShowMainFtue);
        if (controller.GetAttackViewHandler() is { } attack)
            Listen(attack.OnAttack, () => OnVisit(LOCAL_FTUE_KEY_ATTACK, ShowAttackFtue()));
        if (controller.GetRaidViewHandler() is { } raid)
            Listen(raid.OnRaidStart, () => OnVisit(LOCAL_FTUE_KEY_RAID, ShowRaidFtue(raid)));
        if (controller.GetSubView<ISlotsView>() is { } machine)
            Listen(machine.onSpinEnd, OnSpinEnd);
    }

    /// <summary>Shows the introduction to a player who hasn't seen it and has built nothing yet.</summary>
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
        services.PlaySound("Crafting_FTUE_doctor_appear");
        controller.CloseNews();
        controller.onFtueScreenEnabled.Raise();
        yield return Explain("signs", "crafting welcome ftue text");
        yield return ShowPresents();
        if (
            controller.craftingTokensCount >= controller.GetLowestBuildCost()
            && controller.GetLowestCostDialog().Dialog is { } dialog
        )
        {
            // A click on the land may have hidden the signs in the meantime.
            controller.GetDialogGroupView()?.ShowPanels();
            // Only the sign, so that the bubble stands right above it: there is no building yet that it could hide.
            Say(dialog.Child("buildButton") ?? dialog, "crafting build ftue text");
            yield return WaitFor(() => controller.GetProgressPoints().Completed > 0);
            yield return LetLook();
            yield return Explain("progress", "crafting win prizes ftue text");
        }
        if (controller.craftingTokensCount < controller.GetLowestBuildCost())
            yield return Explain("bricks", "crafting not enough tokens ftue text");
        // A player who turns or closes the slot machine meanwhile needs no hand that points at it.
        var spins = controller.spinBalance;
        yield return LetLook();
        if (
            spins > 0
            && controller.spinBalance == spins
            && controller.isInteractable
            && controller.popup?.Node.Descendant("spinButton") is { IsActiveInTree: true } spin
        )
        {
            Say(spin, "crafting go to slots ftue text");
            yield return WaitFor(() => controller.spinBalance != spins || !controller.isInteractable);
        }
        End();
        CloseMainFtue();
    }

    /// <summary>Waits for two seconds, and then until no popup is open over the village.</summary>
    private IEnumerator LetLook()
    {
        Clear();
        yield return Wait.Seconds(2);
        yield return Wait.Until(() => controller.popup is not { popupsOnTop.Count: > 0 });
    }

    /// <summary>Shows the spins and tokens with which the player begins.</summary>
    private IEnumerator ShowPresents()
    {
        Clear();
        if (controller.GetSubView<SlotsSpinsBalanceIndicator>() is { } spins)
            services.StartRoutine(spins.AwardSlotsSpins(controller.ftueAwardedSpins));
        if (controller.GetSubView<CraftingItemsAmountIndicatorView>() is { } tokens)
            yield return tokens.AwardCraftingITems(controller.ftueAwardedCraftingItems);
    }

    private void CloseMainFtue()
    {
        controller.SetLocalFTUEState(LOCAL_FTUE_KEY_MAIN, isComplete: true);
        controller.EndFtue();
    }

    /// <summary>Explains tokens and shields, once each, when the slot machine has brought some.</summary>
    private void OnSpinEnd(QuillmarGood won)
    {
        if (isActive || controller.outOfVillage)
            return;
        var (key, place, text) = won switch
        {
            GoodCraftingTokens => (LOCAL_FTUE_KEY_TOKENS, "bricks", "crafting tokens ftue text"),
            GoodCraftingShields => (LOCAL_FTUE_KEY_SHIELDS, "shields", "crafting shields ftue text"),
            _ => default,
        };
        if (key != null && !controller.IsLocalFtueComplete(key))
            Begin(ShowOnce(key, place, text));
    }

    private IEnumerator ShowOnce(string key, string place, string text)
    {
        // A machine that turns by itself would otherwise go on before the player has read the text.
        using var hold = controller.Hold("an explanation");
        yield return Explain(place, text);
        controller.SetLocalFTUEState(key, isComplete: true);
        End();
    }

    private void Say(Node about, string text, params object?[] arguments)
    {
        services.PlaySound("Crafting_FTUE_talking_bubble");
        Show(about, text, arguments);
    }

    /// <summary>Explains a part of the lounge until the player clicks anywhere. The part is found by its node's name.</summary>
    private IEnumerator Explain(string place, string text)
    {
        if (controller.popup?.Node.Descendant(place) is not { IsActiveInTree: true } about)
            yield break;
        Say(about, text);
        yield return WaitForClick();
    }

    /// <summary>
    /// Called when the player has come to another player's village: explains what to do there the first time. An introduction to the
    /// player's own village ends.
    /// </summary>
    private void OnVisit(string key, IEnumerator explanation)
    {
        if (isActive)
        {
            End();
            CloseMainFtue();
        }
        if (!controller.IsLocalFtueComplete(key))
            Begin(explanation);
    }

    private IEnumerator ShowAttackFtue()
    {
        // The attack buttons only appear after the signal that has led here, and clouds still hide them.
        yield return null;
        yield return Wait.While(() => controller.GetSubView<INavigationOverlay>() is { isClosed: true });
        if (
            controller is { isInteractable: true, outOfVillage: true }
            && controller.GetFirstAttackableDialog() is { } dialog
        )
        {
            Say(dialog, "crafting attack ftue text");
            yield return WaitFor(() => !controller.isInteractable || !controller.outOfVillage);
        }
        End();
        controller.SetLocalFTUEState(LOCAL_FTUE_KEY_ATTACK, isComplete: true);
    }

    /// <summary>Explains a raid before the player opens the first door.</summary>
    private IEnumerator ShowRaidFtue(IRaidViewHandler raid)
    {
        var isOpen = false;
        raid.OnDoorOpen.Add(Open);
        // The doors are still coming into view.
        yield return Wait.Seconds(Entrance);
        if (!isOpen)
            Say(raid.GetGridContainer(), "crafting raid ftue text", raid.GetCurrentRaidedUserName());
        yield return WaitFor(() => isOpen || !controller.outOfVillage);
        raid.OnDoorOpen.Remove(Open);
        End();
        controller.SetLocalFTUEState(LOCAL_FTUE_KEY_RAID, isComplete: true);

        void Open() => isOpen = true;
    }
}
