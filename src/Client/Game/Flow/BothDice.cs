namespace Kestrune.Client.Game;

/// <summary>
/// Enforces the rule that both of two different dice must be played if possible. It excludes moves after which the other die
/// can't be played.
/// </summary>
/// <remarks>Places are numbered by the pips that a checker there still has to go: 25 is the bar, 0 is off the board.</remarks>
internal sealed class BothDice
{
    private const int Bar = 25;
    private const int Home = 6;

    /// <summary>The number of checkers on each place, negative for the opponent's.</summary>
    private readonly int[] _places;

    private BothDice(int[] places) => _places = places;

    private int Rearmost => Array.FindLastIndex(_places, count => count > 0);

    /// <summary>
    /// The dice with which a checker on this place may move under the rule that both must be played. The caller still has to
    /// check whether the checker can land.
    /// </summary>
    public static IReadOnlyList<int> Of(GameModel game, int place)
    {
        if (game.validDices is not [var one, var other] || one == other)
            return game.validDices;
        var board = Read(game);
        var allows = (int from, int die) =>
            board.Allows(from, die) && board.After(from, die).CanPlay(one + other - die);
        var isPossible = Enumerable.Range(1, Bar).Any(from => allows(from, one) || allows(from, other));
        return isPossible ? game.validDices.FindAll(die => allows(place, die)) : game.validDices;
    }

    private static BothDice Read(GameModel game)
    {
        var (color, places) = (game.playerColor, new int[Bar + 1]);
        for (var place = 1; place < Bar; place++)
            places[place] = game.checkers[color.IfWhite(place, Bar - place) - 1] * color.Sign();
        places[Bar] = game.GetPlayerBarCheckersCount() * color.Sign();
        return new(places);
    }

    private bool Allows(int from, int die)
    {
        var (to, rearmost) = (from - die, Rearmost);
        if (_places[from] < 1 || rearmost == Bar && from != Bar)
            return false;
        return to > 0 ? _places[to] > -2 : rearmost <= Home && (to == 0 || from == rearmost);
    }

    private BothDice After(int from, int die)
    {
        int[] places = [.. _places];
        places[from]--;
        if (from > die)
            places[from - die] = Math.Max(places[from - die], 0) + 1;
        return new(places);
    }

    /// <summary>Whether a die can be played. Also true when the player has borne off everything, since the game is won.</summary>
    private bool CanPlay(int die) => Rearmost < 1 || Enumerable.Range(1, Bar).Any(from => Allows(from, die));
}
