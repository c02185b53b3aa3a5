/*
 * Checks which mission each lookup of the lobby model picks from six prepared ones, and when a
 * tooltip is recorded as shown. Both tests work on the static Bg state, for which the stage field
 * is created before each test and disposed after it.
 */
using static Kestrune.Client.Features.Missions.MissionModel;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>How missions are found by their state, and how often an explanation is shown.</summary>
public sealed class LookupTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    private static LobbyModel Lobby => Bg.M.lobby;

    [Fact]
    public void Missions_are_found_by_their_times_and_prizes()
    {
        var now = Now.Seconds;
        Lobby.missions = new[]
        {
            Mission(1, MissionStatus.ACTIVE, now, now + 100, "I"),
            Mission(2, MissionStatus.ACTIVE, now - 1, now + 100, "A", "I"),
            Mission(3, MissionStatus.COMPLETED, now - 90, now - 50, "A", "C"),
            Mission(4, MissionStatus.COMPLETED, now - 90, now - 50, "A", "A"),
            Mission(5, MissionStatus.NOT_STARTED, now + 50, now + 100),
            Mission(6, MissionStatus.NOT_STARTED, now + 20, now + 100),
        }.ToDictionary(mission => mission.id);

        // As long as isMultiChallengesOpen is unset, the lookups give null and 0, although mission
        // 2 is active and holds challenge 21.
        Assert.Null(Lobby.GetActiveMission());
        Assert.Equal(0, Lobby.GetChallengeIndexById(21));
        Lobby.isMultiChallengesOpen = true;
        // Mission 1 begins in this very second, and doesn't count as active yet.
        Assert.Equal(2, Lobby.GetActiveMission()?.id);
        Assert.Equal(3, Lobby.GetCompletedMission()?.id);
        Lobby.missions[4].showChallengesView = true;
        // Missions 3 and 4 are both completed. The flag singles out 4 here, while the next two
        // lookups tell them apart by their challenges: "A", "A" against "A", "C".
        Assert.Equal(4, Lobby.GetNewlyCompletedMission()?.id);
        Assert.Equal(4, Lobby.GetFullyAwardedChallengesCompletedMission()?.id);
        Assert.Equal(3, Lobby.GetUnawardedMission()?.id);
        // Mission 6 starts 20 seconds from now and 5 starts in 50, so the earlier start wins over
        // the order in the list.
        Assert.Equal(6, Lobby.GetNextActiveMission()?.id);
        Assert.Equal((1, -1), (Lobby.GetChallengeIndexById(21), Lobby.GetChallengeIndexById(99)));
    }

    [Fact]
    public void An_explanation_is_given_as_soon_as_it_is_due()
    {
        var tooltip = Bg.C.tooltip;
        tooltip.ShowTooltip(TooltipId.BUYIN_TOOLTIP);
        Assert.False(TooltipId.BUYIN_TOOLTIP.GetWasShown());
        // The same call is made before and after this round is set, and only the second one may
        // mark the tooltip as shown.
        Bg.M.tournament.rounds = [new(1, 1, true, [.. Enumerable.Repeat("0", 11)])];
        tooltip.ShowTooltip(TooltipId.BUYIN_TOOLTIP);
        Assert.True(TooltipId.BUYIN_TOOLTIP.GetWasShown());
    }

    /// <summary>
    /// Challenge ids are ten times the mission's id plus the position, so mission 2 with two
    /// challenges gets 20 and 21.
    /// </summary>
    private static MissionModel Mission(int id, MissionStatus status, long from, long to, params string[] challenges) =>
        new()
        {
            id = id,
            status = status,
            startDate = from,
            endDate = to,
            challenges = [.. challenges.Select((state, i) => new ChallengeModel { id = 10 * id + i, state = state })],
        };
}
