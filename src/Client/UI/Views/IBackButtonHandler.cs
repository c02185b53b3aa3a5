namespace Kestrune.Client.UI;

/// <summary>A view that reacts to the back key.</summary>
public interface IBackButtonHandler
{
    void OnBackButtonClick();
}
