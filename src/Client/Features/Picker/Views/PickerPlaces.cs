namespace Kestrune.Client.Features.Picker;

/// <summary>The popup in which the player spends pickers to open boxes. Offers of more pickers open over it.</summary>
public sealed class PickerPopup : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    public bool ShouldOpenPopupInsideFeature(string templateId) =>
        templateId
            is BgIMSConsts.TEMPLATE_INSUFFICIENT_WITH_COINS
                or BgIMSConsts.TEMPLATE_INSUFFICIENT_WITHOUT_COINS
                or BgIMSConsts.TEMPLATE_EXCHANGE_WITH_GEMS
                or BgIMSConsts.TEMPLATE_EXCHANGE_WITH_GEMS_v2;
}

/// <summary>The lounge of the picker. It counts how often it was opened, for a hint that comes again after a while.</summary>
public sealed class PickerLounge : BaseLounge<PickerControllerBase>
{
    /// <summary>How often the lounge has to be opened before the use of several pickers is explained again.</summary>
    private const int MIN_FEATURE_OPENING_FOR_MULTIPLIER_FTUE_SHOW = 10;

    public const string SAVE_KEY_SEEN_MULTIPLIER_FTUE = "picker multiplier ftue seen";
    public const string SAVE_KEY_OPEN_LOUNGE_COUNT_FOR_MULTIPLIER_FTUE = "picker open lounge count multiplier ftue";

    protected override void OnNormalViewInjectReferencesFinish()
    {
        base.OnNormalViewInjectReferencesFinish();
        var services = _controller.baseFeature;
        var visits = services.LoadIntValue(SAVE_KEY_OPEN_LOUNGE_COUNT_FOR_MULTIPLIER_FTUE) + 1;
        services.SaveIntValue(SAVE_KEY_OPEN_LOUNGE_COUNT_FOR_MULTIPLIER_FTUE, visits);
        if (visits >= MIN_FEATURE_OPENING_FOR_MULTIPLIER_FTUE_SHOW)
            services.SaveKeyValue(SAVE_KEY_SEEN_MULTIPLIER_FTUE, false);
    }
}

/// <summary>The picker's button in the lobby.</summary>
public sealed class MetaPickerButton : MetaButtonBase;

/// <summary>The picker's place in the tray beside the board.</summary>
public sealed class PickerGamePanelView : AwardGamePanelView;

/// <summary>Marks the tables whose games bring something for the picker.</summary>
public sealed class PickerTableView : CashInfoCompetitorQuestTableView;

/// <summary>The picture of what games bring for the picker.</summary>
public sealed class PickerItemIcon() : BaseQuestItemIcon("picker");
