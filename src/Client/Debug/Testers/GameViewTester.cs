namespace Kestrune.Client.Debug;

/// <summary>Cheats for the board's screen.</summary>
[CheatClass("Game View")]
public static class GameViewTester
{
    /// <summary>Prints each throw and change of the dice in the running game to the console, with the number of its frame.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void TraceDice(bool isOn) => Bg.V.game?.dice.enableConsoleLog = isOn;

    /// <summary>Opens a game against a made-up opponent, without asking the server.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void Command_StartGame()
    {
        (Bg.M.gameCollection.roomId, Bg.M.gameCollection.tableId) = (1, 1);
        Bg.C.commander.ExecuteCommand(
            QuillmarMessages.Create(
                "G2",
                1027370,
                Player($"{Bg.M.player.user_id}", "Yuna", "PT", balance: 5060053, level: 57, isBot: false),
                Player("99052", "Yvra", "GB", balance: 1700, level: 11, isBot: true),
                11000,
                QuillmarMessages.Group("5", "1"),
                "0",
                "40",
                "90",
                "10",
                "300",
                QuillmarMessages.Group(),
                QuillmarMessages.Group(),
                "0",
                "2"
            )
        );
    }

    private static CompositeParam Player(string id, string name, string country, int balance, int level, bool isBot) =>
        QuillmarMessages.Group([
            .. (object[])[id, name, country, "0", $"{balance}", $"{level}", "13615", "10708", "13625", ""],
            .. (object[])["1500", isBot ? "1" : "0", "", "1", "12750", "0", "0", "0", "0", "0", "N"],
            .. Enumerable.Repeat<object>("0", 9),
        ]);
}
