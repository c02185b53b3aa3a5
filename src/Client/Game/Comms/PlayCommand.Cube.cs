/*
 * Applies one message about the doubling cube to the game model and the screen. Double first reads
 * the values that do not depend on the action, then branches on it, and finally redraws the cube
 * and releases the lock that Execute has taken. ReadBalances serves only the two accepting
 * actions, so a request or a decline leaves both balances as they were.
 */
namespace Kestrune.Client.Game;

/// <summary>Handles the offers of doubles, and the answers to them.</summary>
public partial class PlayCommand
{
    private static void Double(CompositeParam response)
    {
        var action = (DoubleType)response.GetInt(0);
        var isPlayer = BgColors.FromServerValue(response.GetInt(1)) == game.playerColor;
        var value = response.GetInt(2);
        game.doubleCubeOwner = BgColors.FromServerValue(response.GetInt(3));
        // Older servers don't send the time that is left.
        AnswerTime? time = response.Count > 7 ? new(response.GetInt(6), response.GetInt(7)) : null;
        switch (action)
        {
            case DoubleType.REQUEST:
                game.doubleValue = value;
                Bg.C.doubler.OnDoubleRequestRecieved(isPlayer, time);
                break;
            case DoubleType.ACCEPT:
                ReadBalances(response);
                game.doubleValue = value;
                // The side to move has perhaps used some of its reserve to answer a redouble.
                if (time is { Reserve: var reserve })
                    game.SetReserve(reserve);
                if (game.isPlayersTurn)
                {
                    view.buttons.ShowStartTurnButtonsContainer();
                    view.buttons.ShowRollDiceButton();
                }
                Bg.C.doubler.OnDoubleAccepted(isPlayer);
                break;
            case DoubleType.ACCEPT_AND_REDOUBLE:
                ReadBalances(response);
                game.doubleValue = value;
                Bg.C.doubler.OnAcceptAndDoubleRequestRecieved(isPlayer, time);
                break;
            // The player's own decline matches no case, so it only refreshes the cube and unlocks
            // the queue.
            case DoubleType.DECLINE when !isPlayer:
                Bg.C.doubler.OnDoubleRejected();
                break;
        }
        Bg.C.doubler.UpdateDoubleCubeView();
        commander.Unlock();
    }

    private static void ReadBalances(CompositeParam response)
    {
        // The message gives white's balance before black's, whichever side the player has. With
        // 500 for white and 300 for black, a black player gets own 300 and their 500.
        var (own, their) = game.playerColor.OrderWhite(response.GetLong(4), response.GetLong(5));
        Bg.M.player.SetTotalBalance(own);
        Bg.M.opponent.balance = their;
    }
}
