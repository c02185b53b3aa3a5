/*
 * Turns configuration XML into ConfigData, runs it through the client's ProcessConfig and reads
 * the results from the models. Apply wraps the given elements in a config root, and Servers is the
 * server list that shorter cases put before the elements under test. One test takes its levels
 * from the configuration embedded in the server's own assembly, so that server and client are
 * checked against each other. The last test skips the configuration and gives the versions of
 * assets to their model directly.
 */
using System.Xml.Linq;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests;

/// <summary>How the server's configuration is read into the models.</summary>
public sealed class ConfigTests : IDisposable
{
    private const string Servers = """<serverList><server id="a" host="h" port="4000"/></serverList>""";

    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Values_reach_their_models()
    {
        // The values include blanks, an empty list entry, an unreadable port and an element that
        // the client doesn't know; none of them may stop the reading.
        Apply(
            """
            <client ip="1.2.3.4" country="PT" />
            <serverList>
              <server id="a" host="one" port="4000" />
              <server id="b" host="two" port="5000" wsPort="x" />
              <server id="c" host="three" port="6000" wsPort="7000" />
            </serverList>
            <maintenance sts="1" /> <piggyVersion ver="1" /> <isSnlActive sts="2" />
            <albumMinLevel level="5" /> <SnLMinLevel level="0" /> <diceMinLevel level="-3" />
            <useLocalPrices digitsList="1,,3" /> <splashAutoLogTime value=" 30 " />
            <doubleTapUsersDigits value="1, 2" /> <hamburgerMenuItems value="1,x" />
            <cdnUrl url="http://cdn/" /> <unheardOf value="1" />
            <cacheVersions><cacheVersion assetName="langFolder" ver="12" /></cacheVersions>
            """
        );
        var lobby = Bg.M.lobby;
        Assert.Equal(("1.2.3.4", "PT"), (Bg.M.player.ip, Bg.M.player.country));
        // Where wsPort is absent or unreadable, the port plus 1 is used: 4000 gives 4001 and 5000
        // gives 5001. The third server's own 7000 is taken as it is.
        Assert.Equal([4001, 5001, 7000], Bg.M.comms.serverInfo.Select(server => server.wsPort));
        Assert.Equal((true, true, false), (lobby.inMaintenance, Bg.M.isNewPiggy, lobby.isSnlActive));
        // Where the server sends a level of 0 or less, the client keeps its own.
        Assert.Equal((5, 14, 4), (lobby.albumMinLevel, lobby.SnLMinLevel, lobby.diceMinLevel));
        // The empty entry between the two commas is kept, so the list has three entries and not
        // two.
        Assert.Equal(["1", "", "3"], lobby.localPricesDigitsList);
        Assert.Equal(30, lobby.splashAutoLogTime);
        Assert.Equal([1, 2], Bg.M.tapMethod.doubleTapLastDigits!);
        // A list that can't be read stays empty, and the values after it are read all the same.
        Assert.Empty(lobby.hamburgerMenuItemIds);
        // The 12 is the version given for langFolder, and the slash that ends the cdnUrl isn't
        // doubled.
        Assert.Equal(
            "http://cdn/app_assets/lang/12/textmap_en.xml",
            Bg.C.dynamicAssets.ResloveDynamicLanguagePath("en")
        );
    }

    /// <summary>The server refuses players below the levels in its configuration, so the client must show these levels.</summary>
    [Fact]
    public void Each_level_at_which_the_server_opens_something_reaches_whoever_shows_it()
    {
        var server = typeof(GameServer).Assembly;
        // Single throws unless exactly one resource has this ending, so the test can't go on with
        // none or with the wrong one of several.
        using var file = server.GetManifestResourceStream(
            server.GetManifestResourceNames().Single(name => name.EndsWith("config.xml", StringComparison.Ordinal))
        );
        // The client doesn't read these: the server offers their features in messages, to players who may have them.
        string[] sent = ["giftPlanMinLevel", "slotsMinLevel", "stepOfferMinLevel"];
        var levels = XElement
            .Load(file!)
            .Elements()
            .Where(e =>
                e.Name.LocalName.EndsWith("MinLevel", StringComparison.Ordinal) && !sent.Contains(e.Name.LocalName)
            )
            .ToArray();
        // Distinct numbers from 100 up show which element a value in the client came from. With
        // the server's real levels, two equal ones could stand in for each other and hide one that
        // is never read.
        for (var i = 0; i < levels.Length; i++)
            levels[i].SetAttributeValue("level", 100 + i);
        Apply(Servers + string.Concat(levels.Select(level => $"{level}")));
        var known = typeof(LobbyModel)
            .GetProperties()
            .Where(property => property.Name.EndsWith("MinLevel", StringComparison.Ordinal))
            .Select(property => (int)property.GetValue(Bg.M.lobby)!)
            .ToHashSet();
        // A level has arrived if one of the lobby's MinLevel properties holds its number. Only if
        // none does are the features asked, which changes the player's level in the model.
        Assert.All(levels, level => Assert.True(known.Contains((int)level.Attribute("level")!) || IsOpened(level)));

        static bool IsOpened(XElement level)
        {
            // The player is put exactly at the level before the features are fetched, and one of
            // them must have just this number as its minLevel.
            Bg.M.player.level = (int)level.Attribute("level")!;
            return Bg.C.GetFeatures().Any(feature => feature.minLevel == Bg.M.player.level);
        }
    }

    /// <summary>
    /// The cases are an empty configuration, a flag that isn't a number, a level without its value
    /// and an asset named twice. Servers stands before the last three, so that the failure comes
    /// from the value under test and not from a missing server list.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData(Servers + """<maintenance sts="on" />""")]
    [InlineData(Servers + "<albumMinLevel />")]
    [InlineData(
        Servers
            + """<cacheVersions><cacheVersion assetName="a" ver="1"/><cacheVersion assetName="a" ver="2"/></cacheVersions>"""
    )]
    public void A_wrong_value_stops_the_start(string content) => Assert.ThrowsAny<Exception>(() => Apply(content));

    /// <summary>
    /// An id of -1 is left out of the name, while 3 is joined to the type. The questSaga entry is
    /// found under "questSaga3-6", so its version 2 gives "questSaga3-6-2". The map has no entry
    /// for questBoard or langFolder, and both get version 1.
    /// </summary>
    [Theory]
    [InlineData("commonAtlas", "-1", "commonAtlas-7")]
    [InlineData("questSaga", "3", "questSaga3-6-2")]
    [InlineData("questBoard", "3", "questBoard3-1")]
    [InlineData("langFolder", "-1", "langFolder-1")]
    public void The_name_of_an_asset_has_its_version(string type, string id, string name)
    {
        var versions = Bg.M.dynamicAssetVersions;
        versions.ParseVersionsMap([new("commonAtlas", "7"), new("questSaga3-6", "2")]);
        Assert.Equal(name, versions.GetAssetFileName(type, id));
    }

    private static void Apply(string content) =>
        Bg.C.config.ProcessConfig(XMLTools.ParseXmlString<ConfigData.Config>($"<config>{content}</config>"));
}
