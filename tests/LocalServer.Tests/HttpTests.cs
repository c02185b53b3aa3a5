/*
 * Sends real HTTP requests to a server that the tests of the class share, and checks the statuses
 * and bodies that come back. xUnit creates the class anew for each case, so each has its own
 * HttpClient, while the server and its log go on from case to case. Most tests give paths relative
 * to the server's address. Only the test of endless senders writes to a bare TCP socket, because
 * its requests must never be complete.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Xml.Linq;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests what the server answers over HTTP, to clients and to strangers.</summary>
public sealed class HttpTests(ServerFixture fixture) : IClassFixture<ServerFixture>, IDisposable
{
    private readonly HttpClient _http = new() { BaseAddress = fixture.Server.Address };

    public void Dispose() => _http.Dispose();

    [Theory]
    [InlineData("127.0.0.1")]
    [InlineData("localhost")]
    public async Task The_configuration_names_the_game_server_as_it_was_asked(string host)
    {
        // Only the host name changes between the cases. The answer has to repeat it, so that a
        // client reaches the game server by the same name as the configuration, but on Server.Port
        // instead of the HTTP port.
        var address = new UriBuilder(fixture.Server.Address)
        {
            Host = host,
            Path = "config.xml",
            Query = "ver=1&t=2",
        };
        var config = XElement.Parse(await _http.GetStringAsync(address.Uri));
        var server = config.Element("serverList")!.Element("server")!;
        Assert.Equal("config", config.Name);
        Assert.Equal((host, fixture.Server.Port), ((string)server.Attribute("host")!, (int)server.Attribute("port")!));
    }

    [Fact]
    public async Task The_texts_lie_under_the_version_that_the_configuration_names()
    {
        var config = XElement.Parse(await _http.GetStringAsync("config.xml"));
        var version = config.Element("cacheVersions")!.Element("cacheVersion")!.Attribute("ver")!.Value;
        var texts = XElement.Parse(await _http.GetStringAsync($"app_assets/lang/{version}/textmap_en.xml"));
        // Assert.All also passes for an empty list, so this check has to come first.
        Assert.NotEmpty(texts.Elements("key"));
        Assert.All(texts.Elements("key"), key => Assert.NotNull(key.Attribute("text")));
    }

    /// <summary>
    /// A known language in the address wins, so "de" beats the browser's "ar". With "xx" or "4 "
    /// the browser decides, and as it names none here, the page is English. In the fourth case "xx"
    /// is unknown and el-GR with 0.9 beats fr with 0.5, which gives Greek. Regions don't matter, as
    /// ar-EG gets the Arabic page.
    /// </summary>
    [Theory]
    [InlineData("support/home?lang=de", "ar", "ltr", "Was ist ein Pasch?")]
    [InlineData("support/home?lang=xx", "", "ltr", "What is a double?")]
    [InlineData("support/home?lang=4%20", "", "ltr", "What is a double?")]
    [InlineData("privacy", "xx, fr;q=0.5, el-GR;q=0.9", "ltr", "Το απόρρητό σου")]
    [InlineData("invite", "he", "rtl", "הוזמנתם למשחק")]
    [InlineData("support_m.html", "ar-EG", "rtl", "احذف حسابي")]
    public async Task Pages_are_in_the_language_of_their_address_or_else_of_the_browser(
        string address,
        string browser,
        string direction,
        string text
    )
    {
        using var request = new HttpRequestMessage(HttpMethod.Get, address);
        request.Headers.Add("Accept-Language", browser);
        var page = await (await _http.SendAsync(request)).Content.ReadAsStringAsync();
        Assert.Contains($"""<html dir="{direction}">""", page);
        Assert.Contains(text, page);
    }

    [Fact]
    public async Task What_players_write_on_the_page_for_support_is_one_entry_of_the_log_that_the_page_names()
    {
        Assert.Contains($">{fixture.Options.LogFile}</b>", await _http.GetStringAsync("support"));
        Assert.Contains("Thank you", await Write("שלום,\r\n<b>\u001b[2J" + new string('x', 3000)));
        // Mere white space isn't taken as a message: the form comes again, and the single entry
        // below proves that nothing was logged for it.
        Assert.Contains("<form", await Write(" \r\n"));
        var entry = Assert.Single(fixture.Log, entry => entry.Contains("has written"));
        // The line break has become one space and the escape character is gone, so a message can't
        // start a line of its own in the log. The text is cut at 2000 characters, which with the
        // 22 of "Player 7 has written: " makes 2022.
        Assert.Equal("Player 7 has written: שלום, <b>[2J".PadRight(2022, 'x'), entry);

        async Task<string> Write(string words) =>
            await (
                await _http.PostAsync("support?uid=7", new FormUrlEncodedContent([new("words", words)]))
            ).Content.ReadAsStringAsync();
    }

    /// <summary>
    /// The slashes after the dots are written as %2F, because the client would resolve a plain
    /// "../" itself and the server would never see it.
    /// </summary>
    [Theory]
    [InlineData("app_assets/lang/1/textmap_xx.xml")]
    [InlineData("app_assets/lang/1/textmap_..%2F..%2Fsettings.xml")]
    [InlineData("avatars/a1.png")]
    [InlineData("..%2Fsettings.json")]
    public async Task What_is_not_there_is_not_found(string path) =>
        Assert.Equal(HttpStatusCode.NotFound, (await _http.GetAsync(path)).StatusCode);

    [Fact]
    public async Task Every_player_picture_is_there()
    {
        // GetByteArrayAsync throws for any status but success, so a missing picture fails the test
        // too.
        foreach (var avatar in Accounts.Avatars)
            Assert.NotEmpty(await _http.GetByteArrayAsync($"avatars/{avatar}?a=13"));
    }

    /// <summary>
    /// The reply is wrapped in the name of the command, without the slash that "/ims" brings along.
    /// An unknown command fails with 1 even if its body is valid, and a body that can't be read
    /// fails with 2.
    /// </summary>
    [Theory]
    [InlineData("getFeatures", "{}", """{"getFeatures":{"sts":"F","eNr":10}}""")]
    [InlineData("/ims", """{"eId":1}""", """{"ims":{"sts":"S","ims":{"iZMp":[],"evs":{}}}}""")]
    [InlineData("updateExternalTracking", "{}", """{"updateExternalTracking":{"sts":"S"}}""")]
    [InlineData("saveLog", """{"lDa":"lines"}""", """{"saveLog":{"sts":"S"}}""")]
    [InlineData("saveLog", "rubbish", """{"saveLog":{"sts":"F","eNr":2}}""")]
    [InlineData("unheardOf", "{}", """{"unheardOf":{"sts":"F","eNr":1}}""")]
    public async Task Commands_are_answered_under_their_name(string command, string body, string reply)
    {
        var answer = await _http.PostAsync($"api/{command}", new StringContent(body));
        Assert.Equal(reply, await answer.Content.ReadAsStringAsync());
    }

    [Fact]
    public async Task Error_reports_are_accepted()
    {
        var form = new FormUrlEncodedContent(new Dictionary<string, string> { ["stack_trace"] = "lines" });
        Assert.Equal(HttpStatusCode.OK, (await _http.PostAsync("errors", form)).StatusCode);
    }

    [Fact]
    public async Task Who_sends_without_end_is_cut_off()
    {
        // The first request never ends its headers. The second promises 9999 bytes, which at ten a
        // second would take over 16 minutes.
        await Task.WhenAll(
            Drip("GET /config.xml HTTP/1.1\r\nHost: x\r\nX: "),
            Drip("POST /api/x HTTP/1.1\r\nHost: x\r\nContent-Length: 9999\r\n\r\n")
        );

        async Task Drip(string start)
        {
            using var client = new TcpClient();
            await client.ConnectAsync(IPAddress.Loopback, fixture.Server.HttpPort);
            var stream = client.GetStream();
            await stream.WriteAsync(Encoding.ASCII.GetBytes(start));
            // The loop in GoOn ends only when writing fails because the connection is gone. If the
            // server keeps it open, WaitAsync throws a TimeoutException instead, which isn't the
            // expected type and fails the test.
            await Assert.ThrowsAsync<IOException>(() => GoOn().WaitAsync(Player.Timeout));

            async Task GoOn()
            {
                while (true)
                {
                    // A byte every tenth of a second keeps the connection busy, so a limit on idle
                    // time alone wouldn't end it.
                    await stream.WriteAsync("x"u8.ToArray());
                    await Task.Delay(100);
                }
            }
        }
    }

    [Theory]
    [InlineData("api/x")]
    [InlineData("errors")]
    [InlineData("impressions")]
    [InlineData("shop")]
    [InlineData("support")]
    public async Task Nobody_fills_the_memory_with_long_requests(string path)
    {
        // The body has 1,048,588 bytes, 12 for the name and "=" and 1 MiB of text, and each of
        // these paths must refuse it.
        var form = new StringContent($"stack_trace={new string('x', 1024 * 1024)}");
        form.Headers.ContentType = new("application/x-www-form-urlencoded");
        // The request waits before it sends its body, or the connection might be cut before the answer is read.
        using var request = new HttpRequestMessage(HttpMethod.Post, path) { Content = form };
        request.Headers.ExpectContinue = true;
        Assert.Equal(HttpStatusCode.RequestEntityTooLarge, (await _http.SendAsync(request)).StatusCode);
    }
}
