namespace Kestrune.Client.Features.Achievements;

/// <summary>Sends the requests of the achievements, and says which method takes each message.</summary>
public abstract partial class BaseAchievementsController
{
    private const string PLAN = "AA";
    private const string TABLES = "AB";
    private const string PROGRESS = "AC";
    private const string DAILY_TASK = "AD";
    private const string DAILY_STEP = "AE";
    private const string MULTI_DAYS_TASK = "AF";
    private const string MULTI_DAYS_STEP = "AG";
    private const string STORE = "AH";
    private const string TASK_COMPLETED = "AM";

    /// <summary>Raised when buttons that waited for the server can be used again, such as after a refused request.</summary>
    public Signal onCollectRefused { get; } = new();

    public IPromise SendGetPlanProgressCommand() => Send(PROGRESS);

    public void SendCollectDailyTaskCommand(int taskId) => Send(DAILY_TASK, taskId);

    /// <param name="stepIndex">The number of the step in the bar, from 0.</param>
    public void SendCollectDailyProgressBarGoodsCommand(int stepIndex) => Send(DAILY_STEP, stepIndex);

    public void SendCollectMultiDaysTaskCommand(int day, int taskId) => Send(MULTI_DAYS_TASK, day, taskId);

    /// <inheritdoc cref="SendCollectDailyProgressBarGoodsCommand"/>
    public void SendCollectMultiDaysProgressBarGoodsCommand(int stepIndex) => Send(MULTI_DAYS_STEP, stepIndex);

    /// <param name="offerIndex">The number of the offer in the store, from 0.</param>
    public void SendRedeemStoreItemsCommand(int offerIndex) => Send(STORE, offerIndex);

    public void AskForPlan() => SendGetPlanCommand();

    public override void SendGetTableConfigCommand() => Send(TABLES);

    public override void OnErrorReceived(string code, string error)
    {
        if (code == PROGRESS)
            base.OnErrorReceived(code, error);
        else
        {
            QuillmarLogger.Error($"CODE :{code} with ERROR : {error}");
            onErrorMessage.Raise((code, error));
        }
        OnRefused(code);
    }

    public override void OnRequestFailed(string code, string error)
    {
        base.OnRequestFailed(code, error);
        OnRefused(code);
    }

    protected override void SendGetPlanCommand() => Send(PLAN);

    protected override void SendGetProgressCommand() => SendGetPlanProgressCommand();

    private void Answer()
    {
        HasPlan(PLAN, AchievementsParser.ParsePlanCommand, OnPlanMessageRecieved);
        On(PROGRESS, AchievementsParser.ParseProgressCommand, OnPlanProgressRecieved);
        On(TABLES, AchievementsParser.ParseAchievementsTablePlanConfigModel, OnPlanTablesRecieved);
        On(TASK_COMPLETED, AchievementsParser.ParseAchievementsTaskCompletedCommand, OnTaskCompleteRecieved);
        On(STORE, AchievementsParser.ParseRedeemAchievementsStoreItemCommand, OnRedeemStoreItemsRecieved);
        On(
            MULTI_DAYS_STEP,
            AchievementsParser.ParseCollectMultiDaysProgressBarGoodsCommand,
            OnCollectMultiDaysProgressBarGoodsRecieved
        );
        On(MULTI_DAYS_TASK, AchievementsParser.ParseCollectMultiDaysTaskCommand, OnCollectMultiDaysTaskRecieved);
        On(
            DAILY_STEP,
            AchievementsParser.ParseCollectDailyProgressBarGoodsCommand,
            OnCollectDailyProgressBarGoodsRecieved
        );
        On(DAILY_TASK, AchievementsParser.ParseDailyTaskCommand, OnCollectDailyTaskRecieved);
    }

    /// <summary>
    /// Called when a request was refused or got no answer. If it was a collection or a purchase, an open lounge asks for
    /// the tasks anew.
    /// </summary>
    private void OnRefused(string code)
    {
        if (code == PROGRESS)
            _showPending = null;
        if (code is not (DAILY_TASK or DAILY_STEP or MULTI_DAYS_TASK or MULTI_DAYS_STEP or STORE))
            return;
        onCollectRefused.Raise();
        if (isLoungeOpen)
            SendGetPlanProgressCommand();
    }
}
