namespace Kestrune.Client.Accounts;

/// <summary>Asks the server how the player has played so far, and shows the profile when the answer has come.</summary>
internal static class PlayerProfile
{
    /// <returns>A promise that resolves when the server has answered, or the request has failed.</returns>
    public static IPromise Show(PopupDisplayMode mode) =>
        Bg
            .C.comms.SendAsync(BgMessages.Create<UserStatisticCommand>())
            .Then(_ => Bg.C.popups.DisplayPopup(UserProfilePopup.Create(), mode))
            .Catch(error => Bg.Report($"The profile isn't shown: {error.Message}"));
}
