namespace Kestrune.Client.Tournaments;

/// <summary>The lobby of a knock-out tournament.</summary>
public class TourneyLobbyView : TourneyLobbyViewBase<TourneyLobbyRoundView>
{
    private const string FirstWithTwoRounds = "LONDON STADIUM";

    public static TourneyLobbyView Create(TournamentModel tournament, Node parent)
    {
        var view = Bg.assets.templates.tourneyLobby.Instantiate<TourneyLobbyView>(parent);
        view._model = tournament;
        return view;
    }

    public override TourneyLobbyRoundView CreateRoundView(TournamentRoundModel round, Node parent) =>
        TourneyLobbyRoundView.Create(round, parent);

    protected override void OnAdded()
    {
        base.OnAdded();
        if (_model.name?.ToUpperInvariant() == FirstWithTwoRounds)
            Bg.C.tooltip.ShowTooltip(TooltipId.TWO_ROUND_TOOLTIP);
    }
}
