/*
 * Shows one friend's row in the list of friends to play against. PlayWithFriendsView calls
 * SetModel whenever the list binds a row to a friend; SetModel keeps that friend and fills the
 * controls from it. A click on the play button later hands the kept friend to the controller,
 * which gets the options for a table.
 */
using SkiaSharp;

namespace Kestrune.Client.Social;

/// <summary>A friend, the results of the games against them, and the button that invites them to one.</summary>
public sealed class PlayWithFriendsItemView : BgViewBehaviour
{
    private static readonly SKColor Ahead = Css.Color("#5DF890");
    private static readonly SKColor Behind = Css.Color("#FF3E55");

    [FromView]
    private readonly Button _playButton = null!;

    [FromView]
    private readonly AvatarView _profilePic = null!;

    [FromView]
    private readonly TextField _playerName = null!,
        _gamesText = null!,
        _scoreText = null!,
        _winLoseText = null!;

    [FromView]
    private readonly Node _online = null!,
        _offline = null!;

    [FromView]
    private readonly MultiImage _flag = null!;

    public PlayWithFriendsPlayerModel? model { get; private set; }

    public void SetModel(PlayWithFriendsPlayerModel friend)
    {
        model = friend;
        _online.Active = friend.online;
        _offline.Active = !friend.online;
        _profilePic.SetModel(friend);
        _flag.SetFlagSprite(friend.country);
        _playerName.SetName(friend.nickname);
        _gamesText.text = $"{friend.games}";
        // A negative number brings its own minus sign, so only a lead needs a sign added. With 5
        // games won and 3 lost, games is 8 and the score reads "+2" in the Ahead colour; a tie
        // reads "0" in white.
        _scoreText.text = friend.score > 0 ? $"+{friend.score}" : $"{friend.score}";
        _scoreText.fontColor =
            friend.score > 0 ? Ahead
            : friend.score < 0 ? Behind
            : SKColors.White;
        _winLoseText.text = Currency.Short(friend.winLose);
        _playButton.SetTextMapping("play with friends play button");
    }

    protected override void Init()
    {
        base.Init();
        // The handler reads model at the time of the click, so a row that is given another friend
        // needs no new handler.
        _playButton.OnClick.Add(OnPlayClick);
    }

    private void OnPlayClick()
    {
        if (model == null)
            Bg.ReportError($"How come my model is null?{Node.Name}");
        else
            Bg.C.playWithFriends.GetPlayWithFriendsTableOptions(model);
    }
}
