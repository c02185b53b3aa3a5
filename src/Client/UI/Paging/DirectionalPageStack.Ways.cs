namespace Kestrune.Client.UI;

/// <summary>Finds out which page of the stack has to slide, from where and to where.</summary>
public partial class DirectionalPageStack
{
    private AutoMoveAction ResolveAutoMove(AutoMoveRequest request)
    {
        var (endTransform, endId) = Find(request);
        var start = FindPage(currentId);
        var step = (endTransform?.Index ?? -1) - (start?.Index ?? -1);
        var farX = Math.Abs(step) < 2 ? nextCenterX : outsideX;
        var move = new AutoMoveAction
        {
            startId = currentId,
            startTransform = start,
            endId = endId,
            endTransform = endTransform,
            ease = transitionEase,
        };
        if (start != null && step < 1)
            return move with
            {
                direction = step < 0 ? Direction.Right : Direction.None,
                target = start,
                targetNext = GetNextById(currentId)?.page,
                startX = centerX,
                endX = endId == -1 ? nextCenterX : farX,
                endTransformNext = endTransform == null ? null : GetNextById(endId)?.page,
            };
        var next = GetNextById(endId)?.page;
        if (start == null && next?.Index == 0)
        {
            // A page that was slid away lies below all others now, so it can't follow the target.
            LogForDebug("the weired case where targetNext is also the hidden current in leaderboard mode");
            next = null;
        }
        return move with
        {
            direction = Direction.Left,
            target = endTransform,
            targetNext = next,
            startX = farX,
            endX = centerX,
        };
    }

    private (Node? page, int id) Find(AutoMoveRequest request)
    {
        if (request.dest != null)
            return (request.dest, _viewIds[request.dest]);
        if (request.offset is { } offset)
            return GetById(currentId, offset) ?? (FindPage(currentId), currentId);
        var id = request.destId ?? throw new InvalidOperationException($"doesnt have a dest:{request}");
        return (FindPage(id), id);
    }

    /// <summary>
    /// Finds the page that a drag moves: the current one (if any) for a drag to the right, or else the next one.
    /// </summary>
    private InputMoveAction? ResolveInputMove(float deltaX)
    {
        if (deltaX >= 0 && FindPage(currentId) is { } current)
            return new(
                Direction.Right,
                currentId,
                current,
                GetNextById(currentId)?.page,
                prev: GetPrevById(currentId)?.page
            );
        return GetNextById(currentId) is ({ } next, var id)
            ? new(Direction.Left, id, next, GetNextById(id)?.page, prev: null)
            : null;
    }

    /// <summary>Finds out where a page has to slide when the player has let it go.</summary>
    private AutoMoveAction ResolveAutoMove(InputMoveAction drag)
    {
        var x = GetX(drag.target);
        var isLeaving = drag.startDirection == Direction.Right;
        var isTurned = _inputController.swipe == drag.startDirection || (isLeaving ? x > maxX : x < minX);
        var endId = isTurned ? GetById(currentId, isLeaving ? -1 : 1)!.Value.id : currentId;
        return new AutoMoveAction
        {
            startId = currentId,
            startTransform = FindPage(currentId),
            endId = endId,
            endTransform = FindPage(endId),
            target = drag.target,
            targetNext = drag.targetNext,
            direction = drag.startDirection,
            startX = x,
            endX = isLeaving == isTurned ? nextCenterX : centerX,
            ease = snapTransitionEase,
        };
    }

    /// <summary>A request for a page: by its id, by its distance from the present page, or the page itself.</summary>
    private sealed record AutoMoveRequest(bool animated, int? destId = null, int? offset = null, Node? dest = null);

    private sealed record InputMoveAction(
        Direction startDirection,
        int targetId,
        Node target,
        Node? targetNext,
        Node? prev
    );

    private sealed record AutoMoveAction
    {
        public int startId { get; init; }
        public Node? startTransform { get; init; }
        public int endId { get; init; }
        public Node? endTransform { get; init; }

        /// <summary>The page to show beside <see cref="endTransform"/>; null for none.</summary>
        public Node? endTransformNext { get; init; }

        /// <summary>The page that slides; null only when there is neither a page to leave nor one to show.</summary>
        public Node? target { get; init; }

        /// <summary>The page that slides along behind <see cref="target"/>; null when there is none.</summary>
        public Node? targetNext { get; init; }
        public Direction direction { get; init; }
        public float startX { get; init; }
        public float endX { get; init; }
        public required Ease ease { get; init; }
    }
}
