/*
 * Fills a fixed group of labelled rows from one table's model. Create stores the model, and
 * OnAdded reads it once to write the title, rows and icons, so later changes to the model don't
 * show. Regular tournaments and matches share the layout and differ in one label and the icons.
 */
namespace Kestrune.Client.Tournaments;

/// <summary>Explains a tournament: what it pays, what it costs, and how much time the players have for their moves.</summary>
public class InfoTournamentPopup : BgPopupBase
{
    [FromView]
    private readonly TextField _titleTxt = null!;

    [FromView]
    private readonly MultiImage _tournamentIcon = null!,
        _playersIcon = null!;

    [FromView]
    private readonly ValueRow _firstPrize = null!,
        _secondPrize = null!,
        _players = null!,
        _buyIn = null!,
        _secondsPerMove = null!,
        _globalTimer = null!;

    /// <summary>
    /// Set by Create after instantiating; OnAdded relies on it and has no fallback for null.
    /// </summary>
    private TableModel _model = null!;

    public InfoTournamentPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static InfoTournamentPopup Create(TableModel table, Node? parent = null)
    {
        var popup = Bg.assets.templates.infoTourney.Instantiate<InfoTournamentPopup>(parent);
        popup._model = table;
        return popup;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // Each type other than Regular is presented as a match.
        var isRegular = _model.tournamentType == TournamentType.Regular;
        _titleTxt.text = TournamentName.Local(_model.touramentName);
        _firstPrize.Show("info tournament first prize", Currency.Short(_model.winnerPrize));
        _secondPrize.Show("info tournament second prize", Currency.Short(_model.secondPlacePrize));
        // In a match the winner takes it all.
        _secondPrize.Node.Active = _model.secondPlacePrize > 0;
        // The same field has two meanings: numOfPlayers is the number of players in a regular
        // tournament, but the points to reach in a match. A value of 5 is thus labelled as a match
        // to 5 points.
        _players.Show(
            isRegular ? "info tournament players" : "info tournament match to points",
            $"{_model.numOfPlayers}"
        );
        _buyIn.Show("info tournament buyin", Currency.Short(_model.bet));
        _secondsPerMove.Show("info tournament seconds per move", $"{_model.turnTime}");
        _globalTimer.Show("info tournament global timer", $"{_model.globalTime}");
        _tournamentIcon.SetSprite(isRegular ? "players" : "matchTo");
        _playersIcon.SetSprite(isRegular ? "players" : "match_to");
    }

    /// <summary>A row with a name and its value.</summary>
    public sealed class ValueRow : Component
    {
        [FromView]
        private readonly TextField _label = null!,
            _value = null!;

        /// <summary>
        /// The key goes through the text mapping, while the value is shown as it is, so callers
        /// format numbers first.
        /// </summary>
        public void Show(string key, string value)
        {
            _label.SetTextMapping(key);
            _value.text = value;
        }
    }
}
