/*
 * Runs a small OpenID Connect server inside this process, so that players can sign in without a
 * real provider. StartAsync builds and starts the host, and only then does Address name a usable
 * port. The browser opens /authorize, where OpenIddict calls CheckClient before AuthorizeAsync
 * asks for a name or, given one, issues a code with a fresh ticket. OpenIddict answers the token
 * endpoint itself, after CheckCode has accepted that ticket once. Keys and used tickets live in
 * memory and end with the provider.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Security.Claims;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore;
using Microsoft.AspNetCore.Authentication;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.IdentityModel.Tokens;
using OpenIddict.Abstractions;
using OpenIddict.Server.AspNetCore;
using static OpenIddict.Abstractions.OpenIddictConstants;
using static OpenIddict.Server.OpenIddictServerEvents;

namespace Kestrune.LocalServer;

/// <summary>Stands in for an outside provider during development: it believes any name, but only on this machine.</summary>
internal sealed class StandInProvider : IAsyncDisposable
{
    /// <summary>
    /// The claim that carries a random id from AuthorizeAsync to CheckCode, inside the code.
    /// </summary>
    private const string Ticket = "ticket";

    private readonly string _clientId;
    private readonly WebApplication _host;
    /// <summary>
    /// Tickets whose codes have been exchanged. Only the keys matter; the value is always true.
    /// </summary>
    private readonly ConcurrentDictionary<string, bool> _used = [];

    private StandInProvider(string clientId, Workload work)
    {
        _clientId = clientId;
        // An empty builder brings no web server, logging or routing, so each is added by hand
        // below.
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder
            .WebHost.UseKestrelCore()
            .ConfigureKestrel(kestrel =>
            {
                HttpLimits.Set(kestrel);
                // Port 0 lets the system pick a free port, which is known only once the host has
                // started.
                kestrel.Listen(IPAddress.Loopback, 0);
            });
        builder.Services.AddLogging().AddRoutingCore();
        builder.Services.AddOpenIddict().AddServer(Configure);
        // The provider keeps no keys on disk, since nothing that it signs outlives it.
        var keys = builder.Services.First(service => service.ImplementationType?.Name == "DataProtectionHostedService");
        // This must happen before Build, which fixes the list of services. The service is found by
        // its name, and First throws if none has it.
        builder.Services.Remove(keys);
        _host = builder.Build();
        _host.Use(work.CountAsync);
        _host.UseRouting();
        // OpenIddict handles its endpoints within this step, so the token endpoint needs no
        // mapping, and authorization requests are checked before they reach AuthorizeAsync.
        _host.UseAuthentication();
        _host.MapGet("/authorize", AuthorizeAsync);
    }

    public Uri Address => new(_host.Urls.First());

    public static async Task<StandInProvider> StartAsync(string clientId, Workload work)
    {
        var provider = new StandInProvider(clientId, work);
        await provider._host.StartAsync();
        return provider;
    }

    public ValueTask DisposeAsync() => _host.DisposeAsync();

    private void Configure(OpenIddictServerBuilder server)
    {
        server.SetAuthorizationEndpointUris("authorize").SetTokenEndpointUris("token");
        server.AllowAuthorizationCodeFlow().RequireProofKeyForCodeExchange().RegisterScopes(Scopes.Profile);
        // RSA keys would take much longer to make.
        server.AddEncryptionKey(new SymmetricSecurityKey(RandomNumberGenerator.GetBytes(32)));
        // Degraded mode works without a database of clients and tokens, but leaves their checks to
        // this class: OpenIddict demands the two handlers below.
        server.AddEphemeralSigningKey(SecurityAlgorithms.EcdsaSha256).EnableDegradedMode();
        // Passthrough hands a checked authorization request on to AuthorizeAsync. Plain HTTP must
        // be allowed because the host listens without a certificate.
        server.UseAspNetCore().EnableAuthorizationEndpointPassthrough().DisableTransportSecurityRequirement();
        server.AddEventHandler<ValidateAuthorizationRequestContext>(handler => handler.UseInlineHandler(CheckClient));
        server.AddEventHandler<ValidateTokenRequestContext>(handler => handler.UseInlineHandler(CheckCode));
    }

    /// <summary>Refuses clients that aren't this game, and those that want the code sent to another machine.</summary>
    private ValueTask CheckClient(ValidateAuthorizationRequestContext context)
    {
        // A missing redirect address can't be parsed, and so is refused like one on another
        // machine.
        if (context.ClientId != _clientId)
            context.Reject(Errors.InvalidClient);
        else if (!Uri.TryCreate(context.RedirectUri, UriKind.Absolute, out var address) || !address.IsLoopback)
            context.Reject(Errors.InvalidRequest);
        return default;
    }

    private ValueTask CheckCode(ValidateTokenRequestContext context)
    {
        // TryAdd is atomic: if the same code arrives twice, even at once, only one exchange
        // succeeds. A code without a ticket is refused too.
        if (context.AuthorizationCodePrincipal?.GetClaim(Ticket) is not { } ticket || !_used.TryAdd(ticket, true))
            context.Reject(Errors.InvalidGrant);
        return default;
    }

    private static async Task AuthorizeAsync(HttpContext context)
    {
        // The first visit has no name and gets the form, which leads back here with one. A name of
        // spaces only counts as none.
        var name = context.Request.Query["who"].ToString().Trim();
        if (name == "")
        {
            await AskAsync(context);
            return;
        }
        var identity = new ClaimsIdentity("stand-in", Claims.Name, Claims.Role);
        // "Anna" and "anna" are the same person, with the subject "anna", but the name stays as
        // typed.
        identity.SetClaim(Claims.Subject, name.ToLowerInvariant()).SetClaim(Claims.Name, name);
        identity.SetClaim(Ticket, Guid.NewGuid().ToString());
        identity.SetScopes(context.GetOpenIddictServerRequest()!.GetScopes());
        // Claims without a destination stay in the code, where CheckCode finds the ticket. Of
        // those set here, the name is sent on to the identity token; OpenIddict adds the subject
        // itself.
        identity.SetDestinations(claim => claim.Type == Claims.Name ? [Destinations.IdentityToken] : []);
        // Signing in with this scheme sets no cookie: OpenIddict creates the code and sends the
        // browser back to the client with it.
        await context.SignInAsync(OpenIddictServerAspNetCoreDefaults.AuthenticationScheme, new(identity));
    }

    private static Task AskAsync(HttpContext context)
    {
        // Submitting a GET form replaces the query, so the client's parameters are repeated as
        // hidden fields. Without them, the second request would fail OpenIddict's checks.
        var request = new StringBuilder();
        foreach (var (key, value) in context.Request.Query)
            request.Append($"<input type=hidden name='{Html(key)}' value='{Html($"{value}")}'>");
        context.Response.ContentType = "text/html; charset=utf-8";
        return context.Response.WriteAsync(
            $"""
            <!doctype html><title>Stand-in</title>
            <body style="font:20px sans-serif;max-width:24em;margin:4em auto">
            <h1>Who are you?</h1>
            <p>This page stands in for a provider of accounts. Any name will do.</p>
            <form>{request}<input name=who autofocus required style="font:inherit"> <button style="font:inherit">Sign in</button></form>
            """
        );
    }

    /// <summary>
    /// Also encodes single quotes, which enclose the attributes in the form.
    /// </summary>
    private static string Html(string text) => WebUtility.HtmlEncode(text);
}
