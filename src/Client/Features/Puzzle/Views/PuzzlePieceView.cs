using System.Collections;

namespace Kestrune.Client.Features.Puzzle;

/// <summary>A piece of wood on the picture, with its price. When it is open, only its seam is left.</summary>
public sealed class PuzzlePieceView : Component
{
    public const string ANIMATION_IDLE_PIECE_LOCKED = "piece_lock_idle";
    public const string ANIMATION_TRANSITION_TO_UNLOCK = "piece_transition_to_unlock";
    public const string ANIMATION_LAST_PIECE_TRANSITION_TO_UNLOCK = "last_piece_transition_to_unlock";
    public const string ANIMATION_IDLE_UNLOCK = "piece_unlock_idle";

    /// <summary>The least width of a piece at which its price has the full size.</summary>
    private const float RoomForPrice = 185;

    [FromView("wood")]
    private readonly Button _pieceButton = null!;

    [FromView("wood")]
    private readonly Panel _wood = null!;

    [FromView]
    private readonly Panel _seam = null!,
        _price = null!;

    [FromView]
    private readonly Label _costText = null!;

    private readonly Listeners _listeners = new();
    private BasePuzzleController _controller = null!;
    private int _pieceIndex;
    private bool _isInUnlockRoutine;

    public Button button => _pieceButton;

    private Animator Anim => Node.Get<Animator>()!;

    /// <summary>Gives the piece the shape of its place in the picture.</summary>
    public void Cut(JigsawPainter shape)
    {
        // On a small piece, the price would otherwise lie under the neighbours' knobs.
        var scale = Math.Min(1, Node.Width / RoomForPrice);
        _price.Node.Scale = new(scale, scale);
        _wood.Painter = shape;
        _seam.Painter = shape with { IsSeam = true };
    }

    public void Init(BasePuzzleController controller, int pieceIndex, Action<int> onClickCallback)
    {
        (_controller, _pieceIndex) = (controller, pieceIndex);
        _pieceButton.OnClick.RemoveAll();
        _pieceButton.OnClick.Add(() => onClickCallback(_pieceIndex));
        Anim.KeepStateOnDisable(true);
        _listeners.Remove();
        _listeners.Add(controller.onPuzzlePieceUnlocked, UpdateView);
        _listeners.Add(controller.onPuzzlePieceBalanceChanged, UpdateView);
        UpdateView();
    }

    public IEnumerator PlayUnlockAnimationRoutine()
    {
        _isInUnlockRoutine = true;
        yield return Open(ANIMATION_TRANSITION_TO_UNLOCK);
        _isInUnlockRoutine = false;
    }

    public IEnumerator PlayLastPieceUnlockAnimation() => Open(ANIMATION_LAST_PIECE_TRANSITION_TO_UNLOCK);

    protected override void OnDestroy()
    {
        _listeners.Remove();
        base.OnDestroy();
    }

    private IEnumerator Open(string state)
    {
        // The opening piece flies over its neighbours, which can be clicked through it.
        _pieceButton.Node.Hittable = false;
        Node.MoveToFront();
        return Anim.PlaySingleState(state);
    }

    private void UpdateView()
    {
        // An update would break off the animation, or reach a piece that another picture has replaced.
        if (_isInUnlockRoutine || IsDestroyed)
            return;
        if (_controller.IsPieceUnlocked(_pieceIndex))
        {
            _pieceButton.Interactable = false;
            Anim.Play(ANIMATION_IDLE_UNLOCK);
            return;
        }
        _costText.Text = $"{_controller.GetPieceCost(_pieceIndex)}";
        _price.Node.Alpha = _controller.CanAffordPiece(_pieceIndex) ? 1 : 0.6f;
        Anim.Play(ANIMATION_IDLE_PIECE_LOCKED);
    }
}

/// <summary>Lays out the pieces of a picture in a grid, row by row.</summary>
public sealed class PuzzlePiecesOrder : Component
{
    [FromView]
    private readonly Template _piece = null!;

    private List<PuzzlePieceView>? _orderedPuzzlePieces;

    /// <summary>The number of pieces that cover the picture. Set in the view's file.</summary>
    public int pieces { get; set; } = 1;

    /// <summary>In how many columns the pieces of a picture lie. There are never more rows than columns.</summary>
    public static int ColumnsOf(int pieces)
    {
        var columns = (int)Math.Ceiling(Math.Sqrt(pieces));
        while (pieces % columns != 0)
            columns++;
        return columns;
    }

    public IReadOnlyList<PuzzlePieceView> GetOrderedPieces() => _orderedPuzzlePieces ??= Cut();

    private List<PuzzlePieceView> Cut()
    {
        Scene.Layouts.Settle();
        var columns = ColumnsOf(pieces);
        var rows = pieces / columns;
        var (width, height) = (Node.Width / columns, Node.Height / rows);
        return
        [
            .. Enumerable
                .Range(0, pieces)
                .Select(index =>
                {
                    var (row, column) = Math.DivRem(index, columns);
                    var piece = _piece.Create<PuzzlePieceView>(Node);
                    piece.Node.At(column * width, row * height, width, height);
                    piece.Cut(
                        new JigsawPainter
                        {
                            Columns = columns,
                            Rows = rows,
                            Index = index,
                        }
                    );
                    return piece;
                }),
        ];
    }
}
