using Microsoft.IdentityModel.JsonWebTokens;
using Microsoft.IdentityModel.Protocols;
using Microsoft.IdentityModel.Protocols.OpenIdConnect;
using Microsoft.IdentityModel.Tokens;

namespace Kestrune.LocalServer;

/// <summary>
/// Checks a provider's token: it must be signed by that provider, meant for this game, still valid, and contain the nonce that
/// was asked for.
/// </summary>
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
            // Traffic that stays on this machine needs no encryption.
            new HttpDocumentRetriever { RequireHttps = !authority.IsLoopback }
        ),
        ValidAudience = clientId,
        ValidAlgorithms = Algorithms,
        ClockSkew = TimeSpan.FromMinutes(1),
    };

    /// <returns>Null for a token that can't be trusted.</returns>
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

/// <summary>A person as an outside provider knows them.</summary>
/// <param name="Subject">The provider's id for this person, which it never gives to anybody else.</param>
/// <param name="Name">The person's name at the provider; it may change, and others may have the same.</param>
internal sealed record Identity(string Issuer, string Subject, string Name);
