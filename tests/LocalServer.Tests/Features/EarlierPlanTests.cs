using System.Text.Json.Nodes;
using Kestrune.Gallery;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Who was in a plan when prizes began to be measured goes on in it as he was shown it.</summary>
public sealed class EarlierPlanTests
{
    /// <summary>
    /// On the last stretch of the milestones, with two prizes that wait. Its five stages took 100 to 140 steps then; now the first alone
    /// takes 400.
    /// </summary>
    private const string Stored = """
        {"plan":2972,"progress":{"tier":2,"steps":600,"paid":[0,1,2],"isAtEnd":false,"isOver":false,"game":79,"wedge":0,"factor":3,"planState":"I"},"day":20807,"owed":[]}
        """;

    private readonly FakeTimeProvider _time = new(new(2026, 12, 20, 12, 0, 0, TimeSpan.Zero));
    private readonly List<MMessage> _heard = [];

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_was_reached_is_paid_as_promised_at_once_or_when_the_plan_has_ended(bool isCollected)
    {
        var stand = new DeskStand<MilestoneDesk>(host => new MilestoneDesk(host), _time, _heard.Add);
        stand.LogIn();
        stand.Rewrite<JsonObject>(
            "Milestone",
            kept =>
            {
                kept.Clear();
                foreach (var (name, value) in JsonNode.Parse(Stored)!.AsObject())
                    kept[name] = value?.DeepClone();
            }
        );
        var (coins, gems) = (stand.Coins, stand.Account.Gems);
        if (isCollected)
        {
            stand.Ask("CD", 4);
            stand.Ask("CD", 5);
            stand.Ask("CE");
            stand.Ask("CF");
            Assert.Equal(["CD", "CD", "CE", "CF"], _heard[^4..].Select(message => message.Code));
        }
        else
        {
            _time.Advance(TimeSpan.FromDays(MilestonePlan.Load().Days));
            stand.LogIn();
        }
        Assert.Equal((coins + 350 + 500 + 1250 + 3000, gems + 5 + 10 + 25), (stand.Coins, stand.Account.Gems));

        _time.Advance(TimeSpan.FromDays(MilestonePlan.Load().Days));
        stand.Ask("CC");
        Assert.Equal(MilestonePlan.Load().Tiers[0].Stages[0].Steps, _heard[^1].GetInt(7));
    }
}
