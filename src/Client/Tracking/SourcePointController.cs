namespace Kestrune.Client.Tracking;

/// <summary>
/// What the player lets the game tell others of him. There are no adverts on a desktop and nobody who counts clicks, only the
/// game's own server, which hears of failures and first steps; when that is another machine, the player has to allow it.
/// </summary>
public class SourcePointController
{
    /// <summary>Something would leave this machine.</summary>
    public bool isNeeded =>
        Uri.TryCreate(Bg.M.comms.url.errorLogger, UriKind.Absolute, out var server) && !server.IsLoopback;

    /// <summary>The player has allowed it; unless he is asked he hasn't.</summary>
    public bool analyticsConsent
    {
        get => Bg.M.localData.LoadBool(Property.AnalyticsConsent);
        set => Bg.M.localData.SaveBool(Property.AnalyticsConsent, value);
    }

    /// <summary>He has said whether he does.</summary>
    public bool isAnswered => Bg.M.localData.HasProperty(Property.AnalyticsConsent);

    public bool mayReport => !isNeeded || analyticsConsent;

    /// <summary>Forgets what he has said; he is asked again.</summary>
    public void ClearData() => Bg.M.localData.DeleteKey(Property.AnalyticsConsent);

    /// <summary>Asks the player. Whoever closes the question has answered, too; whoever ends the program before is asked again.</summary>
    /// <returns>Whether he allows it.</returns>
    public IPromise<bool> RequestConsent()
    {
        var (answer, isAllowed) = (new Promise<bool>(), false);
        var popup = MessagePopup.Ask(Bg.M.text.GetText("consent question"), () => isAllowed = true);
        popup.OnClosed(() =>
            FrameHooks.OnEnterFrame(() =>
            {
                analyticsConsent = isAllowed;
                answer.Resolve(isAllowed);
            })
        );
        Bg.C.popups.AddPopUp(popup, fifo: true);
        return answer;
    }
}
