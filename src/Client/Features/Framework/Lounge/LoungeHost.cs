namespace Kestrune.Client.Features.Framework;

/// <summary>
/// What the program around a feature does for its lounge. This is how the game does it; other programs derive a host of their own.
/// </summary>
public class LoungeHost(FeatureControllerBase feature)
{
    protected FeatureControllerBase Feature { get; } = feature;

    /// <summary>What the feature asks of the rest of the program.</summary>
    public virtual IBaseFeature CreateServices() => new FeatureServices(Feature);

    /// <summary>What the lounge is made of, beside its looks, if that has to be fetched. It has its own time for it.</summary>
    public virtual IPromise LoadViews() => Promise.Resolved();

    public virtual IPromise<FeatureSkin> LoadAssets(string address) => Bg.C.assetBundles.GetAllAssets(address);

    public virtual BgFeaturePopupBase CreateLounge() => Feature.loungeTemplate.Instantiate<BgFeaturePopupBase>();

    /// <param name="lounge">The popup with it.</param>
    /// <param name="show">Now; else when its turn comes.</param>
    /// <param name="fifo">Behind those that wait already.</param>
    public virtual void Present(BgFeaturePopupBase lounge, bool show, bool fifo)
    {
        if (show)
            Bg.C.popups.ShowPopup(lounge, removeCurrent: true, fifo);
        else
            Bg.C.popups.AddPopUp(lounge, fifo);
    }

    public virtual void Dismiss(BgFeaturePopupBase lounge) => Bg.C.popups.ClosePopUp(lounge);

    /// <summary>The player waits for the lounge, or not any more.</summary>
    public virtual void SetLoading(bool isLoading)
    {
        if (isLoading)
            PreloaderBase.instance.Show([Feature.loungeAddress]);
        else
            PreloaderBase.instance.Hide();
    }

    /// <summary>The player has asked for a lounge that doesn't open.</summary>
    public virtual void SayThatItFailed() =>
        Bg.C.popups.ShowPopup(MessagePopup.Create(Bg.M.text.GetText("feature error text")), true, false);
}
