using System.Text.Json.Nodes;

namespace Kestrune.Client.Accounts;

/// <summary>
/// Signs players in with an account of an outside provider, so that they can go on playing on every computer. The server chooses
/// the provider, whatever the names in this class say.
/// </summary>
public class BgFacebookController
{
    /// <summary>The key of a developers' setting that makes the next sign-in fail.</summary>
    public const string FailKey = "SimulateFacebookFail";

    private Promise<bool>? _login;
    private CancellationTokenSource _end = new();
    private SignInPopup? _popup;
    private string? _news;

    /// <summary>Whether the account stays stored on this device after signing out, which only a cheat asks for.</summary>
    private bool _keepsUser;

    /// <summary>Raised when signing in with the provider begins.</summary>
    public Signal onLoginStart { get; } = new();

    /// <summary>Raised when signing in with the provider has ended: true if the player has signed in.</summary>
    public Signal<bool> onLoginComplete { get; } = new();

    /// <summary>Whether the server knows a provider with which players can sign in.</summary>
    public bool isAvailable { get; set; }

    public bool loginInProgress => _login != null;

    private static PlayerModel Player => Bg.M.player;

    private static LocalDataModel Store => Bg.M.localData;

    /// <summary>
    /// Signs the player in with the account that this device remembers or, if forced, lets the player sign in. The caller has to
    /// log in to the server afterwards.
    /// </summary>
    /// <returns>Whether the player is signed in.</returns>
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
                    TellFailure();
                    End(false);
                }
            );
        return login;
    }

    /// <summary>Lets the player sign in, and then logs in with that account. If the player gives up, nothing changes.</summary>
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

    /// <summary>Signs the player out. The game goes on with a guest.</summary>
    /// <param name="news">What the player is told afterwards.</param>
    /// <param name="keepsUser">Whether the next start of the program still knows who was signed in; for developers.</param>
    public void LogOut(string? news = null, bool keepsUser = false)
    {
        (welcome, _news, _keepsUser) = (null, news, keepsUser);
        Bg.ReportEvent(BgTrackedEvent.Custom, "Facebook Logout");
        if (keepsUser)
            Player.fbUserData = Player.cachedFbUserData = null;
        else
            Forget();
        // The guest would otherwise be asked at once to sign in again.
        Bg.M.lobby.logoutFromFacebook = Bg.M.lobby.hasOfferedSignIn = true;
        Enter();
    }

    /// <summary>
    /// Called after a login. If the account has changed, the lobby can then show the message about it, also after the next login if
    /// the connection is lost before that.
    /// </summary>
    public void OnEntered() => (welcome, _news) = (_news ?? welcome, null);

    /// <summary>The message about what signing in or out has changed; null when there is none, and once the player has seen it.</summary>
    public string? welcome { get; private set; }

    public void EndWelcome() => welcome = null;

    /// <summary>Forgets on this device who was signed in.</summary>
    public void Forget()
    {
        Player.fbUserData = Player.cachedFbUserData = null;
        Store.DeleteKey(Property.FacebookData);
    }

    /// <summary>
    /// Called at each login. The user is the account with which the player is signed in, or null for a guest.
    /// </summary>
    public void OnLogin(FacebookData? user)
    {
        // Remembered, so that a player who is no longer signed in can be asked to sign in again.
        Player.cachedFbUserData = user == null ? Player.fbUserData ?? Player.cachedFbUserData : null;
        Player.fbUserData = user;
        _keepsUser &= user == null;
        if (user != null)
            Store.SaveEncryptedObject(
                Property.FacebookData,
                new CachedFacebookData(user.user_id!, user.first_name!, user.image_url)
            );
        // A server where nobody can sign in knows no account.
        else if (!_keepsUser && isAvailable)
            Store.DeleteKey(Property.FacebookData);
        _ = Scene.Current.System<PreferencesSaver>().Save();
    }

    /// <summary>
    /// The account that was signed in on this device; null for none. An account whose stored data can't be read any more
    /// counts, too, since the server would understand a login without an account as signing out.
    /// </summary>
    private static FacebookData? Remember() =>
        Store.LoadString(Property.FacebookData) == ""
            ? null
            : (Store.LoadEncryptedObject<CachedFacebookData>(Property.FacebookData) ?? new("unknown", "")).ToUser();

    /// <summary>
    /// Logs in after the player has signed in or out. All popups are closed first, so that what they still report counts for the
    /// former player.
    /// </summary>
    internal static void Enter()
    {
        Bg.C.popups.ClearAllPopups();
        // The login fails only when the connection ends, and the player is told of that.
        Bg.C.lobby.LoginRequest(fullLogin: true).DoneQuietly();
    }

    private static void TellFailure() =>
        Bg.C.popups.DisplayPopup(
            MessagePopup.Create(Bg.M.text.GetText("sign in failed")),
            PopupDisplayMode.ShowAndKeep
        );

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
            if (token == null)
                return false;
            // A player who has begun a game meanwhile goes on with it as before. The browser has said thank you, though.
            if (Bg.V.HasGame())
            {
                FrameHooks.WaitWhile(Bg.V.HasGame, TellFailure);
                return false;
            }
            // The connection may have been lost while the player was in the browser.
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

    /// <summary>Shows the popup in which the player can give up signing in, unless there is one already.</summary>
    private void ShowPopup()
    {
        if (_popup is { IsDestroyed: false })
            return;
        _popup = SignInPopup.Create();
        _popup.onCancel.Add(_end.Cancel);
        Bg.C.popups.DisplayPopup(_popup, PopupDisplayMode.ShowAndKeep);
    }

    /// <summary>Whether this sign-in is to fail, since a developer wants to see that; the next one works again.</summary>
    private static bool TakeSimulatedFailure()
    {
        var isWanted = Scene.Current.Single<Preferences>()?.GetInt(FailKey) == 1;
        if (isWanted)
            Scene.Current.Single<Preferences>()!.Delete(FailKey);
        return isWanted;
    }

    /// <summary>Asks the server about signing in. Requests and replies contain secrets, so they are never logged.</summary>
    private static IPromise<JsonObject> Ask(string command, JsonObject request) =>
        BgIMSController
            .SendPostRequestAsync(command, request, isLogged: false)
            .Then(reply =>
                (string?)reply["sts"] == "S" ? reply : throw new RejectedException($"{command} refused: {reply["eNr"]}")
            );

    /// <summary>What this device keeps of the user who is signed in.</summary>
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
