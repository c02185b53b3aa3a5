/*
 * Breaks a change of screen halfway, by a missing controller or by a cleared popup, and checks
 * that the client can still go on.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests;

/// <summary>Changes from one screen to another during which something goes wrong.</summary>
public sealed class ScreenTests : IDisposable
{
    private readonly ClientStage _client = new();

    public ScreenTests() => SampleLobby.Fill();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_lobby_that_has_failed_once_can_be_shown_again()
    {
        var tooltips = Bg.C.tooltip;
        // Without its tooltip controller the lobby can't be shown. The view state must then stay
        // empty, and a second attempt must succeed.
        Bg.C.tooltip = null!;
        Bg.V.ShowLobby();
        _client.Run(0.5);
        Assert.Null(Bg.V.currentViewState);
        Bg.C.tooltip = tooltips;
        Bg.V.ShowLobby();
        _client.Run(0.5);
        Assert.Equal(BgViewState.Lobby, Bg.V.currentViewState);
    }

    [Fact]
    public void A_notice_that_was_cleared_keeps_no_table_waiting()
    {
        var table = Bg.M.lobby.rooms[0].tables[0];
        (Bg.M.gameCollection.roomId, Bg.M.gameCollection.tableId) = (1, table.id);
        var loading = Bg.V.LoadGameAssets(showPreloaderPopup: true);
        // The notice goes before any frame has run, so the loading must finish without it.
        Bg.C.popups.ClearAllPopups();
        _client.Run(2);
        Assert.Equal(PromiseState.Resolved, loading.State);
    }
}
