namespace Kestrune.Client.Features.Snakes;

/// <summary>
/// The regular board of snakes and ladders. It is put together from the skin's pieces: the start, rows that lead to the right and
/// to the left by turns, curves between them, and the end. The ground below it is as high as needed.
/// </summary>
public sealed class SnLBoardView : BaseBoardView, ISnLRegularBoardView
{
    private const string TRANSFORM_NAME_START = "NC_StartPoint";
    private const string TRANSFORM_NAME_END = "NC_EndPoint";
    private const string TRANSFORM_NAME_TILE_PREFIX = "NC_Tile_";
    private const string ANIMATION_BOOL_DOUBLE = "Double";

    private const int _tilesPerRow = 9;
    private const int _tilesPerUpwardConnection = 5;
    private const float _waitBeforeDoubleEffect = 0.25f;
    private const float _waitBetweenTilesOnDoubleEffect = 0.1f;

    /// <summary>The least room above the middle of the last row, for the token that stands there.</summary>
    private const float _heightOffset = 100;

    /// <summary>The least room below the middle of the first row.</summary>
    private const float _footOffset = 76;

    private const float _cullingPadding = 60;

    [FromView]
    private readonly Node _startPoint = null!,
        _ways = null!,
        _generatedSectionContainer = null!,
        _backgroundContainer = null!;

    private float? _prevCameraPosition;
    private Routine? _doubling;

    private World World => field ??= Node.FindAbove<World>()!;

    protected override bool Idle => true;

    /// <summary>Whether a board with this number of tiles can be put together from whole pieces.</summary>
    public static bool IsValidAmount(int tiles)
    {
        const int least = 1 + _tilesPerRow + 1;
        return tiles == 1 || (tiles >= least && (tiles - least) % (_tilesPerRow + _tilesPerUpwardConnection) == 0);
    }

    public override void InitializeBoard()
    {
        base.InitializeBoard();
        UpdateView();
        Cull();
    }

    protected override void OnModel()
    {
        Listen(controller.onExclusiveStageStateChange, UpdateView);
        Listen(controller.onDoublePrizeStart, ActivateDoubleHighlight);
        Listen(controller.onDoublePrizeTimerEnd, DeactivateDoubleHighlight);
    }

    protected override void OnLateUpdate()
    {
        if (tilesAmount > 0 && !controller.isExclusiveStageActive && World.Camera.Center.Y != _prevCameraPosition)
            Cull();
    }

    protected override IReadOnlyList<SnLTileView> GenerateBoard()
    {
        var amount = controller.regularTilesCount;
        if (!IsValidAmount(amount))
        {
            QuillmarLogger.Error(
                $"{GetType().Name} has encountered an invalid tile count :{amount} and cannot generate board "
            );
            return [];
        }
        var laid = new List<SnLTileView>();
        var anchor = GenerateSection(controller.GetStartTileTemplate(), _startPoint, 0, 1, laid);
        var next = 1;
        var isRow = true;
        var isToRight = true;
        while (next < amount - 1)
        {
            var length = isRow ? _tilesPerRow : _tilesPerUpwardConnection;
            anchor = GenerateSection(GetSectionTemplate(isRow, isToRight), anchor, next, length, laid);
            next += length;
            if (isRow)
                isToRight = !isToRight;
            isRow = !isRow;
        }
        // The end tile continues the last row, but isToRight already says the direction of the next one.
        if (amount > 1)
            anchor = GenerateSection(controller.GetEndtileTemplate(), anchor, next, 1, laid, isMirrored: isToRight);
        HandleBackground(anchor);
        return laid;
    }

    protected override void ClearBoard()
    {
        base.ClearBoard();
        links.DestroyChildren();
        _generatedSectionContainer.DestroyChildren();
        _ways.DestroyChildren();
    }

    private Template? GetSectionTemplate(bool isRow, bool isToRight) =>
        (isRow, isToRight) switch
        {
            (true, true) => controller.GetTilesRowMovingRight(),
            (true, false) => controller.GetTilesRowMovingLeft(),
            (false, true) => controller.GetTilesRowUpFromLeft(),
            (false, false) => controller.GetTilesRowUpFromRight(),
        };

    /// <param name="template">The piece's view.</param>
    /// <param name="anchor">The node at which the last piece has ended.</param>
    /// <param name="first">The number of the piece's first tile.</param>
    /// <param name="amount">How many tiles the piece has. A missing one is left out, and the others keep their numbers.</param>
    /// <param name="laid">The list to which the tiles are added.</param>
    /// <param name="isMirrored">Whether a piece that leads to the right is turned to the left.</param>
    /// <returns>The node at which this piece ends.</returns>
    private Node GenerateSection(
        Template? template,
        Node anchor,
        int first,
        int amount,
        List<SnLTileView> laid,
        bool isMirrored = false
    )
    {
        if (template == null)
            throw new InvalidOperationException("A piece of the board is missing.");
        var section = template.Create(_generatedSectionContainer);
        if (isMirrored)
            Mirror(section);
        var offset = section.Child(TRANSFORM_NAME_START)!.LocalPosition;
        section.LocalPosition = _generatedSectionContainer.FromWorld(anchor.WorldPosition) - offset;
        // The path has to lie below the tiles of the neighbouring pieces.
        section.Child("way")?.MoveTo(_ways, keepWorldPlace: true);
        for (var number = 1; number <= amount; number++)
        {
            var name = $"{TRANSFORM_NAME_TILE_PREFIX}{number}";
            if (section.Child(name)?.Get<SnLTileView>() is not { } tile)
            {
                QuillmarLogger.Error($"'{template.Name}' has no tile {name}");
                continue;
            }
            tile.SetModel(controller);
            tile.Init(first + number - 1);
            laid.Add(tile);
        }
        return section.Child(TRANSFORM_NAME_END)!;
    }

    /// <summary>Turns a piece to the left, without mirroring what stands on its tiles.</summary>
    private static void Mirror(Node section)
    {
        foreach (var part in section.Children)
        {
            part.LocalPosition = new(-part.LocalPosition.X, part.LocalPosition.Y);
            if (part.Get<Panel>()?.Painter is WayPainter way)
                part.Get<Panel>()!.Painter = way with { Mirrored = !way.Mirrored };
        }
    }

    /// <summary>
    /// Lays pieces of ground above each other, from below the start to above the end, and tells the camera what it can show. A
    /// board that is lower than the view is centred in it.
    /// </summary>
    private void HandleBackground(Node end)
    {
        _backgroundContainer.DestroyChildren();
        if (controller.GetCameraView() is not { } camera)
            return;
        var foot = _startPoint.LocalPosition.Y + _footOffset;
        var height = foot - _backgroundContainer.Parent!.FromWorld(end.WorldPosition).Y + _heightOffset;
        var spare = Math.Max(0, camera.GetWorldSpaceHeightForNormalCamera() - height);
        foot += spare / 2;
        camera.Confine(new(0, foot), height + spare);
        var top = _backgroundContainer.LocalPosition.Y;
        for (var count = 0; top > foot - height - spare; count++)
        {
            if (controller.GetBackground(count % 2 == 0)?.Create(_backgroundContainer) is not { } piece)
                break;
            top -= piece.Height;
            piece.At(0, top - _backgroundContainer.LocalPosition.Y, piece.Width, piece.Height);
        }
    }

    private void Cull()
    {
        var camera = World.Camera;
        _prevCameraPosition = camera.Center.Y;
        var view = World.Node.WorldBounds;
        TryDoCullingYAxis(view.MidY, view.Height / 2 + _cullingPadding * World.Ground.WorldScale);
    }

    private void UpdateView()
    {
        container.Active = !controller.isExclusiveStageActive;
        if (!container.Active)
            return;
        _doubling?.Stop();
        SetTilesAnimationBool(ANIMATION_BOOL_DOUBLE, controller.isDoublePrizeIsActive, tiles.Where(CanBeDoubled));
    }

    private void ActivateDoubleHighlight(int tileIndex) =>
        _doubling = services.StartRoutine(
            SetTilesAnimationBoolAsyncFromOriginTileExpanding(
                ANIMATION_BOOL_DOUBLE,
                _waitBeforeDoubleEffect,
                tileIndex,
                _waitBetweenTilesOnDoubleEffect,
                CanBeDoubled
            )
        );

    private void DeactivateDoubleHighlight()
    {
        _doubling?.Stop();
        SetTilesAnimationBool(ANIMATION_BOOL_DOUBLE, false, tiles);
    }

    private static bool CanBeDoubled(SnLTileView tile) => tile.tileType is not (TileTypes.START or TileTypes.END);
}
