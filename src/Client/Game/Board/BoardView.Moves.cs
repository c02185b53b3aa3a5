namespace Kestrune.Client.Game;

/// <summary>Plays the moves on the board: those that the player makes, those that are forced, and the opponent's.</summary>
public partial class BoardView
{
    private const string MoveSound = "CHECKER_MOVE_1";
    private const string BearoffSound = "CHECKER_MOVE_3";

    /// <param name="fromId">The point that the checker leaves.</param>
    /// <param name="moveTo">
    /// The point on which the player has put the checker; null after a tap, which plays the largest possible die.
    /// </param>
    /// <param name="isUnderway">Whether the checker still glides to the point, since it was moved by two taps.</param>
    public void CommitMove(int fromId, BoardTriangle? moveTo, bool isUnderway = false)
    {
        var from = GetTriangle(fromId)!;
        var to = moveTo ?? GetTriangle(rules.biggestAvailiableMove)!;
        if (moveTo != null && rules.complexMoves.Contains(to.id))
            WalkTo(fromId, to);
        else
        {
            Bg.Report($"Simple CommitMove:{fromId} => {to.id}");
            Step(fromId, to.id);
        }
        to.Put(from, playerColor, clickAction: moveTo == null);
        Knock(isUnderway || moveTo == null);
    }

    /// <summary>Plays a checker of the player from the bar onto a point.</summary>
    /// <param name="moveTo">The point on which the player has put the checker; null after a tap on the bar.</param>
    /// <param name="isUnderway">Whether the checker still glides to the point, since it was moved by two taps.</param>
    public void CommitExitMove(BoardTriangle? moveTo, bool isUnderway = false)
    {
        var to = moveTo ?? GetTriangle(rules.biggestAvailiableMove)!;
        rules.CommitExitMove(to.id, false);
        if (!game.isWatchGame)
            Bg.C.game.SendExitMove(to.id);
        TakeHitChecker(to);
        to.Put(bar.bottom, playerColor, clickAction: moveTo == null);
        Knock(isUnderway || moveTo == null);
    }

    public void CommitBearoffMove(int fromId, BearingPlayerView? moveTo, Action? callback)
    {
        bearing.OfColor(playerColor).PutAnimated(GetTriangle(fromId)!, playerColor, moveTo == null, callback);
        rules.CommitBearoff(fromId, false);
        Bg.C.game.SendBearoffMove(fromId);
        PlaySfx(BearoffSound);
    }

    public void PlayerAutoMove(int from, int to, Action? callback) => AutoMove(GetTriangle(from)!, to, callback);

    public void PlayerAutoExitMove(int to, Action? callback) => AutoMove(bar.bottom, to, callback);

    public void PlayerAutoBearoffMove(int from, Action? callback) => Bearoff(from, playerColor, callback);

    /// <summary>Sends the checker on a point to the bar, since the side to move is about to hit it.</summary>
    public void OpponentHitMove(int from)
    {
        var point = GetTriangle(from)!;
        var color = game.isWatchGame ? game.turnColor.Opposite() : playerColor;
        bar.OfColor(color).Put(point, color, true);
        point.Reset(0);
        PlaySfx(MoveSound);
    }

    public void OpponentCheckerMove(int from, int to, Action? callback) =>
        Fly(GetTriangle(from)!, GetTriangle(to)!, game.turnColor, callback);

    public void OpponentExitMove(int to, Action? callback) =>
        Fly(bar.OfColor(game.turnColor), GetTriangle(to)!, game.turnColor, callback);

    public void OpponentBearoffMove(int from, Action? callback) => Bearoff(from, game.turnColor, callback);

    /// <summary>
    /// Shows the way of the chosen checker to a point that takes several dice: the marks of all other points fade.
    /// </summary>
    private void ShowWay(DragAndDropArea? from, DragAndDropArea? to)
    {
        var (source, target) = (from?.Node.Get<BoardTriangle>(), to?.Node.Get<BoardTriangle>());
        var isLong = source != null && target != null && rules.complexMoves.Contains(target.id);
        Bg.C.hintPoints.ShowWay(isLong ? FindWay(source!.id, target!.id) : null);
    }

    /// <summary>Plays several dice with one checker, each as a move of its own.</summary>
    private void WalkTo(int from, BoardTriangle to)
    {
        if (IsLargerDieBlocked(from))
            Bg.Report("Cant place stuff");
        foreach (var (i, next) in FindWay(from, to.id).Index())
        {
            Bg.Report($"Complex CommitMove: i:{i} from:{from} to:{next}");
            Step(from, next);
            from = next;
        }
    }

    /// <summary>The points on which a checker rests on its way to another point, the last one included.</summary>
    private List<int> FindWay(int from, int to)
    {
        List<int> way = [];
        foreach (var die in IsLargerDieBlocked(from) ? DiceAscending() : DiceDescending())
        {
            from += die * (int)opponentColor;
            way.Add(from);
            if (from == to)
                break;
        }
        return way;
    }

    /// <summary>Whether a checker that plays several dice has to begin with the smaller one.</summary>
    private bool IsLargerDieBlocked(int from) =>
        !rules.CanPlaceChecker(from, from + DiceDescending()[0] * (int)opponentColor, false);

    private void Step(int from, int to)
    {
        rules.CommitMove(from, to, false);
        TakeHitChecker(GetTriangle(to)!);
        Bg.C.game.SendMove(from, to);
    }

    private void TakeHitChecker(BoardTriangle point)
    {
        if (rules.isHit)
            bar.top.Hit(point, opponentColor);
    }

    private void AutoMove(CheckersDragAndDropArea from, int to, Action? callback)
    {
        TakeHitChecker(GetTriangle(to)!);
        GetTriangle(to)!.PutAnimated(from, playerColor, true, Land);

        void Land()
        {
            PlaySfx(MoveSound);
            callback?.Invoke();
        }
    }

    /// <summary>Plays the sound of the player's checker when it lands.</summary>
    private void Knock(bool isUnderway) =>
        Scene.After(isUnderway ? controller.layoutDuration : 0, () => PlaySfx(MoveSound));

    private static void Fly(CheckersDragAndDropArea from, BoardTriangle to, BgColor color, Action? callback)
    {
        to.PutAnimated(from, color, true, callback);
        PlaySfx(MoveSound);
    }

    private void Bearoff(int from, BgColor color, Action? callback)
    {
        if (GetTriangle(from) is not { } point)
        {
            // The next messages wait for the end of the flight, which would never come.
            Bg.ReportError($"there is no point {from} to bear off from");
            callback?.Invoke();
            return;
        }
        bearing.OfColor(color).PutAnimated(point, color, true, callback);
        PlaySfx(BearoffSound);
    }

    private static void PlaySfx(string name) => Bg.C.sound.PlaySfx(name);
}
