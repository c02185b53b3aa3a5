namespace Kestrune.Client.Features.Album;

/// <summary>
/// The album of stickers: packs are won in games and opened here, sets fill and pay, doubles become stars for a gift box, and
/// jokers stand for missing cards. What the lounge shows it asks here, and what the server answers is stored before it is shown.
/// </summary>
public abstract partial class BaseAlbumController : FeatureControllerBase
{
    public const int INVALID_RESULT = -1;

    private readonly FeatureTimer _openGiftCooldownTimer = new();
    private readonly FeatureTimer _nearestEndingJokerTimer = new();
    private readonly FeatureTimer _stickerPlanTimer = new();

    protected BaseAlbumController()
        : base("album")
    {
        comms = new AlbumSocketComms(this);
        foreach (var (rarity, timer) in _jokerTimers)
            timer.onPlanTimerEnd.Add(() => OnJokerTimerEnd(rarity));
        _nearestEndingJokerTimer.onPlanTimerEnd.Add(OnNearestEndingJokerTimerEnd);
    }

    public AlbumSocketComms comms { get; }

    public AlbumFeatureModel featureModel { get; private set; } = new();

    public Signal onProgressAlbumChanged { get; } = new();

    public Signal onActiveAlbumProgressChanged { get; } = new();

    /// <summary>The plan has ended while the lounge is open.</summary>
    public Signal onTimerEndTimeToCloseFeature => onTimeUp;

    public Signal<int> onOpenGiftCooldownTimerUpdate => _openGiftCooldownTimer.onPlanTimerUpdate;

    public Signal onOpenGiftCooldownTimerEnd => _openGiftCooldownTimer.onPlanTimerEnd;

    public int openGiftCooldownRemainingSeconds => _openGiftCooldownTimer.remainingSeconds;

    public Signal<int> onNearestEndingJokerTimerUpdate => _nearestEndingJokerTimer.onPlanTimerUpdate;

    public int nearestEndingJokerRemainingSeconds => _nearestEndingJokerTimer.remainingSeconds;

    public Signal<int> onStickerPlanTimerUpdate => _stickerPlanTimer.onPlanTimerUpdate;

    public Signal onStickerPlanTimerEnd => _stickerPlanTimer.onPlanTimerEnd;

    public int stickerPlanRemainingSeconds => _stickerPlanTimer.remainingSeconds;

    /// <summary>Past albums can be looked at without one that runs.</summary>
    public override bool isPlanActive => _wanted != null || GetCurrentAlbumPreviewModel(includePostView: true) != null;

    /// <summary>The shelf of the lobby has a place for it, and the tables show their packs themselves.</summary>
    public override bool isOnShow => false;

    public override string ambientSound => AlbumLounge.SOUND_AMBIENT;

    protected override double openPopupCooldown => 60;

    protected override int FeatureMinLevel => Bg.M.lobby.albumMinLevel;

    protected override AssetsPaths? assetPaths =>
        (viewedAlbum?.albumAssetPaths ?? GetCurrentAlbumPreviewModel(includePostView: true)?.albumAssetPaths)
            is { } paths
            ? new() { loungePath = paths.loungePath, buttonImagePath = paths.buttonImagePath }
            : null;

    public virtual void OnTableConfigMessageReceived(
        (AlbumTablePlanConfigModel Tables, List<BoosterTimerModel> Boosters) config
    )
    {
        featureModel.tableModel = config.Tables;
        onTableConfigsChanged.Raise();
    }

    /// <summary>A pack was won in a game that still runs.</summary>
    public abstract void OnAwardPackMessageReceived(AlbumAwardPackModel pack);

    public override void OnErrorReceived(string code, string error)
    {
        ReleaseRefused();
        onErrorMessage.Raise((code, error));
        switch (code)
        {
            case AlbumSocketComms.OpenPack:
                comms.SendGetAlbumInventoryDataCommand();
                if (GetSubView<IAlbumFtueView>() is { isActive: true } ftue)
                    ftue.OnErrorReceieved();
                break;
            case AlbumSocketComms.UseJoker:
                comms.SendGetAlbumInventoryDataCommand();
                if (IsJokerGone(error))
                {
                    OnJokerEndedDuringUsage();
                    return;
                }
                CloseJokerAfterEndedDuringUsage();
                break;
            case AlbumSocketComms.Stickers:
                return;
        }
        if (isLoungeOpen)
            ShowErrorDialogue(code, error);
    }

    public override void OnRequestFailed(string code, string error)
    {
        base.OnRequestFailed(code, error);
        // The next login tells what has become of it.
        if (code == AlbumSocketComms.UseJoker)
            CloseJokerAfterEndedDuringUsage();
    }

    public void ShowErrorDialogue(string code, string error)
    {
        GetSubView<IAlbumMessageView>()?.ShowMessage("an erorr occured. Please try again later", "album error text");
        QuillmarLogger.Error($"Server error code:{code},reason:{error}");
    }

    protected override void SendGetPlanCommand() => comms.SendGetAlbumListCommand();

    public override void SendGetTableConfigCommand() => comms.SendGetTableConfigCommand();

    /// <summary>The album that shall be opened.</summary>
    protected override void SendGetProgressCommand()
    {
        _startingView = _wanted?.View ?? eViewState.album;
        if ((_wanted?.Album ?? GetCurrentAlbumPreviewModel(includePostView: true)?.id) is { } id)
            comms.SendGetAlbumDataCommand(id);
    }

    protected override void ResetUserData()
    {
        ResetData();
        base.ResetUserData();
    }

    /// <summary>Nothing of the last album, or of the last player, is left.</summary>
    private void ResetData()
    {
        featureModel = new();
        foreach (var timer in _jokerTimers.Values)
            timer.RemoveTimer();
        _openGiftCooldownTimer.RemoveTimer();
        _nearestEndingJokerTimer.RemoveTimer();
        _stickerPlanTimer.RemoveTimer();
        _currentJoker = null;
        _collectedSets.Clear();
        (executeCompleteAlbumEvent, executeCompleteAlbumSetEvent) = (false, false);
        onProgressAlbumChanged.Raise();
    }

    /// <summary>When nobody sees it any more, the next album takes its place.</summary>
    protected override void OnPlanEnded() =>
        EndTime(() =>
        {
            ResetData();
            AwaitNextPlan();
        });

    protected static void LogError(string message) => QuillmarLogger.Error($"{nameof(BgAlbumController)} {message}");
}
