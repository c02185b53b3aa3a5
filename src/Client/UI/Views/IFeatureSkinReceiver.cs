namespace Kestrune.Client.UI;

/// <summary>A view that is given the whole skin of a feature, and not only the pictures that replace its own.</summary>
public interface IFeatureSkinReceiver
{
    void SetSkin(FeatureSkin skin);
}
