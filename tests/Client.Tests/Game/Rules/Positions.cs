/*
 * Writes a board given in words into the shared model Bg.M.game, replacing its checkers, colours
 * and dice, so a rules test can start from any position.
 */
namespace Kestrune.Client.Tests.Game;

/// <summary>Boards for tests: the player's colour, then places with signed counts, such as "white 13:2 7:-1 bar:1".</summary>
internal static class Positions
{
    public static void SetUp(string board, string dice, bool allElseIsOff = false)
    {
        var game = Bg.M.game;
        var words = board.Split(' ');
        game.playerColor = game.turnColor = words[0] == "white" ? BgColor.White : BgColor.Black;
        // Slots 0 to 23 are points 1 to 24; 24 and 25 are white's and black's bar, 26 and 27 their
        // checkers off.
        var checkers = new int[28];
        foreach (var word in words.Skip(1))
        {
            var (place, count) = (word.Split(':')[0], int.Parse(word.Split(':')[1]));
            checkers[
                place switch
                {
                    "bar" => count > 0 ? 24 : 25,
                    "off" => count > 0 ? 26 : 27,
                    _ => int.Parse(place) - 1,
                }
            ] = count;
        }
        if (allElseIsOff)
        {
            // Fills each side up to 15: "white 4:1" gives 14 in slot 26 and -15 in slot 27.
            checkers[26] = 15 - checkers.Where(c => c > 0).Sum();
            checkers[27] = -15 - checkers.Where(c => c < 0).Sum();
        }
        game.SetCheckers(checkers);
        game.validDices = [.. dice.Split(' ').Select(int.Parse)];
        game.dices = [.. game.validDices];
        game.undoDices = [];
    }
}
