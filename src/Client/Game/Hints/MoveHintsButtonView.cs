/*
 * Keeps the hint button in step with the turn: hidden until the dice have come to rest, and usable
 * only while the turn's dice are unplayed. OnAdded subscribes to the game, the dice and the drag
 * areas of the board, and most of these events end in UpdateView, which decides the button's state
 * afresh from the game model. OnTurnStart has to count the turn's dice before UpdateView can
 * enable the button. A click hands over to MoveHintsView, which plays the demonstration.
 */
namespace Kestrune.Client.Game;

/// <summary>The button that shows the suggested move. It draws attention when the player hesitates.</summary>
public class MoveHintsButtonView : BgViewBehaviour
{
    private const string ANIMATION_NAME_IDLE = "idle";
    private const string ANIMATION_NAME_HIGHLIGHT = "highlight";
    private const string TEXT_KEY_HINT_BUTTON = "game view hint button";

    [FromView("label")]
    private readonly TextField _hintButtonText = null!;

    [FromView]
    private readonly Button _hintsButton = null!;

    private Timer? _hintDisplayDelayTimer;
    /// <summary>
    /// The number of dice the turn began with, against which UpdateView measures the dice still
    /// unplayed. While it is 0, before the first count, the button can't be enabled.
    /// </summary>
    private int _validDices;

    private static GameModel game => Bg.M.game;

    private Animator Anim => Node.Get<Animator>()!;

    /// <summary>The board of the button's own game, since the one before may still be leaving the screen.</summary>
    private BoardView Board =>
        field ??= (Node.FindAbove<GameView>()?.Node ?? Scene.Root).Find<BoardView>(includeInactive: true)!;

    private MoveHintsView Hints => Board.hints;

    public void OnTurnStart()
    {
        // After a return into the game, some dice of the turn may have been played already.
        _validDices = game.validDices.Count + game.undoDices.Count;
        UpdateView();
    }

    /// <summary>
    /// Shows the button for the player's dice, and enables it only while there is a hint and no die has been played.
    /// </summary>
    public void UpdateView()
    {
        _hintsButton.Node.Active = game.isPlayersTurn && game.dices.Count > 0;
        // An earlier countdown must not fire into the new state, so it ends before anything is
        // decided.
        Timer.Dispose(ref _hintDisplayDelayTimer);
        _hintsButton.Interactable = Bg.C.game.CanShowHint();
        Anim.Play(ANIMATION_NAME_IDLE);
        if (!_hintsButton.Interactable)
            return;
        // If the turn began with two dice, playing one leaves 1 of 2 and disables the button.
        // Taking the move back gives 2 of 2, and the countdown starts again.
        if (_validDices != 0 && game.moveHints != null && game.validDices.Count >= _validDices)
            StartHintDisplayDelayTimer();
        else
            DisableHintsButton();
    }

    public void DisableHintsButton()
    {
        Timer.Dispose(ref _hintDisplayDelayTimer);
        _hintsButton.Interactable = false;
        Anim.Play(ANIMATION_NAME_IDLE);
    }

    /// <summary>
    /// The delay comes from the config that MoveHintsView uses at the moment. Dropping a running
    /// countdown first means that repeated updates restart the wait instead of adding timers.
    /// </summary>
    public void StartHintDisplayDelayTimer()
    {
        Timer.Dispose(ref _hintDisplayDelayTimer);
        _hintDisplayDelayTimer = new Timer(
            Hints.hintsDisplayDelay,
            1,
            () => Anim.Play(ANIMATION_NAME_HIGHLIGHT)
        ).Start();
    }

    /// <summary>
    /// The button stays enabled after a click, but ShowHints ignores further calls while a
    /// demonstration runs.
    /// </summary>
    public void OnShowHintsButtonClick()
    {
        Timer.Dispose(ref _hintDisplayDelayTimer);
        Anim.Play(ANIMATION_NAME_IDLE);
        Hints.ShowHints();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _hintButtonText.SetTextMapping(TEXT_KEY_HINT_BUTTON);
        // The button hides when a turn starts and can return only when the roll animation ends and
        // OnTurnStart has counted the dice.
        listeners.Add(Bg.C.game, nameof(GameController.onTurnStart), () => _hintsButton.Node.Active = false);
        _hintsButton.Node.Active = false;
        DisableHintsButton();
        listeners.Add(_hintsButton.OnClick, OnShowHintsButtonClick);
        listeners.Add(Board.dice, nameof(DiceView.onRollAnimationEnd), OnTurnStart);
        listeners.Add(game, nameof(game.onMoveHintsUpdate), UpdateView);
        listeners.Add(game, nameof(game.onGameEnd), DisableHintsButton);
        listeners.Add(Bg.C.game, nameof(GameController.onUndoEnd), UpdateView);
        foreach (var area in Board.controller.GetAreas())
        {
            listeners.Add<DragAndDropArea>(area, nameof(area.onClick), _ => UpdateView());
            listeners.Add(
                area,
                nameof(area.onDragStart),
                new Action<DragAndDropArea, Node>((_, _) => DisableHintsButton())
            );
            listeners.Add(area, nameof(area.onDropRejected), new Action<DragAndDropArea, Node>((_, _) => UpdateView()));
            listeners.Add(
                area,
                nameof(area.onDropAccepted),
                new Action<DragAndDropArea, DragAndDropArea, Node?>((_, _, _) => UpdateView())
            );
        }
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        // A countdown left running would play its animation on a button that is already gone.
        Timer.Dispose(ref _hintDisplayDelayTimer);
    }
}
