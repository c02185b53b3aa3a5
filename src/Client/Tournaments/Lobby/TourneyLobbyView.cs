/*
 * Binds the shared lobby to the columns of knock-out rounds, and shows a tooltip once the base
 * class has built them.
 */
namespace Kestrune.Client.Tournaments;

/// <summary>The lobby of a knock-out tournament.</summary>
public class TourneyLobbyView : TourneyLobbyViewBase<TourneyLobbyRoundView>
{
    public static TourneyLobbyView Create(TournamentModel tournament, Node parent)
    {
        var view = Bg.assets.templates.tourneyLobby.Instantiate<TourneyLobbyView>(parent);
        // The base reads _model in OnAdded, so it must be set by then.
        view._model = tournament;
        return view;
    }

    public override TourneyLobbyRoundView CreateRoundView(TournamentRoundModel round, Node parent) =>
        TourneyLobbyRoundView.Create(round, parent);

    protected override void OnAdded()
    {
        base.OnAdded();
        Bg.C.tooltip.ShowTooltip(TooltipId.TWO_ROUND_TOOLTIP);
    }
}
