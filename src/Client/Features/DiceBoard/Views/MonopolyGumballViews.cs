using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The gumball machine itself: its globe full of balls, and the one that falls out.</summary>
public sealed class MonopolyGumballView : Component, IGachaModule
{
    /// <summary>The rarities of the balls in the globe, the common ones more often.</summary>
    private static readonly int[] Rarities = [1, 1, 1, 1, 1, 1, 2, 2, 2, 2, 3, 3, 3, 4, 4];

    [FromView]
    private readonly Node _balls = null!;

    [FromView]
    private readonly Panel _whole = null!,
        _upper = null!,
        _lower = null!;

    private Animator Anim => Node.Get<Animator>()!;

    public void Init(IGacha gacha)
    {
        _balls.DestroyChildren();
        var mixed = Rarities.ToArray();
        Random.Shared.Shuffle(mixed);
        var scale = Node.Width / MachinePainter.Width;
        var size = 2 * GumballPainter.Radius * scale;
        var middle = new SKPoint(Node.Width / 2, (MachinePainter.Globe + 1) * scale);
        foreach (var (place, rarity) in MachinePainter.Balls.Zip(mixed))
            new Node("ball", _balls)
                .At(middle.X + place.X * scale - size / 2, middle.Y + place.Y * scale - size / 2, size, size)
                .Add(new Panel { Painter = new GumballPainter { Rarity = rarity } });
        Anim.Play("idle");
    }

    public IEnumerator SelectPrize(int rarity)
    {
        _whole.Painter = new GumballPainter { Rarity = rarity };
        _upper.Painter = new GumballPainter { Rarity = rarity, Half = BallHalf.Upper };
        _lower.Painter = new GumballPainter { Rarity = rarity, Half = BallHalf.Lower };
        return Anim.PlaySingleState("falling_ball");
    }

    public IEnumerator OpenPrize() => Anim.PlaySingleState("breaking_ball");

    /// <summary>Shows that the handle can't be turned.</summary>
    public void PlayDeclineAnimation() => Anim.Play("decline_gumball");
}

/// <summary>Lists what the balls of each colour can hold.</summary>
public sealed class MonopolyGumballLegendView : BaseEnterExitAnimatedView, IGachaModule
{
    [FromView]
    private readonly Node _rows = null!;

    [FromView]
    private readonly Template _row = null!;

    private IGacha? _gacha;

    public void Init(IGacha gacha)
    {
        if (_gacha == null)
            gacha.onBreakingBall.Add(PlayExitAnimation);
        _gacha = gacha;
        _rows.DestroyChildren();
        foreach (var chest in gacha.legend)
            _row.Create<MonopolyGumballLegendRow>(_rows).Show(gacha.iBaseFeature, chest);
        PlayEnterAnimation();
    }
}

/// <summary>A ball in the list, and what it can hold.</summary>
public sealed class MonopolyGumballLegendRow : Component
{
    [FromView]
    private readonly Panel _ball = null!;

    [FromView]
    private readonly Node _goodsContainer = null!,
        _coins = null!,
        _otherGoods = null!;

    public void Show(IBaseFeature services, ChestGoods chest)
    {
        _ball.Painter = new GumballPainter { Rarity = chest.chestRarity };
        services.PopulateGoodsCoinText(_goodsContainer, _coins, _otherGoods, chest.goods, $"{eGoodsPrize.gacha}");
    }
}

/// <summary>Tells the player what to do: turn the handle, or fill the bar first.</summary>
public sealed class MonopolyGumball_InfoView : BaseEnterExitAnimatedView, IGachaModule
{
    [FromView]
    private readonly Label _infoText = null!;

    /// <summary>Removes the text when a ball falls.</summary>
    public void Hide() => _infoText.Text = "";

    public void Init(IGacha gacha)
    {
        gacha.iBaseFeature.LocaliseText(
            _infoText,
            gacha.isGoBarFull ? "monopoly gumball full" : "monopoly gumball not full"
        );
        PlayEnterAnimation();
    }
}
