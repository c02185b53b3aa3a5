/*
 * Checks the order in which free things are offered to a player who has run out of coins, and when
 * the popup lets one be played for. Arrive sets up the empty balance and a gift of the given kind,
 * and the tests then ask FreeThings directly or open the popup for the shortage of coins.
 */
using System.Text.Json.Nodes;
using Kestrune.Client.Economy;
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Economy;

/// <summary>What a player without coins is offered for free.</summary>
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
        Arrive(given);
        Bg.C.facebook.isAvailable = true;
        // Things without a way to get them are passed over. A gift of coins leads, but with gems
        // in it the key comes before it.
        Assert.Equal(first, FreeThings.Find(null).First(thing => thing.Way != null).Picture);
    }

    [Theory]
    [InlineData(GoodCoins.CODE, true)]
    [InlineData(GoodGem.CODE, false)]
    public void The_button_offers_only_coins_until_the_player_chooses_something_else(string given, bool isOffered)
    {
        Arrive(given);
        SampleLobby.Show();
        _client.Run(1);
        OutOfPopup.Open(Shortages.Find(GoodCoins.CODE)!);
        _client.Run(1);
        var popup = Bg.C.popups.activePopup!.Node;
        var button = popup.Descendant("play")!;
        Assert.Equal(isOffered, button.Active);
        var things = popup.FindAll<FreeThingView>();
        var gift = things.Find(view => view.Thing.Picture == "gift")!;
        // A gift of coins must not be last in the list, while one of gems must be, as it doesn't
        // help against this shortage.
        Assert.Equal(isOffered, gift != things[^1]);
        _client.Click(gift.Node);
        // Choosing a thing by hand enables the button whatever the thing brings.
        Assert.True(button.Active);
    }

    private static void Arrive(string given)
    {
        SampleLobby.Fill(balance: 0);
        // The hourly bonus is 50 minutes away, so it isn't ready to collect beside the gift.
        Bg.M.bonus.hourlyBonusTimeForNextStage = 3000;
        var gift = $$$"""{ "aId": 18, "dCt": { "gLt": [{ "gTe": "{{{given}}}", "quy": 5 }] } }""";
        Bg.C.ims.ParseImsResponse(
            JsonNode
                .Parse(
                    $$"""
                    {
                      "ims": {
                        "iZMp": {
                          "banner": { "mTe": "B", "lon": "L1", "src": "gift", "chn": ["days"], "acs": [{ "aId": 1 }] },
                          "days": { "tId": "FBB", "acs": [{{gift}}, {{gift}}] }
                        },
                        "evs": {}
                      }
                    }
                    """
                )!
                .AsObject()
        );
    }
}
