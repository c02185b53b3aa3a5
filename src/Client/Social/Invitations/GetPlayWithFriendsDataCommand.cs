/*
 * Turns one answer of the server into two lists, the friends to play against and those who can be
 * sent gifts, and replaces both whole. Read picks a friend's fields by position.
 */
namespace Kestrune.Client.Social;

/// <summary>Received with the friends to play against, and how the games with them went.</summary>
public class GetPlayWithFriendsDataCommand : CommandBase
{
    public const int PLAY_WITH_FRIENDS_DATA_IDX = 0;
    public const int INVITE_CODE_IDX = 1;

    /// <summary>
    /// From here on, the positions count within the part of a single friend, not within the
    /// message.
    /// </summary>
    public const int USER_ID_IDX = 0;
    public const int FACEBOOK_ID_IDX = 1;
    public const int NICKNAME_IDX = 2;
    public const int COUNTRY_IDX = 3;
    public const int AVATAR_ID_IDX = 4;
    public const int LEVEL_IDX = 5;
    public const int SCORE_IDX = 6;
    public const int FRIEND_SCORE_IDX = 7;
    public const int WIN_LOSE_IDX = 8;
    public const int IS_ONLINE_IDX = 9;
    public const int NUM_GAMES_IDX = 10;

    public override string Code => "LJ";

    public override void Execute(MMessage message)
    {
        // A message without this part empties both lists, and entries that aren't composite are
        // skipped.
        var friends = message.ContainsComp(PLAY_WITH_FRIENDS_DATA_IDX)
            ? message.GetComp(PLAY_WITH_FRIENDS_DATA_IDX).Params.OfType<CompositeParam>().Select(Read).ToList()
            : [];
        Bg.M.playWithFriends.inviteCode = message.TryGetString(INVITE_CODE_IDX);
        // Gifts can be sent to the same friends.
        Bg.M.gifts.friendsList =
        [
            .. friends.Select(friend => new FriendModel(friend.fbId, friend.nickname, "", friend.avatarId)),
        ];
        // Set after the gifts' list, since SendGiftsView redraws that one on this model's update
        // event.
        Bg.M.playWithFriends.playWithFriendsList = friends;
    }

    private static PlayWithFriendsPlayerModel Read(CompositeParam friend)
    {
        // The order differs from that of the positions: the win and loss value, at 8, goes before
        // the friend's score, at 7.
        var model = new PlayWithFriendsPlayerModel(
            friend.GetLong(USER_ID_IDX),
            friend.GetString(FACEBOOK_ID_IDX),
            friend.GetString(NICKNAME_IDX),
            friend.GetString(COUNTRY_IDX),
            friend.GetString(AVATAR_ID_IDX),
            friend.GetString(LEVEL_IDX),
            friend.GetInt(SCORE_IDX),
            friend.GetFloat(WIN_LOSE_IDX),
            friend.GetInt(FRIEND_SCORE_IDX),
            friend.GetBool(IS_ONLINE_IDX)
        );
        // Without this field, the model keeps the number of games that it was created with.
        model.games = friend.TryGetInt(NUM_GAMES_IDX, model.games);
        return model;
    }
}
