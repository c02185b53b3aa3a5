/*
 * Runs the features inside a plain host program and plays them over HTTP against a real
 * `GameServer`. The constructor starts the server in a temporary folder, opens the host with its
 * address and waits for the features' plans. Stage and server share one clock, so `Await` can pass
 * time quickly and still wait for answers. Some tests act through the controllers with `Open`,
 * `Play` and `Leave`, while others build signed requests themselves with `Post` to see how the
 * server judges them.
 */
using System.Net.Http.Json;
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.Json.Nodes;
using Kestrune.Content;
using Kestrune.Embedding;
using Kestrune.Gallery;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Features;

/// <summary>Features in a program without the game, played over HTTP against the real server.</summary>
public sealed class HostJourneyTests : IDisposable
{
    private const int Level = 20;

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly Headless _stage = new();
    /// <summary>
    /// Whatever fails in the scene is gathered here, shown when a wait fails, and asserted to be
    /// empty at the end.
    /// </summary>
    private readonly List<string> _problems = [];
    private readonly GameServer _server;
    private readonly InitParams _settings;
    private readonly PlainHost _host;
    /// <summary>
    /// Kept from the host's login, so that a test can log the same device in again.
    /// </summary>
    private string _device = "";

    public HostJourneyTests()
    {
        // Attached before anything is opened, so that failures during the start are noted too.
        _stage.Scene.Failed += problem => _problems.Add($"{problem}");
        var options = new ServerOptions
        {
            DataFolder = _folder,
            Experience = Levels.Start(Level),
            Debug = true,
            Luck = 5,
            Time = _stage.Time,
        };
        // Started on the thread pool, since blocking here on a task that wants to continue in the
        // test's own context could lock up.
        _server = Task.Run(() => GameServer.StartAsync(options)).Result;
        var settings = File.ReadAllText(Path.Combine(ContentFolder.Path, "settings.json"));
        // The settings are read with the running server's address, so the server has to be started
        // first.
        _settings = InitParams.Read(settings, _server.Address);
        _host = PlainHost.Open(
            _stage.Scene,
            _server.Address,
            _settings,
            device => HostLogin.Enter(_server, _device = device)
        );
        // Plans arrive over the network, and a lounge can't be played before its feature has one.
        Await(() => Bg.C.GetFeatures().Count(feature => feature.isPlanActive) == 4);
    }

    private static QuillmarBingoController Bingo => (QuillmarBingoController)Bg.C.GetFeature("bingo");

    private static QuillmarMonopolyController Board => (QuillmarMonopolyController)Bg.C.GetFeature("diceboard");

    private static QuillmarPickerController Picker => (QuillmarPickerController)Bg.C.GetFeature("picker");

    private static QuillmarRaceController Race => (QuillmarRaceController)Bg.C.GetFeature("race");

    /// <summary>
    /// The order matters: the client stops before its server, and the server before its folder is
    /// deleted. The problems are asserted last, so that a failure doesn't keep the rest from being
    /// released.
    /// </summary>
    public void Dispose()
    {
        _stage.Dispose();
        Task.Run(async () => await _server.DisposeAsync()).Wait();
        Directory.Delete(_folder, recursive: true);
        Assert.Empty(_problems);
    }

    [Fact]
    public void Each_lounge_is_played_over_http()
    {
        Open(Bingo);
        var balls = Bingo.bingoItemsCount;
        // Several balls are drawn at once, and the balance must fall by the price of the draw,
        // which needn't be the number of balls.
        Play(Bingo, () => Bingo.DrawBalls(Bingo.multiBallAmount, Bingo.multiBallCost));
        Assert.Equal(balls - Bingo.multiBallCost, Bingo.bingoItemsCount);
        Assert.Contains(true, Bingo.progress!.tiers.SelectMany(card => card.markedTiles));
        // Awards the first card directly, so that the test doesn't depend on which balls are
        // drawn.
        Bingo.comms.AwardTiers([0]);
        Await(() => Bingo is { hasCompletedTiers: true, isInteractable: true });
        // Both are read before collecting: the old coins plus the prize must give the host's new
        // balance, and the player moves on to tier 1.
        var (coins, prize) = (_host.Coins, Bingo.GetTierGoods(0)!.GetGoodsCoinsValue());
        Play(Bingo, () => Bingo.CollectTier(0));
        Assert.Equal((1, coins + prize), (Bingo.currentNumberOfTiers, _host.Coins));
        Leave(Bingo);

        Open(Board);
        var rolls = Board.currentDiceAmount;
        Play(Board, () => Board.OnRollDiceClick(false));
        Assert.NotEqual((rolls, 0), (Board.currentDiceAmount, Board.playerCurrentTile));
        Leave(Board);

        Open(Picker);
        AssertFace(Picker.popup!.Node);
        Play(Picker, () => Picker.OnBoxClick(0));
        Assert.Equal(0, Picker.progress!.boxesState[0]);
        Leave(Picker);

        Open(Race);
        var invitation = Race.popup!.Node.Find<RaceEvolutionJoinView>()!.Node;
        // The invitation shows the name and picture that the host supplies, not ones of the
        // feature's own.
        Assert.Equal(_host.Name, invitation.Descendant("userName")!.Get<Label>()!.Text);
        AssertFace(invitation);
        Play(Race, Race.AssignToRace);
        Assert.Equal((true, 5), (Race.isRaceActive, Race.racersAmount));
        // The player has the first boat.
        Await(() => Race.popup!.Node.Find<AvatarView>() != null);
        AssertFace(Race.popup!.Node);
        Assert.True(Board.tableConfigs != null && Picker.tableConfigs != null && Race.tableConfigs != null);
    }

    /// <summary>The feature learns what the server has done from its next request.</summary>
    [Fact]
    public void An_answer_that_was_lost_shuts_nobody_in()
    {
        Open(Bingo);
        Bingo.comms.AwardTiers([0]);
        Await(() => Bingo is { hasCompletedTiers: true, isInteractable: true });
        // The server has paid the card although the client never heard so. After the lounge is
        // opened again, the player is on tier 1 and no completed card is left to collect twice.
        PlayUnheard(Bingo, "bingo/collectTierJackpot", () => Bingo.CollectTier(0));
        Assert.Equal((1, false), (Bingo.currentNumberOfTiers, Bingo.hasCompletedTiers));
        Leave(Bingo);

        Open(Board);
        var rolls = Board.currentDiceAmount;
        PlayUnheard(Board, "monopoly/rollDice", () => Board.OnRollDiceClick(false));
        Assert.NotEqual(rolls, Board.currentDiceAmount);
        Leave(Board);

        Open(Picker);
        PlayUnheard(Picker, "picker/openBox", () => Picker.OnBoxClick(0));
        Assert.Equal(0, Picker.progress!.boxesState[0]);
    }

    /// <summary>A request needs the token of the player's latest login, and a fresh signature.</summary>
    [Fact]
    public void Only_the_player_himself_is_answered()
    {
        // "S" alone means success. A wrong salt and a signature 25 hours old both give error 804,
        // and an unknown token gives 801.
        Assert.Equal("S", Ask(_host.GetLoginToken()));
        Assert.Equal("E804", Ask(_host.GetLoginToken(), salt: "another word"));
        Assert.Equal("E804", Ask(_host.GetLoginToken(), age: TimeSpan.FromHours(25)));
        Assert.Equal("E801", Ask("a foreign token"));
        // A second login of the same device makes the first token invalid, so the host's own token
        // is now refused like a foreign one.
        using var next = HostLogin.Enter(_server, _device);
        Assert.Equal("E801", Ask(_host.GetLoginToken()));
        Assert.Equal("S", Ask(next.Token));
    }

    /// <summary>The answer to a roll has got lost, and the client sends the same request again.</summary>
    [Fact]
    public void A_repeated_request_is_carried_out_once()
    {
        // Token, body and salt are the same in all three, so the signing time alone tells them
        // apart. The second request gets the first one's answer word for word, while one signed a
        // millisecond later is rolled anew.
        var now = _stage.Time.GetUtcNow().ToUnixTimeMilliseconds();
        string[] answers = [Roll(now), Roll(now), Roll(now + 1)];
        Assert.Equal(answers[0], answers[1]);
        Assert.NotEqual(answers[0], answers[2]);

        string Roll(long signedAt) => $"{Post("monopoly/rollDice", _host.GetLoginToken(), signedAt)}";
    }

    [Fact]
    public void A_feature_starts_once()
    {
        // The controller is noted before the second start, which has to leave it in place and only
        // log an error. The errors come in the order of the two calls.
        var (first, errors) = (Bingo, new List<string>());
        QuillmarLogger.OnLog += (line, _) => errors.Add(line);
        QuillmarBingoController.Initialize(_host, _host, _host, _host, _host, _host, _host, _host, "", "");
        QuillmarPickerController.Initialize(_host, _host, _host, _host, _host, _host, _host);
        Assert.Same(first, Bingo);
        Assert.Contains(
            "The Quillmar Bingo controller has already been initialized, and cannot be initialized again.",
            errors[0]
        );
        Assert.Contains("The Quillmar Picker controller has already been initialized", errors[1]);
    }

    /// <summary>Asserts that a view shows the picture that the host has of the player.</summary>
    private static void AssertFace(Node view) => Assert.Equal("fox", $"{view.Find<AvatarView>()!.image.Sprite}");

    private void Open(FeatureControllerBase feature)
    {
        feature.OpenPopup();
        Await(() => feature.popup is { isDisplayed: true });
    }

    /// <summary>
    /// The action must lock the feature at once, before any time passes. Without that check, the
    /// wait could end immediately on a feature that had never begun.
    /// </summary>
    private void Play(FeatureControllerBase feature, Action start)
    {
        start();
        Assert.False(feature.isInteractable);
        Await(() => feature.isInteractable);
    }

    /// <summary>
    /// Has the server's answer to one command lost. The feature gives up waiting and becomes usable
    /// again, and opening the lounge anew fetches the true state.
    /// </summary>
    private void PlayUnheard(FeatureControllerBase feature, string command, Action start)
    {
        _server.Mischief.Instead[command] = "unheard";
        Play(feature, start);
        // Ended before the lounge is reopened, so that later requests are answered normally.
        _server.Mischief.Stop();
        Leave(feature);
        Open(feature);
        Await(() => feature.isInteractable);
    }

    /// <summary>
    /// Waits until no popup is active, so that the next lounge opens on a clear screen.
    /// </summary>
    private void Leave(FeatureControllerBase feature)
    {
        feature.ExitFeature();
        Await(() => Bg.C.popups.activePopup == null);
    }

    /// <summary>Lets time pass quickly, but waits for the network, since features soon give up on an answer.</summary>
    private void Await(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") =>
        _stage.RunUntilReal(condition, _server, () => string.Join('\n', _problems), what);

    /// <returns>The answer's status, followed by the number of the error if there is one.</returns>
    private string Ask(string token, string? salt = null, TimeSpan age = default)
    {
        // Taken from the stage's clock, which the server uses too, so an age of 25 hours is just
        // as old for the server.
        var signedAt = (_stage.Time.GetUtcNow() - age).ToUnixTimeMilliseconds();
        var answer = Post("bingo/getActivePlan", token, signedAt, salt);
        return $"{answer["sts"]}{answer["eNr"]}";
    }

    /// <summary>
    /// Signs with the salt from the settings unless a test passes another one.
    /// </summary>
    private JsonNode Post(string command, string token, long signedAt, string? salt = null) =>
        Task.Run(() => PostAsync(command, token, salt ?? _settings.urls.prod.signingSalt, signedAt)).Result;

    private async Task<JsonNode> PostAsync(string command, string token, string salt, long signedAt)
    {
        const string Body = "{}";
        using var request = new HttpRequestMessage(HttpMethod.Post, new Uri(_server.Address, $"api/{command}"));
        request.Content = new StringContent(Body, Encoding.UTF8, "application/json");
        request.Headers.Add("Auth-Token", token);
        request.Headers.Add("utp", $"{signedAt}");
        // The digest is made from the body, the salt and the signing time, so body and "utp" must
        // be sent exactly as they were signed.
        request.Headers.TryAddWithoutValidation("Digest", RequestDigest.Create(Body, salt, signedAt));
        using var http = new HttpClient();
        var reply = await (await http.SendAsync(request)).Content.ReadFromJsonAsync<JsonObject>();
        // The answer lies under the last part of the command: for "monopoly/rollDice" it is read
        // from "rollDice".
        return reply![command.Split('/')[^1]]!;
    }
}
