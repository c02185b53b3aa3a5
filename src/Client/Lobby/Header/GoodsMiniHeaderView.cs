using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>
/// The player's amount of one kind of goods, on a strip that slides in when more of them are won and nothing else on
/// the screen counts them.
/// </summary>
public sealed class GoodsMiniHeaderView : MiniHeaderView, IGoodsTarget
{
    private const float CountTime = 0.5f;

    [FromView]
    private readonly Picture _icon = null!;

    [FromView]
    private readonly Label _amount = null!;

    private long _shown;

    /// <summary>The code of the goods that the strip counts.</summary>
    public string kind { get; private set; } = "";

    public GoodsType goodsType { get; private set; }

    bool IGoodsTarget.isActive => isOpen;

    public string goodName => "none";

    public SKPoint targetPosition => MiddleWhenOpen(_icon.Node);

    protected override bool hidesAbove => true;

    protected override float slideTime => 0.3f;

    protected override Node? standsFor =>
        Bg.V.header?.Node.FindAll<GoodsTarget>().Find(counter => counter.goodsType == goodsType)?.Node;

    /// <summary>Slides the strip in for a prize, or keeps it for longer.</summary>
    /// <param name="prize">The prize that flies to the strip.</param>
    /// <param name="picture">The prize's picture.</param>
    /// <param name="before">The amount without the prize.</param>
    /// <param name="seconds">The seconds until the strip leaves.</param>
    public void Await(QuillmarGood prize, Sprite? picture, long before, float seconds)
    {
        if (!isOpen || kind != prize.TypeCode)
        {
            (kind, goodsType) = (prize.TypeCode, Arrivals.Of(prize) ?? default);
            _icon.Sprite = picture;
            _shown = before;
            _amount.Text = Currency.Long(before);
            ClearWon();
        }
        SlideInAndOut(seconds);
    }

    public void Receive(QuillmarGood prize)
    {
        _amount.CountNumbers(_shown, _shown + prize.Quantity, CountTime);
        _shown += prize.Quantity;
        _icon.Node.Tween().PunchScale(0.3, 0.4);
    }
}
