/*
 * Gives every task of a host a default, so that a concrete host overrides only what it supports
 * and can serve as all the adapters in HostAdapters. On creation, the first adapter registers
 * itself with the scene, where Instance finds it, and a later one removes its own node. Most
 * defaults go through Missing, which logs the name of the method that lacks an override and
 * returns an empty value. Where a caller waits for a callback or a promise, several defaults still
 * complete it, so that the feature can go on.
 */
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;

namespace Kestrune.Embedding;

/// <summary>
/// The base of a host, the program in which features run outside the game. Each host overrides the methods that it supports.
/// Most of the others only log an error.
/// </summary>
public abstract class GameAdapter
    : Component,
        IGeneralGameAdapter,
        ICommsGameAdapter,
        IGoodsGameAdapter,
        ISoundsGameAdapter,
        IPopupGameAdapter,
        IIMSGameAdapter,
        IAdsGameAdapter,
        IContentContainerGameAdapter
{
    /// <summary>
    /// Missing fills {0} with the name of the method that was called.
    /// </summary>
    public const string NOT_IMPLEMENTED_ERROR =
        "Quillmar Adapter error - the method {0} needs to be overriden in the GameAdapter implementation.";

    /// <summary>The current scene's host: the first adapter that was created in it, until that is destroyed.</summary>
    public static GameAdapter? Instance => Scene.CurrentOrNull?.Single<IGeneralGameAdapter>() as GameAdapter;

    /// <summary>
    /// The order matters: GetContentContainer returns the first entry that fits the requested type.
    /// </summary>
    public List<QuillmarContentContainerBase> contentContainers { get; } = [];

    /// <summary>
    /// QuillmarMonopolyController reads the token in its constructor, so a host needs to have it
    /// before the board is initialized.
    /// </summary>
    public virtual string? GetLoginToken() => Missing<string>();

    public virtual string? GetCdnBasePath() => Missing<string>();

    public virtual void Relogin() => Missing();

    public virtual void InitializePlayerAvatar(Node playerAvatarObject) => Missing();

    /// <summary>
    /// The argument takes the place of the caller's name, so the log names the type and not
    /// GetUserData.
    /// </summary>
    public virtual QuillmarFeatureUserData GetUserData() =>
        Missing<QuillmarFeatureUserData>(nameof(QuillmarFeatureUserData));

    public virtual void HideLobby() => Missing();

    public virtual void ShowLobby() => Missing();

    public virtual void ReportEvent(
        string eventName,
        IReadOnlyDictionary<string, object?> eventData,
        int? eventId = null
    ) => Missing();

    /// <summary>
    /// Logs nothing. MonopolyRestComms sends the same -1 when there is no host at all.
    /// </summary>
    public virtual int GetAppStoreID() => -1;

    /// <summary>
    /// Wraps the delegate in a command and passes it to the other overload, so a host that
    /// overrides only that one supports both.
    /// </summary>
    public virtual void RegisterCommand(string code, ExecuteDelegate executeDelegate, QueueTypes queueType) =>
        RegisterCommand(code, new QuillmarSocketsCommand(executeDelegate, queueType, code));

    public virtual void RegisterCommand(string code, Command command) => Missing();

    public virtual void SendMessage(MMessage message) => Missing();

    public virtual void LockCommandQueue(QueueTypes queueType) => Missing();

    public virtual void UnlockCommandQueue(QueueTypes queueType) => Missing();

    public virtual void OnCommsError(string command) => Missing();

    public virtual void PopulateGoods(QuillmarGoodsList goods, Action<List<Node>?>? callback, string location)
    {
        // The callback still runs, with null for the nodes, so that a caller waiting for the goods
        // isn't left hanging.
        Missing();
        callback?.Invoke(null);
    }

    public virtual void PopulateGoods(
        QuillmarGoodsList goods,
        Node container,
        Action<List<Node>?>? callback,
        string location
    )
    {
        Missing();
        callback?.Invoke(null);
    }

    public virtual void OnGoodsClaimed(QuillmarGoodsList goods, Node? parent, Action? callback, bool playAnimation)
    {
        // Reports completion although nothing was shown, so that whatever follows the claim still
        // happens.
        Missing();
        callback?.Invoke();
    }

    public virtual void PlayAudioClip(Sound audioClip, bool loop) => Missing();

    public virtual void PlayAudioClip(string soundName, bool loop) => Missing();

    public virtual void StopAudioClip(Sound audioClip) => Missing();

    public virtual void StopAudioClip(string soundName) => Missing();

    /// <summary>
    /// The promise is already resolved, with null, so a caller that awaits it continues at once and
    /// has to cope with having no popup.
    /// </summary>
    public virtual IPromise<IQuillmarPopupRef?> ShowPopup(Node content, QuillmarPopupAddMode addMode) =>
        Promise.Resolved(Missing<IQuillmarPopupRef>());

    public virtual IPromise<IQuillmarPopupRef?> ShowOverlay(Node content, QuillmarPopupAddMode addMode) =>
        Promise.Resolved(Missing<IQuillmarPopupRef>());

    /// <summary>
    /// The default doesn't call onPopupCreated, so the feature receives no action for its progress.
    /// </summary>
    public virtual void ShowLoading(Action<Action<float>>? onPopupCreated) => Missing();

    public virtual void CloseLoading() => Missing();

    public virtual void ShowMessagePopup(string message) => Missing();

    public virtual IMSInteractionZone? GetIZone(string iZoneKey) => Missing<IMSInteractionZone>();

    public virtual List<IMSInteractionZone>? GetBannersByLocation(string location) =>
        Missing<List<IMSInteractionZone>>();

    public virtual IMSInteractionZone? GetBannerByLocationAndIndex(string location, int index) =>
        Missing<IMSInteractionZone>();

    /// <summary>Buys a package that isn't part of a message to the player.</summary>
    public virtual void BuyPackage(string packageId, Action<QuillmarGoodsList>? onPurchaseSuccessful) => Missing();

    public virtual void BuyPackage(
        IMSInteractionZone iZone,
        int actionParamIndex,
        Action<QuillmarGoodsList>? onPurchaseSuccessful
    ) => Missing();

    public virtual void ClaimBonus(
        IMSInteractionZone iZone,
        int actionParamIndex,
        Action<QuillmarGoodsList>? onClaimSuccessful
    ) => Missing();

    public virtual void TriggerIMSEvent(string eventID, bool deleteAfterTriggering) => Missing();

    public virtual void ExecuteActionByLocation(string iZoneLocation) => Missing();

    public virtual void AddIMSEvent(JsonObject imsJsonObject) => Missing();

    public virtual bool HasEvent(string eventID) => Missing<bool>();

    /// <summary>
    /// False by default, which makes the dice board report that no prison advert is available.
    /// </summary>
    public virtual bool IsRewardedVideoAdAvailable(string bannerLocation) => Missing<bool>();

    public virtual void PlayRewardedVideoAd(string bannerLocation, Action? onWatchSuccess, Action? onWatchFailure)
    {
        // Counts as a failed viewing: onWatchSuccess isn't called, so no reward follows from an
        // advert that was never shown.
        Missing();
        onWatchFailure?.Invoke();
    }

    /// <summary>
    /// Derived types fit too. A request for MonopolyContentContainer finds the dice board's views,
    /// while one for LoungeContentContainer would return whichever feature's container was added
    /// first. Without a match the result is null, and nothing is logged.
    /// </summary>
    public virtual IPromise<T?> GetContentContainer<T>()
        where T : QuillmarContentContainerBase => Promise.Resolved(contentContainers.OfType<T>().FirstOrDefault());

    protected override void OnCreate()
    {
        // True when there is no adapter yet or the registered one is destroyed, so a new host can
        // take over. Otherwise the existing one stays, and this adapter's whole node is destroyed.
        if (Instance is not { IsDestroyed: false })
            Scene.SetSingle<IGeneralGameAdapter>(this);
        else
            Node.Destroy();
    }

    /// <summary>
    /// The compiler fills in the calling method's name, so the defaults call this without an
    /// argument.
    /// </summary>
    private static void Missing([CallerMemberName] string method = "") =>
        QuillmarLogger.ErrorFormat(NOT_IMPLEMENTED_ERROR, method);

    private static T? Missing<T>([CallerMemberName] string method = "")
    {
        // The name is passed on explicitly; without it, the log would name this helper instead of
        // the host's method. The result is null for classes and false for bool.
        Missing(method);
        return default;
    }
}
