using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text.Json.Nodes;

namespace Kestrune.LocalServer;

/// <summary>
/// Lets players sign in with an account from an outside provider, and delete their account here. To sign in, the client asks
/// for the provider's address, opens it in the player's browser, and brings back the provider's token.
/// </summary>
internal sealed class SignInDesk(
    Accounts accounts,
    Login login,
    BonusPlan bonuses,
    ServerOptions options,
    Workload work
) : IAsyncDisposable
{
    private const int NotPossible = 1;
    private const int NotBelieved = 2;

    /// <summary>How long signing in with the browser may take.</summary>
    private static readonly TimeSpan SignInTimeout = TimeSpan.FromMinutes(15);

    /// <summary>
    /// The nonces that the providers' tokens have to contain, by the device that signs in. Each is good for one attempt.
    /// </summary>
    private readonly ConcurrentDictionary<string, (string Nonce, DateTimeOffset Until)> _asked = [];

    private readonly Lazy<StandInProvider> _standIn = new(() =>
        Task.Run(() => StandInProvider.StartAsync(options.ClientId, work)).GetAwaiter().GetResult()
    );

    private TokenCheck? _check;

    public void Register(ApiTable api)
    {
        api.Add(
            "revokeUser",
            (_, session) => new() { ["status"] = session != null && login.Delete(session) ? "s" : "f" }
        );
        if (!options.CanSignIn)
            return;
        api.Add("beginSignIn", (_, session) => session == null ? Refuse(NotPossible) : Begin(session));
        api.Add("endSignIn", (request, session) => session == null ? Refuse(NotPossible) : End(session, request));
    }

    public ValueTask DisposeAsync() => _standIn.IsValueCreated ? _standIn.Value.DisposeAsync() : default;

    private JsonObject Begin(Session session)
    {
        var authority = options.SignIn ?? _standIn.Value.Address;
        _check ??= new TokenCheck(authority, options.ClientId);
        var now = options.Time.GetUtcNow();
        foreach (var (device, asked) in _asked)
            if (asked.Until < now)
                _asked.TryRemove(device, out _);
        var nonce = RandomNumberGenerator.GetHexString(32, lowercase: true);
        _asked[session.Device] = (nonce, now + SignInTimeout);
        return ApiTable.Success(("auy", authority.AbsoluteUri), ("cId", options.ClientId), ("noe", nonce));
    }

    private JsonObject End(Session session, JsonObject request)
    {
        if (
            !_asked.TryRemove(session.Device, out var asked)
            || asked.Until < options.Time.GetUtcNow()
            || _check?.ReadAsync((string?)request["iTn"] ?? "", asked.Nonce).GetAwaiter().GetResult()
                is not { } identity
        )
            return Refuse(NotBelieved);
        var (account, isFirst) = accounts.Connect(session.Device, identity, login.Purse, bonuses.SignIn);
        return ApiTable.Success(
            ("uId", account.Outside!.Id),
            ("nae", account.Outside.Name),
            ("fit", isFirst),
            ("cos", isFirst ? BonusPlan.For(account, bonuses.SignIn) : 0)
        );
    }

    private static JsonObject Refuse(int error) => ApiTable.Refusal(error);
}
