using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>Marks single checkers that earn something when they leave their point, and sends off what was earned.</summary>
public sealed class FeatureMoveCheckersIconController : IDisposable
{
    private const float Aside = 20;
    private const double Gap = 0.2;

    private readonly Dictionary<MoveCheckerData, InGameLandOnSpotIconView> _iconViewsMap = [];
    private readonly Listeners _listeners = new();

    /// <summary>The fewest checkers that a point held in this turn.</summary>
    private readonly Dictionary<int, int> _fewest = [];

    public FeatureMoveCheckersIconController(IEnumerable<MoveCheckerData> checkers, Sprite icon)
    {
        var game = Bg.C.game;
        _listeners.Add<BoardTriangle>(game, nameof(game.onTriangleLeft), OnLeftTriangle);
        _listeners.Add(game, nameof(game.onTurnStart), Forget);
        _listeners.Add(game, nameof(game.onUndoEnd), Forget);
        _listeners.Add(Bg.M.game, nameof(GameModel.onGameEnd), Dispose);
        foreach (var checker in checkers)
            if (PointOf(checker) is { } point)
                _iconViewsMap[checker] = Create(checker, point, icon);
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
        foreach (var checker in collected)
        {
            if (!_iconViewsMap.Remove(checker, out var icon))
                continue;
            icon.Run(icon.Deliver(target));
            yield return Wait.Seconds(Gap);
        }
        UpdateIcons();
    }

    private static BoardTriangle? PointOf(MoveCheckerData checker) =>
        Bg.V.game?.board.GetTriangle(checker.triangleIndex + 1);

    private static InGameLandOnSpotIconView Create(MoveCheckerData checker, BoardTriangle point, Sprite icon)
    {
        var view = Bg.assets.content.Template("landOnSpotIcon")!.Create<InGameLandOnSpotIconView>(point.metaContainer);
        view.Init(icon, isTop: false);
        var marked = point.GetCheckers().ElementAtOrDefault(checker.checkerIndex)?.Node ?? point.Node;
        view.Node.WorldPosition = marked.WorldCenter + new SKPoint(Aside, 0);
        return view;
    }

    private void OnLeftTriangle(BoardTriangle point)
    {
        _fewest[point.id] = Math.Min(point.checkerCount, _fewest.GetValueOrDefault(point.id, int.MaxValue));
        UpdateIcons();
    }

    private void Forget()
    {
        _fewest.Clear();
        UpdateIcons();
    }

    /// <summary>A checker has left when its point held no more than those below it.</summary>
    private void UpdateIcons()
    {
        foreach (var (checker, icon) in _iconViewsMap)
        {
            var held = PointOf(checker)?.checkerCount ?? 0;
            var fewest = Math.Min(held, _fewest.GetValueOrDefault(checker.triangleIndex + 1, int.MaxValue));
            icon.SetState(
                checker.checkerIndex >= fewest
                    ? InGameLandOnSpotIconState.readyForDelivery
                    : InGameLandOnSpotIconState.enable
            );
        }
    }
}
