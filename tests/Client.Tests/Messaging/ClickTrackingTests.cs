/*
 * Clicks the action button of an offer view whose cashier has click tracking turned on, and checks
 * the request that a local listener then receives. The tracking controller is given the listener's
 * address before the click, and Read unpacks the body that arrives.
 */
using System.IO.Compression;
using System.Net;
using System.Text.Json.Nodes;
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Messaging;

/// <summary>What the client reports about clicks on the store's packages.</summary>
public sealed class ClickTrackingTests
{
    [Fact]
    public void A_click_on_a_package_is_reported_with_what_the_store_has_sent_along()
    {
        var (listener, address) = LocalHttp.Listen();
        using var counter = listener;
        using var client = new ClientStage();
        Purchases.Cashier(client.Stage.Root);
        client.Run(1);
        TrackingImpressionsController.instance.Init(null, $"{address}/clicks");
        var offer = Bg.C.popups.activePopup!.Node.Find<IMSOfferView>()!;
        var package = Bg.M.cashier.Cashier_packages[0];
        offer.Init(
            new Cashier
            {
                TrackClicks = true,
                TrackingData = new() { ["player"] = 7 },
            },
            package
        );
        offer.Node.Descendant("actionBtn")!.Get<Button>()!.Click();

        // The wait ends after 20 seconds, so a report that never comes fails the test instead of
        // hanging it.
        var report = Read(counter.GetContextAsync().WaitAsync(TimeSpan.FromSeconds(20)).Result);
        Assert.Equal((7, package.Id), ((int)report["player"]!, (string?)report["pId"]));
    }

    /// <summary>
    /// The body is JSON whose field d holds Base64 text of gzipped JSON. The response is closed so
    /// that the sender's request can end.
    /// </summary>
    private static JsonNode Read(HttpListenerContext context)
    {
        var packed = (string)JsonNode.Parse(context.Request.InputStream)!["d"]!;
        context.Response.Close();
        using var gzip = new GZipStream(new MemoryStream(Convert.FromBase64String(packed)), CompressionMode.Decompress);
        return JsonNode.Parse(gzip)!;
    }
}
