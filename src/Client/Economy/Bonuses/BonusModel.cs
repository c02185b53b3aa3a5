namespace Kestrune.Client.Economy;

/// <summary>The hourly bonus, the wheel after it, and what friends, ratings and codes bring. Lists hold coins first.</summary>
public class BonusModel
{
    private List<List<float>>? _hourlyBonusMatrix;
    private float _hourlyBonusTimeForNextStage;

    public Action? onTimeToNextBonusUpdate { get; set; }

    /// <summary>The stages of the hourly bonus as the server sends them.</summary>
    public List<List<float>>? hourlyBonusMatrix
    {
        get => _hourlyBonusMatrix;
        set
        {
            _hourlyBonusMatrix = value;
            hourlyBonusAmount = value is [[var first, ..], ..] ? (long)first : 0;
        }
    }

    public long hourlyBonusAmount { get; set; }

    /// <summary>Counted from 0.</summary>
    public int hourlyBonusStage { get; set; }

    /// <summary>The coins of the stage that comes next; none when that is the wheel.</summary>
    public long nextHourlyBonusAmount =>
        _hourlyBonusMatrix?.ElementAtOrDefault(hourlyBonusStage) is [var coins, ..] ? (long)coins : 0;

    /// <summary>Seconds until the next bonus can be collected.</summary>
    public float hourlyBonusTimeForNextStage
    {
        get => _hourlyBonusTimeForNextStage;
        set
        {
            _hourlyBonusTimeForNextStage = value;
            onTimeToNextBonusUpdate.SafeInvoke();
        }
    }

    public List<List<float>>? dailyBonusMatrix { get; set; }

    public int dailyBonusStage { get; set; }

    public int hourlyBonusInterval { get; set; } = 14400;

    public List<List<float>>? megaBonusSegmentsMatrix { get; set; }

    public long megaBonusChipsAmount { get; set; }

    public double megaBonusXPAmount { get; set; }

    public long megaBonusTotalChipsAmount { get; set; }

    public double megaBonusTotalXPAmount { get; set; }

    public long megaBonusFriendsChipsAmount { get; set; }

    public double megaBonusFriendsXPAmount { get; set; }

    public long megaBonusFriendsTotalChipsAmount { get; set; }

    public double megaBonusFriendsTotalXPAmount { get; set; }

    public List<float>? friendsBonusData { get; set; }

    public int maxFriendsNum { get; set; }

    /// <summary>What all friends that count bring together.</summary>
    public long friendsBonus { get; set; }

    /// <summary>For those who were away for long; none for all others.</summary>
    public List<float>? welcomeBackBonusData { get; set; }

    public long giftAmount { get; set; }

    public List<float> fbConnectData { get; set; } = [1000, 0];

    public List<float> invitedFriendFacebookBonusData { get; set; } = [1000, 0];

    public List<float>? invitedFriendRegularBonusData { get; set; }

    /// <summary>Coins for each friend who comes because of the player.</summary>
    public long inviteBonus =>
        (long)
            (
                invitedFriendRegularBonusData is { Count: > 0 } regular ? regular : invitedFriendFacebookBonusData
            ).FirstOrDefault();

    /// <summary>Newcomers of whom the player hasn't been told yet.</summary>
    public InvitedFriendsBonusPopup.InviteType? invitedFriendsNews { get; set; }

    public List<string>? invitedFriendsFbids { get; set; }

    public long invitedFriendsTotalBonusAmount { get; set; }

    public long invitedFriendsTotalBalance { get; set; }

    public List<int> rateUsStoreBonusData { get; set; } = [2000, 0];

    public List<int> rateUsSupportBonusData { get; set; } = [1000, 0];

    public bool isEligibleForRateUsBonus { get; set; } = true;

    /// <summary>A table to open once a code's award has arrived, 0 for none.</summary>
    public int openTableId { get; set; }

    public BonusCodeModel? bonusCodeData { get; set; }
}
