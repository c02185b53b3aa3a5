namespace Kestrune.Client.Features.Achievements;

/// <summary>The popup with the achievements. Nobody closes it while something that was won flies.</summary>
public sealed class AchievementsPopup : BgFeaturePopupBase, IVideoAdRedeemer
{
    public override void OnBackButtonClick()
    {
        if (closeButton?.button.Interactable != false)
            base.OnBackButtonClick();
    }

    /// <summary>What a video has brought is counted here, and nowhere else.</summary>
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
