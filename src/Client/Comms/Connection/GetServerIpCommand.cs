/*
 * Asks the server for its address and shows the answer as a debug message; an answer with a status
 * other than 0 shows nothing.
 */
namespace Kestrune.Client.Comms;

/// <summary>The answer to a tester who has asked for the server's address. It is shown, now and then with a joke.</summary>
public class GetServerIpCommand : CommandBase
{
    private const int STATUS_IDX = 0;
    private const int ADDRESS_IDX = 1;
    private const int ChanceInPercent = 10;

    private static readonly string[][] Words =
    [
        ["Still here.", "Still faster than a double six."],
        ["You rang?"],
        ["I dreamt of a backgammon.", "It was yours."],
        ["Dice are warm, tea is cold."],
        ["All quiet on the server.", "Too quiet?"],
    ];

    public override string Code => "X7";

    public static void SendMessage() => Bg.C.comms.Send(BgMessages.Create<GetServerIpCommand>());

    public override void Execute(MMessage message)
    {
        if (message.GetInt(STATUS_IDX) != 0)
            return;
        Show($"server ip address:{message.GetString(ADDRESS_IDX)}");
        // Next(100) gives 0 to 99, so the values 0 to 9 pass, which is 10 in 100. One entry is
        // then drawn, and its lines are shown in order, each as its own message.
        if (Random.Shared.Next(100) < ChanceInPercent)
            Array.ForEach(Words[Random.Shared.Next(Words.Length)], Show);
    }

    private static void Show(string line) => Bg.V.uiDebugMessageView.ShowMessage(line);
}
