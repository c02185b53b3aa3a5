using System.Net.Http.Json;
using System.Text.Json.Nodes;
using Kestrune.Wire;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests the store in a browser, which a code from the game opens.</summary>
public sealed class WebShopTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    [Fact]
    public async Task A_code_opens_the_store_once_and_what_is_bought_there_waits_in_the_game()
    {
        using var player = new Player(fixture.Server.Port);
        var login = await player.Ask("L1", "shopper", 2, 1000000);
        using var game = new HttpClient { BaseAddress = fixture.Server.Address };
        game.DefaultRequestHeaders.Add("Auth-Token", login.GetString(2));
        var code = (string)(await Ask("getExternalStoreToken"))["ton"]!;

        using var browser = new HttpClient { BaseAddress = fixture.Server.Address };
        Assert.Contains("$4.99", await Enter(browser));
        // The game is told that its player is in the store.
        Assert.Equal(3, (await player.Receive("L7")).GetInt(0));
        using var stranger = new HttpClient { BaseAddress = fixture.Server.Address };
        Assert.Contains("no longer valid", await Enter(stranger));
        Assert.DoesNotContain("Pay", await Post(stranger, "shop/buy/coins-3"));

        var checkout = await browser.PostAsync("shop/buy/coins-3", null);
        Assert.Contains("Coins: 6,600", await checkout.Content.ReadAsStringAsync());
        // The player may have gone back to the game before paying, so the game is told once more, but only then and only once.
        player.Send("XX");
        Assert.Equal("XX", (await player.Receive())?.Code);
        Assert.Contains("Thank you", await Post(browser, $"{checkout.RequestMessage!.RequestUri}/paid"));
        Assert.Equal(3, (await player.Receive("L7")).GetInt(0));
        Assert.Contains("Thank you", await Post(browser, $"{checkout.RequestMessage!.RequestUri}/paid"));
        player.Send("XX");
        Assert.Equal("XX", (await player.Receive())?.Code);
        checkout = await browser.PostAsync("shop/buy/coins-1", null);
        Assert.Contains("Thank you", await Post(browser, $"{checkout.RequestMessage!.RequestUri}/paid"));
        var goods = (await Ask("getFeatures"))["eSSn"]!["rGs"]!.AsArray();
        Assert.Contains(goods, good => (string?)good!["gTe"] == "C" && (long)good["quy"]! == 6_600 + 1_100);
        Assert.Null((await Ask("getFeatures"))["eSSn"]);

        await Ask("revokeUser");
        Assert.Contains("your code in the game’s settings", await browser.GetStringAsync("shop"));

        async Task<string> Enter(HttpClient visitor) =>
            await (
                await visitor.PostAsync("shop", new FormUrlEncodedContent([new("code", code.ToLowerInvariant())]))
            ).Content.ReadAsStringAsync();

        async Task<JsonNode> Ask(string command) =>
            (
                await (
                    await game.PostAsJsonAsync($"api/{command}", new JsonObject())
                ).Content.ReadFromJsonAsync<JsonNode>()
            )![command]!;
    }

    [Fact]
    public async Task Who_waits_for_a_game_of_a_tournament_stays_connected()
    {
        using var player = new Player(fixture.Server.Port);
        var login = await player.Ask("L1", "waiting shopper", 2, 1000000);
        Assert.Equal(0, (await player.Ask("T2", 2001, 1, 0)).GetInt(1));
        var code = (string)(await Player.AskApi(fixture.Server, login, "getExternalStoreToken"))["ton"]!;
        using var browser = new HttpClient { BaseAddress = fixture.Server.Address };
        // The store speaks the game's language, also on the pages that follow.
        Assert.Contains("Willkommen", await browser.GetStringAsync($"shop/{code}?lang=de"));
        Assert.Contains("Willkommen", await browser.GetStringAsync("shop"));
        player.Send("XX");
        while (await player.Receive() is { Code: not "XX" } news)
            Assert.NotEqual("L7", news.Code);
    }

    [Fact]
    public async Task Nobody_gets_in_without_a_login()
    {
        using var visitor = new HttpClient { BaseAddress = fixture.Server.Address };
        Assert.Contains("\"F\"", await Post(visitor, "api/getExternalStoreOtp"));
        Assert.Contains("no longer valid", await visitor.GetStringAsync("shop/GUESSED"));
    }

    private static async Task<string> Post(HttpClient visitor, string address) =>
        await (await visitor.PostAsync(address, null)).Content.ReadAsStringAsync();
}
