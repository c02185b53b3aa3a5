/*
 * Checks that an answer which is out of date neither gives goods twice nor brings back an offer.
 * Most tests go through AnswerLate, which sends a request and raises the player's login counter
 * before the answer can be handled. Depending on the request the client then asks again, rejects
 * the promise or gives up. One scripted server answers both purchases and messages in the order in
 * which the answers were queued, so that order must match the requests.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Client.Tests.Economy;

/// <summary>
/// Answers that come late: after the player's next login, which has already told all that the player owns, or after a newer
/// answer.
/// </summary>
public sealed class LateAnswerTests : IDisposable
{
    private readonly ScriptedServer _server = new();
    private readonly ClientStage _client;

    public LateAnswerTests()
    {
        // Both addresses lead to the same server, so its list of requests covers purchases and
        // messages together.
        var address = $"{_server.Address}/";
        _client = new(
            settings: new()
            {
                urls = new()
                {
                    prod = new() { purchaseValidation = address, imsApi = address },
                },
            }
        );
    }

    public void Dispose()
    {
        _client.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void The_server_says_whether_a_purchase_is_known()
    {
        // Two answers are queued, first kGs 0 and then 1. The first arrives after the login has
        // changed, so the client asks again, and AreKnown is true only if the second answer is the
        // one used.
        foreach (var isKnown in new[] { 0, 1 })
            _server.Answer(200, $$"""{ "purchase": { "sts": "S", "cBe": 1500, "rGs": [], "kGs": {{isKnown}} } }""");
        var purchase = AnswerLate(() => Bg.C.store.bgCommManager.ValidatePurchase(new(0, "coins-1", "T-7", 1)));
        Assert.True(purchase.Value.AreKnown);
    }

    [Fact]
    public void A_gift_is_not_given_twice()
    {
        _server.Answer(
            200,
            """{ "claimDynamicBonus": { "sts": "S", "ims": { "iZMp": {}, "evs": {} }, "cBe": 1500, "rGs": [{ "gTe": "C", "quy": 500 }] } }"""
        );
        var gift = AnswerLate(() => Bg.C.ims.SendClaimBonusData("regular", "", 1));
        // The login has already told a balance with the gift in it. The claim is therefore
        // rejected, and no popup may offer the 500 coins again.
        Assert.Equal((PromiseState.Rejected, null), (gift.State, Bg.C.popups.activePopup));
    }

    /// <summary>The server would carry out the repeated request once more, since a new login makes it forget its replies.</summary>
    [Fact]
    public void An_exchange_whose_answer_is_lost_is_not_repeated_after_another_login()
    {
        // The first request gets no reply. The second answer is there so that a repeated exchange
        // would succeed and be noticed, both by the missing error and by a second entry in
        // Requests.
        _server.Answer(ScriptedServer.Nothing, "").Answer(200, """{ "imsExchange": { "sts": "S" } }""");
        var offer = Offer("""{ "aId": 90, "aVe": { "vae": "a" }, "dCt": {} }""");
        var exchange = AnswerLate(() => Bg.C.ims.ExecuteImsExchangeAction(offer, 0));
        Assert.Contains("another login", $"{exchange.Error}");
        Assert.Single(_server.Requests);
    }

    /// <summary>A second exchange would be answered like the first one, and its goods would be counted again.</summary>
    [Fact]
    public void Nothing_can_be_clicked_while_an_exchange_is_under_way()
    {
        _server.Answer(200, """{ "imsExchange": { "sts": "S" } }""");
        var exchange = Bg.C.ims.ExecuteImsExchangeAction(
            Offer("""{ "aId": 90, "aVe": { "vae": "a" }, "dCt": {} }"""),
            0
        );
        // Checked before any time passes: the preloader must cover the screen within the call
        // itself, or a quick second click could get through.
        Assert.True(Bg.V.preloader.gameobject.Active);
        _client.Stage.RunUntilReal(() => exchange.State == PromiseState.Resolved);
        Assert.False(Bg.V.preloader.gameobject.Active);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_is_refused_a_gift_is_told_that_it_is_over(bool isInPromotion)
    {
        Bg.C.goods.LoadCommonBundle();
        // The claim is refused first. The messages that follow list "sample" in rIZs, the name
        // under which Offer has stored the gift.
        _server
            .Answer(200, """{ "claimDynamicBonus": { "sts": "F" } }""")
            .Answer(200, """{ "ims": { "ims": { "iZMp": {}, "rIZs": ["sample"], "evs": {} } } }""");
        var gift = Offer("""{ "aId": 18, "aVe": { "vae": "a" }, "dCt": { "gLt": [{ "gTe": "C", "quy": 5 }] } }""");
        if (isInPromotion)
            Bg.C.popups.DisplayPopup(() => Bg.C.ims.imsFactory.CreateImsPopup(gift, 0), PopupDisplayMode.ShowAndRemove);
        _client.Run(1);
        // Makes sure of the starting point: the promotion is open in one case and absent in the
        // other. The message must appear in both.
        Assert.Equal(isInPromotion, Bg.C.popups.activePopup is BundlePromotionPopup);
        Bg.C.ims.imsHandler.ExecuteAction(gift, 0);
        _client.Stage.RunUntilReal(() => Bg.C.popups.activePopup is MessagePopup);
    }

    [Fact]
    public void What_was_bought_in_the_browser_is_not_counted_twice()
    {
        var goods = """{ "rGs": [{ "gTe": "C", "quy": 500 }] }""";
        foreach (var isKnown in new[] { 0, 1 })
            _server.Answer(200, $$"""{ "getFeatures": { "sts": "S", "eSSn": {{goods}}, "kGs": {{isKnown}} } }""");
        Bg.M.player.SetLoginToken("token");
        var before = Bg.M.player.balance;
        var bought = AnswerLate(Bg.C.store.GetExternalStoreGoods);
        // The result still names the 500 coins so that they can be shown, but the balance stays as
        // it was, since the login has already included them.
        Assert.Equal((500, before), (bought.Value.GetGoodsCoinsValue(), Bg.M.player.balance));
    }

    [Fact]
    public void An_offer_that_was_taken_stays_away_though_an_earlier_question_is_answered_later()
    {
        var messages = """{ "ims": { "iZMp": { "offer": { "lon": "PE1", "acs": [{ "aId": 18 }] } }, "evs": {} } }""";
        _server.Answer(200, $$"""{ "ims": {{messages}} }""").Answer(200, $$"""{ "ims": {{messages}} }""");
        Bg.C.ims.ParseImsResponse(JsonNode.Parse(messages)!.AsObject());
        // This question leaves before the offer is removed below, so its answer describes an older
        // state although it arrives later. It must not put the offer back.
        var question = Ask();
        Bg.C.ims.ParseImsResponse(
            JsonNode.Parse("""{ "ims": { "iZMp": {}, "rIZs": ["offer"], "evs": {} } }""")!.AsObject()
        );
        _client.Stage.RunUntilReal(() => question.State == PromiseState.Resolved);
        Assert.Null(Bg.C.ims.GetIZoneByLocation("PE1"));

        // Only answers to earlier questions are out of date: a new one may bring the offer back.
        question = Ask();
        _client.Stage.RunUntilReal(() => question.State == PromiseState.Resolved);
        Assert.NotNull(Bg.C.ims.GetIZoneByLocation("PE1"));

        static IPromise Ask() => Bg.C.ims.RequestEventData(BgIMSController.EventDataRequestId.IMS_END_GAME_EVENT_ID);
    }

    /// <summary>Adds a promotion with one offer to the messages.</summary>
    private static IMSInteractionZone Offer(string action)
    {
        // With two dollar signs only doubled braces are filled in, so the single ones stay JSON.
        // The action must be a complete JSON object, as it becomes the one entry of acs.
        var json = JsonNode.Parse($$"""{ "tId": "BNS", "src": "gift.bundle", "acs": [{{action}}] }""")!.AsObject();
        var zone = IMSModelParser.ParseInteractionZone("sample", json)!;
        Bg.C.ims.imsHandler.AddIZone("sample", zone);
        return zone;
    }

    /// <summary>
    /// Sends a request and counts up the login right after, before the stage runs, so every answer
    /// meets a newer login than the one it was asked under. Returns once the promise is settled,
    /// either way, so the caller can read its Value or Error directly.
    /// </summary>
    private T AnswerLate<T>(Func<T> ask)
        where T : IPromise
    {
        var answer = ask();
        Bg.M.player.logins++;
        _client.Stage.RunUntilReal(() => answer.State != PromiseState.Pending);
        return answer;
    }
}
