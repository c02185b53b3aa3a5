/*
 * Checks that a feature's table plan yields usable entries from both of its sources, brace-nested
 * messages and JSON. The message tests pass one entry through Parse, which wraps it in a message,
 * decodes that and hands its first component to TablePlanConfigModel.ParseTableConfiguration. The
 * JSON test calls InGameConfigModelJsonConverter.ReadJson directly. The tests share no state.
 */
using System.Text.Json.Nodes;
using Kestrune.Embedding;

namespace Kestrune.Client.Tests;

/// <summary>How the entries of a feature's table plan are read, from messages and from JSON.</summary>
public sealed class TablePlanTests
{
    [Fact]
    public void An_entry_is_read_with_its_events_and_limits()
    {
        // Event 1 comes twice, with the values 3 and 4, and GetEvent must find the first.
        var entry = Parse("{100,5000,{-1,7},1.5,{{1,9,3},{1,9,4},{}},1,{W,L},{}}");
        Assert.Equal((100, 5000, 1.5f), (entry.minBet, entry.maxBet, entry.itemsFactor));
        Assert.Equal([-1, 7], entry.tableList);
        Assert.Equal((int)SpecialTableType.OnlySpecial, entry.specialTableType);
        Assert.True(entry.variants.SetEquals(["W", "L"]));
        Assert.Empty(entry.subvariants);
        Assert.True(entry.GetEvent(1, out var hit));
        Assert.Equal(3, hit.itemValue);
        Assert.False(entry.HasEvent(2));
    }

    [Fact]
    public void What_is_missing_or_unreadable_limits_nothing()
    {
        // The unreadable list {x} falls back to [-1], and the entry ends before the variants,
        // which therefore stay empty.
        var entry = Parse("{0,10,{x},1,{},2}");
        Assert.Equal([-1], entry.tableList);
        Assert.Equal((int)SpecialTableType.All, entry.specialTableType);
        Assert.Empty(entry.gameEvents);
        Assert.Empty(entry.variants);
    }

    [Fact]
    public void Features_that_speak_json_say_the_same_with_a_filter()
    {
        var plan = InGameConfigModelJsonConverter.ReadJson(
            JsonNode.Parse("""[{"dFr":{"min":100,"max":5000,"ftr":1.5},"eGs":[{"eId":1,"itms":3},{"eId":2}]},{}]""")
        )!;
        Assert.Equal((1.5f, 0f), (plan.configs![0].itemsFactor, plan.configs[1].itemsFactor));
        Assert.Equal((100, 5000), (plan.tableFilterDatas[0].MinBuyIn, plan.tableFilterDatas[0].MaxBuyIn));
        Assert.Equal([(1, 3), (2, 0)], plan.configs![0].gameEvents.Select(e => (e.gameEvent, e.itemValue)));
        // An object in place of the array gives null, not an empty plan.
        Assert.Null(InGameConfigModelJsonConverter.ReadJson(JsonNode.Parse("{}")));
    }

    /// <summary>
    /// Doubled braces stand for single ones, so the entry {0,10} becomes L1{{{0,10}}}, and
    /// component 0 is a list with one entry.
    /// </summary>
    private static TableConfigData Parse(string entry) =>
        Assert.Single(TablePlanConfigModel.ParseTableConfiguration(Read($"L1{{{{{entry}}}}}").GetComp(0)));

    private static MMessage Read(string text) => new Decoder().Decode(System.Text.Encoding.UTF8.GetBytes(text));
}
