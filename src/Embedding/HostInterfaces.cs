using System.Text.Json.Nodes;

namespace Kestrune.Embedding;

/// <summary>The popup that a host shows around a feature's content.</summary>
public interface IQuillmarPopupRef
{
    /// <summary>The feature's view inside the popup.</summary>
    Node? Content { get; }

    Node ViewObject { get; }

    void Close();

    void SetTitle(string titleText);

    void SetCloseButtonState(bool state);

    void AddContent(Node content);
}

/// <summary>When the host shows a new popup, and what happens to the popups that are there already.</summary>
public enum QuillmarPopupAddMode
{
    AddToQueueStart = 0,
    AddToQueueEnd = 1,
    ShowImmediatelyAndRemoveOther = 2,
    ShowImmediatelyAndKeepOther = 3,
    ShowImmediatelyAndCloseAllOthers = 4,
    ShowImmediatelyOverCurrent = 5,
}

/// <summary>Shows a feature's popups among those of the host.</summary>
public interface IPopupGameAdapter
{
    IPromise<IQuillmarPopupRef?> ShowPopup(Node content, QuillmarPopupAddMode addMode);

    IPromise<IQuillmarPopupRef?> ShowOverlay(Node content, QuillmarPopupAddMode addMode);

    /// <param name="onPopupCreated">Called with the action to which the feature passes the progress of the loading.</param>
    void ShowLoading(Action<Action<float>>? onPopupCreated);

    void CloseLoading();

    void ShowMessagePopup(string message);
}

/// <summary>Gives access to the host's messages and offers to the player.</summary>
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

/// <summary>Plays the host's adverts that reward the player for watching.</summary>
public interface IAdsGameAdapter
{
    bool IsRewardedVideoAdAvailable(string bannerLocation);

    void PlayRewardedVideoAd(string bannerLocation, Action? onWatchSuccess, Action? onWatchFailure);
}

/// <summary>Gives a feature the views that the host has for it.</summary>
public interface IContentContainerGameAdapter
{
    IPromise<T?> GetContentContainer<T>()
        where T : QuillmarContentContainerBase;
}
