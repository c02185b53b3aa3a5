using System.Text;
using Kestrune.Gallery;
using Kestrune.LocalServer.Play;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

public sealed class PuzzleDeskTests
{
    private static readonly Table Table = Tables.Load().Cheapest;
    private static readonly PuzzlePlan Content = PuzzlePlan.Load();

    private readonly FakeTimeProvider _time = new(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
    private readonly List<string> _heard = [];
    private readonly DeskStand<PuzzleDesk> _stand;

    public PuzzleDeskTests() =>
        _stand = new(
            host => new PuzzleDesk(host),
            _time,
            message => _heard.Add(Encoding.UTF8.GetString(new Wire.Encoder().Encode(message)))
        );

    [Fact]
    public void A_piece_is_paid_once_and_only_by_who_can()
    {
        _stand.LogIn();
        Assert.EndsWith(",{3,2,3,2,4,3}}", _heard[^1]);
        Assert.Equal("BE{0,8,{3,-1,3,2,4,3},{},{}}", Ask("BE", 1));
        foreach (var piece in (int[])[1, -1, 6])
            Assert.Equal("BE{3}", Ask("BE", piece));
        Change((goods, _) => goods.Set(PuzzleDesk.Pieces, 2));
        Assert.Equal("BE{3}", Ask("BE", 0));
        Assert.Equal("BD{0,I,I,2,{3,-1,3,2,4,3},1,{{C,25000,0}},{{C,1500,0}},6}", Ask("BD"));
    }

    /// <summary>Then the pictures begin anew, and each brings a little.</summary>
    [Fact]
    public void Each_picture_pays_once_and_the_last_one_brings_the_great_prize()
    {
        Change(
            (goods, _) =>
            {
                goods.Set(PuzzleDesk.Pieces, 10_000);
                goods.Set(Good.Coins, 0);
            }
        );
        foreach (var picture in Content.Pictures)
            for (var piece = 0; piece < picture.Costs.Length; piece++)
                _stand.Ask("BE", piece);
        Assert.EndsWith(",{{C,25000,0}},{{C,8000,0},{G,10,0}}}", _heard[^1]);
        Assert.Equal(
            Content
                .Pictures.SelectMany(picture => picture.Prize)
                .Concat(Content.Prize)
                .Where(good => good.Code == Good.Coins)
                .Sum(good => good.Quantity),
            Count(Good.Coins)
        );
        Assert.StartsWith("BD{0,R,I,", Ask("BD"));
        Assert.EndsWith(",{3,2,3,2,4,3},7,{},{{C,2500,0}},6}", _heard[^1]);
    }

    /// <summary>White and black count points from opposite ends.</summary>
    [Theory]
    [InlineData(Side.White, 13, 8, "{{12,4}},{{23,1},{12,3},{7,2},{5,4}}")]
    [InlineData(Side.Black, 12, 17, "{{11,4}},{{0,1},{11,3},{16,2},{18,4}}")]
    public void Checkers_give_their_pieces_when_they_leave_and_the_game_pays_them(
        Side side,
        int from,
        int to,
        string marks
    )
    {
        _stand.LogIn();
        _stand.Play(new GameJoined(_stand.Player, 7, Table) { Side = side });
        _heard.Clear();
        Move((from, to));
        Assert.EndsWith($",0,16,1,0,1,0,7,1,{marks}}}", Assert.Single(_heard));
        // One comes back, and leaves again.
        Move((null, from), (from, to));
        Assert.Single(_heard);
        Assert.Equal(10, Count(PuzzleDesk.Pieces));
        for (var i = 0; i < 3; i++)
            _stand.Play(new GameFinished(_stand.Player, 7, Table, true, 0, null!));
        Assert.Equal("BF{7,1}", _heard[^1]);
        Assert.Equal(11, Count(PuzzleDesk.Pieces));
    }

    [Fact]
    public void A_game_in_which_the_plan_ends_pays_what_it_has_brought()
    {
        _stand.LogIn();
        _stand.Play(new GameJoined(_stand.Player, 7, Table) { Side = Side.White });
        Move((13, 8));
        _time.Advance(TimeSpan.FromDays(Content.Days));
        Move((13, 7));
        _stand.Play(new GameFinished(_stand.Player, 7, Table, true, 0, null!));
        Assert.Equal("BF{7,1}", _heard[^1]);
    }

    private void Move(params (int? From, int? To)[] steps) =>
        _stand.Play(
            new TurnPlayed(
                _stand.Player,
                7,
                Table,
                [.. steps.Select(step => new PlayedStep(step.From, step.To, Hit: false))]
            )
        );

    private string Ask(string code, params object?[] values)
    {
        _stand.Ask(code, values);
        return _heard[^1];
    }

    private long Count(string code) => _stand.Desk.Do(_stand.Player, (goods, _) => goods.Count(code));

    private void Change(Action<Belongings, PuzzleProgress> change) =>
        _stand.Desk.Do(
            _stand.Player,
            (goods, progress) =>
            {
                change(goods, progress);
                return true;
            }
        );
}
