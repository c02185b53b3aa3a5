namespace Kestrune.Client.Features.Album;

/// <summary>
/// The album of stickers: packs are won in games and opened here, full sets bring prizes, doubles become stars for a gift box,
/// and jokers replace missing cards. The lounge's views ask this controller, which stores the server's answers before they are
/// shown.
/// </summary>
public abstract partial class BaseAlbumController : FeatureControllerBase
{
    public const int INVALID_RESULT = -1;

    private readonly FeatureTimer _openGiftCooldownTimer = new();
    private readonly FeatureTimer _nearestEndingJokerTimer = new();
    private readonly FeatureTimer _stickerPlanTimer = new();

    /// <summary>The album's own paths, and those from which its looks are loaded.</summary>
    private (AlbumAssetPaths Own, AssetsPaths Worn)? _paths;

    protected BaseAlbumController()
        : base("album")
    {
        var socket = new AlbumSocketComms(this);
        (comms, commsStickers) = (socket, socket);
        foreach (var (rarity, timer) in _jokerTimers)
            timer.onPlanTimerEnd.Add(() => OnJokerTimerEnd(rarity));
        _nearestEndingJokerTimer.onPlanTimerEnd.Add(OnNearestEndingJokerTimerEnd);
    }

    public IAlbumCommunications comms { get; }

    public IAlbumStickersCommunications commsStickers { get; }

    public AlbumFeatureModel featureModel { get; private set; } = new();

    public Signal onProgressAlbumChanged { get; } = new();

    public Signal onActiveAlbumProgressChanged { get; } = new();

    public Signal<int> onOpenGiftCooldownTimerUpdate => _openGiftCooldownTimer.onPlanTimerUpdate;

    public Signal onOpenGiftCooldownTimerEnd => _openGiftCooldownTimer.onPlanTimerEnd;

    public int openGiftCooldownRemainingSeconds => _openGiftCooldownTimer.remainingSeconds;

    public Signal<int> onNearestEndingJokerTimerUpdate => _nearestEndingJokerTimer.onPlanTimerUpdate;

    public int nearestEndingJokerRemainingSeconds => _nearestEndingJokerTimer.remainingSeconds;

    public Signal<int> onStickerPlanTimerUpdate => _stickerPlanTimer.onPlanTimerUpdate;

    public Signal onStickerPlanTimerEnd => _stickerPlanTimer.onPlanTimerEnd;

    public int stickerPlanRemainingSeconds => _stickerPlanTimer.remainingSeconds;

    /// <summary>
    /// Whether there is an album to open: the present one, one that has just ended, or any that the player has asked for.
    /// </summary>
    public override bool isPlanActive => _wanted != null || GetCurrentAlbumPreviewModel(includePostView: true) != null;

    /// <summary>Whether no album runs, though the last one can still be looked at.</summary>
    protected override bool isNextPlanDue => GetCurrentAlbumPreviewModel() == null;

    /// <summary>False, since the album has a place of its own in the lobby, and tables show their packs themselves.</summary>
    public override bool isOnShow => false;

    public override string ambientSound => AlbumLounge.SOUND_AMBIENT;

    protected override double openPopupCooldown => 60;

    protected override int FeatureMinLevel => Bg.M.lobby.albumMinLevel;

    protected override AssetsPaths? assetPaths
    {
        get
        {
            var own =
                viewedAlbum?.albumAssetPaths ?? GetCurrentAlbumPreviewModel(includePostView: true)?.albumAssetPaths;
            // A tester may have changed the paths, which have to last while the server sends the album's own again.
            if (_paths?.Own != own)
                _paths =
                    own == null
                        ? null
                        : (own, new() { loungePath = own.loungePath, buttonImagePath = own.buttonImagePath });
            return _paths?.Worn;
        }
    }

    public virtual void OnTableConfigMessageReceived(
        (AlbumTablePlanConfigModel Tables, List<BoosterTimerModel> Boosters) config
    )
    {
        featureModel.tableModel = config.Tables;
        onTableConfigsChanged.Raise();
    }

    /// <summary>Shows the player a pack or a joker that a game has brought.</summary>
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
        // The next login tells what has become of the joker.
        if (code == AlbumSocketComms.UseJoker)
            CloseJokerAfterEndedDuringUsage();
        if (GetSecondryViewState() == eSecondryViewState.collect)
            ShowErrorMessage(code, error);
    }

    public void ShowErrorDialogue(string code, string error)
    {
        // A prize covers the close button, so the message has to lead out. The prize waits in the album.
        if (GetSecondryViewState() == eSecondryViewState.collect)
            ShowErrorMessage(code, error);
        else
            GetSubView<IAlbumMessageView>()
                ?.ShowMessage("an erorr occured. Please try again later", "album error text");
        QuillmarLogger.Error($"Server error code:{code},reason:{error}");
    }

    protected override void SendGetPlanCommand() => comms.SendGetAlbumListCommand();

    public override void SendGetTableConfigCommand() => comms.SendGetTableConfigCommand();

    /// <summary>Asks for the album that is to be opened.</summary>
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

    /// <summary>Forgets the albums, and the player's packs and jokers.</summary>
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

    protected override void ForgetPlan() => ResetData();

    protected static void LogError(string message) => QuillmarLogger.Error($"{nameof(BgAlbumController)} {message}");
}
