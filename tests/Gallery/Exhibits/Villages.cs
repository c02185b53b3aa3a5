/*
 * Stages the village in different states, each exhibit being one call to the private Open. Open
 * writes the building levels, the levels once reached and the village number into the player's
 * progress, and hands an action for the desk on to VillageVisits.Open. Exhibits that need more
 * than a state use that action to ask for a spin or to schedule work on Bg.C.crafting for when
 * Opened frames have passed.
 */
using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>The village and its slot machine.</summary>
public static class Villages
{
    /// <summary>Frames until the lounge has opened.</summary>
    private const int Opened = 60;

    /// <summary>
    /// One level for each building, by its index in the progress. Several exhibits share the array,
    /// so it must only be read, as Open does.
    /// </summary>
    private static readonly int[] Levels = [4, 5, 4, 4, 3];

    [Exhibit(After = 2)]
    public static void Village(Node screen) => Open(Levels);

    [Exhibit(After = 2)]
    public static void VillageNew(Node screen) => Open([0, 0, 0, 0, 0]);

    /// <summary>A newcomer gets the tokens and spins that everybody begins with.</summary>
    [Exhibit(After = 2.6, IsMoving = true)]
    public static void VillagePresents(Node screen) =>
        Open(
            [0, 0, 0, 0, 0],
            _ =>
                FrameHooks.OnEnterFrame(
                    Opened,
                    () =>
                    {
                        // Looked up inside the callback, since the sub-views are used without a
                        // null check and must exist by then.
                        var village = Bg.C.crafting;
                        var tokens = village.GetSubView<CraftingItemsAmountIndicatorView>()!;
                        var spins = village.GetSubView<SlotsSpinsBalanceIndicator>()!;
                        FrameHooks.StartRoutine(tokens.AwardCraftingITems(village.ftueAwardedCraftingItems));
                        FrameHooks.StartRoutine(spins.AwardSlotsSpins(village.ftueAwardedSpins));
                    }
                )
        );

    /// <summary>
    /// All buildings but the fourth stand one level below what they had reached, such as 3 of 4 for
    /// the first.
    /// </summary>
    [Exhibit(After = 2)]
    public static void VillageDamaged(Node screen) => Open([3, 2, 0, 1, 4], reached: [4, 3, 1, 1, 5]);

    /// <summary>The village without its slot machine, which leaves more room.</summary>
    [Exhibit(After = 3)]
    public static void VillageAlone(Node screen) =>
        Open(Levels, _ => FrameHooks.OnEnterFrame(Opened, Bg.C.crafting.CloseSlots));

    [Exhibit(After = 2.6)]
    public static void VillageStore(Node screen) =>
        Open([3, 5, 0, 1, 4], _ => FrameHooks.OnEnterFrame(Opened, Bg.C.crafting.OpenStore), reached: [4, 5, 1, 1, 4]);

    [Exhibit(After = 2)]
    public static void VillageDesert(Node screen) => Open(Levels, village: 1);

    [Exhibit(After = 2)]
    public static void VillageSnow(Node screen) => Open(Levels, village: 2);

    [Exhibit(After = 2.4)]
    public static void VillageComplete(Node screen) => Open([5, 5, 5, 5, 5]);

    [Exhibit(After = 1.6)]
    public static void VillageSpinning(Node screen) => Open(Levels, desk => desk.Ask("J5", 1));

    /// <summary>
    /// Asks for the same spin as VillageSpinning; only After is larger, so this shows a later
    /// moment of it.
    /// </summary>
    [Exhibit(After = 3.4)]
    public static void VillageWon(Node screen) => Open(Levels, desk => desk.Ask("J5", 1));

    /// <summary>The hand points from above at a button near the lower edge.</summary>
    [Exhibit(After = 2)]
    public static void VillageSpinHint(Node screen) =>
        Open(
            Levels,
            _ =>
                FrameHooks.OnEnterFrame(
                    Opened,
                    () =>
                        Bg
                            .C.crafting.GetSubView<FeatureGuideView>()!
                            .Point(
                                Bg.C.crafting.popup!.Node.Descendant("spinButton")!,
                                "crafting go to slots ftue text"
                            )
                )
        );

    private static void Open(
        int[] levels,
        Action<DeskStand<CraftingDesk>>? act = null,
        int[]? reached = null,
        int village = 0
    ) =>
        VillageVisits.Open(
            progress =>
            {
                progress.Village = village;
                for (var i = 0; i < levels.Length; i++)
                {
                    // Without reached, a building's reached level equals its present one. An array
                    // that is given must be at least as long as levels, or indexing it throws.
                    var building = progress.Buildings[i];
                    (building.Level, building.Reached) = (levels[i], reached?[i] ?? levels[i]);
                    // Set for undamaged buildings too, so there must be at least as many
                    // neighbours as levels.
                    building.DamagedBy = progress.Neighbours[i].Person.Id;
                }
            },
            act ?? (_ => { })
        );
}
