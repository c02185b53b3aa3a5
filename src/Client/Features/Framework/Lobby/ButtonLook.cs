namespace Kestrune.Client.Features.Framework;

/// <summary>The looks of a feature's button in the lobby, as the plan has them: a view, or else a picture.</summary>
/// <param name="name">The feature's name, for the log.</param>
/// <param name="bundleContainer">The node that takes the view.</param>
/// <param name="buttonImage">The picture that is shown without a view.</param>
public sealed class ButtonLook(string name, Node bundleContainer, Picture buttonImage)
{
    private string? _shown;

    /// <summary>Whether a view or picture couldn't be loaded, so that the next call tries again.</summary>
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

    /// <summary>
    /// Whether looks that were just loaded should still be shown: the button exists, and has got no newer ones.
    /// </summary>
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
