using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>Marks single checkers that earn something when they leave their point, and sends off what was earned.</summary>
public sealed class FeatureMoveCheckersIconController : IDisposable
{
    /// <summary>Beside the checker; at the board's right edge, on its left.</summary>
    private const float Aside = 20;

    private static readonly int[] leftIconTriangleIds = [1, 24];

    private const double Gap = 0.2;

    private readonly Dictionary<MoveCheckerData, InGameLandOnSpotIconView> _iconViewsMap = [];
    private readonly Listeners _listeners = new();

    /// <summary>Points that a checker has left, and how many it left there. A step taken back forgets the last one.</summary>
    private readonly Stack<(int Point, int Left)> _trianglesLeftThisTurn = [];

    private bool isUndoing;

    /// <param name="checkers">Those that earn something.</param>
    /// <param name="create">Makes the mark of one.</param>
    public FeatureMoveCheckersIconController(
        IEnumerable<MoveCheckerData> checkers,
        Func<Node, InGameLandOnSpotIconView> create
    )
    {
        var game = Bg.C.game;
        _listeners.Add<BoardTriangle>(game, nameof(game.onTriangleLeft), OnLeftTriangle);
        _listeners.Add(game, nameof(game.onUndoStart), () => isUndoing = true);
        _listeners.Add(game, nameof(game.onUndoEnd), OnUndo);
        _listeners.Add(game, nameof(game.onTurnStart), OnTurnStart);
        _listeners.Add(Bg.M.game, nameof(GameModel.onGameEnd), Dispose);
        foreach (var checker in checkers)
            if (PointOf(checker) is { } point)
                _iconViewsMap[checker] = Place(create(point.metaContainer), checker, point);
        UpdateIcons();
    }

    public void Dispose()
    {
        _listeners.Remove();
        foreach (var icon in _iconViewsMap.Values)
            icon.Node.Destroy();
        _iconViewsMap.Clear();
    }

    /// <summary>Lets the icons of the collected checkers fly, one after another.</summary>
    public IEnumerator DeliverIcons(Node target, IEnumerable<MoveCheckerData> collected)
    {
        var delivered = 0;
        foreach (var checker in collected)
        {
            if (!_iconViewsMap.Remove(checker, out var icon))
                continue;
            icon.Run(icon.Deliver(target));
            delivered++;
            yield return Wait.Seconds(Gap);
        }
        if (delivered > 0)
            yield return Wait.Seconds(InGameLandOnSpotIconView.DeliveryTime - Gap);
        UpdateIcons();
    }

    private static BoardTriangle? PointOf(MoveCheckerData checker) =>
        Bg.V.game?.board.GetTriangle(checker.triangleIndex + 1);

    private static InGameLandOnSpotIconView Place(
        InGameLandOnSpotIconView view,
        MoveCheckerData checker,
        BoardTriangle point
    )
    {
        var marked = point.GetCheckers().ElementAtOrDefault(checker.checkerIndex)?.Node ?? point.Node;
        var aside = leftIconTriangleIds.Contains(point.id) ? -Aside : Aside;
        view.Node.WorldPosition = marked.WorldCenter + new SKPoint(aside, 0);
        return view;
    }

    private void OnLeftTriangle(BoardTriangle point)
    {
        if (isUndoing)
            return;
        _trianglesLeftThisTurn.Push((point.id, point.checkerCount));
        UpdateIcons();
    }

    private void OnUndo()
    {
        isUndoing = false;
        _trianglesLeftThisTurn.TryPop(out _);
        UpdateIcons();
    }

    private void OnTurnStart()
    {
        _trianglesLeftThisTurn.Clear();
        UpdateIcons();
    }

    /// <summary>A checker has left when its point held no more than those below it.</summary>
    private void UpdateIcons()
    {
        foreach (var (checker, icon) in _iconViewsMap)
        {
            var fewest = _trianglesLeftThisTurn
                .Where(departure => departure.Point == checker.triangleIndex + 1)
                .Select(departure => departure.Left)
                .Append(PointOf(checker)?.checkerCount ?? 0)
                .Min();
            icon.SetState(
                checker.checkerIndex >= fewest
                    ? InGameLandOnSpotIconState.readyForDelivery
                    : InGameLandOnSpotIconState.enable
            );
        }
    }
}
