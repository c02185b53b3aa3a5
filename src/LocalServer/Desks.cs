using Kestrune.LocalServer.Features;
using Kestrune.LocalServer.Tournaments;

namespace Kestrune.LocalServer;

/// <summary>Creates the desks that answer players' messages, each with the others that it needs.</summary>
internal sealed class Desks
{
    public Desks(Store store, Sessions sessions, ServerOptions options)
    {
        var (time, tables, tournaments) = (options.Time, Tables.Load(), Tournament.All);
        if (options.IsForOnePlayer)
            tables = tables.ForOnePlayer();
        Accounts = new(store, time, options.Experience, options.Purse);

        var host = new FeatureHost(store, sessions, time)
        {
            Luck = options.Luck,
            Day = options.Day,
            Log = options.Log,
        };
        Boosters = host.Boosters;
        Features = FeatureDesks.Open(host);

        var friends = new Friends(store, Bonuses, time);
        var friendDesk = new FriendDesk(store, friends, sessions, time);
        var gifts = new Gifts(store, Bonuses);
        var giftDesk = new GiftDesk(gifts, sessions);
        var bonusDesk = new BonusDesk(store, sessions, Bonuses, gifts, time);

        var tutorial = new TutorialDesk(store, tables, sessions, options.Newcomers);
        Matches = new(store, Accounts, tables, [Boosters, .. Features, tutorial, friendDesk, bonusDesk], options);
        var matchmaker = new Matchmaker(Matches, Accounts, tables, sessions, tutorial);
        var tournamentDesk = new TournamentDesk(store, Matches, matchmaker, tournaments);
        Matches.FindTournament = tournamentDesk.RunningTournament;
        Matches.Resume(id => tutorial.FindHost(id) ?? tournamentDesk.FindHost(id));
        tournamentDesk.Resume();
        var invitations = new InvitationDesk(friends, Accounts, tables, sessions, Matches, matchmaker);

        All =
        [
            Boosters,
            .. Features,
            tutorial,
            new QuietAnswers(time),
            bonusDesk,
            giftDesk,
            friendDesk,
            invitations,
            new LeaderboardDesk(store, tables, friends, time),
            new Profile(Accounts, store),
            new Skins(store),
            new TrophyDesk(store, tables, tournaments),
            new LobbyDesk(time, tables, tournaments, sessions, Accounts, friendDesk),
            new Vouchers(store),
            // Comes before the games: a match's next game could otherwise begin with a connection that has just been lost, and the
            // opponent wouldn't be told.
            tournamentDesk,
            new GameDesk(Matches, matchmaker, options.Debug),
        ];
        Login = new(store, Accounts, tables, sessions, time, All, options.Log);
        Cheats =
        [
            .. All,
            new AccountCheats(Accounts, store),
            new FriendCheats(Accounts, friends, gifts, invitations, friendDesk, giftDesk),
        ];
    }

    /// <summary>The desks that <see cref="Login"/> tells of players who come or leave, in this order.</summary>
    public IReadOnlyList<Capability> All { get; }

    /// <summary>The desk that logs players in and tells the other desks of them.</summary>
    public Login Login { get; }

    public Accounts Accounts { get; }

    public BonusPlan Bonuses { get; } = BonusPlan.Load();

    public Boosters Boosters { get; }

    public FeatureDesk[] Features { get; }

    public Matches Matches { get; }

    /// <summary>The objects whose methods can be marked as cheats, for developers.</summary>
    public object[] Cheats { get; }
}
