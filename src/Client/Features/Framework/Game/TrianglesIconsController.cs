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
    private readonly HashSet<BoardTriangle> _reachedThisTurn = [];
    private readonly Sprite _icon;

    public TrianglesIconsController(IEnumerable<int> points, Sprite icon)
    {
        _icon = icon;
        var game = Bg.C.game;
        _listeners.Add<BoardTriangle>(game, nameof(game.onTriangleReached), OnReachTriangle);
        _listeners.Add<BoardTriangle>(game, nameof(game.onTriangleLeft), _ => UpdateTrianglesState());
        _listeners.Add(game, nameof(game.onTurnStart), Forget);
        // What was taken back was never reached; the points that are held show themselves.
        _listeners.Add(game, nameof(game.onUndoEnd), Forget);
        _listeners.Add(Bg.M.game, nameof(GameModel.onGameEnd), Dispose);
        CreateIconsOnBoard(points);
    }

    public void Dispose()
    {
        _listeners.Remove();
        foreach (var icon in _iconViewsMap.Values)
            icon.Node.Destroy();
        _iconViewsMap.Clear();
    }

    /// <summary>Marks more points; those that are marked already stay as they are.</summary>
    public void CreateIconsOnBoard(IEnumerable<int> points)
    {
        foreach (var point in points.Select(id => Bg.V.game?.board.GetTriangle(id)).OfType<BoardTriangle>())
            if (!_iconViewsMap.ContainsKey(point))
                _iconViewsMap[point] = Create(point);
        UpdateTrianglesState();
    }

    /// <summary>Lets the icons fly whose points aren't marked any more.</summary>
    public IEnumerator DeliverIcons(Node target, IReadOnlyCollection<int> stillMarked)
    {
        var delivered = _iconViewsMap.Where(entry => !stillMarked.Contains(entry.Key.id)).ToArray();
        foreach (var (point, _) in delivered)
            _iconViewsMap.Remove(point);
        foreach (var (_, icon) in delivered)
            icon.Run(icon.Deliver(target));
        if (delivered.Length > 0)
            yield return Wait.Seconds(InGameLandOnSpotIconView.DeliveryTime);
        UpdateTrianglesState();
    }

    protected virtual InGameLandOnSpotIconView Create(BoardTriangle point)
    {
        var view = Bg.assets.content.Template("landOnSpotIcon")!.Create<InGameLandOnSpotIconView>(point.metaContainer);
        view.Init(_icon, isTop: point.Node.WorldCenter.Y < Bg.V.game!.board.Node.WorldCenter.Y);
        return view;
    }

    private void OnReachTriangle(BoardTriangle point)
    {
        if (Bg.M.game.isPlayersTurn)
            _reachedThisTurn.Add(point);
        UpdateTrianglesState();
    }

    private void Forget()
    {
        _reachedThisTurn.Clear();
        UpdateTrianglesState();
    }

    private void UpdateTrianglesState()
    {
        foreach (var (point, icon) in _iconViewsMap)
            icon.SetState(StateOf(point));
    }

    private InGameLandOnSpotIconState StateOf(BoardTriangle point)
    {
        if (point.checkerCount == 0)
            return _reachedThisTurn.Contains(point)
                ? InGameLandOnSpotIconState.readyForDelivery
                : InGameLandOnSpotIconState.enable;
        if (point.GetCheckerColor() == Bg.M.game.playerColor)
            return InGameLandOnSpotIconState.readyForDelivery;
        return point.checkerCount > MostBlots ? InGameLandOnSpotIconState.disable : InGameLandOnSpotIconState.enable;
    }
}
