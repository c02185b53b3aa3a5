namespace Kestrune.Client.Features.MiniGame;

/// <summary>Shows prizes as pictures, with their amounts beside them.</summary>
public sealed class MiniGamePrizes : Component
{
    [FromView]
    private readonly Template _prize = null!;

    /// <param name="kept">The goods that the player keeps; all others are shown in grey. Null when everything is kept.</param>
    public void Show(QuillmarGoodsList goods, QuillmarGoodsList? kept = null)
    {
        Node.DestroyChildren();
        foreach (var good in goods.Goods)
        {
            var left = kept == null ? good : kept.Goods.Find(other => other.Equals(good));
            _prize.Create<MiniGamePrize>(Node).Show(left ?? good, isLost: left == null);
        }
    }
}

/// <summary>A prize with its picture and amount; grey when the player loses it.</summary>
public sealed class MiniGamePrize : Component
{
    private const float Lost = 0.3f;

    [FromView]
    private readonly Picture _picture = null!;

    [FromView]
    private readonly Label _coins = null!,
        _amount = null!;

    public void Show(QuillmarGood good, bool isLost)
    {
        var isMoney = good is GoodCoins;
        if (Bg.C.goods.TryGetSprite(isMoney ? "coins" : good.GoodName, out var sprite))
            _picture.Sprite = sprite;
        _coins.Text = _amount.Text = Currency.Short(good.Quantity);
        (_coins.Node.Active, _amount.Node.Active) = (isMoney && !isLost, !isMoney || isLost);
        if (!isLost)
            return;
        Node.Alpha = Lost;
        ((IStateLook)Node.GetOrAdd<Greyed>()).Show(ControlState.Disabled);
    }
}
