/*
 * Runs a client against a small HTTP server in the same process, to check how pictures, views and
 * texts from bundles take the place of the game's own, and what is shown when a bundle can't be
 * had. A test puts bytes into a dictionary under a URL path, and a background loop answers from
 * it, or holds its answers back while the late flag is set. The content therefore has to be there
 * before the client asks for it, which is why most tests fill the dictionary first, then send the
 * plan or message, and then open the view. Bundles are zip archives built in memory.
 */
using System.IO.Compression;
using System.Net;
using System.Text;
using System.Text.Json.Nodes;
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>Pictures and views that don't come with the game: those of a plan, a message or a banner.</summary>
public sealed class LaterSkinTests : IDisposable
{
    /// <summary>
    /// Small but complete SVG. Tests tell pictures apart by the names that pictures.txt gives them,
    /// so the same drawing can stand for several.
    /// </summary>
    private const string Hat =
        "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 9 9'><rect width='9' height='9'/></svg>";

    /// <summary>What is wrong at first with the bundle of the plan's looks.</summary>
    public enum Trouble
    {
        /// <summary>
        /// Nothing is stored under the bundle's path, so the server answers 404.
        /// </summary>
        Missing,
        /// <summary>
        /// The request is accepted, but its answer is held back until the test clears the flag.
        /// </summary>
        Late,
        /// <summary>
        /// The answer has status 200, but its body is a scrap of HTML and no zip archive.
        /// </summary>
        NoArchive,
        /// <summary>
        /// The archive can be read and pictures.txt names the picture, but the SVG breaks off
        /// inside its first tag.
        /// </summary>
        BrokenPicture,
        /// <summary>
        /// The archive holds a view whose picture asks for the sprite "none".
        /// </summary>
        BrokenView,
        /// <summary>
        /// The picture is sound, but the XML of the texts ends before its elements are closed. Even
        /// so, the lounge is expected to keep the feature's own pictures.
        /// </summary>
        BrokenTexts,
    }

    /// <summary>
    /// Serves as the store for downloaded bundles, and also as the place where a test lays out
    /// looks that were never on a server.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly HttpListener _server;
    /// <summary>
    /// Keys are absolute URL paths with their leading slash, such as "/plans/winter"; values are
    /// the raw bodies.
    /// </summary>
    private readonly Dictionary<string, byte[]> _content = [];
    private readonly ClientStage _client;
    /// <summary>
    /// Volatile because the test's thread sets it while the server's loop polls it from another
    /// thread.
    /// </summary>
    private volatile bool _isLate;

    public LaterSkinTests()
    {
        (_server, var address) = LocalHttp.Listen();
        // The task isn't awaited anywhere; closing the listener is what ends it.
        _ = Task.Run(Serve);
        // The slash at the end lets a relative path be appended: "plans/winter" is then asked for
        // as "/plans/winter", the form of the dictionary's keys.
        var root = address + "/";
        _client = new(
            settings: new()
            {
                urls = new()
                {
                    prod = new() { remoteAssets = root, imsApi = root },
                },
            }
        );
        // Bundles are kept on disk, and must not be left for other tests.
        Scene.Current.SetSingle(new Folders("test", _folder));
        SampleLobby.Fill();
    }

    public void Dispose()
    {
        // Closing makes the pending wait for a request throw and IsListening turn false, so the
        // server's loop ends.
        _server.Close();
        _client.Dispose();
        Directory.Delete(_folder, recursive: true);
        // Comes last, so that the server, client and folder are already cleaned up if it fails. It
        // makes each test here also fail on problems that the client has noted along the way.
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void A_plan_dresses_the_lounge_in_its_own_pictures()
    {
        _content["/plans/winter"] = Winter;
        PlanWinter();
        var shown = OpenLounge();
        Assert.Contains("winter-icon", shown);
        Assert.DoesNotContain("picker-icon", shown);
    }

    [Fact]
    public void Looks_can_be_tried_before_they_lie_on_a_server()
    {
        // The folder is laid out like a bundle's archive: pictures.txt at the top and the drawing
        // under art. Nothing is stored for the server, so "winter-icon" can only come from here.
        var folder = Directory.CreateDirectory(Path.Combine(_folder, "winter"));
        File.WriteAllText(Path.Combine(folder.FullName, "pictures.txt"), "winter-icon hat.svg");
        File.WriteAllText(Path.Combine(folder.CreateSubdirectory("art").FullName, "hat.svg"), Hat);
        Pickers.Prepare();
        var isWorn = false;
        // Subscribed before the simulation starts, so that the change can't be missed.
        Bg.C.picker.onPlanChanged.Add(() => isWorn = true);
        AssetBundleTester.SetSimulateLocalBundle("picker", folder.FullName);
        _client.Stage.RunUntilReal(() => isWorn);
        Assert.Contains("winter-icon", OpenLounge());

        // The lounge is left before the simulation stops, so that the next opening has to choose
        // its pictures again.
        Bg.C.picker.ExitFeature();
        _client.Run(2);
        AssetBundleTester.StopSimulate("picker");
        Assert.Contains("picker-icon", OpenLounge());
    }

    /// <summary>The server describes the album anew each time that it opens.</summary>
    [Fact]
    public void Looks_that_are_tried_for_the_album_stay_while_it_runs()
    {
        var desk = Albums.Prepare();
        Bg.C.album.SimulateLocalBundle("winter");
        // This brings a fresh description of the album from the server's side; the looks being
        // tried must outlast it.
        desk.Ask("A2", 0);
        Assert.EndsWith("winter-button", Bg.C.album.ResolveButtonImagePath(), StringComparison.Ordinal);
        // The album's own button has to be back at once, without another description from the
        // server.
        Bg.C.album.StopSimulateLocalBundle();
        Assert.EndsWith("album-button", Bg.C.album.ResolveButtonImagePath(), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(Trouble.Missing)]
    [InlineData(Trouble.Late)]
    [InlineData(Trouble.NoArchive)]
    [InlineData(Trouble.BrokenPicture)]
    [InlineData(Trouble.BrokenView)]
    [InlineData(Trouble.BrokenTexts)]
    public void Looks_that_cant_be_had_leave_the_features_own_until_they_can(Trouble trouble)
    {
        // Missing and Late both give null, so nothing is stored for them. What sets Late apart is
        // that its answer is also held back.
        var first = trouble switch
        {
            Trouble.NoArchive => "<html>"u8.ToArray(),
            Trouble.BrokenPicture => Bundle(("pictures.txt", "winter-icon hat.svg"), ("art/hat.svg", "<svg")),
            Trouble.BrokenView => Bundle(("features/winter/views/info.xml", "<view><picture sprite='none' /></view>")),
            Trouble.BrokenTexts => Bundle(
                ("pictures.txt", "winter-icon hat.svg"),
                ("art/hat.svg", Hat),
                ("texts/BundleTextMap.txt", "<BundleTextMap><CTA>")
            ),
            _ => null,
        };
        if (first != null)
            _content["/plans/winter"] = first;
        // Set before the plan arrives, so that a request which the plan sets off is already held.
        _isLate = trouble == Trouble.Late;
        PlanWinter();
        Assert.Contains("picker-icon", OpenLounge());

        // The server handles one request after another, so a held one would block the new download
        // too.
        _isLate = false;
        _content["/plans/winter"] = Winter;
        // Leaving and opening again is what gives the bundle its second chance. A failed first
        // attempt must not be remembered as final.
        Bg.C.picker.ExitFeature();
        _client.Run(2);
        Assert.Contains("winter-icon", OpenLounge());
    }

    [Fact]
    public void The_mist_of_a_road_rises_though_the_next_tiers_looks_cant_be_had()
    {
        Milestones.MilestoneMist(Scene.Current.Root);
        var road = Bg.C.milestone;
        // Index 1 is the second entry, that of the tier which the road reaches below. Nothing is
        // stored under this path, so its looks fail to load.
        road.activePlan!.assetPaths[1].loungePath = "plans/winter";
        _client.Stage.RunUntilReal(() => road.GetSubView<MilestoneTransitionView>()?.isInside == true);
        Assert.Equal(2, road.currentTier);
        _client.Run(1);

        // The road stays locked after this answer until the mist has gone. If the failed download
        // held up the transition, the wait below would not end.
        Answers.Receive("CC{0,I,I,{I,I,I},P,1,0,60,{},{},{},{}}");
        Assert.False(road.isInteractable);
        _client.Stage.RunUntilReal(() => road.isInteractable);
        Assert.False(road.GetSubView<MilestoneTransitionView>()!.isInside);
        Assert.Contains("milestone-button", Pictures(road.popup!.Node));
    }

    [Theory]
    [InlineData(true, "winter-icon", "WINTER DICE")]
    [InlineData(false, "quests-icon", "JADE DICE")]
    public void A_quest_brings_pictures_and_a_title_of_its_own_if_they_can_be_had(
        bool isThere,
        string icon,
        string title
    )
    {
        // Without the bundle the server answers 404, and the quest has to fall back on its own
        // icon and title. With it, the CTA text of the bundle becomes the title.
        if (isThere)
            _content["/plans/winter"] = Bundle(
                ("pictures.txt", "winter-icon hat.svg"),
                ("art/hat.svg", Hat),
                (
                    "texts/BundleTextMap.txt",
                    "<BundleTextMap><CTA><key lang='en' text='WINTER DICE'/></CTA></BundleTextMap>"
                )
            );
        Quests.Open(points: 0, looks: "plans/winter");
        Fetch();
        Bg.C.quest.OpenDiceQuest(show: true, fifo: true);
        _client.Stage.RunUntilReal(() => Bg.C.popups.activePopup is DynamicQuestPopup { isDisplayed: true });
        _client.Run(0.1);
        var popup = Bg.C.popups.activePopup!.Node;
        Assert.Contains(icon, Pictures(popup));
        Assert.Equal(title, popup.Descendant("titleTxt")!.Get<TextField>()!.text);
    }

    [Fact]
    public void A_quest_can_come_with_a_road_of_its_own()
    {
        // In a pictures.txt inside a feature's folder, names are written without the feature:
        // "icon" under features/winter becomes "winter-icon". In one at the top of the archive the
        // full name is written.
        _content["/plans/winter"] = Shipped(
            "promoQuest",
            ("features/winter/pictures.txt", "icon hat.svg"),
            ("features/winter/art/hat.svg", Hat)
        );
        Quests.Open(points: 904, kind: "N", looks: "plans/winter");
        Fetch();
        Bg.C.quest.OpenDiceQuest(show: true, fifo: true);
        _client.Stage.RunUntilReal(() => Bg.C.popups.activePopup is QuestBonanzaPopup { isDisplayed: true });
        _client.Run(0.1);
        var popup = Bg.C.popups.activePopup!.Node;
        Assert.Contains("winter-icon", Pictures(popup));
        // The dice come from the views of the shipped feature, which shows that these were carried
        // over along with the new picture.
        Assert.Equal(6, popup.FindAll<QuestDieView>().Count);
    }

    [Fact]
    public void What_is_bought_over_a_lounge_is_shown_there_and_counts_however_the_player_leaves()
    {
        Pickers.Prepare();
        OpenLounge();
        var (lounge, coins) = (Bg.C.popups.GetActivePopup<IPurchasePopup>()!, Bg.M.player.balance);
        Assert.True(lounge.TryPurchase(Gallery.Goods.Read("{{C,100}}"), 0));
        Assert.True(lounge.TryPurchase(Gallery.Goods.Read("{{C,30}}"), 0));
        // Both purchases were accepted, but just the first one's 100 coins count so far; the 30 of
        // the second wait behind the success view.
        Assert.Equal(coins + 100, Bg.M.player.balance);
        Assert.True(Bg.C.picker.GetSubView<FeaturePurchaseSuccessfullView>()!.isActive);

        Bg.C.picker.ExitFeature();
        _client.Run(2);
        // Leaving without closing the success views must still pay out the rest: 100 + 30 = 130.
        Assert.Equal(coins + 130, Bg.M.player.balance);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_plan_may_have_a_button_of_its_own(bool isMissedAtFirst)
    {
        var own = Bundle(("features/winter/views/button.xml", "<view><picture name='hat' sprite='crown' /></view>"));
        if (!isMissedAtFirst)
            _content["/plans/winter"] = own;
        Fetch();
        // The first two names keep the feature's own looks, and the third is the bundle that
        // brings the button.
        PlanWinter("picker,picker,plans/winter");
        Bg.V.ShowLobby();
        var button = Bg.V.lobby!.sideGamesContainer.Descendant("picker")!;
        if (isMissedAtFirst)
        {
            // Waiting for the ordinary image makes sure that the fallback is in place before the
            // bundle appears on the server.
            _client.Stage.RunUntilReal(() => button.Descendant("buttonImage")!.Get<Picture>()!.Sprite != null);
            _content["/plans/winter"] = own;
            // The plan itself is unchanged; raising the event makes the button look for its bundle
            // again.
            Bg.C.picker.onPlanChanged.Raise();
        }
        _client.Stage.RunUntilReal(() => button.Descendant("hat") != null);
        Assert.False(button.Descendant("buttonImage")!.Active);
    }

    [Theory]
    [InlineData("messages/winter")]
    [InlineData("messages/winter.bundle")]
    public void A_game_of_luck_can_come_with_its_message(string source)
    {
        _content[$"/{source}"] = Shipped("luckyBoxes");
        var prizes = string.Join(',', Enumerable.Repeat("""[{"gTe":"C","quy":5}]""", 5));
        // With two dollar signs, two braces in a row would count as part of an interpolation, so
        // the closing braces at the end are kept apart by spaces.
        var offer = $$"""{"aId":2,"aVe":{"vae":"a","ePId":"a"},"dCt":{"cot":1,"gSLt":[{{prizes}}] } }""";
        var message = JsonNode.Parse($$"""{"tId":"RA","src":"{{source}}","acs":[{{offer}}]}""")!.AsObject();
        var popup = Bg.C.ims.imsFactory.CreateImsPopup(IMSModelParser.ParseInteractionZone("m", message)!, 0);
        _client.Stage.RunUntilReal(() => popup.State != PromiseState.Pending);
        // The cast in the assertion gives the popup, which is then removed so that it doesn't
        // outlive the test.
        Assert.IsType<LuckInteractivePopup>(popup.Value).DestroyPopup();
    }

    [Theory]
    [InlineData(true, nameof(FeaturePlanPopup))]
    [InlineData(false, nameof(PaymentSuccessfulPopup))]
    public void Whoever_has_bought_a_calendar_sees_it_on_a_slow_line_or_is_thanked(bool hasBundle, string shown)
    {
        if (hasBundle)
            _content["/messages/winter"] = Shipped(
                "giftPlan",
                ("features/winter/pictures.txt", "icon hat.svg"),
                ("features/winter/art/hat.svg", Hat)
            );
        Exhibit.Find("GiftPlan")!.Fill(new Node("plan", Bg.V.backLayer).Stretch());
        _client.Run(1);
        // Clears what the exhibit has opened, so that the popup awaited at the end can only come
        // from the purchase.
        Bg.C.popups.ClearAllPopups();
        var days = string.Join(
            ',',
            Enumerable.Repeat("""{"aId":18,"aVe":{"vae":"a"},"dCt":{"gLt":[{"gTe":"C","quy":5}]}}""", 7)
        );
        var offers = JsonNode.Parse($$"""{"src":"messages/winter","acs":[{{days}}]}""")!.AsObject();
        Bg.C.ims.imsHandler.AddIZone("giftPlan", IMSModelParser.ParseInteractionZone("giftPlan", offers));
        // Held from before the purchase, so that the calendar's bundle can't arrive early.
        _isLate = true;
        var calendar = new PurchaseResult(0, new(), new(), IsTestUser: false, RaffleWinningIndex: 0, AreKnown: true);
        // Reports a completed purchase directly, without going through a shop.
        Bg.C.store.purchases.OnPurchaseCompletedCallback!(new("1.99_usd_calendar", calendar));
        // The stage's time moves on while the answer is still held. A client that gave up in this
        // span would thank the player even where the calendar can be had.
        _client.Run(8);
        _isLate = false;
        _client.Stage.RunUntilReal(() => Bg.C.popups.activePopup?.GetType().Name == shown);
    }

    [Fact]
    public void The_store_can_have_buttons_of_its_own_and_others_for_what_stands_out()
    {
        // Two names on two lines share one drawing; the test compares names, so that is enough to
        // tell the buttons apart.
        _content["/plans/winter"] = Bundle(
            ("pictures.txt", "winter-buy_btn hat.svg\nwinter-promo_buy_btn hat.svg"),
            ("art/hat.svg", Hat)
        );
        // The first pack carries the tag "B" and the second has none. The expected names follow
        // this order: the promo button, then the plain one.
        Purchases.Stock(
            """
            {
              "tId": "Z1", "src": "plans/winter",
              "pks": [
                { "pId": "2", "cot": 1.99, "tag": "B", "gLt": [{ "gTe": "C", "quy": 12000 }] },
                { "pId": "1", "cot": 0.99, "gLt": [{ "gTe": "C", "quy": 5000 }] }
              ]
            }
            """
        );
        Fetch();
        Bg.C.ims.ShowCashier();
        _client.Stage.RunUntilReal(() => Bg.C.popups.activePopup is BgImsCashierPopup { isDisplayed: true });
        // A button that isn't painted with a picture gives null here, and then an empty name, so
        // the comparison fails with a readable list instead of an exception.
        var buttons = Bg
            .C.popups.activePopup!.Node.FindAll<IMSOfferView>()
            .Select(offer => offer.Node.Descendant("actionBtn")!.Get<Panel>()!.Painter as PicturePainter);
        Assert.Equal(["winter-promo_buy_btn", "winter-buy_btn"], buttons.Select(button => $"{button?.Rest}"));
    }

    [Fact]
    public void A_message_dresses_a_view_that_the_game_has()
    {
        // The bundle has a picture but no view. The popup's layout must therefore come from the
        // game, chosen by the template "gift".
        _content["/messages/winter.bundle"] = Bundle(("pictures.txt", "winter-gift hat.svg"), ("art/hat.svg", Hat));
        var popup = BundlePromotionPopup.CreateAsync(
            new()
            {
                Id = "m",
                Source = "messages/winter.bundle",
                TemplateId = "gift",
            }
        );
        _client.Stage.RunUntilReal(() => popup.State != PromiseState.Pending);
        Assert.Contains("winter-gift", Pictures(popup.Value.Node));
        popup.Value.DestroyPopup();
    }

    [Fact]
    public void A_banner_can_be_a_view_of_its_own()
    {
        _content["/banners/winter"] = Bundle(
            (
                "views/banner.xml",
                """
                <view>
                  <picture name="hat" sprite="crown" />
                  <text name="CoinsMoreText" /><node name="TimerBG"><text name="TimerText" /></node>
                  <button name="ActionButton" />
                </view>
                """
            )
        );
        Bg.V.ShowLobby();
        // The 30 given here is what the banner later shows as "30%", and the action is what a
        // click on its button carries out.
        var action = new JsonObject
        {
            ["aId"] = BgIMSConsts.ACTION_SHOW_SETTING,
            ["dCt"] = new JsonObject { ["pMe"] = 30 },
        };
        // The banner ends 7200 seconds from now, which is two hours. The timer may read 02:00:00
        // or already 01:59:59, so the pattern below accepts both hours.
        var banner = new JsonObject
        {
            ["mTe"] = "B",
            ["lon"] = "L1",
            ["src"] = "banners/winter",
            ["iBe"] = 1,
            ["vLt"] = new JsonObject { ["exs"] = Now.Seconds + 7200, ["iVe"] = 1 },
            ["acs"] = new JsonArray(action),
        };
        var events = new JsonObject { ["1"] = new JsonObject { ["des"] = new JsonArray() } };
        Bg.C.ims.ParseImsResponse(
            new()
            {
                ["ims"] = new JsonObject
                {
                    ["iZMp"] = new JsonObject { ["b"] = banner },
                    ["evs"] = events,
                },
            }
        );
        _client.Stage.RunUntilReal(() => Bg.V.lobby!.Node.Descendant("hat") != null);
        var view = Bg.V.lobby!.Node.Find<IMSBannerView>()!.Node;
        // The standard parts of the banner still exist in the tree but must be switched off, or
        // they would show along with the bundle's view.
        Assert.DoesNotContain(new[] { "picture", "more", "timer" }, name => view.Descendant(name)!.Active);
        Assert.Equal("30%", view.Descendant("CoinsMoreText")!.Get<TextField>()!.text);
        Assert.Matches("^0[12]:..:..$", view.Descendant("TimerText")!.Get<TextField>()!.text);
        view.Descendant("ActionButton")!.Get<Button>()!.Click();
        _client.Run(1);
        Assert.IsType<SettingsPopupNew>(Bg.C.popups.activePopup);
    }

    [Fact]
    public void What_has_a_name_is_a_picture_or_a_view()
    {
        // The name "hat" is listed twice, and the later entry must win: it leads to a view, while
        // the earlier one names a picture that isn't stored. The ending in capitals checks that
        // case doesn't matter, and the entry without a name must do no harm.
        _content["/getAssetPathList"] =
            """
            {"getAssetPathList":{"aLt":[
                {"nae":"hat","pah":"hats/old.svg"}, {"nae":"hat","pah":"hats/red.BUNDLE"},
                {"nae":"","pah":"hats/red.BUNDLE"}, {"nae":"badge","pah":"badge.svg"}, {"nae":"coat","pah":"coat.bundle"}
            ]}}
            """u8.ToArray();
        _content["/hats/red.BUNDLE"] = Bundle(("views/hat.xml", "<view><picture name='hat' sprite='crown' /></view>"));
        _content["/badge.svg"] = Encoding.UTF8.GetBytes(Hat);

        var view = Load("hat")!;
        Assert.True(view is { IsTemplate: true, IsSprite: false });
        Assert.NotNull(view.LoadedTemplate!.Create(Scene.Current.Root).Descendant("hat"));
        Assert.True(Load("badge") is { IsTemplate: false, IsSprite: true });
        // "coat" is listed but its bundle gives 404, while "shoe" isn't listed at all. Both must
        // end in null and not in a wait without end.
        Assert.Null(Load("coat"));
        Assert.Null(Load("shoe"));

        BannerLoadResult? Load(string name)
        {
            var visual = Bg.C.ims.LoadBannerVisual(name);
            _client.Stage.RunUntilReal(() => visual.State != PromiseState.Pending);
            return visual.Value;
        }
    }

    /// <summary>Packs a feature's shipped content as a bundle called winter.</summary>
    /// <param name="own">Files that are added, or take the place of the shipped ones.</param>
    private static byte[] Shipped(string feature, params (string File, string Text)[] own)
    {
        var shipped = BgAssetsCollection.shipped.Source;
        // Paths are renamed first, for example features/giftPlan/pictures.txt to
        // features/winter/pictures.txt, so files in own must be given with their new paths to
        // replace a shipped one. Without the exclusion the archive would hold two entries of the
        // same name. Prefixes inside the texts are renamed as well, so that "giftPlan-" turns into
        // "winter-" and the views find the bundle's pictures.
        return Bundle([
            .. shipped
                .List($"features/{feature}")
                .Select(file =>
                    (File: file.Replace(feature, "winter"), Text: Encoding.UTF8.GetString(shipped.Read(file)!))
                )
                .ExceptBy(own.Select(file => file.File), file => file.File)
                .Select(file => (file.File, file.Text.Replace($"{feature}-", "winter-"))),
            .. own,
        ]);
    }

    /// <summary>
    /// Packed anew at each access, so no two tests share the array.
    /// </summary>
    private static byte[] Winter => Bundle(("pictures.txt", "winter-icon hat.svg"), ("art/hat.svg", Hat));

    private static void PlanWinter(string bundles = "plans/winter,plans/winter")
    {
        Pickers.Prepare();
        // Doubled braces stand for single ones, so by default the list in the middle reads
        // {{plans/winter,plans/winter},{picker-icon,picker-button}}: first the bundles, then the
        // names of the feature's own pictures to fall back on. The plan ends 900 seconds from now,
        // well after the test.
        Answers.Receive($"P1{{0,77,0,{Now.Seconds + 900},0,0,{{{{{bundles}}},{{picker-icon,picker-button}}}},12,3}}");
    }

    /// <returns>The names of the pictures in the lounge.</returns>
    private List<string> OpenLounge()
    {
        // Skipped for a late server, because Fetch waits until the load has settled, and a held
        // answer would keep it waiting.
        if (!_isLate)
            Fetch();
        Bg.C.picker.OpenPopup(show: true, fifo: true).Done();
        // Only the stage's own time ends the wait for an answer that doesn't come.
        if (_isLate)
            Assert.True(_client.Stage.RunUntil(IsOpen));
        else
            _client.Stage.RunUntilReal(IsOpen);
        return Pictures(Bg.C.picker.popup!.Node);
    }

    private static bool IsOpen() => Bg.C.picker.popup is { isDisplayed: true };

    /// <summary>
    /// Loads the plan's bundle while the stage's time stands still, so that a slow machine doesn't look like a slow server.
    /// </summary>
    private void Fetch()
    {
        // Asks for the same bundle as the plan does, so that it has already been loaded or refused
        // when the lounge opens.
        var load = Bg.C.assetBundles.GetAllAssets(Bg.C.dynamicAssets.ResolveUploaderBundlePath("plans/winter"));
        // A failure is an expected result here, as some tests leave the bundle out or break it;
        // the wait below ends on failure as well as on success.
        load.DoneQuietly();
        _client.Stage.RunUntilReal(() => load.State != PromiseState.Pending);
    }

    /// <summary>
    /// Hidden pictures are listed too. An assertion that a name is absent thus covers the whole
    /// tree, but one that it is present doesn't prove that the picture can be seen.
    /// </summary>
    private static List<string> Pictures(Node view) =>
        [.. view.FindAll<Picture>(includeInactive: true).Select(picture => $"{picture.Sprite}")];

    private static byte[] Bundle(params (string File, string Text)[] files)
    {
        using var archive = new MemoryStream();
        // The archive writes its directory when it is disposed, so this block must end before the
        // bytes are taken. The stream is left open for that.
        using (var zip = new ZipArchive(archive, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (file, text) in files)
            {
                // An archive being created allows one open entry at a time; each is closed at the
                // end of its round, before the next is made.
                using var entry = zip.CreateEntry(file).Open();
                entry.Write(Encoding.UTF8.GetBytes(text));
            }
        return archive.ToArray();
    }

    private async Task Serve()
    {
        while (_server.IsListening)
            try
            {
                // Throws when the listener is closed. The exception is swallowed below, and the
                // loop's condition then ends the task.
                var context = await _server.GetContextAsync();
                while (_isLate)
                    await Task.Delay(1);
                // AbsolutePath leaves out the query, so a request with parameters still finds its
                // content.
                var found = _content.GetValueOrDefault(context.Request.Url!.AbsolutePath);
                context.Response.StatusCode = found == null ? 404 : 200;
                context.Response.Close(found ?? [], willBlock: false);
            }
            catch (Exception error) when (error is HttpListenerException or ObjectDisposedException) { }
    }
}
