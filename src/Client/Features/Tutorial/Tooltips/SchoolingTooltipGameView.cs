using SkiaSharp;

namespace Kestrune.Client.Features.Tutorial;

/// <summary>
/// Lies over the table during a lesson. It shows one thing at a time: what the teacher says, the hand, the ring around the
/// checker and its die; all else is dark and can't be touched. When the player has done it, it tells the script.
/// </summary>
public sealed partial class SchoolingTooltipGameView : BgViewBehaviour
{
    private const float _modalFadeDuration = 0.2f;

    /// <summary>Way by which the teacher makes room when the lower half of the table is spoken of.</summary>
    private const float UpperPlace = -390;
    private const double RiseTime = 0.26;
    private const float Rise = 60;

    private static readonly Ease Arrival = Ease.Bezier(.2f, 1.25f, .35f, 1);

    [FromView]
    private readonly Node _content = null!;

    [FromView]
    private readonly LessonVeil _veil = null!;

    [FromView]
    private readonly Node _speaker = null!;

    [FromView]
    private readonly Node _tooltips = null!;

    [FromView]
    private readonly Node _pressToContinue = null!;

    [FromView]
    private readonly Node _checkerRing = null!;

    [FromView]
    private readonly Node _landing = null!;

    [FromView]
    private readonly Node _diceHighlight = null!;

    [FromView]
    private readonly Node _ghostChecker = null!;

    [FromView]
    private readonly Node _hand = null!;

    [FromView]
    private readonly Node _skip = null!;

    private Node? _currentTooltip;
    private Action? _onClickAnywhere;

    public bool hasActiveTooltip => _currentTooltip != null;

    private static GameView Table => Bg.V.game!;

    /// <summary>None when it can't be made, which is reported.</summary>
    public static SchoolingTooltipGameView? Create(Node parent)
    {
        try
        {
            return Bg.assets.templates.schoolingTooltipGameView.Instantiate<SchoolingTooltipGameView>(parent);
        }
        catch (Exception error)
        {
            Bg.ReportError($"{nameof(SchoolingTooltipGameView)} create failed with exception {error}");
            return null;
        }
    }

    /// <summary>What is said under this name. The view has a node for each enumeration, and in it one for each value.</summary>
    public Node? GetTooltip<T>(T id)
        where T : struct, Enum
    {
        var tooltip = _tooltips.Child($"{typeof(T).Name}/{id}");
        if (tooltip == null)
            Bg.ReportError($"{nameof(GetTooltip)} failed to find a tooltip with id {id}");
        return tooltip;
    }

    public bool isActiveTooltip(Node? tooltip) => tooltip != null && tooltip == _currentTooltip;

    /// <summary>For testers: says one thing, whatever the script is at.</summary>
    public void ShowTooltip<T>(T id)
        where T : struct, Enum
    {
        Cleanup();
        ToggleContent(true);
        StartTooltip(GetTooltip(id));
    }

    /// <summary>The teacher says this instead of what he said before; with none he leaves.</summary>
    public void StartTooltip(Node? tooltip)
    {
        Bg.Report($"{GetType().Name} {nameof(StartTooltip)} tooltip:{tooltip?.Name ?? "null"}");
        if (tooltip == _currentTooltip)
            return;
        if (_currentTooltip is { } before)
            before.Active = false;
        var isThere = _currentTooltip != null && _speaker.Active;
        _currentTooltip = tooltip;
        _speaker.Active = tooltip != null;
        if (tooltip == null)
            return;
        tooltip.Active = true;
        tooltip.Tween().Kill();
        tooltip.Tween().Scale(1, RiseTime, Arrival, from: 0.86);
        Bg.C.schooling.baseFeature.PlaySound(SchoolingBaseFeature.SOUND_TOOLTIP_APPEAR);
        if (isThere)
            return;
        _speaker.Tween().Kill();
        _speaker.Alpha = 1;
        _speaker.Tween().Number(Rise, 0, RiseTime, way => _speaker.Offset = new SKPoint(0, (float)way), Arrival);
        Bg.C.schooling.baseFeature.PlaySound(SchoolingBaseFeature.SOUND_CHARACTER_APPEAR);
    }

    /// <summary>Takes away whatever is shown. What waits for a click anywhere still waits for it.</summary>
    public void Cleanup()
    {
        Bg.Report($"{GetType().Name} {nameof(Cleanup)}");
        RemoveListeners();
        listeners.Add(Table, nameof(GameView.onUndoTurn), ResetTooltips);
        listeners.Add(Table, nameof(GameView.onTurnDone), ResetTooltips);
        listeners.Add(Table, nameof(GameView.onGameEnd), ResetTooltips);
        ResetTooltips();
    }

    /// <summary>Nothing of the player's own is dark.</summary>
    public void LightPlayerCheckers()
    {
        var own = Table.board.GetTriangles().Where(point => point.GetCheckerColor() == Bg.M.game.playerColor);
        _veil.Add(own.SelectMany(point => point.GetCheckers()).Select(checker => Around(checker.Node, 2, 31)));
    }

    public void ShowSkipButton(bool isOn) => _skip.Active = isOn;

    /// <summary>The first thing is said before the next frame.</summary>
    protected override void OnCreate()
    {
        base.OnCreate();
        _content.Active = _speaker.Active = _skip.Active = false;
        foreach (var tooltip in _tooltips.Children.SelectMany(group => group.Children))
            tooltip.Active = false;
        HidePointers();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        StopWaitingForClick();
        if (Bg.V.game is { } table)
            table.TutorialUnlock();
    }

    private void ResetTooltips()
    {
        StartTooltip(null);
        HidePointers();
        ToggleContent(false);
    }

    private void HidePointers() =>
        _checkerRing.Active =
            _landing.Active =
            _diceHighlight.Active =
            _ghostChecker.Active =
            _hand.Active =
            _pressToContinue.Active =
                false;

    /// <summary>The dark falls, or goes.</summary>
    private void ToggleContent(bool isOn)
    {
        if (_content.Active == isOn)
            return;
        _content.Tween().Kill();
        _content.Active = isOn;
        if (isOn)
            _content.Tween().Fade(1, _modalFadeDuration, from: 0);
        else if (Bg.M.game is { isPlayersTurn: true, dices.Count: > 1 })
            Table.dice.ShowCubeFrames();
    }

    /// <summary>Darkens the table but for some boxes of the scene; the teacher stands where he hides none of them.</summary>
    private void Spotlight(IReadOnlyList<(SKRect Box, float Radius)> lights, IEnumerable<SKRect> open)
    {
        ToggleContent(true);
        Table.dice.HideCubeFrames();
        _veil.Show(lights.Select(light => new LessonLight(ToLocal(light.Box), light.Radius)), open.Select(ToLocal));
        var isLow = lights.Count > 0 && ToLocal(lights[0].Box).MidY > Node.Height / 2;
        _speaker.Position = new SKPoint(0, isLow ? UpperPlace : 0);
    }

    /// <summary>The ring and the light around the die that the move uses up.</summary>
    private IEnumerable<(SKRect, float)> HighlightDie(int pips)
    {
        var (game, dice) = (Bg.M.game, Table.dice);
        if (game.dices.Count < 2 || game.validDices.Count == 0)
            yield break;
        // A checker may be borne off with more than it needs.
        var value = game.validDices.Contains(pips) ? pips : game.validDices.Max();
        var die = game.dices[0] == value ? dice.die1 : dice.die2;
        var middle = die.finalDiceImage.Node.WorldCenter;
        _diceHighlight.Active = true;
        _diceHighlight.WorldPosition = middle;
        _diceHighlight.Rotation = die.turn;
        var half = 31 * Node.WorldScale;
        yield return (new(middle.X - half, middle.Y - half, middle.X + half, middle.Y + half), 16);
    }

    private LessonLight Around(Node node, float margin, float radius)
    {
        var box = ToLocal(node.WorldBounds);
        box.Inflate(margin, margin);
        return new(box, radius);
    }

    private SKRect ToLocal(SKRect box)
    {
        var (from, to) = (Node.FromWorld(box.Location), Node.FromWorld(new SKPoint(box.Right, box.Bottom)));
        return new(from.X, from.Y, to.X, to.Y);
    }

    private void StopWaitingForClick()
    {
        if (_onClickAnywhere != null)
            AppTools.onStageClick -= _onClickAnywhere;
        _onClickAnywhere = null;
    }
}
