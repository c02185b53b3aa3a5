using System.Collections;

namespace Kestrune.Client.Game;

/// <summary>The result of a game that the player has lost outside of tournaments.</summary>
public class SummaryLosePopup : SummaryPopupBase, IPurchasePopup
{
    /// <summary>The place for an offer of coins, shown when the player can't pay for another game.</summary>
    [FromView]
    private readonly Node _personalBanner = null!;

    protected override string rematchBtnTextMapping => "summary lose rematch";

    protected override string newGameBtnTextMapping => "summary lose new game";

    protected override string acceptRematchBtnTextMapping => "summary lose accept";

    /// <summary>Shows what was bought in a popup over the summary, which stays open.</summary>
    public bool TryPurchase(QuillmarGoodsList goods, int raffleWinnigIndex)
    {
        Bg.C.store.OpenPaymentSuccessPopup(
            goods,
            Bg.C.store.lastSuccesfullPurchase?.isExternal == true,
            PopupDisplayMode.ShowAndKeep
        );
        return true;
    }

    protected override bool IsWinner() => false;

    protected override string GetTitleSpriteKey() => "game_over";

    protected override string GetSound() => "LOSE";

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add<long>(player, nameof(player.onBalanceUpdate), _ => ShowPackage());
        ShowPackage();
    }

    protected override void UpdateModel() => player.Loose();

    protected override void ShowTitle() => _view.imgTitle!.SetSprite(GetTitleSpriteKey());

    /// <summary>Offers coins to a player who can't pay for another game, until they can.</summary>
    private void ShowPackage()
    {
        _personalBanner.Active = !CanEnterAgain;
        if (_personalBanner is not { Active: true, Children.Count: 0 })
            return;
        // As in the lobby, the package of a message goes before one of the store.
        if (
            Bg.C.ims.coinOffer is { } zone
            && IMSModelParser.ParseCashierItem(zone, 0) is var offer
            && player.totalBalance + offer.GoodsList.GetGoodsCoinsValue() >= game.gameBet
        )
            SummaryPersonalBanner.Create(offer, _personalBanner, zone);
        else if (StoreController.FindPackageFor(game.gameBet) is { } package)
            SummaryPersonalBanner.Create(package, _personalBanner);
    }

    protected override void OfferRematch()
    {
        if (HasCoinsForRematch)
            base.OfferRematch();
        else
            SearchInstead();
    }

    protected override void AcceptRematch()
    {
        if (HasCoinsForRematch)
            base.AcceptRematch();
        else
            SearchInstead();
    }

    protected override IEnumerator ShowBar()
    {
        yield return Wait.RealSeconds(1.4);
        ShowChallenge();
        yield return SlideInHeader();
        CountBalance();
        yield return SendXp();
    }
}
