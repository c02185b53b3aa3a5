using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>The game of luck that the store offers right after a purchase.</summary>
public partial class BgIMSController
{
    /// <summary>The first of the goods has this id when a lottery follows, and any other when it is a wheel.</summary>
    private const int Lottery = 2;

    /// <summary>Offers to multiply the coins that were bought.</summary>
    /// <returns>Whether it does, and counts the goods; if not, somebody else has to.</returns>
    public bool TryOpenFollowUp(QuillmarGoodsList goods) =>
        goods.MGAP && (goods.GetFirstGood()?.ID == Lottery ? OpenLotteryMgap(goods) : OpenWheelMgap(goods));

    /// <summary>The latest message of a template.</summary>
    public IMSInteractionZone? GetIZoneByTemplateId(string templateId) =>
        imsHandler.InteractionZones.LastOrDefault(zone => zone.TemplateId == templateId);

    private bool OpenWheelMgap(QuillmarGoodsList goods)
    {
        if (GetIZoneByTemplateId(BgIMSConsts.BANNER_WHEEL_MGAP_BUTTON) is not { } iZone)
            return Refuse("OpenWheelMgap --> iZone is null");
        var wedges = ParseJsonToWedges(iZone);
        var places = MegaBonusWheel.MultiplierPlaces;
        if (wedges.Count < places.Length)
            return Refuse("MegaBonusWheel.WheelType.MGAP was not configured properly");
        UpdateModel([.. places.Select(place => wedges[place])]);
        return Open(() => WheelMgapPopup.CreateAsync(iZone, goods));
    }

    private bool OpenLotteryMgap(QuillmarGoodsList goods)
    {
        if (GetIZoneByTemplateId(BgIMSConsts.BANNER_LOTTERY_BUTTON) is not { } iZone)
            return Refuse("CanOpenLotteryMgap --> iZone is null");
        UpdateModel(ParseJsonToWedges(iZone));
        return Open(() => LotteryPopup.CreateAsync(iZone, goods));
    }

    private static bool Open(Func<IPromise<BgPopupBase>> popup)
    {
        Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove).Done();
        return true;
    }

    private static bool Refuse(string reason)
    {
        Bg.ReportError(reason);
        return false;
    }

    private static void UpdateModel(List<MultiWheelSegment> wedges)
    {
        var wheel = Bg.M.wheel;
        wheel.multiplyersWheelSegmentsMatrix = wedges;
        var (most, factor) = (wedges.Max(wedge => wedge.quantity), wedges.Max(wedge => wedge.factor));
        // The coins that were bought, and what comes to them.
        wheel.multiplyersWheelMaxWinAmount = factor > 1 ? (long)(most / (factor - 1.0)) + most : most;
    }

    private static List<MultiWheelSegment> ParseJsonToWedges(IMSInteractionZone iZone) =>
        [
            .. (iZone.Content.FirstOrDefault() ?? [])
                .Array("gLt")
                .OfType<JsonObject>()
                .Select(wedge => new MultiWheelSegment(
                    wedge.Text("gTe"),
                    wedge.Long("quy"),
                    wedge.Float("far", 1),
                    null
                )),
        ];
}
