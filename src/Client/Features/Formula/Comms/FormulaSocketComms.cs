/*
 * Links the formula's controller to the game's server by short message codes. The constructor ties
 * codes to a parser and to the controller method that takes the parsed model, and the Send methods
 * use the same codes for requests. An answer therefore reaches the controller through its handler.
 * TB and TG only have handlers here, without a request.
 */
namespace Kestrune.Client.Features.Formula;

/// <summary>Sends the formula's requests to the game's server.</summary>
public sealed class FormulaSocketComms : BaseSocketComms, IFormulaCommunications
{
    /// <summary>
    /// BgFormulaController passes itself from its own constructor, so this body only hands over
    /// references to its methods and doesn't call them.
    /// </summary>
    public FormulaSocketComms(BaseFormulaController formula)
        : base(formula)
    {
        HasPlan("TA", FormulaParser.ParseGetFormulaPlanCommand, formula.OnPlanMessageReceived);
        // Registered as a message without a status, while the other On calls keep the default.
        On("TB", FormulaParser.ParseFormulaAwardModel, formula.OnAwardDataReceived, hasStatus: false);
        HasTables("TC");
        On("TD", FormulaParser.ParseGetFormulaPlanProgressCommand, formula.OnPlanProgressMessageReceived);
        On("TE", FormulaParser.ParseGuessBallCommand, formula.OnGuessMessageReceived);
        On("TF", FormulaParser.ParseUndoBallCommand, formula.OnUndoMessageReceived);
        On("TG", BaseFeatureParser.ParseEndGameCurrencyAwardedCommand, formula.OnAwardedMainCurrencyMessageReceived);
        On("TH", FormulaParser.ParseExchangeStorePrizeCommand, formula.OnExchangeStorePrizeMessageReceived);
    }

    public void SendGetFormulaPlanCommand() => Send("TA");

    public void SendGetTableConfigCommand() => Send("TC");

    /// <summary>
    /// The promise lets the caller follow the request. The requests for the plan and the tables
    /// return nothing to wait for.
    /// </summary>
    public IPromise SendGetFormulaPlanProgressCommand() => Send("TD");

    public IPromise SendGuessBallCommand(int ballBoardIndex) => Send("TE", ballBoardIndex);

    public IPromise SendUndoBallCommand(int ballBoardIndex) => Send("TF", ballBoardIndex);

    public IPromise SendExchangeStorePrizeCommand(int goodIndex) => Send("TH", goodIndex);

    /// <summary>
    /// This and the methods below send commands built by FormulaDebugCommand, and return no
    /// promise.
    /// </summary>
    public void PurgePlan() => Send(FormulaDebugCommand.PurgePlan());

    public void SetTierOrderId(int stage) => Send(FormulaDebugCommand.SetTierOrderId(stage));

    public void SetMainCurrency(int amount) => Send(FormulaDebugCommand.SetMainCurrency(amount));

    public void SetMissesBoosterBalance(int balance) => Send(FormulaDebugCommand.SetMissesBoosterBalance(balance));

    public void AlmostCompleteTier() => Send(FormulaDebugCommand.AlmostCompleteTier());

    public void SetStoreItemsBalance(int balance) => Send(FormulaDebugCommand.SetStoreItemsBalance(balance));

    public void GetTierSolution() => Send(FormulaDebugCommand.GetTierSolution());
}
