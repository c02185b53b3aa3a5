namespace Kestrune.Client.Messaging;

/// <summary>An action that a button of a message can have.</summary>
/// <param name="Run">Carries out the action. It gets the message, and the index of the button.</param>
/// <param name="Validate">Checks whether the action can be offered now, and rejects if not. Null when it always can.</param>
internal sealed record ZoneAction(
    Func<IMSInteractionZone, int, IPromise> Run,
    Func<IMSInteractionZone, int, IPromise>? Validate = null
)
{
    public static ZoneAction Show(Func<IPromise<BgPopupBase>> popup, Func<IPromise>? validate = null) =>
        new(
            (_, _) => Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove).ToPromise(),
            (_, _) => validate?.Invoke() ?? Promise.Resolved()
        );

    /// <summary>
    /// This action with a check that always fails, so that banners and pictures with it aren't shown. Buttons beside
    /// offers can still carry it out.
    /// </summary>
    public ZoneAction Unoffered(string reason) => this with { Validate = (_, _) => Promises.Reject(reason) };

    public static ZoneAction Open(Func<BgController, IMessagedFeature> feature) =>
        new((_, _) => feature(Bg.C).OpenPopup());

    public static ZoneAction OpenInfo(Func<BgController, IMessagedFeature> feature) =>
        new((_, _) => feature(Bg.C).OpenInfoPopup(false));
}
