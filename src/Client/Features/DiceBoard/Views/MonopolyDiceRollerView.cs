using System.Collections;
using System.Numerics;
using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The die that flies from the button onto the board.</summary>
public sealed class MonopolyDiceRollerView : LoungeModule<BaseMonopolyController>, IMonopolyDiceRoller
{
    private const float RollTime = 0.72f;
    private const float _waitDurationAfterRollDiceEnded = 0.25f;

    /// <summary>The angle by which the die lies askew at the end, in degrees.</summary>
    private const float Turn = 11;

    /// <summary>The place from which the die comes: the button that rolls.</summary>
    private static readonly SKPoint Start = new(1180, 540);

    /// <summary>Where the die comes to rest: beside the boss.</summary>
    private static readonly SKPoint Place = new(806, 462);

    /// <summary>Where the die comes to rest while the player is in prison: beside the panel with the ways out.</summary>
    private static readonly SKPoint PlaceInPrison = new(988, 612);

    [FromView]
    private readonly DiePicture _diceDisplay = null!;

    private int _value = 1;

    public IEnumerator RollDiceRoutine(int dice1, bool isInPrison)
    {
        // For a number that isn't on the die, the last face stays on top.
        if (dice1 is >= 1 and <= 6)
            _value = dice1;
        var place = isInPrison ? PlaceInPrison : Place;
        _diceDisplay.Node.Position = place;
        var (along, scale) = (place - Start, _diceDisplay.Node.Scale.X);
        // On a mirrored page, the button is on the left.
        if (Node.MirrorsBelow)
            along.X = -along.X;
        var way = new DieThrow(BoardGeometry.Die, new Vector2(along.X, along.Y) / scale, Turn);
        _diceDisplay.Show(Die.White, _value, Turn);
        _diceDisplay.Tumble(way.At(0));
        _diceDisplay.Node.Active = true;
        services.PlaySound("monopoly_roll_dice");
        yield return _diceDisplay.Tween().Number(0, 1, RollTime, time => _diceDisplay.Tumble(way.At((float)time)));
        _diceDisplay.Show(Die.White, _value, Turn);
        yield return Wait.Seconds(_waitDurationAfterRollDiceEnded);
    }

    public void HideDice() => _diceDisplay.Node.Active = false;

    protected override void OnModel() => HideDice();
}
