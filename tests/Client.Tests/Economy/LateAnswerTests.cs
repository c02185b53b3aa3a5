namespace Kestrune.Client.Tests.Economy;

/// <summary>
/// Something is paid, the connection breaks, and its answer comes only when the player is back. By then he was told of all that he has.
/// </summary>
public sealed class LateAnswerTests : IDisposable
{
    private readonly ScriptedServer _server = new();
    private readonly ClientStage _client;

    public LateAnswerTests()
    {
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
        Assert.Equal((PromiseState.Rejected, null), (gift.State, Bg.C.popups.activePopup));
    }

    [Fact]
    public void What_was_bought_in_the_browser_is_not_counted_twice()
    {
        _server.Answer(200, """{ "getFeatures": { "sts": "S", "eSSn": { "rGs": [{ "gTe": "C", "quy": 500 }] } } }""");
        var goods = AnswerLate(Bg.C.store.bgCommManager.GetFeatures);
        Assert.Empty(goods.Value.Goods);
    }

    private T AnswerLate<T>(Func<T> ask)
        where T : IPromise
    {
        var answer = ask();
        Bg.M.player.logins++;
        _client.Stage.RunUntilReal(() => answer.State != PromiseState.Pending);
        return answer;
    }
}
