/*
 * Spoils one stored document of a player and checks that he can still log in under the same id.
 * The store is opened and closed in turn by the setup, the server and the final check, all on one
 * folder, so what each step leaves behind must have been saved there.
 */
using Kestrune.Wire;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests that players can still log in when the server can't read a document that it has stored.</summary>
public sealed class OldDocumentTests : IDisposable
{
    // The states of the account in the answer to a login.
    private const int InOrder = 1;
    private const int Replaced = 4;

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("heat")]
    [InlineData("game")]
    [InlineData("account")]
    [InlineData("Puzzle")]
    [InlineData("friends")]
    [InlineData("tournament record")]
    [InlineData("belongings")]
    public async Task An_unreadable_document_is_set_aside(string kind)
    {
        long id;
        using (var store = Store.Open(_folder))
            id = new Accounts(store, TimeProvider.System, Levels.Start(25)).SignIn("old", 2000).Id;
        // An array of strings takes the place of the document, a form that the server can't read
        // as this kind.
        using (var store = Store.Open(_folder))
            store.Do(work => work.Write(kind, id, new[] { "another", "form" }));

        List<string> log = [];
        await using (var server = await GameServer.StartAsync(new() { DataFolder = _folder, Log = log.Add }))
        {
            using var player = new Player(server.Port);
            player.Send("L1", "old", 2);
            var login = await player.Receive();
            // Only a lost account shows in the first answer. The second login must be in order for
            // all kinds.
            Assert.Equal(("L1", kind == "account" ? Replaced : InOrder), (login!.Code, login.GetInt(30)));
            login = await player.Ask("L1", "old", 2);
            Assert.Equal((id, InOrder), (login.GetLong(0), login.GetInt(30)));
            await player.Ask("LA");
        }
        Assert.Contains(log, line => line.StartsWith($"The {kind} {id} is set aside", StringComparison.Ordinal));
        // The spoiled document must be kept, exactly once, under a kind of its own, and still be
        // readable as the array written above.
        using (var store = Store.Open(_folder))
            Assert.Single(store.Do(work => work.ReadAll<string[]>($"set aside {kind}")));
    }
}
