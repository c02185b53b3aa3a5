using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// The part of the slot machine that shows what a turn brings: goods that fly to their balance, or a visit to another village.
/// </summary>
public sealed partial class SlotsViewHandler
{
    /// <summary>The seconds for which the slot machine stops to show a prize; half of them while it turns by itself.</summary>
    private const double PrizeTime = 0.9;

    /// <summary>Whether the slot machine should go on by itself after the attack or raid.</summary>
    private bool forceAutoOnPlanChange;

    /// <summary>The routine that lets the slot machine turn by itself again after an attack or a raid.</summary>
    private Routine? _resume;

    /// <summary>Whether the slot machine waits for a raid to begin.</summary>
    private bool _isWaiting;

    /// <summary>
    /// Whether the machine can turn and the player sees it: no other request, such as one to build, waits for its answer, and no
    /// popup lies over the village.
    /// </summary>
    private bool isFree => controller.isInteractable && controller.popup is not { popupsOnTop.Count: > 0 };

    private IEnumerator OnSpinEnd()
    {
        var isWin = _displayGoods.Goods.Select(good => good.GoodName).Distinct().Count() == 1;
        foreach (var reel in Reels)
            reel.IsLit = isWin;
        var goesOn = !IsVisit(_awardedGood);
        yield return ShowPrize();
        controller.UpdateBalances();
        (IsSlotsSpinning, _recievedRole) = (false, false);
        slotsInteractable = goesOn || _wasFreed;
        _multiplierButton.Follow(controller.spinBalance);
        if (_awardedGood != null)
            onSpinEnd.Raise(_awardedGood);
        yield return null;
        yield return Wait.Until(() => !isAuto || isFree);
        if (slotsInteractable && isAuto && !controller.isPrizeWaiting)
            InvokeSpinPressed();
    }

    private static bool IsVisit(QuillmarGood? good) =>
        good
            is GoodFake
            {
                ID: CraftingSlotGoodsFakeExtension.SLOTS_ATTACK or CraftingSlotGoodsFakeExtension.SLOTS_RAID
            };

    /// <summary>Whether the player could hold no more shields when the turn was answered.</summary>
    private bool isFull => controller.shieldsBefore == controller.maxShields;

    private IEnumerator ShowPrize()
    {
        _prizeText.Show(_awardedGood, services);
        switch (_awardedGood)
        {
            case GoodCraftingTokens tokens:
                yield return Fly("Crafting_Slots_Prize_Money", "good-crafting_tokens", 4 + 3 * tokens.ID, _tokens);
                break;
            case GoodCraftingShields:
                yield return Fly("Crafting_Slots_Prize_Shield", "good-shield", 1, _shields);
                if (isFull)
                    _shieldBits.Get<Emitter>()!.Play();
                // Each spin of the stake brings a shield. For those that the player can't hold, spins are returned.
                var returned = controller.lastMultiplierUsed + controller.shieldsBefore - controller.maxShields;
                PrizeAmount.Show(new GoodCraftingSpins(returned), _spins.WorldCenter);
                break;
            case GoodCraftingSpins spins:
                yield return Fly(
                    "Crafting_Slots_Prize_Spin",
                    "good-crafting_spins",
                    (int)Math.Min(6, spins.Quantity),
                    _spins
                );
                break;
            case GoodFake { ID: CraftingSlotGoodsFakeExtension.SLOTS_ATTACK }:
                StopForVisit();
                services.PlaySound("prize attack");
                yield return Wait.Seconds(PrizeTime);
                controller.CollectAttackedUserCommand();
                break;
            case GoodFake { ID: CraftingSlotGoodsFakeExtension.SLOTS_RAID }:
                StopForVisit();
                services.PlaySound("Crafting_Slots_Prize_Raid");
                yield return Wait.Seconds(PrizeTime);
                yield return Raid();
                break;
        }
    }

    private void StopForVisit()
    {
        var goesOn = isAuto;
        SetAutoFalse();
        forceAutoOnPlanChange = goesOn;
    }

    private IEnumerator Raid()
    {
        _isWaiting = true;
        var doors = controller.GetRaidViewHandler();
        doors?.OnRaidStart.Add(Go);
        controller.CollectRaidCommand();
        yield return Wait.While(() => _isWaiting && doors != null);
        doors?.OnRaidStart.Remove(Go);

        void Go() => _isWaiting = false;
    }

    /// <summary>Lets a prize fly to the display of the balance that it adds to.</summary>
    private IEnumerator Fly(string sound, string picture, int count, Node to)
    {
        services.PlaySound(sound);
        yield return Wait.Seconds(0.25);
        var pieces = new Flight { Picture = Bg.assets.content.Sprite(picture), Count = count };
        // The balance of tokens shows by itself by how much it has grown, and a shield that breaks isn't counted.
        var isCounted = _awardedGood is not GoodCraftingTokens && !(isFull && _awardedGood is GoodCraftingShields);
        var amount = isCounted ? _awardedGood : null;
        new PrizeFlight(amount).Send(pieces, Bg.V.effectsLayer, _prizeText.Node, to);
        yield return Wait.Seconds(isAuto ? PrizeTime / 2 : PrizeTime);
    }

    private IEnumerator ResumeAuto()
    {
        yield return Wait.Until(() => controller.isInteractable);
        yield return Wait.Seconds(PrizeTime);
        yield return Wait.Until(() => isFree);
        if (_slotsContainer.Active)
            _spinButton.ForceAuto();
    }
}
