/*
 * Shows the player's reward for a race, with a picture of the cup or, without a cup, the player's
 * own avatar. Create hands over the segment id and the result row before the popup is added, and
 * OnAdded draws from that row. The base class handles the collect click, which reaches the server
 * through SendClaim.
 */
namespace Kestrune.Client.Lobby;

/// <summary>What the player has won in a race: coins, and perhaps a cup.</summary>
public sealed class EndRaceRewardPopup : ContestPrizePopup
{
    private const int RaceBonus = 21;
    private const float HeightWithoutCup = 480;
    private const float HeightWithCup = 580;

    [FromView("window")]
    private readonly Node _bg = null!;

    [FromView]
    private readonly Node _withTrophyContainer = null!;

    [FromView]
    private readonly MultiImage _trophy = null!;

    [FromView]
    private readonly ContestAvatarView _avatar = null!;

    [FromView]
    private readonly TextField _yourRankTitle = null!,
        _rankTxt = null!,
        _totalGoalsTitle = null!,
        _goalsTxt = null!,
        _coinsAmountTxt = null!;

    private int _raceSegmentId;
    private LeaderBoardRowModel _raceData = new();

    protected override string wonEvent => "CL_FUNNEL_PLAYER_WON_A_RACE";

    protected override FaceookShareEventId shareEvent => FaceookShareEventId.RACE_WIN_EVENT;

    protected override int rank => (int)_raceData.rank;

    protected override long prize => (long)_raceData.prizeAmount;

    public static EndRaceRewardPopup Create(int raceSegmentId, LeaderBoardRowModel raceData)
    {
        var popup = new SceneObjectRef("contests/raceReward").Instantiate<EndRaceRewardPopup>();
        (popup._raceSegmentId, popup._raceData) = (raceSegmentId, raceData);
        return popup;
    }

    /// <summary>
    /// The race is named by the segment id in the last argument; the place that holds the contest's
    /// id in a contest's claim is 0 here.
    /// </summary>
    protected override void SendClaim() =>
        Bg.C.comms.Send(
            BgMessages.Create<ClaimBonusCommand>(RaceBonus, QuillmarMessages.Group(), "", 0, 0, 0, _raceSegmentId)
        );

    protected override void OnAdded()
    {
        base.OnAdded();
        // Cleared as soon as the popup is added, not when the prize is collected.
        Bg.M.races.showRaceRewardPopup = false;
        // A cupId of 3 gives a window height of 580 and the sprite "3"; a cupId of 0 gives 480 and
        // the avatar in its golden ring.
        var hasCup = _raceData.cupId > 0;
        _bg.Height = hasCup ? HeightWithCup : HeightWithoutCup;
        (_withTrophyContainer.Active, _avatar.Node.Active) = (hasCup, !hasCup);
        if (hasCup)
            _trophy.SetSprite($"{_raceData.cupId}");
        else
        {
            _avatar.SetModel(Bg.M.player);
            _avatar.SetRingImageGolden(true);
        }
        _coinsAmountTxt.text = Currency.Long(_raceData.prizeAmount);
        _totalGoalsTitle.SetTextMapping("contest rewards popup total race points title");
        _goalsTxt.text = Currency.Long((long)_raceData.score);
        _yourRankTitle.SetTextMapping("contest rewards popup rank title");
        _rankTxt.text = $"#{_raceData.rank}";
        collectBtn.SetTextMapping("bonus code collect button");
    }
}
