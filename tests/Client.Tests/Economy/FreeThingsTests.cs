using System.Text.Json.Nodes;
using Kestrune.Client.Economy;
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Economy;

/// <summary>What there is for a guest without coins whose bonus isn't ready, on a day that has a gift.</summary>
public sealed class FreeThingsTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose()
    {
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Theory]
    [InlineData(GoodCoins.CODE, "gift")]
    [InlineData(GoodGem.CODE, "key")]
    public void What_brings_coins_comes_first(string given, string first)
    {
        SampleLobby.Fill(balance: 0);
        Bg.M.bonus.hourlyBonusTimeForNextStage = 3000;
        Bg.C.facebook.isAvailable = true;
        var gift = $$$"""{ "aId": 18, "dCt": { "gLt": [{ "gTe": "{{{given}}}", "quy": 5 }] } }""";
        Bg.C.ims.ParseImsResponse(
            JsonNode
                .Parse(
                    $$"""
                    {
                      "ims": {
                        "iZMp": {
                          "banner": { "mTe": "B", "lon": "L1", "src": "gift", "chn": ["days"], "acs": [{ "aId": 5 }] },
                          "days": { "tId": "FBB", "acs": [{{gift}}, {{gift}}] }
                        },
                        "evs": {}
                      }
                    }
                    """
                )!
                .AsObject()
        );
        Assert.Equal(first, FreeThings.Find(null).First(thing => thing.Way != null).Picture);
    }
}
