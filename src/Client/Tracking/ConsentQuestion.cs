namespace Kestrune.Client.Tracking;

/// <summary>
/// The game's own question for consent. It is only about analytics, as the game has no personal adverts. Closing it means no; if
/// the program ends first, the player is asked again.
/// </summary>
public sealed class ConsentQuestion : IConsentService
{
    public IPromise<(bool isAsked, IReadOnlyCollection<PurposeGrant> grants)> LoadMessage(string? authId)
    {
        var answer = new Promise<(bool, IReadOnlyCollection<PurposeGrant>)>();
        var isAllowed = false;
        var popup = MessagePopup.Ask(Bg.M.text.GetText("consent question"), () => isAllowed = true);
        popup.OnClosed(() => FrameHooks.OnEnterFrame(() => answer.Resolve((true, Grant(isAllowed)))));
        Bg.C.popups.AddPopUp(popup, fifo: true);
        return answer;
    }

    public void ClearData(string? authId) { }

    private static PurposeGrant[] Grant(bool isAllowed) =>
        [
            .. Enum.GetValues<Purpose>()
                .Select(purpose => new PurposeGrant("", purpose, isAllowed && !IsAdvert(purpose))),
        ];

    private static bool IsAdvert(Purpose purpose) =>
        purpose is >= Purpose.SelectBasicAds and <= Purpose.SelectPersonalisedContent;
}
