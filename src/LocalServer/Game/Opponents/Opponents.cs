namespace Kestrune.LocalServer;

/// <summary>
/// The experience and the coins of the server's own opponents. They also play among themselves; these games are only made up. A
/// player who meets one again finds the same person.
/// </summary>
public sealed class Opponents
{
    public const string Kind = "opponents";
    private const string Acquaintances = "met";

    /// <summary>The most games among the opponents that are made up at once, however long ago the last ones were.</summary>
    private const int MostGames = 1000;

    /// <summary>How many of a player's last opponents are remembered, so that others come first.</summary>
    private const int MostMet = 60;

    /// <summary>How many of a player's last opponents should have other pictures than the next one.</summary>
    private const int LastFaces = 4;

    /// <summary>The fewest coins with which an opponent sits down, in stakes of the table.</summary>
    private const int FewestStakes = 20;

    /// <summary>About the most coins to which an opponent's purse is filled up, in stakes of the table.</summary>
    private const int MostStakes = 120;

    /// <summary>
    /// At tables with a lower stake than this, an opponent's coins are reckoned in stakes of this many coins.
    /// </summary>
    private const long SmallestStake = 50;

    private static readonly TimeSpan BetweenGames = TimeSpan.FromMinutes(20);

    private static readonly GameResult PlainGame = new(Side.White, Win.Regular, Ending.PlayedOut, Cube: 1);

    public Dictionary<int, double> Experience { get; init; } = [];

    public Dictionary<int, Fortune> Fortunes { get; init; } = [];

    /// <summary>The time up to which games of the opponents among themselves have been made up.</summary>
    public DateTimeOffset LastGame { get; set; }

    /// <summary>
    /// Adds the experience and the coins that an opponent has got from a game, within the transaction that settles the game.
    /// </summary>
    /// <param name="coins">The coins that the opponent has won; below 0 if lost.</param>
    public static void Learn(
        Transaction work,
        long persona,
        double experience,
        DateTimeOffset now,
        long coins = 0,
        bool hasWon = false
    )
    {
        var all = Read(work, now);
        var id = (int)persona;
        // A stored game may name an opponent who is gone.
        if (Persona.All.FirstOrDefault(one => one.Id == id) is { } known)
            all.Gain(known, experience);
        all.Fortunes[id] = (all.Fortunes.GetValueOrDefault(id) ?? new()).After(coins, hasWon);
        work.Write(Kind, 0, all);
    }

    /// <summary>The experience of all opponents by their ids, after their games among themselves until now.</summary>
    public static IReadOnlyDictionary<int, double> Find(Transaction work, Table table, DateTimeOffset now)
    {
        var all = Read(work, now);
        var games = Math.Clamp((long)((now - all.LastGame) / BetweenGames), 0, MostGames);
        if (games == 0)
            return all.Experience;
        for (var i = 0; i < games; i++)
            all.Play(table);
        all.LastGame = now;
        work.Write(Kind, 0, all);
        return all.Experience;
    }

    /// <summary>
    /// Seats an opponent for a player: of those who suit the table, one whom the player hasn't met yet, or not for the longest
    /// time.
    /// </summary>
    public static Seat Meet(Transaction work, PlayerCard player, Table table, DateTimeOffset now, Random chance)
    {
        var met = work.Read<List<int>>(Acquaintances, player.Id) ?? [];
        var faces = met.TakeLast(LastFaces).Select(id => Persona.All.FirstOrDefault(one => one.Id == id)?.Avatar);
        var all = Read(work, now);
        var persona = Persona
            .All.Where(one => one.IsAt(table) && one.Avatar != player.Avatar)
            .OrderBy(one => Levels.At(all.Experience[one.Id]) < table.StakeLevel)
            .ThenBy(one => met.LastIndexOf(one.Id))
            .ThenBy(one => faces.Contains(one.Avatar))
            .ThenBy(_ => chance.Next())
            .First();
        met.Remove(persona.Id);
        met.Add(persona.Id);
        work.Write(Acquaintances, player.Id, met.TakeLast(MostMet).ToList());
        return SitDown(work, persona, table, now);
    }

    /// <summary>Seats an opponent with the coins they have. One who had too few for the table gets more.</summary>
    public static Seat SitDown(Transaction work, Persona persona, Table table, DateTimeOffset now)
    {
        var all = Read(work, now);
        var fortune = all.Fortunes.GetValueOrDefault(persona.Id) ?? new();
        var bet = Math.Max(table.Bet, SmallestStake);
        if (fortune.Coins < FewestStakes * bet)
        {
            var stakes = Random.Shared.Next(FewestStakes, MostStakes);
            all.Fortunes[persona.Id] = fortune = fortune.Enough(stakes * bet + Random.Shared.Next(100));
            work.Write(Kind, 0, all);
        }
        return new()
        {
            Persona = persona.Name,
            Dice = persona.Dice,
            Card = all.Renew(
                new()
                {
                    Id = persona.Id,
                    Name = persona.Name,
                    Country = persona.Country,
                    Avatar = persona.Avatar,
                    Coins = fortune.Coins,
                    Experience = Start(persona),
                }
            ),
        };
    }

    /// <summary>
    /// Returns an opponent's card with the experience and the wins of all games so far. The coins stay those of the card, since an
    /// opponent who also plays with others could otherwise lose them between two games.
    /// </summary>
    public static PlayerCard Renew(Transaction work, PlayerCard card) => Read(work, work.Time.GetUtcNow()).Renew(card);

    private PlayerCard Renew(PlayerCard card)
    {
        var (id, fortune) = ((int)card.Id, Fortunes.GetValueOrDefault((int)card.Id) ?? new());
        return card with
        {
            Experience = Math.Floor(Experience.GetValueOrDefault(id, card.Experience)),
            Streak = fortune.Streak,
            BiggestWin = fortune.BiggestWin,
        };
    }

    private static Opponents Read(Transaction work, DateTimeOffset now)
    {
        var kept = work.Read<Opponents>(Kind, 0);
        var all = kept ?? new Opponents { LastGame = now };
        foreach (var persona in Persona.All)
            all.Experience[persona.Id] = Math.Min(
                all.Experience.GetValueOrDefault(persona.Id, Start(persona)),
                Most(persona)
            );
        if (kept is null)
            work.Write(Kind, 0, all);
        return all;
    }

    /// <summary>The level at which an opponent begins, within those of the tables where they play.</summary>
    public static int StartLevel(Persona persona)
    {
        var last = Math.Min(persona.ToLevel, persona.FromLevel + 40);
        return persona.FromLevel + persona.Id * 5 % (last - persona.FromLevel + 1);
    }

    /// <summary>The experience with which an opponent begins.</summary>
    private static double Start(Persona persona) => Within(persona, StartLevel(persona));

    /// <summary>An opponent's experience in the midst of a level, different for each of them.</summary>
    private static double Within(Persona persona, int level) =>
        Levels.Start(level) + (Levels.Start(level + 1) - Levels.Start(level)) * (persona.Id * 37 % 100) / 100;

    /// <summary>
    /// The most experience that an opponent reaches, a single level above the start. Beginners would otherwise meet opponents of
    /// ever higher levels, though these never learn to play better.
    /// </summary>
    private static double Most(Persona persona) => Within(persona, StartLevel(persona) + 1);

    private void Gain(Persona persona, double experience) =>
        Experience[persona.Id] = Math.Min(Experience[persona.Id] + experience, Most(persona));

    private void Play(Table table)
    {
        var pair = Random.Shared.GetItems(Persona.All.ToArray(), 2);
        if (pair[0] == pair[1])
            return;
        Gain(pair[0], Earnings.Of(table, PlainGame, won: true).Total);
        Gain(pair[1], Earnings.Of(table, PlainGame, won: false).Total);
    }

    /// <summary>The coins and the success of an opponent.</summary>
    public sealed record Fortune(long Coins = 0, int Streak = 0, long BiggestWin = 0)
    {
        public Fortune After(long coins, bool hasWon) =>
            new(Math.Max(0, Coins + coins), hasWon ? Streak + 1 : 0, Math.Max(BiggestWin, coins));

        public Fortune Enough(long coins) =>
            this with
            {
                Coins = coins,
                BiggestWin = Math.Max(BiggestWin, coins / FewestStakes),
            };
    }
}
