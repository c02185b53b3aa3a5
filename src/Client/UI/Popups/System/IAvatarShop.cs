namespace Kestrune.Client.UI;

/// <summary>What the message about changed details asks of the shop in which it appears.</summary>
public interface IAvatarShop
{
    UpdateDetailsMessagePopup.Status status { get; }

    /// <summary>The player has answered.</summary>
    void OnMessageClosed(UpdateDetailsMessagePopup.State state);
}
