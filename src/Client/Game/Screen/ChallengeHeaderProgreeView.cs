/*
 * Fills the two faces of the challenge strip: the progress of a challenge and the invitation to
 * another table. GameChallengeHeaderView turns one of them on and then calls Init or
 * SetHigherBetState. Init leaves out the time left, which ShowTime writes when the countdown
 * starts and at its updates. Both classes keep no state of the challenge, so a change shows only
 * after another call.
 */
namespace Kestrune.Client.Game;

/// <summary>Shows how far the player is in the challenge for which the game counts.</summary>
public sealed class ChallengeHeaderProgreeView : Component
{
    [FromView]
    private readonly MultiImage _challengeIcon = null!;

    [FromView]
    private readonly TextField _leftHeaderTopTxt = null!,
        _leftHeaderBottomTxt = null!,
        _completedTxt = null!,
        _rightHeaderTopTxt = null!,
        _rightHeaderBottomTxt = null!,
        _rightHeaderTxt_Expired = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    [FromView]
    private readonly Node _prize = null!;

    [FromView]
    private readonly GoodsGroupBase _goodsView = null!;

    public void Init(ChallengeModel challenge, GameChallengeHeaderView.MissionState state)
    {
        var isRunning = state == GameChallengeHeaderView.MissionState.Running;
        var isExpired = state == GameChallengeHeaderView.MissionState.Expired;
        _progressBar.Node.Active = _rightHeaderBottomTxt.Node.Active = isRunning;
        _completedTxt.Node.Active = !isRunning && !isExpired;
        _prize.Active = !isExpired;
        _rightHeaderTxt_Expired.Node.Active = isExpired;
        _challengeIcon.SetSprite(
            isExpired ? "icon_expired"
            : isRunning ? "icon"
            : "icon_completed"
        );
        // The key holds the number of the type, as in "challenge type 3" for 3, so renumbering the
        // types would pick other texts.
        _leftHeaderTopTxt.SetTextMapping(
            $"challenge type {(int)challenge.challengeTypeId}",
            Currency.Short(challenge.totalCount)
        );
        _leftHeaderBottomTxt.text =
            $"{Currency.Short(challenge.currentCount)} / {Currency.Short(challenge.totalCount)}";
        // The cast keeps the fraction: 3 of 4 gives 0.75, where a division of whole numbers would
        // give 0.
        _progressBar.value = (float)challenge.currentCount / challenge.totalCount;
        _completedTxt.SetTextMapping("challenge completed txt");
        _rightHeaderTxt_Expired.SetTextMapping("challenge expired txt");
        _rightHeaderTopTxt.SetTextMapping(isRunning ? "challenge_get" : "challenge you got txt");
        _goodsView.Init(challenge.goods);
    }

    /// <summary>
    /// A time below zero counts as 0, so -2 shows the same as 0. Init hides this field unless the
    /// challenge is running.
    /// </summary>
    public void ShowTime(long seconds) => _rightHeaderBottomTxt.text = Dates.ConvertToHHMMSS(Math.Max(0, seconds));
}

/// <summary>Invites the player to the tables where their challenge counts.</summary>
public sealed class HigherBetViewModel : Component
{
    [FromView]
    private readonly TextField _leftHeaderTopTxt = null!,
        _leftHeaderBottomTxt = null!,
        _rightHeaderTopTxt = null!,
        _rightHeaderBottomTxt = null!;

    [FromView]
    private readonly Node _coin = null!;

    public void SetHigherBetState(ChallengeModel challenge)
    {
        _leftHeaderTopTxt.SetTextMapping("higher bet challenge txt 1");
        var kind = challenge.GetKindOfPlace();
        _leftHeaderBottomTxt.SetTextMapping(
            kind == ChallengesItemView.CHALLENGE_TYPE_TABLE
                ? "higher bet challenge one table"
                : "higher bet challenge txt 2"
        );
        _rightHeaderBottomTxt.SetTextMapping("higher bet challenge txt 3");
        _rightHeaderTopTxt.text = challenge.DescribePlace();
        // A room is described without a coin. The line below appears only for
        // CHALLENGE_TYPE_AND_HIGHER, so a single table has the coin but not that line.
        _coin.Active = kind != ChallengesItemView.CHALLENGE_TYPE_ROOM;
        _rightHeaderBottomTxt.Node.Active = kind == ChallengesItemView.CHALLENGE_TYPE_AND_HIGHER;
    }
}
