/*
 * Composes plans and offers as JSON text, has the client's own parsers read them and opens the
 * matching popup. An exhibit picks the status letters or offers; Show then fills the lobby,
 * registers the interaction zone with its offers, parses the plan that names this zone and opens
 * the popup by the shared Id. StepOfferMoves goes on after that, with frame hooks that click a
 * button and read a second plan.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Gallery;

/// <summary>Plans of the message service, which take several steps or days.</summary>
public static class OfferPlans
{
    /// <summary>
    /// Plan writes this number into the JSON and Show opens the popup by it, so both must use the
    /// same one.
    /// </summary>
    private const int Id = 7;

    /// <summary>The first step has been taken.</summary>
    [Exhibit]
    public static void StepOffer(Node screen) => Steps("AOLL");

    /// <summary>The first step has just been taken, and the row is about to move on.</summary>
    [Exhibit(After = 3.2)]
    public static void StepOfferMoves(Node screen)
    {
        Steps("OLLL");
        FrameHooks.OnEnterFrame(
            40,
            () => Bg.C.popups.activePopup!.Node.Descendant("nc_button_action_step")!.Get<Button>()!.Click()
        );
        // The second plan follows 20 frames after the click, under the same Id and zone. ReadSteps
        // parses it without opening anything, so the cast needs the popup from Steps to be still
        // the active one.
        FrameHooks.OnEnterFrame(
            60,
            () =>
            {
                ReadSteps("AOLLL");
                ((FeaturePlanPopup)Bg.C.popups.activePopup!).CollectGoods(Goods.Read("{{C,400}}"));
            }
        );
    }

    [Exhibit]
    public static void GiftPlanForSale(Node screen)
    {
        var row = string.Join(
            ',',
            new[] { 3000, 3500, 4000, 4000, 5000, 6000, 12000 }.Select(coins =>
                $$"""{"gLt":[{"gTe":"C","quy":{{coins}}}]}"""
            )
        );
        Show(
            "GCAL",
            "giftPlan",
            $$""" "pSs":"L","tis":[{"mur":1,"sPw":[{{row}}]},{"mur":3,"sPw":[{{row}}]}] """,
            """{"aId":2,"aVe":{"vae":"a","ePId":"a"},"dCt":{"cot":1.99}},{"aId":2,"aVe":{"vae":"b","ePId":"b"},"dCt":{"cot":4.99}}"""
        );
    }

    /// <summary>
    /// Seven letters go with seven offers of 1500 times the day: 1500 on day 1, 10500 on day 7.
    /// </summary>
    [Exhibit]
    public static void GiftPlan(Node screen) =>
        Show(
            "GCAL",
            "giftPlan",
            $$""" "pSs":"I","sSe":[{{Statuses("AAOLLLL")}}] """,
            string.Join(
                ',',
                Enumerable
                    .Range(1, 7)
                    .Select(day =>
                        $$$"""{"aId":18,"aVe":{"vae":"{{{day}}}"},"dCt":{"gLt":[{"gTe":"C","quy":{{{day * 1500}}}}]}}"""
                    )
            )
        );

    private static void Steps(string statuses) => Show("FBB", "stepOffer", StepsJson(statuses), Offers());

    private static void ReadSteps(string statuses) =>
        Bg.C.imsFeatures.ParseFeaturesData(Plan("FBB", "stepOffer", StepsJson(statuses)));

    private static string StepsJson(string statuses) => $$""" "pSs":"I","tis":{"sSe":[{{Statuses(statuses)}}]} """;

    /// <summary>
    /// A price of 0 gives aId 18, any other gives 2. The second offer (i = 1) costs 0.99 and holds
    /// 9400 of C and 4 of G. The invariant culture keeps the decimal point, as a comma would break
    /// the JSON.
    /// </summary>
    private static string Offers() =>
        string.Join(
            ',',
            new[] { 0, 0.99, 0, 1.99, 0 }.Select(
                (price, i) =>
                    FormattableString.Invariant(
                        $$$"""{"aId":{{{(price == 0 ? 18 : 2)}}},"aVe":{"vae":"s{{{i}}}","ePId":"s"},"dCt":{"cot":{{{price}}},"gLt":[{"gTe":"C","quy":{{{400 + i * 9000}}}},{"gTe":"G","quy":{{{i + 3}}}}]}}"""
                    )
            )
        );

    private static string Statuses(string letters) =>
        string.Join(',', letters.Select((letter, i) => $$"""{"aIx":{{i}},"sts":"{{letter}}"}"""));

    /// <summary>
    /// The text of more is pasted into the object, so it must be a list of properties without outer
    /// commas. The test for pSs compares exact text: a space after its colon would make it miss.
    /// Plans with an end get 1 day, 2 hours, 3 minutes and 4 seconds.
    /// </summary>
    private static JsonArray Plan(string type, string zone, string more)
    {
        // A calendar that was bought has no end.
        var end = type == "GCAL" && more.Contains("\"pSs\":\"I\"") ? 0 : Now.Seconds + 93_784;
        return JsonNode
            .Parse($$"""[{"fTy":"{{type}}","pId":{{Id}},"iZe":"{{zone}}","sDe":0,"eDe":{{end}},{{more}}}]""")!
            .AsArray();
    }

    private static void Show(string type, string zone, string more, string offers)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        Bg.C.ims.imsHandler.AddIZone(
            zone,
            IMSModelParser.ParseInteractionZone(
                zone,
                JsonNode.Parse($$"""{ "src": "{{zone}}", "acs": [{{offers}}] }""")!.AsObject()
            )
        );
        Bg.C.imsFeatures.ParseFeaturesData(Plan(type, zone, more));
        if (type == "FBB")
            Bg.C.imsFeatures.OpenFBBPopup(Id, true).Done();
        else
            Bg.C.imsFeatures.OpenGiftCalendarPopup(Id, true).Done();
    }
}
