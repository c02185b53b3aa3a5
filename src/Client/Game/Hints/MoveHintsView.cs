/*
 * Demonstrates the suggested moves with copies of checkers, leaving the real ones where they are.
 * ShowHints turns the server's steps into one path per checker, CreateMoveHintView places two
 * copies for each path, and AnimateHints strings their glides into a single looping sequence. The
 * copies live in _container and the sequence in _hintSeq; HideHints clears both, and runs when the
 * demonstration ends and whenever play goes on. Positions are calculated once, before the
 * animation starts, so a change on the board has to end the demonstration.
 */
using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>Shows the move that the server suggests: copies of the checkers glide over the board and vanish again.</summary>
public class MoveHintsView : BgViewBehaviour
{
    /// <summary>
    /// These two indices stand beside the numbers of the triangles, so that a path can begin on the
    /// bar or end in the tray. MoveHintData writes them and AreaOf turns them back into places.
    /// </summary>
    public const int BAR_IDX = 25;
    public const int BEARING_IDX = 26;

    private const float Pulse = 1.2f;

    [FromView]
    private readonly Node _container = null!;

    /// <summary>
    /// Stays in force after the demonstration until the next ShowHints that isn't ignored, so it
    /// also affects hintsDisplayDelay.
    /// </summary>
    private MoveHintConfig? _overrideConfig;
    private Sequence? _hintSeq;

    /// <summary>The copy of a checker that shows a suggested move by gliding over the board.</summary>
    public Template hintCheckerTemplate { get; set; } = null!;

    /// <summary>The copy of a checker that marks where a suggested move begins.</summary>
    public Template hintOriginCheckerTemplate { get; set; } = null!;

    public MoveHintConfig defaultConfig { get; } = new();

    public MoveHintConfig config => _overrideConfig ?? defaultConfig;

    public float hintsDisplayDelay => config.hintsDisplayDelay;

    private static GameModel game => Bg.M.game;

    private BoardView Board => Node.FindAbove<BoardView>()!;

    public void ShowHints(MoveHintConfig? overrideConfig = null)
    {
        // A demonstration that is still running goes on undisturbed, and the ignored call isn't
        // reported as an event.
        if (_hintSeq is { IsDone: false })
            return;
        // The config must be set before AnimateHints, which reads its durations while it builds
        // the sequence.
        _overrideConfig = overrideConfig;
        HideHints();
        if (game.moveHints is { } hints)
        {
            // FromServerData gives null for a step of unknown kind, and OfType drops it, so the
            // remaining steps are still shown.
            var steps = hints.Select(MoveHintData.FromServerData).OfType<MoveHintData>();
            AnimateHints([.. MoveHintPath.Resolve(steps).Select(CreateMoveHintView)]);
        }
        Bg.ReportEvent(
            BgTrackedEvent.FtueMoveHintShow,
            "",
            new Dictionary<string, object?> { ["turn"] = game.playerTurnsCount }
        );
    }

    public void HideHints()
    {
        // The sequence has to stop before its checkers are destroyed, or it would go on moving
        // nodes that no longer exist. With nothing on show, this method does no harm.
        _hintSeq?.Kill();
        _hintSeq = null;
        _container.DestroyChildren();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(game, nameof(game.onMoveHintsUpdate), OnMoveHintsUpdate);
        listeners.Add(game, nameof(game.onGameEnd), HideHints);
        listeners.Add(Bg.C.game, nameof(GameController.onUndoEnd), HideHints);
        if (Node.FindAbove<GameView>() is { } view)
            listeners.Add(view, nameof(view.onTurnDone), HideHints);
        // A rejected drop needs no listener here, because the start of the drag has already hidden
        // the hints.
        foreach (var area in Board.controller.GetAreas())
        {
            listeners.Add<DragAndDropArea>(area, nameof(area.onClick), _ => HideHints());
            listeners.Add(area, nameof(area.onDragStart), new Action<DragAndDropArea, Node>((_, _) => HideHints()));
            listeners.Add(
                area,
                nameof(area.onDropAccepted),
                new Action<DragAndDropArea, DragAndDropArea, Node?>((_, _, _) => HideHints())
            );
        }
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        HideHints();
    }

    /// <summary>
    /// New hints are only logged, as showing them waits for ShowHints. Hints that have been
    /// withdrawn end a running demonstration.
    /// </summary>
    private void OnMoveHintsUpdate()
    {
        if (game.moveHints is { } hints)
            Bg.Report("Hint moves arrived from server:" + string.Join(';', hints.Select(h => string.Join(',', h))));
        else
            HideHints();
    }

    /// <summary>
    /// An index other than the two constants must belong to a triangle of the board, since the
    /// result is used without a check for null.
    /// </summary>
    internal DragAndDropArea AreaOf(int index) =>
        index switch
        {
            BAR_IDX => Board.bar.bottom.area,
            BEARING_IDX => Board.bearing.bottom.area,
            _ => Board.GetTriangle(index)!.area,
        };

    /// <summary>
    /// Leaves out the opponent's checkers, so a copy that hits a lone one lands on the first place
    /// of the point, not on top of it.
    /// </summary>
    private static int CountOwn(DragAndDropArea area) =>
        area.Elements<CheckerView>().Count(checker => checker.color == game.playerColor);

    private HintChecker CreateMoveHintView(MoveHintPath path)
    {
        var start = AreaOf(path.From);
        // At least 1, so that a start without own checkers still yields a valid first place.
        var count = Math.Max(CountOwn(start), 1);
        // The topmost checker leaves first. On a stack of five, startIndex 0 takes place 4 and
        // startIndex 1 takes place 3.
        var from = Local(start.CalculatePosition(count, count - 1 - path.startIndex));
        var landings = path
            .pathIndices.Skip(1)
            .Select(index =>
            {
                var area = AreaOf(index);
                // Only at its last point does a checker stay, so only there do earlier arrivals
                // raise the stack. With two own checkers lying there, endIndex 0 lands on place 2
                // and endIndex 1 on place 3.
                var place = CountOwn(area) + (index == path.To ? path.endIndex : 0);
                return Local(area.CalculatePosition(place + 1, place));
            });
        Create(hintOriginCheckerTemplate, from);
        return new HintChecker(path.From == BAR_IDX, Create(hintCheckerTemplate, from), from, [.. landings]);
    }

    private Node Create(Template template, SKPoint place)
    {
        var checker = template.Create<CheckerView>(_container);
        checker.SetColor(game.playerColor);
        checker.Node.LocalPosition = place;
        return checker.Node;
    }

    /// <summary>
    /// The copies are placed and moved by local position, so each place on the board is first
    /// converted into the container's space.
    /// </summary>
    private SKPoint Local(SKPoint place) => _container.FromWorld(place);

    private void AnimateHints(List<HintChecker> checkers)
    {
        var entering = checkers.Where(c => c.IsEntering).ToList();
        var isSplit = entering.Count > 1;
        Bg.Report($"Hints Animate numExitBarMoves:{entering.Count} orderDisplayByChecker:{isSplit}");
        _hintSeq = this.Tween().Sequence();
        // All checkers must have entered from the bar before one of them can go on.
        if (isSplit)
        {
            // Two checkers with the ways 25-20-14 and 25-22 are shown as 25-20, 25-22, 20-14.
            // Those without a second leg are left out of the second pass, where they would only
            // add an empty pause.
            entering.ForEach(checker => AddLegs(checker, 0, 1));
            entering.FindAll(checker => checker.Landings.Length > 1).ForEach(c => AddLegs(c, 1, c.Landings.Length));
        }
        foreach (var checker in checkers)
            if (!isSplit || !checker.IsEntering)
                AddLegs(checker, 0, checker.Landings.Length);
        // The rest is part of the sequence, so it follows each round, the last one included,
        // before HideHints clears the board.
        _hintSeq.Wait(config.hintsDisplayHold);
        _hintSeq.Loop(config.hintMoveAnimLoopCount).OnDone(HideHints);
    }

    /// <summary>
    /// Appends the legs from first up to, but not including, end, then a pause. With the default
    /// config, a checker with one leg takes 0.5 + 0.3 + 0.75 + 0.2 = 1.75 seconds.
    /// </summary>
    private void AddLegs(HintChecker checker, int first, int end)
    {
        for (var leg = first; leg < end; leg++)
        {
            if (leg == 0)
            {
                // Each pulse is one swing up and one back, so the loop count is doubled. By
                // default, four swings of 0.125 seconds fill the 0.5 seconds, and the even number
                // brings the checker back to its normal size.
                var half = config.anticipationAnimDuration / (2 * config.anticipationAnimLoopCount);
                _hintSeq!.Append(
                    checker
                        .Node.Tween()
                        .Scale(Pulse, half, Ease.InOutSine, from: 1)
                        .Loop(2 * config.anticipationAnimLoopCount, yoyo: true)
                );
                _hintSeq.Wait(config.hintAnticipationAnimHold);
            }
            // The explicit start of each leg puts the checker back in place when the sequence
            // loops; without it, the next round would begin where the last one ended.
            _hintSeq!.Append(
                checker
                    .Node.Tween()
                    .MoveLocal(
                        checker.Landings[leg],
                        config.hintMoveAnimDuration,
                        config.hintMoveAnimEase,
                        from: leg == 0 ? checker.Start : checker.Landings[leg - 1]
                    )
            );
        }
        _hintSeq!.Wait(config.hintMoveAnimHold);
    }

    private sealed record HintChecker(bool IsEntering, Node Node, SKPoint Start, SKPoint[] Landings);
}
