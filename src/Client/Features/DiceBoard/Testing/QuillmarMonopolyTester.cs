namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The dice board's rows in the cheat panel. Tiles are counted from 0, tiers from 1.</summary>
[CheatClass("Dice board")]
public sealed partial class QuillmarMonopolyTester : FeatureTester<QuillmarMonopolyTester>
{
    private static readonly string[] LocalFtues =
    [
        MonopolyGoBarView.FTUE_GO_BAR_FIRST,
        MonopolyGoBarView.FTUE_GO_BAR_FULL,
        BaseMonopolyController.FTUE_GUM_BALL,
        MonopolyPrisonView.FTUE_PRISON,
    ];

    private static BgMonopolyController Board => Bg.C.monopoly;

    private static IMonopolyCommunications Comms => Board.comms;

    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopup() => Board.OpenPopup();

    [CheatMethod]
    public static void ClosePopup() => Board.ExitFeature();

    [CheatMethod(ClosesPanel = true)]
    public static void OpenGacha() => Board.OpenGacha();

    [CheatMethod(ClosesPanel = true)]
    public static void OpenInfoPopup() => Board.OpenInfo();

    /// <summary>Opens the board with a made-up plan, which stays until the server sends the real one.</summary>
    [CheatMethod(ClosesPanel = true)]
    public void OpenMonopolyWithMockData()
    {
        Board.OnPlanMessageReceived(CreateMockPlan());
        OpenPopup();
    }

    /// <summary>Switches between the server and made-up answers of the client itself.</summary>
    [CheatMethod]
    public void ToggleMockData()
    {
        Board.comms = Switch(Comms, () => new QuillmarTestingMonopolySocketComms(Board));
        PurgePlan();
    }

    [CheatMethod]
    public static void SendMessage_Q1() => Comms.SendGetMonopolyPlanCommand();

    [CheatMethod]
    public static void SendMessage_Q3() => Comms.SendGetTableConfigCommand();

    [CheatMethod]
    public static void SendMessage_Q4() => Comms.SendGetPlanProgressCommand();

    /// <summary>Rolls the die, like a click on the button for it.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SendMessage_Q5() => Board.OnRollDiceClick(false);

    /// <summary>Asks for a ball of the gumball machine.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SendMessage_Q7() => Comms.SendGoCollectCommand();

    /// <summary>Pays gems for leaving the prison.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SendMessage_Q8() => Comms.SendPrisonPayGemCommand().Done();

    /// <summary>Ends the introduction to the board.</summary>
    [CheatMethod]
    public static void SendMessage_Q9() => Board.EndFtue();

    [CheatMethod]
    public static void PurgePlan() => Comms.SendPurgeUserPlanCheatCommand();

    [CheatMethod]
    public static void SetDicesAmount(int rollAmount) => Comms.SendSetRollsCheatCommand(rollAmount);

    /// <summary>Rolls this number at once.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SetNextDiceValue(int rollAmount) =>
        Roll(() => Comms.SendSetNextDiceValueCheatCommand(rollAmount));

    /// <summary>Lets the token roll onto this tile from the one before it.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void LandOnTile(int tileId) => Roll(() => Cheat(MonopolyDebugCommand.LandOnTile(tileId)));

    [CheatMethod]
    public static void SetBossHp(int health) => Comms.SendSetBossHpCheatCommand(health);

    [CheatMethod]
    public static void SetTier(int tier) => Comms.SendSetUserTierCheatCommand(tier);

    [CheatMethod]
    public static void SetGoBarFillPercentage(int fillAmount) =>
        Comms.SendSetGoBarFillPercentageCheatCommand(fillAmount);

    [CheatMethod]
    public static void SetGoBarFillWithItems(int amount) => Comms.SendSetGoBarFillWithItemsCheatCommand(amount);

    /// <summary>Adds this many items to the bar that games fill.</summary>
    [CheatMethod]
    public static void FillInGameBar(int amount) => Comms.SendFillInGameBarCheatCommand(amount);

    [CheatMethod]
    public static void ResetLocalFtues() =>
        Array.ForEach(LocalFtues, name => Board.baseFeature.SaveKeyValue(name, false));

    private static void Roll(Action roll)
    {
        if (Board.isInteractable)
            roll();
        else
            QuillmarLogger.Error($"monopoly controller is currently not interactable: {Board.holders}");
    }
}
