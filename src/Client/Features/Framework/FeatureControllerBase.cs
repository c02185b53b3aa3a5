namespace Kestrune.Client.Features.Framework;

/// <summary>
/// What the controllers of most features have in common: a plan that ends, the lounge in which the player follows it, and what
/// games add to it. Most of them derive <see cref="FeatureController{TPlan, TProgress}"/>; this class is for those whose messages
/// are of another kind.
/// </summary>
public abstract partial class FeatureControllerBase : IMessagedFeature, ICommandReceiver, ITableConfigData
{
    public const int noFeatureType = -1;

    private readonly FeatureTimer _planTimer = new();
    private BarState? _bar;

    protected FeatureControllerBase(string name, int featureType = noFeatureType)
    {
        (this.name, this.featureType) = (name, featureType);
        Bg.M.levelUp.onLevelUp += TryGetPlanOnLevelUp;
        Bg.M.player.onUserIdChange += _ =>
        {
            GiveUpLounge();
            // A lounge that is still closing would otherwise react to the next player's data.
            loungeListeners.Remove();
            ResetUserData();
        };
        onPlanTimerEnd.Add(OnPlanTimerEnd);
    }

    /// <summary>
    /// The feature's name. Its views in the lobby and in games have this name, too, and mostly its folder in the content.
    /// </summary>
    public string name { get; }

    /// <summary>The number by which boosters know the feature; -1 for a feature without boosters.</summary>
    public int featureType { get; }

    /// <summary>Whether the feature has the usual button in the lobby, panel in games and strip on tables.</summary>
    public virtual bool isOnShow => true;

    /// <summary>The level at which a player gets the feature.</summary>
    public int minLevel => FeatureMinLevel;

    /// <summary>How many things wait for the player, for the badge of the feature's button.</summary>
    public virtual int indicatorCount => 0;

    /// <summary>How much of the feature's currency a full bar brings in a game.</summary>
    public virtual int rewardAmount => awardData?.awardedCurrencyPerBarFill ?? 0;

    /// <summary>The number of the event that fills the bar in a game; 0 while that isn't known.</summary>
    public virtual int gameEventId => awardData?.gameEvent ?? 0;

    /// <summary>Raised when the plan, its looks or the player's progress may have changed.</summary>
    public Signal onPlanChanged { get; } = new();

    public Signal<int> onPlanTimerUpdate => _planTimer.onPlanTimerUpdate;

    public Signal onPlanTimerEnd => _planTimer.onPlanTimerEnd;

    public Signal onTableConfigsChanged { get; } = new();

    /// <summary>Raised when the server has told what a game has brought so far.</summary>
    public Signal onAwardDataChanged { get; } = new();

    /// <summary>Raised when a request was refused or failed, with its code and the reason.</summary>
    public Signal<(string Code, string Error)> onErrorMessage { get; } = new();

    /// <summary>The services that the feature uses of the program around it.</summary>
    public IBaseFeature baseFeature => field ??= CreateBaseFeature();

    /// <summary>Whether there is a plan that the player can open now.</summary>
    public abstract bool isPlanActive { get; }

    /// <summary>Whether games count for the feature now, at the tables of <see cref="tableConfigs"/>.</summary>
    public virtual bool doGamesCount => isPlanActive;

    /// <summary>
    /// Whether all that a game brings grows with the table's factor. If false, tables show only that their games count.
    /// </summary>
    public virtual bool growsWithTable => true;

    public virtual int remainingSeconds => _planTimer.remainingSeconds;

    /// <summary>The seconds until the feature opens again for a player who can't open it now; 0 when that isn't known.</summary>
    public virtual int secondsToNextPlan => hasWonPlan ? remainingSeconds : 0;

    /// <summary>Whether the player has won everything in this plan, so that nothing is left to do in it.</summary>
    public virtual bool hasWonPlan => false;

    /// <summary>The key of the text that tells in the lobby when the next plan begins.</summary>
    public virtual string nextPlanText => hasWonPlan ? "event won" : "event returns";

    /// <summary>What games at each table bring for the feature; null while that isn't known.</summary>
    public TablePlanConfigModel? tableConfigs { get; protected set; }

    /// <summary>
    /// The factor of the booster that ran when the server sent <see cref="tableConfigs"/>, which include it; 1 without a booster.
    /// </summary>
    internal float tablesBooster { get; private set; } = 1;

    public AwardDataModel? awardData { get; private set; }

    /// <summary>The state of the bar that games fill; null when there is no bar, or it isn't known yet.</summary>
    public virtual BarState? bar => _bar;

    /// <summary>
    /// How many items the game of <see cref="awardData"/> has brought. They are added up here, since some features tell only the new
    /// ones, and kept on the device, since a game goes on after a restart of the program.
    /// </summary>
    public int gameFinds { get; private set; }

    /// <summary>
    /// The code of the request that asks what games at each table bring; null when <see cref="HasTables"/> wasn't called.
    /// </summary>
    protected string? tablesCode { get; private set; }

    /// <summary>The level at which a player gets the feature, from the configuration.</summary>
    protected virtual int FeatureMinLevel => Bg.M.lobby.featureLevels.GetValueOrDefault(name, 1);

    /// <summary>The paths of the plan's looks; null when there are none.</summary>
    protected abstract AssetsPaths? assetPaths { get; }

    public TableConfigData? GetTableConfig(TableModel table) => tableConfigs?.GetTableConfig(table);

    public void OnConfigDataReceived(TablePlanConfigModel configs)
    {
        // Programs without the game have no boosters.
        tablesBooster = Math.Max(1, Bg.C.boosters?.GetFeatureInGameBoosterFactorByLobbyData(featureType) ?? 1);
        tableConfigs = configs;
        _bar = configs.bar ?? _bar;
        onTableConfigsChanged.Raise();
    }

    public virtual void OnAwardDataReceived(AwardDataModel award)
    {
        var kept = Bg.M.localData.LoadObject<GameFinds>(GameFinds.Property + name);
        var before = kept?.Game == award.gameId ? kept.Items : 0;
        gameFinds = Math.Max(award.awardedGameItemsAmount, before + Math.Max(0, award.awardedItemsAmount));
        if (gameFinds != before)
            Bg.M.localData.SaveObject(GameFinds.Property + name, new GameFinds(award.gameId, gameFinds));
        awardData = award;
        _bar = BarState.Create(award.gameItemsBalance, award.stageThreshold) ?? _bar;
        if (tableConfigs == null)
            SendGetTableConfigCommand();
        if (!isPlanActive)
            SendGetPlanCommand();
        onAwardDataChanged.Raise();
    }

    void ICommandReceiver.OnErrorReceived(string code, string error)
    {
        if (!IsAboutTables(code, error))
            OnErrorReceived(code, error);
    }

    /// <inheritdoc cref="ICommandReceiver.OnErrorReceived"/>
    public virtual void OnErrorReceived(string code, string error)
    {
        var line = $"{GetType().Name} server error code:{code},reason:{error}";
        // A player whose level is too low for a plan is refused, which is no error.
        if (isPlanActive)
            Bg.ReportError(line);
        else
            Bg.Report(line);
        ReleaseRefused();
        onErrorMessage.Raise((code, error));
        if (isLoungeOpen)
            ShowErrorMessage(code, error);
    }

    /// <summary>
    /// Called when a request couldn't be sent or got no answer. Some features also call it for a refused request, which the player can
    /// simply repeat. The player isn't told here.
    /// </summary>
    public virtual void OnRequestFailed(string code, string error)
    {
        Bg.Report($"{GetType().Name} no answer to {code}: {error}");
        Release();
        onErrorMessage.Raise((code, error));
    }

    /// <summary>Puts the lounge into the queue of popups, since the server asks for it and not the player.</summary>
    IPromise IMessagedFeature.OpenPopupByDecision()
    {
        OpenPopupInTurn();
        return Promise.Resolved();
    }

    IPromise IMessagedFeature.OpenPopup()
    {
        OpenPopup();
        return Promise.Resolved();
    }

    IPromise IMessagedFeature.OpenInfoPopup(bool showImmediate)
    {
        OpenInfo(showImmediate);
        return Promise.Resolved();
    }

    /// <summary>Says how a message of the server is read, and who takes it.</summary>
    /// <param name="code">The message's code, two characters.</param>
    /// <param name="parse">Reads the whole message; its values begin at 1, or at 0 when there is no status.</param>
    /// <param name="receive">Takes what was read.</param>
    /// <param name="hasStatus">Whether the message begins with a status. Those that nobody asked for mostly have none.</param>
    /// <param name="command">A command with its own name or statuses; null for the usual one.</param>
    protected internal void On<T>(
        string code,
        Func<MMessage, T> parse,
        Action<T> receive,
        bool hasStatus = true,
        QuillmarFeatureCommand<T>? command = null
    ) => Register((command ?? new()).Bind(this, code, parse, receive, hasStatus));

    /// <summary>
    /// Names the message that brings the plan. A plan that comes too early to be shown is ignored, and asked for again later.
    /// </summary>
    /// <inheritdoc cref="On"/>
    protected internal void HasPlan<T>(
        string code,
        Func<MMessage, T> parse,
        Action<T> receive,
        QuillmarFeatureCommand<T>? command = null
    ) =>
        On(
            code,
            parse,
            plan =>
            {
                if (!IsTooEarly())
                    receive(plan);
            },
            command: command
        );

    /// <summary>Names the message that says what games at each table bring. The feature can do without an answer.</summary>
    /// <param name="parse">Reads the message; null when it holds the plan's id, followed by the tables.</param>
    protected internal void HasTables(string code, Func<MMessage, TablePlanConfigModel>? parse = null)
    {
        tablesCode = code;
        On(
            code,
            parse ?? (message => BaseFeatureParser.ParseTablePlanConfig(message, this.name)),
            OnConfigDataReceived
        );
    }

    /// <summary>Sends a request. Without an answer, <see cref="OnUnanswered"/> is called.</summary>
    /// <returns>A promise that is settled when the answer was handled, or when none has come.</returns>
    protected internal virtual IPromise Send(string code, params object?[] values)
    {
        var answer = Bg.C.comms.SendAsync(QuillmarMessages.Create(code, values));
        answer.Done(_ => { }, error => OnUnanswered(code, error));
        return answer;
    }

    /// <summary>
    /// Called when a request got no answer. If it asked what games at each table bring, this is only logged, since nobody waits
    /// for it.
    /// </summary>
    protected void OnUnanswered(string code, Exception error)
    {
        if (!IsAboutTables(code, error.Message))
            OnRequestFailed(code, error.Message);
    }

    /// <summary>Sends a message without waiting for an answer.</summary>
    protected internal virtual void Send(MMessage message) => Bg.C.comms.Send(message);

    /// <summary>
    /// Registers a command, which handles the messages with its code. A feature with a connection of its own overrides this.
    /// </summary>
    protected virtual void Register(Command command) => Bg.C.commander.Answer(command);

    protected abstract void SendGetPlanCommand();

    public abstract void SendGetTableConfigCommand();

    /// <summary>Asks for the player's progress. A lounge that the player wants to open opens with the answer.</summary>
    protected abstract void SendGetProgressCommand();

    /// <summary>Creates the feature's services; overridden by features that show goods or numbers in a way of their own.</summary>
    protected virtual IBaseFeature CreateBaseFeature() => loungeHost.CreateServices();

    /// <summary>
    /// Called when a plan was stored. The server also sends the plan after each loss of the connection, when an answer may have
    /// been lost, so an open lounge asks for the progress anew.
    /// </summary>
    protected void OnPlan(long endDate)
    {
        StartPlanTimer(endDate);
        SendGetTableConfigCommand();
        onPlanChanged.Raise();
        if (!isLoungeOpen)
            return;
        Release();
        SendGetProgressCommand();
    }

    protected void StartPlanTimer(long endDate) => _planTimer.StartTimer(endDate);

    /// <summary>Starts the countdown to the plan's end. With 0, an earlier countdown is only stopped.</summary>
    protected void StartPlanTimerByDuration(long seconds)
    {
        _planTimer.RemoveTimer();
        _planTimer.StartTimerByDuration(seconds);
    }

    /// <summary>Forgets the plan, and all that is known of the player in it.</summary>
    protected virtual void ResetUserData()
    {
        _planTimer.RemoveTimer();
        (tableConfigs, awardData, _bar, skin) = (null, null, null, null);
        onPlanChanged.Raise();
    }

    private bool IsAboutTables(string code, string error)
    {
        if (code != tablesCode)
            return false;
        Bg.Report($"{GetType().Name} doesn't know what tables give: {error}");
        return true;
    }

    private void TryGetPlanOnLevelUp()
    {
        if (Bg.M.player.level >= FeatureMinLevel && Bg.M.levelUp.previousLevel < FeatureMinLevel)
            SendGetPlanCommand();
    }

    private sealed record GameFinds(string Game, int Items)
    {
        public const string Property = "gameFinds_";
    }
}
