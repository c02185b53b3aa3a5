namespace Kestrune.Client.Lobby;

/// <summary>A row in the list of a contest's or a race's players; empty when there is no player for it.</summary>
public sealed class ContestLeaderboardItemView : BgViewBehaviour
{
    [FromView]
    private readonly Node _bg = null!,
        _meBg = null!,
        _contentContainer = null!,
        _ring = null!,
        _frame = null!;

    [FromView]
    private readonly TextField _rankTxt = null!,
        _nameTxt = null!,
        _pointsTxt = null!,
        _prizeAmountTxt = null!;

    [FromView]
    private readonly MultiImage _medal = null!,
        _flag = null!;

    [FromView]
    private readonly AvatarView _profilePic = null!;

    /// <summary>Whether a list shows the players of a contest or of a race.</summary>
    public enum LeaderboardType
    {
        Contest = 0,
        Race = 1,
    }

    /// <param name="row">The player; null past the end of the list.</param>
    /// <param name="rank">The rank to show. In a race, players with equal results can share one.</param>
    /// <param name="status">The state of the contest or race. Prizes are shown only when it is Completed.</param>
    /// <param name="medalId">In contests the index of the row; in races the player's cup, from 1 for gold to 3 for bronze, or 0 for none.</param>
    public void SetModel(
        LeaderBoardRowModel? row,
        int rank,
        ContestModel.Status status,
        LeaderboardType type,
        int medalId
    )
    {
        (_bg.Active, _meBg.Active) = (row?.isMe != true, row?.isMe == true);
        _contentContainer.Active = row != null;
        if (row == null)
            return;
        var place = type == LeaderboardType.Contest ? medalId + 1 : medalId;
        var isFirst = type == LeaderboardType.Contest && place is >= 1 and <= 3;
        (_ring.Active, _frame.Active) = (isFirst, !isFirst);
        _medal.Node.Active = type == LeaderboardType.Race && medalId > 0;
        if (_medal.Node.Active)
            _medal.SetSprite($"{medalId}");
        _rankTxt.text = $"{rank}";
        _rankTxt.fontColor = ContestColors.OfRank(place, ContestColors.Other);
        _profilePic.SetModel(row);
        _flag.SetFlagSprite(row.country);
        _nameTxt.SetName(row.nickname);
        _pointsTxt.text = Currency.Long((long)row.score);
        _prizeAmountTxt.Node.Active = status == ContestModel.Status.Completed;
        _prizeAmountTxt.text = row.prizeAmount > 0 ? Currency.Long(row.prizeAmount) : "";
    }
}
