/*
 * Plays an OpenID Connect provider on a loopback port and starts a game server that is told its
 * address. The provider serves only its discovery document and its public key; Token makes the
 * tokens in the test process with the matching private key, so that a test can alter single
 * claims. SignIn runs the exchange in two steps: it fetches a nonce from the server, lets the
 * caller make a token for it, and hands that token in.
 */
using System.Net;
using System.Security.Cryptography;
using System.Text.Json.Nodes;
using Kestrune.Wire;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.IdentityModel.JsonWebTokens;
using Microsoft.IdentityModel.Tokens;

namespace Kestrune.LocalServer.Tests;

/// <summary>A provider of accounts with which players sign in, and a server that trusts it.</summary>
public sealed class SignInFixture : IAsyncLifetime
{
    private const string Game = "game";

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly RsaSecurityKey _key = NewKey();
    private WebApplication _provider = null!;

    public GameServer Server { get; private set; } = null!;

    /// <summary>
    /// The port is picked by the system when the provider starts, so this holds the real address
    /// only after that.
    /// </summary>
    private string Issuer => _provider.Urls.First();

    public async ValueTask InitializeAsync()
    {
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Listen(IPAddress.Loopback, 0));
        builder.Services.AddRoutingCore();
        _provider = builder.Build();
        _provider.UseRouting();
        // The handler reads Issuer when a request comes in. Read here, before the start, it would
        // not yet have the port.
        _provider.MapGet(
            "/.well-known/openid-configuration",
            context => context.Response.WriteAsync($$"""{"issuer":"{{Issuer}}","jwks_uri":"{{Issuer}}/keys"}""")
        );
        var key = JsonWebKeyConverter.ConvertFromRSASecurityKey(_key);
        _provider.MapGet(
            "/keys",
            context =>
                context.Response.WriteAsync(
                    $$"""{"keys":[{"kty":"RSA","kid":"{{key.Kid}}","n":"{{key.N}}","e":"{{key.E}}"}]}"""
                )
        );
        await _provider.StartAsync();
        Server = await GameServer.StartAsync(
            new()
            {
                DataFolder = _folder,
                SignIn = new(Issuer),
                ClientId = Game,
            }
        );
    }

    public async ValueTask DisposeAsync()
    {
        await Server.DisposeAsync();
        await _provider.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// Keys from here share one id. A token signed with a second key therefore names the published
    /// key, and only its signature gives it away.
    /// </summary>
    public static RsaSecurityKey NewKey() => new(RSA.Create(2048)) { KeyId = "one" };

    /// <summary>
    /// The defaults give a valid token. The handler adds no times of its own, so that with minutes
    /// = -5 the token has just an expiry five minutes in the past.
    /// </summary>
    public string Token(
        string who,
        string nonce,
        string audience = Game,
        string? issuer = null,
        int minutes = 5,
        RsaSecurityKey? key = null
    ) =>
        new JsonWebTokenHandler { SetDefaultTimesOnTokenCreation = false }.CreateToken(
            new SecurityTokenDescriptor
            {
                Issuer = issuer ?? Issuer,
                Audience = audience,
                Expires = DateTime.UtcNow.AddMinutes(minutes),
                Claims = new Dictionary<string, object>
                {
                    ["sub"] = who,
                    ["name"] = who.ToUpperInvariant(),
                    ["nonce"] = nonce,
                },
                SigningCredentials = new(key ?? _key, SecurityAlgorithms.RsaSha256),
            }
        );

    /// <summary>Signs a player in with an account of the provider, and returns the server's answer.</summary>
    /// <param name="login">The answer to the player's login.</param>
    /// <param name="tokenFor">Creates the provider's token for the nonce that the server has sent.</param>
    public async Task<JsonObject> SignIn(MMessage login, Func<string, string> tokenFor)
    {
        var question = await Ask(login, "beginSignIn");
        return await Ask(login, "endSignIn", new() { ["iTn"] = tokenFor((string)question["noe"]!) });
    }

    public Task<JsonObject> Ask(MMessage login, string command, JsonObject? request = null) =>
        Player.AskApi(Server, login, command, request);
}
