namespace Kestrune.Client.Features.Formula;

/// <summary>Cheats for the formula. Tiers are counted from 1.</summary>
[CheatClass("Formula")]
public sealed class FormulaTester : FeatureTester<FormulaTester>
{
    private const float CHEAT_TIMER_DELAY = 0.75f;

    /// <summary>The made-up progress from which the formula's requests are answered without a server.</summary>
    public TestProgress testProgress { get; } = new();

    private static BgFormulaController Formula => Bg.C.formula;

    private static IFormulaCommunications Comms => Formula.comms;

    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopup()
    {
        if (Formula.activePlan == null)
        {
            SendGetPlanCommand();
            Timer.Delay(Refresh, Formula.OpenPopup);
        }
        else
            Formula.OpenPopup();
    }

    [CheatMethod]
    public static void ClosePopup() => Formula.ExitFeature();

    [CheatMethod(ClosesPanel = true)]
    public static void OpenInfoPopup() => Formula.OpenInfo();

    /// <summary>Switches between the server's answers to the formula's requests and made-up ones.</summary>
    [CheatMethod]
    public void ToggleMockData()
    {
        Formula.comms = Switch(Comms, () => new TestFormulaComms(Formula, testProgress));
        SendGetPlanCommand();
        SendGetPlanProgressCommand();
    }

    [CheatMethod]
    public static void SendGetPlanCommand() => Comms.SendGetFormulaPlanCommand();

    [CheatMethod]
    public static void SendGetPlanProgressCommand() => Comms.SendGetFormulaPlanProgressCommand();

    [CheatMethod]
    public static void SendGetTablesConfigCommand() => Comms.SendGetTableConfigCommand();

    /// <summary>Lays the orb at this place of the bank, and asks for no tables.</summary>
    [CheatMethod]
    public static void SendGetTablesConfigCommand(int orbIndex) => Comms.SendGuessBallCommand(orbIndex);

    [CheatMethod]
    public static void PurgePlan()
    {
        Comms.PurgePlan();
        Timer.Delay(CHEAT_TIMER_DELAY, SendGetPlanCommand);
        LookAgain();
    }

    [CheatMethod]
    public static void SetTierOrderId(int stage)
    {
        Comms.SetTierOrderId(stage);
        LookAgain();
    }

    /// <summary>Sets how many guesses the player has.</summary>
    [CheatMethod]
    public static void SetMainCurrency(int amount)
    {
        Comms.SetMainCurrency(amount);
        LookAgain();
    }

    [CheatMethod]
    public static void SetMissesBoosterBalance(int balance)
    {
        Comms.SetMissesBoosterBalance(balance);
        LookAgain();
    }

    /// <summary>Puts all orbs of the code but one into their places.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void AlmostCompleteTier()
    {
        Comms.AlmostCompleteTier();
        LookAgain();
    }

    /// <summary>Sets the player's balance of the currency for the store.</summary>
    [CheatMethod]
    public static void SetStoreItemsBalance(int balance)
    {
        Comms.SetStoreItemsBalance(balance);
        LookAgain();
    }

    /// <summary>Shows the hidden code in the lounge.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void GetTierSolution() => Comms.GetTierSolution();

    [CheatMethod]
    public static void ResetAllFtues() => Formula.ResetAllFtues();

    /// <summary>Requests the progress shortly after a cheat has changed it.</summary>
    private static void LookAgain() => Timer.Delay(CHEAT_TIMER_DELAY, SendGetPlanProgressCommand);

    /// <summary>The made-up plan and progress from which <see cref="TestFormulaComms"/> answers.</summary>
    public sealed class TestProgress
    {
        public int planId { get; set; } = 1;

        public long planDurationSeconds { get; set; } = 86400;

        public long mainCurrencyBalance { get; set; } = 100;

        public long shopCurrencyBalance { get; set; } = 50;

        public string tierState { get; set; } = "I";

        public int currentTier { get; set; } = 1;

        /// <summary>How many orbs lie in the bank.</summary>
        public int totalBallColors { get; set; } = 6;

        /// <summary>How many places the code has.</summary>
        public int boardSize { get; set; } = 4;

        public int missBoosterBalance { get; set; }

        public int missBoosterCap { get; set; } = 5;

        public List<int> storePrices { get; set; } = [10, 25, 50];

        public List<QuillmarGood> storeGoods { get; set; } = [new GoodCoins(1000), new GoodCoins(3000), new GoodGem(5)];

        public long tierJackpot { get; set; } = 50;

        /// <summary>Whether the next request for the progress leads on to the next code.</summary>
        public bool shouldProgressToNextTier { get; set; }

        public void MoveToNextTier() => currentTier++;
    }
}
