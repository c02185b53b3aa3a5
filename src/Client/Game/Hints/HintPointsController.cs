namespace Kestrune.Client.Game;

/// <summary>Marks on the board where the checker at hand may go.</summary>
public class HintPointsController
{
    private readonly List<int> _availiableMoves = [];
    private IReadOnlyDictionary<int, BoardTriangle> _boardTriangles = new Dictionary<int, BoardTriangle>();
    private bool _state;

    public bool IsActive => _state;

    /// <summary>The trays belong to the same board as the points.</summary>
    private BearingView? Bearing => _boardTriangles.Values.FirstOrDefault(t => !t.IsDestroyed)?.board.bearing;

    public void SetBoardTriangles(IReadOnlyDictionary<int, BoardTriangle> boardTriangles)
    {
        _boardTriangles = boardTriangles;
        _state = false;
    }

    public void AddHintPoints()
    {
        _state = true;
        var rules = Bg.C.rules;
        _availiableMoves.Clear();
        _availiableMoves.AddRange(rules.moves);
        _availiableMoves.AddRange(rules.complexMoves);
        foreach (var id in _availiableMoves)
            if (_boardTriangles.TryGetValue(id, out var triangle) && triangle.isInteractable)
                triangle.ShowHintPoint();
        if (rules.bearoffMovesAvailible)
            Bearing?.ToggleHighlight(true);
    }

    /// <summary>Leaves only those points over which a checker would go; without a way all are meant again.</summary>
    public void ShowWay(IReadOnlyCollection<int>? way)
    {
        foreach (var id in _availiableMoves)
            if (_state && _boardTriangles.TryGetValue(id, out var triangle))
                triangle.FadeHintPoint(way?.Contains(id) == false);
    }

    public void RemoveHintPoints()
    {
        foreach (var triangle in _boardTriangles.Values)
            triangle.HideHintPoint();
        Bearing?.ToggleHighlight(false);
        _state = false;
    }

    public void UpdateHintPoints()
    {
        RemoveHintPoints();
        AddHintPoints();
    }
}
