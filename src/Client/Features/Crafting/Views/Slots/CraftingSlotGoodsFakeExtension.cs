namespace Kestrune.Client.Features.Crafting;

/// <summary>Names the attacks and raids that the slot machine brings.</summary>
public sealed class CraftingSlotGoodsFakeExtension : IGoodFakeExtension
{
    public const int SLOTS_ATTACK = 111;
    public const int SLOTS_RAID = 112;

    public bool ResolveGoodName(GoodFake goodFake, out string name)
    {
        name = goodFake.ID switch
        {
            SLOTS_ATTACK => "attack",
            SLOTS_RAID => "raid",
            _ => "",
        };
        return name.Length > 0;
    }
}
