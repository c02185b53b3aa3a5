/*
 * Keeps a wedge's number and shows it as text, with goods beside it where the view has room for
 * them. MegaBonusWheel fills wedges through either Initialize overload, may then fade the text in,
 * and later reads the value to choose or report the stop.
 */
namespace Kestrune.Client.Economy;

/// <summary>A wedge of a prize wheel: an amount, or goods.</summary>
public sealed class MegaBonusWheelSegment : Component
{
    private const float FadeTime = 0.5f;

    [FromView]
    private readonly TextField _text = null!;

    [FromView(Optional = true)]
    private readonly Node? _goodsContainer = null;

    [FromView]
    private readonly Node _goldenWedge = null!;

    /// <summary>The coins that the wedge pays, or the factor by which it multiplies a purchase.</summary>
    public float value { get; private set; }

    public void Initialize(
        float amount,
        string rightAddition,
        string leftAddition,
        CurrencyFormat format,
        bool isGolden
    )
    {
        value = amount;
        // Converted directly, a float of 1.8 would become 1.7999999523.
        var exact = (double)(decimal)amount;
        // Zero leaves the text blank, so goods without coins show no number.
        _text.text = amount > 0 ? leftAddition + Currency.Format(exact, "", format) + rightAddition : "";
        _text.fontColor = isGolden ? Css.Color("#6d3d08") : Tone.Ink;
        _goldenWedge.Active = isGolden;
    }

    public void Initialize(
        QuillmarGoodsList goods,
        string rightAddition,
        string leftAddition,
        CurrencyFormat format,
        bool isGolden
    )
    {
        // Only the coins among the goods become the wedge's value; other goods appear just in the
        // container.
        Initialize(goods.GetGoodsCoinsValue(), rightAddition, leftAddition, format, isGolden);
        if (_goodsContainer != null)
            Bg.C.goods.PopulateGoods(
                _goodsContainer,
                goods,
                new PromotionGoodsTemplates_OneSizeWithoutCoins(),
                CurrencyFormat.SHORT_GROUP,
                isCashier: true
            );
    }

    public void FadeIn()
    {
        // Without this reset, a text already at full alpha would show no fade.
        _text.Node.Alpha = 0;
        _text.Node.Tween().Fade(1, FadeTime);
    }
}
