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

    /// <summary>Whether the list is that of a contest or of a race.</summary>
    public enum LeaderboardType
    {
        Contest = 0,
        Race = 1,
    }

    /// <param name="row">The player; null past the end of the list.</param>
    /// <param name="rank">The rank to show, which may be that of an equal player.</param>
    /// <param name="status">The contest's state; prizes are shown when it is over.</param>
    /// <param name="medalId">In contests the place from 0 on; in races the cup, or 0 for none.</param>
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
