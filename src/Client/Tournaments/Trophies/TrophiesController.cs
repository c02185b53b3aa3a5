namespace Kestrune.Client.Tournaments;

/// <summary>Opens the trophy room, and makes a board the player's favourite.</summary>
public class TrophiesController
{
    /// <summary>The seconds for which the last answer of the server still counts.</summary>
    private const float RefreshTime = 30;

    /// <summary>Shows what the player has won, as far as the server has told.</summary>
    /// <param name="tab">The tab to begin with; the one that was seen last when none is given.</param>
    /// <param name="displayMode">When the popup is shown.</param>
    public IPromise OpenTrophiesPopup(TrophiesPopup.Tab? tab, PopupDisplayMode displayMode)
    {
        Bg.V.preloader.Show(Preloader.DisplayConfig.Waiting);
        return Refresh<GetCupsCommand>()
            .Then(Refresh<GetTrophiesCommand>)
            .Then(() =>
                Bg.C.popups.DisplayPopup(() => TrophiesPopup.CreateAsync(tab, showPreloader: false), displayMode)
            )
            .ToPromise()
            .Finally(Bg.V.preloader.Hide);
    }

    /// <summary>Makes a board the player's favourite; resolved when the server has answered, whatever it said.</summary>
    public IPromise SetFavoredBoardId(int id) =>
        Bg.C.comms.SendAsync(BgMessages.Create<SetFavoredBoardCommand>(id)).ToPromise();

    /// <summary>Asks the server again; without an answer the room shows what is known.</summary>
    private static IPromise Refresh<T>()
        where T : Command =>
        Bg
            .C.comms.SendAsyncLazy(BgMessages.Create<T>(), RefreshTime)
            .Catch(error => Bg.Report($"trophies weren't refreshed: {error.Message}"));
}
