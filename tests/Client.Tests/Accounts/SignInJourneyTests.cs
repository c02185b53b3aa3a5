using System.Net;
using System.Runtime.CompilerServices;
using Kestrune.Client.Tests.Game;
using Kestrune.LocalServer;
using Room = Kestrune.Client.Tests.Game.Room;
using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Social;

/// <summary>Signing in with an outside account on two computers at one server. The test answers in place of the browser.</summary>
public sealed class SignInJourneyTests : IDisposable
{
    private const int LisbonTable = 101;

    private readonly Room _room = new(Pace.Instant, persons: 2);
    private readonly List<HttpStatusCode> _intruders = [];

    public void Dispose() => _room.Dispose();

    [Fact]
    public void A_player_is_found_on_another_computer_and_deletes_himself_there()
    {
        var (home, office) = (Use(_room.First), Use(_room.Second));
        Bg.M.tapMethod.isSingleTap = false;
        ChangeMind(_room.First);
        Use(_room.First);
        var coins = Bg.M.player.balance;
        TakeLong(_room.First);
        Assert.Equal((home, coins + 1000, "Ann"), (Bg.M.player.user_id, Bg.M.player.balance, Name));

        Browser.Opener = address =>
        {
            _ = Task.Run(() => SignInAs("Ann", address));
            return true;
        };
        SignIn(_room.Second);
        Assert.Equal((home, "Ann"), (Bg.M.player.user_id, Name));
        Await(_room.First, () => Bg.C.popups.activePopup is OtherDeviceConnectedPopup);

        Use(_room.Second);
        Show(FacebookLogoutPopup.Create());
        Press("logoutBtn");
        Await(_room.Second, () => Bg.M.player.user_id == office && IsInLobby);
        Assert.Null(Name);

        SignIn(_room.Second);
        AskForTheEnd();
        // The server hears the request twice, as it does when its first answer is lost and the client asks again.
        Delete(Bg.M.player.token);
        Await(_room.Second, () => Bg.M.player.user_id == office && IsInLobby);
        Assert.Null(Name);
        Assert.False(Bg.M.tapMethod.isSingleTap);

        // After the deletion the outside account leads to this computer's player, and no longer to the deleted one.
        SignIn(_room.Second);
        Assert.Equal(office, Bg.M.player.user_id);
        // Once, the player visits a server where nobody can sign in.
        Bg.C.facebook.isAvailable = false;
        Bg.C.facebook.OnLogin(null);
        Assert.NotEqual("", Bg.M.localData.LoadString(Property.FacebookData));
        Assert.All(_intruders, status => Assert.Equal(HttpStatusCode.BadRequest, status));
        Assert.NotEmpty(_intruders);
        Assert.Empty(_room.Second.Client.Problems);
    }

    [Fact]
    public void Nobody_deletes_himself_in_the_middle_of_a_game()
    {
        var player = Use(_room.First);
        _room.First.SitDown(LisbonTable);
        _room.Play(_ => Bg.V.game?.buttons.Node.Descendant("rollButton")?.Get<Button>() is { IsUsable: true });
        Use(_room.First);
        var game = Bg.M.game.gameId;
        AskForTheEnd();
        Await(_room.First, () => Bg.C.popups.activePopup is MessagePopup { isDisplayed: true });
        // The login has shown the game anew, which must not close the message.
        _room.Live(3);
        Assert.IsType<MessagePopup>(Bg.C.popups.activePopup);
        Assert.Equal((player, game), (Bg.M.player.user_id, Bg.M.game.gameId));
    }

    private void AskForTheEnd()
    {
        Show(DeleteAccountPopup.Create());
        Press("deleteBtn");
        var popup = Bg.C.popups.activePopup!.Node;
        Assert.False(Seat.Press(popup, "deleteBtn"));
        popup.Find<TextInput>()!.OnText(popup.Descendant("code")!.Get<TextField>()!.text);
        Press("deleteBtn");
    }

    private void Delete(string token)
    {
        using var http = new HttpClient { BaseAddress = _room.Server.Address };
        http.DefaultRequestHeaders.Add("Auth-Token", token);
        using var body = new StringContent("{}");
        Task.Run(() => http.PostAsync("api/revokeUser", body)).GetAwaiter().GetResult().EnsureSuccessStatusCode();
    }

    private static string? Name => Bg.M.player.fbUserData?.first_name;

    private static bool IsInLobby =>
        Bg.V is { lobby.isDisplayed: true } && Bg.M.lobby is { logoutFromFacebook: false, logInToFacebook: false };

    private static long Use(Seat seat)
    {
        seat.Client.Stage.Scene.MakeCurrent();
        return Bg.M.player.user_id;
    }

    /// <summary>Waits a moment while the player signs in, which takes real time. Always false, so that waiting goes on.</summary>
    private static bool IsAtBrowser()
    {
        if (Bg.C.facebook.loginInProgress)
            Thread.Sleep(5);
        return false;
    }

    private void Await(Seat seat, Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        _room.Await(other => other == seat && (condition() || IsAtBrowser()), what: what);
        Use(seat);
    }

    /// <summary>Begins to sign in, gives up while the browser is open, and checks that the player is still the same.</summary>
    private void ChangeMind(Seat seat)
    {
        Browser.Opener = _ => true;
        var player = Use(seat);
        Bg.C.facebook.LoginAndEnter();
        Press("cancel");
        Await(seat, () => !Bg.C.facebook.loginInProgress && Bg.C.popups.activePopup == null);
        Assert.Equal((player, null), (Bg.M.player.user_id, Name));
    }

    /// <summary>
    /// Signs in although the connection is lost while the player is at the browser. That closes the popup, but the page that was
    /// opened first still counts.
    /// </summary>
    private void TakeLong(Seat seat)
    {
        Uri? page = null;
        Browser.Opener = address =>
        {
            page = address;
            return true;
        };
        Bg.C.facebook.LoginAndEnter();
        Await(seat, () => page != null);
        _room.Server.Mischief.Play("drop");
        Await(seat, () => !Bg.M.player.userLogedIn);
        Await(seat, () => Bg.M.player.userLogedIn && Bg.C.popups.activePopup == null);
        Bg.C.facebook.LoginAndEnter();
        Await(seat, () => Bg.C.popups.activePopup is SignInPopup);
        _ = Task.Run(() => SignInAs("Ann", page!));
        EndSignIn(seat);
    }

    private void SignIn(Seat seat)
    {
        Use(seat);
        Bg.C.facebook.LoginAndEnter();
        EndSignIn(seat);
    }

    private void EndSignIn(Seat seat)
    {
        Await(seat, () => Name != null && IsInLobby && Bg.C.popups.activePopup is MessagePopup { isDisplayed: true });
        Bg.C.popups.activePopup!.Close();
        Await(seat, () => Bg.C.popups.activePopup == null);
    }

    private static void Show(BgPopupBase popup) => Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);

    private void Press(string button)
    {
        var seat = _room.First.Client.Stage.Scene == Scene.Current ? _room.First : _room.Second;
        Await(seat, () => Bg.C.popups.activePopup is { isDisplayed: true } popup && Seat.Press(popup.Node, button));
    }

    /// <summary>Signs in at the provider's page, after an attempt with a guessed state that the game must refuse.</summary>
    private async Task SignInAs(string who, Uri address)
    {
        using var http = new HttpClient(new HttpClientHandler { AllowAutoRedirect = false });
        var back = System.Web.HttpUtility.ParseQueryString(address.Query)["redirect_uri"];
        _intruders.Add((await http.GetAsync($"{back}?code=mine&state=guessed")).StatusCode);
        var answer = await http.GetAsync($"{address}&who={who}");
        await http.GetAsync(answer.Headers.Location);
    }
}
