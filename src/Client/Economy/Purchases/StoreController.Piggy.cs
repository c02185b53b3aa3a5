namespace Kestrune.Client.Economy;

/// <summary>The piggy bank is sold like a package, though nobody lists it; its popup shows what was in it.</summary>
public partial class StoreController
{
    /// <summary>Seconds in which a piggy bank that may be paid already can't be bought.</summary>
    private const float PiggyPatience = 5;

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

    /// <summary>Nobody pays twice for one that an earlier run has left unfinished.</summary>
    private void OnPopupAdded(BgPopupBase popup)
    {
        if (popup is not PiggyPopup piggy || !IsRecoveringPiggy())
            return;
        piggy.DeactivatePiggyBreakButton();
        Timer.Delay(
            PiggyPatience,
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

    /// <summary>One that was paid may have burst unseen. While it bursts in its lounge, the answer waits.</summary>
    private static void AskForNextPiggy(string externalId)
    {
        if (externalId == Bg.C.piggyEvolution.externalPackgeId)
            Bg.C.piggyEvolution.SendGetPiggyDataCommand();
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
