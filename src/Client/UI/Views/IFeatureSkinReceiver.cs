namespace Kestrune.Client.UI;

/// <summary>
/// A view of a message from the message service that is given the whole skin of the message, and not only the pictures that
/// replace its own.
/// </summary>
public interface IFeatureSkinReceiver
{
    void SetSkin(FeatureSkin skin);
}
