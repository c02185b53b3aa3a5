namespace Kestrune.Client.Core;

/// <summary>Finds the screen for a state, and the state for a screen.</summary>
public static class BgViewStates
{
    /// <exception cref="NotSupportedException">The state is unknown.</exception>
    public static BgViewBehaviour? ToView(this BgViewState state) =>
        state switch
        {
            BgViewState.Lobby => Bg.V.lobby,
            BgViewState.Game => Bg.V.game,
            BgViewState.TourneyPyramid => Bg.V.tourneytPyramid,
            BgViewState.TourneyLobby => Bg.V.tourneyLobby,
            BgViewState.TourneyWaitingRoom => Bg.V.tourneyWaitingRoom,
            BgViewState.SeriesFindPlayer => Bg.V.seriesFindPlayer,
            _ => throw new NotSupportedException($"what is {state}"),
        };

    /// <summary>The state that stands for a screen; null when none does.</summary>
    public static BgViewState? FromView(BgViewBehaviour view)
    {
        foreach (var state in Enum.GetValues<BgViewState>())
            if (state.ToView() == view)
                return state;
        return null;
    }
}
