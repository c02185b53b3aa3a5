namespace Kestrune.Client.Core;

/// <summary>What became of a bonus code.</summary>
public class BonusCodeModel
{
    public const string BONUS_STATUS_AWARDED = "-1";
    public const string BONUS_STATUS_OK = "0";
    public const string BONUS_STATUS_NA = "1";
    public const string BONUS_STATUS_ALLREADY_CLAIMED = "2";
    public const string BONUS_STATUS_EXPIRED = "3";
    public const string BONUS_STATUS_LIMIT = "4";

    public string? code { get; set; }

    public string? status { get; set; }

    public long coins { get; set; }

    public int xp { get; set; }

    public long balance { get; set; }

    public QuillmarGoodsList? goods { get; set; }

    public bool isOkStatus => status == BONUS_STATUS_OK;

    public bool isErrorState => status is not (BONUS_STATUS_OK or BONUS_STATUS_AWARDED);
}
