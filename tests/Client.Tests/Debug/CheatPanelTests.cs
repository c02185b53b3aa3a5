/*
 * Drives the cheat tools as a tester would, by keys, clicks and typed text, and also calls cheats
 * directly. Each test opens a client through Open, lets frames pass after an input so that the
 * views can react, and then looks at the model, the node tree, the log or the client's list of
 * problems. SampleTester at the end is a class of cheats made for these tests: its methods write
 * down how they were called, which shows how typed text becomes arguments.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Debug;

/// <summary>The developers' tools, above all the cheat panel, which is made from the methods that are marked as cheats.</summary>
public sealed class CheatPanelTests
{
    /// <summary>
    /// Blanks around a number are ignored, but "5.0" is no int, so the cheat isn't called and
    /// Called stays empty. In a list, empty items are dropped: "1, 2,,3" gives three numbers and
    /// "," an empty array, with which the cheat is still called. One bad item, as in "1, x",
    /// prevents the call. Without any text, SetColor gets the first colour and 0.
    /// </summary>
    [Theory]
    [InlineData("SetBeans", "5", "beans 5")]
    [InlineData("SetBeans", " 5 ", "beans 5")]
    [InlineData("SetBeans", "5.0", "")]
    [InlineData("SetBalls", "1, 2,,3", "balls 1;2;3")]
    [InlineData("SetBalls", ",", "balls ")]
    [InlineData("SetBalls", "1, x", "")]
    [InlineData("SetColor", "", "color Red 0")]
    [InlineData("Throw", "", "thrown by the tester")]
    public void A_row_calls_its_method_with_what_is_typed(string method, string text, string called)
    {
        using var client = Open(isDebug: true);
        var panel = OpenPanel(client)!;
        // The label sits inside a button, and that button's parent is the row. Inactive labels are
        // searched too, so the row is found before its page is open.
        var row = Labelled(panel, CheatViewCreator.ConvertCamelCaseToWords(method))
            .Node.FindAbove<Button>()!
            .Node.Parent!;
        if (row.Find<TextInput>(includeInactive: true) is { } input)
            input.Text = text;

        // The page must be opened, and a frame must pass, before the row's own button is looked
        // up, because that search leaves out inactive nodes.
        Labelled(panel, "Sample Kit").Node.FindAbove<Button>()!.Click();
        client.Run();
        row.Find<Button>()!.Click();

        Assert.Equal(called, SampleTester.instance.Called);
        Assert.Empty(client.Problems);
    }

    /// <summary>
    /// Opening the menu creates every page, so a row whose fields don't suit its cheat would end in a problem here.
    /// </summary>
    [Fact]
    public void The_menu_has_a_page_for_each_table_of_cheats()
    {
        using var client = Open(isDebug: true);
        client.Stage.Scene.System<Keyboard>().Down(Key.F3);
        client.Run();
        var menu = client.Stage.Scene.Root.Find<BgDebugView>()!.Node;
        var pages = menu.FindAll<BaseCheatsView>(includeInactive: true);
        Assert.All(pages, page => Assert.NotEmpty(page.Node.FindAll<Button>(includeInactive: true)));
        Labelled(menu, "Inventory").Node.FindAbove<Button>()!.Click();
        client.Run();
        // Only active pages are searched this time, so exactly one may be left after the click,
        // and it must be the one that was chosen.
        Assert.IsType<InventoryCheatsView>(Assert.Single(menu.FindAll<BaseCheatsView>()));
        Assert.Empty(client.Problems);
    }

    [Fact]
    public void A_row_for_two_numbers_says_why_nothing_comes_of_it()
    {
        using var client = Open(isDebug: true);
        var page = BaseCheatsView.Create(typeof(CraftingCheatsView), client.Stage.Scene.Root);
        // Only this field is filled in; the row's other number is left as it is, and the press
        // must end in a log entry instead of a call.
        page.Descendant("_inputMultiplier")!.Get<TextInput>()!.Text = "2";
        page.Descendant("_spinSlots")!.Get<Button>()!.Click();
        // The odd spelling is that of the logged message, which is compared letter by letter.
        Assert.Contains(
            "ParametersCheatCommand failed on buttton:_spinSlots",
            Bg.error.Compose(BgErrorController.LogSource.UserRequest, "", null)
        );
    }

    /// <summary>
    /// Where a cheat doesn't belong, or without a server, it may have no effect, but it never fails. Those for which a tester types
    /// a text are left out.
    /// </summary>
    [Fact]
    public void Every_button_can_be_pressed_at_any_time()
    {
        using var client = Open(isDebug: true);
        SampleLobby.Fill(level: 50);
        SampleLobby.Show();
        var failed = new List<string>();
        // One client serves all cheats, so each runs in the state that the ones before it have
        // left behind.
        foreach (var type in CheatAttributesHandler.GetCheatClassesFromAllAssemblies())
        foreach (var method in CheatAttributesHandler.GetCheatMethods(type))
        {
            // SetColor(Color, int), for example, is called with Red and 1. A string parameter
            // yields null, and that makes the loop skip the whole cheat.
            var values = method.GetParameters().Select(value => Sample(value.ParameterType)).ToArray();
            // Without a server, the client has no connection that could be renewed.
            if (values.Contains(null) || method.Name == nameof(GeneralTester.Reconnect))
                continue;
            // This exception is an accepted answer of a cheat that can't work alone. Any other
            // that gets out of the call ends the test at once, before the remaining cheats are
            // tried.
            try
            {
                CheatAttributesHandler.Call(method, type, values);
            }
            catch (NeedsServerException) { }
            // Some frames pass before the log is read, so that what goes wrong shortly after the
            // call is still put down to this cheat.
            client.Run(0.1);
            var log = Bg.error.Compose(BgErrorController.LogSource.UserRequest, "", null).Split('\n');
            failed.AddRange(
                log.Where(line => line.Contains(" failed with "))
                    // Only the server's plan says where a lounge's looks are.
                    .Concat(client.Problems.Where(problem => !problem.Contains("AssetBundle url is empty")))
                    .Select(problem => $"{type.Name}.{method.Name}: {problem}")
            );
            // Otherwise the next cheat would be blamed for these problems as well.
            client.Problems.Clear();
        }
        Assert.Empty(failed);

        // Enumerations need their own case, since Convert.ChangeType can't turn the number 1 into
        // an enumeration.
        static object? Sample(Type type) =>
            type == typeof(int[]) ? new[] { 1 }
            : type == typeof(string) ? null
            : type.IsEnum ? Enum.GetValues(type).GetValue(0)
            : Convert.ChangeType(1, type, System.Globalization.CultureInfo.InvariantCulture);
    }

    [Fact]
    public void A_made_up_game_opens_without_a_server()
    {
        using var client = Open(isDebug: true);
        SampleLobby.Fill(level: 50);
        SampleLobby.Show();
        GameViewTester.Command_StartGame();
        client.Run(1);
        Assert.True(Bg.V.HasGame());
        Assert.Equal("Yvra", Bg.M.opponent.nickname);
        Assert.Empty(client.Problems);
    }

    [Fact]
    public void Goods_are_made_from_a_few_numbers_if_their_kind_is_known()
    {
        using var client = Open(isDebug: true);
        // Six goods are described and five come out: nothing is made of the one with "c", as the
        // codes are case-sensitive. The rest keep their order, and the two equal coins are not
        // merged into one.
        QuillmarTestGoods[] described =
        [
            QuillmarTestGoodsExtensions.Coins(5),
            QuillmarTestGoodsExtensions.Coins(5),
            new("c", 0, 1),
            QuillmarTestGoodsExtensions.Pack(3, maxRarity: 4),
            QuillmarTestGoodsExtensions.FakeGood(111, 2),
            QuillmarTestGoodsExtensions.Sticker(1, id: 8, setId: 2, isNew: true),
        ];
        var goods = QuillmarTestGoodsUtils.CreateGoodsFromTestGoodsList(described).Goods;
        Assert.Equal(["C 5", "C 5", "K 3", "BF 2", "SC 1"], goods.Select(good => $"{good.TypeCode} {good.Quantity}"));
        // The pack stands at index 2 because the unknown good before it has been left out. Its
        // highest rarity serves as its ID, too.
        Assert.Equal((4, 4), (((GoodCollectiblePack)goods[2]).MaxRarity, goods[2].ID));
    }

    [Fact]
    public void A_text_is_found_by_its_words_and_read_in_every_language()
    {
        const string Key = "mega bonus collect button";
        using var client = Open(isDebug: true);
        // The words are passed in lower case, so the key is found only if the search ignores case.
        TextTester.FindKeys(Bg.M.text.GetText(Key).ToLowerInvariant());
        TextTester.LogTranslations(Key);
        var log = Bg.error.Compose(BgErrorController.LogSource.UserRequest, "", null);
        Assert.Contains($"{Key}: {Bg.M.text.GetText(Key)}", log);
        // A language whose name is logged without any text behind it fails here.
        Assert.All(Enumeration.GetAll<BgLang>(), lang => Assert.Matches($"{lang.name}: \\S", log));
    }

    /// <summary>
    /// The first text has a bare ampersand, which strict XML forbids, and must be accepted all the
    /// same. The second is not well-formed and fails while it is read as XML; the third is
    /// well-formed, but its root is no map, so it fails one step later. After either mistake the
    /// key has no text.
    /// </summary>
    [Theory]
    [InlineData("<map><key label='k' text='Tea & cake'/></map>", "Tea & cake", "")]
    [InlineData("<map><key label='k' text='Tea'></map>", "", "xmlString ToXmlDocument  error:")]
    [InlineData("<cap><key label='k' text='Tea'/></cap>", "", "Parse XmlDocument error:")]
    public void A_translation_is_tried_from_the_clipboard(string copied, string shown, string mistake)
    {
        using var client = Open(isDebug: true);
        client.Stage.Scene.System<Clipboard>().Text = copied;
        TextTester.TryTexts();
        Assert.Equal(shown, Bg.M.text.GetText("k"));
        Assert.Contains(mistake, Bg.error.Compose(BgErrorController.LogSource.UserRequest, "", null));
        TextTester.RestoreTexts();
    }

    [Fact]
    public void The_players_of_boards_stand_by_countries_as_in_the_older_leagues()
    {
        using var client = Open(isDebug: true);
        LeaderBoardRowModel Row(string name, string country, double score) =>
            new()
            {
                nickname = name,
                country = country,
                score = score,
                prizeAmount = 100,
            };
        // Ann stands on two boards, and counts once.
        Bg.M.leaderboard.allLeaderboardsDataArr = new()
        {
            [1] = [Row("Ann", "PT", 40), Row("Bo", "SE", 70), Row("Cy", "PT", 50)],
            [2] = [Row("Ann", "PT", 40)],
        };
        SharedRecordsTester.LogLeagues();
        SharedRecordsTester.LogLeaderboards();
        SharedRecordsTester.LogBonuses();

        // PT has 40 + 50 = 90; with Ann counted twice it would be 130. Countries are ranked by
        // their sum, so PT comes before SE although Bo has the best single score.
        Assert.Equal(
            [(1, "PT", 90.0), (2, "SE", 70.0)],
            Bg.M.leagues.leagueCountriesLeaderboard.Select(row => (row.rank, row.nickname!, row.score))
        );
        Assert.Empty(client.Problems);
    }

    /// <summary>Parameters entered in the cheat panel are read like those of a link that has opened the program.</summary>
    [Fact]
    public void Parameters_of_the_next_start_can_be_written_down()
    {
        using var client = Open(isDebug: true);
        var page = BaseCheatsView.Create(typeof(OverwriteParamsCheatsView), client.Stage.Scene.Root);
        page.Descendant("btnAddParam")!.Get<Button>()!.Click();
        page.Descendant("_key")!.Get<TextInput>()!.Text = "bc";
        // The value contains the characters that separate the parameters of a link. Unless they
        // are escaped when written and restored when read, "bc=A&B=C" would give only "A".
        page.Descendant("_value")!.Get<TextInput>()!.Text = "A&B=C";
        page.Descendant("btnLaunch")!.Get<Button>()!.Click();

        // A link that is opened before the next start has its own parameters.
        client.Stage.Scene.SetSingle(new LaunchAddress("game://play?bc=D"));
        // The link's code comes first, and reading it must not use up the parameters written down
        // before. Those take effect only with HandleParams.
        Bg.C.external.UpdateExternalParams();
        Assert.Equal("D", Bg.M.player.bonusCode);

        Bg.C.external.HandleParams();
        Assert.Equal("A&B=C", Bg.M.player.bonusCode);
    }

    /// <summary>The button acts when it is pressed: at its release, the moment to be frozen would be over.</summary>
    [Fact]
    public void A_press_freezes_the_game_and_the_next_lets_it_go_on()
    {
        using var client = Open(isDebug: true);
        StatsView.Toggle();
        client.Run();
        var scene = client.Stage.Scene;
        // The first press must stop the clock and the second start it again. The scale is checked
        // before the release, since a button that acted on release would pass a later check.
        foreach (var scale in (double[])[0, 1])
        {
            var place = scene.Root.Find<BetterToggleButton>()!.Node.WorldCenter;
            scene.System<Pointer>().Press(place);
            client.Run();
            Assert.Equal(scale, scene.Clock.Scale);
            scene.System<Pointer>().Release(place);
            client.Run();
        }
        Assert.Empty(client.Problems);
    }

    [Fact]
    public void All_pictures_of_a_bundle_hang_there_until_somebody_touches_them()
    {
        using var client = Open(isDebug: true);
        Test_LoadAllSpritesFromBundle.DoTest("picker");
        client.Run(1);
        Assert.NotEmpty(Bg.C.popups.GetActivePopup<ProxyPopup>()!.Node.FindAll<Picture>());

        // A press without a release is enough to close the popup.
        client.Stage.Scene.System<Pointer>().Press(new(640, 360));
        client.Run(1);
        Assert.Null(Bg.C.popups.activePopup);
        Assert.Empty(client.Problems);
    }

    [Fact]
    public void Without_the_debug_option_there_is_no_panel()
    {
        // Open calls CheatViewInit.Create here, too, so it is the setting alone that keeps the
        // panel away.
        using var client = Open(isDebug: false);
        Assert.Null(OpenPanel(client));
        Assert.Null(client.Stage.Scene.Root.Find<CheatViewInit>(includeInactive: true));
        Assert.DoesNotContain("X5", Bg.C.commander.Commands.Keys);
    }

    [Fact]
    public void A_feature_answers_without_a_server_until_it_is_switched_back()
    {
        using var client = Open(isDebug: true);
        Bg.M.isNewPiggy = true;
        PiggyEvolutionTester.instance.ToggleMockData();
        client.Run(0.1);
        Assert.Equal((1, 333L), (Bg.C.piggyEvolution.model.tierOrderId, Bg.C.piggyEvolution.cap));

        PiggyEvolutionTester.SetPiggyTier(4);
        client.Run(1);
        Assert.Equal(4, Bg.C.piggyEvolution.model.tierOrderId);

        PiggyEvolutionTester.instance.ToggleMockData();
        // With the mock data switched off, nothing answers in place of the server any more, so
        // sending fails.
        Assert.False(Bg.C.comms.Send(PiggyEvolutionDebugCommand.PurgeUserPlan()));
        Assert.Empty(client.Problems);
    }

    private static ClientStage Open(bool isDebug)
    {
        var client = new ClientStage(settings: new InitParams { debug = new() { isOn = isDebug } });
        CheatViewInit.Create();
        return client;
    }

    /// <summary>
    /// Presses the panel's key and lets a frame pass. The result is null if no panel has been made,
    /// which is what the test without the debug option expects.
    /// </summary>
    private static Node? OpenPanel(ClientStage client)
    {
        client.Stage.Scene.System<Keyboard>().Down(Key.F2);
        client.Run();
        return client.Stage.Scene.Root.Find<CheatViewCreator>(includeInactive: true)?.Node;
    }

    /// <summary>
    /// The text must match exactly and occur once below the node: Single throws if no label or more
    /// than one has it.
    /// </summary>
    private static Label Labelled(Node panel, string text) =>
        panel.FindAll<Label>(includeInactive: true).Single(label => label.Text == text);
}

/// <summary>A class of cheats like those of the features.</summary>
[CheatClass("SampleKit")]
public sealed class SampleTester : FeatureTester<SampleTester>
{
    /// <summary>An enumeration as a cheat's parameter.</summary>
    public enum Color
    {
        /// <summary>
        /// Must stay first: an empty field and the sample value for enumerations both lead to the
        /// first member.
        /// </summary>
        Red,
        Blue,
    }

    /// <summary>
    /// Nothing sets this back, so a test that expects no call needs an instance on which no cheat
    /// has run yet.
    /// </summary>
    public string Called { get; private set; } = "";

    [CheatMethod]
    public static void SetBeans(int beans) => instance.Called = $"beans {beans}";

    [CheatMethod]
    public static void SetBalls(int[] balls) => instance.Called = $"balls {string.Join(';', balls)}";

    [CheatMethod]
    public static void SetColor(Color color, int shade) => instance.Called = $"color {color} {shade}";

    /// <summary>
    /// Unlike the other cheats this one isn't static, so it shows whether the panel calls it on the
    /// shared instance or on another object.
    /// </summary>
    [CheatMethod]
    public void Throw() => Called = $"thrown by the {(this == instance ? "tester" : "wrong one")}";
}
