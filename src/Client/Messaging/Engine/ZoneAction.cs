namespace Kestrune.Client.Messaging;

/// <summary>What a button of a message can do.</summary>
/// <param name="Run">Gets the message and the place of the button.</param>
/// <param name="Validate">Rejected when it can't be offered now; without it, it always can.</param>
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

    /// <summary>The same action, which no banner and no popup may begin with: only another message leads to it.</summary>
    public ZoneAction Unoffered(string reason) => this with { Validate = (_, _) => Promises.Reject(reason) };

    /// <summary>Opens a feature, where there is one.</summary>
    public static ZoneAction Open(Func<BgController, object> feature) =>
        new((_, _) => (feature(Bg.C) as IMessagedFeature)?.OpenPopup() ?? NotHere());

    public static ZoneAction OpenInfo(Func<BgController, object> feature) =>
        new((_, _) => (feature(Bg.C) as IMessagedFeature)?.OpenInfoPopup(false) ?? NotHere());

    private static IPromise NotHere() => Promise.Rejected(new NotSupportedException("there is no such feature"));
}
