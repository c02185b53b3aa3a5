namespace Kestrune.Client.Messaging;

/// <summary>
/// What a promotion does beyond selling its offers. The message's template and its view decide which component it gets.
/// </summary>
public interface IPromotionComponent
{
    /// <summary>Gives the component the view that it belongs to. Called once, when the view is filled.</summary>
    void Init(BundlePromotionView parent);

    /// <summary>Shows a new state of the message, or another message of its kind in the same view.</summary>
    void UpdateIZone(IMSInteractionZone zone);

    /// <summary>Called when something was bought in the promotion.</summary>
    /// <returns>Whether the component shows and counts the goods; if not, they are shown elsewhere.</returns>
    bool OnPurchaseComplete(QuillmarGoodsList goods);

    /// <summary>Called when the player has claimed a gift in the promotion.</summary>
    /// <inheritdoc cref="OnPurchaseComplete"/>
    bool OnBonusComplete(QuillmarGoodsList goods);

    /// <summary>Called when the promotion needn't wait for a purchase any more, mostly since the player has given it up.</summary>
    void OnPurchaseCancelled();
}
