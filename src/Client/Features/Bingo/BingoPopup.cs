namespace Kestrune.Client.Features.Bingo;

/// <summary>The popup with the bingo. Its cross puts a chosen booster back first, as the key does.</summary>
public sealed class BingoPopup : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    /// <summary>Offers of balls and boosters lie on the bingo.</summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) => true;

    public override void OnCloseClick()
    {
        if (closeButton?.button.Interactable == true)
            OnBackButtonClick();
    }
}
