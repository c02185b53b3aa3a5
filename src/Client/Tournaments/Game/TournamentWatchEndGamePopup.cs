/*
 * Names the winner of a watched game and ends the watching. Create hands over the winner's model
 * and the loss letter, and OnAdded then fills the title, texts and avatar. On leaving, OnLeft
 * clears the watch flag, which is held in the shared game model and not in the popup.
 */
namespace Kestrune.Client.Tournaments;

/// <summary>Shown when a game that the player has watched is over.</summary>
public class TournamentWatchEndGamePopup : TournamentGamePopup
{
    [FromView]
    private readonly AvatarView _winnerAvatar = null!;

    [FromView]
    private readonly TextField _winnerTxt = null!,
        _backTxt = null!;

    /// <summary>
    /// OnAdded reads this without a null check, so Create sets it right after instantiating.
    /// </summary>
    private OpponentModel _winnerModel = null!;

    /// <summary>The server's letter for the way in which the game was lost.</summary>
    public string lossType { get; private set; } = "";

    public static TournamentWatchEndGamePopup Create(OpponentModel winnerModel, string lossType, Node? parent = null)
    {
        var popup = Bg.assets.templates.tourneyWatchEnd.Instantiate<TournamentWatchEndGamePopup>(parent);
        (popup._winnerModel, popup.lossType) = (winnerModel, lossType);
        return popup;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        ShowTitle(round.CurrentSet(_winnerModel.internalUserId));
        _winnerTxt.SetTextMapping("tournament watch winner txt");
        _backTxt.SetTextMapping("tournament watch back txt");
        _winnerAvatar.SetModel(_winnerModel);
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        Bg.M.game.isWatchGame = false;
    }
}
