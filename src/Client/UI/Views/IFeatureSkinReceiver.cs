namespace Kestrune.Client.UI;

/// <summary>A view that uses more of a skin than the pictures that replace its own.</summary>
public interface IFeatureSkinReceiver
{
    void SetSkin(FeatureSkin skin);
}
