namespace Kestrune.Client.UI;

/// <summary>Something that the key which leads back may be meant for.</summary>
public interface IBackButtonHandler
{
    void OnBackButtonClick();
}
