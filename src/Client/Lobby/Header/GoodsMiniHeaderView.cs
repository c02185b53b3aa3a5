using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>How much the player has of one kind of goods, where nothing on screen counts it: it comes when more of it flies there.</summary>
public sealed class GoodsMiniHeaderView : MiniHeaderView, IGoodsTarget
{
    private const float CountTime = 0.5f;

    [FromView]
    private readonly Picture _icon = null!;

    [FromView]
    private readonly Label _amount = null!;

    private long _shown;

    /// <summary>The code of the goods that it shows.</summary>
    public string kind { get; private set; } = "";

    public GoodsType goodsType { get; private set; }

    bool IGoodsTarget.isActive => isOpen;

    public string goodName => "none";

    public SKPoint targetPosition => RestOf(_icon.Node);

    protected override bool hidesAbove => true;

    protected override float slideTime => 0.3f;

    protected override SKPoint arrival => targetPosition;

    /// <summary>Comes in, or stays for longer.</summary>
    /// <param name="prize">What is on its way.</param>
    /// <param name="picture">Its picture.</param>
    /// <param name="before">How much there was without it.</param>
    /// <param name="seconds">Until it leaves.</param>
    public void Await(QuillmarGood prize, Sprite? picture, long before, float seconds)
    {
        if (!isOpen || kind != prize.TypeCode)
        {
            (kind, goodsType) = (prize.TypeCode, Arrivals.Of(prize) ?? default);
            _icon.Sprite = picture;
            _shown = before;
            _amount.Text = Currency.Long(before);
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
