/*
 * Shows how a contest ended for the player: the best players' faces, the player's rank and prize,
 * and race points if there are any. Create must fill the fields before the popup is added, since
 * OnAdded reads them to write the texts. The base class wires the collect button, takes the rank
 * and prize from here for sharing, and calls SendClaim when a logged-in player clicks, before it
 * closes the popup.
 */
namespace Kestrune.Client.Lobby;

/// <summary>The result of a contest: the best players, the player's prize, and the points for the race.</summary>
public sealed class ContestRewardsPopup : ContestPrizePopup
{
    /// <summary>
    /// Positions of values within a row. The USER positions serve both the leaderboard's rows and
    /// the player's own row, while the RACE positions serve the race row alone, so the same number
    /// can mean different things: 1 is an id in the former and points in the latter.
    /// </summary>
    public const int USER_RANK_IDX = 0;
    public const int USER_FBID_IDX = 1;
    public const int USER_AVATAR_ID_IDX = 6;
    public const int IS_USER_IDX = 5;
    public const int USER_PRIZE_IDX = 7;
    public const int RACE_POINTS_DELTA_IDX = 1;
    public const int RACE_PLAYER_SCORE_IDX = 2;

    [FromView]
    private readonly ContestAvatarView[] _avatars = null!;

    [FromView]
    private readonly Node _raceTrophy = null!,
        _raceContainer = null!,
        _nonRaceContainer = null!;

    [FromView]
    private readonly MultiImage _roomNameIcon = null!;

    [FromView]
    private readonly TextField _contestName = null!,
        _bannerTitle = null!,
        _yourRankTitle = null!,
        _rankTxt = null!,
        _leftTitle = null!,
        _leftRewardTxt = null!,
        _centerTitle = null!,
        _centerRewardTxt = null!,
        _rightTitle = null!,
        _rightRewardTxt = null!,
        _youWonTitle = null!,
        _prizeAmount = null!;

    private int _contestId;
    private List<int> _tableIds = [];
    private List<CompositeParam> _leaderboardData = [];
    /// <summary>
    /// Has no value until Create sets it. As rank and prize read it, neither may be asked for
    /// before that.
    /// </summary>
    private CompositeParam _userData = null!;
    private CompositeParam? _raceData;

    protected override string wonEvent => "CL_FUNNEL_PLAYER_WON_A_CONTEST";

    protected override FaceookShareEventId shareEvent => FaceookShareEventId.CONTEST_WIN_EVENT;

    protected override int rank => _userData.GetInt(USER_RANK_IDX);

    /// <summary>
    /// The amount is read as a double and the cast drops any fraction, so 1500.9 becomes 1500.
    /// </summary>
    protected override long prize => (long)_userData.GetDouble(USER_PRIZE_IDX);

    /// <param name="contestId">The contest's id, which names the prize when it is claimed.</param>
    /// <param name="tableIds">The tables on which the contest was played.</param>
    /// <param name="leaderboard">The best players, a row each.</param>
    /// <param name="userData">The player's own row.</param>
    /// <param name="races">The player's points in the race, if the contest counted for one.</param>
    public static ContestRewardsPopup Create(
        int contestId,
        List<int> tableIds,
        CompositeParam? leaderboard,
        CompositeParam userData,
        CompositeParam? races
    )
    {
        var popup = Bg.assets.templates.contestRewards.Instantiate<ContestRewardsPopup>();
        (popup._contestId, popup._tableIds, popup._userData) = (contestId, tableIds, userData);
        popup._leaderboardData = [.. ContestReader.Rows(leaderboard)];
        // Just the first row counts. Without one this is null, and ShowPrize then picks the layout
        // without race points.
        popup._raceData = ContestReader.Rows(races).FirstOrDefault();
        return popup;
    }

    protected override void SendClaim() =>
        Bg.C.comms.Send(
            BgMessages.Create<ClaimBonusCommand>(
                ClaimBonusCommand.BONUS_TYPE_CONTEST,
                QuillmarMessages.Group(),
                "",
                _contestId
            )
        );

    protected override void OnAdded()
    {
        base.OnAdded();
        collectBtn.SetTextMapping("contest rewards popup collect button");
        _bannerTitle.SetTextMapping("contest rewards popup banner title");
        _yourRankTitle.SetTextMapping("contest rewards popup rank title");
        _rankTxt.text = $"#{_userData.GetInt(USER_RANK_IDX)}";
        ShowPlace();
        // Runs over the faces, not the rows: with three faces and two rows, the third face gets
        // null and is hidden. Rows beyond the last face are left out.
        for (var i = 0; i < _avatars.Length; i++)
            ShowBest(_avatars[i], _leaderboardData.ElementAtOrDefault(i));
        ShowPrize(Currency.Long(prize));
    }

    /// <summary>
    /// A contest on several tables is named after the room of its first table, with the room's
    /// flag. Otherwise the name carries the table's bet; an empty list looks up id 0, and a table
    /// that isn't found counts as a bet of 0.
    /// </summary>
    private void ShowPlace()
    {
        var room = Bg.M.lobby.GetRoomByTableId(_tableIds.FirstOrDefault());
        _roomNameIcon.Node.Active = _tableIds.Count > 1;
        _roomNameIcon.SetFlagSprite(RoomLook.Of(room).Country);
        if (_tableIds.Count > 1)
        {
            _contestName.text = room == null ? "" : LangTools.ToCapitals(room.GetLocalName());
            return;
        }
        var bet = Bg.M.lobby.GetTableById(_tableIds.FirstOrDefault())?.bet ?? 0;
        _contestName.SetTextMapping("contest rewards popup contest name", Currency.Short(bet));
    }

    private static void ShowBest(ContestAvatarView face, CompositeParam? user)
    {
        face.Node.Active = user != null;
        if (user == null)
            return;
        face.SetModel(user.GetString(USER_FBID_IDX), user.GetString(USER_AVATAR_ID_IDX));
        face.SetRingImageGolden(user.GetBool(IS_USER_IDX));
        face.prize = Currency.Short((long)user.GetDouble(USER_PRIZE_IDX));
    }

    private void ShowPrize(string amount)
    {
        // Both layouts are given the amount, but the race row decides which is visible. With a
        // race, the prize stands at the left, the points gained in the middle and the total at the
        // right.
        _raceTrophy.Active = _raceContainer.Active = _raceData != null;
        _nonRaceContainer.Active = _raceData == null;
        _youWonTitle.SetTextMapping("contest rewards popup you won title");
        _prizeAmount.text = amount;
        if (_raceData is not { } race)
            return;
        _leftTitle.SetTextMapping("contest rewards popup you won title");
        _leftRewardTxt.text = amount;
        _centerTitle.SetTextMapping("contest rewards popup race points title");
        _centerRewardTxt.text = $"{race.GetInt(RACE_POINTS_DELTA_IDX)}";
        _rightTitle.SetTextMapping("contest rewards popup total race points title");
        _rightRewardTxt.text = $"{race.GetInt(RACE_PLAYER_SCORE_IDX)}";
    }
}
