namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// Decides what lies behind the next door of a raid. The server has chosen the treasure that wins: it is the first one to be
/// found three times, whichever doors the player opens.
/// </summary>
/// <param name="winningIndex">The number of the winning treasure: 0, 1 or 2.</param>
/// <param name="chance">Draws which treasure lies behind a door.</param>
public sealed class RaidPrizeGiver(int winningIndex, Random chance)
{
    public const int AmountToWinPrize = 3;

    private const int MaxForIconIndex = 4;
    private const int Icons = 3;

    private readonly int[] _given = new int[Icons];

    public bool IsMatched { get; private set; }

    public int Given(int index) => _given[index];

    public int GetSpriteIndex()
    {
        int[] possible = [.. Enumerable.Range(0, Icons).Where(index => _given[index] < GetMaxAmount(index))];
        var index = possible.Length == 0 ? 0 : possible[chance.Next(possible.Length)];
        _given[index]++;
        return index;
    }

    /// <returns>True once, when the winning treasure has been found three times.</returns>
    public bool CheckForMatch()
    {
        if (IsMatched || _given[winningIndex] < AmountToWinPrize)
            return false;
        return IsMatched = true;
    }

    private int GetMaxAmount(int index) =>
        IsMatched ? MaxForIconIndex
        : index == winningIndex ? AmountToWinPrize
        : AmountToWinPrize - 1;
}
