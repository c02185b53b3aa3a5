/*
 * Builds the lava quest's board from the skin's templates and plays the jumps over it. When the
 * lounge is ready or the player is assigned, UpdateView creates the stones and then the figures,
 * which start on the stone of the previous stage. MovementRoutine moves them on from stone to
 * stone, so it needs the tiles and views that UpdateView has left in the fields. Figures that jump
 * are children of _remainingContainer, while the fallen are children of their stone and so sink
 * with it.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.LavaQuest;

/// <summary>
/// The board of stones that lead over the lava. All who are still in the quest jump on, and the stone behind them sinks with
/// those who have fallen.
/// </summary>
public sealed class LavaQuestBoardView : LoungeModule<BaseLavaQuestController>, ILavaQuestBoardView
{
    private const int MAX_DROPPED_VISUAL_COUNT = 5;

    [FromView]
    private readonly Node _container = null!,
        _boardParent = null!,
        _remainingContainer = null!;

    /// <summary>
    /// The index is the stage: figures at stage 2 stand on _tiles[2], and their next jump leads to
    /// _tiles[3].
    /// </summary>
    private readonly List<LavaQuestTileView> _tiles = [];
    /// <summary>
    /// The figures that jump after the player, in the order of their creation, which is also the
    /// order of their jumps. The player's own figure is not among them.
    /// </summary>
    private readonly List<LavaQuestCompetitorView> _remainingCompetitorViews = [];
    private LavaQuestCompetitorView? _playerView;

    /// <summary>The seconds before the first jump.</summary>
    public double waitBeforeMovingAvatars { get; set; } = 1;

    public double playerMoveDuration { get; set; } = 1;

    public double competitorMoveDuration { get; set; } = 1;

    /// <summary>The seconds from the player's jump to that of the first competitor.</summary>
    public double playerMoveWaitDuration { get; set; } = 1;

    public double delayBetweenCompetitors { get; set; } = 0.2;

    public void DisableContainer() => _container.Active = false;

    public IEnumerator MovementRoutine()
    {
        yield return Wait.Seconds(waitBeforeMovingAvatars);
        // A player who has fallen stays behind; the others jump on once.
        var last = controller.playerShouldMove ? controller.currentStage : controller.previousStage + 1;
        // From previous stage 2 to current stage 4, a player who moves on jumps to stones 3 and 4,
        // while stones 2 and 3 sink. For a fallen player last is 3, so the others jump once and
        // stone 2 sinks with the player. The second condition ends the loop at the last stone,
        // which has no next one.
        for (var stage = controller.previousStage; stage < last && stage + 1 < _tiles.Count; stage++)
        {
            yield return MoveTo(_tiles[stage + 1]);
            yield return _tiles[stage].BlowUpRoutine(services);
        }
    }

    protected override void OnModel()
    {
        Listen(controller.onLoungeReady, UpdateView);
        Listen(controller.onAssignedToLavaQuest, UpdateView);
    }

    private IEnumerator MoveTo(LavaQuestTileView tile)
    {
        // One target serves all the figures, since the offsets that set them apart lie inside the
        // views and travel along.
        var target = PlaceOf(tile);
        if (controller.playerShouldMove)
        {
            services.PlaySound(LavaQuestLounge.SOUND_PLAYER_JUMP);
            services.StartRoutine(_playerView!.MoveCompetitor(target, playerMoveDuration));
            yield return Wait.Seconds(playerMoveWaitDuration);
        }
        foreach (var competitor in _remainingCompetitorViews)
        {
            services.PlaySound(LavaQuestLounge.SOUND_COMPETITOR_JUMP);
            var jump = competitor.MoveCompetitor(target, competitorMoveDuration);
            // The last jump is awaited, so that the stone behind sinks only after it; the earlier
            // ones are merely started. With three competitors and a delay of 0.2, the jumps begin
            // at 0, 0.2 and 0.4 seconds.
            if (competitor == _remainingCompetitorViews[^1])
                yield return jump;
            else
            {
                services.StartRoutine(jump);
                yield return Wait.Seconds(delayBetweenCompetitors);
            }
        }
    }

    private void UpdateView()
    {
        _container.Active = controller.isAssignedToLavaQuest;
        if (!_container.Active)
            return;
        BuildBoard();
        PlaceFigures(Math.Min(controller.previousStage, _tiles.Count - 1));
    }

    private void BuildBoard()
    {
        _boardParent.DestroyChildren();
        _tiles.Clear();
        var board = controller.skin!.viewTemplates["LavaQuestBoard"].Create(_boardParent);
        // The list's own length is the next number to look for: NC_Tile_0, then NC_Tile_1, until
        // one is missing. A gap in the template's numbers would cut off the stones after it.
        while (board.Descendant($"NC_Tile_{_tiles.Count}")?.Get<LavaQuestTileView>() is { } tile)
            _tiles.Add(tile);
        // At previous stage 2, stones 0 and 1 have sunk. Stone 2 stays, since the figures start
        // there.
        foreach (var tile in _tiles.Take(controller.previousStage))
            tile.ShowGone();
        board.Descendant("NC_Prize_Amount")!.Find<Label>()!.Text = Currency.Long(
            controller.GetPlanPrizePool?.GetGoodsCoinsValue() ?? 0
        );
    }

    private void PlaceFigures(int stage)
    {
        // Removes just the figures in this container. Those on the stones went with the old board
        // in BuildBoard, which therefore has to run first.
        _remainingContainer.DestroyChildren();
        _remainingCompetitorViews.Clear();
        var dropped = controller.droppedCompetitors.Take(MAX_DROPPED_VISUAL_COUNT).ToArray();
        // The fallen take their share of the places first, and the others get what is left.
        // Indices count the remaining ones first: with 4 remaining and 2 fallen, index 5 means
        // dropped[1].
        var remaining = controller.remainingCompetitors.Take(CompetitorOffsets.Count - dropped.Length).ToArray();
        var (player, width, otherWidth) = CompetitorOffsets.Among(dropped.Length + remaining.Length);
        // Created from back to front, since later ones are drawn over earlier ones.
        foreach (var index in Enumerable.Range(0, dropped.Length + remaining.Length).OrderBy(DepthOf))
            if (index < remaining.Length)
                CreateOther(index, remaining[index], _remainingContainer);
            else
                CreateOther(index, dropped[index - remaining.Length], _tiles[stage].competitorContainer);
        // Created last, so that the player is drawn over the others in the same parent.
        _playerView = Create(
            controller.playerShouldMove ? _remainingContainer : _tiles[stage].competitorContainer,
            player,
            width
        );
        controller.GetUserImage(_playerView.ShowPicture);

        void CreateOther(int index, LavaQuestCompetitorModel competitor, Node parent)
        {
            var view = Create(parent, CompetitorOffsets.Of(index), otherWidth);
            view.SetFrame(index);
            controller.GetOpponentImage(competitor.fbId, competitor.avatarId, view.ShowPicture);
            if (parent == _remainingContainer)
                _remainingCompetitorViews.Add(view);
        }

        LavaQuestCompetitorView Create(Node parent, CompetitorOffsets.Offset offset, float size)
        {
            var view = controller
                .skin!.viewTemplates["LavaQuestCompetitorView"]
                .Create<LavaQuestCompetitorView>(parent);
            // A figure in _remainingContainer has to be moved to the stone, while one in the
            // stone's own container is there already.
            if (parent == _remainingContainer)
                view.Node.LocalPosition = PlaceOf(_tiles[stage]);
            view.Place(offset, size);
            return view;
        }
    }

    private static float DepthOf(int index) => CompetitorOffsets.Of(index).Y;

    /// <summary>Where competitors land on a stone, in the coordinates of the container in which they jump.</summary>
    private SKPoint PlaceOf(LavaQuestTileView tile) =>
        _remainingContainer.FromWorld(tile.competitorContainer.WorldCenter);
}
