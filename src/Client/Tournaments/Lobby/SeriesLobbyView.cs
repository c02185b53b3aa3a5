namespace Kestrune.Client.Tournaments;

/// <summary>The lobby of a series, in which each round is a match against one opponent.</summary>
public class SeriesLobbyView : TourneyLobbyViewBase<SeriesLobbyRoundView>
{
    private const string FirstWithTwoRounds = "CAPE TOWN MASTERS";

    public static SeriesLobbyView Create(TournamentModel tournament, Node parent)
    {
        var view = Bg.assets.templates.seriesLobby.Instantiate<SeriesLobbyView>(parent);
        view._model = tournament;
        return view;
    }

    public override SeriesLobbyRoundView CreateRoundView(TournamentRoundModel round, Node parent) =>
        SeriesLobbyRoundView.Create(round, parent);

    protected override void OnAdded()
    {
        // The first visit to a series shows how a match is scored, which the tooltip would cover.
        var knowsScore = Bg.C.tournament.serieInfoTooltipShown;
        base.OnAdded();
        if (knowsScore && _model.name?.ToUpperInvariant() == FirstWithTwoRounds)
            Bg.C.tooltip.ShowTooltip(TooltipId.TWO_ROUND_SERIES_TOOLTIP);
    }
}
