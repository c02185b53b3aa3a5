namespace Kestrune.Client.Game;

/// <summary>Marks the points to which a checker may go when the player points at it, taps it or carries it.</summary>
public class HintPointsController
{
    private readonly List<int> _availiableMoves = [];
    private IReadOnlyDictionary<int, BoardTriangle> _boardTriangles = new Dictionary<int, BoardTriangle>();
    private bool _state;

    public bool IsActive => _state;

    /// <summary>The trays of the board to which the marked points belong.</summary>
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

    /// <summary>
    /// Fades the marks of all points that a checker wouldn't touch on its way. Null shows all marks fully again.
    /// </summary>
    public void ShowWay(IReadOnlyCollection<int>? way)
    {
        foreach (var id in _availiableMoves)
            if (_state && _boardTriangles.TryGetValue(id, out var triangle) && triangle.isInteractable)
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
