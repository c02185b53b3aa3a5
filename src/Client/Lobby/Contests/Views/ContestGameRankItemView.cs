/*
 * Fills one line of the contest panel with a player's avatar, rank and score, and makes the
 * player's own score count up when it has grown.
 */
using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>A ranked player in the panel of a contest beside a running game.</summary>
public sealed class ContestGameRankItemView : BgViewBehaviour
{
    public const int TYPE_TOP_RANK = 1;
    public const int TYPE_RANK = 2;

    private const float CountTime = 0.4f;
    private const float MostCounted = 10_000;

    private static readonly SKColor Others = new(0xffc6a170);

    [FromView]
    private readonly AvatarView _avatarView = null!;

    [FromView]
    private readonly TextField _rankTxt = null!,
        _scoreTxt = null!;

    public LeaderBoardRowModel? rowModel { get; private set; }

    public void SetModel(LeaderBoardRowModel row, int type, ContestModel contest)
    {
        rowModel = row;
        _avatarView.SetModel(row);
        _rankTxt.text = $"{row.rank}";
        _rankTxt.fontColor =
            type == TYPE_TOP_RANK ? ContestColors.OfRank(row.rank, Others)
            : row.isMe ? Tone.Mint
            : Others;
        var unit = " " + Bg.M.text.GetText("contest points unit");
        _scoreTxt.text = Currency.Short((long)row.score) + unit;
        // Counting is for the player's own row in the ordinary list, and only for a rise that ends
        // below 10,000. From 120 to 150 it runs through the numbers between; storing 150 in the
        // contest keeps the next refresh with the same score from counting again.
        var before = contest.playerPrevScore;
        if (type != TYPE_RANK || !row.isMe || row.score <= before || row.score >= MostCounted)
            return;
        contest.playerPrevScore = (float)row.score;
        _scoreTxt.CountNumbers((long)before, (long)row.score, CountTime, right: unit);
    }
}
