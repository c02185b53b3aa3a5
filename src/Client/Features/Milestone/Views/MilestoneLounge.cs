namespace Kestrune.Client.Features.Milestone;

/// <summary>The lounge with the road. Each tier brings its own landscape, which is shown in the slots.</summary>
public sealed class MilestoneLounge : BaseLounge<BaseMilestoneController>
{
    public const string SOUND_BUTTON_CLICK_COLLECT = "Milestone_button_click";

    private Node Whole => Node.FindAbove<BgFeaturePopupBase>()?.Node ?? Node;

    public override void Init(FeatureControllerBase controller)
    {
        Dress(Whole, controller.skin);
        base.Init(controller);
    }

    /// <summary>Called when another tier has begun, and its looks are loaded.</summary>
    public void ApplyNewSkin()
    {
        Dress(Whole, _controller.skin);
        ImageUtils.PopulateDynamicImages(Whole, _controller.skin?.sprites);
    }

    /// <summary>Shows the tier's own views in the slots of a part of the lounge.</summary>
    internal static void Dress(Node part, FeatureSkin? skin)
    {
        foreach (var slot in part.FindAll<MilestoneSkinnedTemplateSlot>(includeInactive: true))
            if (skin?.viewTemplates.GetValueOrDefault(slot.key) is { } view)
                slot.Show(view);
    }
}

/// <summary>A slot for a view of the tier's own, called like the node, or as <see cref="KeyOverride"/> says.</summary>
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
