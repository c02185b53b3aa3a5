namespace Kestrune.Client.Game;

/// <summary>The dice on the board: throws them for the side to move, and shows which of them are still to be played.</summary>
public partial class DiceView : BgViewBehaviour
{
    private const int LuckySum = 7;

    /// <summary>
    /// How far the opponent's die is moved towards the bar in the throws that decide who starts, so that the single die lies in
    /// the middle of its side.
    /// </summary>
    private const float AloneTowardsBar = 34;

    /// <summary>The sounds of falling dice by the id of the room. Rooms without one share a common sound.</summary>
    private static readonly Dictionary<int, string> RollSounds = new()
    {
        [3] = "DICE_ROLL_5",
        [4] = "DICE_ROLL_6",
        [5] = "DICE_ROLL_7",
    };

    [FromView]
    private readonly ColoredDiceView _whiteDiceView = null!;

    private readonly List<ColoredDiceView> _coloredDiceViews = [];
    private ColoredDiceView _currentColoredDice = null!;
    private DiceInfo _playerDice = new();
    private DiceInfo _oppDice = new();
    private Action? _onRollAnimationCompleteCallback;
    private bool _lucky7NextRollWithoutAnimation;

    /// <summary>Where on the board the dice lie.</summary>
    public enum DiceLayout
    {
        Player,
        Opponent,

        /// <summary>One die on each side, for the throw that decides who starts.</summary>
        Vs,
    }

    /// <summary>
    /// Whether each throw and change of the dice is printed to the console with the number of its frame, for developers.
    /// </summary>
    public bool enableConsoleLog { get; set; }

    /// <summary>Raised when any throw has come to rest.</summary>
    public event Action? onRollAnimationEnd;

    /// <summary>Raised when dice are about to lie in another part of the board, or in the same one again.</summary>
    public Action<DiceLayout>? onLayout { get; set; }

    public GameModel game => Bg.M.game;

    public RulesValidator rules => Bg.C.rules;

    public DieView die1 => _currentColoredDice.die1;

    public DieView die2 => _currentColoredDice.die2;

    public (DieView, DieView) diceViews => (die1, die2);

    public IReadOnlyList<Panel> currentHighlightImages => _currentColoredDice.highlightImages;

    /// <summary>Sets what is called when the dice of a turn have come to rest. Only the last callback counts.</summary>
    public void SetOnRollAnimationCompleteCallback(Action? callback) => _onRollAnimationCompleteCallback = callback;

    /// <summary>Throws the dice of the turn.</summary>
    public void Roll()
    {
        SetColoredDice();
        Hide();
        var isPlayers = game.isPlayersTurn;
        Trace($"Roll {game.dices[0]} {game.dices[1]} isPlayersTurn:{isPlayers}");
        SetLayout(isPlayers ? DiceLayout.Player : DiceLayout.Opponent);
        StartRollAnimation(
            game.dices[0],
            game.dices[1],
            () =>
            {
                ShowInitialFrames();
                _onRollAnimationCompleteCallback?.Invoke();
                onRollAnimationEnd?.Invoke();
                Bg.C.game.OnDiceShowEnd(isPlayers);
            }
        );
    }

    /// <summary>Shows one of the throws that decide who starts.</summary>
    public void RollVsRoll(int firstRollThrowIndex, Action? callback)
    {
        SetLayout(DiceLayout.Vs);
        var (white, black) = (game.fullDiceArr[firstRollThrowIndex][0], game.fullDiceArr[firstRollThrowIndex][1]);
        var (player, opponent) = game.playerColor == BgColor.White ? (white, black) : (black, white);
        Trace($"RollVsRoll {player} {opponent} throw:{firstRollThrowIndex}");
        StartRollAnimation(
            player,
            opponent,
            () =>
            {
                callback?.Invoke();
                onRollAnimationEnd?.Invoke();
                Bg.C.game.OnDiceShowEndRollVsRoll(opponent < player, player, opponent);
            }
        );
    }

    /// <summary>Shows the dice of the turn without a throw.</summary>
    public void ShowImmediately()
    {
        SetColoredDice();
        Trace($"ShowImmediately {game.dices[0]} {game.dices[1]} isPlayersTurn:{game.isPlayersTurn}");
        SetLayout(game.isPlayersTurn ? DiceLayout.Player : DiceLayout.Opponent);
        die1.ShowFinalCube(game.dices[0]);
        die2.ShowFinalCube(game.dices[1]);
        ShowInitialFrames();
        ExpectDoubleOfSeven();
    }

    public void Hide()
    {
        die1.Hide();
        die2.Hide();
        HideCubeFrames();
    }

    public void Undo() => ShowInitialFrames();

    protected override void Init()
    {
        base.Init();
        _coloredDiceViews.Add(_whiteDiceView);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        foreach (var dice in _coloredDiceViews)
            dice.Node.Active = false;
        var skin = Bg.M.player.diceSkinId;
        _playerDice = new DiceInfo { currentDice = skin, desiredDice = skin };
        _oppDice = new DiceInfo { currentDice = skin, desiredDice = skin };
        CreateDice(skin);
        SetColoredDice();
        listeners.Add(Bg.M.player, nameof(Bg.M.player.onFavoriteDiceUpdate), () => CreateDice(Bg.M.player.diceSkinId));
        listeners.Add<RulesValidator.CheckerEvent>(rules, nameof(rules.onCheckerMoved), OnCheckerPlayed);
        listeners.Add<RulesValidator.CheckerEvent>(rules, nameof(rules.onCheckerExit), OnCheckerPlayed);
        listeners.Add<RulesValidator.CheckerEvent>(rules, nameof(rules.onCheckerBearoff), OnCheckerPlayed);
        Hide();
    }

    private void OnCheckerPlayed(RulesValidator.CheckerEvent e) => ShowCubeFrames();

    private void Trace(string step)
    {
        if (enableConsoleLog)
            BgLoggerController.Print($"{Scene.Clock.Frame} {step}");
    }

    private void SetLayout(DiceLayout layout)
    {
        var skin = _currentColoredDice.skinId;
        die1.SetLayout(layout == DiceLayout.Opponent ? -1 : 1, skin);
        die2.SetLayout(layout == DiceLayout.Player ? 1 : -1, skin, layout == DiceLayout.Vs ? AloneTowardsBar : 0);
        onLayout.SafeInvoke(layout);
    }

    /// <summary>
    /// Remembers whether this throw is a lucky seven, after which the next throw is known and needs no animation.
    /// </summary>
    private void ExpectDoubleOfSeven() =>
        _lucky7NextRollWithoutAnimation =
            Bg.C.game.IsLuckySeven && game.dices.Sum() == LuckySum && game.HasValidMoves();

    private void StartRollAnimation(int first, int second, Action onComplete)
    {
        die1.RemoveDiceShadowIndication();
        die2.RemoveDiceShadowIndication();
        if (_lucky7NextRollWithoutAnimation)
        {
            _lucky7NextRollWithoutAnimation = false;
            die1.ShowFinalCube(game.dices[0]);
            die2.ShowFinalCube(game.dices[1]);
            onComplete();
            return;
        }
        var sound = RollSounds.GetValueOrDefault(Bg.M.gameCollection.roomId, "DICE_ROLL_3");
        Bg.C.sound.PlaySfx(sound);
        Promise
            .All(die1.Play(first), die2.Play(second))
            .Done(() =>
            {
                // The player has left this game while the dice fell.
                if (IsDestroyed)
                    return;
                ExpectDoubleOfSeven();
                Bg.C.sound.StopFXSound(sound);
                onComplete();
            });
    }
}
