using System.Net;
using Duende.IdentityModel.Client;
using Duende.IdentityModel.OidcClient;
using Duende.IdentityModel.OidcClient.Browser;

namespace Kestrune.Client.Accounts;

/// <summary>
/// Asks a provider of accounts who the player is. The player signs in there with their own browser, which then comes back to a
/// port of this machine; the game never sees the password.
/// </summary>
/// <param name="goodbye">The text on the page that the browser shows at the end.</param>
internal sealed class ProviderSignIn(string goodbye) : IBrowser, IDisposable
{
    private const int FirstPort = 49152;
    private const int PortCount = 16384;
    private const int Tries = 20;
    private const string Refused = "access_denied";

    private HttpListener _listener = new();

    /// <returns>
    /// The provider's signed statement of who the player is, for the game's server; null when the player has refused on the
    /// provider's page.
    /// </returns>
    /// <exception cref="InvalidOperationException">Signing in has failed or was cancelled.</exception>
    public static async Task<string?> AskAsync(
        string authority,
        string clientId,
        string nonce,
        string goodbye,
        CancellationToken end
    )
    {
        using var browser = new ProviderSignIn(goodbye);
        var client = new OidcClient(
            new OidcClientOptions
            {
                Authority = authority,
                ClientId = clientId,
                Scope = "openid profile",
                RedirectUri = browser.Listen(),
                Browser = browser,
                LoadProfile = false,
                // The player can give up earlier.
                BackchannelTimeout = TimeSpan.FromMinutes(5),
            }
        );
        var request = new LoginRequest { FrontChannelExtraParameters = new Parameters { { "nonce", nonce } } };
        var result = await client.LoginAsync(request, end);
        return result.Error == Refused ? null
            : result.IsError ? throw new InvalidOperationException($"{result.Error} {result.ErrorDescription}")
            : result.IdentityToken;
    }

    public async Task<BrowserResult> InvokeAsync(BrowserOptions options, CancellationToken cancellationToken = default)
    {
        var state = Parameter(new Uri(options.StartUrl), "state");
        if (!Stage.Browser.Open(options.StartUrl))
            return new() { ResultType = BrowserResultType.UnknownError, Error = "There is no browser." };
        await using var stop = cancellationToken.Register(_listener.Stop);
        try
        {
            while (true)
            {
                var visit = await _listener.GetContextAsync();
                // Any program on this machine can send a request here. Only the provider's answer repeats the state that was
                // sent with the question.
                var isAnswer =
                    visit.Request.Url is { AbsolutePath: "/" } address && Parameter(address, "state") == state;
                await Answer(visit.Response, isAnswer);
                if (isAnswer)
                    return new() { ResultType = BrowserResultType.Success, Response = visit.Request.Url!.Query };
            }
        }
        catch (Exception error) when (error is HttpListenerException or ObjectDisposedException)
        {
            return new() { ResultType = BrowserResultType.UserCancel, Error = "Nobody came back." };
        }
    }

    public void Dispose() => _listener.Close();

    private static string? Parameter(Uri address, string name) =>
        System.Web.HttpUtility.ParseQueryString(address.Query)[name];

    /// <returns>The address at which the browser finds this program.</returns>
    private string Listen()
    {
        for (var tries = Tries; ; tries--)
        {
            var address = $"http://127.0.0.1:{FirstPort + Random.Shared.Next(PortCount)}/";
            _listener.Prefixes.Add(address);
            try
            {
                _listener.Start();
                return address;
            }
            catch (HttpListenerException) when (tries > 0)
            {
                // Another program uses the port, and a listener that has failed can't be started again.
                _listener = new();
            }
        }
    }

    private async Task Answer(HttpListenerResponse response, bool isAnswer)
    {
        response.StatusCode = (int)(isAnswer ? HttpStatusCode.OK : HttpStatusCode.BadRequest);
        response.ContentType = "text/html; charset=utf-8";
        var text = isAnswer ? WebUtility.HtmlEncode(goodbye) : "";
        var page = $"""
            <!doctype html><meta charset="utf-8"><title>Kestrune Backgammon</title>
            <body style="margin:0;min-height:100vh;display:grid;place-items:center;background:#133a47;color:#fff4df;font:24px system-ui,sans-serif"><p dir="auto">{text}</p>
            """;
        try
        {
            await using var output = response.OutputStream;
            await output.WriteAsync(System.Text.Encoding.UTF8.GetBytes(page));
        }
        catch (Exception error) when (error is HttpListenerException or IOException or ObjectDisposedException)
        {
            // The browser has closed this connection; the player may still come with another one.
        }
    }
}
