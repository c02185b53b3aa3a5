using System.Text.Json.Nodes;

namespace Kestrune.Client.Features.RestEdition;

/// <summary>What a host shows around a feature's content.</summary>
public interface IQuillmarPopupRef
{
    /// <summary>The feature's view in it.</summary>
    Node? Content { get; }

    Node ViewObject { get; }

    void Close();

    void SetTitle(string titleText);

    void SetCloseButtonState(bool state);

    void AddContent(Node content);
}

/// <summary>When a popup comes, and what becomes of the others.</summary>
public enum QuillmarPopupAddMode
{
    AddToQueueStart = 0,
    AddToQueueEnd = 1,
    ShowImmediatelyAndRemoveOther = 2,
    ShowImmediatelyAndKeepOther = 3,
    ShowImmediatelyAndCloseAllOthers = 4,
    ShowImmediatelyOverCurrent = 5,
}

public interface IPopupGameAdapter
{
    IPromise<IQuillmarPopupRef?> ShowPopup(Node content, QuillmarPopupAddMode addMode);

    IPromise<IQuillmarPopupRef?> ShowOverlay(Node content, QuillmarPopupAddMode addMode);

    /// <param name="onPopupCreated">Gets what shall hear how far the loading is.</param>
    void ShowLoading(Action<Action<float>>? onPopupCreated);

    void CloseLoading();

    void ShowMessagePopup(string message);
}

/// <summary>The host's messages and offers.</summary>
public interface IIMSGameAdapter
{
    IMSInteractionZone? GetIZone(string iZoneKey);

    List<IMSInteractionZone>? GetBannersByLocation(string location);

    IMSInteractionZone? GetBannerByLocationAndIndex(string location, int index);

    void BuyPackage(IMSInteractionZone iZone, int actionParamIndex, Action<QuillmarGoodsList>? onPurchaseSuccessful);

    void ClaimBonus(IMSInteractionZone iZone, int actionParamIndex, Action<QuillmarGoodsList>? onClaimSuccessful);

    void TriggerIMSEvent(string eventID, bool deleteAfterTriggering);

    void ExecuteActionByLocation(string iZoneLocation);

    void AddIMSEvent(JsonObject imsJsonObject);

    bool HasEvent(string eventID);
}

public interface IAdsGameAdapter
{
    bool IsRewardedVideoAdAvailable(string bannerLocation);

    void PlayRewardedVideoAd(string bannerLocation, Action? onWatchSuccess, Action? onWatchFailure);
}

/// <summary>The views that a host has made for a feature.</summary>
public abstract class QuillmarContentContainerBase;

/// <summary>The views that all features of a host share.</summary>
/// <param name="goodView">Shows a good.</param>
/// <param name="avatarView">Shows the player's face.</param>
/// <param name="popupWrapper">Is laid around the content of popups.</param>
/// <param name="overlayWrapper">The same for what lies over the whole screen.</param>
public class SharedContentContainer(
    Template goodView,
    Template avatarView,
    Template popupWrapper,
    Template overlayWrapper
) : QuillmarContentContainerBase
{
    public Template GoodView => goodView;

    public Template AvatarView => avatarView;

    /// <summary>A new one, which rests until it is shown.</summary>
    /// <exception cref="InvalidCastException">The view is none.</exception>
    public IQuillmarPopupRef PopupWrapper => Wrap(popupWrapper);

    /// <inheritdoc cref="PopupWrapper"/>
    public IQuillmarPopupRef OverlayWrapper => Wrap(overlayWrapper);

    private static IQuillmarPopupRef Wrap(Template template)
    {
        var view = template.Create(Scene.Current.Root);
        view.Active = false;
        if (view.Find<IQuillmarPopupRef>(includeInactive: true) is { } wrapper)
            return wrapper;
        view.Destroy();
        throw new InvalidCastException(
            $"The view '{template.Name}' wraps popups, so it needs a component that is an {nameof(IQuillmarPopupRef)}."
        );
    }
}

public interface IContentContainerGameAdapter
{
    IPromise<T?> GetContentContainer<T>()
        where T : QuillmarContentContainerBase;
}
