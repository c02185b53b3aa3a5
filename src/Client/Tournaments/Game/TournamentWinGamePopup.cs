/*
 * Congratulates the player on a won game and names the game that comes next. OnAdded asks the
 * round for its current set and passes it to ShowTitle and ShowNext. The sound it plays depends on
 * the player's language.
 */
namespace Kestrune.Client.Tournaments;

/// <summary>Shown when the player has won a game and goes on in the round.</summary>
public class TournamentWinGamePopup : TournamentGamePopup
{
    [FromView]
    private readonly TextField _advanceTxt = null!,
        _youWonTxt = null!,
        _posNameTxt = null!;

    public static TournamentWinGamePopup Create(Node? parent = null) =>
        Bg.assets.templates.tourneyWinGame.Instantiate<TournamentWinGamePopup>(parent);

    /// <summary>Does nothing, since the popup comes with a sound of its own.</summary>
    protected override void PlaySound() { }

    protected override void OnAdded()
    {
        base.OnAdded();
        var set = round.CurrentSet(0);
        ShowTitle(set);
        _youWonTxt.SetTextMapping("tournament win game you won txt");
        _advanceTxt.SetTextMapping("tournament win game advance txt");
        ShowNext(set, round.numGameSets - set, round.roundIndex + 1);
        Bg.C.sound.PlaySfx($"WIN_1_{Bg.M.text.lang?.iso}");
    }

    /// <summary>
    /// Set counts down to 0, the last game of a round. With three sets in the first round, set 1
    /// gives game 2 of round 1, while set 0 gives the text for that round's final.
    /// </summary>
    private void ShowNext(int set, int game, int number)
    {
        if (round.finalRound && set == 0)
            _posNameTxt.SetTextMapping("tournament position final game txt");
        else if (round.finalRound)
            _posNameTxt.SetTextMapping(TournamentRoundModel.KeyOfStage(set));
        else if (set != 0)
            _posNameTxt.SetTextMapping("tournament position round game txt", number, game);
        else
            _posNameTxt.SetTextMapping("tournament position round final txt", number);
    }
}
