namespace Kestrune.Client.UI;

/// <summary>
/// A view that needs the whole skin of its message from the message service. In other views, the skin only replaces
/// pictures.
/// </summary>
public interface IFeatureSkinReceiver
{
    void SetSkin(FeatureSkin skin);
}
