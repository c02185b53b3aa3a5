namespace Kestrune.Client.Messaging;

/// <summary>
/// What a promotion does beyond selling its offers. The message's template says which one it is, unless the view has one of its
/// own.
/// </summary>
public interface IPromotionComponent
{
    /// <summary>The view is filled.</summary>
    void Init(BundlePromotionView parent);

    /// <summary>The message has changed, or another one of its kind goes on in the same view.</summary>
    void UpdateIZone(IMSInteractionZone zone);

    /// <summary>Something was bought here.</summary>
    /// <returns>Whether it shows and counts the goods; if not, somebody else does.</returns>
    bool OnPurchaseComplete(QuillmarGoodsList goods);

    /// <summary>Something was given here.</summary>
    /// <inheritdoc cref="OnPurchaseComplete"/>
    bool OnBonusComplete(QuillmarGoodsList goods);

    /// <summary>The player has thought better of it.</summary>
    void OnPurchaseCancelled();
}
