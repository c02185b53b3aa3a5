using System.Text;
using Kestrune.Gallery;
using Kestrune.LocalServer.Play;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

public sealed class DiceBoardDeskTests
{
    private static readonly Table Table = Tables.Load().Cheapest;

    private readonly FakeTimeProvider _time = new(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
    private readonly List<string> _heard = [];
    private readonly DeskStand<DiceBoardDesk> _stand;

    public DiceBoardDeskTests() =>
        _stand = new(
            host => new DiceBoardDesk(host),
            _time,
            message => _heard.Add(Encoding.UTF8.GetString(new Wire.Encoder().Encode(message)))
        );

    [Fact]
    public void The_guide_is_due_until_it_was_seen()
    {
        _stand.LogIn();
        Assert.Equal(["Q1", "Q9"], Codes());
        _stand.Ask("Q9");
        _stand.LogIn();
        Assert.Equal(["Q1"], Codes());
    }

    [Fact]
    public void Without_rolls_nothing_moves()
    {
        _stand.LogIn();
        Change((goods, _) => goods.Set(DiceBoardDesk.Roll, 1));
        _stand.Ask("Q5");
        _stand.Ask("Q5");
        Assert.Equal("Q5{3}", _heard[^1]);
        Assert.NotEqual("Q5{3}", _heard[^2]);
    }

    [Fact]
    public void Each_boss_pays_once_and_leads_to_the_next_one_and_the_last_one_to_the_great_prize()
    {
        var plan = DiceBoardPlan.Load();
        Change((goods, _) => goods.Set(Good.Coins, 0));
        foreach (var tier in plan.Tiers)
        {
            Change((_, progress) => progress.Damage = tier.Boss);
            _stand.Ask("Q5");
            Assert.Equal("Q5{3}", _heard[^1]);
            for (var i = 0; i < 10; i++)
                _stand.Ask("Q6", 0);
        }
        // What the message says of plan, tier and its number.
        _stand.Ask("Q4");
        Assert.StartsWith($"Q4{{0,C,I,{plan.Prison.Number},", _heard[^1]);
        for (var i = 0; i < 10; i++)
            _stand.Ask("Q6", 1);
        Assert.Equal(
            plan.Tiers.SelectMany(tier => tier.Prize)
                .Concat(plan.Prize)
                .Where(good => good.Code == Good.Coins)
                .Sum(good => good.Quantity),
            _stand.Desk.Do(_stand.Player, (goods, _) => goods.Count(Good.Coins))
        );
        _stand.Ask("Q4");
        Assert.StartsWith("Q4{0,R,I,", _heard[^1]);
    }

    [Fact]
    public void A_full_bar_becomes_one_chest()
    {
        _stand.Ask("Q7");
        Assert.Equal("Q7{3}", _heard[^1]);
        Change((_, progress) => progress.Points = 130);
        _stand.Ask("Q7");
        Assert.EndsWith(",30}", _heard[^1]);
        _stand.Ask("Q7");
        Assert.Equal("Q7{3}", _heard[^1]);
    }

    [Theory]
    [InlineData(12, "Q8{0,2}")]
    [InlineData(9, "Q8{3}")]
    public void Gems_open_the_prison(int gems, string answer)
    {
        Change((goods, _) => goods.Set(Good.Gems, gems));
        Change((_, progress) => (progress.Tile, progress.NextDie) = (20, 1));
        _stand.Ask("Q5");
        _stand.Ask("Q8");
        Assert.Equal(answer, _heard[^1]);
        Assert.Equal(gems < 10, _stand.Desk.Do(_stand.Player, (_, progress) => progress.PrisonEnd > 0));
    }

    [Fact]
    public void Marked_points_bring_items_once_a_game_and_a_full_bar_brings_rolls()
    {
        Change((_, progress) => progress.Items = 7);
        _stand.Play(new GameJoined(_stand.Player, 1, Table));
        Assert.EndsWith(",0,0,9,7,0,1,0,{5,8,11,14,17,20}}", _heard[^1]);
        Move(8, 5);
        Assert.Equal(["Q2", "QB"], Codes());
        Move(8, 3);
        Assert.Equal([], Codes());
        // He was away for a moment.
        _stand.Play(new GameJoined(_stand.Player, 1, Table));
        _stand.Play(new GameJoined(_stand.Player, 2, Table));
        Assert.EndsWith(",0,0,9,9,0,1,2,{11,14,17,20}}", _heard[0]);
        Assert.EndsWith(",0,0,9,9,0,2,0,{5,8,11,14,17,20}}", _heard[1]);
    }

    private void Move(params int[] targets)
    {
        _heard.Clear();
        _stand.Play(
            new TurnPlayed(_stand.Player, 1, Table, [.. targets.Select(to => new PlayedStep(to + 1, to, false))])
        );
    }

    private void Change<T>(Func<Belongings, DiceBoardProgress, T> change) => _stand.Desk.Do(_stand.Player, change);

    private void Change(Action<Belongings, DiceBoardProgress> change) =>
        Change(
            (goods, progress) =>
            {
                change(goods, progress);
                return true;
            }
        );

    private List<string> Codes()
    {
        List<string> codes = [.. _heard.Select(text => text[..2])];
        _heard.Clear();
        return codes;
    }
}
