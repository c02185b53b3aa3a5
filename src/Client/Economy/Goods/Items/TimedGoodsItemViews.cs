using System.Globalization;

namespace Kestrune.Client.Economy;

/// <summary>Shows a booster that puts more stickers into the packs won in games, and how long the booster lasts.</summary>
public sealed class GoodsItemView_Booster : GoodsItemView
{
    [FromView]
    private readonly TextField _amountText = null!;

    [FromView]
    private readonly MultiImage _icon = null!;

    public void Init(string iconId, long minutesLeft)
    {
        if (_icon.ContainsSprite(iconId))
            _icon.SetSprite(iconId);
        _amountText.text = GoodsDuration.FormatShort(minutesLeft);
    }
}

/// <summary>Shows for how long the player will see no adverts.</summary>
public sealed class GoodsItemView_AdsRemoval : GoodsItemView
{
    public const int PERNAMENT_DURATION = -1;
    public const string LIFETIME_TEXT = "Lifetime";

    [FromView]
    private readonly TextField _durationText = null!;

    /// <param name="duration">The time in minutes; -1 for ever.</param>
    public void Init(long duration)
    {
        if (duration == PERNAMENT_DURATION)
        {
            _durationText.SetTextMapping(LIFETIME_TEXT);
            return;
        }
        var time = TimeSpan.FromMinutes(duration);
        if (time.Days == 0)
            Bg.ReportError($"goods ads is less than a day,duration {duration}");
        _durationText.text = GoodsDuration.Format(time);
    }
}

/// <summary>Shows how long a booster for games lasts, and its factor.</summary>
public sealed class GoodsItemView_InGameBooster : GoodsItemView
{
    public const string FACTOR_PREFIX = "x";

    [FromView]
    private readonly Picture _goodsImage = null!;

    [FromView]
    private readonly TextField _durationText = null!;

    [FromView]
    private readonly TextField _factorText = null!;

    public string goodName { get; private set; } = "";

    /// <param name="name">The name of the good, by which its picture is found.</param>
    /// <param name="duration">The time in seconds.</param>
    /// <param name="factor">The factor by which a feature gives more during games.</param>
    public void Init(string name, long duration, float factor)
    {
        goodName = name;
        _durationText.text = GoodsDuration.Format(TimeSpan.FromSeconds(duration));
        _factorText.text = FACTOR_PREFIX + factor.ToString(CultureInfo.InvariantCulture);
        if (!TryAssignGoodSpriteFromCommonBundle(name, _goodsImage))
            Bg.ReportError($"No Sprite Found For Good {name}");
        Bg.C.goods.TryAssignGoodSpriteFromBanner(name, _goodsImage);
    }
}
