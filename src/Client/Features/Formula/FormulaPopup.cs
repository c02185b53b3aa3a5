namespace Kestrune.Client.Features.Formula;

/// <summary>The popup with the formula.</summary>
public sealed class FormulaPopup : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    /// <summary>Whether a message of this template opens over the formula, as offers of guesses do.</summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) => templateId is "B72" or "B79" or "B80" or "B84";

    /// <summary>Does the same as the Escape key, so that an explanation ends before the lounge closes.</summary>
    public override void OnCloseClick()
    {
        if (closeButton?.button.Interactable == true)
            OnBackButtonClick();
    }
}
