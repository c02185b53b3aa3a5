namespace Kestrune.Client.Game;

/// <summary>Runs games in which a seven that can be played earns another turn, with a double of the higher die.</summary>
public class GameControllerLuckySeven : GameController
{
    private const int Lucky = 7;
    private const float DoubleEffectScale = 0.6666667f;

    /// <summary>
    /// Whether the player threw a seven in the last turn. Cleared when the player throws again because of the seven.
    /// </summary>
    private bool _lastRollWasSeven;
    private bool _ignoreNextDouble;
    private LuckySevenSevenView? _lastLuckySevenEffectUsed;
    private LuckySevenVariantEffectView? _lastDoubleEffectUsed;

    // When a turn starts, the model still has the dice of the last one, even after the opening throw or a return into the game.
    public GameControllerLuckySeven() =>
        onTurnStart += () => _lastRollWasSeven = gameModel.isPlayersTurn && gameModel.dices.Sum() == Lucky;

    public event Action? onPlayerDiceSumSeven;

    public event Action? onOpponentDiceSumSeven;

    public override bool IsLuckySeven => true;

    public override void ShowButtonsOnStartTurn()
    {
        // After a return into the game, only mayDouble tells that the player throws because of a seven.
        if (!_lastRollWasSeven && gameModel.mayDouble)
        {
            base.ShowButtonsOnStartTurn();
            return;
        }
        _lastRollWasSeven = false;
        Bg.Report("lucky seven auto roll");
        AutoRollDice();
    }

    public override void EndGame()
    {
        base.EndGame();
        if (gameView == null)
            return;
        if (_lastDoubleEffectUsed is { IsDestroyed: false })
            _lastDoubleEffectUsed.Cancel();
        if (_lastLuckySevenEffectUsed is { IsDestroyed: false })
            _lastLuckySevenEffectUsed.Cancel();
    }

    public override void OnDiceShowEnd(bool isPlayerTurn)
    {
        base.OnDiceShowEnd(isPlayerTurn);
        if (gameModel.dices is [var dice1, var dice2, ..])
            TryInvokingSumSevenEvents(isPlayerTurn, false, dice1, dice2);
    }

    /// <summary>Announces a seven also when it decided who starts, since the starting side plays these dice.</summary>
    public override void OnFirstRollComplete() =>
        TryInvokingSumSevenEvents(gameModel.isPlayersTurn, true, gameModel.dices[0], gameModel.dices[1]);

    public override void OnPlayerDouble() => DoDoubleEvent();

    public override void OnOpponentDouble() => DoDoubleEvent();

    public void TryInvokingSumSevenEvents(bool isPlayerTurn, bool firstThrow, int dice1, int dice2)
    {
        if (dice1 + dice2 != Lucky || !gameModel.HasValidMoves())
            return;
        if (isPlayerTurn)
        {
            OnPlayerDiceSeven(firstThrow, dice1, dice2);
            onPlayerDiceSumSeven?.Invoke();
        }
        else
        {
            OnOpponentDiceSeven(firstThrow, dice1, dice2);
            onOpponentDiceSumSeven?.Invoke();
        }
    }

    public void OnPlayerDiceSeven(bool firstThrow, int dice1, int dice2) => DoDiceSeven(firstThrow, dice1, dice2);

    public void OnOpponentDiceSeven(bool firstThrow, int dice1, int dice2) => DoDiceSeven(firstThrow, dice1, dice2);

    public void DoDiceSeven(bool firstThrow, int dice1, int dice2)
    {
        Bg.Report("lucky seven on seven event");
        if (!firstThrow && !CanPlay("Lucky seven : dice sum seven,no valid moves effect won't show"))
            return;
        // The next double is the one that the seven brings, which this effect announces already.
        _ignoreNextDouble = true;
        _lastLuckySevenEffectUsed = GetSevenEffect(false);
        if (_lastLuckySevenEffectUsed == null)
            Bg.ReportError("Lucky seven effect is null");
        else
            _lastLuckySevenEffectUsed.Init(gameModel.isPlayersTurn, dice1, dice2, gameView!.dice.die1.die);
    }

    public void DoDoubleEvent()
    {
        Bg.Report("lucky seven on double event");
        if (_ignoreNextDouble)
        {
            _ignoreNextDouble = false;
            return;
        }
        if (!CanPlay("Lucky seven : double dice,no valid moves effect won't show"))
            return;
        _lastDoubleEffectUsed = GetDoubleEffect(false);
        if (_lastDoubleEffectUsed == null)
        {
            Bg.ReportError("lucky seven double effect is null");
            return;
        }
        _lastDoubleEffectUsed.Init();
        _lastDoubleEffectUsed.Node.Scale = new(DoubleEffectScale, DoubleEffectScale);
    }

    public LuckySevenSevenView? GetSevenEffect(bool initialize) =>
        Spawn(Bg.assets.templates.luckySevenDiceSumSeven, initialize).Get<LuckySevenSevenView>();

    public LuckySevenVariantEffectView? GetDoubleEffect(bool initialize) =>
        Spawn(Bg.assets.templates.luckySevenDiceDouble, initialize).Get<LuckySevenVariantEffectView>();

    private static Node Spawn(SceneObjectRef effect, bool initialize)
    {
        var node = Bg.C.pooling.Spawn(effect, initialize ? Bg.V.effectsLayer : Bg.V.gameEffectsLayer);
        node.Position = default;
        return node;
    }

    private bool CanPlay(string otherwise)
    {
        if (gameModel.HasValidMoves())
            return true;
        Bg.Report(otherwise);
        return false;
    }
}
