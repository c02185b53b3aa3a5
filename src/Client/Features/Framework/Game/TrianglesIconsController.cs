using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Marks points of the board on which a checker earns something, and sends off what was earned. It ends with the game's
/// screen.
/// </summary>
public class TrianglesIconsController : IDisposable
{
    private const int MostBlots = 1;

    private readonly Dictionary<BoardTriangle, InGameLandOnSpotIconView> _iconViewsMap = [];
    private readonly Listeners _listeners = new();

    /// <summary>A step taken back forgets the last one.</summary>
    private readonly Stack<BoardTriangle> _trianglesVisitedThisTurn = [];

    private readonly Func<Node, InGameLandOnSpotIconView> _create;
    private bool isUndoing;
    private bool _isDisposed;

    /// <param name="points">Their numbers on the board.</param>
    /// <param name="create">Makes the mark of one.</param>
    public TrianglesIconsController(IEnumerable<int> points, Func<Node, InGameLandOnSpotIconView> create)
    {
        _create = create;
        var game = Bg.C.game;
        _listeners.Add<BoardTriangle>(game, nameof(game.onTriangleReached), OnReachTriangle);
        _listeners.Add<BoardTriangle>(game, nameof(game.onTriangleLeft), _ => UpdateTrianglesState());
        _listeners.Add(game, nameof(game.onUndoStart), () => isUndoing = true);
        _listeners.Add(game, nameof(game.onUndoEnd), OnUndo);
        _listeners.Add(game, nameof(game.onTurnStart), OnTurnStart);
        _listeners.Add(Bg.M.game, nameof(GameModel.onGameEnd), Dispose);
        CreateIconsOnBoard(points);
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
    /// Marks more points; those that are marked already stay as they are. A checker that stands there before has earned
    /// nothing yet. After the game nothing can be earned.
    /// </summary>
    public void CreateIconsOnBoard(IEnumerable<int> points)
    {
        if (_isDisposed)
            return;
        foreach (var point in points.Select(id => Bg.V.game?.board.GetTriangle(id)).OfType<BoardTriangle>())
        {
            if (_iconViewsMap.ContainsKey(point))
                continue;
            var icon = _iconViewsMap[point] = Create(point);
            icon.SetState(IsBlocked(point) ? InGameLandOnSpotIconState.disable : InGameLandOnSpotIconState.enable);
        }
    }

    /// <summary>Lets the icons fly whose points aren't marked any more.</summary>
    /// <param name="target">Where they are counted.</param>
    /// <param name="stillMarked">Points by their numbers.</param>
    /// <param name="isOneByOne">Each waits for the last one to arrive.</param>
    public IEnumerator DeliverIcons(Node target, IReadOnlyCollection<int> stillMarked, bool isOneByOne = false)
    {
        var delivered = _iconViewsMap.Where(entry => !stillMarked.Contains(entry.Key.id)).ToArray();
        foreach (var (point, _) in delivered)
            _iconViewsMap.Remove(point);
        foreach (var (_, icon) in delivered)
        {
            icon.Run(icon.Deliver(target));
            if (isOneByOne)
                yield return Wait.Seconds(InGameLandOnSpotIconView.DeliveryTime);
        }
        if (delivered.Length > 0 && !isOneByOne)
            yield return Wait.Seconds(InGameLandOnSpotIconView.DeliveryTime);
        UpdateTrianglesState();
    }

    protected virtual InGameLandOnSpotIconView Create(BoardTriangle point)
    {
        var view = _create(point.metaContainer);
        if (point.Node.WorldCenter.Y < Bg.V.game!.board.Node.WorldCenter.Y)
            view.Hang();
        return view;
    }

    private void OnReachTriangle(BoardTriangle point)
    {
        if (isUndoing)
            return;
        _trianglesVisitedThisTurn.Push(point);
        UpdateTrianglesState();
    }

    private void OnUndo()
    {
        isUndoing = false;
        _trianglesVisitedThisTurn.TryPop(out _);
        UpdateTrianglesState();
    }

    private void OnTurnStart()
    {
        _trianglesVisitedThisTurn.Clear();
        UpdateTrianglesState();
    }

    private void UpdateTrianglesState()
    {
        if (isUndoing)
            return;
        foreach (var (point, icon) in _iconViewsMap)
            icon.SetState(StateOf(point));
    }

    private InGameLandOnSpotIconState StateOf(BoardTriangle point)
    {
        if (point.checkerCount == 0)
            return Bg.M.game.isPlayersTurn && _trianglesVisitedThisTurn.Contains(point)
                ? InGameLandOnSpotIconState.readyForDelivery
                : InGameLandOnSpotIconState.enable;
        if (point.GetCheckerColor() == Bg.M.game.playerColor)
            return InGameLandOnSpotIconState.readyForDelivery;
        return IsBlocked(point) ? InGameLandOnSpotIconState.disable : InGameLandOnSpotIconState.enable;
    }

    private static bool IsBlocked(BoardTriangle point) =>
        point.checkerCount > MostBlots && point.GetCheckerColor() != Bg.M.game.playerColor;
}
