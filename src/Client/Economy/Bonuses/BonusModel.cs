namespace Kestrune.Client.Economy;

/// <summary>The player's bonuses, such as the hourly one. In each list of amounts, the coins come first.</summary>
public class BonusModel
{
    private const string KeptFriends = "invitedFriends";

    private List<List<float>>? _hourlyBonusMatrix;
    private float _hourlyBonusTimeForNextStage;

    public Action? onTimeToNextBonusUpdate { get; set; }

    /// <summary>The amounts of each hourly bonus before the wheel; null until the server has sent them.</summary>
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

    /// <summary>The stage of the hourly bonus that comes next, counted from 0.</summary>
    public int hourlyBonusStage { get; set; }

    /// <summary>Whether the wheel comes next, since all hourly bonuses before it were collected.</summary>
    public bool isWheelNext => hourlyBonusStage >= _hourlyBonusMatrix?.Count;

    /// <summary>The coins of the next hourly bonus; 0 when the wheel comes next.</summary>
    public long nextHourlyBonusAmount =>
        _hourlyBonusMatrix?.ElementAtOrDefault(hourlyBonusStage) is [var coins, ..] ? (long)coins : 0;

    /// <summary>The seconds until the next hourly bonus can be collected.</summary>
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

    /// <summary>The coins that the player's friends together add to the wheel's prize.</summary>
    public long friendsBonus { get; set; }

    /// <summary>The bonus for a player who was away for long; null when the server has offered none.</summary>
    public List<float>? welcomeBackBonusData { get; set; }

    public long giftAmount { get; set; }

    public List<float> fbConnectData { get; set; } = [1000, 0];

    public List<float> invitedFriendFacebookBonusData { get; set; } = [1000, 0];

    public List<float>? invitedFriendRegularBonusData { get; set; }

    /// <summary>The coins that the player gets for each invited friend who joins.</summary>
    public long inviteBonus =>
        (long)
            (
                invitedFriendRegularBonusData is { Count: > 0 } regular ? regular : invitedFriendFacebookBonusData
            ).FirstOrDefault();

    /// <summary>The kind of news about invited friends who have joined; null when there is none.</summary>
    public InvitedFriendsBonusPopup.InviteType? invitedFriendsNews { get; set; }

    public List<string>? invitedFriendsFbids { get; set; }

    public long invitedFriendsTotalBonusAmount { get; set; }

    public long invitedFriendsTotalBalance { get; set; }

    public List<int> rateUsStoreBonusData { get; set; } = [2000, 0];

    public List<int> rateUsSupportBonusData { get; set; } = [1000, 0];

    public bool isEligibleForRateUsBonus { get; set; } = true;

    /// <summary>The id of the table that opens when the bonus for a code has been paid; 0 for none.</summary>
    public int openTableId { get; set; }

    /// <summary>
    /// The offer with which the server has answered the last login for its bonus code; null without one, and once the bonus was
    /// paid or refused.
    /// </summary>
    public BonusCodeModel? bonusCodeData { get; set; }

    /// <summary>Bonuses, paid or refused, that are shown when the player comes into the lobby.</summary>
    public List<BonusCodeModel> codesForLobby { get; } = [];

    /// <summary>
    /// Adds what invited friends have brought to the news that the player hasn't seen yet. It is also stored on this device, since the
    /// server tells it only once.
    /// </summary>
    public void AddInvitedFriendsNews(InvitedFriendsBonusPopup.InviteType type, long coins, IEnumerable<string> friends)
    {
        if (invitedFriendsNews == null)
            (invitedFriendsTotalBonusAmount, invitedFriendsFbids) = (0, []);
        invitedFriendsNews = type;
        invitedFriendsTotalBonusAmount += coins;
        invitedFriendsFbids = [.. (invitedFriendsFbids ?? []).Union(friends)];
        Bg.M.localData.SaveForPlayer(
            KeptFriends,
            new FriendsNews(type, invitedFriendsTotalBonusAmount, invitedFriendsFbids)
        );
    }

    /// <summary>Reads what invited friends have brought without the present player having seen it.</summary>
    public void RecallInvitedFriendsNews()
    {
        var kept = Bg.M.localData.LoadForPlayer<FriendsNews>(KeptFriends);
        invitedFriendsNews = kept?.Type;
        if (kept != null)
            (invitedFriendsTotalBonusAmount, invitedFriendsFbids) = (kept.Coins, kept.Friends);
    }

    /// <summary>Notes that the player has seen what invited friends have brought.</summary>
    public void EndInvitedFriendsNews()
    {
        invitedFriendsNews = null;
        Bg.M.localData.SaveForPlayer<FriendsNews>(KeptFriends, null);
    }

    private sealed record FriendsNews(InvitedFriendsBonusPopup.InviteType Type, long Coins, List<string> Friends);
}
