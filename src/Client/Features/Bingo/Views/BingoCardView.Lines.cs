using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>The part of a card that finds and shows its full rows, columns and diagonals.</summary>
public sealed partial class BingoCardView
{
    private const string BINGO_ROW_PREFIX = "Row:";
    private const string BINGO_COLUMN_PREFIX = "Columns:";
    private const string BINGO_DOWNWARD_DIAGNOAL = "Downward Diagonal";
    private const string BINGO_UPWARD_DIAGNOAL = "Upward Diagonal";
    private const float _waitBetweenTileMarkBingo = 0.1f;
    private const float _waitAtBingoMarkEnd = 0.1f;

    /// <summary>The tiles of each line by its name, in the order in which lines are shown.</summary>
    private readonly OrderedDictionary<string, int[]> _bingoIndexesMap = [];

    /// <summary>The names of the full lines that were shown.</summary>
    private readonly List<string> _markedBingos = [];

    /// <summary>Shows the card's lines that have just become full, and moves the needle of its dial.</summary>
    public IEnumerator UpdateNewBingoes()
    {
        var found = UpdateBingos(_markedBingos);
        foreach (var line in found)
            yield return DoBingoAnimation(line);
        if (found.Count > 0)
            baseFeature.PlaySound("bingo_elevator_progress");
        yield return _requiredBingoView.UpdateView();
    }

    /// <summary>Adds the names of full lines to a list, except those that it has already.</summary>
    /// <returns>The names that were added.</returns>
    public List<string> UpdateBingos(List<string> known)
    {
        var marked = _iBingo.GetMarkedTiles(_tierIndex)!;
        var found = _bingoIndexesMap
            .Where(line => !known.Contains(line.Key) && IndexesHasBingo(line.Value, marked))
            .Select(line => line.Key)
            .ToList();
        known.AddRange(found);
        return found;
    }

    private void BuildBingosMap()
    {
        for (var row = 0; row < _cardGridLayout.rows; row++)
            _bingoIndexesMap.Add($"{BINGO_ROW_PREFIX}{row}", _cardGridLayout.GetRowItemsIndexes(row));
        for (var column = 0; column < _cardGridLayout.columns; column++)
            _bingoIndexesMap.Add($"{BINGO_COLUMN_PREFIX}{column}", _cardGridLayout.GetColumnItemsIndexes(column));
        _bingoIndexesMap.Add(BINGO_DOWNWARD_DIAGNOAL, _cardGridLayout.GetDownwardDiagonalItemsIndexes());
        _bingoIndexesMap.Add(BINGO_UPWARD_DIAGNOAL, _cardGridLayout.GetUpwardDiagonalItemsIndexes());
    }

    private bool IsTileInBingo(int tileIndex, bool[] marked) =>
        _bingoIndexesMap.Values.Any(line => line.Contains(tileIndex) && IndexesHasBingo(line, marked));

    private static bool IndexesHasBingo(int[] line, bool[] marked) => Array.TrueForAll(line, index => marked[index]);

    private IEnumerator DoBingoAnimation(string line)
    {
        baseFeature.PlaySound("bingo_bingo");
        foreach (var index in _bingoIndexesMap[line])
        {
            _tiles[index].StartBingoAnimation();
            yield return Wait.Seconds(_waitBetweenTileMarkBingo);
        }
        yield return Wait.Seconds(_waitAtBingoMarkEnd);
    }
}
