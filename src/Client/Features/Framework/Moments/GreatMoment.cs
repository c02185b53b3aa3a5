using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Shows a great prize over a lounge: what was completed rises, a title drops in, and the prize slides out below it. A click
/// during this shows everything at once; afterwards a click anywhere collects the prize, and so do Enter, Space and Escape. The
/// view is a <c>feature-won</c>.
/// </summary>
public sealed class GreatMoment : Component, IPointerClick
{
    private const double WordDrops = 0.35,
        BitsBurst = 0.6,
        PrizeCounts = 0.9,
        CountTime = 0.6,
        CanCollect = 1.5;

    private const float LeastWidth = 448,
        MostWidth = 640,
        Edge = 34,
        Gap = 22;

    [FromView]
    private readonly GreatWord _word = null!;

    [FromView]
    private readonly GreatBits _bits = null!;

    [FromView]
    private readonly Node _wonPlate = null!,
        _goodsContainer = null!,
        _nearer = null!;

    [FromView]
    private readonly Label _nearerText = null!;

    [FromView]
    private readonly Button _button = null!;

    private double _begun;
    private bool _isOn,
        _isLeaving;

    private Tween? _count;

    /// <summary>Whether a great prize has its title at the upper edge now, so that nothing else should slide in there.</summary>
    public static bool isOnShow => Bg.C.popups.activePopup?.Node.Find<GreatMoment>() is { _isLeaving: false };

    private Animator Anim => Node.FindAbove<Animator>()!;

    private bool IsReady => Scene.Clock.Time >= _begun + CanCollect;

    /// <summary>Shows a prize, unless one is being shown already.</summary>
    /// <param name="goods">The prize that was won.</param>
    /// <param name="nearer">A text beside the prize, such as the progress "4/5" towards a greater one; empty for none.</param>
    public void Show(QuillmarGoodsList goods, string nearer)
    {
        if (_isOn && !_isLeaving)
            return;
        // The prize would otherwise rush past at the speed to which an impatient click has brought the lounge.
        Node.FindAbove<BgFeaturePopupBase>()?.Node.Find<ShowHaste>()?.Begin();
        (_begun, _isOn, _isLeaving) = (Scene.Clock.Time, true, false);
        PrizeAmount.MakeRoom();
        Anim.Play("enter");
        _word.Drop(WordDrops);
        _bits.Burst(BitsBurst);
        LayOut(goods, nearer);
    }

    /// <summary>Hides everything but the prize, which then flies to where it is counted.</summary>
    public void Leave()
    {
        _isLeaving = true;
        Anim.Play("collect");
    }

    public void OnPointerClick(PointerEvent e) => Answer();

    protected override void OnEnable()
    {
        Scene.System<Keyboard>().Back.Add(Answer);
        Scene.System<Keyboard>().Unused.Add(OnKey);
    }

    protected override void OnDisable()
    {
        Scene.System<Keyboard>().Back.Remove(Answer);
        Scene.System<Keyboard>().Unused.Remove(OnKey);
        _isOn = false;
    }

    private void OnKey(KeyStroke stroke)
    {
        if (stroke is { Key: Key.Enter or Key.Space, IsRepeat: false })
            Answer();
    }

    private bool Answer()
    {
        // The key is for an error message that lies over the prize.
        if (Node.FindAbove<BgFeaturePopupBase>()?.Node.Find<IErrorDialog>() != null)
            return false;
        if (_isLeaving)
            return true;
        if (IsReady)
            _button.Click();
        else
            Hurry();
        return true;
    }

    private void Hurry()
    {
        _begun = double.NegativeInfinity;
        Anim.Play("enter", from: 1);
        _word.Finish();
        _bits.Finish();
        _count?.Complete();
    }

    private void LayOut(QuillmarGoodsList goods, string nearer)
    {
        _nearer.Active = nearer != "";
        _nearerText.Text = nearer;
        Scene.Layouts.Settle();
        var aside = _nearer.Active ? _nearer.Width + Gap : 0;
        _goodsContainer.Width = MostWidth - 2 * Edge - aside;
        Bg.C.goods.PopulateGoods(_goodsContainer, goods, new GreatPrizeTemplates(), CurrencyFormat.LONG_NO_DECIMAL);
        CountCoins(goods);
        Scene.Layouts.Settle();
        var taken = _goodsContainer.Get<StackLayout>()!.Measure(float.PositiveInfinity).Width;
        var scale = Math.Min(1, _goodsContainer.Width / Math.Max(1, taken));
        _goodsContainer.Scale = new(scale, scale);
        // A row that is wider than its node would begin at the node's edge, and not in its middle.
        _goodsContainer.Width = Math.Max(_goodsContainer.Width, taken);
        var width = Math.Clamp(taken * scale + aside + 2 * Edge, LeastWidth, MostWidth);
        _wonPlate.Width = width;
        _goodsContainer.Position = new(-aside / 2, _goodsContainer.Position.Y);
        _nearer.Position = new((width - _nearer.Width) / 2 - Edge, _nearer.Position.Y);
    }

    /// <summary>Lets the shown amount of coins count up from 0.</summary>
    private void CountCoins(QuillmarGoodsList goods)
    {
        var coins = goods.GetGoodsCoinsValue();
        var place = _goodsContainer
            .Get<MiniGameGoodsContainer>()!
            .itemsMap.FirstOrDefault(item => item.Key is GoodCoins);
        if (place.Value?.Node.Find<Label>() is not { } label)
            return;
        // The final text sets the width, so that nothing beside it moves.
        label.Text = Write(coins);
        label.Node.GetOrAdd<LayoutItem>().Width = label.Measure(float.PositiveInfinity).Width;
        _count = label.Tween().Number(0, coins, CountTime, now => label.Text = Write((long)now)).After(PrizeCounts);

        static string Write(long amount) => $"+{Currency.Long(amount)}";
    }
}
