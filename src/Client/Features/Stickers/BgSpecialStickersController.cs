namespace Kestrune.Client.Features.Stickers;

/// <summary>The special stickers in the game: their offers and reports, and the connection to the game's server.</summary>
public sealed class BgSpecialStickersController : BaseSpecialStickersController
{
    private static readonly Dictionary<string, BgTrackedEvent> Events = new()
    {
        ["Shiny_Enter"] = BgTrackedEvent.SpecialStickersShinyEnter,
        ["Picker_Door_Open"] = BgTrackedEvent.SpecialStickersPickerDoorOpen,
        ["Sticker_Awarded"] = BgTrackedEvent.SpecialStickersStickerAwarded,
    };

    public BgSpecialStickersController() => comms = new SpecialStickersSocketComms(this);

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
}

/// <summary>The services of the special stickers, which write balances in full.</summary>
public sealed class SpecialStickersBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    protected override CurrencyFormat countFormat => CurrencyFormat.LONG_NO_DECIMAL;
}
