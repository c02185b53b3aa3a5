using Microsoft.IdentityModel.JsonWebTokens;
using Microsoft.IdentityModel.Protocols;
using Microsoft.IdentityModel.Protocols.OpenIdConnect;
using Microsoft.IdentityModel.Tokens;

namespace Kestrune.LocalServer;

/// <summary>Believes a provider's word only when it is his own, meant for this game, still good, and the answer to what was asked.</summary>
internal sealed class TokenCheck(Uri authority, string clientId)
{
    private static readonly string[] Algorithms =
    [
        SecurityAlgorithms.RsaSha256,
        SecurityAlgorithms.RsaSha384,
        SecurityAlgorithms.RsaSha512,
        SecurityAlgorithms.RsaSsaPssSha256,
        SecurityAlgorithms.EcdsaSha256,
        SecurityAlgorithms.EcdsaSha384,
    ];

    private readonly JsonWebTokenHandler _tokens = new() { MapInboundClaims = false };

    private readonly TokenValidationParameters _rules = new()
    {
        ConfigurationManager = new ConfigurationManager<OpenIdConnectConfiguration>(
            $"{authority.AbsoluteUri.TrimEnd('/')}/.well-known/openid-configuration",
            new OpenIdConnectConfigurationRetriever(),
            // What stays on this machine needs no secret way.
            new HttpDocumentRetriever { RequireHttps = !authority.IsLoopback }
        ),
        ValidAudience = clientId,
        ValidAlgorithms = Algorithms,
        ClockSkew = TimeSpan.FromMinutes(1),
    };

    /// <returns>Null for a token that isn't to be believed.</returns>
    public async Task<Identity?> ReadAsync(string token, string nonce)
    {
        var result = await _tokens.ValidateTokenAsync(token, _rules);
        return
            result is { IsValid: true, SecurityToken: JsonWebToken { Subject: not (null or "") } checkedToken }
            && Text(checkedToken, "nonce") == nonce
            ? new Identity(checkedToken.Issuer, checkedToken.Subject, Text(checkedToken, "name"))
            : null;
    }

    private static string Text(JsonWebToken token, string claim) =>
        token.TryGetPayloadValue<string>(claim, out var text) ? text : "";
}

/// <summary>Somebody as a provider knows him.</summary>
/// <param name="Subject">Says who he is; the provider never gives it to anybody else.</param>
/// <param name="Name">What he is called there; it may change, and others may have it too.</param>
internal sealed record Identity(string Issuer, string Subject, string Name);
