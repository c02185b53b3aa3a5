namespace Kestrune.Client.Core;

/// <summary>The screens of the states.</summary>
public static class BgViewStates
{
    /// <exception cref="NotSupportedException">There is no such state.</exception>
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

    /// <summary>The state of a displayed screen; none for those that aren't a state of their own.</summary>
    public static BgViewState? FromView(BgViewBehaviour view)
    {
        foreach (var state in Enum.GetValues<BgViewState>())
            if (state.ToView() == view)
                return state;
        return null;
    }
}
