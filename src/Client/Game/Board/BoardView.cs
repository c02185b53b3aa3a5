namespace Kestrune.Client.Game;

/// <summary>
/// The board with its points, bar, trays, dice and cube. It shows the position in the game's model, and plays the moves of both
/// sides. The player sits at the bottom, with their home at the right.
/// </summary>
public partial class BoardView : BgViewBehaviour
{
    private const int PointsInARow = 12;

    private readonly Dictionary<int, BoardTriangle> _boardTriangles = [];

    [FromView]
    private readonly Node _triangleContainer = null!;

    [FromView]
    private readonly DoubleCube _doubleCube = null!;

    [FromView]
    private readonly BarView _barView = null!;

    [FromView]
    private readonly BearingView _bearingView = null!;

    [FromView]
    private readonly DiceView _diceView = null!;

    [FromView]
    private readonly MoveHintsView _moveHintsView = null!;

    [FromView]
    private readonly OpeningView _opening = null!;

    [FromView]
    private readonly Node _openingBelow = null!;

    private DragAndDropController _controller = null!;
    private CheckerView? _tempChecker;

    public Node triangleContainer => _triangleContainer;

    public GameModel game => Bg.M.game;

    public RulesValidator rules => Bg.C.rules;

    public BarView bar => _barView;

    public BearingView bearing => _bearingView;

    public DiceView dice => _diceView;

    public MoveHintsView hints => _moveHintsView;

    public OpeningView opening => _opening;

    public DragAndDropController controller => _controller;

    public BgColor playerColor => game.playerColor;

    public BgColor opponentColor => game.opponentColor;

    /// <summary>The point with this number; null if there is none.</summary>
    public BoardTriangle? GetTriangle(int id) => _boardTriangles.GetValueOrDefault(id);

    public IEnumerable<BoardTriangle> GetTriangles() => _boardTriangles.Values;

    /// <summary>Sets whether the player can move checkers.</summary>
    public void SetInteractable(bool isOn)
    {
        _controller.ToggleState(isOn);
        if (isOn)
            return;
        // The marks point at moves that can't be made now.
        Bg.C.hintPoints.RemoveHintPoints();
        foreach (var stack in GetStacks())
            stack.ClearMarks();
    }

    public void StartTurn() => ShowModel();

    public void UndoTurn() => ShowModel();

    /// <summary>Corrects every point that differs from the game's model, and reports it.</summary>
    public void SyncView()
    {
        var message = "";
        foreach (var (id, triangle) in _boardTriangles)
        {
            var expected = game.checkers[id - 1];
            var (count, color) = (triangle.checkerCount, triangle.GetCheckerColor());
            if (expected == count * (int)color && (color != BgColor.NoOwner || count == 0))
                continue;
            message += $"id:{id} modelCheckerCount:{expected} checkerCount:{count} checkerColor{color}\n";
            triangle.Reset(expected);
        }
        if (message != "")
            Bg.ReportError("Board View - sync triangle from server ---" + message);
    }

    /// <summary>Shows which checkers are the player's, while the first dice fall.</summary>
    public void ShowOpening() => _opening.Show(_openingBelow);

    public void UpdateDoubleCube()
    {
        _doubleCube.SetOwner();
        _doubleCube.SetValue(
            game.doubleCubeOwner != BgColor.NoOwner ? game.doubleValue
            : game.maxDoubleValue >= 2 ? game.maxDoubleValue
            : DoubleCube.NoDoubling
        );
    }

    /// <summary>The dice that can still be played, the smaller one first.</summary>
    public List<int> DiceAscending() =>
        game.validDices.Count == 2 ? [.. game.validDices.Order()] : [.. game.validDices];

    public List<int> DiceDescending() =>
        game.validDices.Count == 2 ? [.. game.validDices.OrderDescending()] : [.. game.validDices];

    public void SetCheckerAsAboveAllOtherCheckers(CheckerView checker)
    {
        RemoveCheckerAboveAllOther();
        _tempChecker = checker;
        checker.SetAbove(true);
    }

    public void RemoveCheckerAboveAllOther()
    {
        _tempChecker?.SetAbove(false);
        _tempChecker = null;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _controller = Node.Get<DragAndDropController>()!;
        foreach (var layout in _triangleContainer.FindAll<Layout>(includeInactive: true))
            layout.Enabled = false;
        NumberPoints();
    }

    protected override void Init()
    {
        base.Init();
        Bg.C.hintPoints.SetBoardTriangles(_boardTriangles);
        _controller.SetAreas(GetStacks().Select(stack => stack.area));
        _controller.onAim += ShowWay;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        ShowSurface();
        ShowModel();
    }

    /// <summary>
    /// Numbers the points so that the player's home lies at the bottom right: it has the points 1 to 6 for white, 19 to 24 for
    /// black.
    /// </summary>
    private void NumberPoints()
    {
        var points = _triangleContainer
            .FindAll<BoardTriangle>(includeInactive: true)
            .OrderByDescending(t => t.Node.WorldPosition.Y)
            .ToList();
        var bottom = points.Take(PointsInARow).OrderByDescending(t => t.Node.WorldPosition.X);
        var top = points.Skip(PointsInARow).OrderBy(t => t.Node.WorldPosition.X);
        var place = 0;
        foreach (var triangle in bottom.Concat(top))
        {
            place++;
            var id = playerColor == BgColor.Black ? 25 - place : place;
            triangle.SetId(id);
            triangle.Node.Name = "BoardTriangle_" + id;
            triangle.Node.MoveTo(_triangleContainer, keepWorldPlace: true);
            triangle.area.onElementsMoved += (_, _, _) => Bg.C.game.InvokeOnReachedTriangleEvent(triangle);
            triangle.area.onElementsRemoved += (_, _) => Bg.C.game.InvokeOnLeftTriangleEvent(triangle);
            _boardTriangles.Add(id, triangle);
        }
    }

    private IEnumerable<CheckersDragAndDropArea> GetStacks() =>
        [.. GetTriangles(), bar.bottom, bar.top, bearing.bottom, bearing.top];

    private void ShowModel()
    {
        foreach (var (id, triangle) in _boardTriangles)
            triangle.SetCheckers(game.checkers[id - 1]);
    }
}
