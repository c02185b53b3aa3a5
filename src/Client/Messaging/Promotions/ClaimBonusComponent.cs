namespace Kestrune.Client.Messaging;

/// <summary>A gift: when it is claimed, it flies to its place, and the popup closes.</summary>
public sealed class ClaimBonusComponent : Component, IPromotionComponent
{
    private BundlePromotionPopup _popup = null!;

    public void Show(BundlePromotionPopup popup) => _popup = popup;

    public bool TryCollect(QuillmarGoodsList goods)
    {
        if (_popup.offers.Count == 0)
            return false;
        _popup.Collect(_popup.offers[0], goods);
        return true;
    }
}
