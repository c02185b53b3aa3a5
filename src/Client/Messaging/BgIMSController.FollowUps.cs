using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>Opens the game of luck that the store offers right after a purchase.</summary>
public partial class BgIMSController
{
    /// <summary>
    /// The id of the first good when the game of luck after a purchase is a lottery. With any other id, the game is a wheel.
    /// </summary>
    private const int Lottery = 2;

    /// <summary>How a popup is shown in place of the present one, if a lounge is to come back afterwards and nothing else.</summary>
    private static PopupDisplayMode ModeOverLounge =>
        Bg.C.popups.activePopup is IFeaturePopup ? PopupDisplayMode.ShowAndKeep : PopupDisplayMode.ShowAndRemove;

    /// <summary>Offers to multiply the coins that were bought.</summary>
    /// <returns>Whether a game opens. If not, the caller has to add the goods to the player's balances.</returns>
    public bool TryOpenFollowUp(QuillmarGoodsList goods) =>
        goods.MGAP && (goods.GetFirstGood()?.ID == Lottery ? OpenLotteryMgap(goods) : OpenWheelMgap(goods));

    /// <summary>The last message with this template; null when there is none.</summary>
    public IMSInteractionZone? GetIZoneByTemplateId(string templateId) =>
        imsHandler.InteractionZones.LastOrDefault(zone => zone.TemplateId == templateId);

    /// <summary>Reads the prizes of a message that sells a turn of a wheel.</summary>
    /// <returns>Whether there are exactly as many prizes as the wheel has wedges.</returns>
    public static bool UpdateSpinPoModel(IMSInteractionZone iZone)
    {
        var wheel = Bg.M.wheel;
        (
            wheel.wheelForMoneyMultiplierPo,
            wheel.wheelForMoneyPricePo,
            wheel.wheelForMoneyMaxWinAmountPo,
            wheel.wheelForMoneyInternalPackgeIdPo,
            wheel.wheelForMoneyExternalPackgeIdPo,
            wheel.wheelForMoneySegmentsMatrixPo
        ) = new BgModelParser().ParseSpinPo(iZone);
        return IsWheelConfigured(MegaBonusWheel.WheelType.PO_WHEEL_TYPE);
    }

    /// <summary>Whether a wheel with turns for sale has exactly one prize for each wedge.</summary>
    public static bool IsWheelConfigured(MegaBonusWheel.WheelType wheelType)
    {
        // The premium wheel may have no prizes, which is no error.
        if (wheelType == MegaBonusWheel.WheelType.PREMIUM_WHEEL_TYPE)
            return Bg.M.wheel.wheelForMoneySegmentsMatrix?.Count == MegaBonusWheel.Places.Length;
        var (name, prizes, wedges) = wheelType switch
        {
            MegaBonusWheel.WheelType.MGAP => (
                "wheel mgap",
                Bg.M.wheel.multiplyersWheelSegmentsMatrix?.Count,
                MegaBonusWheel.MultiplierPlaces.Length
            ),
            MegaBonusWheel.WheelType.PO_WHEEL_TYPE => (
                "super spin",
                Bg.M.wheel.wheelForMoneySegmentsMatrixPo?.Count,
                MegaBonusWheel.Places.Length
            ),
            _ => ("", 0, 0),
        };
        return prizes == wedges || Refuse($"MegaBonusWheel --> {name} was not configured in IMS response");
    }

    private bool OpenWheelMgap(QuillmarGoodsList goods)
    {
        if (GetIZoneByTemplateId(BgIMSConsts.BANNER_WHEEL_MGAP_BUTTON) is not { } iZone)
            return Refuse("OpenWheelMgap --> iZone is null");
        var wedges = ParseJsonToWedges(iZone);
        UpdateModel(
            iZone,
            goods,
            [.. MegaBonusWheel.MultiplierPlaces.Where(place => place < wedges.Count).Select(place => wedges[place])]
        );
        return IsWheelConfigured(MegaBonusWheel.WheelType.MGAP) && Open(() => WheelMgapPopup.CreateAsync(iZone, goods));
    }

    private bool OpenLotteryMgap(QuillmarGoodsList goods)
    {
        if (GetIZoneByTemplateId(BgIMSConsts.BANNER_LOTTERY_BUTTON) is not { } iZone)
            return Refuse("CanOpenLotteryMgap --> iZone is null");
        UpdateModel(iZone, goods, ParseJsonToWedges(iZone));
        return Open(() => LotteryPopup.CreateAsync(iZone, goods));
    }

    /// <summary>Shows a game of luck in place of the store. A lounge over which the store was open comes back afterwards.</summary>
    private static bool Open(Func<IPromise<BgPopupBase>> popup)
    {
        Bg.C.popups.DisplayPopup(popup, ModeOverLounge).Done();
        return true;
    }

    private static bool Refuse(string reason)
    {
        Bg.ReportError(reason);
        return false;
    }

    private static void UpdateModel(IMSInteractionZone iZone, QuillmarGoodsList goods, List<MultiWheelSegment> wedges)
    {
        var (wheel, offer) = (Bg.M.wheel, IMSModelParser.ParseCashierItem(iZone, 0));
        wheel.multiplyersWheelPrice = (iZone.Content.FirstOrDefault() ?? []).Float("cot", 0);
        wheel.multiplyersWheelInternalPackgeId = offer.ImsActionValue?.Value;
        wheel.multiplyersWheelExternalPackgeId = offer.External_id;
        wheel.multiplyersWheelSegmentsMatrix = wedges;
        // The most that the player can end up with: the coins that were bought, and those that the wheel adds.
        wheel.multiplyersWheelMaxWinAmount =
            goods.GetGoodsCoinsValue() + wedges.Select(wedge => wedge.quantity).DefaultIfEmpty().Max();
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
