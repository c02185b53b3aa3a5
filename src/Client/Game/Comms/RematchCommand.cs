/*
 * Takes each message about a rematch and turns it into state and into changes on the game's
 * summary popup. Execute runs Handle at once, and also stores the message in rematchNews if no
 * summary exists yet; ShowNews later replays it through the same Handle. Handle picks by status,
 * keeps the id of the first game up to date, and passes ordinary actions to Show. Since a message
 * can be handled twice, its steps have to bear repetition.
 */
namespace Kestrune.Client.Game;

/// <summary>Received when there is news of a rematch: an offer, an answer, or that there won't be one.</summary>
public class RematchCommand : CommandBase
{
    public const int GAME_IDX = 0;
    public const int STATUS_IDX = 1;
    public const int ACTION_IDX = 2;
    public const int USERID_IDX = 3;
    public const int REMATCH_TIME_IDX = 4;

    public const int STATUS_OK = 0;
    public const int STATUS_OPPONENT_LEFT = 1;
    public const int STATUS_INSUFFICIENT_BALANCE = 2;

    public const int REMATCH_REQUEST = 0;
    public const int REMATCH_ACCEPT = 1;
    public const int REMATCH_DECLINE = 2;
    public const int REMATCH_DONTWANT = 3;
    public const int REMATCH_CANCEL = 4;
    public const int REMATCH_TIMEOUT = 5;

    /// <summary>
    /// Looked up by action number in Handle, so the order must follow the values of the REMATCH_
    /// constants: action 2 gives REMATCH_DECLINE. A number outside the list is reported as an empty
    /// string.
    /// </summary>
    private static readonly string[] Names =
    [
        nameof(REMATCH_REQUEST),
        nameof(REMATCH_ACCEPT),
        nameof(REMATCH_DECLINE),
        nameof(REMATCH_DONTWANT),
        nameof(REMATCH_CANCEL),
        nameof(REMATCH_TIMEOUT),
    ];

    public override string Code => "L6";

    private static GameCollectionModel collection => Bg.M.gameCollection;

    private static SummaryPopupBase? Summary => Bg.C.game.GetSummary();

    public override void Execute(MMessage message)
    {
        Bg.C.commander.Lock();
        // An insufficient balance is handled at once without needing the summary, so it isn't kept
        // for a replay. Such a message also clears any news kept earlier.
        var isForSummary = message.GetInt(STATUS_IDX) != STATUS_INSUFFICIENT_BALANCE;
        Bg.M.game.rematchNews = isForSummary && Summary == null ? message : null;
        Handle(message);
        Bg.C.commander.Unlock();
    }

    /// <summary>Shows in the summary what was told of a rematch while the summary wasn't on the screen.</summary>
    public static void ShowNews()
    {
        if (Bg.M.game.rematchNews is not { } news)
            return;
        // Cleared before handling, so that the same news isn't shown again by a later call.
        Bg.M.game.rematchNews = null;
        Handle(news);
    }

    /// <summary>Shows in the game's summary that there won't be a rematch.</summary>
    /// <param name="why">What the summary's balloon says; see <see cref="SummaryPopupBase.ShowBuble"/>.</param>
    public static void Decline(bool? rematchGame = null, string why = "RematchDecline")
    {
        if (Summary is not { } summary)
            return;
        if (rematchGame is { } value)
            summary.SetRematchGame(value);
        summary.HideRematchButton();
        summary.ShowBuble(why);
    }

    private static void Handle(MMessage message)
    {
        Bg.M.game.rematchTimeout = message.TryGetInt(REMATCH_TIME_IDX);
        var action = message.GetInt(ACTION_IDX);
        switch (message.GetInt(STATUS_IDX))
        {
            case STATUS_OK:
                Bg.Report(Names.ElementAtOrDefault(action) ?? "");
                // Runs even without a summary, because the id must be kept whether or not anything
                // can be shown.
                KeepFirstGame(action);
                if (Summary is { } summary)
                    Show(summary, action, message.GetLong(USERID_IDX) == Bg.M.player.user_id);
                break;
            case STATUS_OPPONENT_LEFT:
                Bg.Report(nameof(STATUS_OPPONENT_LEFT));
                collection.firstGameId = 0;
                if (action is REMATCH_REQUEST or REMATCH_ACCEPT)
                    Decline(false, "OpponentLeft");
                break;
            // With REMATCH_DONTWANT no case matches, and only the timeout set above changes.
            case STATUS_INSUFFICIENT_BALANCE when action != REMATCH_DONTWANT:
                collection.firstGameId = 0;
                Summary?.SetRematchGame(false);
                Bg.C.ims.HandleInsufficiantBalanceEvent(Bg.M.game.gameBet, true);
                break;
        }
    }

    /// <summary>Remembers the id of the first game in a row of rematches, and forgets it when there is no further one.</summary>
    private static void KeepFirstGame(int action)
    {
        // Actions 2 to 5 end the row. A request or an acceptance stores the current game only
        // while the id is 0, so in a third game the id is still that of the first.
        if (action is > REMATCH_ACCEPT and <= REMATCH_TIMEOUT)
            collection.firstGameId = 0;
        else if (action is REMATCH_REQUEST or REMATCH_ACCEPT && collection.firstGameId == 0)
            collection.firstGameId = Bg.M.game.gameId;
    }

    private static void Show(SummaryPopupBase summary, int action, bool isOwn)
    {
        switch (action)
        {
            case REMATCH_REQUEST when isOwn:
                summary.ShowBuble("WaitForRematch");
                summary.HideRematchButton();
                break;
            case REMATCH_REQUEST:
                summary.ShowBuble("RematchRequest");
                summary.ShowAcceptRematchButtons();
                break;
            case REMATCH_ACCEPT:
                summary.SetRematchGame(true);
                break;
            // The guard covers both actions: the player's own refusal changes nothing here, and
            // the cases below are left with the opponent's.
            case REMATCH_DECLINE or REMATCH_DONTWANT when isOwn:
                break;
            case REMATCH_DECLINE:
                summary.SetRematchGame(false);
                summary.ShowBuble("RematchDecline");
                break;
            // The rematch is off whoever cancelled, but the balloon and the hiding of the button
            // are only for the opponent's cancelling.
            case REMATCH_CANCEL:
                summary.SetRematchGame(false);
                if (!isOwn)
                    Decline();
                break;
            case REMATCH_DONTWANT:
                Decline(false);
                break;
            case REMATCH_TIMEOUT:
                Decline(false, "RematchTimeout");
                break;
        }
    }
}
