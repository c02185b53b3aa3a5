/*
 * Shows each lobby view and popup in four windows that differ in size and language, and checks
 * that its texts fit their boxes. A dictionary maps the name of a view to the action that shows
 * it, and the theory draws its cases from the keys, so a new entry is tested without further code.
 * The actions read the static Bg.M and Bg.C, and are therefore kept as delegates that run only
 * after the stage, the language and the sample data are in place.
 */
using Kestrune.Client.Core;
using Kestrune.Client.Economy;
using Kestrune.Client.Game;
using Kestrune.Client.UI;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>Every view of the lobby, in windows of all shapes and in languages that are long or run the other way.</summary>
public sealed class LobbyScenesTests
{
    private static readonly Dictionary<string, Action> Scenes = new()
    {
        ["lobby"] = () => LobbyScene.Show(),
        ["lobby-locked"] = () =>
        {
            Bg.M.player.currentRoom = 2;
            LobbyScene.Show();
        },
        ["lobby-coming-soon"] = () =>
        {
            Bg.M.player.currentRoom = 7;
            LobbyScene.Show();
        },
        ["find-game"] = () => Pop(FindGamePopup.Create(101, true)),
        ["find-game-found"] = () =>
        {
            (Bg.M.opponent.nickname, Bg.M.opponent.country, Bg.M.opponent.balance) = ("Kostas", "GR", 125_000);
            Bg.M.opponent.profilePicture = Bg.assets.content.Sprite("bear");
            var popup = FindGamePopup.Create(101, true);
            // OnGameFound hangs on the popup's own event, so it runs when the popup has entered
            // and not while it is being created.
            popup.onEntered += popup.OnGameFound;
            Pop(popup);
        },
        ["table-info"] = () => Pop(InfoCashPopup.Create(Bg.M.lobby.rooms[5].tables[2])),
        ["insufficient-funds"] = () => Pop(InsufficientFundsPopup.Create(null, 2_500_000)),
        ["insufficient-funds-offer"] = () =>
            Pop(InsufficientFundsPopup.Create(new CashierItem(), 2_500_000, 9.99f, 5_000_000)),
        ["liquidity"] = () => Pop(LiquidityPopup.Create(1234)),
        ["no-moves"] = () => Pop(NoMovesPossiblePopup.Create()),
        ["opponent-resigned"] = () => Pop(OpponentResignPopup.Create(), 9),
        ["out-of-time"] = () => Pop(OutOfTimePopup.Create(), 9),
        ["you-start"] = () => Pop(StartGameTurnPopup.Create(StartGameTurnPopup.MsgType.YOU_START)),
        ["opponent-gone"] = () => Pop(OpponentDisconnectPopup.Create()),
        ["exit-game"] = () =>
        {
            Bg.M.gameCollection.tableType = TableGameType.Cash;
            Pop(ExitGamePopup.Create(12_500, 0, 0));
        },
        ["level-up"] = () =>
        {
            Bg.M.levelUp.bonusCoins = 2_500;
            Pop(LevelUpLobbyPopup.Create());
        },
    };

    /// <summary>
    /// Name is a suffix for the saved picture: "lobby" in the second window is saved as
    /// "lobby-tall", and the first window adds nothing.
    /// </summary>
    private static readonly (string Name, int Width, int Height, BgLang Lang)[] Windows =
    [
        ("", 1280, 720, BgLang.English),
        ("-tall", 1280, 960, BgLang.German),
        ("-small", 960, 540, BgLang.Arabic),
        ("-wide", 2520, 1080, BgLang.English),
    ];

    public static TheoryData<string> Names => [.. Scenes.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void A_view_fits_every_window_and_language(string name)
    {
        foreach (var window in Windows)
        {
            // Each pass disposes its stage before the next begins, because every window needs its
            // own size.
            using var client = new ClientStage(width: window.Width, height: window.Height);
            LobbyScene.Speak(window.Lang);
            LobbyScene.Fill();
            Scenes[name]();
            client.Run(1.2);
            client.Save($"{name}{window.Name}");

            // The same problem can come up many times, so the message names at most three
            // different ones.
            Assert.True(client.Problems.Count == 0, string.Join("\n", client.Problems.Distinct().Take(3)));
            foreach (var label in client.Stage.Root.FindAll<Label>().Where(label => label.Text != ""))
                Check(label, $"{name}{window.Name}: '{label.Text}' of {label.Node.Path}");
        }
    }

    private static void Check(Label label, string where)
    {
        // A label without a LocalText, or with an empty key, skips this check and is only
        // measured.
        if (label.Node.Get<LocalText>() is { Key: { Length: > 0 } key })
            Assert.True(Bg.M.text.GetInfo(key) != null, $"{where} shows its key");
        var (room, text) = (label.Node.Size, label.Layout.Size);
        Assert.True(text.Width <= room.Width + 1, $"{where} is {text.Width} wide in {room.Width}");
        // Height counts only for labels that wrap. Both limits allow one unit of excess: in a room
        // 200 wide, a text of 201 passes and one of 202 fails.
        Assert.True(!label.Wrap || text.Height <= room.Height + 1, $"{where} is {text.Height} high in {room.Height}");
    }

    private static void Pop(BgPopupBase popup, float duration = 0)
    {
        // With the default of 0 the popup keeps whatever duration it has.
        if (duration > 0)
            popup.SetDuration(duration);
        Bg.C.popups.ShowPopup(popup, true, false);
    }
}
