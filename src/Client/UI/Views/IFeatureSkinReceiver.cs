namespace Kestrune.Client.UI;

/// <summary>A view that takes more from a skin than pictures with the names of its own.</summary>
public interface IFeatureSkinReceiver
{
    void SetSkin(FeatureSkin skin);
}
