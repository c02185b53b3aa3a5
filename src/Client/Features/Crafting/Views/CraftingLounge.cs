namespace Kestrune.Client.Features.Crafting;

/// <summary>The lounge of the village, which tells the controller when its parts are ready.</summary>
public sealed class CraftingLounge : BaseLounge<BaseCraftingController>
{
    protected override void OnNormalViewInjectReferencesFinish()
    {
        base.OnNormalViewInjectReferencesFinish();
        _controller.OnLoungePlaced();
    }
}

/// <summary>Shows the number of the village that the player builds.</summary>
public sealed class CraftingTierTitleView : LoungeModule<BaseCraftingController>
{
    protected override void OnModel()
    {
        Listen(controller.onTierLoaded, SetText);
        SetText();
    }

    private void SetText()
    {
        if (!controller.outOfVillage)
            services.LocaliseText(Node.Get<Label>()!, "crafting village title", Math.Max(1, controller.currentTier));
    }
}

/// <summary>Base of the buttons in the header, which can be clicked only while the lounge accepts input.</summary>
public abstract class CraftingHeaderButton : LoungeModule<BaseCraftingController>
{
    protected override void OnModel()
    {
        var button = Node.Get<Button>()!;
        button.OnClick.Add(OnClick);
        Listen(controller.onInteractableChange, isFree => button.Interactable = isFree);
    }

    protected abstract void OnClick();
}

/// <summary>The button that opens the map with all villages.</summary>
public sealed class MainMapButton : CraftingHeaderButton
{
    protected override void OnClick() => controller.OpenMap();
}

/// <summary>The button that opens the news of what other players have done to the village.</summary>
public sealed class NewsFeedButton : CraftingHeaderButton
{
    protected override void OnClick() => controller.OpenNews();
}

/// <summary>The button that offers the player more spins for the slot machine.</summary>
public sealed class CraftingBuySpinsButton : LoungeModule<BaseCraftingController>
{
    protected override void OnModel() =>
        Node.Get<Button>()!
            .OnClick.Add(() =>
            {
                if (controller.GetSlotsView() is not { slotsInteractable: false })
                    controller.OpenCraftingSpinsPurchasePopup();
            });
}
