using System.Numerics;
using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>One die of a pair: its throw, its face, and the rings that tell how often it may still be played.</summary>
public class DieView : BgViewBehaviour
{
    private const float Side = BoardGeometry.Die;
    private const double ThrowTime = 0.68;

    /// <summary>The way of the player's dice from the hand to the board; the opponent's come from the other corner.</summary>
    private static readonly Vector2 Way = new(-250, -430);

    [FromView]
    private readonly DiePicture _animator = null!;

    private SKPoint? _home;
    private Die _die = Die.White;
    private int _side = 1;

    /// <summary>The degrees by which the die lies askew, as thrown dice do.</summary>
    public float turn { get; set; }

    /// <summary>Draws the die, thrown or at rest.</summary>
    public DiePicture finalDiceImage => _animator;

    /// <summary>What the die is made of.</summary>
    public Die die => _die;

    public bool isShown => _animator.Node.Active;

    [FromView]
    private readonly Panel _highlightSingle = null!;
    public Panel highlightSingle => _highlightSingle;

    [FromView]
    private readonly Panel _highlightDouble = null!;
    public Panel highlightDouble => _highlightDouble;

    /// <param name="side">The side on which the die lies: 1 for the player's, -1 for the opponent's.</param>
    /// <param name="skinId">The skin of the pair to which the die belongs.</param>
    /// <param name="towardsBar">The units by which a die of the opponent is moved from its usual place towards the bar.</param>
    public void SetLayout(int side, int skinId, float towardsBar = 0)
    {
        _side = side;
        // The usual dice match the checkers of the player who throws them.
        var isDark = side > 0 == Bg.M.game.playerColor.IsBlack();
        _die = isDark && skinId == DiceModel.DICE_SKIN_WHITE ? Die.Walnut : Die.OfSkin(skinId);
        var home = _home ??= Node.LocalPosition;
        Node.LocalPosition = side > 0 ? home : new SKPoint(Node.Parent!.Width - home.X + towardsBar, home.Y);
        SetFinalCubeSprite(1);
    }

    /// <summary>Throws the die; resolved when the die shows the result.</summary>
    public IPromise Play(int result)
    {
        var clock = Scene.Clock;
        var began = clock.RealTime;
        var arrived = new Promise<bool>();
        SetFinalCubeSprite(result);
        _animator.Node.Active = true;
        _animator.Tween().Kill();
        // The two dice of a pair don't fall as one.
        var seconds = ThrowTime * (1 + turn * 0.008);
        var way = new DieThrow(Side, Way * _side + new Vector2(turn * -7, turn * 4), turn);
        _animator.Tumble(way.At(0));
        _animator
            .Tween()
            .Number(0, 1, seconds, time => _animator.Tumble(way.At((float)time)))
            .RealTime()
            .OnDone(() => arrived.Resolve(true));
        var late = Promise.Delay(Math.Ceiling(seconds)).Then(() => false);
        return Promise.Race(arrived, late).Then(isDone => End(isDone, result, clock.RealTime - began));
    }

    /// <summary>Shows a face of the die without a throw.</summary>
    public void ShowFinalCube(int value)
    {
        _animator.Tween().Kill();
        _animator.Node.Active = true;
        SetFinalCubeSprite(value);
    }

    public void SetFinalCubeSprite(int value) => _animator.Show(_die, value, turn);

    public void Hide()
    {
        _animator.Node.Active = false;
        highlightSingle.Node.Active = highlightDouble.Node.Active = false;
    }

    /// <summary>
    /// Darkens the die: by 1 if it can't be played now, by 0.5 if only one of its two moves in a double is left.
    /// </summary>
    public void ApplyDiceShadowIndication(float used = 1) => _animator.Used = used;

    public void RemoveDiceShadowIndication() => _animator.Used = 0;

    protected override void OnAdded()
    {
        base.OnAdded();
        highlightSingle.Painter = new DieFramePainter { Turn = turn };
        highlightDouble.Painter = new DieFramePainter { Turn = turn, IsOuter = true };
    }

    private void End(bool isDone, int result, double seconds)
    {
        if (IsDestroyed)
            return;
        if (!isDone)
            Bg.ReportError($"{seconds} Roll animation did not complete. animatorIsPlaying:{isDisplayed}");
        ShowFinalCube(result);
    }
}
