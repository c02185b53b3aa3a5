namespace Kestrune.Client.Features.Framework;

/// <summary>Shows the player a message in the middle of a lounge.</summary>
public interface IErrorDialog
{
    void ShowDialog(string headerText, string bodyText, Action? onClick);
}

/// <summary>A message that lies above everything else in a lounge.</summary>
public sealed class FeatureMessageContainerView : MessageContainerView, IErrorDialog
{
    public override void ShowDialog(string headerText, string bodyText, Action? onClick)
    {
        // The message has to lie above what an introduction has lifted out of the dark.
        Node.SortingOrder = FeatureUtils.MAX_LAYER_MINUS_ONE + 1;
        base.ShowDialog(headerText, bodyText, onClick);
    }
}
