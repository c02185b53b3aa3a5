/*
 * Walks through the authorization code flow with PKCE at the provider whose address the server
 * names in its answer to beginSignIn. Question builds the authorize address, GetCode takes the
 * code out of the redirect, and Redeem exchanges it at the token endpoint by showing the verifier.
 */
using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Web;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests that the provider of accounts for developers keeps the rules that any provider keeps.</summary>
public sealed class StandInTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    private const string Back = "http://127.0.0.1:50000/";
    /// <summary>
    /// PKCE asks for a verifier of at least 43 characters; this one has 50.
    /// </summary>
    private const string Verifier = "a-verifier-that-is-long-enough-to-be-taken-for-one";

    /// <summary>
    /// Redirects aren't followed, so nothing needs to listen at the address in Back, and the tests
    /// can read the code from the Location header.
    /// </summary>
    private readonly HttpClient _http = new(new HttpClientHandler { AllowAutoRedirect = false });

    [Fact]
    public async Task A_code_counts_once_and_only_for_who_has_asked()
    {
        var authority = await FindAuthority();
        Assert.Equal(
            HttpStatusCode.BadRequest,
            (await Redeem(authority, await GetCode(authority), "another-verifier")).StatusCode
        );
        // Takes a fresh code, so the failed attempt above has no bearing on this part.
        var code = await GetCode(authority);
        var tokens = await Redeem(authority, code, Verifier);
        Assert.Contains("id_token", await tokens.Content.ReadAsStringAsync());
        Assert.Equal(HttpStatusCode.BadRequest, (await Redeem(authority, code, Verifier)).StatusCode);
    }

    [Theory]
    [InlineData("redirect_uri", "http://example.com/")]
    [InlineData("client_id", "another")]
    [InlineData("code_challenge", "")]
    public async Task Nobody_is_sent_elsewhere_or_without_proof(string parameter, string value)
    {
        // An answer without a Location header gives an empty text here, which passes both checks.
        var answer = await _http.GetAsync(Question(await FindAuthority(), (parameter, value)));
        Assert.DoesNotContain("code=", $"{answer.Headers.Location}");
        Assert.DoesNotContain("example.com", $"{answer.Headers.Location}");
    }

    private async Task<string> FindAuthority()
    {
        using var player = new Player(fixture.Server.Port);
        var login = await player.Ask("L1", "stand-in", 2);
        // The address is used as a prefix for "authorize" and "token", so it has to end with a
        // slash.
        return (string)(await Player.AskApi(fixture.Server, login, "beginSignIn"))["auy"]!;
    }

    private async Task<string> GetCode(string authority)
    {
        var answer = await _http.GetAsync(Question(authority));
        return HttpUtility.ParseQueryString(answer.Headers.Location!.Query)["code"]!;
    }

    private static string Question(string authority, params (string Name, string Value)[] changes)
    {
        // The collection that ParseQueryString returns encodes its values when it is turned into
        // text, which a plain NameValueCollection doesn't do.
        var query = HttpUtility.ParseQueryString("");
        query["client_id"] = "kestrune";
        query["redirect_uri"] = Back;
        query["response_type"] = "code";
        query["scope"] = "openid profile";
        query["who"] = "Ann";
        // The challenge is the SHA-256 hash of the verifier in base64url: without padding, and
        // with '-' and '_' for '+' and '/'.
        query["code_challenge"] = Convert
            .ToBase64String(SHA256.HashData(Encoding.ASCII.GetBytes(Verifier)))
            .TrimEnd('=')
            .Replace('+', '-')
            .Replace('/', '_');
        query["code_challenge_method"] = "S256";
        // The changes come last so that they replace the good values set above.
        foreach (var (name, value) in changes)
            query[name] = value;
        return $"{authority}authorize?{query}";
    }

    private Task<HttpResponseMessage> Redeem(string authority, string code, string verifier) =>
        _http.PostAsync(
            $"{authority}token",
            new FormUrlEncodedContent(
                new Dictionary<string, string>
                {
                    ["grant_type"] = "authorization_code",
                    ["client_id"] = "kestrune",
                    ["redirect_uri"] = Back,
                    ["code"] = code,
                    ["code_verifier"] = verifier,
                }
            )
        );
}
