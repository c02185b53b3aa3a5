namespace Kestrune.LocalServer.Tests;

public sealed class StoreTests
{
    /// <summary>Everybody else would otherwise wait for ever for the disk, together with what the failed transaction has written.</summary>
    [Fact]
    public async Task A_summary_that_cant_be_made_keeps_nobody_waiting()
    {
        using var store = Store.InMemory();
        store.Digest<Thing, string>("thing", thing => thing.Name ?? throw new InvalidOperationException("no name"));
        Assert.Throws<InvalidOperationException>(() => store.Do(work => work.Write("thing", 1, new Thing(null))));
        await Task.Run(() => store.Do(work => work.Write("thing", 2, new Thing("a"))))
            .WaitAsync(TimeSpan.FromSeconds(10));
    }

    /// <summary>The server would otherwise go on with what was there before.</summary>
    [Fact]
    public void A_summary_that_cant_be_made_keeps_no_document_out_of_date()
    {
        using var store = Store.InMemory();
        store.Digest<Thing, string>("thing", thing => thing.Name ?? throw new InvalidOperationException("no name"));
        store.Do(work => work.Write("purse", 1, new Thing("old")));
        Assert.Equal("old", store.Peek<Thing>("purse", 1)!.Name);
        Assert.Throws<InvalidOperationException>(() =>
            store.Do(work =>
            {
                work.Write("thing", 1, new Thing(null));
                work.Write("purse", 1, new Thing("new"));
            })
        );
        Assert.Equal("new", store.Peek<Thing>("purse", 1)!.Name);
    }

    private sealed record Thing(string? Name);
}
