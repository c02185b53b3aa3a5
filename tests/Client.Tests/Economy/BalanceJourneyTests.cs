/*
 * Plays against a real local server, starting one short of level 23, so that a single game can
 * bring the next level. Both tests create a moment in which coins could be counted twice, and
 * leave the comparison to AssertPaid.
 */
using Kestrune.Client.Tests.Features;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Economy;

/// <summary>Coins are counted once, even if a new balance includes them before they have flown there.</summary>
public sealed class BalanceJourneyTests() : FeatureJourney(Levels.Start(23) - 1)
{
    [Fact]
    public void Coins_that_fly_are_not_among_those_that_a_slot_machine_finds()
    {
        var messages = Bg.C.ims.imsHandler;
        Await(() => messages.GetIZone("slots-banner") != null);
        Bg.V.lobby!.hourlyBonus.Collect();
        // The slot machine has to be opened while the collected coins are still under way.
        Await(() => Bg.M.player.coinsOnShow > 0);
        messages.ExecuteAction(messages.GetIZone("slots-banner")!, 0);
        Await(() => Bg.C.sideGames.GetInstance() is { Bet: > 0 });
        AssertPaid();
    }

    [Fact]
    public void A_level_counts_once_though_the_connection_breaks_before_the_games_result()
    {
        var isReached = false;
        // Subscribed before the game starts, so that the connection drops at the very moment of
        // the level-up.
        Bg.M.levelUp.onLevelUp += () =>
        {
            isReached = true;
            Room.Server.Mischief.Play("drop");
        };
        Room.First.SitDown(Bg.M.lobby.rooms[0].tables[0].id);
        Room.PlayShortGame(() => isReached);
        AssertPaid();
    }
}
