/*
 * Puts a spin's prize into words with its quantity, choosing the text by the prize's type, or by
 * ID for the fake goods that stand for an attack or a raid.
 */
namespace Kestrune.Client.Features.Crafting;

/// <summary>Shows below the reels what the slot machine has brought.</summary>
public sealed class SlotsPrizeText : Component
{
    [FromView]
    private readonly Label _text = null!;

    public void Clear() => _text.Text = "";

    public void Show(QuillmarGood? prize, IBaseFeature services)
    {
        var key = prize switch
        {
            GoodCraftingTokens => "crafting tokens prize",
            GoodCraftingShields => "crafting shield prize",
            GoodCraftingSpins => "crafting spin prize",
            GoodFake { ID: CraftingSlotGoodsFakeExtension.SLOTS_ATTACK } => "crafting attack prize",
            GoodFake { ID: CraftingSlotGoodsFakeExtension.SLOTS_RAID } => "crafting raid prize",
            _ => null,
        };
        // No prize or an unknown one leaves the present text standing; only Clear empties it.
        if (key == null)
            return;
        // A key is found only for a prize that matched a type, so prize can't be null here.
        services.LocaliseText(_text, key, Currency.Long(prize!.Quantity));
        _text.Node.Tween().Scale(1, 0.3, Ease.OutBack, from: 0.5);
    }
}
