using System.Collections;
using System.Numerics;
using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The die that flies from the button onto the board.</summary>
public sealed class MonopolyDiceRollerView : LoungeModule<BaseMonopolyController>, IMonopolyDiceRoller
{
    private const float RollTime = 0.72f;
    private const float _waitDurationAfterRollDiceEnded = 0.25f;

    /// <summary>How far it lies askew.</summary>
    private const float Turn = 11;

    /// <summary>From the button to where it comes to rest.</summary>
    private static readonly Vector2 Way = new(-276, -58);

    [FromView]
    private readonly DiePicture _diceDisplay = null!;

    private int _value = 1;

    public IEnumerator RollDiceRoutine(int dice1, bool isInPrison)
    {
        // An unknown number leaves the last face.
        if (dice1 is >= 1 and <= 6)
            _value = dice1;
        var way = new DieThrow(BoardGeometry.Die, Way, Turn);
        _diceDisplay.Show(Die.White, _value, Turn);
        _diceDisplay.Tumble(way.At(0));
        _diceDisplay.Node.Active = true;
        services.PlaySound("roll dice");
        yield return _diceDisplay.Tween().Number(0, 1, RollTime, time => _diceDisplay.Tumble(way.At((float)time)));
        _diceDisplay.Show(Die.White, _value, Turn);
        yield return Wait.Seconds(_waitDurationAfterRollDiceEnded);
    }

    public void HideDice() => _diceDisplay.Node.Active = false;

    protected override void OnModel() => HideDice();
}
