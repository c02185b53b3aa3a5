/*
 * Builds one array of desks from a single FeatureHost, so that the desks work on the same store,
 * sessions, boosters and spending.
 */
namespace Kestrune.LocalServer.Features;

/// <summary>Creates the desks of all side features.</summary>
internal static class FeatureDesks
{
    /// <summary>
    /// The album's desk comes from the host, which creates it on first use and keeps it, so other
    /// users of host.Album get this same object; a new AlbumDesk here would be a second one.
    /// </summary>
    public static FeatureDesk[] Open(FeatureHost host) =>
        [
            new AchievementsDesk(host),
            host.Album,
            new BattlepassDesk(host),
            new BingoDesk(host),
            new CraftingDesk(host),
            new DiceBoardDesk(host),
            new FormulaDesk(host),
            new LavaDesk(host),
            new GiftPlanDesk(host),
            new LeaguesDesk(host),
            new MilestoneDesk(host),
            new MiniGameDesk(host),
            new MissionDesk(host),
            new PickerDesk(host),
            new PiggyDesk(host),
            new PuzzleDesk(host),
            new QuestDesk(host),
            new RaceDesk(host),
            new SlotsDesk(host),
            new SnakesDesk(host),
            new StepOfferDesk(host),
            new StickersDesk(host),
            new TilesDesk(host),
            new TopicalDesk(host),
        ];
}
