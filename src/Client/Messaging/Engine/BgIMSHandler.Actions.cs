namespace Kestrune.Client.Messaging;

/// <summary>Carries out the actions of buttons in messages and banners.</summary>
public sealed partial class BgIMSHandler
{
    private static readonly Dictionary<string, BgTrackedEvent> BannerEvents = new()
    {
        [BgIMSConsts.BANNER_LOBBY_LEFT] = BgTrackedEvent.BannerL1Pressed,
        [BgIMSConsts.BANNER_CAROUSLE] = BgTrackedEvent.BannerL2Pressed,
        [BgIMSConsts.BANNER_HEADER_RIGHT_BUTTON] = BgTrackedEvent.BannerH2Pressed,
        [BgIMSConsts.BANNER_HEADER_PO] = BgTrackedEvent.BannerH6Pressed,
    };

    private readonly HashSet<int> _unknownActions = [];

    public override void ExecuteAction(IMSInteractionZone iZone, int actionParamIndex) =>
        ExecuteActionAsync(iZone, actionParamIndex).Done();

    /// <summary>Carries out the action of a button. A failure is handled here, and doesn't reject the promise.</summary>
    public IPromise ExecuteActionAsync(IMSInteractionZone iZone, int actionParamIndex)
    {
        Bg.ReportEvent(BgTrackedEvent.Custom, $"ExecuteAction, paramIndex: {actionParamIndex}");
        if (BannerEvents.TryGetValue(iZone.Location, out var pressed))
            Bg.ReportEvent(pressed);
        return HandleActionAsync(iZone, actionParamIndex)
            .Catch(error => OnActionFailed(iZone, actionParamIndex, error))
            .Then(() => TrackingImpressionsController.instance.FireClickTracking(iZone, actionParamIndex));
    }

    public IPromise HandleActionAsync(IMSInteractionZone iZone, int actionParamIndex)
    {
        Bg.Report(
            $"HandleActionAsync actionId:{iZone.ActionAt(actionParamIndex)?.Id} actionParamIndex:{actionParamIndex}"
        );
        return Promises.Try(() => Find(iZone, actionParamIndex).Run(iZone, actionParamIndex));
    }

    /// <summary>Checks whether the action of a button can be offered now. Rejected when it can't.</summary>
    public IPromise ValidateAction(IMSInteractionZone iZone, int actionParamIndex) =>
        Promises.Try(() =>
            Find(iZone, actionParamIndex).Validate?.Invoke(iZone, actionParamIndex) ?? Promise.Resolved()
        );

    /// <summary>Called when an action has failed. A message whose button leads nowhere is closed.</summary>
    private void OnActionFailed(IMSInteractionZone iZone, int index, Exception error)
    {
        if (error is not NotSupportedException)
        {
            Bg.ReportError($"ExecuteAction error:{error.Message}");
            return;
        }
        if (_unknownActions.Add(iZone.ActionAt(index)?.Id ?? -1))
            Bg.ReportError($"ExecuteAction error:{error.Message}");
        Close(iZone);
    }

    /// <summary>Closes the popup of a message, which may lie on a feature's lounge.</summary>
    /// <returns>False when the message isn't shown.</returns>
    internal static bool Close(IMSInteractionZone iZone)
    {
        var popup = Bg.C.popups.activePopup?.Node.FindAll<IMessagePopup>().Find(popup => popup.iZone == iZone);
        popup?.Close();
        return popup != null;
    }

    private ZoneAction Find(IMSInteractionZone iZone, int index) =>
        iZone.ActionAt(index) is { } action && ZoneActions.All.TryGetValue(action.Id, out var known)
            ? known
            : throw new NotSupportedException(
                $"[{Scene.Clock.Frame}] Not Implemented IMS Handler for Action id:{iZone.ActionAt(index)?.Id}"
                    + $" name:{NameOf(iZone.ActionAt(index)?.Id ?? 0)} izone:{iZone}"
            );

    private static string? NameOf(int action) =>
        BgIMSConsts.GetActionName(action) ?? MESBase.GetOlderName("ACTION_", action);
}
