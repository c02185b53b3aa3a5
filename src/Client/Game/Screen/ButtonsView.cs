namespace Kestrune.Client.Game;

/// <summary>The buttons of a turn: throw or double at its start, undo or done at its end.</summary>
public class ButtonsView : BgViewBehaviour
{
    public const string TEXT_KEY_ROLL_BUTTON = "game roll button";

    [FromView]
    private readonly Button _doneButton = null!;

    [FromView]
    private readonly Button _undoButton = null!;

    [FromView]
    private readonly Button _doubleButton = null!;

    [FromView]
    private readonly Button _rollButton = null!;

    [FromView]
    private readonly Node _startTurnButtonsContainer = null!;

    [FromView]
    private readonly Node _endTurnButtonsContainer = null!;

    /// <summary>The buttons to undo and to end the turn, greyed out until they can be used.</summary>
    [FromView]
    private readonly Node _turnRest = null!;

    [FromView(Optional = true)]
    private readonly Node? _tooltipWild = null;

    [FromView(Optional = true)]
    private readonly Node? _tooltipWilder = null;

    public event Action? onRollClick;

    public event Action? onDoneBtnShow;

    public bool doneBtnIsActive => _doneButton.Node.IsActiveInTree;

    private static GameModel game => Bg.M.game;

    public void ShowStartTurnButtonsContainer()
    {
        _startTurnButtonsContainer.Active = true;
        if (_doubleButton.Node.Active && !game.isWatchGame)
        {
            // The lessons don't mention doubling, so its rule comes before any advice.
            Bg.C.tooltip.ShowTooltip(TooltipId.DOUBLING_TOOLTIP);
            if (!Bg.V.tooltips.IsShown(TooltipId.DOUBLING_TOOLTIP))
                Bg.C.tooltip.ShowTooltip(TooltipId.CLICK_DOUBLE_TOOLTIP);
        }
        _endTurnButtonsContainer.Active = false;
    }

    public void HideStartTurnButtonsContainer()
    {
        _startTurnButtonsContainer.Active = false;
        Bg.C.tooltip.HideTooltips();
    }

    public void ShowRollDiceButton() => _rollButton.Node.Active = !game.isWatchGame;

    public void HideRollDiceButton() => _rollButton.Node.Active = false;

    public void ShowDoubleButton()
    {
        if (game.isWatchGame)
            return;
        TurnOffTooltips();
        _doubleButton.Node.Active = true;
        _doubleButton.SetText($"X{(game.doubleValue == 1 ? game.initialDouble : game.doubleValue * 2)}");
    }

    public void HideDoubleButton() => _doubleButton.Node.Active = false;

    /// <summary>
    /// Shows or hides greyed buttons for undo and done, until these can be used. Lessons show none, since they explain
    /// the buttons later.
    /// </summary>
    public void ShowGreyedButtons(bool isShown) =>
        _turnRest.Active = isShown && !game.isWatchGame && !Bg.C.game.IsTutorial();

    public void ShowUndoButton()
    {
        if (!game.isWatchGame && !game.hideUndoButtonInFtue)
            _undoButton.Node.Active = _endTurnButtonsContainer.Active = true;
    }

    public void HideUndoButton() => _undoButton.Node.Active = false;

    public void ShowDoneButton()
    {
        if (game.isWatchGame)
            return;
        _doneButton.Node.Active = _endTurnButtonsContainer.Active = true;
        onDoneBtnShow?.Invoke();
    }

    public void HideDoneButton()
    {
        _doneButton.Node.Active = false;
        Bg.C.tooltip.HideTooltips();
    }

    public void ActivateWildTooltip() => Show(_tooltipWild);

    public void ActivateWilderTooltip() => Show(_tooltipWilder);

    public void TurnOffTooltips()
    {
        foreach (var tooltip in new[] { _tooltipWild, _tooltipWilder })
            if (tooltip != null)
                tooltip.Active = false;
    }

    public SkiaSharp.SKPoint GetDoneButtonPosition() => _doneButton.Node.WorldCenter;

    public SkiaSharp.SKPoint GetRollButtonPosition() => _rollButton.Node.WorldCenter;

    public void OnRollClick()
    {
        // The tooltips explain the cube, which can't be turned any more.
        TurnOffTooltips();
        Bg.C.game.RollDice();
        onRollClick?.Invoke();
    }

    public void OnDoubleBetClick()
    {
        TurnOffTooltips();
        HideDoubleButton();
        HideRollDiceButton();
        Bg.C.doubler.SendDoubleRequest();
        Bg.C.tooltip.HideTooltips();
    }

    public void OnUndoClick()
    {
        HideUndoButton();
        HideDoneButton();
        Bg.C.game.UndoTurn();
    }

    public void OnDoneClick()
    {
        HideDoneButton();
        HideUndoButton();
        Bg.C.game.SendDone();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _doneButton.SetTextMapping("game done button");
        _undoButton.SetTextMapping("game undo button");
        _rollButton.SetTextMapping(TEXT_KEY_ROLL_BUTTON);
        _startTurnButtonsContainer.Active = _doneButton.Node.Active = _undoButton.Node.Active = false;
        listeners.Add(_doneButton.OnClick, OnDoneClick);
        listeners.Add(_undoButton.OnClick, OnUndoClick);
        listeners.Add(_rollButton.OnClick, OnRollClick);
        listeners.Add(_doubleButton.OnClick, OnDoubleBetClick);
        listeners.Add(Scene.System<Keyboard>().Unused, PressDueButton);
        var rules = Bg.C.rules;
        listeners.Add<RulesValidator.CheckerEvent>(rules, nameof(rules.onCheckerMoved), OnCheckerMoved);
        listeners.Add<RulesValidator.CheckerEvent>(rules, nameof(rules.onCheckerExit), OnCheckerMoved);
        listeners.Add<RulesValidator.CheckerEvent>(rules, nameof(rules.onCheckerBearoff), OnCheckerMoved);
        TryUpdateDoubleImageByVariant();
        TurnOffTooltips();
    }

    /// <summary>Throws the dice or ends the turn, whichever is due, when the player presses Enter or the space bar.</summary>
    private void PressDueButton(KeyStroke stroke)
    {
        if (stroke.Key is not (Key.Enter or Key.Space) || stroke.IsRepeat)
            return;
        var pointer = Scene.System<Pointer>();
        if (new[] { _rollButton, _doneButton }.FirstOrDefault(b => b.IsLive && pointer.Reaches(b.Node)) is { } due)
            due.Click();
    }

    /// <summary>Shows the undo button after a step of the player, and the done button when no other step is possible.</summary>
    private void OnCheckerMoved(RulesValidator.CheckerEvent e)
    {
        if (e.isAutoMove || !Bg.C.game.CanSendAutoDoneAfterAutoMoves() && Bg.C.rules.IsBoardEmpty())
            return;
        // A tooltip could cover these buttons, and a player who moves no longer needs it.
        Bg.C.tooltip.HideTooltips();
        ShowUndoButton();
        if (!game.HasValidMoves())
            ShowDoneButton();
    }

    private void TryUpdateDoubleImageByVariant()
    {
        if (!GameVariantHelper.InWildOrWilder())
            return;
        var isWild = GameVariantHelper.IsInVariant(GameVariantHelper.variant.wild);
        _doubleButton.Node.Get<Panel>()!.Painter = Bg.assets.content.Value<Painter>(
            isWild ? "wild-button" : "wilder-button"
        );
    }

    private static void Show(Node? tooltip)
    {
        if (tooltip != null)
            tooltip.Active = true;
    }
}
