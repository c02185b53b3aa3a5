using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Features.Tutorial;

/// <summary>What the player can be asked to do. Each ends once, after everything that was shown for it has gone.</summary>
public sealed partial class SchoolingTooltipGameView
{
    private const float HandDistance = 79;
    private const float ButtonHandRotation = 180;
    private const double GhostPause = 2;
    private const float PointRadius = 14;
    private const float RoundRadius = 31;

    /// <summary>Time in which a click still belongs to what came before.</summary>
    private const float ReadTime = 0.6f;

    /// <summary>Time in which a checker that was led comes to rest. Only then there is more to say.</summary>
    private const float MoveTime = 0.45f;

    private static readonly EaseData _ghostCheckMoveEase = new(1.2f, Ease.InQuad);

    /// <summary>What stays lit while the player reads.</summary>
    public enum About
    {
        Nothing,
        Dice,

        /// <summary>A checker that was hit.</summary>
        OpponentBar,

        /// <summary>The same, and where it has to come in.</summary>
        WayIn,
    }

    /// <summary>Tap the checker on a point.</summary>
    /// <param name="tooltip">What is said.</param>
    /// <param name="triangle">The point.</param>
    /// <param name="pips">The die that it uses up.</param>
    /// <param name="onComplete">With two taps, after the first one: the board stays locked.</param>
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

    /// <summary>Tap the checker on the bar.</summary>
    public void FtueExitBar(Node? tooltip, int pips, Action onComplete)
    {
        if (isActiveTooltip(tooltip))
            return;
        Table.TutorialLockAllTriangleExcept(24);
        AskForClick(tooltip, Table.bar.player, GetCheckerClickHandRotation(1), pips, onComplete);
    }

    /// <summary>Put the chosen checker down on a point, or in the tray.</summary>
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

    /// <summary>Drag a checker from one point to another.</summary>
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
        // Whoever clicks it is shown again how it is done.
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
        // The hand has to cross what lies between them.
        Spotlight(
            [.. columns.Select(column => (column, PointRadius)), .. HighlightDie(from - to)],
            [SKRect.Union(columns[0], columns[1])]
        );
        DragCheckerAnimation(source.area, target.area, GetCheckerClickHandRotation(from));
        StartTooltip(tooltip);
    }

    /// <summary>Press Done. What comes after it belongs to another turn, and the script hears of that.</summary>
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

    /// <summary>Shows where the dice are thrown from now on; nothing else is said of it.</summary>
    public void PointAtRollButton()
    {
        Cleanup();
        listeners.Add(Table.buttons, nameof(ButtonsView.onRollClick), Cleanup);
        PointAtButton(Table.buttons.GetRollButtonPosition());
    }

    /// <summary>Shows which checker could go next. The player may play another one.</summary>
    public void PointAtChecker(int triangle)
    {
        Cleanup();
        foreach (var news in new[] { nameof(RulesValidator.onCheckerMoved), nameof(RulesValidator.onCheckerBearoff) })
            listeners.Add<RulesValidator.CheckerEvent>(Bg.C.rules, news, _ => ResetTooltips());
        PointAt(Table.board.GetTriangle(triangle)!, GetCheckerClickHandRotation(triangle));
    }

    /// <summary>Whoever tries a checker that can't go is shown one that can.</summary>
    /// <param name="find">Its point; none when nothing can go.</param>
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

    /// <summary>Read, then click anywhere.</summary>
    public void ShowTooltipEndedByUserClick(Node? tooltip, Action? onComplete, About about = About.Nothing) =>
        ShowTooltipEndedByUserClickAndTimedOut(tooltip, onComplete, 0, about);

    /// <param name="tooltip">What there is to read.</param>
    /// <param name="onComplete">Called once, whatever ends it.</param>
    /// <param name="timeout">Seconds after which it goes by itself; 0 for never.</param>
    /// <param name="about">What stays lit.</param>
    public void ShowTooltipEndedByUserClickAndTimedOut(
        Node? tooltip,
        Action? onComplete,
        float timeout,
        About about = About.Nothing
    )
    {
        if (isActiveTooltip(tooltip))
            return;
        // Two can't wait for the same click.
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
            if (Bg.C.popups.activePopup == null)
                Finish();
        }

        void Finish()
        {
            StopWaitingForClick();
            End(onComplete);
        }
    }

    /// <summary>Degrees, anticlockwise, by which the hand is turned that points at a checker of this point.</summary>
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

    /// <summary>Where the checker will go, or whom it will hit.</summary>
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
            _ => [],
        };

    private static SKRect Column(int triangle) => Table.board.GetTriangle(triangle)!.area.container.WorldBounds;

    /// <summary>The player has done it: he sees it done before he is told more.</summary>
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

    /// <summary>The tip of the hand's finger touches a place of the scene.</summary>
    private void PointAt(SKPoint place, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
        _hand.Active = true;
        _hand.LocalPosition = Node.FromWorld(place) + new SKPoint(sin * HandDistance, cos * HandDistance);
        _hand.Rotation = -angle;
        _hand.Get<Animator>()!.Play("point");
    }

    /// <summary>The thought of a checker goes the way again and again, and a hand pulls it.</summary>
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
