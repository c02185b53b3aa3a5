namespace Kestrune.Client.Features.Bingo;

/// <summary>The popup with the bingo. Its cross puts a chosen booster back first, as the key does.</summary>
public sealed class BingoPopup : BgFeaturePopupBase
{
    public override void OnCloseClick()
    {
        if (closeButton?.button.Interactable == true)
            OnBackButtonClick();
    }
}
