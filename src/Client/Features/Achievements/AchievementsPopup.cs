namespace Kestrune.Client.Features.Achievements;

/// <summary>The popup with the achievements. The Escape key does nothing while its close button is locked.</summary>
public sealed class AchievementsPopup : BgFeaturePopupBase, IVideoAdRedeemer
{
    public override void OnBackButtonClick()
    {
        if (closeButton?.button.Interactable != false)
            base.OnBackButtonClick();
    }

    /// <summary>Adds the goods for a watched video at once, instead of showing them in another popup.</summary>
    public bool TryRedeemAd(QuillmarGoodsList goods)
    {
        Achievements.controller.baseFeature.UpdateGoods(goods);
        return true;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Achievements.controller.onExitFeatureLockedStateChange, SetCloseButtonInteractable);
    }

    private void SetCloseButtonInteractable(bool isUsable) => closeButton?.button.Interactable = isUsable;
}
