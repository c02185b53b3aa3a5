using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>One of the 24 points of the board.</summary>
public class BoardTriangle : CheckersDragAndDropArea
{
    private const int TallStack = 6;
    private const double Breath = 0.8;
    private const float Faint = 0.25f;

    [FromView]
    private readonly TextField _tf = null!;

    [FromView]
    private readonly Panel _hintPointImage = null!;

    /// <summary>Marks where the player's checker would land on this point.</summary>
    [FromView]
    private readonly Panel _landing = null!;

    [FromView]
    private readonly Node _metaContainer = null!;

    [FromView]
    private readonly Node _metaContainerBehindCheckers = null!;

    [FromView]
    private readonly Panel _triangleHighlight = null!;

    [FromView]
    private readonly TextField _debugText = null!;

    /// <summary>Whether lessons let the player use this point: take a checker from it, or put one on it.</summary>
    public bool isInteractable { get; private set; } = true;

    /// <summary>The point's number in the game's model, 1 to 24.</summary>
    public int id { get; private set; }

    /// <summary>Holds the pictures that side features put on the point, above the checkers.</summary>
    public Node metaContainer => _metaContainer;

    public Node metaContainerBehindCheckers => _metaContainerBehindCheckers;

    /// <summary>The point's number, 1 to 24, as the player counts from their own home.</summary>
    public int place => game.playerColor == BgColor.Black ? 25 - id : id;

    /// <summary>Whether a single checker of the opponent lies on this point while it is the player's turn.</summary>
    private bool IsBlot => checkerCount == 1 && GetCheckerColor() == game.opponentColor && game.isPlayersTurn;

    public void SetId(int value)
    {
        id = value;
        area.id = value;
    }

    public override void UpdateCheckerColor(BgColor color)
    {
        base.UpdateCheckerColor(color);
        UpdateCount(area);
    }

    public void SetInteractable(bool isOn) => isInteractable = isOn;

    public void ShowHintPoint()
    {
        if (_hintPointImage.Node.Active)
            return;
        _hintPointImage.Node.Active = true;
        var stone = BoardLook.Current.OfColor(game.playerColor);
        _landing.Painter = IsBlot ? null : new CheckerPainter(stone) { Ghost = true };
        _landing.Node.Active = true;
        _landing.Node.WorldPosition = area.GetNextPosition();
        _landing.Tween().Fade(0.7, Breath, Ease.InOutSine, from: 1).Loop(yoyo: true);
    }

    /// <summary>Fades the point's mark for a possible move, or restores it.</summary>
    public void FadeHintPoint(bool isFaded)
    {
        _hintPointImage.Node.Alpha = isFaded ? Faint : 1;
        _landing.Node.Active = !isFaded;
    }

    public void HideHintPoint()
    {
        _hintPointImage.Node.Alpha = 1;
        _hintPointImage.Node.Active = false;
        _landing.Node.Active = false;
        _landing.Tween().Kill();
    }

    /// <summary>Shows or hides a light over the whole point.</summary>
    public void ToggleTriangleHighlight(bool isOn) => _triangleHighlight.Node.Active = isOn;

    /// <summary>Shows or hides the point's number, for developers.</summary>
    public void SetTriangleDebugText(bool isOn)
    {
        _debugText.Node.Active = isOn;
        _debugText.text = $"id:{id}";
    }

    public T? GetMetaIconView<T>(bool includingInactive = false)
        where T : class => _metaContainer.Find<T>(includingInactive);

    protected override void Init()
    {
        base.Init();
        area.stayingCountDelegate = () => IsBlot ? 0 : checkerCount;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _hintPointImage.Painter = _triangleHighlight.Painter = new TargetPainter(place);
        HideHintPoint();
        ToggleTriangleHighlight(false);
        listeners.Add<DragAndDropArea>(area, nameof(area.onElementsCountChanged), UpdateCount);
        listeners.Add<DragAndDropArea>(area, nameof(area.onLayoutUpdate), UpdateCount);
        UpdateCount(area);
    }

    protected override bool CanDrag(DragAndDropArea area)
    {
        if (!isInteractable || !CanSelect(this) || game.PlayerHasCheckersOnBar())
            return false;
        rules.PrepareValidMoves(id);
        if (rules.playerCanBearoff)
            rules.PrepareValidBearoffMoves(id);
        else
            rules.ClearValidBearoffMoves();
        return rules.bearoffMovesAvailible || rules.movesAvailible;
    }

    protected override bool CanDrop(DragAndDropArea area, Node? element) =>
        isInteractable && rules.movesAvailible && (rules.complexMoves.Contains(id) || rules.moves.Contains(id));

    protected override void OnEnterArea(DragAndDropArea area) => ShowHover(true);

    protected override void OnExitArea(DragAndDropArea area) => ShowHover(false);

    protected override void OnClick(DragAndDropArea area)
    {
        if (rules.bearoffMovesAvailible)
        {
            board.CommitBearoffMove(id, null, null);
            rules.ClearValidMoves();
        }
        else if (rules.movesAvailible)
        {
            board.CommitMove(id, null);
            rules.ClearValidBearoffMoves();
        }
        else
            throw new InvalidOperationException("this shouldnt happen..");
    }

    protected override void OnDrop(DragAndDropArea to, DragAndDropArea from, Node? element)
    {
        // After two taps, the checker still glides to this point.
        var isUnderway = element == null;
        if (from.Node.Get<BarSingleView>() != null)
            board.CommitExitMove(this, isUnderway);
        else if (from.Node.Get<BoardTriangle>() is { } source)
            board.CommitMove(source.id, this, isUnderway);
        else
            throw new InvalidOperationException($"OnDropInTriangle from sourceArea:{from} is not allowed");
    }

    /// <summary>Writes the number of checkers on the top one of a tall stack.</summary>
    private void UpdateCount(DragAndDropArea area)
    {
        var count = checkerCount;
        _tf.Node.Active = count >= TallStack;
        if (count < TallStack)
            return;
        _tf.text = count.ToString(System.Globalization.CultureInfo.InvariantCulture);
        _tf.fontColor = GetCheckerColor() == BgColor.Black ? SKColors.White : Tone.Ink;
        _tf.Node.WorldPosition = area.CalculatePosition(count, count - 1);
    }
}
