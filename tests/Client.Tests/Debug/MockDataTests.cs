/*
 * Opens the lounges of three features from mock data, on a lobby that the constructor fills and
 * shows anew for each test. AssertOpens starts the feature, gives it time to load and checks that
 * its lounge is open.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Debug;

/// <summary>Features that testers open without a server.</summary>
public sealed class MockDataTests : IDisposable
{
    private readonly ClientStage _client = new();

    public MockDataTests()
    {
        SampleLobby.Fill(level: 50);
        SampleLobby.Show();
        _client.Run(1);
    }

    public void Dispose()
    {
        // The problems are checked after the client is disposed, so those that arise while it
        // closes count, too.
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void Bingo_opens() => AssertOpens(BingoTester.instance.OpenBingoWithMockData, Bg.C.bingo);

    [Fact]
    public void Snakes_and_ladders_open() => AssertOpens(SnlTester.instance.OpenSnLWithMockData, Bg.C.snl);

    [Fact]
    public void The_lava_quest_opens() =>
        AssertOpens(LavaQuestTester.instance.OpenLavaQuestWithMockData, Bg.C.lavaQuest);

    private void AssertOpens(Action open, FeatureControllerBase feature)
    {
        open();
        _client.Run(6);
        Assert.True(feature.isLoungeOpen);
    }
}
