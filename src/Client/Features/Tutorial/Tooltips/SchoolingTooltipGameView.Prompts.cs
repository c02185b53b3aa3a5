using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Features.Tutorial;

/// <summary>
/// The part of the view that asks the player for a move or a click, and points at it with a hand, a ring and lights.
/// </summary>
public sealed partial class SchoolingTooltipGameView
{
    private const float HandDistance = 79;
    private const float ButtonHandRotation = 180;
    private const double GhostPause = 2;
    private const float PointRadius = 14;
    private const float RoundRadius = 31;

    /// <summary>The seconds in which a new explanation ignores clicks, since they were meant for what came before.</summary>
    private const float ReadTime = 0.6f;

    /// <summary>The seconds that a moved checker takes to come to rest. The next explanation waits for that.</summary>
    private const float MoveTime = 0.45f;

    private static readonly EaseData _ghostCheckMoveEase = new(1.2f, Ease.InQuad);

    /// <summary>What stays lit on the table while the player reads an explanation.</summary>
    public enum About
    {
        Nothing,
        Dice,

        /// <summary>The opponent's checker on the bar.</summary>
        OpponentBar,

        /// <summary>The opponent's checker on the bar, and the points where it has to enter.</summary>
        WayIn,

        /// <summary>All points with their checkers.</summary>
        Board,
    }

    /// <summary>Asks the player to tap the checker on a point.</summary>
    /// <param name="triangle">The number of the point.</param>
    /// <param name="pips">How many points the checker moves. The die for this move is lit.</param>
    /// <param name="onComplete">Called when the checker has moved, or after the first tap if a move takes two.</param>
    public void ShowForcedCheckerClickTooltip(Node? tooltip, int triangle, int pips, Action onComplete)
    {
        if (isActiveTooltip(tooltip))
            return;
        Table.TutorialLockAllTriangleExcept(triangle);
        AskForClick(
            tooltip,
            Table.board.GetTriangle(triangle)!,
            GetCheckerClickHandRotation(triangle),
            pips,
            onComplete
        );
        if (Table.board.GetTriangle(triangle - pips) is { } target)
            ShowLanding(target);
        else
            _veil.Add([new(ToLocal(Table.bearing.player.Node.WorldBounds), PointRadius)]);
    }

    /// <summary>Asks the player to tap the checker on the bar.</summary>
    public void FtueExitBar(Node? tooltip, int pips, Action onComplete)
    {
        if (isActiveTooltip(tooltip))
            return;
        Table.TutorialLockAllTriangleExcept(24);
        AskForClick(tooltip, Table.bar.player, GetCheckerClickHandRotation(1), pips, onComplete);
    }

    /// <summary>Asks the player to put the chosen checker down on a point, or in the tray.</summary>
    public void ShowForcedDoubleTapCheckerSecondClickTooltip(Node? tooltip, int from, int to, Action onComplete)
    {
        if (isActiveTooltip(tooltip))
            return;
        Table.TutorialLockAllTriangleExcept(to);
        var target = Table.board.GetTriangle(to);
        target?.ShowHintPoint();
        CheckersDragAndDropArea place = target == null ? Table.bearing.player : target;
        ListenForDrop(place, onComplete);
        ShowPlace(place, from - to);
        CheckersDragAndDropArea source = Table.board.GetTriangle(from) is { } point ? point : Table.bar.player;
        _veil.Add([new(ToLocal(TopOf(source)), RoundRadius)]);
        PointAt(place.area.GetNextPosition(), GetCheckerClickHandRotation(to));
        StartTooltip(tooltip);
    }

    /// <summary>Asks the player to drag a checker from one point to another.</summary>
    public void FtueDrag(Node? tooltip, int from, int to, Action onComplete)
    {
        if (isActiveTooltip(tooltip))
            return;
        var (source, target) = (Table.board.GetTriangle(from)!, Table.board.GetTriangle(to)!);
        Table.TutorialLock(from, to, -1);
        Table.board.FTUEOnlyAllowDragging(true);
        listeners.Add(
            source.area,
            nameof(source.area.onDragStart),
            new Action<DragAndDropArea, Node>((_, _) => _ghostChecker.Active = _hand.Active = false)
        );
        listeners.Add(
            source.area,
            nameof(source.area.onDropRejected),
            new Action<DragAndDropArea, Node>((_, _) => _ghostChecker.Active = _hand.Active = true)
        );
        // A player who clicks on the checker is shown again how to drag it.
        listeners.Add<DragAndDropArea>(
            Table.board.controller,
            nameof(DragAndDropController.onRefused),
            _ =>
            {
                DragCheckerAnimation(source.area, target.area, GetCheckerClickHandRotation(from));
                tooltip?.Tween().PunchScale(0.08, 0.4);
            }
        );
        ListenForDrop(
            target,
            () =>
            {
                Table.board.FTUEOnlyAllowDragging(false);
                onComplete();
            }
        );
        var columns = new[] { source.area.container.WorldBounds, target.area.container.WorldBounds };
        // Otherwise the player couldn't drag the checker across what lies between the points.
        Spotlight(
            [.. columns.Select(column => (column, PointRadius)), .. HighlightDie(from - to)],
            [SKRect.Union(columns[0], columns[1])]
        );
        DragCheckerAnimation(source.area, target.area, GetCheckerClickHandRotation(from));
        StartTooltip(tooltip);
    }

    /// <summary>Asks the player to press Done. There is no callback, since the script hears of the next turn by itself.</summary>
    public void FtueDone(Node? tooltip)
    {
        if (isActiveTooltip(tooltip))
            return;
        Cleanup();
        listeners.Add(Table, nameof(GameView.onTurnDone), () => End(null));
        if (Table.buttons.doneBtnIsActive)
            PointAtDone();
        else
            listeners.Add(Table.buttons, nameof(ButtonsView.onDoneBtnShow), PointAtDone);
        StartTooltip(tooltip);

        void PointAtDone() => PointAtButton(Table.buttons.GetDoneButtonPosition());
    }

    /// <summary>Points at the button that rolls the dice, without an explanation.</summary>
    public void PointAtRollButton()
    {
        Cleanup();
        listeners.Add(Table.buttons, nameof(ButtonsView.onRollClick), Cleanup);
        PointAtButton(Table.buttons.GetRollButtonPosition());
    }

    /// <summary>Points a hand at a checker that the player can move. Another one may be moved, too.</summary>
    public void PointAtChecker(int triangle)
    {
        Cleanup();
        foreach (var news in new[] { nameof(RulesValidator.onCheckerMoved), nameof(RulesValidator.onCheckerBearoff) })
            listeners.Add<RulesValidator.CheckerEvent>(Bg.C.rules, news, _ => ResetTooltips());
        PointAt(Table.board.GetTriangle(triangle)!, GetCheckerClickHandRotation(triangle));
    }

    /// <summary>Whenever the player tries a checker that can't move, points at one that can.</summary>
    /// <param name="find">Finds the point of a checker that can move; null when there is none.</param>
    public void HelpAfterWrongChecker(Func<int?> find) =>
        listeners.Add<DragAndDropArea>(
            Table.board.controller,
            nameof(DragAndDropController.onRefused),
            _ =>
            {
                if (find() is not { } point)
                    return;
                PointAtChecker(point);
                HelpAfterWrongChecker(find);
            }
        );

    /// <summary>Shows an explanation until the player clicks.</summary>
    public void ShowTooltipEndedByUserClick(Node? tooltip, Action? onComplete, About about = About.Nothing) =>
        ShowTooltipEndedByUserClickAndTimedOut(tooltip, onComplete, 0, about);

    /// <summary>Shows an explanation until the player clicks or time is up.</summary>
    /// <param name="onComplete">Called once, when the explanation ends or another one takes its place.</param>
    /// <param name="timeout">The seconds in which the explanation waits for a click; 0 for as long as it takes.</param>
    /// <param name="about">What stays lit on the table while the player reads.</param>
    public void ShowTooltipEndedByUserClickAndTimedOut(
        Node? tooltip,
        Action? onComplete,
        float timeout,
        About about = About.Nothing
    )
    {
        if (isActiveTooltip(tooltip))
            return;
        // Two explanations can't wait for the same click.
        _endPrompt?.Invoke();
        StopWaitingForClick();
        Cleanup();
        Table.TutorialLockAllTriangles();
        Spotlight([.. LightsOf(about)], []);
        _pressToContinue.Active = true;
        StartTooltip(tooltip);
        Action end = Finish;
        _endPrompt = end;
        Timer.Delay(ReadTime, Listen, IsOver);
        if (timeout > 0)
            Timer.Delay(timeout + ReadTime, Finish, IsOver);

        bool IsOver() => _endPrompt != end || IsDestroyed;

        void Listen() => AppTools.onStageClick += _onClickAnywhere = OnClick;

        void OnClick()
        {
            if (Bg.C.popups.activePopup == null && !Table.footer.IsOpenInLessons(Scene.System<Pointer>().Position))
                Finish();
        }

        void Finish()
        {
            StopWaitingForClick();
            End(onComplete);
        }
    }

    /// <summary>The angle of the hand that points at a checker on a point, in degrees anticlockwise.</summary>
    public static float GetCheckerClickHandRotation(int triangle)
    {
        var angle = triangle switch
        {
            >= 1 and <= 6 => 135,
            >= 7 and <= 12 => 225,
            >= 19 and <= 24 => 315,
            _ => 45,
        };
        return Bg.M.game.playerColor.IsWhite() ? angle : angle - 180;
    }

    private void AskForClick(Node? tooltip, CheckersDragAndDropArea place, float angle, int pips, Action onComplete)
    {
        RemoveListeners();
        ShowPlace(place, pips);
        PointAt(place, angle);
        StartTooltip(tooltip);
        var area = place.area;
        if (Bg.M.tapMethod.isSingleTap)
            listeners.Add<DragAndDropArea>(area, nameof(area.onClick), _ => EndMove(onComplete));
        else
            listeners.Add<DragAndDropArea>(
                area,
                nameof(area.onDoubleTapSelected),
                _ =>
                {
                    Cleanup();
                    onComplete();
                }
            );
    }

    /// <summary>Shows where the checker will land, or which checker it will hit.</summary>
    private void ShowLanding(BoardTriangle target)
    {
        var isHit = target.checkerCount == 1 && target.GetCheckerColor() == Bg.M.game.opponentColor;
        var place = isHit ? TopOf(target) : Around(target.area.GetNextPosition());
        _landing.Active = !isHit;
        _landing.WorldPosition = new SKPoint(place.MidX, place.MidY);
        _veil.Add([new(ToLocal(place), RoundRadius)]);
    }

    private void ListenForDrop(CheckersDragAndDropArea place, Action onComplete) =>
        listeners.Add(
            place.area,
            nameof(place.area.onDropAccepted),
            new Action<DragAndDropArea, DragAndDropArea, Node?>((_, _, _) => EndMove(onComplete))
        );

    private void ShowPlace(CheckersDragAndDropArea place, int pips)
    {
        var column = place.area.container.WorldBounds;
        Spotlight([(column, PointRadius), .. HighlightDie(pips)], [column]);
    }

    private IEnumerable<(SKRect, float)> LightsOf(About about) =>
        about switch
        {
            About.Dice => [LightOf(Table.dice.die1), LightOf(Table.dice.die2)],
            About.OpponentBar => [(TopOf(Table.bar.opponent), RoundRadius)],
            About.WayIn => [(SKRect.Union(Column(6), Column(1)), PointRadius), .. LightsOf(About.OpponentBar)],
            About.Board => [(SKRect.Union(Column(13), Column(1)), PointRadius)],
            _ => [],
        };

    private static SKRect Column(int triangle) => Table.board.GetTriangle(triangle)!.area.container.WorldBounds;

    /// <summary>Called when the player has made the move, which is shown to its end before the next explanation.</summary>
    private void EndMove(Action then)
    {
        RemoveListeners();
        HidePointers();
        Table.TutorialLockAllTriangles();
        Fade(Dusk);
        Timer.Delay(MoveTime, () => End(then), () => IsDestroyed);
    }

    private void End(Action? then)
    {
        Table.TutorialUnlock();
        Cleanup();
        then?.Invoke();
    }

    private SKRect TopOf(CheckersDragAndDropArea place) =>
        Around(place.area.GetLast() is { } checker ? checker.WorldCenter : place.area.GetNextPosition());

    private SKRect Around(SKPoint middle)
    {
        var half = BoardGeometry.Checker / 2 * Node.WorldScale;
        return new(middle.X - half, middle.Y - half, middle.X + half, middle.Y + half);
    }

    private void PointAtButton(SKPoint middle)
    {
        var (width, height) = (90 * Node.WorldScale, 48 * Node.WorldScale);
        var button = new SKRect(middle.X - width, middle.Y - height, middle.X + width, middle.Y + height);
        Spotlight([(button, 20)], [button]);
        PointAt(new SKPoint(middle.X, button.Top + 20 * Node.WorldScale), ButtonHandRotation);
    }

    private void PointAt(CheckersDragAndDropArea place, float angle)
    {
        var checker = TopOf(place);
        _checkerRing.Active = true;
        _checkerRing.WorldPosition = new SKPoint(checker.MidX, checker.MidY);
        PointAt(_checkerRing.WorldPosition, angle);
    }

    /// <summary>Puts the hand so that its finger touches a place of the scene.</summary>
    private void PointAt(SKPoint place, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
        _hand.Active = true;
        _hand.LocalPosition = Node.FromWorld(place) + new SKPoint(sin * HandDistance, cos * HandDistance);
        _hand.Rotation = -angle;
        _hand.Get<Animator>()!.Play("point");
    }

    /// <summary>Shows how to drag the checker: a hand pulls a pale copy of it to the other point, again and again.</summary>
    private void DragCheckerAnimation(DragAndDropArea from, DragAndDropArea to, float angle)
    {
        _ghostChecker.Active = true;
        _ghostChecker.Tween().Kill();
        var (start, end) = (from.GetLast()!.WorldCenter, to.GetNextPosition());
        PointAt(start, angle);
        var hand = _hand.WorldPosition;
        Bg.C.schooling.baseFeature.PlaySound(
            end.Y < start.Y
                ? SchoolingLounge.SOUND_IN_GAME_ARROWS_DIRECTION_UP
                : SchoolingLounge.SOUND_IN_GAME_ARROWS_DIRECTION_DOWN
        );
        var way = _ghostChecker.Tween().Sequence();
        way.Append(
            _ghostChecker.Tween().MoveWorld(end, _ghostCheckMoveEase.duration, from: start).SetEase(_ghostCheckMoveEase)
        );
        way.Join(
            _hand
                .Tween()
                .MoveWorld(hand + (end - start), _ghostCheckMoveEase.duration, from: hand)
                .SetEase(_ghostCheckMoveEase)
        );
        way.Append(_ghostChecker.Tween().Wait(GhostPause));
        way.Loop();
    }
}
