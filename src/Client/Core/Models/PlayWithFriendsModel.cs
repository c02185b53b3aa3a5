/*
 * Replacing the list calls the callback once the new value is stored; adding or removing friends
 * in the present list, or changing the flag, calls nothing.
 */
namespace Kestrune.Client.Core;

/// <summary>The friends to play against.</summary>
public class PlayWithFriendsModel
{
    private List<PlayWithFriendsPlayerModel> _playWithFriendsList = [];

    public Action? onPlayWithFriendsDataUpdate { get; set; }

    public bool isPlayWithFriendsState { get; set; }

    public List<PlayWithFriendsPlayerModel> playWithFriendsList
    {
        get => _playWithFriendsList;
        set
        {
            _playWithFriendsList = value;
            onPlayWithFriendsDataUpdate.SafeInvoke();
        }
    }
}
