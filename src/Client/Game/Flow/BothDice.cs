namespace Kestrune.Client.Game;

/// <summary>
/// Refuses steps after which the other die has no move, since of two different dice both must be played if that is
/// possible. Equal dice need no such care: whichever checker goes first, as many of them can be played.
/// </summary>
/// <remarks>Places are the steps that the player still has to go from them: 25 for the bar, 0 for what is off the board.</remarks>
internal sealed class BothDice
{
    private const int Bar = 25;
    private const int Home = 6;

    /// <summary>The checkers on each place, the player's counted up and the opponent's down.</summary>
    private readonly int[] _places;

    private BothDice(int[] places) => _places = places;

    private int Rearmost => Array.FindLastIndex(_places, count => count > 0);

    /// <summary>The dice that a checker may play without spoiling the other die.</summary>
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

    /// <summary>Whether a die can be played; a player who has borne off everything needs none any more.</summary>
    private bool CanPlay(int die) => Rearmost < 1 || Enumerable.Range(1, Bar).Any(from => Allows(from, die));
}
