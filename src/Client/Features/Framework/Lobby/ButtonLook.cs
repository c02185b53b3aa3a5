namespace Kestrune.Client.Features.Framework;

/// <summary>What a plan gave its button in the lobby to show: a view of its own, else a picture.</summary>
/// <param name="name">Of the feature, for the log.</param>
/// <param name="bundleContainer">Where the view goes.</param>
/// <param name="buttonImage">The picture.</param>
public sealed class ButtonLook(string name, Node bundleContainer, Picture buttonImage)
{
    private string? _shown;

    /// <summary>Something couldn't be loaded, and is tried again the next time.</summary>
    private bool _isIncomplete;

    public void Show(string bundlePath, string imagePath)
    {
        var look = bundlePath == "" ? imagePath : bundlePath;
        if (look == _shown && !_isIncomplete)
            return;
        (_shown, _isIncomplete) = (look, false);
        if (bundlePath == "")
            ShowPicture(look, look);
        else
            Bg.C.assetBundles.GetAllAssets(bundlePath)
                .Then(skin => skin.viewTemplates["button"])
                .Done(
                    view => ShowTemplate(look, view),
                    error =>
                    {
                        Bg.ReportError($"failed to load {name} Meta Button bundle {error.Message}");
                        _isIncomplete = true;
                        ShowPicture(look, imagePath);
                    }
                );
    }

    /// <summary>What comes late may have been replaced meanwhile.</summary>
    private bool IsWanted(string look) => !bundleContainer.IsDestroyed && look == _shown;

    private void ShowTemplate(string look, Template template)
    {
        if (!IsWanted(look))
            return;
        bundleContainer.DestroyChildren();
        template.Create(bundleContainer);
        buttonImage.Node.Active = false;
    }

    private void ShowPicture(string look, string path) =>
        Bg
            .C.assetBundles.LoadSprite(path)
            .Done(
                sprite =>
                {
                    if (!IsWanted(look))
                        return;
                    bundleContainer.DestroyChildren();
                    buttonImage.Sprite = sprite;
                    buttonImage.Node.Active = true;
                },
                error =>
                {
                    Bg.ReportError($"failed to load {name} Meta Button Image {error.Message}");
                    _isIncomplete = true;
                }
            );
}
