using SkiaSharp;

namespace Kestrune.Client.Debug;

/// <summary>
/// Lets checkers be dragged on the board of a running game without regard to the rules: to other points, onto the bar or off
/// the board. The server's board changes with each move.
/// </summary>
public sealed class BoardBuilder : Component, IPointerPress, IPointerDrag
{
    private const int Points = 24;

    [FromView]
    private readonly Button _done = null!;

    private BoardView _board = null!;
    private int? _from;

    public static BoardBuilder Create(BoardView board)
    {
        var builder = new SceneObjectRef("boardBuilder").Instantiate<BoardBuilder>(board.Node);
        builder._board = board;
        return builder;
    }

    public void OnPointerDown(PointerEvent e)
    {
        _from = Find(e.Position, place => Bg.M.game.checkers[place] != 0);
        Mark(_from, true);
    }

    public void OnPointerUp(PointerEvent e) => Mark(_from, false);

    public void OnBeginDrag(PointerEvent e) { }

    public void OnDrag(PointerEvent e) { }

    public void OnEndDrag(PointerEvent e)
    {
        if (_from is { } from && Find(e.Position, place => CanDrop(from, place)) is { } to && to != from)
            BoardTester.SetCustomBoard(Move(from, to));
    }

    protected override void OnCreate() => _done.OnClick.Add(() => Node.Destroy());

    /// <summary>
    /// Whether a checker can be put down at a place: a point without checkers of the other colour, or its own side's bar or tray.
    /// </summary>
    private static bool CanDrop(int from, int to)
    {
        var checkers = Bg.M.game.checkers;
        return to >= Points
            ? OwnerOf(to) == Math.Sign(checkers[from])
            : Math.Sign(checkers[from]) != -Math.Sign(checkers[to]);
    }

    private static int[] Move(int from, int to)
    {
        int[] checkers = [.. Bg.M.game.checkers];
        var one = Math.Sign(checkers[from]);
        checkers[from] -= one;
        checkers[to] += one;
        return checkers;
    }

    /// <summary>The <see cref="BgColor"/> that owns a bar or tray: white has the even places, black the odd ones.</summary>
    private static int OwnerOf(int place) => (int)(place % 2 == 0 ? BgColor.White : BgColor.Black);

    /// <summary>Finds the place under the pointer, as an index in the game's list of checkers; null when none fits.</summary>
    private int? Find(SKPoint point, Func<int, bool> isFitting)
    {
        IEnumerable<(int Place, Node Area)> places =
        [
            .. _board.GetTriangles().Select(triangle => (triangle.id - 1, triangle.Node)),
            (GameModel.BarOf(BgColor.White), _board.bar.white.Node),
            (GameModel.BarOf(BgColor.Black), _board.bar.black.Node),
            (GameModel.TrayOf(BgColor.White), _board.bearing.white.Node),
            (GameModel.TrayOf(BgColor.Black), _board.bearing.black.Node),
        ];
        foreach (var (place, area) in places)
            if (area.WorldBounds.Contains(point) && isFitting(place))
                return place;
        return null;
    }

    private void Mark(int? place, bool isOn)
    {
        if (place is { } point and < Points)
            _board.GetTriangle(point + 1)?.ToggleTriangleHighlight(isOn);
    }
}
