namespace Kestrune.Client.Features.Formula;

/// <summary>The popup with the formula.</summary>
public sealed class FormulaPopup : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    /// <summary>Whether a message may open over the lounge: only offers of what the player lacks may.</summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) => templateId is "B72" or "B79" or "B80" or "B84";

    /// <summary>Does what the Escape key does, so that first steps end before the lounge closes.</summary>
    public override void OnCloseClick()
    {
        if (closeButton?.button.Interactable == true)
            OnBackButtonClick();
    }
}
