namespace Kestrune.Client.Features.Formula;

/// <summary>The popup with the formula.</summary>
public sealed class FormulaPopup : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    /// <summary>Opens offers of guesses over the lounge.</summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) => templateId is "B72" or "B79" or "B80" or "B84";

    /// <summary>Ends first steps before it closes the lounge.</summary>
    public override void OnCloseClick()
    {
        if (closeButton?.button.Interactable == true)
            OnBackButtonClick();
    }
}
