namespace Kestrune.Client.Features.Slots;

/// <summary>Opens side games, such as slot machines, over the lobby. They are played for the player's own coins.</summary>
public class BgSideGamesController
{
    public const int CUR_SLOT3_MACHINE_ID = 0;

    private readonly int m_minCasinoLevel = 20;

    private int _spinId;

    private static readonly int[] SpinMilestones = [20, 50];

    public BgSideGamesController()
    {
        var root = Bg.initParams.controllersRoot;
        new Node(nameof(ModularClass), root).Add<ModularClass>();
        drovik = new Node(nameof(DrovikMain), root).Add<DrovikMain>();
    }

    /// <summary>
    /// The side games. Their values are indexes in <see cref="DrovikMain.GameAssetNames"/>. Only the slot machines exist.
    /// </summary>
    public enum SideGames
    {
        Slots3,
        Slots5,
        BlackJack,
        Roulette,
    }

    public DrovikMain drovik { get; }

    public int MinCasinoLevel => m_minCasinoLevel;

    public bool isInitialized { get; private set; }

    /// <summary>How many spins there were since the game was opened.</summary>
    public int spinId => _spinId;

    public void Init()
    {
        var events = SlotGameManager.Events;
        events.GameClosed.Add(GameClosed);
        events.TransactionStarted.Add(TransactionStarted);
        events.GameTransactionComplete.Add(GameTransactionComplete);
        events.InsufficientBalance.Add(told => InsufficientBalance(told.Bet));
        events.GameLoaded.Add(GameLoaded);
        events.onPaytableToggle.Add(OnPaytableToggle);
        Bg.V.onBgViewStateChange += LeaveWithLobby;
        drovik.GameAssetNames = [nameof(SideGames.Slots3), nameof(SideGames.Slots5)];
        InitSideGames();
        isInitialized = true;
    }

    /// <summary>
    /// Tells side games their place in the lobby and the addresses of their servers. Called each time a side game opens, since
    /// the lobby may have been created anew.
    /// </summary>
    public void InitSideGames()
    {
        drovik.slot_target = Bg.V.lobby!.sideGameStage;
        drovik.Init(Bg.M.comms.url.imsApi, Bg.M.view.remoteMiniGamesFolderPath);
    }

    public void StartMiniGame(SideGames game)
    {
        if (!isInitialized)
            Init();
        if (IsMiniGameOpen())
            return;
        InitSideGames();
        StopFollowingBalance();
        Bg.M.player.onBalanceUpdate += BalanceChanged;
        Bg.M.player.onBalanceImmediateUpdate += BalanceSet;
        _spinId = 0;
        LoadingPopupCancelled();
        drovik.OnLoadingDone.Add(OnLoadingDone);
        drovik.OnLoadingProgress.Add(OnLoadingProgress);
        ModularClass._Inst.SelectedGameName = "";
        Bg.V.preloader.Show(Preloader.DisplayConfig.Waiting);
        try
        {
            drovik.StartGame((int)game, Bg.initParams.sideGames.slots3Version, CUR_SLOT3_MACHINE_ID);
        }
        catch (Exception error)
        {
            OnLoadingDone(error);
        }
    }

    public bool IsMiniGameOpen() => GetInstance() != null;

    public SlotGameManager? GetInstance() => Bg.V.lobby?.sideGameStage.Find<SlotGameManager>(includeInactive: true);

    /// <summary>Closes the side game at once, even during a spin.</summary>
    public void ForceCloseSlot()
    {
        GameClosed();
        drovik.DeleteSlot();
    }

    public void DeleteCachedSlot(int latestVersion)
    {
        foreach (var game in drovik.GameAssetNames)
            drovik.DeleteAllGames(game, latestVersion);
    }

    /// <summary>
    /// Closes the side game when the player leaves the lobby. Otherwise its reels would still be in the middle of a spin when
    /// the player comes back.
    /// </summary>
    private void LeaveWithLobby(BgView.BgViewChangeEvent change)
    {
        if (change.newState != BgViewState.Lobby && IsMiniGameOpen())
            ForceCloseSlot();
    }

    private void LoadingPopupCancelled()
    {
        drovik.OnLoadingDone.Remove(OnLoadingDone);
        drovik.OnLoadingProgress.Remove(OnLoadingProgress);
        drovik.DeleteSlot();
    }

    private static void OnLoadingProgress(float progress) =>
        Bg.Report($"{Scene.Current.Clock.Frame} side game: {progress:P0} loaded");

    private void OnLoadingDone(Exception? error)
    {
        Bg.V.preloader.Hide();
        ShowBanners(error != null);
        // A game may have begun while the side game was loading.
        if (Bg.V.currentViewState != BgViewState.Lobby)
            ForceCloseSlot();
        else if (error != null)
            Bg.C.popups.ShowPopup(MessagePopup.Create(Bg.M.text.GetText("feature error text")), true, false);
        if (error == null)
            Bg.Report("side game loaded");
        else
            Bg.ReportError($"side game not loaded: {error.Message}");
    }

    private static void GameLoaded() => SlotGameManager.Events.UpdateVolume.Raise(Bg.C.sound.fxSoundOn ? 1 : 0);

    private static void BalanceChanged(long balance) => SlotGameManager.Events.UpdateBalance.Raise(balance);

    /// <summary>
    /// Called when the player's balance was set without an animation: passes it to the machine, but not while the reels turn,
    /// since it may contain a win that they haven't shown yet.
    /// </summary>
    private void BalanceSet(long balance)
    {
        if (GetInstance() is { IsSpinning: false })
            BalanceChanged(balance);
    }

    private void StopFollowingBalance()
    {
        Bg.M.player.onBalanceUpdate -= BalanceChanged;
        Bg.M.player.onBalanceImmediateUpdate -= BalanceSet;
    }

    private void TransactionStarted(long bet)
    {
        _spinId++;
        Bg.C.tracker.AppsFlyerTrackIncrementalEvent("SlotSpins", 1, SpinMilestones);
        if (GetInstance() is not { } game)
            return;
        if (bet > 0 && bet == game.Bets.LastOrDefault())
            Bg.C.tracker.AppsFlyerTrackOneTimeEvent("SlotMaxBet");
        Bg.M.player.SetBalanceImmediately(game.MyCoinBalance);
    }

    private void GameTransactionComplete(long balance)
    {
        if (GetInstance() is { } game && game.MyCoinBalance != Bg.M.player.balance)
            Bg.M.player.balance = game.MyCoinBalance;
    }

    private static void OnPaytableToggle(bool isShown) => ShowHeader(!isShown);

    /// <summary>Shows or hides the header, with the piggy bank and the banners beside it.</summary>
    private static void ShowHeader(bool isShown)
    {
        if (Bg.V.lobby is not { IsDestroyed: false } lobby)
            return;
        lobby.header.Node.Active = isShown;
        lobby.Node.Child("besideHeader")?.Active = isShown;
    }

    /// <summary>Offers coins to a player who can't pay the stake.</summary>
    private static void InsufficientBalance(long bet) => Bg.C.ims.HandleInsufficiantBalanceEvent(bet, fifo: true);

    /// <summary>Shows or hides the banners, which would lead nowhere in a side game.</summary>
    private static void ShowBanners(bool areShown) =>
        Bg.V.lobby?.Node.Find<IMSRotatingBannerView>(includeInactive: true)?.Node.Active = areShown;

    private void GameClosed()
    {
        ShowBanners(true);
        StopFollowingBalance();
        ShowHeader(true);
    }
}
