/*
 * Checks who the server takes a device for before and after a sign-in. A test logs in as a guest,
 * signs in through the fixture, and logs in again to compare the account's id and name. The tests
 * share one server and its accounts, so each uses device names of its own.
 */
using Kestrune.Wire;
using Microsoft.IdentityModel.JsonWebTokens;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests signing in with an account that the player has elsewhere.</summary>
public sealed class SignInTests(SignInFixture fixture) : IClassFixture<SignInFixture>
{
    /// <summary>
    /// Each text is also the device name in the test and selects an arm of Lie. A text without an
    /// arm of its own gets the malformed token, as "nonsense" does.
    /// </summary>
    public static TheoryData<string> Lies =>
        [
            "with another's signature",
            "for another program",
            "of another provider",
            "too old",
            "for another question",
            "about nobody",
            "unsigned",
            "nonsense",
        ];

    [Fact]
    public async Task An_account_is_found_on_another_device_and_each_keeps_its_guest()
    {
        using var home = new Player(fixture.Server.Port);
        var guest = await AsGuest(home, "home");
        var ann = guest.GetLong(0);
        // The account is new to the server, so it is tied to this guest, whose id stays the same.
        // At the office below, "fit" is false, because the account already belongs to the player
        // from home.
        Assert.True((bool)(await fixture.SignIn(guest, nonce => fixture.Token("ann", nonce)))["fit"]!);
        var login = await AsMember(home, "home");
        Assert.Equal((ann, "ANN"), (login.GetLong(0), login.GetString(37, 1)));

        using var office = new Player(fixture.Server.Port);
        var other = await AsGuest(office, "office");
        Assert.NotEqual(ann, other.GetLong(0));
        Assert.False((bool)(await fixture.SignIn(other, nonce => fixture.Token("ann", nonce)))["fit"]!);
        Assert.Equal(ann, (await AsMember(office, "office")).GetLong(0));
        // The connection at home is still open and is told with L7 that the account is in use
        // elsewhere.
        Assert.Equal(0, (await home.Receive("L7")).GetInt(0));

        // Signing out gives the guest back, even to a client that still calls itself signed in.
        Assert.Equal(other.GetLong(0), (await AsGuest(office, "office")).GetLong(0));
        Assert.Equal(other.GetLong(0), (await AsMember(office, "office")).GetLong(0));
        // Signing out at the office concerns that device alone: the one at home still leads to the
        // account.
        using var again = new Player(fixture.Server.Port);
        Assert.Equal(ann, (await AsMember(again, "home")).GetLong(0));
    }

    [Theory]
    [MemberData(nameof(Lies))]
    public async Task Nobody_gets_in_with_a_token(string lie)
    {
        using var player = new Player(fixture.Server.Port);
        var login = await AsGuest(player, lie);
        Assert.Equal("F", (string?)(await fixture.SignIn(login, nonce => Lie(lie, nonce)))["sts"]);
        // Field 37 is empty for a guest and carries the account's name for a member, so the
        // refused token has left the player a guest.
        Assert.Equal("", (await AsMember(player, lie)).GetString(37));
    }

    [Fact]
    public async Task A_token_counts_once()
    {
        using var player = new Player(fixture.Server.Port);
        var login = await AsGuest(player, "twice");
        var used = "";
        Assert.Equal("S", (string?)(await fixture.SignIn(login, nonce => used = fixture.Token("bob", nonce)))["sts"]);
        // The first replay comes when the question has already been answered. The second one
        // follows a new question, whose nonce differs from the one in the old token.
        Assert.Equal("F", (string?)(await fixture.Ask(login, "endSignIn", new() { ["iTn"] = used }))["sts"]);
        Assert.Equal("F", (string?)(await fixture.SignIn(login, _ => used))["sts"]);
    }

    /// <summary>
    /// The first login as a guest after signing in doesn't sign the player out, since the client may have missed the answer
    /// to the sign-in. The second one does.
    /// </summary>
    [Fact]
    public async Task Who_never_heard_that_he_signed_in_is_who_he_was()
    {
        using var player = new Player(fixture.Server.Port);
        var guest = await AsGuest(player, "unlucky");
        await fixture.SignIn(guest, nonce => fixture.Token("una", nonce));
        // Signing in twice before the next login must not use up the one guest login that is
        // forgiven.
        await fixture.SignIn(guest, nonce => fixture.Token("una", nonce));

        var login = await AsGuest(player, "unlucky");
        Assert.Equal((guest.GetLong(0), "UNA"), (login.GetLong(0), login.GetString(37, 1)));
        login = await AsGuest(player, "unlucky");
        Assert.NotEqual(guest.GetLong(0), login.GetLong(0));
        Assert.Equal("", login.GetString(37));
    }

    private static Task<MMessage> AsGuest(Player player, string device) => player.Ask("L1", device, 2, 1, "");

    /// <summary>Logs in as a client that calls itself signed in. The name that it gives counts for nothing.</summary>
    private static Task<MMessage> AsMember(Player player, string device) =>
        player.Ask("L1", device, 2, 1, QuillmarMessages.Group("somebody"));

    /// <summary>
    /// Each lie changes one thing in a token that would otherwise be good, so that a refusal can be
    /// put down to that one check.
    /// </summary>
    private string Lie(string lie, string nonce) =>
        lie switch
        {
            "with another's signature" => fixture.Token("ann", nonce, key: SignInFixture.NewKey()),
            "for another program" => fixture.Token("ann", nonce, audience: "shop"),
            "of another provider" => fixture.Token("ann", nonce, issuer: "http://127.0.0.1:9"),
            "too old" => fixture.Token("ann", nonce, minutes: -5),
            "for another question" => fixture.Token("ann", "another"),
            "about nobody" => fixture.Token("", nonce),
            "unsigned" => Unsigned(fixture.Token("ann", nonce)),
            _ => "a.b.c",
        };

    /// <summary>
    /// Keeps the payload, replaces the header and leaves the signature empty, which is why the text
    /// ends with a dot.
    /// </summary>
    private static string Unsigned(string token) =>
        $"{Microsoft.IdentityModel.Tokens.Base64UrlEncoder.Encode("""{"alg":"none"}""")}.{new JsonWebToken(token).EncodedPayload}.";
}
