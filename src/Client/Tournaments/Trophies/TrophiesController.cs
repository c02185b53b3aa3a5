namespace Kestrune.Client.Tournaments;

/// <summary>Opens the trophy room, and sends the player's choice of a board.</summary>
public class TrophiesController
{
    /// <summary>The shortest time between two requests for the same trophies, in seconds.</summary>
    private const float RefreshTime = 30;

    /// <summary>
    /// Asks the server for the player's trophies, and then opens the trophy room; without an answer it shows those that
    /// are known.
    /// </summary>
    /// <param name="tab">The tab to begin with; the one that was seen last when none is given.</param>
    /// <param name="displayMode">Whether the popup is shown now or waits for others.</param>
    public IPromise OpenTrophiesPopup(TrophiesPopup.Tab? tab, PopupDisplayMode displayMode)
    {
        Bg.V.preloader.Show(Preloader.DisplayConfig.Waiting);
        return Refresh()
            .Then(() =>
                Bg.C.popups.DisplayPopup(() => TrophiesPopup.CreateAsync(tab, showPreloader: false), displayMode)
            )
            .ToPromise()
            .Finally(Bg.V.preloader.Hide);
    }

    /// <summary>Forgets the cups and rings of a player who has left, so that those of the next one are asked for at once.</summary>
    public static void Forget()
    {
        (Bg.M.trophies.cups, Bg.M.trophies.trophies) = ([], []);
        Bg.C.commander.SetCommandSendTime(BgCommander.ResolveCode<GetCupsCommand>(), 0);
        Bg.C.commander.SetCommandSendTime(BgCommander.ResolveCode<GetTrophiesCommand>(), 0);
    }

    /// <summary>Asks the server for the player's cups and rings; never rejected.</summary>
    public static IPromise Refresh() => Refresh<GetCupsCommand>().Then(Refresh<GetTrophiesCommand>);

    /// <summary>
    /// Sends the player's choice of a board. Resolved when the server has answered, whether it accepts the board or
    /// not.
    /// </summary>
    public IPromise SetFavoredBoardId(int id) =>
        Bg.C.comms.SendAsync(BgMessages.Create<SetFavoredBoardCommand>(id)).ToPromise();

    /// <summary>Asks the server for trophies, unless it has just been asked for them; never rejected.</summary>
    private static IPromise Refresh<T>()
        where T : Command =>
        Bg
            .C.comms.SendAsyncLazy(BgMessages.Create<T>(), RefreshTime)
            .Catch(error => Bg.Report($"trophies weren't refreshed: {error.Message}"));
}
