using System.Collections;
using System.Runtime.CompilerServices;

namespace Kestrune.Client.Features.Tiles;

/// <summary>
/// Runs tile matching: the player draws tiles into a bar, where three alike turn into stars, and stars complete tiers. The server
/// decides everything; its answers are shown step by step here.
/// </summary>
public abstract partial class BaseTileMatchingController
    : FeatureController<TileMatchingPlanModel, TileMatchingProgressModel>
{
    /// <summary>
    /// The number of the event that fills the bar in games: a die shows the same number as the player's lucky die.
    /// </summary>
    private const int LuckyDieEvent = 3;

    private readonly AnswerShow _show;

    protected BaseTileMatchingController()
        : base("tiles")
    {
        _show = new(this);
        onMomentumTimerEnd.Add(EndMomentum);
    }

    public ITileMatchingCommunications comms { get; set; } = null!;

    /// <summary>Raised when the server has stored the player's new lucky die.</summary>
    public Signal onDieSelectionChanged { get; } = new();

    public Signal onBoostersBalanceChanged { get; } = new();

    public Signal onMainCurrencyBalanceChanged { get; } = new();

    public Signal onGemBalanceChange { get; } = new();

    /// <summary>
    /// Raised when the prize of a complete tier has to be shown, and again when the player tries to play on without collecting
    /// it.
    /// </summary>
    public Signal onTierComplete { get; } = new();

    /// <summary>
    /// Raised when the plan's prize has to be shown, and again when the player tries to play on without collecting it.
    /// </summary>
    public Signal onPlanComplete { get; } = new();

    public Signal onDieSelectionViewOpen { get; } = new();

    public Signal onTileDrawSequenceStart { get; } = new();

    public Signal onTileDrawSequenceEnd { get; } = new();

    /// <summary>
    /// Raised when the introduction has shown a made-up match, so that the bar shows the player's own tiles again.
    /// </summary>
    public Signal refreshTilesAfterFtue { get; } = new();

    /// <summary>
    /// Raised when the bar has to show the player's present tiles, after an animation has ended or was broken off.
    /// </summary>
    public Signal resyncTilesAfterDrawSequenceEnd { get; } = new();

    /// <summary>Raised when the bar is full, and the player has to be asked how to go on.</summary>
    public Signal onContainerIsFull { get; } = new();

    /// <summary>Raised when the player has paid to turn the tiles of a full bar into stars, or has given them up.</summary>
    public Signal onReviveCommandReceived { get; } = new();

    public override string ambientSound => TileMatchingLounge.SOUND_AMBIENT;

    /// <summary>
    /// Stores the plan, and breaks off what is still being shown, since the plan also comes after a lost connection.
    /// </summary>
    public override void OnPlanMessageReceived(TileMatchingPlanModel plan)
    {
        _show.Cut();
        // The badge in the lobby would otherwise show the number of draws from the old progress, which is kept.
        if (progress != null)
            progress.mainCurrencyBalance = plan.mainCurrencyBalance;
        base.OnPlanMessageReceived(plan);
    }

    /// <summary>Stores the player's progress, and breaks off what is still being shown, since this answer is newer.</summary>
    public override void OnPlanProgressMessageReceived(TileMatchingProgressModel received)
    {
        _show.Cut();
        if (GetSubView<IActiveHammerBoosterView>()?.isActive == true)
            DisableHammerView();
        StartMomentumTimer(received.tileContainer.momentumEndDate);
        base.OnPlanProgressMessageReceived(received);
        if (progress != null)
            UpdateGemsFromModel(received.gemBalance);
    }

    /// <summary>Adds the draws that the player has won in a game.</summary>
    public virtual void OnAwardedMainCurrencyMessageReceived(AwardedEndGameModel awarded) =>
        TryUpdateMainBalance(mainCurrencyBalance + awarded.awardedFeatureCurrency);

    /// <summary>
    /// Called when a request got no usable answer. An open lounge then asks for the progress, since the server may have carried
    /// out the request.
    /// </summary>
    public override void OnRequestFailed(string code, string error)
    {
        base.OnRequestFailed(code, error);
        if (isLoungeOpen && code is not ("HA" or "HC"))
            comms.SendGetTileMatchingPlanProgressCommand();
    }

    /// <summary>
    /// Called when the views of the lounge are ready: plays their entrance, and then the introduction if it is due.
    /// </summary>
    public void OnLoungePlaced() => baseFeature.StartRoutine(EntranceRoutine());

    /// <summary>
    /// Called for the Escape key. Passes it to the view that lies over the lounge; without one, closes the lounge unless it is
    /// busy. A prize stays until it is collected.
    /// </summary>
    public override void OnBackClick()
    {
        if (popup == null || (isInteractable && popup.TryCloseTop()))
            return;
        var shown = popup.Node.FindAll<ITileMatchingSecondryView>(includeInactive: true).Find(view => view.isActive);
        // A new kind of tile is explained in the middle of a draw, when the lounge accepts no other input.
        var isExplained = shown?.viewState is eSecondryViewState.newTileFtue or eSecondryViewState.matchThreeFtue;
        if (!isInteractable && !isExplained)
            return;
        switch (shown?.viewState)
        {
            case null or eSecondryViewState.none:
                ExitFeature();
                break;
            case eSecondryViewState.collection:
                break;
            default:
                shown.HandleBackClick();
                break;
        }
    }

    protected override void SendGetPlanCommand() => comms.SendGetTileMatchingPlanCommand();

    public override void SendGetTableConfigCommand() => comms.SendGetTableConfigCommand();

    protected override void SendGetProgressCommand() => comms.SendGetTileMatchingPlanProgressCommand();

    protected override void ResetUserData()
    {
        _show.Cut();
        _momentumTimer.RemoveTimer();
        base.ResetUserData();
        SendGetPlanCommand();
    }

    /// <summary>Logs a decision for testers, such as why a click has no effect, with the name of the method that took it.</summary>
    private void Log(string decision, [CallerMemberName] string method = "") =>
        QuillmarLogger.Info($"{GetType().Name} {method} {decision}");

    private IEnumerator EntranceRoutine()
    {
        yield return WaitUntilShown();
        if (GetSubView<ITileMatchingEntranceTimeline>() is { } entrance)
            yield return entrance.PlayEntrance();
        if (needToShowMainFtue && GetSubView<ITileMatchingMainFtueView>() is { } guide)
            Show("the introduction", guide.StartFtue());
    }

    /// <summary>
    /// Shows the server's answer step by step. If the show is broken off, the bar shows the player's present tiles at once.
    /// </summary>
    private void Show(string reason, IEnumerator steps)
    {
        _show.Run(reason, Guard());

        IEnumerator Guard()
        {
            var isSeen = false;
            try
            {
                yield return steps;
                isSeen = true;
            }
            finally
            {
                if (!isSeen)
                    resyncTilesAfterDrawSequenceEnd.Raise();
            }
        }
    }
}
