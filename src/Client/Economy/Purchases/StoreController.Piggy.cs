namespace Kestrune.Client.Economy;

/// <summary>Sells the piggy bank, whose package is listed neither on the store page nor in a message.</summary>
public partial class StoreController
{
    /// <summary>The seconds in which a piggy bank that may be paid already can't be bought.</summary>
    private const float PiggyLockTime = 5;

    private void OnPiggyUpdate()
    {
        var piggy = Bg.M.piggy;
        if (piggy.IsValid)
            Offer(piggy.packageId!, piggy.externalPackgeId);
    }

    private void OnPiggyEvolutionUpdate()
    {
        var piggy = Bg.C.piggyEvolution;
        if (piggy.isValidForPurchase)
            Offer(piggy.model.packageId, piggy.externalPackgeId);
    }

    /// <summary>Keeps the player for a few seconds from buying a piggy bank that may be paid already.</summary>
    private void OnPopupAdded(BgPopupBase popup)
    {
        if (popup is not PiggyPopup piggy || !IsRecoveringPiggy())
            return;
        piggy.DeactivatePiggyBreakButton();
        Timer.Delay(
            PiggyLockTime,
            () =>
            {
                if (IsRecoveringPiggy())
                    piggy.ReactivatePiggyBreakButton();
            },
            () => piggy.IsDestroyed
        );
    }

    private bool IsRecoveringPiggy() =>
        bgCommManager.IsRecoveringPurchase && bgCommManager.pendingPurchase!.PackageId == Bg.M.piggy.packageId;

    /// <summary>
    /// Asks the server for the next piggy bank if one was bought. It begins with the payment, even if the goods of the last one
    /// come later.
    /// </summary>
    private static void AskForNextPiggy(string externalId)
    {
        if (externalId == Bg.C.piggyEvolution.externalPackgeId)
            Bg.C.piggyEvolution.SendGetPiggyDataCommand();
        else if (externalId == Bg.M.piggy.externalPackgeId)
            Bg.C.piggy.SendGetPiggyDataCommand(forced: true).DoneQuietly();
    }

    /// <returns>Whether the piggy bank on the screen is the one that was paid, and breaks now.</returns>
    private static bool TryBreakPiggy(string externalId, PurchaseResult result)
    {
        if (externalId != Bg.M.piggy.externalPackgeId || Bg.C.popups.GetActivePopup<PiggyPopup>() is not { } piggy)
            return false;
        piggy.BreakPiggy(result.Goods, result.NewCoinsBalance);
        return true;
    }
}
