using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Kestrune.LocalServer;

/// <summary>The game server: a socket for the game, and HTTP for content, services and games over web sockets.</summary>
public sealed class GameServer : IAsyncDisposable
{
    internal static readonly TimeSpan StopTime = TimeSpan.FromSeconds(3);
    private static readonly TimeSpan PingInterval = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan PingTimeout = TimeSpan.FromSeconds(15);

    /// <summary>
    /// An origin that no web page has. As the only one allowed, it keeps browsers from connecting to the game; other programs
    /// name no origin.
    /// </summary>
    private const string NoPage = "-";

    private readonly Workload _work = new();
    private readonly Store _store;
    private readonly Desks _desks;
    private readonly SignInDesk _signIn;
    private readonly Mischief? _mischief;
    private readonly WebApplication _host;
    private ListenOptions _socket = null!;
    private ListenOptions _http = null!;

    private GameServer(ServerOptions options)
    {
        // The clients' reports have a limit of their own, so that they can't keep out what the server itself has to say.
        var reports = new ErrorReports(new LogLimit(options.Log, options.Time).Write);
        options = options with { Log = new LogLimit(options.Log, options.Time).Write };
        var sessions = new Sessions();
        _store = Store.Open(options.DataFolder, options.Time, options.Log);
        _desks = new(_store, sessions, options);
        _mischief = options.Debug ? new(sessions, _store, options.Time) : null;

        var commands = new CommandTable(options.Log);
        foreach (var desk in _desks.All.Append(_desks.Login))
            commands.Add(desk);
        var reception = new Reception(commands, _work, _mischief);
        _host = BuildHost(options, new Connections(reception.AnswerAsync, _desks.Login.Leave));

        var api = new ApiTable(sessions, options.Log, options.Time, options.SigningSalt);
        _signIn = new(_desks.Accounts, _desks.Login, _desks.Bonuses, options, _work);
        _signIn.Register(api);
        foreach (var feature in _desks.Features)
            feature.Register(api);
        var pictures = new Pictures();
        QuietServices.Register(api, pictures);
        var messages = OpenStore(api, sessions, options);

        new ContentPages(new(options, () => Port, messages, _desks.Login.Purse), pictures, options).Map(_host);
        _host.MapPost(
            "/api/{**command}",
            context => _mischief?.Answer(context, api.AnswerAsync) ?? api.AnswerAsync(context)
        );
        _host.MapPost("/errors", reports.TakeAsync);
        if (_mischief is null)
            return;
        MischiefRoutes.Map(_host, _mischief);
        Cheats.Register([.. _desks.Cheats, new MessageCheats(messages, options.Time)], commands, api);
        commands.Add("X7", (session, _) => session.Send("X7", 0, $"{_socket.IPEndPoint}"));
    }

    public int Port => _socket.IPEndPoint!.Port;

    public int HttpPort => _http.IPEndPoint!.Port;

    /// <summary>An HTTP address at which clients reach the server.</summary>
    public Uri Address => Addresses[0];

    /// <summary>
    /// The HTTP addresses at which clients reach the server. If other machines may connect, there is one for each network of this
    /// machine, since only its user knows in which of them the others are.
    /// </summary>
    public IReadOnlyList<Uri> Addresses =>
        [.. Reachable(_http.IPEndPoint!).Select(place => new Uri($"http://{place}/"))];

    /// <summary>Whether any request is being answered. Tests that move the clock by hand wait until none is.</summary>
    public bool IsAtWork => _work.IsAny;

    /// <summary>The means to make the server fail on purpose; only with the debug option.</summary>
    public Mischief Mischief =>
        _mischief ?? throw new InvalidOperationException("The server runs without the debug option.");

    /// <exception cref="IOException">A port is taken, or the accounts can't be opened.</exception>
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

    /// <summary>
    /// Stops the clocks of games against the server's own opponents, or lets them run on. Called when the player turns to
    /// another program or comes back.
    /// </summary>
    public void PauseClocks(bool isPaused) => _desks.Matches.PauseClocks(isPaused);

    /// <summary>Tells all players of the maintenance for which the server is about to stop.</summary>
    public void AnnounceStop() => _desks.Login.AnnounceStop();

    public async ValueTask DisposeAsync()
    {
        _mischief?.End();
        using var limit = new CancellationTokenSource(StopTime);
        await _host.StopAsync(limit.Token);
        await _host.DisposeAsync();
        await _signIn.DisposeAsync();
        foreach (var desk in _desks.All)
            desk.Stop();
        _store.Dispose();
    }

    /// <summary>Creates the messages to players, the payments and the web store.</summary>
    private MessagePlan OpenStore(ApiTable api, Sessions sessions, ServerOptions options)
    {
        var (features, time) = (_desks.Features, options.Time);
        var plan = MessagePlan.Load();
        var followUps = FollowUps.Load(plan.Packages);
        plan = plan with
        {
            Others = [.. features.SelectMany(feature => feature.Packages), .. followUps.Packages],
            IsKnown = (work, player, name) => features.Any(desk => desk.Name == name && desk.IsKnownTo(work, player)),
        };
        IMessenger[] messengers = [followUps, new Ratings(), .. features.OfType<IMessenger>()];

        var impressions = new Impressions(_store);
        impressions.Map(_host);
        var messages = new MessageDesk(_store, plan, impressions, time, messengers);
        messages.Register(api);
        var payments = new Payments(_store, plan, time);
        new PurchaseDesk(payments, plan, messages).Register(api);
        var shop = new WebShop(_store, payments, plan, sessions, _desks.Login.IsPlaying, time);
        shop.Register(api);
        shop.Map(_host);
        new CheckoutPage(payments, plan, shop.Announce, options.Debug).Map(_host);
        return plan;
    }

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
        // Players' connections come before the counting of work, since they stay open; their messages are counted one by one.
        host.UseWebSockets(
            new()
            {
                KeepAliveInterval = PingInterval,
                KeepAliveTimeout = PingTimeout,
                AllowedOrigins = { NoPage },
            }
        );
        host.Use(connections.ServeAsync);
        host.Use(_work.CountAsync);
        host.UseRouting();
        return host;
    }

    private static IEnumerable<IPEndPoint> Reachable(IPEndPoint listening) =>
        listening.Address.Equals(IPAddress.Any) || listening.Address.Equals(IPAddress.IPv6Any)
            ? AddressesInNetworks()
                .DefaultIfEmpty(IPAddress.Loopback)
                .Select(address => new IPEndPoint(address, listening.Port))
            : [listening];

    /// <summary>This machine's addresses in its networks, without those that it has only given itself.</summary>
    private static IEnumerable<IPAddress> AddressesInNetworks() =>
        NetworkInterface
            .GetAllNetworkInterfaces()
            .Where(network =>
                network.OperationalStatus == OperationalStatus.Up
                && network.NetworkInterfaceType != NetworkInterfaceType.Loopback
            )
            .SelectMany(network => network.GetIPProperties().UnicastAddresses)
            .Select(own => own.Address)
            .Where(address =>
                address.AddressFamily == AddressFamily.InterNetwork && address.GetAddressBytes() is not [169, 254, ..]
            );

    /// <summary>Does nothing about signals that end the program, since the program itself handles them.</summary>
    private sealed class OwnersLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
