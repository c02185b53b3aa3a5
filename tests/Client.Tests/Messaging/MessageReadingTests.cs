/*
 * Feeds small JSON texts to the parsers of messages and stores and checks what comes out. The
 * message parsers hand their zones, banners and package ids to a controller, whose part Inbox
 * plays by merely recording them. Each test has its own client stage and inbox, and the store's
 * test also sets the shared Bg.M.cashier.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Client.Tests.Messaging;

/// <summary>How the client reads messages and stores from the server's JSON.</summary>
public sealed class MessageReadingTests : IDisposable
{
    private readonly ClientStage _client = new();
    private readonly Inbox _inbox = new();

    public void Dispose() => _client.Dispose();

    /// <summary>
    /// The list in vas wins over the single value in vae when both are there. A list written as
    /// text is read like a real one, and without either there are no values.
    /// </summary>
    [Theory]
    [InlineData("""{"id":1,"vae":5}""", "5")]
    [InlineData("""{"id":1,"vas":["a","b"],"vae":"c"}""", "a,b")]
    [InlineData("""{"id":1,"vas":"[1,2]"}""", "1,2")]
    [InlineData("""{"id":1}""", "")]
    public void A_decision_has_its_values_in_one_of_two_places(string json, string values) =>
        Assert.Equal(values, string.Join(',', IMSModelParser.ParseDecision(Read(json)).Values));

    [Fact]
    public void Messages_may_be_nested_or_written_as_texts()
    {
        // One text serves both messages, once parsed and once as it is. The dCt inside it is again
        // JSON written as text, so the parser has to unpack two levels.
        const string actions = """[{"aId":2,"aVe":{"vae":"p1","ePId":"ext"},"dCt":"{\"cot\":4.99}"},{"aId":18}]""";
        IMSModelParser.ParseIzonesMap(
            _inbox,
            new()
            {
                ["nested"] = new JsonObject { ["acs"] = JsonNode.Parse(actions), ["uLt"] = Read("""{"max":3}""") },
                ["text"] = new JsonObject
                {
                    ["acs"] = actions,
                    ["mTe"] = "B",
                    ["vLt"] = "{}",
                },
                ["without actions"] = new JsonObject { ["acs"] = new JsonArray() },
            }
        );
        Assert.Equal(["nested", "text", "without actions"], _inbox.Zones.Keys);
        // A message without actions is still reported, but with null in place of a zone.
        Assert.Null(_inbox.Zones["without actions"]);
        // Only the message with an mTe counts as a banner.
        Assert.Equal(["text"], _inbox.Banners);
        Assert.Equal("ext", _inbox.PackageIds["p1"]);
        Assert.Equal(new IMSUseLimit(0, 3), _inbox.Zones["nested"]!.UseLimit);
        // A limit without any content is read as no limit at all.
        Assert.Null(_inbox.Zones["text"]!.ViewLimit);
        // OfType passes over the null zone, so the checks run for the nested and the text message
        // alike.
        foreach (var zone in _inbox.Zones.Values.OfType<IMSInteractionZone>())
        {
            Assert.Equal([2, 18], zone.ActionsList.Select(action => action.Id));
            Assert.Equal("4.99", IMSModelParser.ParseCashierItem(zone, 0).Price);
            Assert.Equal("", IMSModelParser.ParseCashierItem(zone, 1).External_id);
            // Index 2 lies behind the two actions. The result is an item that keeps the index, not
            // an exception.
            Assert.Equal(
                ("", 2),
                (IMSModelParser.ParseCashierItem(zone, 2).Id, IMSModelParser.ParseCashierItem(zone, 2).Index)
            );
        }
    }

    /// <summary>
    /// Mistakes at the top, in a decision or action, and in a trigger all have to end in the same
    /// kind of exception.
    /// </summary>
    [Theory]
    [InlineData("""{"evs":1}""")]
    [InlineData("""{"des":[{"id":1}],"iZMp":{"z":{"acs":[{}]}}}""")]
    [InlineData("""{"des":[],"iZMp":{"z":{"trg":{"iEe":1},"acs":[{"aId":1}]}}}""")]
    public void What_is_not_as_it_should_be_is_an_error(string json) =>
        Assert.Throws<FormatException>(() => IMSModelParser.ParseEvent("1", Read(json), _inbox));

    /// <summary>
    /// The template can overrule the layout that was sent: Z3 stays in the center and Z5 on the
    /// right though both ask for L, while Z4 does follow L.
    /// </summary>
    [Theory]
    [InlineData("Z3", "L", Cashier.PositionLayout.Center)]
    [InlineData("Z4", "R", Cashier.PositionLayout.Center)]
    [InlineData("Z4", "L", Cashier.PositionLayout.Left)]
    [InlineData("Z5", "L", Cashier.PositionLayout.Right)]
    [InlineData("Z1", "", Cashier.PositionLayout.Center)]
    public void Some_stores_have_only_one_place(string template, string layout, Cashier.PositionLayout position)
    {
        var json =
            $$"""{"tId":"{{template}}","ste":{"layout":"{{layout}}"},"pks":[{"pId":"a"},{"pId":"b"},{"pId":"c"}]}""";
        var cashier = new BgModelParser().ParseCashier(Read(json))!;
        Assert.Equal(position, cashier.positionLayout);
        // The JSON marks no package, so the flags come from the order: the first of the three is
        // the best value and the third the most popular.
        Assert.Equal("a", cashier.Cashier_packages.Single(package => package.Best_value).Id);
        Assert.Equal("c", cashier.Cashier_packages.Single(package => package.Most_popular).Id);
        Bg.M.cashier = cashier;
        // Without JSON the parser returns the store that is already in the model, as the very same
        // object.
        Assert.Same(cashier, new BgModelParser().ParseCashier(null));
    }

    /// <summary>
    /// Works only for a JSON object; a list or a plain value throws.
    /// </summary>
    private static JsonObject Read(string json) => JsonNode.Parse(json)!.AsObject();

    private sealed class Inbox : IIMSController
    {
        public Dictionary<string, IMSInteractionZone?> Zones { get; } = [];

        public List<string> Banners { get; } = [];

        public Dictionary<string, string> PackageIds { get; } = [];

        /// <summary>
        /// A zone with an id that is already there replaces the earlier one.
        /// </summary>
        public void AddIZone(string id, IMSInteractionZone? zone) => Zones[id] = zone;

        public void RemoveIzoneFromMap(string id) => Zones.Remove(id);

        public void AddBannerByLocation(IMSInteractionZone zone) => Banners.Add(zone.Id);

        public bool IsBuyAction(int actionId) => actionId == IMSController.ACTION_DIRECT_BUY;
    }
}
