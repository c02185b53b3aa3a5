/*
 * Switches a place between free and taken, and fills in the player's face, name, level and flag
 * when it is taken.
 */
namespace Kestrune.Client.Tournaments;

/// <summary>A place for a player who waits for a tournament's game; it may still be free.</summary>
public class WaitingPlayerView : BgViewBehaviour
{
    private const int MostLetters = 10;

    [FromView]
    private readonly Node _fullPlayerContainer = null!,
        _missingPlayerContainer = null!;

    [FromView]
    private readonly AvatarView _avatar = null!;

    [FromView]
    private readonly TextField _nickname = null!,
        _levelText = null!;

    [FromView]
    private readonly MultiImage _flag = null!;

    public static WaitingPlayerView Create(Node parent) =>
        Bg.assets.templates.waitingPlayer.Instantiate<WaitingPlayerView>(parent);

    /// <summary>
    /// A free place ignores the model. A taken place without a model shows the player's container
    /// but leaves its contents as they were.
    /// </summary>
    public void SetState(bool missingPlayer, TourneyPlayerModel? model = null)
    {
        _missingPlayerContainer.Active = missingPlayer;
        _fullPlayerContainer.Active = !missingPlayer;
        if (missingPlayer || model == null)
            return;
        _avatar.SetModel(model);
        // A missing nickname becomes an empty text before it is shortened.
        _nickname.SetName((model.nickname ?? "").Shorten(MostLetters));
        _levelText.text = $"{model.level}";
        _flag.SetFlagSprite(model.country);
    }
}
