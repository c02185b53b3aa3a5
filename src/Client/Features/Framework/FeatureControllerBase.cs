namespace Kestrune.Client.Features.Framework;

/// <summary>
/// What the controllers of all features have in common: a plan that ends, the lounge in which the player follows it, and
/// what games add to it. Most derive <see cref="FeatureController{TPlan, TProgress}"/>; this one is for those whose messages are
/// of another kind.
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
            // What still leaves hears nothing of another player.
            loungeListeners.Remove();
            ResetUserData();
        };
        onPlanTimerEnd.Add(OnPlanEnded);
    }

    /// <summary>Of its folder in the content, and of all that shows it in the lobby, on tables and in games.</summary>
    public string name { get; }

    /// <summary>The number by which boosters know it.</summary>
    public int featureType { get; }

    /// <summary>Whether it has a button in the lobby, a panel in games and a strip on tables.</summary>
    public virtual bool isOnShow => true;

    /// <summary>The level at which it opens to a player.</summary>
    public int minLevel => FeatureMinLevel;

    /// <summary>What waits for the player, for the badge of the button; 0 for nothing.</summary>
    public virtual int indicatorCount => 0;

    /// <summary>What a full bar brings in a game.</summary>
    public virtual int rewardAmount => awardData?.awardedCurrencyPerBarFill ?? 0;

    /// <summary>The event of a game that fills the bar, which the panel explains.</summary>
    public virtual int gameEventId => awardData?.gameEvent ?? 0;

    /// <summary>There is another plan, or the player has come further in it.</summary>
    public Signal onPlanChanged { get; } = new();

    public Signal<int> onPlanTimerUpdate => _planTimer.onPlanTimerUpdate;

    public Signal onPlanTimerEnd => _planTimer.onPlanTimerEnd;

    public Signal onTableConfigsChanged { get; } = new();

    /// <summary>A game has brought something, or tells how the player stands.</summary>
    public Signal onAwardDataChanged { get; } = new();

    /// <summary>The code and the reason of whatever has failed.</summary>
    public Signal<(string Code, string Error)> onErrorMessage { get; } = new();

    /// <summary>What the feature asks of the rest of the game.</summary>
    public IBaseFeature baseFeature => field ??= CreateBaseFeature();

    /// <summary>Whether there is a plan that the player may see now.</summary>
    public abstract bool isPlanActive { get; }

    public virtual int remainingSeconds => _planTimer.remainingSeconds;

    /// <summary>Seconds until there is another plan for whoever is through with this one; 0 when nobody has told.</summary>
    public virtual int secondsToNextPlan => hasWonPlan ? remainingSeconds : 0;

    /// <summary>The player has won all that this plan had for him, and there is nothing more to do in it.</summary>
    public virtual bool hasWonPlan => false;

    /// <summary>What the tables give, once the server has told it.</summary>
    public TablePlanConfigModel? tableConfigs { get; protected set; }

    public AwardDataModel? awardData { get; private set; }

    /// <summary>How far the bar has come that games fill; none when there isn't one, or nobody has told.</summary>
    public virtual BarState? bar => _bar;

    /// <summary>What the game has brought of which the last award told. Some features tell only of what is new.</summary>
    public int gameFinds { get; private set; }

    /// <summary>None before <see cref="HasTables"/>.</summary>
    protected string? tablesCode { get; private set; }

    /// <summary>The level at which the feature opens to a player.</summary>
    protected virtual int FeatureMinLevel => Bg.M.lobby.featureLevels.GetValueOrDefault(name, 1);

    /// <summary>Where the plan's content lies; none without a plan.</summary>
    protected abstract AssetsPaths? assetPaths { get; }

    public TableConfigData? GetTableConfig(TableModel table) => tableConfigs?.GetTableConfig(table);

    public void OnConfigDataReceived(TablePlanConfigModel configs)
    {
        tableConfigs = configs;
        _bar = configs.bar ?? _bar;
        onTableConfigsChanged.Raise();
    }

    public virtual void OnAwardDataReceived(AwardDataModel award)
    {
        var before = awardData?.gameId == award.gameId ? gameFinds : 0;
        gameFinds = Math.Max(award.awardedGameItemsAmount, before + Math.Max(0, award.awardedItemsAmount));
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
        // Whoever isn't far enough for a plan has none, and that is no fault.
        if (isPlanActive)
            Bg.ReportError(line);
        else
            Bg.Report(line);
        ReleaseRefused();
        onErrorMessage.Raise((code, error));
        if (isLoungeOpen)
            ShowErrorMessage(code, error);
    }

    /// <summary>A request didn't leave, or got no answer. The connection tells the player of itself.</summary>
    public virtual void OnRequestFailed(string code, string error)
    {
        Bg.Report($"{GetType().Name} no answer to {code}: {error}");
        Release();
        onErrorMessage.Raise((code, error));
    }

    /// <summary>Whatever is shown stays until the player has closed it.</summary>
    IPromise IMessagedFeature.OpenPopupByDecision()
    {
        Open(isQueued: true);
        return Promise.Resolved();
    }

    IPromise IMessagedFeature.OpenPopup()
    {
        OpenPopup();
        return Promise.Resolved();
    }

    IPromise IMessagedFeature.OpenInfoPopup(bool showImmediate)
    {
        OpenInfo();
        return Promise.Resolved();
    }

    /// <summary>Answers a code of the server.</summary>
    /// <param name="code">Two characters.</param>
    /// <param name="parse">Reads the whole message; its data begin at 1, or at 0 when there is no status.</param>
    /// <param name="receive">Takes what was read.</param>
    /// <param name="hasStatus">Messages that nobody asked for mostly have none.</param>
    /// <param name="command">Given when it has a name, or statuses of its own.</param>
    protected internal void On<T>(
        string code,
        Func<MMessage, T> parse,
        Action<T> receive,
        bool hasStatus = true,
        QuillmarFeatureCommand<T>? command = null
    )
    {
        Register((command ?? new()).Bind(this, code, parse, Take, hasStatus));

        void Take(T told)
        {
            if (!IsPutOff(told))
                receive(told);
        }
    }

    /// <summary>Whether what the server tells can't be shown yet, and is asked for again.</summary>
    protected virtual bool IsPutOff(object? told) => false;

    /// <summary>Answers the code that says what tables give. Whoever plays goes on without it when that can't be had.</summary>
    /// <param name="parse">Not needed when the message says the plan first, and then its tables.</param>
    protected internal void HasTables(string code, Func<MMessage, TablePlanConfigModel>? parse = null)
    {
        tablesCode = code;
        On(
            code,
            parse ?? (message => BaseFeatureParser.ParseTablePlanConfig(message, this.name)),
            OnConfigDataReceived
        );
    }

    /// <summary>Asks the server. Each request gets one answer: the reply, or a failure with its reason.</summary>
    /// <returns>Settled when that was handled.</returns>
    protected internal virtual IPromise Send(string code, params object?[] values)
    {
        var answer = Bg.C.comms.SendAsync(QuillmarMessages.Create(code, values));
        answer.Done(_ => { }, error => OnUnanswered(code, error));
        return answer;
    }

    /// <summary>Whoever waits for an answer goes on without it; nobody waits for what tables give.</summary>
    protected void OnUnanswered(string code, Exception error)
    {
        if (!IsAboutTables(code, error.Message))
            OnRequestFailed(code, error.Message);
    }

    /// <summary>Says something to which there is no answer.</summary>
    protected internal virtual void Send(MMessage message) => Bg.C.comms.Send(message);

    /// <summary>Lets a command answer its code, in a host with a connection of its own.</summary>
    protected virtual void Register(Command command) => Bg.C.commander.Answer(command);

    protected abstract void SendGetPlanCommand();

    public abstract void SendGetTableConfigCommand();

    /// <summary>Asks how far the player has come; the lounge opens when the answer is there.</summary>
    protected abstract void SendGetProgressCommand();

    /// <summary>For features that show their goods in a way of their own.</summary>
    protected virtual IBaseFeature CreateBaseFeature() => loungeHost.CreateServices();

    /// <summary>
    /// A plan was stored. It also comes after each loss of the connection, when an answer may have been lost: an open lounge
    /// asks anew.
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

    /// <summary>The same for a plan that says how long it lasts; without a second it is over.</summary>
    protected void StartPlanTimerByDuration(long seconds)
    {
        _planTimer.RemoveTimer();
        _planTimer.StartTimerByDuration(seconds);
    }

    /// <summary>The next plan begins when this one ends; for whoever is in the lounge, when he has left it.</summary>
    protected virtual void OnPlanEnded() => EndTime(AwaitNextPlan);

    /// <summary>Another player: nothing of the last one is left.</summary>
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
}
