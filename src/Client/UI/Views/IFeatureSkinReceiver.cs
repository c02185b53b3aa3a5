namespace Kestrune.Client.UI;

/// <summary>
/// A view for a message of the message service. It gets the message's whole skin, not only the pictures that replace
/// its own.
/// </summary>
public interface IFeatureSkinReceiver
{
    void SetSkin(FeatureSkin skin);
}
