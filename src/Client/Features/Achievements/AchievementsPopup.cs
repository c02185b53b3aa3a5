namespace Kestrune.Client.Features.Achievements;

/// <summary>The popup with the achievements. It can't be closed while a prize flies.</summary>
public sealed class AchievementsPopup : BgFeaturePopupBase, IVideoAdRedeemer
{
    public override void OnBackButtonClick()
    {
        if (closeButton?.button.Interactable != false)
            base.OnBackButtonClick();
    }

    /// <summary>Counts what a video has brought, which nothing else does while this popup is open.</summary>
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
