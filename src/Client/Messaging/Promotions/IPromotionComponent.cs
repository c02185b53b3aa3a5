namespace Kestrune.Client.Messaging;

/// <summary>What a promotion does beyond selling its offers; it stands on the view of the promotion.</summary>
public interface IPromotionComponent
{
    /// <summary>The offer of a card.</summary>
    int OfferAt(BundlePromotionPopup popup, int card) => card;

    /// <summary>The cards are filled, at first and whenever the message has changed.</summary>
    void Show(BundlePromotionPopup popup) { }

    /// <summary>Something was bought or claimed here.</summary>
    /// <returns>Whether it shows and counts the goods; if not, somebody else does.</returns>
    bool TryCollect(QuillmarGoodsList goods);

    /// <summary>The player has thought better of it.</summary>
    void OnPurchaseCancelled() { }
}
