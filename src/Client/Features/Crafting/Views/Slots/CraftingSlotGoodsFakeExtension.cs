namespace Kestrune.Client.Features.Crafting;

/// <summary>Finds the names of the slot machine's two prizes that aren't goods: an attack and a raid.</summary>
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
