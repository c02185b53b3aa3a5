/*
 * Keeps the picker count in Bg.M.goods and hands offers to the message service, while the base
 * class runs the flow and calls these overrides. Server totals enter through UpdatePicksAmount.
 * Listeners hear of them through the model's change signal, and counts are read back from the
 * model.
 */
namespace Kestrune.Client.Features.Picker;

/// <summary>The picker in the game: its pickers are in <c>Bg.M.goods</c>, and its offers come from the message service.</summary>
public sealed class BgPickerController : PickerControllerBase
{
    public BgPickerController()
    {
        comms = new PickerSocketComms(this);
        AnswerServer();
        // UpdatePicksAmount and AddPicks below don't raise the signal themselves, so without this
        // link listeners such as the lobby button would miss changes.
        Bg.M.goods.onChange.Add(onPicksAmountChanged.Raise);
    }

    public override int currentPicksAmount => Bg.M.goods[GoodPicker.CODE];

    public override int usablePicksAmount => (int)Bg.M.goods.Told(GoodPicker.CODE);

    public override bool ValidatePurchasePickersButton =>
        Bg.C.ims.imsHandler.HasEvent($"{BgIMSConsts.TRIGGER_INSUFFICIANT_PICKERS}");

    protected override BgIMSController.EventDataRequestId? messagesOnLeaving =>
        BgIMSController.EventDataRequestId.IMS_PICKER_CLOSE_LOUNGE;

    protected override int FeatureMinLevel => Bg.M.lobby.PickerMinLevel;

    public override void OnActionDataReceived(PickerActionModel action)
    {
        // A failure does no harm, since the same messages are requested again when the player leaves.
        if (action.actionType == PickerActionType.CollectTier)
            Bg.C.ims.RequestClosePickerLoungeEventData().DoneQuietly();
        base.OnActionDataReceived(action);
    }

    protected override IBaseFeature CreateBaseFeature() => new PickerBaseFeature(this);

    protected override void OfferPickers() => Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_INSUFFICIANT_PICKERS);

    /// <summary>
    /// An open popup ends the check early, so no event is triggered then; true keeps the lounge
    /// from showing its own notice.
    /// </summary>
    public override bool TellWaysOn()
    {
        if (GetSubView<OutOfPopup>() == null && !Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_INSUFFICIANT_PICKERS))
            OutOfPopup.Open(Shortages.Find(GoodPicker.CODE)!);
        return true;
    }

    protected override void UpdatePicksAmount(int total, params QuillmarGoodsList[] coming) =>
        Bg.M.goods.Set(GoodPicker.CODE, total, coming);

    protected override void AddPicks(int amount) => Bg.M.goods.Add(new(new GoodPicker(amount)));

    /// <summary>
    /// Empty because UpdatePicksAmount already gave the model the total and the coming goods when
    /// the answer arrived.
    /// </summary>
    protected override void OnBoxShown(PickerActionModel action) { }
}
