namespace Kestrune.Client.Features.Stickers;

/// <summary>Connects the special stickers with the game: its server, the offers, and the tracked events.</summary>
public sealed class BgSpecialStickersController : BaseSpecialStickersController
{
    private static readonly Dictionary<string, BgTrackedEvent> Events = new()
    {
        ["Shiny_Enter"] = BgTrackedEvent.SpecialStickersShinyEnter,
        ["Picker_Door_Open"] = BgTrackedEvent.SpecialStickersPickerDoorOpen,
        ["Sticker_Awarded"] = BgTrackedEvent.SpecialStickersStickerAwarded,
    };

    public BgSpecialStickersController()
    {
        comms = new SpecialStickersSocketComms(this);
        Bg.C.album.onLoungeClosed.Add(OnAlbumLeft);
    }

    protected override BgIMSController.EventDataRequestId? messagesOnLeaving =>
        BgIMSController.EventDataRequestId.IMS_SPECIAL_STICKER_CLOSE_LOUNGE;

    protected override int FeatureMinLevel => Bg.M.lobby.specialStickersMinLevel;

    protected override IBaseFeature CreateBaseFeature() => new SpecialStickersBaseFeature(this);

    protected override void ReportMixPanelEvent(string name, Dictionary<string, object?> data)
    {
        if (Events.TryGetValue(name, out var tracked))
            Bg.ReportEvent(tracked, "", data);
        else
            QuillmarLogger.Warn($"Unhandled Mix Panel Event: {name}");
    }

    /// <summary>
    /// Asks whether there is a sticker left to find: packs can have brought the last one, or another album lacks all.
    /// </summary>
    private void OnAlbumLeft()
    {
        if (activePlan != null)
            comms.SendGetPlanCommand();
    }
}

/// <summary>The game's services for the special stickers. Numbers that count up or down are written in full.</summary>
public sealed class SpecialStickersBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    protected override CurrencyFormat countFormat => CurrencyFormat.LONG_NO_DECIMAL;
}
