using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The special stickers: hits in games bring picks, and each pick opens a door in a wall. Behind one of the doors lies a gold
/// sticker, which goes into the album and leads to the next wall.
/// </summary>
public sealed partial class StickersDesk(FeatureHost host, StickersPlan plan, Random chance)
    : PlanDesk<StickersProgress>(host, "SpecialStickers", plan.Days)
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
    /// Shuts all doors and lets the prizes behind them be shuffled again. The player can then get the picks of the day, unless
    /// they have had this day already in another plan.
    /// </summary>
    protected override void OnNewDay(StickersProgress progress, bool hasHadIt)
    {
        progress.HasDaily = hasHadIt;
        Close(progress);
    }

    /// <summary>True, since what a game has brought is paid however it ends.</summary>
    protected override bool HearsOfHollowGames => true;

    protected override void OnGame(GameNews news)
    {
        if (news is GameJoined)
        {
            Pay(news.Player, news.Game);
            if (Do(news.Player, (goods, _) => !IsOver(goods)))
                Tell(news, 0, Do(news.Player, (_, progress) => progress));
        }
        else if (news is TurnPlayed turn && turn.Steps.Count(step => step.Hit) is > 0 and var hits)
            Reward(turn, hits);
    }

    /// <summary>Pays the picks that the game has brought. The player hears of them before the result, which shows them.</summary>
    protected override IEnumerable<ResultPart> OnResult(GameFinished game)
    {
        Pay(game.Player, nextGame: 0);
        return [];
    }

    /// <summary>Gives the player the first picks or those of the day, unless all stickers are found.</summary>
    private void Welcome(Belongings goods, StickersProgress progress)
    {
        if (IsOver(goods))
            return;
        if (!progress.IsWelcomed)
            goods.Welcome(new Good(Picks, plan.Welcome));
        else if (!progress.HasDaily)
            goods.Give(new Good(Picks, plan.Daily));
        progress.IsWelcomed = progress.HasDaily = true;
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

    private void Reward(TurnPlayed turn, int hits)
    {
        var worth = plan.Rewards.At(turn.Table, FeedIn(turn)) * BoostIn(turn);
        var (won, progress) = Do(
            turn.Player,
            (goods, progress) =>
            {
                var counted = Math.Min(hits, plan.Hits - progress.Hits);
                if (progress.Game != turn.Game || counted <= 0 || IsOver(goods))
                    return (0, progress);
                var won = counted * worth;
                progress.GamePicks += progress.Fill(won, plan.Bar) * plan.Picks;
                progress.Hits += counted;
                return (won, progress);
            }
        );
        if (won > 0)
            Tell(turn, won, progress);
    }

    /// <summary>Pays the picks from the last game, and begins to count those of the next one.</summary>
    /// <param name="nextGame">The id of the game that begins; 0 when one has ended.</param>
    private void Pay(long player, long nextGame)
    {
        var picks = Do(
            player,
            (goods, progress) =>
            {
                // The picks of a game are paid when it is over, and not when the player comes back to it.
                if (progress.Game == nextGame)
                    return 0;
                var brought = progress.GamePicks;
                goods.Give(new Good(Picks, brought));
                (progress.Game, progress.Hits, progress.GamePicks) = (nextGame, 0, 0);
                return brought;
            }
        );
        if (picks > 0)
            Send(player, "DN", picks);
    }

    private void Tell(GameNews news, int won, StickersProgress progress) =>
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
            progress.Hits,
            plan.Hits
        );
}
