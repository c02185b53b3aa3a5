using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>Shows that a throw with a sum of seven is followed by a double of its higher die.</summary>
public class LuckySevenSevenView : PassingEffect
{
    public const string ANIMATION_NAME_DICE_1 = "luckySevenDice1";
    public const string ANIMATION_NAME_DICE_2 = "luckySevenDice2";

    /// <summary>Where the middle of the board's left half lies, counted from the middle of the screen.</summary>
    private const float Left = -292;
    private const float Right = 144;

    [FromView]
    private readonly Node _luck = null!;

    [FromView]
    private readonly TextField _next = null!;

    [FromView]
    private readonly Node _dicesContainer = null!;

    [FromView]
    private readonly Panel _die1 = null!;

    [FromView]
    private readonly Panel _die2 = null!;

    [FromView]
    private readonly Panel _otherDie1 = null!;

    [FromView]
    private readonly Panel _otherDie2 = null!;

    private Die _skin = Die.White;

    public void Init(bool isPlayerTurn, int dice1Value, int dice2Value, Die diceSkin)
    {
        SetDicesMirrorScale(!isPlayerTurn);
        UpdateSpriteMapAssets(diceSkin);
        // The player's own dice lie at the right.
        _luck.Position = new SKPoint(isPlayerTurn ? Left : Right, 0);
        var higher = Math.Max(dice1Value, dice2Value);
        _next.SetTextMapping("lucky seven next", higher);
        Show(_die1, dice1Value);
        Show(_die2, dice2Value);
        Show(_otherDie1, higher);
        Show(_otherDie2, higher);
        ComeAndGo(() => PlayAnimation(dice1Value, dice2Value));
    }

    public void SetDicesMirrorScale(bool isMirrored) => _dicesContainer.Scale = new SKPoint(isMirrored ? -1 : 1, 1);

    public void UpdateSpriteMapAssets(Die diceSkin) => _skin = diceSkin;

    public void PlayAnimation(int dice1Value, int dice2Value) =>
        Node.Get<Animator>()!.Play(dice1Value > dice2Value ? ANIMATION_NAME_DICE_1 : ANIMATION_NAME_DICE_2);

    private void Show(Panel die, int value) => die.Painter = new DiePainter(_skin, value);
}
