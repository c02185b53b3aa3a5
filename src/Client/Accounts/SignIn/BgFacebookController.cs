using System.Text.Json.Nodes;

namespace Kestrune.Client.Accounts;

/// <summary>
/// Signs players in with an account that they have elsewhere, so that they find their player on every computer. Which
/// provider that is, the server decides; the names here are those of the first one there was.
/// </summary>
public class BgFacebookController
{
    /// <summary>Under which it is kept that the next player who signs in shall fail.</summary>
    public const string FailKey = "SimulateFacebookFail";

    private Promise<bool>? _login;
    private CancellationTokenSource _end = new();
    private SignInPopup? _popup;
    private string? _news;
    private string? _welcome;

    /// <summary>Whoever has signed out is still remembered here.</summary>
    private bool _keepsUser;

    /// <summary>The player is being asked who he is.</summary>
    public Signal onLoginStart { get; } = new();

    /// <summary>He has answered, or has not.</summary>
    public Signal<bool> onLoginComplete { get; } = new();

    /// <summary>The server knows a provider. Without one nothing offers to sign in.</summary>
    public bool isAvailable { get; set; }

    public bool loginInProgress => _login != null;

    private static PlayerModel Player => Bg.M.player;

    private static LocalDataModel Store => Bg.M.localData;

    /// <summary>
    /// Takes up who was signed in when the program last ran, or asks the player who he is. The game's own login has to follow: only
    /// that makes him somebody else.
    /// </summary>
    /// <returns>Whether he is signed in.</returns>
    public IPromise<bool> Login(bool forceLogin)
    {
        if (_login != null)
            return _login;
        if (!forceLogin && !Player.IsConnectedToFacebook())
            Player.fbUserData = Remember();
        if (!forceLogin || Player.IsConnectedToFacebook() || !isAvailable)
            return Promise.Resolved(Player.IsConnectedToFacebook());
        var login = _login = new Promise<bool>();
        Bg.ReportEvent(BgTrackedEvent.FbLoginStart);
        onLoginStart.Raise();
        SignIn()
            .Done(
                End,
                error =>
                {
                    Bg.ReportError($"BgFacebookController Login Error:{error.Message}");
                    Bg.C.popups.DisplayPopup(
                        MessagePopup.Create(Bg.M.text.GetText("sign in failed")),
                        PopupDisplayMode.ShowAndKeep
                    );
                    End(false);
                }
            );
        return login;
    }

    /// <summary>The player signs in, and goes on as the one he is there. Who changes his mind stays where he is.</summary>
    public void LoginAndEnter()
    {
        if (loginInProgress)
            ShowPopup();
        else
            Login(forceLogin: true)
                .Done(isSignedIn =>
                {
                    if (isSignedIn)
                        Enter();
                });
    }

    /// <summary>Gives the player his guest back.</summary>
    /// <param name="news">What he is told then.</param>
    /// <param name="keepsUser">The next start of the program still knows who was signed in; for developers.</param>
    public void LogOut(string? news = null, bool keepsUser = false)
    {
        (_news, _keepsUser) = (news, keepsUser);
        Bg.ReportEvent(BgTrackedEvent.Custom, "Facebook Logout");
        if (keepsUser)
            Player.fbUserData = Player.cachedFbUserData = null;
        else
            Forget();
        Bg.M.lobby.logoutFromFacebook = true;
        Enter();
    }

    /// <summary>The player has come in as the one he is now; the lobby that opens for him tells what has changed.</summary>
    public void OnEntered() => (_welcome, _news) = (_news, null);

    public bool hasWelcome => _welcome != null;

    /// <summary>What signing in has changed; told once.</summary>
    public string? TakeWelcome()
    {
        var welcome = _welcome;
        _welcome = null;
        return welcome;
    }

    /// <summary>Drops what this device remembers of who was signed in.</summary>
    public void Forget()
    {
        Player.fbUserData = Player.cachedFbUserData = null;
        Store.DeleteKey(Property.FacebookData);
    }

    /// <summary>The server has said who the player is outside; it alone knows.</summary>
    public void OnLogin(FacebookData? user)
    {
        // Who was signed in and is no longer can do so again.
        Player.cachedFbUserData = user == null ? Player.fbUserData ?? Player.cachedFbUserData : null;
        Player.fbUserData = user;
        _keepsUser &= user == null;
        if (user != null)
            Store.SaveEncryptedObject(
                Property.FacebookData,
                new CachedFacebookData(user.user_id!, user.first_name!, user.image_url)
            );
        else if (!_keepsUser)
            Store.DeleteKey(Property.FacebookData);
        _ = Scene.Current.System<PreferencesSaver>().Save();
    }

    /// <summary>
    /// Who was signed in here stays so while the server knows no provider, and also when his name can't be read any more: the
    /// server knows it, and would take a login without him for a farewell.
    /// </summary>
    private static FacebookData? Remember() =>
        Store.LoadString(Property.FacebookData) == ""
            ? null
            : (Store.LoadEncryptedObject<CachedFacebookData>(Property.FacebookData) ?? new("unknown", "")).ToUser();

    /// <summary>Goes on as somebody else. What popups still show belongs to the one before, and is counted for him.</summary>
    internal static void Enter()
    {
        Bg.C.popups.ClearAllPopups();
        // It fails only when the connection ends, and the player is told of that.
        Bg.C.lobby.LoginRequest(fullLogin: true).DoneQuietly();
    }

    private void End(bool isSignedIn)
    {
        var login = _login!;
        _login = null;
        Bg.ReportEvent(BgTrackedEvent.FbLoginEnd, $"loggedIn:{isSignedIn}");
        onLoginComplete.Raise(isSignedIn);
        login.Resolve(isSignedIn);
    }

    private async IPromise<bool> SignIn()
    {
        var end = _end = new CancellationTokenSource();
        ShowPopup();
        try
        {
            if (TakeSimulatedFailure())
                throw new InvalidOperationException(FailKey);
            var guest = RichText.Escape(Player.nickname ?? "");
            var question = await Ask("beginSignIn", []);
            var goodbye = Bg.M.text.GetText("sign in goodbye");
            var token = await Task.Run(
                    () =>
                        ProviderSignIn.AskAsync(
                            (string)question["auy"]!,
                            (string)question["cId"]!,
                            (string)question["noe"]!,
                            goodbye,
                            end.Token
                        ),
                    end.Token
                )
                .ToPromise();
            // Whoever has begun to play meanwhile plays on as who he is.
            if (token == null || Bg.V.HasGame())
                return false;
            // The connection may have been lost while he was in the browser.
            if (!Player.userLogedIn)
                await Bg.C.comms.commander.OnNextExecution(LoginCommand.CODE);
            var answer = await Ask("endSignIn", new JsonObject { ["iTn"] = token });
            Scene.Current.Single<Window>()?.Raise();
            Player.fbUserData = new FacebookData
            {
                user_id = (string?)answer["uId"],
                first_name = (string?)answer["nae"],
            };
            Bg.M.lobby.logInToFacebook = true;
            _news = (bool)answer["fit"]!
                ? Bg.M.text.GetText("sign in first time", Currency.Long((long)answer["cos"]!))
                : Bg.M.text.GetText("sign in welcome back", guest);
            return true;
        }
        catch (Exception) when (end.IsCancellationRequested)
        {
            return false;
        }
        finally
        {
            _popup?.Close();
            _popup = null;
        }
    }

    /// <summary>
    /// As long as the player is in his browser he can think better of it here. When something else has taken the popup's place,
    /// such as the lobby after a lost connection, he still can sign in, and finds the popup again where he began.
    /// </summary>
    private void ShowPopup()
    {
        if (_popup is { IsDestroyed: false })
            return;
        _popup = SignInPopup.Create();
        _popup.onCancel.Add(_end.Cancel);
        Bg.C.popups.DisplayPopup(_popup, PopupDisplayMode.ShowAndKeep);
    }

    /// <summary>Developers want to see what a player sees who can't sign in.</summary>
    private static bool TakeSimulatedFailure()
    {
        var isWanted = Scene.Current.Single<Preferences>()?.GetInt(FailKey) == 1;
        if (isWanted)
            Scene.Current.Single<Preferences>()!.Delete(FailKey);
        return isWanted;
    }

    /// <summary>What goes to and fro lets somebody in, so no log has it.</summary>
    private static IPromise<JsonObject> Ask(string command, JsonObject request) =>
        BgIMSController
            .SendPostRequestAsync(command, request, isLogged: false)
            .Then(reply =>
                (string?)reply["sts"] == "S" ? reply : throw new RejectedException($"{command} refused: {reply["eNr"]}")
            );

    /// <summary>What stays on this device of who is signed in.</summary>
    private sealed record CachedFacebookData(string fbid, string firstName, string? avatar = null)
    {
        public FacebookData ToUser() =>
            new()
            {
                user_id = fbid,
                first_name = firstName,
                image_url = avatar,
            };
    }
}
