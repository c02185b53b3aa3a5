namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Marks points of the board on which a checker earns something, and hands over the marks where that has happened. The marks go
/// when the game ends.
/// </summary>
public class TrianglesIconsController : IDisposable
{
    private const int MostBlots = 1;

    /// <summary>The seconds from one token's appearance to the next one's.</summary>
    private const float Gap = 0.04f;

    private readonly Dictionary<BoardTriangle, InGameLandOnSpotIconView> _iconViewsMap = [];
    private readonly Listeners _listeners = new();

    private readonly StepsOfTurn _steps;
    private readonly Func<Node, InGameLandOnSpotIconView> _create;
    private bool _isDisposed;

    /// <param name="points">The points' numbers on the board.</param>
    /// <param name="create">Creates the mark of one point.</param>
    public TrianglesIconsController(IEnumerable<int> points, Func<Node, InGameLandOnSpotIconView> create)
    {
        (_create, _steps) = (create, new(_listeners, UpdateTrianglesState));
        var game = Bg.C.game;
        _listeners.Add<BoardTriangle>(game, nameof(game.onTriangleReached), _ => UpdateTrianglesState());
        _listeners.Add<BoardTriangle>(game, nameof(game.onTriangleLeft), _ => UpdateTrianglesState());
        _listeners.Add(Bg.M.game, nameof(GameModel.onGameEnd), Dispose);
        CreateIconsOnBoard(points);
        // A player who comes back in the middle of a turn may have won some tokens already.
        if (Bg.M.game.earlierSteps.Count > 0)
            UpdateTrianglesState();
    }

    public void Dispose()
    {
        _isDisposed = true;
        _listeners.Remove();
        foreach (var icon in _iconViewsMap.Values)
            icon.Node.Destroy();
        _iconViewsMap.Clear();
    }

    /// <summary>
    /// Marks more points, and leaves the marked ones as they are. A checker that already stands on a new point has earned nothing
    /// yet.
    /// </summary>
    public void CreateIconsOnBoard(IEnumerable<int> points)
    {
        if (_isDisposed)
            return;
        var delay = 0f;
        foreach (var point in points.Select(id => Bg.V.game?.board.GetTriangle(id)).OfType<BoardTriangle>())
        {
            if (_iconViewsMap.ContainsKey(point))
                continue;
            var icon = _iconViewsMap[point] = Create(point);
            icon.SetState(IsBlocked(point) ? InGameLandOnSpotIconState.disable : InGameLandOnSpotIconState.enable);
            icon.Node.Tween().Fade(1, Gap, from: 0).After(delay += Gap);
        }
    }

    /// <summary>Removes the tokens that were won, and hands them over to fly away.</summary>
    /// <param name="stillMarked">The numbers of the points that are still marked.</param>
    public IReadOnlyList<InGameLandOnSpotIconView> DeliverIcons(IReadOnlyCollection<int> stillMarked)
    {
        var delivered = _iconViewsMap.Where(entry => !stillMarked.Contains(entry.Key.id)).ToArray();
        foreach (var (point, icon) in delivered)
        {
            _iconViewsMap.Remove(point);
            icon.SetState(InGameLandOnSpotIconState.readyForDelivery);
        }
        return [.. delivered.Select(entry => entry.Value)];
    }

    protected virtual InGameLandOnSpotIconView Create(BoardTriangle point)
    {
        var view = _create(point.metaContainer);
        view.LieOn(point);
        return view;
    }

    private void UpdateTrianglesState()
    {
        foreach (var (point, icon) in _iconViewsMap)
        {
            icon.LieOn(point);
            icon.SetState(StateOf(point));
        }
    }

    private InGameLandOnSpotIconState StateOf(BoardTriangle point)
    {
        if (Bg.M.game.isPlayersTurn && _steps.HaveReached(point.id))
            return InGameLandOnSpotIconState.readyForDelivery;
        if (!CanBeReached(point))
            return InGameLandOnSpotIconState.outOfReach;
        return IsBlocked(point) ? InGameLandOnSpotIconState.disable : InGameLandOnSpotIconState.enable;
    }

    /// <summary>Whether one of the player's checkers still has to pass this point.</summary>
    private static bool CanBeReached(BoardTriangle point) =>
        Bg.M.game.PlayerHasCheckersOnBar()
        || point.board.GetTriangles().Any(other => other.place > point.place && Bg.M.game.OwnCheckersOn(other.id) > 0);

    private static bool IsBlocked(BoardTriangle point) => Bg.M.game.OwnCheckersOn(point.id) < -MostBlots;
}
