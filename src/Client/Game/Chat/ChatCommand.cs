/*
 * Handles chat traffic that arrives during a game and drops it while no game is on the screen. The
 * number at MESSAGE_IDX decides the path: 1000 is a notice about watchers, lower numbers go to the
 * chat view if chat is enabled, and higher ones are ignored.
 */
namespace Kestrune.Client.Game;

/// <summary>Received when a player says something in the chat, or somebody begins or stops watching the game.</summary>
public class ChatCommand : CommandBase
{
    public const int GAME_ID_IDX = 0;
    public const int ORIGINATING_SIDE_IDX = 1;
    public const int MESSAGE_IDX = 2;
    public const int MESSAGE_PARAM_IDX = 3;
    /// <summary>
    /// These three index the group nested at MESSAGE_PARAM_IDX, not the message itself.
    /// </summary>
    public const int WATCHERS_NUMBER_IDX = 0;
    public const int WATCHER_ACTION_IDX = 1;
    public const int WATCHER_NICKNAME_IDX = 2;

    private const int WatcherNotice = 1000;

    public override string Code => "G7";

    public override void Execute(MMessage message)
    {
        if (Bg.V.game is not { } view)
            return;
        var id = message.GetInt(MESSAGE_IDX);
        if (id == WatcherNotice)
        {
            var notice = message.GetComp(MESSAGE_PARAM_IDX);
            view.betAmount.ShowWatchersMessage(
                notice.GetInt(WATCHERS_NUMBER_IDX),
                notice.GetInt(WATCHER_ACTION_IDX),
                notice.GetString(WATCHER_NICKNAME_IDX)
            );
        }
        else if (id < WatcherNotice && Bg.M.chat.chatEnabled)
        {
            // Set before ShowMessage, which picks the balloon by it.
            Bg.M.chat.originatingSide = BgColors.FromServerValue(message.GetInt(ORIGINATING_SIDE_IDX));
            view.chat.ShowMessage(id);
        }
    }
}
