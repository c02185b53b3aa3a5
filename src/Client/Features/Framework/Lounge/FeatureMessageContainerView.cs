namespace Kestrune.Client.Features.Framework;

/// <summary>Tells the player something in the middle of a lounge.</summary>
public interface IErrorDialog
{
    void ShowDialog(string headerText, string bodyText, Action? onClick);
}

/// <inheritdoc/>
public sealed class FeatureMessageContainerView : MessageContainerView, IErrorDialog
{
    public override void ShowDialog(string headerText, string bodyText, Action? onClick)
    {
        // First steps may have lifted something out of the dark.
        Node.SortingOrder = FeatureUtils.MAX_LAYER_MINUS_ONE + 1;
        base.ShowDialog(headerText, bodyText, onClick);
    }
}
