namespace Kestrune.Client.Features.Formula;

/// <summary>
/// The formula's controller in the game. It is connected to the game's server, and gets offers from the message service.
/// </summary>
public sealed class BgFormulaController : BaseFormulaController
{
    public BgFormulaController() => comms = new FormulaSocketComms(this);

    protected override int TRIGGER_INSUFFICIENT_MAIN_CURRENCY => BgIMSConsts.TRIGGER_FORMULA_INSUFFICIENT;

    protected override int TRIGGER_INSUFFICIENT_2_FREE_SHELVES =>
        BgIMSConsts.TRIGGER_FORMULA_INSUFFICIENT_2_FREE_SHELVES;

    protected override BgIMSController.EventDataRequestId? messagesOnLeaving =>
        BgIMSController.EventDataRequestId.IMS_FORMULA_CLOSE_LOUNGE;

    protected override int FeatureMinLevel => Bg.M.lobby.FormulaMinLevel;

    protected override IBaseFeature CreateBaseFeature() => new FormulaBaseFeature(this);

    protected override void TriggerIMSEvent(int trigger) => Bg.C.ims.TriggerEvent(trigger);
}
