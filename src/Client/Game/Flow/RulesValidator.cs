namespace Kestrune.Client.Game;

/// <summary>
/// Tells where a checker that the player picks up may land, and plays the player's moves in the model. The server
/// decides which dice can be played: <see cref="GameModel.validDices"/> holds them.
/// </summary>
public class RulesValidator
{
    private const int Points = 24;
    private const int HomePoints = 6;

    private readonly List<int> _moves = [];
    private readonly List<int> _bearOffmoves = [];
    private readonly List<int> _complexMoves = [];
    private bool _isHit;

    /// <summary>A move that was played: whether the client made it by itself, and with which die.</summary>
    public readonly record struct CheckerEvent(bool isAutoMove, uint usedCubeValue);

    public event Action<List<int>>? onValidMovesUpdated;

    public event Action<List<int>>? onValidBearoffMovesUpdated;

    public event Action<CheckerEvent>? onCheckerMoved;

    public event Action<CheckerEvent>? onCheckerExit;

    public event Action<CheckerEvent>? onCheckerBearoff;

    /// <summary>The points that the checker examined last can reach with a single die, in the order of the dice.</summary>
    public List<int> moves => _moves;

    /// <summary>The points to which the checker examined last can be moved in one go with several dice.</summary>
    public List<int> complexMoves => _complexMoves;

    /// <summary>Whether the player's last move to a point hit a blot there.</summary>
    public bool isHit => _isHit;

    public bool movesAvailible => _moves.Count > 0;

    public bool bearoffMovesAvailible => _bearOffmoves.Count > 0;

    public GameModel game => Bg.M.game;

    /// <summary>Whether all of the player's checkers are in the home board or borne off.</summary>
    public bool playerCanBearoff => Rearmost <= HomePoints;

    /// <summary>
    /// The point that the checker examined last reaches with the largest playable die. Without a move, the value has no meaning.
    /// </summary>
    public int biggestAvailiableMove
    {
        get
        {
            var farthest = IsWhite ? 999 : -999;
            foreach (var target in _moves)
                farthest = IsWhite ? Math.Min(farthest, target) : Math.Max(farthest, target);
            return farthest;
        }
    }

    private BgColor Color => game.playerColor;

    private bool IsWhite => Color == BgColor.White;

    /// <summary>
    /// The sign of the player's checkers in the model: 1 for white, -1 for black. A step leads to the point <c>from -
    /// die * Sign</c>.
    /// </summary>
    private int Sign => IsWhite ? 1 : -1;

    /// <summary>The pips that the player's rearmost checker still has to go; 0 when all are borne off.</summary>
    private int Rearmost
    {
        get
        {
            if (Count(GameModel.BarOf(Color)) != 0)
                return Points + 1;
            var way = Points;
            while (way > 0 && Count(PointAt(way) - 1) * Sign <= 0)
                way--;
            return way;
        }
    }

    public void PrepareValidMoves(int from)
    {
        _moves.Clear();
        _complexMoves.Clear();
        var dices = game.validDices;
        foreach (var die in BothDice.Of(game, PointAt(from)))
            if (CanLand(from, from - die * Sign))
                _moves.Add(from - die * Sign);
        if (_moves.Count > 0)
        {
            var target = dices.Count > 1 ? from - dices[0] * Sign : 0;
            for (var i = 1; i < dices.Count; i++)
            {
                target -= dices[i] * Sign;
                if (!CanLand(from, target))
                    break;
                _complexMoves.Add(target);
            }
        }
        onValidMovesUpdated?.Invoke(_moves);
    }

    /// <summary>Finds where the player's checkers may enter from the bar.</summary>
    public void PrepareValidExitMoves()
    {
        _moves.Clear();
        _complexMoves.Clear();
        _bearOffmoves.Clear();
        var bar = GameModel.BarOf(Color);
        if (Count(bar) == 0)
            return;
        foreach (var die in BothDice.Of(game, Points + 1))
        {
            var target = PointAt(Points + 1 - die);
            if (target >= 1 && CanPlaceChecker(bar, target, true))
                _moves.Add(target);
        }
        onValidMovesUpdated?.Invoke(_moves);
    }

    /// <summary>
    /// Finds the places to which a checker leaves the board, one for each die that takes it off. The caller has made sure that the
    /// player may bear off at all.
    /// </summary>
    public void PrepareValidBearoffMoves(int from)
    {
        _bearOffmoves.Clear();
        foreach (var die in BothDice.Of(game, PointAt(from)))
        {
            var left = PointAt(from) - die;
            if (left == 0 || left < 0 && PointAt(from) == Rearmost)
                _bearOffmoves.Add(from - die * Sign);
        }
        onValidBearoffMovesUpdated?.Invoke(_bearOffmoves);
    }

    /// <summary>
    /// Whether a checker of one point may land on another. When it comes from the bar, <c>from</c> is the bar's index
    /// in the model.
    /// </summary>
    public bool CanPlaceChecker(int from, int to, bool isExitMove)
    {
        var source = Count(isExitMove ? from : from - 1);
        var target = Count(to - 1);
        return source < 0 && target <= 1 || source > 0 && target >= -1;
    }

    public void CommitMove(int from, int to, bool isAutoMove)
    {
        var die = Math.Abs(to - from);
        UseDie(die);
        Land(to);
        Add(from - 1, -Sign);
        onCheckerMoved?.Invoke(new CheckerEvent(isAutoMove, (uint)die));
    }

    public void CommitExitMove(int to, bool isAutoMove)
    {
        var die = Points + 1 - PointAt(to);
        UseDie(die);
        Land(to);
        Add(GameModel.BarOf(Color), -Sign);
        onCheckerExit?.Invoke(new CheckerEvent(isAutoMove, (uint)die));
    }

    /// <summary>Bears a checker off with the die that is listed last among those that fit, as the server does.</summary>
    public void CommitBearoff(int from, bool isAutoMove)
    {
        var die = bearoffMovesAvailible ? Math.Max(0, (from - _bearOffmoves[^1]) * Sign) : from;
        UseDie(die);
        Add(GameModel.TrayOf(Color), Sign);
        Add(from - 1, -Sign);
        onCheckerBearoff?.Invoke(new CheckerEvent(isAutoMove, (uint)die));
    }

    public void ClearValidMoves() => _moves.Clear();

    public void ClearValidBearoffMoves() => _bearOffmoves.Clear();

    /// <summary>Whether the player has borne off all checkers.</summary>
    public bool IsBoardEmpty() => Rearmost == 0;

    /// <summary>Turns a point's number into the pips that the player still has to go from it, and back.</summary>
    private int PointAt(int point) => IsWhite ? point : Points + 1 - point;

    private int Count(int index) => index < game.checkers.Count ? game.checkers[index] : 0;

    private bool CanLand(int from, int to) => to is >= 1 and <= Points && CanPlaceChecker(from, to, false);

    private void UseDie(int die)
    {
        if (game.validDices.Remove(die))
            game.undoDices.Add(die);
    }

    /// <summary>Puts a checker on a point; a blot that stands there goes to its owner's bar.</summary>
    private void Land(int to)
    {
        _isHit = Count(to - 1) == -Sign;
        if (_isHit)
        {
            Add(to - 1, Sign);
            Add(GameModel.BarOf(game.opponentColor), -Sign);
        }
        Add(to - 1, Sign);
    }

    /// <summary>
    /// Changes the number of checkers at an index of the model. Does nothing for bars and trays if the list has only
    /// the points.
    /// </summary>
    private void Add(int index, int change)
    {
        if (index < game.checkers.Count)
            game.checkers[index] += change;
    }
}
