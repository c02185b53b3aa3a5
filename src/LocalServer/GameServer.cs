using System.Net;
using Kestrune.LocalServer.Features;
using Kestrune.LocalServer.Tournaments;
using Kestrune.Wire;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Kestrune.LocalServer;

/// <summary>The other end of every wire: the game socket, and beside it the content, the services and the game again over HTTP.</summary>
public sealed class GameServer : IAsyncDisposable
{
    internal static readonly TimeSpan StopTime = TimeSpan.FromSeconds(3);
    private static readonly TimeSpan PingInterval = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan PingTimeout = TimeSpan.FromSeconds(15);

    /// <summary>A login is more work than anything else. Who has to wait for it takes no thread from those who play.</summary>
    private const int MostLogins = 16;

    private readonly SemaphoreSlim _door = new(MostLogins);
    private readonly Store _store;
    private readonly WebApplication _host;
    private readonly SignInDesk _signIn;
    private readonly Mischief? _mischief;
    private readonly Capability[] _capabilities;
    private readonly Matches _matches;
    private int _atWork;
    private ListenOptions _socket = null!;
    private ListenOptions _http = null!;

    private GameServer(ServerOptions options)
    {
        _store = Store.Open(options.DataFolder, options.Time, options.Log);
        var tables = Tables.Load();
        var sessions = new Sessions();
        var accounts = new Accounts(_store, options.Time, options.Experience, options.Purse);

        var bonuses = BonusPlan.Load();
        var gifts = new Gifts(_store, bonuses, options.Time);
        var friends = new Friends(_store, bonuses, options.Time);

        var host = new FeatureHost(_store, sessions, options.Time)
        {
            Luck = options.Luck,
            Day = options.Day,
            Log = options.Log,
        };
        var features = FeatureDesks.Open(host);
        var tutorial = new TutorialDesk(_store, tables, sessions, options.Newcomers);
        var friendDesk = new FriendDesk(friends, sessions, options.Time);
        var matches = new Matches(
            _store,
            accounts,
            tables,
            [host.Boosters, .. features, tutorial, friendDesk],
            options
        );
        _matches = matches;
        var matchmaker = new Matchmaker(matches, accounts, tables, sessions, tutorial);
        var tournaments = Tournament.All;
        var tournamentDesk = new TournamentDesk(_store, matches, matchmaker, tournaments);
        matches.FindTournament = tournamentDesk.RunningTournament;
        matches.Resume(id => tutorial.FindHost(id) ?? tournamentDesk.FindHost(id));
        tournamentDesk.Resume();

        var giftDesk = new GiftDesk(gifts, sessions);
        var invitations = new InvitationDesk(friends, accounts, tables, sessions, matches, matchmaker);
        _capabilities =
        [
            host.Boosters,
            .. features,
            tutorial,
            new QuietAnswers(),
            new BonusDesk(_store, sessions, bonuses, gifts, options.Time),
            giftDesk,
            friendDesk,
            invitations,
            new LeaderboardDesk(_store, tables, friends, options.Time),
            new Profile(accounts, _store),
            new Skins(_store),
            new TrophyDesk(_store, tables, tournaments),
            new LobbyDesk(tables, tournaments, sessions),
            new GameDesk(matches, matchmaker, options.Debug),
            tournamentDesk,
        ];
        var login = new Login(_store, accounts, tables, sessions, options.Time, _capabilities, options.Log);
        var commands = new CommandTable(options.Log);
        foreach (var capability in _capabilities.Append(login))
            commands.Add(capability);

        _mischief = options.Debug ? new Mischief(sessions, _store, options.Time) : null;
        _host = BuildHost(options, new Connections(Answer, login.Leave));
        var plan = MessagePlan.Load();
        var followUps = FollowUps.Load(plan.Packages);
        plan = plan with { Others = [.. features.SelectMany(feature => feature.Packages), .. followUps.Packages] };
        new ContentPages(new(options, () => Port, plan), options.DataFolder).Map(_host);
        var api = new ApiTable(sessions, options.Log, options.Time, options.SigningSalt);
        _signIn = new SignInDesk(accounts, login, bonuses, options, CountWork);
        _signIn.Register(api);
        foreach (var feature in features)
            feature.Register(api);
        OpenStore(
            api,
            options,
            plan,
            sessions,
            [followUps, new Ratings(), .. features.OfType<IMessenger>()],
            host.Boosters
        );
        QuietServices.Register(api);
        _host.MapPost(
            "/api/{**command}",
            context => _mischief?.Answer(context, api.AnswerAsync) ?? api.AnswerAsync(context)
        );
        _host.MapPost("/errors", new ErrorReports(options.Log).TakeAsync);
        if (_mischief is not null)
        {
            MischiefRoutes.Map(_host, _mischief);
            Cheats.Register(
                [
                    .. _capabilities,
                    new AccountCheats(accounts, _store),
                    new MessageCheats(plan, options.Time),
                    new FriendCheats(accounts, friends, gifts, invitations, friendDesk, giftDesk),
                ],
                commands,
                api
            );
            commands.Add("X7", (session, _) => session.Send("X7", 0, $"{_socket.IPEndPoint}"));
        }

        async ValueTask Answer(Session session, MMessage message)
        {
            var isLogin = message.Code == Login.Code;
            if (isLogin)
                await _door.WaitAsync();
            try
            {
                if (_mischief is not null)
                    await _mischief.Answer(session, message, Execute);
                else
                    Execute(session, message);
            }
            finally
            {
                if (isLogin)
                    _door.Release();
            }
        }

        void Execute(Session session, MMessage message)
        {
            Interlocked.Increment(ref _atWork);
            commands.Execute(session, message);
            Interlocked.Decrement(ref _atWork);
        }
    }

    public int Port => _socket.IPEndPoint!.Port;

    public int HttpPort => _http.IPEndPoint!.Port;

    /// <summary>The address that a client on this machine is given to find everything else.</summary>
    public Uri Address => new($"http://{Reachable(_http.IPEndPoint!)}/");

    /// <summary>Whether anybody is being answered; whoever moves the clock by hand lets it stand still meanwhile.</summary>
    public bool IsAtWork => Volatile.Read(ref _atWork) > 0;

    /// <summary>Makes the server fail on purpose; only with the debug option.</summary>
    public Mischief Mischief =>
        _mischief ?? throw new InvalidOperationException("The server runs without the debug option.");

    /// <exception cref="IOException">A port or the data folder is taken.</exception>
    public static async Task<GameServer> StartAsync(ServerOptions options)
    {
        var server = new GameServer(options);
        try
        {
            await server._host.StartAsync();
            return server;
        }
        catch
        {
            await server.DisposeAsync();
            throw;
        }
    }

    /// <summary>Whether the program that this server belongs to is out of sight. Nobody's time runs out there.</summary>
    public void Rest(bool value) => _matches.Rest(value);

    public async ValueTask DisposeAsync()
    {
        using var limit = new CancellationTokenSource(StopTime);
        await _host.StopAsync(limit.Token);
        await _host.DisposeAsync();
        await _signIn.DisposeAsync();
        foreach (var capability in _capabilities)
            capability.Stop();
        _store.Dispose();
    }

    /// <summary>What players are offered, and the ways to pay for it.</summary>
    private void OpenStore(
        ApiTable api,
        ServerOptions options,
        MessagePlan plan,
        Sessions sessions,
        IReadOnlyCollection<IMessenger> messengers,
        Boosters boosters
    )
    {
        var impressions = new Impressions(_store);
        impressions.Map(_host);
        var messages = new MessageDesk(_store, plan, impressions, options.Time, messengers, boosters);
        messages.Register(api);
        var payments = new Payments(_store, plan, options.Time);
        new PurchaseDesk(payments, plan, messages).Register(api);
        new CheckoutPage(payments, plan, options.Debug).Map(_host);
        var shop = new WebShop(_store, payments, plan, sessions, IsPlaying, options.Time);
        shop.Register(api);
        shop.Map(_host);
    }

    private bool IsPlaying(long player) => _capabilities.Any(capability => capability.RunningGame(player) != 0);

    private WebApplication BuildHost(ServerOptions options, Connections connections)
    {
        // The empty builder reads no environment and logs nothing.
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.Services.AddRoutingCore();
        builder.Services.AddSingleton<IHostLifetime, OwnersLifetime>();
        builder.WebHost.UseKestrelCore();
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            HttpLimits.Set(kestrel);
            kestrel.Listen(options.Address, options.HttpPort, http => _http = http);
            kestrel.Listen(
                options.Address,
                options.Port,
                socket =>
                {
                    _socket = socket;
                    socket.Run(connections.ServeAsync);
                }
            );
        });
        var host = builder.Build();
        // Players come first: they stay, and only their messages are work.
        host.UseWebSockets(new() { KeepAliveInterval = PingInterval, KeepAliveTimeout = PingTimeout });
        host.Use(connections.ServeAsync);
        host.Use(CountWork);
        host.UseRouting();
        return host;
    }

    private async Task CountWork(HttpContext context, RequestDelegate next)
    {
        Interlocked.Increment(ref _atWork);
        try
        {
            await next(context);
        }
        finally
        {
            Interlocked.Decrement(ref _atWork);
        }
    }

    private static IPEndPoint Reachable(IPEndPoint listening) =>
        listening.Address.Equals(IPAddress.Any) ? new(IPAddress.Loopback, listening.Port)
        : listening.Address.Equals(IPAddress.IPv6Any) ? new(IPAddress.IPv6Loopback, listening.Port)
        : listening;

    /// <summary>Leaves the signals that end a program to the program, which may be more than this server.</summary>
    private sealed class OwnersLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
