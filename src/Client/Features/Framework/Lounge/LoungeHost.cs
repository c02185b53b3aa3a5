namespace Kestrune.Client.Features.Framework;

/// <summary>
/// What the program around a feature does for its lounge. This class does it for the game; other programs derive a host of their
/// own.
/// </summary>
public class LoungeHost(FeatureControllerBase feature)
{
    protected FeatureControllerBase Feature { get; } = feature;

    /// <summary>Creates the services that the feature uses of the program.</summary>
    public virtual IBaseFeature CreateServices() => new FeatureServices(Feature);

    /// <summary>
    /// Loads the views of the lounge, if they have to be fetched. The time limit for loading the skin begins only afterwards.
    /// </summary>
    public virtual IPromise LoadViews() => Promise.Resolved();

    public virtual IPromise<FeatureSkin> LoadAssets(string address) => Bg.C.assetBundles.GetAllAssets(address);

    public virtual BgFeaturePopupBase CreateLounge() => Feature.loungeTemplate.Instantiate<BgFeaturePopupBase>();

    /// <param name="lounge">The popup with the lounge.</param>
    /// <param name="show">Whether to show the lounge now; otherwise it waits for its turn.</param>
    /// <param name="fifo">Whether the lounge comes after the popups that wait already, instead of before them.</param>
    public virtual void Present(BgFeaturePopupBase lounge, bool show, bool fifo)
    {
        if (show)
            Bg.C.popups.ShowPopup(lounge, removeCurrent: true, fifo);
        else
            Bg.C.popups.AddPopUp(lounge, fifo);
    }

    public virtual void Dismiss(BgFeaturePopupBase lounge) => Bg.C.popups.ClosePopUp(lounge);

    /// <summary>Shows or hides the loading screen for the lounge.</summary>
    public virtual void SetLoading(bool isLoading)
    {
        if (isLoading)
            PreloaderBase.instance.Show([Feature.loungeAddress]);
        else
            PreloaderBase.instance.GiveWay();
    }

    /// <summary>The name of the player, as the lounge shows it.</summary>
    public virtual string GetUserName() => Bg.M.player.nickname ?? "";

    /// <summary>Shows the player's picture in a view of the lounge.</summary>
    public virtual void SetUserAvatar(AvatarView face) => face.SetModel(Bg.M.player);

    /// <summary>Tells the player that the lounge couldn't be opened.</summary>
    public virtual void SayThatItFailed() =>
        Bg.C.popups.ShowPopup(MessagePopup.Create(Bg.M.text.GetText("feature error text")), true, false);
}
