namespace Kestrune.Client.Economy;

/// <summary>A bonus that the server offers, has paid or refuses, such as the one for a bonus code.</summary>
public class BonusCodeModel
{
    public const string BONUS_STATUS_AWARDED = "-1";
    public const string BONUS_STATUS_OK = "0";
    public const string BONUS_STATUS_NA = "1";
    public const string BONUS_STATUS_ALLREADY_CLAIMED = "2";
    public const string BONUS_STATUS_EXPIRED = "3";
    public const string BONUS_STATUS_LIMIT = "4";

    /// <summary>The code of the bonus with which the server fills up a poor player's coins on a new day.</summary>
    public const string NEW_PURSE = "purse";

    public const int BONUS_CODE_IDX = 0;
    public const int BONUS_STATUS_IDX = 1;
    public const int BONUS_COINS_IDX = 2;
    public const int BONUS_XP_IDX = 3;
    public const int BALANCE_IDX = 4;

    public BonusCodeModel() { }

    /// <summary>Reads what the server says of a bonus. A refused one has no amounts.</summary>
    public BonusCodeModel(CompositeParam result)
    {
        status = result.GetString(BONUS_STATUS_IDX);
        code = result.GetString(BONUS_CODE_IDX);
        if (isErrorState)
            return;
        coins = Amount(BONUS_COINS_IDX);
        xp = result.TryGetInt(BONUS_XP_IDX, 0);
        balance = Amount(BALANCE_IDX);

        long Amount(int place) => result.IsEmpty(place) ? 0 : (long)result.GetDouble(place);
    }

    public string? code { get; set; }

    public string? status { get; set; }

    public long coins { get; set; }

    public int xp { get; set; }

    public long balance { get; set; }

    /// <summary>The goods of the bonus: its coins, unless other goods were set.</summary>
    public QuillmarGoodsList goods
    {
        get => field ??= new(new GoodCoins(coins));
        set;
    }

    /// <summary>Whether the bonus is kept out of the shown balance until a popup has presented it.</summary>
    public bool isOnShow { get; private set; }

    /// <summary>Whether the bonus is offered: the player gets it by a claim.</summary>
    public bool isOkStatus => status == BONUS_STATUS_OK;

    /// <summary>
    /// Keeps the bonus, which the server has already paid, out of the shown balance until a popup has presented it.
    /// </summary>
    public void PutOnShow()
    {
        isOnShow = true;
        Bg.M.player.goodsOnShow.Add(goods);
        // At once: the player shouldn't see the coins leave the balance first.
        Bg.M.player.SetBalanceImmediately(balance - Bg.M.player.coinsOnShow);
    }

    public bool isErrorState => status is not (BONUS_STATUS_OK or BONUS_STATUS_AWARDED);
}
