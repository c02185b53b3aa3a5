namespace Kestrune.Client.Features.LavaQuest;

/// <summary>
/// The lava quest's controller in the game. It reports events, and asks after a lost game whether the player pays to stay in the
/// quest.
/// </summary>
public sealed class BgLavaQuestController : BaseLavaQuestController
{
    private static readonly Dictionary<string, BgTrackedEvent> Reported = new()
    {
        [MIX_PANEL_JOIN] = BgTrackedEvent.LavaQuestJoin,
        [MIX_PANEL_SAW_END_GAME_FAIL_SCREEN] = BgTrackedEvent.LavaQuestSawEndGameFailScreen,
        [MIX_PANEL_GAVE_UP] = BgTrackedEvent.LavaQuestGaveUp,
        [MIX_PANEL_USED_REVIVED] = BgTrackedEvent.LavaQuestRevived,
        [MIX_PANEL_WIN] = BgTrackedEvent.LavaQuestWin,
        [MIX_PANEL_INSUFFICIENT] = BgTrackedEvent.LavaQuestInsufficient,
    };

    private readonly CompetitorPictures _competitors = new();

    public BgLavaQuestController()
    {
        Bg.M.game.onGameEnd += OnGameEnd;
        Bg.M.player.onGemBalanceUpdate += _ => onGemBalanceChange.Raise();
    }

    public override long gemBalance => Bg.M.player.gemBalance;

    protected override int FeatureMinLevel => Bg.M.lobby.LavaQuestMinLevel;

    protected override int TRIGGER_INSUFFICIENT_GEM_BALANCE => BgIMSConsts.TRIGGER_INSUFFICIENT_GEMS_EXCHANGE;

    protected override bool isLastGameWon => Bg.M.game.winner == Bg.M.game.playerColor;

    protected override bool isLastGameTooShort => Bg.M.game.IsTooShort();

    protected override long lastGameId => Bg.M.game.gameId;

    protected override ILavaQuestEndGameView? endGameView =>
        Bg.C.popups.GetActivePopup<LavaQuestEndGameLosePopup>()?.loseView;

    public override void GetUserImage(Action<Sprite?> callback) => callback(Bg.M.player.profilePicture);

    public override void GetOpponentImage(string fbId, string avatarId, Action<Sprite?> callback) =>
        _competitors.Get(fbId, avatarId, callback);

    public override void AskInLobby()
    {
        // Outside the lobby nothing is asked; the lobby calls this again when it opens.
        if (hasToAsk && Bg.V.lobby is { isDisplayed: true })
            Bg.V.GetLobbyQueue().AddCommand("LavaQuestRevive", Ask);

        IPromise Ask()
        {
            var isAnswered = new Promise();
            // The popup would otherwise open while the player enters another game.
            if (hasToAsk && !Bg.M.lobby.gameInProcces)
                OpenEndGameLosePopup(isAnswered.Resolve);
            else
                isAnswered.Resolve();
            return isAnswered;
        }
    }

    protected override void UpdateGemsFromModel(long gems) => Bg.M.player.SetTotalGems(gems);

    protected override void TriggerIMSEvent(int trigger) => Bg.C.ims.TriggerEvent(trigger);

    protected override void OpenEndGameLosePopup(Action onPopupClose)
    {
        // After a game, messages wait until its result is shown, which comes only after this popup. The answer to a payment would
        // wait with them.
        Bg.C.commander.Unlock();
        LoadSkin()
            .Done(
                _ =>
                    Bg.C.popups.ShowPopup(
                        LavaQuestEndGameLosePopup.Create(this).OnClosed(onPopupClose),
                        removeCurrent: true,
                        fifo: false
                    ),
                error =>
                {
                    Bg.ReportError($" {GetType().Name}: OpenEndGameLosePopup: error: {error}");
                    onPopupClose();
                }
            );
    }

    protected override void ReportMixPanelEvent(string name, Dictionary<string, object?> properties) =>
        Bg.ReportEvent(Reported[name], "", properties);
}
