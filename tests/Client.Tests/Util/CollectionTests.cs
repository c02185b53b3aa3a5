/*
 * Checks the helpers for lists, dictionaries, trees, pools, deep copies, listeners and logging,
 * mostly by comparing small results written out in full. The constructor turns off console output
 * and collects log texts in _log, which lets tests assert on what a helper reports as well as on
 * what it returns. Map, at the end, ties the serialised dictionary to its converter for the JSON
 * test.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kestrune.Client.Tests;

/// <summary>Tools for lists, dictionaries, trees, pools and listeners.</summary>
public sealed class CollectionTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly List<string> _log = [];

    public CollectionTests()
    {
        QuillmarLogger.WritesToConsole = false;
        QuillmarLogger.OnLog += (text, _) => _log.Add(text);
    }

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// Without wrapping, the last item is its own successor. With a repeated item the first match
    /// counts, so "a" in "aba" leads to "b". In the last row the expected text is the message of
    /// the exception.
    /// </summary>
    [Theory]
    [InlineData("abc", "c", true, "a")]
    [InlineData("abc", "c", false, "c")]
    [InlineData("abc", "b", false, "c")]
    [InlineData("aba", "a", true, "b")]
    [InlineData("ab", "x", true, "current:x is not a part of list:a,b")]
    public void The_next_item_of_a_list_may_be_the_first_one_again(
        string items,
        string current,
        bool wrap,
        string expected
    )
    {
        var list = items.Select(c => c.ToString()).ToList();
        // The comparison sits inside Record.Exception, so a wrong item is caught here as well. Its
        // message then differs from the expected text, and the next assertion fails.
        var error = Record.Exception(() => Assert.Equal(expected, list.Next(current, wrap)));
        Assert.Equal(error == null ? null : expected, error?.Message);
    }

    [Fact]
    public void Lists_and_dictionaries_are_refilled_in_place_and_read_past_their_ends()
    {
        List<int>? none = null;
        var list = new List<int> { 1, 2, 3 };
        // Reset accepts a null list and yields an empty one, while an existing list is refilled
        // and returned as the same object.
        Assert.Empty(none.Reset());
        Assert.Equal((0, 7), (list.GetOrDefault(5), list.GetOrDefault(-1, 7)));
        Assert.Same(list, list.Reset([4]));
        Assert.Equal([4], list);
        Assert.Equal("1,2;3", new[] { [1, 2], new[] { 3 } }.JoinMany(";", ","));

        var map = new Dictionary<string, int> { ["a"] = 0, ["b"] = 2 };
        map.AddWithDuplicationProtection(new Dictionary<string, int> { ["a"] = 1, ["c"] = 3 });
        // The key "a" keeps its old value 0, the clash is logged, and "c" is still added after it.
        Assert.Equal([0, 2, 3], map.Values);
        Assert.Equal(["AddWithDuplicationProtection object with the key:a already exist"], _log);
    }

    [Fact]
    public void Pairs_are_found_from_both_sides_and_stay_pairs()
    {
        var pairs = new BiDictionary<int, string> { { 1, "a" }, { 2, "b" } };
        Assert.Equal((2, false), (pairs["b"], pairs.TryGetValue("c", out _)));
        Assert.Throws<ArgumentException>(() => pairs.Add(3, "a"));
        // A value may belong to one key only, and "b" is taken by 2. The indexer changes existing
        // pairs but adds none, so key 5 throws.
        Assert.Throws<ArgumentException>(() => pairs[1] = "b");
        Assert.Throws<KeyNotFoundException>(() => pairs[5] = "c");
        Assert.Throws<KeyNotFoundException>(() => pairs.Remove(5));
        pairs[1] = "c";
        // Setting from the value's side moves "b" from key 2 to key 3, and the old key has to
        // vanish from both directions.
        pairs["b"] = 3;
        Assert.Equal([(1, "c"), (3, "b")], pairs.Select(pair => (pair.Key, pair.Value)).Order());
        Assert.Equal([("b", 3), ("c", 1)], pairs.ValueKey.Select(pair => (pair.Key, pair.Value)).Order());
        Assert.True(pairs.Remove(1));
        Assert.Equal(["b"], pairs.ValueKey.Keys);
    }

    /// <summary>
    /// A repeated key keeps its place and takes the last value, hence A=3. A key without a value is
    /// dropped, and a plain JSON object is read too.
    /// </summary>
    [Theory]
    [InlineData("""{"keyData":["A","B","A"],"valueData":[1,2,3]}""", "A=3,B=2")]
    [InlineData("""{"keyData":["A","B","C"],"valueData":[1,2]}""", "A=1,B=2")]
    [InlineData("""{"A":1,"B":2}""", "A=1,B=2")]
    public void A_map_is_kept_as_two_lists(string json, string entries)
    {
        var map = JsonSerializer.Deserialize<Map>(json)!;
        Assert.Equal(entries, FormatUtils.FormatDictionary(map));
        Assert.Equal(
            entries,
            FormatUtils.FormatDictionary(JsonSerializer.Deserialize<Map>(JsonSerializer.Serialize(map))!)
        );
    }

    [Fact]
    public void A_copy_shares_nothing_but_what_never_changes()
    {
        var original = new Client.Features.Milestone.TestProgress { openTables = [7] };
        var copy = Reflections.DeepCopy(original);
        // Both changes go to the copy, one in a list and one in a nested object, and neither may
        // show in the original.
        copy.openTables.Add(8);
        copy.stagesJackpots[0].Goods.Clear();
        Assert.Equal([7], original.openTables);
        Assert.NotEmpty(original.stagesJackpots[0].Goods);

        Assert.Throws<ArgumentException>(() => Reflections.DeepCopy(_stage));
        Assert.Equal("16x9", Reflections.DeepCopy(AspectRatio.Widescreen).name);
    }

    [Fact]
    public void Trees_are_walked_in_three_ways()
    {
        var tree = new Dictionary<string, string>
        {
            ["A"] = "BC",
            ["B"] = "DE",
            ["C"] = "F",
            ["D"] = "G",
        };
        // Descendants leaves out the root and names all children of a node before going into the
        // first: B C, then D E under B, G under D, and last F under C.
        Assert.Equal("BCDEGF", string.Concat(Trees.Descendants("A", Children)));
        Assert.Equal("ABDGECF", string.Concat(Trees.AsDFS("A", Children)));
        Assert.Equal("ABCDEFG", string.Concat(Trees.AsBFS("A", Children)));

        // A node without an entry gives an empty string and so has no children, which ends the
        // walk.
        IEnumerable<string> Children(string node) => tree.GetOrDefault(node, "").Select(c => c.ToString());
    }

    [Fact]
    public void A_pool_gives_back_what_it_was_given_last()
    {
        var made = 0;
        var pool = new Pool<object>(() => ++made);
        var (a, b) = (pool.Spawn(), pool.Spawn());
        pool.Despawn(a);
        pool.Despawn(b);
        Assert.Throws<ArgumentException>(() => pool.Despawn(b));
        Assert.Same(b, pool.Spawn());
        pool.Prewarm(4);
        // After b is spawned again only a is free. Prewarm(4) fills up to four free objects rather
        // than adding four, so it makes three and the total is 2 + 3 = 5.
        Assert.Equal((4, 5), (pool.FreeCount, made));
    }

    [Fact]
    public void Every_listener_is_called_whatever_the_others_do()
    {
        Action<int>? action = null;
        // Invoking a null action does nothing. Further down, the listener that throws is logged
        // and the one after it still runs.
        action.SafeInvoke(1);
        action += _ => throw new IOException();
        action += n => _log.Add($"{n}");
        action.SafeInvoke(2);
        Assert.StartsWith("Exception when invoking Action. Exception: ", _log[0]);
        Assert.Equal("2", _log[1]);
    }

    [Fact]
    public void The_log_drops_what_lies_below_its_level()
    {
        QuillmarLogger.Debug("no");
        QuillmarLogger.Log("{0} of {1}", LoggingLevel.Info, 1, 2);
        // A blank text is logged as it is, even though an argument comes with it.
        QuillmarLogger.Log(" ", LoggingLevel.Info, 1);
        QuillmarLogger.SetMinLoggingLevel(LoggingLevel.Off);
        QuillmarLogger.Fatal("no");
        Assert.Equal(["1 of 2", " "], _log);
    }

    [JsonConverter(typeof(SerializedDictionaryConverter<Map, string, int>))]
    private sealed class Map : SerializedDictionary<string, int>;
}
