using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The special stickers: hits in games bring picks, and each pick opens a door in a wall. Behind one of the doors lies a gold
/// sticker, which goes into the album and leads to the next wall.
/// </summary>
public sealed partial class StickersDesk(FeatureHost host, StickersPlan plan, Random chance)
    : GameGoodsDesk<StickersProgress, TurnPlayed>(
        host,
        "SpecialStickers",
        plan.Days,
        shift: 0,
        plan.Rewards,
        plan.Bar,
        new(Picks, plan.Picks)
    )
{
    public const string Picks = "SP";

    private const int Refused = 3;

    private readonly AlbumDesk _album = host.Album;

    public StickersDesk(FeatureHost host)
        : this(host, StickersPlan.Load(), host.Chance) { }

    public override void Register(CommandTable commands)
    {
        AnswerPlan(commands, "DA", DescribePlan);
        AnswerTables(commands, "DB", (_, feed) => [Ok, plan.Rewards.Describe(feed)]);
        Answer(commands, "DC", DescribeProgress);
        Answer(commands, "DD", Open);
    }

    /// <summary>
    /// Shuts all doors and lets the prizes behind them be shuffled again. The player can then get the picks of the day.
    /// </summary>
    protected override void OnNewDay(StickersProgress progress)
    {
        progress.HasDaily = false;
        Close(progress);
    }

    protected override int Count(Belongings goods, StickersProgress progress, TurnPlayed turn)
    {
        if (IsOver(goods))
            return 0;
        var hits = Math.Min(turn.Steps.Count(step => step.Hit), plan.Hits - progress.Events);
        progress.Events += hits;
        return hits;
    }

    protected override void Tell(GameNews news, int won, StickersProgress progress)
    {
        if (!Do(news.Player, (goods, _) => IsOver(goods)))
            Send(
                news.Player,
                "DM",
                Ok,
                news.Game,
                won > 0 ? plan.Rewards.Event : GameEvents.None,
                won,
                progress.Items,
                plan.Bar,
                plan.Picks,
                progress.Events,
                plan.Hits
            );
    }

    protected override void TellPaid(long player, long game, long picks) => Send(player, "DN", picks);

    /// <summary>Gives the player the first picks or those of the day, unless all stickers are found.</summary>
    private void Welcome(Belongings goods, StickersProgress progress)
    {
        if (IsOver(goods))
            return;
        if (!Welcome(goods, progress, new Good(Picks, plan.Welcome)) && !progress.HasDaily)
            goods.Give(new Good(Picks, plan.Daily));
        progress.HasDaily = true;
    }

    private object[] DescribePlan(Belongings goods, StickersProgress progress)
    {
        Welcome(goods, progress);
        return
        [
            Ok,
            StateOf(goods),
            // The stickers stay found until the next album begins.
            SecondsUntil(IsOver(goods) ? _album.Plan.End : progress.Plan.End),
            goods.Count(Picks),
            0, // not read
            Skin("stickers"),
            SecondsOfDay,
            progress.Plan.Id,
        ];
    }

    /// <summary>
    /// Describes the wall. The player also gets the day's picks here, since a client that shows the wall at midnight sends no
    /// other request.
    /// </summary>
    private object[] DescribeProgress(Belongings goods, StickersProgress progress)
    {
        Welcome(goods, progress);
        Shuffle(progress);
        var wall = plan.WallAt(progress.Tier);
        return
        [
            Ok,
            SecondsOfDay,
            goods.Count(Picks),
            new CompositeParam
            {
                Params = [.. wall.Prizes.Select(prize => goods.List(prize)), Sticker(wall, set: -1, isNew: wall.IsNew)],
            },
            progress.Tier + 1,
            Doors(progress),
            Doubles(progress),
            Good.List(_album.StickersPrize(goods)),
        ];
    }

    private object[] Open(Belongings goods, StickersProgress progress, MMessage request)
    {
        var door = request.GetInt(0);
        Shuffle(progress);
        if (door < 0 || door >= progress.Behind.Count || progress.Opened.Contains(door) || !goods.Take(Picks, 1))
            return [Refused];
        progress.Opened.Add(door);
        var (wall, prize) = (plan.WallAt(progress.Tier), progress.Behind[door]);
        if (prize < wall.Prizes.Length)
        {
            goods.Give(wall.Prizes[prize]);
            return Describe(States.InProgress, States.InProgress, goods.List(wall.Prizes[prize]), []);
        }
        var set = progress.Sticker ?? DrawSticker(goods, wall);
        var isNew = _album.AddSticker(goods, set);
        var paid = isNew ? [] : CountDouble(goods, progress);
        var answer = Describe(StateOf(goods), States.Awarded, Sticker(wall, set, isNew), paid);
        progress.Tier++;
        Close(progress);
        return answer;

        object[] Describe(string planState, string tierState, CompositeParam found, Good[] paid) =>
            [Ok, planState, tierState, goods.Count(Picks), found, Doors(progress), Doubles(progress), Good.List(paid)];
    }

    private string StateOf(Belongings goods) => IsOver(goods) ? States.Awarded : States.InProgress;

    /// <summary>Whether the feature is over for the player.</summary>
    private bool IsOver(Belongings goods) => _album.HasAllStickers(goods);

    private int DrawSticker(Belongings goods, StickersPlan.Wall wall)
    {
        var sets = Enumerable.Range(0, _album.StickerCount).ToArray();
        var missing = sets.Except(_album.StickersOf(goods)).ToArray();
        var possible = wall.IsNew && missing.Length > 0 ? missing : sets;
        return possible[chance.Next(possible.Length)];
    }

    /// <summary>Counts a sticker that the player had already.</summary>
    /// <returns>The prize for a full bar of doubles; empty when the bar isn't full.</returns>
    private Good[] CountDouble(Belongings goods, StickersProgress progress)
    {
        if (++progress.Doubles < plan.Doubles.Cap)
            return [];
        var prize = DoublesPrize(progress);
        goods.Give(prize);
        progress.Doubles = 0;
        progress.BarsFilled++;
        return prize;
    }

    private Good[] DoublesPrize(StickersProgress progress) =>
        plan.Doubles.Prizes[progress.BarsFilled % plan.Doubles.Prizes.Length];

    private void Shuffle(StickersProgress progress)
    {
        if (progress.Behind.Count > 0)
            return;
        var prizes = Enumerable.Range(0, plan.WallAt(progress.Tier).Prizes.Length + 1).ToArray();
        chance.Shuffle(prizes);
        progress.Behind = [.. prizes];
    }

    private static void Close(StickersProgress progress)
    {
        progress.Behind = [];
        progress.Opened = [];
        progress.Sticker = null;
    }

    private static CompositeParam Doors(StickersProgress progress) =>
        QuillmarMessages.Group(
            progress.Opened.Select(door => progress.Behind[door]).ToArray(),
            progress.Opened.ToArray()
        );

    private CompositeParam Doubles(StickersProgress progress) =>
        QuillmarMessages.Group(progress.Doubles, plan.Doubles.Cap, Good.List(DoublesPrize(progress)));

    /// <summary>Describes a gold sticker in the form of a good.</summary>
    /// <param name="set">The sticker's set, counted from 0; -1 as long as it isn't found.</param>
    private static CompositeParam Sticker(StickersPlan.Wall wall, int set, bool isNew)
    {
        const int any = 1;
        const int missing = 2;
        return new() { Params = [QuillmarMessages.Group("SC", 1, wall.IsNew ? missing : any, set + 1, isNew)] };
    }
}
