using SkiaSharp;

namespace Kestrune.Client.Features.Tutorial;

/// <summary>
/// Lies over the table during a lesson and shows what to do next: with the teacher's words, with a hand, and by darkening the
/// rest of the table. When the player has done what is asked, the view tells the script.
/// </summary>
public sealed partial class SchoolingTooltipGameView : BgViewBehaviour
{
    private const float _modalFadeDuration = 0.2f;

    /// <summary>The opacity of the darkness while the player's move is shown to its end.</summary>
    private const float Dusk = 0.3f;

    /// <summary>How far the teacher moves up when the lower half of the table is explained.</summary>
    private const float UpperPlace = -390;

    /// <summary>If what is lit lies below this share of the view's height, the teacher moves up, so as not to hide it.</summary>
    private const float LowerPart = 0.45f;
    private const float Rise = 60;

    private static readonly EaseData _showEase = new(0.26f, Ease.Bezier(.2f, 1.25f, .35f, 1));
    private static readonly EaseData _hideEase = new(0.16f, Ease.InQuad);

    [FromView]
    private readonly Node _content = null!;

    [FromView]
    private readonly InvertedImageMask _veil = null!;

    [FromView]
    private readonly Node _speaker = null!;

    [FromView]
    private readonly Node _tooltips = null!;

    /// <summary>The parent of the explanations that stay in sight while the teacher is silent.</summary>
    [FromView]
    private readonly Node _displays = null!;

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

    [FromView]
    private readonly Emitter _homeSparks = null!;

    private Node? _currentTooltip;
    private Node? _bubble;
    private Action? _onClickAnywhere;

    /// <summary>
    /// Ends the explanation that the player is reading, also while clicks are still ignored; null if there is none.
    /// </summary>
    private Action? _endPrompt;

    public bool hasActiveTooltip => _currentTooltip != null;

    private static GameView Table => Bg.V.game!;

    /// <summary>Creates the view. If that fails, the error is reported, and null returned.</summary>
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

    /// <summary>Finds the node of an explanation by the names of its enumeration and its value; null if there is none.</summary>
    public Node? GetTooltip<T>(T id)
        where T : struct, Enum
    {
        var path = $"{typeof(T).Name}/{id}";
        var tooltip = _tooltips.Child(path) ?? _displays.Child(path);
        if (tooltip == null)
            Bg.ReportError($"{nameof(GetTooltip)} failed to find a tooltip with id {id}");
        return tooltip;
    }

    public bool isActiveTooltip(Node? tooltip) => tooltip != null && tooltip == _currentTooltip;

    /// <summary>Shows an explanation at any time, for testers.</summary>
    public void ShowTooltip<T>(T id)
        where T : struct, Enum
    {
        Cleanup();
        ToggleContent(true);
        StartTooltip(GetTooltip(id));
    }

    /// <summary>Lets the teacher say the given explanation; with null the teacher leaves.</summary>
    public void StartTooltip(Node? tooltip)
    {
        Bg.Report($"{GetType().Name} {nameof(StartTooltip)} tooltip:{tooltip?.Name ?? "null"}");
        if (tooltip == _currentTooltip)
            return;
        _currentTooltip = tooltip;
        if (tooltip == null)
        {
            // What isn't said by the speaker doesn't leave with them.
            if (_bubble?.Parent?.Parent == _displays)
                _bubble.Active = false;
            MoveSpeaker(Rise, _hideEase);
            _speaker.Tween().Fade(0, _hideEase.duration).OnDone(() => _speaker.Active = false);
            return;
        }
        if (_bubble != null)
            _bubble.Active = false;
        _bubble = tooltip;
        tooltip.Active = true;
        tooltip.Tween().Kill();
        // Players who know backgammon don't need the animation.
        if (Bg.C.schooling.planType != ePlanType.newAlternative)
            tooltip.Tween().Scale(1, _showEase.duration, from: 0.86).SetEase(_showEase);
        Bg.C.schooling.baseFeature.PlaySound(SchoolingLounge.SOUND_SEQUENCE_GENERAL_TOOLTIP_APPEAR);
        if (!_speaker.Active)
        {
            (_speaker.Active, _speaker.Alpha, _speaker.Offset) = (true, 0, new SKPoint(0, Rise));
            Bg.C.schooling.baseFeature.PlaySound(SchoolingLounge.SOUND_SEQUENCE_GENERAL_CHARACTER_APPEAR);
        }
        MoveSpeaker(0, _showEase);
        _speaker.Tween().Fade(1, _hideEase.duration);
    }

    /// <summary>
    /// Hides the teacher, the darkness and all that points at something. An explanation that waits for a click still waits for
    /// it.
    /// </summary>
    public void Cleanup()
    {
        Bg.Report($"{GetType().Name} {nameof(Cleanup)}");
        RemoveListeners();
        listeners.Add(Table, nameof(GameView.onUndoTurn), ResetTooltips);
        listeners.Add(Table, nameof(GameView.onTurnDone), ResetTooltips);
        listeners.Add(Table, nameof(GameView.onGameEnd), ResetTooltips);
        ResetTooltips();
    }

    /// <summary>Lights the player's checkers on all points.</summary>
    public void LightPlayerCheckers()
    {
        var own = Table.board.GetTriangles().Where(point => point.GetCheckerColor() == Bg.M.game.playerColor);
        _veil.Add(own.SelectMany(point => point.GetCheckers()).Select(checker => Around(checker.Node, 2, 31)));
    }

    /// <summary>Celebrates that all of the player's checkers are home.</summary>
    public void CelebrateHome()
    {
        var home = ToLocal(SKRect.Union(Column(6), Column(1)));
        _homeSparks.Node.At(home.Left, home.Top, home.Width, home.Height);
        _homeSparks.Play();
        Bg.C.schooling.baseFeature.PlaySound(SchoolingLounge.SOUND_IN_GAME_BASE_PARTICLES);
    }

    public void ShowSkipButton(bool isOn) => _skip.Active = isOn;

    /// <summary>Hides everything until there is something to explain.</summary>
    protected override void OnCreate()
    {
        base.OnCreate();
        _content.Active = _content.Hittable = _speaker.Active = _skip.Active = false;
        foreach (var tooltip in _tooltips.Children.Concat(_displays.Children).SelectMany(group => group.Children))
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

    private void HidePointers()
    {
        // The animation of the ghost checker would otherwise go on moving the hand.
        _ghostChecker.Tween().Kill();
        _checkerRing.Active =
            _landing.Active =
            _diceHighlight.Active =
            _ghostChecker.Active =
            _hand.Active =
            _pressToContinue.Active =
                false;
    }

    private void MoveSpeaker(float to, EaseData motion)
    {
        _speaker.Tween().Kill();
        _speaker
            .Tween()
            .Number(_speaker.Offset.Y, to, motion.duration, way => _speaker.Offset = new SKPoint(0, (float)way))
            .SetEase(motion);
    }

    /// <summary>
    /// Shows the darkness over the table, or lets it fade. It doesn't flicker when one explanation follows another.
    /// </summary>
    private void ToggleContent(bool isOn)
    {
        if (isOn)
        {
            if (!_content.Active)
                (_content.Active, _content.Alpha) = (true, 0);
            _content.Hittable = true;
            Fade(1);
        }
        else if (_content.Hittable)
        {
            _content.Hittable = false;
            Fade(0).OnDone(() => _content.Active = false);
            if (Bg.M.game is { isPlayersTurn: true, dices.Count: > 1 })
                Table.dice.ShowCubeFrames();
        }
    }

    private Tween Fade(float alpha)
    {
        _content.Tween().Kill();
        return _content.Tween().Fade(alpha, _modalFadeDuration);
    }

    /// <summary>Darkens the table except for the lit boxes, and keeps the teacher from hiding the first of them.</summary>
    private void Spotlight(IReadOnlyList<(SKRect Box, float Radius)> lights, IEnumerable<SKRect> open)
    {
        ToggleContent(true);
        Table.dice.HideCubeFrames();
        _veil.Show(lights.Select(light => new LessonLight(ToLocal(light.Box), light.Radius)), open.Select(ToLocal));
        var isLow = lights.Count > 0 && ToLocal(lights[0].Box).MidY > Node.Height * LowerPart;
        var place = new SKPoint(0, isLow ? UpperPlace : 0);
        if (_speaker.Position == place)
            return;
        // The teacher appears anew, and doesn't fly across the table.
        (_speaker.Position, _speaker.Active) = (place, false);
    }

    /// <summary>
    /// Shows a ring around the die that a move of the given pips uses, and returns the die's box, so that it can be lit.
    /// </summary>
    private IEnumerable<(SKRect, float)> HighlightDie(int pips)
    {
        var (game, dice) = (Bg.M.game, Table.dice);
        if (game.dices.Count < 2 || game.validDices.Count == 0)
            yield break;
        // A checker can be borne off with a higher die than it needs.
        var value = game.validDices.Contains(pips) ? pips : game.validDices.Max();
        var die = game.dices[0] == value ? dice.die1 : dice.die2;
        var middle = die.finalDiceImage.Node.WorldCenter;
        _diceHighlight.Active = true;
        _diceHighlight.WorldPosition = middle;
        _diceHighlight.Rotation = die.turn;
        yield return LightOf(die);
    }

    private (SKRect, float) LightOf(DieView die)
    {
        var (middle, half) = (die.finalDiceImage.Node.WorldCenter, 31 * Node.WorldScale);
        return (new(middle.X - half, middle.Y - half, middle.X + half, middle.Y + half), 16);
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
        _onClickAnywhere = _endPrompt = null;
    }
}
