using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// The tray beside the board, in which a game's finds collect. Features with tokens on the board have a row each at the top; the
/// others have places below.
/// </summary>
public sealed class InGamePanelParentView : Component
{
    private const int Columns = 3;
    private const int Places = 9;
    private const float Edge = 8;
    private const float RowStep = 38;
    private const float CutHeight = 16;
    private const float CutEdge = 11;
    private const float Below = 47;

    private static readonly SKSize Step = new(32, 50);

    [FromView]
    private readonly Node _panels = null!,
        _ground = null!,
        _cut = null!,
        _cells = null!,
        _notCounted = null!;

    private readonly List<Node> _shown = [];
    private Node? _explained;

    /// <summary>The names of the features that have a row in the tray, from the top, separated by spaces.</summary>
    public string rows { get; set; } = "";

    /// <summary>The names of the panels with a fixed place below the rows, from the top left, separated by spaces.</summary>
    public string places { get; set; } = "";

    /// <summary>The level from which on a player sees the tray even while it is empty.</summary>
    public int levelOfEmptyTray { get; set; } = 5;

    /// <summary>The node of the tray's nine places, which something else may cover for a while.</summary>
    public Node cells => _cells;

    /// <summary>The middle of the room between the tray and the game's tools, in the scene.</summary>
    public SKPoint placeBelow => Node.ToWorld.MapPoint(new SKPoint(Node.Width / 2, Node.Height + Below));

    private FindsFlight Flight => Node.Get<FindsFlight>()!;

    /// <summary>Whether a feature has its panel in the tray, and not only the button of a challenge.</summary>
    private bool CountsForFeature => _shown.Exists(slot => slot.Get<AwardGamePanelView>() != null);

    /// <summary>Adds a cell to the tray for something that isn't a feature's panel.</summary>
    public void TakeIn(Node cell) => cell.MoveTo(_panels);

    /// <summary>Shows or hides a feature's panel, and gives it its place in the tray.</summary>
    public static void Set(Node slot, Node content, bool isWanted)
    {
        content.Active = isWanted;
        if (isWanted)
            slot.FindAbove<InGamePanelParentView>()?.Lay(slot);
    }

    /// <summary>Shows the tray, since something lies in it now.</summary>
    public static void Reveal(Node slot) => slot.FindAbove<InGamePanelParentView>()?.Show();

    /// <summary>Opens an explanation to the right of the tray, and closes the last one.</summary>
    public static void Explain(Node slot, Node explanation)
    {
        explanation.Active = true;
        if (slot.FindAbove<InGamePanelParentView>() is not { } tray)
            return;
        if (tray._explained is { IsDestroyed: false } last && last != explanation)
            last.Active = false;
        tray._explained = explanation;
        var place = tray.Node.FromWorld(slot.ToWorld.MapPoint(default));
        explanation.At(
            tray.Node.Width + Edge - place.X,
            (slot.Height - explanation.Height) / 2,
            explanation.Width,
            explanation.Height
        );
    }

    /// <inheritdoc cref="FindsFlight.Send"/>
    public static void Send(Node slot, Find find) => slot.FindAbove<InGamePanelParentView>()?.Flight.Send(find);

    /// <summary>
    /// Fades out the panels in the tray's nine places while something else lies over them, or fades them in again.
    /// </summary>
    public void Cover(bool isCovered, double seconds)
    {
        foreach (var cell in _shown.Where(slot => slot.Parent == _panels && !Names(rows).Contains(slot.Name)))
            cell.Tween().Fade(isCovered ? 0 : 1, seconds);
    }

    protected override void OnCreate()
    {
        _ground.Active = _cut.Active = _notCounted.Active = false;
        _panels.Alpha = 0;
        _panels.Hittable = false;
    }

    protected override void OnStart() => Bg.V.game?.board.opening.WhenOver(ExplainEmptyTray);

    private static string[] Names(string list) => list.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// Says in the empty tray that a short game doesn't count for the player's events, since only one in a few does.
    /// </summary>
    private void ExplainEmptyTray()
    {
        if (
            CountsForFeature
            || Bg.M.lobby.GetTableById(Bg.M.gameCollection.tableId) is not { } table
            || !table.IsShortGame()
            || !Bg.C.GetFeaturesAt(table).Any()
        )
            return;
        _notCounted.Active = true;
        Show();
    }

    private void Lay(Node slot)
    {
        if (!_shown.Contains(slot))
            _shown.Add(slot);
        if (Bg.M.player.level >= levelOfEmptyTray)
            Show();
        else
            Arrange();
    }

    /// <summary>Shows the tray after the game's opening, when each feature has said whether the game counts for it.</summary>
    private void Show()
    {
        if (Bg.V.game is { board.opening: { isOver: false } opening })
        {
            opening.WhenOver(Show);
            return;
        }
        _ground.Active = true;
        _panels.Alpha = 1;
        _panels.Hittable = true;
        Arrange();
    }

    private void Arrange()
    {
        _notCounted.Active &= !CountsForFeature;
        var upper = Names(rows);
        var above = _shown.Where(slot => upper.Contains(slot.Name)).OrderBy(slot => upper.IndexOf(slot.Name)).ToArray();
        foreach (var (index, row) in above.Index())
            row.At(Edge, Edge + index * RowStep, row.Width, row.Height);
        var top = Edge + (above.Length > 0 ? above.Length * RowStep + CutHeight : 0);
        _cut.Active = _ground.Active && above.Length > 0;
        _cut.At(CutEdge, top - CutHeight / 2 - 1, Node.Width - 2 * CutEdge, 2);
        _cells.At(Edge, top, _cells.Width, _cells.Height);
        _ground.At(0, 0, Node.Width, top + (_shown.Count > 0 ? _cells : _notCounted).Height + Edge);
        LayCells(_shown.Except(above).ToArray(), top);
    }

    /// <summary>
    /// Lays out the tray's nine places. A panel without a place of its own gets one that is free in this game, or is hidden.
    /// </summary>
    private void LayCells(IReadOnlyCollection<Node> cells, float top)
    {
        var own = Names(places);
        var free = Enumerable
            .Range(0, Places)
            .Where(place => place >= own.Length || cells.All(cell => cell.Name != own[place]))
            .ToList();
        foreach (var cell in cells)
        {
            var place = own.IndexOf(cell.Name);
            if (place < 0)
            {
                cell.Active = free.Count > 0;
                if (free.Count == 0)
                    continue;
                place = free[^1];
                free.RemoveAt(free.Count - 1);
            }
            cell.At(Edge + place % Columns * Step.Width, top + place / Columns * Step.Height, cell.Width, cell.Height);
        }
    }
}
