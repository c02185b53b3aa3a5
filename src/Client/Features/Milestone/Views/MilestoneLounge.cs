namespace Kestrune.Client.Features.Milestone;

/// <summary>The lounge with the milestone road. Each tier brings its own landscape.</summary>
public sealed class MilestoneLounge : BaseLounge<BaseMilestoneController>
{
    public const string SOUND_BUTTON_CLICK_COLLECT = "Milestone_button_click";

    private Node Whole => Node.FindAbove<BgFeaturePopupBase>()?.Node ?? Node;

    public override void Init(FeatureControllerBase controller)
    {
        Dress(Whole, controller.skin);
        base.Init(controller);
    }

    /// <summary>Called when the looks of another tier are loaded: shows them.</summary>
    public void ApplyNewSkin()
    {
        Dress(Whole, _controller.skin);
        ImageUtils.PopulateDynamicImages(Whole, _controller.skin?.sprites);
    }

    /// <summary>Shows the tier's own views in all slots of a part of the lounge.</summary>
    internal static void Dress(Node part, FeatureSkin? skin)
    {
        foreach (var slot in part.FindAll<MilestoneSkinnedTemplateSlot>(includeInactive: true))
            if (skin?.viewTemplates.GetValueOrDefault(slot.key) is { } view)
                slot.Show(view);
    }
}

/// <summary>
/// A slot for one of the views that each tier has in its own looks. The view is found by the node's name, or by
/// <see cref="KeyOverride"/> if that is set.
/// </summary>
public sealed class MilestoneSkinnedTemplateSlot : Component
{
    public string KeyOverride { get; set; } = "";

    public string key => KeyOverride == "" ? Node.Name : KeyOverride;

    public void Show(Template view)
    {
        Node.DestroyChildren();
        view.Create(Node);
    }
}

/// <summary>Base of the lounge's parts that show the player's progress.</summary>
public abstract class MilestoneLoungeModuleBase : LoungeModule<BaseMilestoneController>
{
    protected override void OnModel()
    {
        Listen(controller.onPlanProgressChanged, Dispatch);
        Dispatch();
    }

    protected abstract void OnPlanProgressChanged(MilestoneProgressModel progress);

    private void Dispatch()
    {
        if (controller.progress is { } progress)
            OnPlanProgressChanged(progress);
    }
}
