using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Bingo;

/// <summary>Base of the views that explain a chosen booster and show how it is used.</summary>
public abstract class BingoBoosterView : BingoLoungeModuleBase, IBoosterView
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _boosterNameText = null!,
        _ctaText = null!;

    protected abstract string key { get; }

    /// <summary>The key of the text that says what to do with the chosen booster.</summary>
    protected virtual string cta => $"bingo {key} booster cta";

    public virtual void Show()
    {
        services.LocaliseText(_ctaText, cta);
        _container.Active = true;
        Node.Get<Animator>()?.Play("enter");
    }

    public virtual void DisableView() => _container.Active = false;

    public abstract IEnumerator OnBoosterUse(IReadOnlyList<SKPoint> tiles);

    protected override void OnSetModel()
    {
        services.LocaliseText(_boosterNameText, $"bingo booster name {key}");
        DisableView();
    }

    protected override void OnPlanChanged() => DisableView();

    /// <summary>Lets something fly from the booster's button to a place in the scene.</summary>
    /// <param name="speed">The speed in units a second. Short flights are slower.</param>
    protected Tween Fly(Node thing, SKPoint to, float speed)
    {
        var from = controller.GetBoosterButtonWorldPosition(key);
        thing.Active = true;
        return thing.Tween().MoveWorld(to, Math.Max(0.3, (to - from).Length / speed), Ease.InOutSine, from);
    }
}

/// <summary>Shows a fan that flies to the ice and melts it.</summary>
public sealed class BingoBlockBreakerBoosterView : BingoBoosterView, IBlockBreakerBoosterView
{
    private const float _fanFlightSpeed = 900;
    private const float _delayAfterFanAnimationForTileBreak = 0.3f;

    /// <summary>How far from the middle of the tile the fan stops.</summary>
    private static readonly SKPoint _deliveryOffset = new(46, -34);

    [FromView]
    private readonly Animator _fanAnim = null!;

    protected override string key => GoodBingoBooster.NAME_BOOSTER_BLOCK_BREAKER;

    protected override string cta => controller.HasBlockedTiles() ? base.cta : "bingo blockBreaker booster no ice";

    public override void Show()
    {
        _fanAnim.Node.Active = false;
        base.Show();
    }

    public override void DisableView()
    {
        _fanAnim.Node.Active = false;
        base.DisableView();
    }

    public override IEnumerator OnBoosterUse(IReadOnlyList<SKPoint> tiles)
    {
        services.PlaySound("bingo_fan_move");
        yield return Fly(_fanAnim.Node, tiles[0] + _deliveryOffset, _fanFlightSpeed);
        _fanAnim.Play("on");
        yield return Wait.Seconds(_delayAfterFanAnimationForTileBreak);
    }
}

/// <summary>Shows a joker that is thrown at the tile.</summary>
public sealed class BingoJokerBoosterView : BingoBoosterView, IJokerBoosterView
{
    private const float _arrowFlightSpeed = 1100;

    [FromView]
    private readonly Animator _arrowAnim = null!;

    protected override string key => GoodBingoBooster.NAME_BOOSTER_JOKER;

    public override void DisableView()
    {
        _arrowAnim.Node.Active = false;
        base.DisableView();
    }

    public override IEnumerator OnBoosterUse(IReadOnlyList<SKPoint> tiles)
    {
        services.PlaySound("bingo_joker_fly");
        var flight = Fly(_arrowAnim.Node, tiles[0], _arrowFlightSpeed);
        _arrowAnim.Play("fly");
        yield return flight;
        services.PlaySound("bingo_joker_hit");
        yield return _arrowAnim.PlaySingleState("use");
        _arrowAnim.Node.Active = false;
    }
}

/// <summary>Explains the magnet. The tiles themselves show how they are linked.</summary>
public sealed class BingoMagnetBoosterView : BingoBoosterView, IMagnetBoosterView
{
    protected override string key => GoodBingoBooster.NAME_BOOSTER_MAGNET;

    public override IEnumerator OnBoosterUse(IReadOnlyList<SKPoint> tiles)
    {
        yield break;
    }
}
