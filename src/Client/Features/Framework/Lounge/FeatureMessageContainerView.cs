namespace Kestrune.Client.Features.Framework;

/// <summary>Tells the player something in the middle of a lounge.</summary>
public interface IErrorDialog
{
    void ShowDialog(string headerText, string bodyText, Action? onClick);
}

/// <inheritdoc/>
public sealed class FeatureMessageContainerView : Component, IErrorDialog
{
    [FromView]
    private readonly Label _headerText = null!;

    [FromView]
    private readonly Label _messageText = null!;

    [FromView]
    private readonly Button _closeBtn = null!;

    public void ShowDialog(string headerText, string bodyText, Action? onClick)
    {
        // First steps may have lifted something out of the dark.
        Node.SortingOrder = FeatureUtils.MAX_LAYER_MINUS_ONE + 1;
        Node.Active = true;
        (_headerText.Text, _messageText.Text) = (headerText, bodyText);
        _closeBtn.OnClick.RemoveAll();
        if (onClick != null)
            _closeBtn.OnClick.Add(onClick);
        _closeBtn.OnClick.Add(Deactivate);
    }

    public void Deactivate() => Node.Active = false;
}
