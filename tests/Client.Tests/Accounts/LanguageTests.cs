/*
 * Runs a whole client against a game server and switches its language in the window that a player
 * would use. Each test gets its own server and temporary folder, and server and client share one
 * manual clock. The tests check the language of the model together with what depends on it: labels
 * on show, their alignment, the stored preference and the open window. Choose is the way through a
 * choice that succeeds; the failing and the late one are played out by hand.
 */
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests;

/// <summary>The game changes its language while it runs, with texts that a real server sends.</summary>
public sealed class LanguageTests : IAsyncLifetime
{
    /// <summary>
    /// The client keeps its files here, and the server in a folder within, so one deletion clears
    /// both.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly ManualTime _time = new();
    private GameServer _server = null!;

    public async ValueTask InitializeAsync() =>
        _server = await GameServer.StartAsync(new() { DataFolder = Path.Combine(_folder, "server"), Time = _time });

    public async ValueTask DisposeAsync()
    {
        // The server goes first, since it may still use files in the folder that is deleted next.
        await _server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void The_lobby_is_read_from_right_to_left_once_arabic_is_chosen_and_back_again()
    {
        using var client = new WholeClient(_folder, _server, time: _time);
        client.Await(() => Bg.V.lobby is { isDisplayed: true } && Bg.V.splash == null);
        // A sign made by the test shows that a text already on the stage follows the language, not
        // just one created later.
        var text = new Node("sign", Bg.V.backLayer).At(400, 600, 480, 40);
        text.Add<Label>();
        text.Add<TextField>().autoAlignLocale = true;
        // Left is set by hand, so that Right after Arabic and Left again after German both prove a
        // change.
        text.Get<Label>()!.Align = TextAlign.Left;
        text.Add(new LocalText { Key = "settings popup select language" });
        client.Stage.Run();

        Choose(client, "ar");
        Assert.Equal((LangDir.RTL, "اللغة"), (Bg.M.text.dir, text.Get<Label>()!.Text));
        Assert.Equal((true, TextAlign.Right), (text.Get<TextField>()!.IsRTL(), text.Get<Label>()!.Align));
        // The left-to-right mark keeps the currency sign in front of the number.
        Assert.EndsWith(" \u200e$1.99", Bg.M.text.GetText("respin for only txt", "$1.99"));
        client.Stage.Run(2);
        Save(client, "lobby ar");
        Bg.C.popups.ShowPopup(SettingsPopupNew.Create(), true, false);
        client.Stage.Run(1);
        Save(client, "settings ar");

        Choose(client, "de");
        Assert.Equal("Sprache", text.Get<Label>()!.Text);
        client.Stage.Run(2);
        Save(client, "lobby de");
        client.Stage.Run(3);
        // The choice is stored soon, so even a program that is killed now starts in German the next time.
        client.Await(() => File.ReadAllText(Path.Combine(_folder, "preferences.json")).Contains("\"de\""));
        Assert.Equal((false, TextAlign.Left), (text.Get<TextField>()!.IsRTL(), text.Get<Label>()!.Align));
        Assert.Empty(client.Problems);
    }

    [Fact]
    public void A_language_whose_texts_cant_be_read_changes_nothing()
    {
        using var client = new WholeClient(_folder, _server, time: _time);
        client.AwaitLobby();
        Choose(client, "de");
        // The broken text is stored under the path that the client uses for French, before French
        // is first chosen, so the choice meets it in place of the server's texts.
        var french = Bg.C.dynamicAssets.ResloveDynamicLanguagePath("fr");
        DeviceStorage.instance.AddText(french, "no texts", new DeviceStorageOptions(90));
        var window = LanguageSelectWindow.Create();
        Bg.C.popups.ShowPopup(window, true, false);
        client.Stage.Run(1);
        window.Node.Descendant("fr")!.Get<Button>()!.Click();
        client.Stage.Run(1);

        // A failed choice has to leave three things alone: the language in use, the stored
        // preference, and the window, which stays open for another try.
        Assert.Equal(("de", "Sprache"), (Bg.M.text.lang?.iso, Bg.M.text.GetText("settings popup select language")));
        Assert.Equal("de", Bg.M.localData.LoadString(Property.ClientLang));
        Assert.Same(window, Bg.C.popups.activePopup);
        // The unreadable file has been thrown away, so the next try loads a new one.
        window.Node.Descendant("fr")!.Get<Button>()!.Click();
        client.Await(() => window.IsDestroyed);
        Assert.Equal("fr", Bg.M.text.lang?.iso);
    }

    [Fact]
    public void The_language_chosen_last_is_spoken_however_late_another_one_comes()
    {
        using var client = new WholeClient(_folder, _server, time: _time);
        client.AwaitLobby();
        Choose(client, "fr");
        // Noted while French is surely in use, to compare with once Arabic has arrived.
        var french = Bg.M.text.GetText("settings popup select language");
        // French is loaded already; Arabic still has to come.
        var late = Bg.M.text.Load(TextModel.languages["ar"]);
        // Asked for after Arabic but ready sooner, so the answers come in the opposite order to
        // the wishes.
        Bg.M.text.Load(TextModel.languages["fr"]).Done();
        // Without this wait the check below would pass before Arabic had a chance to replace
        // French.
        client.Await(() => late.State == PromiseState.Resolved);

        Assert.Equal(("fr", french), (Bg.M.text.lang?.iso, Bg.M.text.GetText("settings popup select language")));
    }

    /// <summary>
    /// Chooses a language and waits until its window is gone. It fails for a language that can't be
    /// loaded, because the window then stays.
    /// </summary>
    private static void Choose(WholeClient client, string iso)
    {
        var window = LanguageSelectWindow.Create();
        Bg.C.popups.ShowPopup(window, true, false);
        client.Stage.Run(1);
        window.Node.Descendant(iso)!.Get<Button>()!.Click();
        client.Await(() => window.IsDestroyed);
        Assert.Equal(iso, Bg.M.text.lang?.iso);
    }

    private static void Save(WholeClient client, string name)
    {
        // Pictures are saved only if the variable PICTURES names a folder, so a normal run writes
        // none.
        if (Environment.GetEnvironmentVariable("PICTURES") is { Length: > 0 } folder)
            client.Stage.Save(Path.Combine(folder, name + ".png"));
    }
}
