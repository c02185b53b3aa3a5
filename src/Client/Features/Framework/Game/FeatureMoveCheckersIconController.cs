namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Marks single checkers that earn something when they leave their point. The marks of checkers that have earned it are handed
/// over to fly away.
/// </summary>
public sealed class FeatureMoveCheckersIconController : IDisposable
{
    private readonly Dictionary<MoveCheckerData, InGameLandOnSpotIconView> _iconViewsMap = [];
    private readonly Listeners _listeners = new();
    private readonly StepsOfTurn _steps;

    /// <param name="checkers">The checkers that earn something.</param>
    /// <param name="create">Creates the mark of one checker.</param>
    public FeatureMoveCheckersIconController(
        IEnumerable<MoveCheckerData> checkers,
        Func<Node, InGameLandOnSpotIconView> create
    )
    {
        _steps = new(_listeners, UpdateIcons);
        _listeners.Add<BoardTriangle>(Bg.C.game, nameof(GameController.onTriangleReached), _ => UpdateIcons());
        _listeners.Add<BoardTriangle>(Bg.C.game, nameof(GameController.onTriangleLeft), _ => UpdateIcons());
        _listeners.Add(Bg.M.game, nameof(GameModel.onGameEnd), Dispose);
        foreach (var checker in checkers)
            if (PointOf(checker) is { } point)
                _iconViewsMap[checker] = create(point.metaContainer);
        UpdateIcons();
    }

    public void Dispose()
    {
        _listeners.Remove();
        foreach (var icon in _iconViewsMap.Values)
            icon.Node.Destroy();
        _iconViewsMap.Clear();
    }

    /// <summary>Removes the marks of the collected checkers, and hands them over to fly away.</summary>
    public IReadOnlyList<InGameLandOnSpotIconView> DeliverIcons(IEnumerable<MoveCheckerData> collected)
    {
        List<InGameLandOnSpotIconView> delivered = [];
        foreach (var checker in collected)
            if (_iconViewsMap.Remove(checker, out var icon))
            {
                Light(icon, PointOf(checker)!);
                delivered.Add(icon);
            }
        return delivered;
    }

    private static BoardTriangle? PointOf(MoveCheckerData checker) =>
        Bg.V.game?.board.GetTriangle(checker.triangleIndex + 1);

    /// <summary>
    /// Puts the marks on their checkers. The mark of a checker that has left in this turn is lit, and stays at its old point. That
    /// of a checker that was hit lies there unlit, for the player's next one that leaves the point.
    /// </summary>
    private void UpdateIcons()
    {
        foreach (var (checker, icon) in _iconViewsMap)
        {
            var point = PointOf(checker)!;
            if (_steps.HaveMoved(point.id, checker.checkerIndex))
            {
                Light(icon, point);
                continue;
            }
            if (checker.checkerIndex < Bg.M.game.OwnCheckersOn(point.id))
                icon.LieOnChecker(point, checker.checkerIndex);
            else
                icon.LieOn(point);
            icon.SetState(InGameLandOnSpotIconState.enable);
        }
    }

    private static void Light(InGameLandOnSpotIconView icon, BoardTriangle point)
    {
        var others = point.metaContainer.FindAll<InGameLandOnSpotIconView>().Where(other => other != icon);
        icon.LieOn(point, isAside: others.Any(other => other.isInTip));
        icon.SetState(InGameLandOnSpotIconState.readyForDelivery);
    }
}
