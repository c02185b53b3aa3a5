using System.Globalization;
using static Kestrune.Client.Features.Slots.SlotStructureClass;

namespace Kestrune.Client.Features.Slots;

/// <summary>The slot machine: takes the stake, asks the server for a spin, and stops the reels on its symbols.</summary>
public sealed partial class SlotGameManager : BgViewBehaviour, ILaidOver
{
    public const float ReelPause = 0.35f;

    private const float ReelStartGap = 0.15f;

    [FromView]
    private readonly SlotRealScript[] AllReelClasses = null!;

    /// <summary>The views of all symbols that the reels can show.</summary>
    [FromView]
    private readonly Template[] AllReelItemImages = null!;

    [FromView]
    private readonly Node ScoreLinesParent = null!,
        PayTableObject = null!,
        _cover = null!,
        _totalHighlight = null!,
        _machineName = null!,
        _hint = null!;

    [FromView]
    private readonly TextField TotalResultText = null!,
        PaylineResultText = null!;

    [FromView]
    private readonly SpinButtonScript SpinButton = null!;

    [FromView]
    private readonly SlotsFooterManager _footer = null!;

    [FromView]
    private readonly ShiningLights _lights = null!;

    [FromView]
    private readonly Button _backButton = null!,
        _payTableButton = null!,
        _payTableClose = null!;

    /// <summary>The win that the reels are about to show. The server has already added it to the player's coins.</summary>
    private readonly GoodsOnShow _owed = new();
    private QuillmarGoodsList _won = new();
    private PlayingSound? _run;
    private float _volume = 1;

    /// <summary>The stake of the last spin; 0 if it was free.</summary>
    private int _stake;

    /// <summary>How many free games were won, including those that were played already.</summary>
    private int _freeSpinsWon;
    private bool _areReelsAtSpeed;
    private bool _hasAnswer;
    private bool _isClosed;

    /// <summary>Whether an answer was lost, so that the stakes and the balance have to be asked for again.</summary>
    private bool _isUnsure;

    /// <summary>The kinds of side games.</summary>
    public enum GameEnum
    {
        Slots_3,
        Slots_5,
        BlackJack,
        Roulette,
    }

    /// <summary>The events that the slot machine and the lobby around it exchange.</summary>
    public static SlotEvents Events => Scene.Current.Single(() => new SlotEvents());

    public GameEnum gameEnum { get; set; }

    public bool hasFiveReels => gameEnum == GameEnum.Slots_5;

    /// <summary>The stakes, the balance and the free games as the server has last told them; null before.</summary>
    public InitThreeReelsSlot? InitialisedData { get; private set; }

    public SpinThreeReelsSlot? SpinData { get; private set; }

    /// <summary>
    /// The player's coins as the machine counts them. A stake is taken off at once, and a win added when the reels have stopped.
    /// </summary>
    public long MyCoinBalance { get; private set; }

    public int SelectedBetIndex { get; set; }

    /// <summary>Whether the player lets the machine spin on by itself.</summary>
    public bool AutoSpin { get; private set; }

    /// <summary>Whether the reels turn.</summary>
    public bool IsSpinning { get; private set; }

    /// <summary>
    /// How many free games are left, including the one that is being played. They follow one another without a click.
    /// </summary>
    public int FreeSpins { get; private set; }

    public bool IsFreeSpinAvailable => FreeSpins > 0;

    /// <summary>
    /// The seconds for which the next reel runs on after one has stopped; 0 when the player has stopped all reels at once.
    /// </summary>
    public float DefaultWaitTime { get; set; } = ReelPause;

    /// <summary>Whether the pay table is closed. While it is open, no spin can begin.</summary>
    public bool CanRunSlots => !PayTableObject.Active;

    public IReadOnlyList<string> AllImagesName => field ??= [.. AllReelItemImages.Select(symbol => symbol.Name)];

    public IReadOnlyList<int> Bets => InitialisedData?.bLt ?? [];

    /// <summary>The chosen stake, which a spin costs unless it is free; 0 before the stakes are known.</summary>
    public int Bet => SelectedBetIndex < Bets.Count ? Bets[SelectedBetIndex] : 0;

    private SlotsAPIManager Api => Node.Get<SlotsAPIManager>()!;

    public void OnSlotGameInit(InitThreeReelsSlot data)
    {
        var isFirst = Bets.Count == 0;
        var before = Bet;
        _isUnsure = false;
        (FreeSpins, _freeSpinsWon) = (data.fSAe, data.fSWn);
        // Stakes may have grown meanwhile, and the player mustn't play for more than the chosen one.
        if (!isFirst && !IsFreeSpinAvailable && data.bLt.All(bet => bet > before))
            data = data with { bLt = Bets };
        InitialisedData = data;
        ShowResult("");
        if (isFirst)
            foreach (var reel in AllReelClasses)
                reel.MakeItems();
        if (isFirst || IsFreeSpinAvailable)
            SelectedBetIndex = Math.Clamp(data.iTIx, 0, Math.Max(0, data.bLt.Count - 1));
        else
            SelectedBetIndex = Math.Max(0, data.bLt.Count(bet => bet <= before) - 1);
        // Coins that are still flying count when they arrive.
        MyCoinBalance = data.cBe - Bg.M.player.coinsOnShow;
        SpinButton.SetButtonActive(true, AutoSpin);
        _footer.SetValues();
        _cover.Active = false;
        _footer.SetAllButtons(!IsFreeSpinAvailable);
        SpinButton.Interactable = true;
        Events.GameInitialised.Raise();
        // The header may still show the balance from before a spin whose answer was lost.
        Events.GameTransactionComplete.Raise(MyCoinBalance);
        // A player who has left during free games goes on with them.
        if (IsFreeSpinAvailable)
            Run(ResumeFreeGames());
    }

    public void OnInitFailed(int code)
    {
        SpinButton.Interactable = true;
        _cover.Active = false;
        _isUnsure = true;
        SpinButton.SetButtonActive(true, false);
        ShowError(code);
    }

    /// <summary>
    /// Starts a spin if the player's balance is known and covers the stake. During a spin, this asks for a quick stop instead,
    /// unless more spins are to follow.
    /// </summary>
    /// <param name="auto">Whether other spins follow until the button is pressed again.</param>
    public void StartSlots(bool auto)
    {
        if (Bets.Count == 0 || _isUnsure)
        {
            AutoSpin = false;
            SpinButton.SetButtonActive(false, false);
            AskForSetup();
            return;
        }
        if (IsSpinning)
        {
            AutoSpin = auto;
            SpinButton.SetButtonActive(false, auto);
            if (!auto)
                StopQuickly();
            return;
        }
        AutoSpin = auto;
        _stake = IsFreeSpinAvailable ? 0 : Bet;
        if (MyCoinBalance < _stake)
        {
            EndAutoSpin();
            Events.InsufficientBalance.Raise((Bet, MyCoinBalance));
            return;
        }
        SpinButton.SetButtonActive(false, AutoSpin);
        StopShowingWins();
        _footer.SetAllButtons(false);
        IsSpinning = true;
        ShowResult(IsFreeSpinAvailable ? DescribeFreeGames(FreeSpins - 1) : "");
        _areReelsAtSpeed = _hasAnswer = false;
        Run(StartReels());
        Api.PostSlotSpin(Bet);
        MyCoinBalance -= _stake;
        Events.TransactionStarted.Raise(_stake);
        PlayRunSound(true);
    }

    public void OnSlotSpin(SpinThreeReelsSlot data)
    {
        if (data.sRt.Count < 3 * AllReelClasses.Length)
        {
            OnSlotSpinFailed(0);
            return;
        }
        SpinData = data;
        _owed.Add(_won = new(new GoodCoins(data.tPt)));
        _hasAnswer = true;
        // The button now offers to stop all reels together.
        if (hasFiveReels && DefaultWaitTime > 0)
            SpinButton.SetButtonActive(false, AutoSpin, canStop: true);
        CheckIfCanStop();
    }

    public void OnSlotSpinFailed(int code)
    {
        // A refused spin has cost nothing. For a lost one, only the server knows.
        MyCoinBalance += _stake;
        StopSlotFoceFully();
        // The reels don't show the last result any more.
        SpinData = null;
        Events.GameTransactionComplete.Raise(MyCoinBalance);
        ShowError(code);
        _isUnsure = code == 0;
    }

    public void ShowError(int code)
    {
        ShowResult(
            Bg.M.text.GetText(
                code switch
                {
                    800 or 801 => "slots error login",
                    900 => "slots error command",
                    1001 => "slots error coins",
                    5001 => "slots error flow",
                    5002 => "slots error relogin",
                    _ => "slots error connection",
                }
            )
        );
        if (code != 0)
            Bg.Report($"slots error {code}");
        if (code != 1001)
            return;
        EndAutoSpin();
        if (Bet > 0)
            Events.InsufficientBalance.Raise((Bet, MyCoinBalance));
    }

    /// <summary>Ends a spin that has no result.</summary>
    public void StopSlotFoceFully()
    {
        StopRoutines();
        foreach (var reel in AllReelClasses)
            reel.StopRealErrorEnum();
        PlayRunSound(false);
        IsSpinning = false;
        EndAutoSpin();
    }

    /// <summary>Stops the reels without a pause between them. Only machines with five reels can do so.</summary>
    public void StopQuickly()
    {
        if (!hasFiveReels || !IsSpinning)
            return;
        DefaultWaitTime = 0;
        SpinButton.SetButtonActive(false, false);
    }

    /// <summary>Called when the last reel has its full speed.</summary>
    public void StopSlots()
    {
        _areReelsAtSpeed = true;
        CheckIfCanStop();
    }

    /// <summary>Called when the last reel has stopped.</summary>
    public void SlotStopped()
    {
        PlayRunSound(false);
        Run(ShowWins());
    }

    /// <summary>The view of a symbol; null for an unknown one.</summary>
    public Template? SpriteByName(string name) => Array.Find(AllReelItemImages, symbol => symbol.Name == name);

    public void EndAutoSpin()
    {
        AutoSpin = false;
        SpinButton.SetButtonActive(!IsSpinning, false);
        if (!IsSpinning)
            _footer.SetAllButtons(!IsFreeSpinAvailable);
    }

    public void ChangeVolume(float volume) => _volume = volume;

    public void PlaySound(string name) => Scene.System<Sounds>().Play(name, volume: _volume);

    /// <summary>
    /// Leads back to the lobby. During a spin, this only stops the reels, so that no other paid spin follows by itself.
    /// </summary>
    public override void OnBackButtonClick()
    {
        if (IsSpinning)
        {
            StopQuickly();
            EndAutoSpin();
            return;
        }
        if (_isUnsure)
            Api.PostLeave();
        Bg.C.popups.KeepClicksOff();
        Close();
        Node.Destroy();
    }

    /// <summary>Leads back to the lobby even during a spin. The server is then asked for the player's balance.</summary>
    public void BreakOff()
    {
        _isUnsure |= IsSpinning;
        IsSpinning = false;
        OnBackButtonClick();
    }

    /// <summary>Called for the Escape key: closes the pay table, or else the game if no spin is running.</summary>
    bool ILaidOver.CloseIfOpen()
    {
        if (!isDisplayed)
            return false;
        if (PayTableObject.Active)
            ShowPayTable(false);
        else
            OnBackButtonClick();
        return true;
    }

    protected override void Init()
    {
        base.Init();
        TurnOffScoreLines();
        AskForSetup();
        Events.GameLoaded.Raise();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Events.UpdateBalance, BalanceUpdated);
        listeners.Add(Events.UpdateVolume, ChangeVolume);
        listeners.Add(_backButton.OnClick, OnBackButtonClick);
        listeners.Add(_payTableButton.OnClick, () => ShowPayTable(true));
        listeners.Add(_payTableClose.OnClick, () => ShowPayTable(false));
    }

    /// <summary>Closes the game even if the player leaves it in another way than with its button.</summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        PlayRunSound(false);
        Close();
    }

    protected override void OnResize() => _footer.SetFooterDimention(Node.Size);

    private void Close()
    {
        if (_isClosed)
            return;
        _isClosed = true;
        Events.GameClosed.Raise();
        _owed.End();
    }

    private void AskForSetup()
    {
        _cover.Active = true;
        Api.PostSlotInit();
    }

    private System.Collections.IEnumerator StartReels()
    {
        foreach (var reel in AllReelClasses)
        {
            reel.StartSlotMove();
            yield return Wait.Seconds(ReelStartGap);
        }
    }

    /// <summary>Lets the reels stop, once the last one has its full speed and the server has answered.</summary>
    private void CheckIfCanStop()
    {
        if (!_areReelsAtSpeed || !_hasAnswer)
            return;
        for (var i = 0; i < AllReelClasses.Length; i++)
            AllReelClasses[i].SetSlotsAnswer([.. SpinData!.sRt.Skip(3 * i).Take(3)]);
        AllReelClasses[0].StopSlots();
    }

    private void ShowPayTable(bool isShown)
    {
        if (PayTableObject.Active == isShown)
            return;
        PayTableObject.Active = isShown;
        Events.onPaytableToggle.Raise(isShown);
    }

    private void BalanceUpdated(long balance)
    {
        MyCoinBalance = balance;
        SetBetAfterSpin(balance);
    }

    /// <summary>
    /// Lowers a stake that costs all of the player's coins or more, but never to the lowest one. Free games keep their stake.
    /// </summary>
    private void SetBetAfterSpin(long balance)
    {
        if (IsFreeSpinAvailable)
            return;
        for (var i = Math.Min(SelectedBetIndex, Bets.Count - 1); i >= 1; i--)
            if (Bets[i] < balance)
            {
                SelectedBetIndex = i;
                break;
            }
        _footer.UpdateBetValues();
    }

    private void ShowResult(string text)
    {
        PaylineResultText.text = text;
        _hint.Active = text == "" && !IsSpinning && !AutoSpin;
    }

    private void PlayRunSound(bool isOn)
    {
        _run?.Stop();
        _run = isOn ? Scene.System<Sounds>().Loop("slots-run", _volume) : null;
    }
}
