using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>
/// Shows in the first seconds of a game which checkers are the player's. New players also see which way these checkers go.
/// The game goes on meanwhile, and a press ends the opening.
/// </summary>
public sealed class OpeningView : BgViewBehaviour
{
    private const double ComingTime = 0.26;
    private const float ShownTime = 3.2f;
    private const double LeavingTime = 0.3;
    private const double LightTime = 1.6;

    /// <summary>The number of neighbouring points that the opening's card covers.</summary>
    private const int PointsUnderCard = 4;

    private readonly List<Action> _later = [];

    [FromView]
    private readonly Node _card = null!,
        _words = null!,
        _rims = null!;

    [FromView]
    private readonly Panel _checker = null!;

    [FromView]
    private readonly TextField _colour = null!;

    [FromView]
    private readonly Node _dieGlow = null!;

    private Node? _below;
    private WayHome? _way;
    private bool _isOver;
    private int _showings;

    /// <summary>The player's level from which on the opening no longer shows the way of the checkers.</summary>
    public int levelWithoutWay { get; set; } = 5;

    /// <summary>Whether the opening is over, or isn't shown in this game.</summary>
    public bool isOver => _isOver || !game.showFirstRoll || Bg.C.game.IsTutorial();

    /// <summary>The middle of the words on the card, in the coordinates of the stage.</summary>
    public SKPoint wordsMiddle => _words.WorldCenter;

    private static GameModel game => Bg.M.game;

    private BoardView Board => Node.FindAbove<BoardView>()!;

    /// <summary>Runs an action as soon as the opening no longer needs the board.</summary>
    public void WhenOver(Action then)
    {
        if (isOver)
            then();
        else
            _later.Add(then);
    }

    /// <summary>Shows the opening when the dice are about to fall.</summary>
    /// <param name="below">The node that lies under all checkers.</param>
    public void Show(Node below)
    {
        if (_below != null || !Bg.C.game.CanShowStartTurnPopup())
            return;
        _below = below;
        ShowCard();
        if (Bg.M.player.level < levelWithoutWay)
            ShowWay();
        Stay();
    }

    /// <summary>Lights the higher die, whose side begins, if the opening is still shown.</summary>
    public void Light(DieView die)
    {
        _dieGlow.Active = _below != null && !_isOver;
        _dieGlow.WorldPosition = die.Node.WorldCenter;
    }

    /// <summary>
    /// Shows or hides the words on the card, and lets the opening stay longer. The words are hidden while the card holds the
    /// notice that both sides have thrown the same.
    /// </summary>
    /// <returns>Whether the card is shown.</returns>
    public bool ShowWords(bool isShown)
    {
        _words.Active = isShown;
        Stay();
        return _below != null && !_isOver;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _card.Active = _dieGlow.Active = false;
        listeners.Add(Scene.System<Pointer>().Pressed, _ => End());
        listeners.Add(Bg.C.game, nameof(GameController.onTurnStart), OnTurnStart);
        listeners.Add(Bg.C.rules, nameof(RulesValidator.onCheckerMoved), (RulesValidator.CheckerEvent _) => End());
        listeners.Add<BoardTriangle>(Bg.C.game, nameof(GameController.onTriangleLeft), _ => End());
    }

    /// <summary>Called when a turn starts. An opening that hasn't been shown by then is left out.</summary>
    private void OnTurnStart()
    {
        if (_below != null)
            return;
        _isOver = true;
        DoLater();
    }

    private void Stay()
    {
        var showing = ++_showings;
        Timer.Delay(ShownTime, End, () => IsDestroyed || showing != _showings);
    }

    private void ShowCard()
    {
        _card.Active = true;
        _card.LocalPosition = FindRoom();
        _checker.Painter = new CheckerPainter(BoardLook.Current.OfColor(game.playerColor));
        _colour.SetTextMapping(game.playerColor == BgColor.Black ? "opening dark" : "opening light");
        _card.Tween().Fade(1, ComingTime, Ease.OutQuad, from: 0);
        _card.Tween().Scale(1, ComingTime, Ease.Bezier(.2f, 1.25f, .35f, 1), from: .92);
    }

    /// <summary>Finds room for the card, on empty points if there are enough side by side.</summary>
    private SKPoint FindRoom()
    {
        var points = Board.GetTriangles().ToDictionary(point => point.place, point => point.checkerCount);
        int[] firsts = [2, 1, 3, 7, 8, 9, 19, 20, 21, 13, 14, 15];
        var first = firsts.FirstOrDefault(
            first => Enumerable.Range(first, PointsUnderCard).All(point => points.GetValueOrDefault(point) == 0),
            2
        );
        var (one, other) = (BoardGeometry.PointX(first), BoardGeometry.PointX(first + PointsUnderCard - 1));
        var y = BoardGeometry.IsTop(first) ? 720 - 520 - _card.Height : 520;
        return new((one + other) / 2 + 1, y + _card.Height / 2);
    }

    private void ShowWay()
    {
        _way = _below!.Find<WayHome>(includeInactive: true)!;
        var farthest = 1;
        foreach (var point in Board.GetTriangles())
        {
            var isOwn = point.GetCheckerColor() == game.playerColor;
            for (var i = 0; i < Math.Min(point.checkerCount, BoardGeometry.StackHeight); i++)
            {
                var place = BoardGeometry.CheckerAt(point.place, i);
                if (isOwn)
                {
                    Put(_below, new OwnGlowPainter(), place);
                    Put(_rims, new OwnRimPainter(), place);
                }
                else
                    Put(_rims, new TheirDuskPainter(), place);
            }
            if (isOwn && point.checkerCount > 0)
                farthest = Math.Max(farthest, point.place);
        }
        _way.Lay(farthest);
        _below.Active = true;
        _below.Tween().Fade(1, ComingTime, from: 0);
        _rims.Tween().Fade(1, ComingTime, from: 0);
        _way.Tween().Number(0, 2, 2 * LightTime, at => _way.light = (float)(at % 1));
    }

    private static void Put(Node layer, Painter painter, SKPoint place)
    {
        const float size = BoardGeometry.Checker;
        var node = new Node("light", layer) { Hittable = false }.At(place.X - size / 2, place.Y - size / 2, size, size);
        node.Add(new Panel { Painter = painter });
    }

    private void End()
    {
        if (_isOver || _below == null)
            return;
        _isOver = true;
        var below = _below;
        foreach (var layer in new[] { below, Node })
            layer.Tween().Fade(0, LeavingTime).OnDone(() => layer.Active = false);
        DoLater();
    }

    private void DoLater()
    {
        foreach (var then in _later)
            then();
        _later.Clear();
    }
}
