namespace Kestrune.Client.Features.MiniGame;

/// <summary>The player's progress in a mini-game. Stages are counted from 0, but the safe ones from 1.</summary>
public sealed class MiniGameModel : IMiniGameButtonData
{
    /// <summary>After a run the mini-game rests for some time, in which only gems begin another run.</summary>
    public const string STATE_RESTING = "L";
    public const string STATE_RUNNING = "I";

    /// <summary>A chest has ended the run, which goes on only if the player pays.</summary>
    public const string STATE_DISQUALIFIED = "D";

    /// <summary>The run is over, and its prizes wait to be collected.</summary>
    public const string STATE_COMPLETED = "C";

    public const int NoRevival = -1;

    /// <summary>The places in the game that can each offer a mini-game.</summary>
    public enum PlanType
    {
        Collectibles = 0,
        Lobby = 1,
        Topical = 2,
    }

    /// <summary>What the player can ask of the server in a mini-game.</summary>
    public enum UserAction
    {
        PAY_WITH_MAIN_CURRENCY = 0,
        PAY_WITH_ITEM_CURRENCY = 1,
        PLAY_NEXT_STAGE = 2,
        REVIVE = 3,
        COLLECT = 4,
        QUIT = 5,
    }

    public PlanType planType { get; set; }

    public int planId { get; set; }

    public string state { get; set; } = "";

    public int stagesAmount { get; set; }

    public int currentStage { get; set; }

    public int maxStageReached { get; set; }

    /// <summary>The stages, counted from 1, at which all prizes won so far become safe.</summary>
    public List<int> safeStages { get; set; } = [];

    /// <summary>
    /// When the mini-game's rest after the last run ends, in Unix seconds; 0 or a past time when there is none.
    /// </summary>
    public long cooldownEndDate { get; set; }

    /// <summary>The stars that pay for a run. The player gets them in games.</summary>
    public MiniGameCurrency mainCurrency { get; set; } = new();

    /// <summary>The gems that pay for a run or for going on.</summary>
    public MiniGameCurrency secondaryItemCurrency { get; set; } = new();

    public List<int> reviveCostList { get; set; } = [];

    public int revivesLeft { get; set; }

    /// <summary>The content of the chest that the player will choose; empty while the server keeps it secret.</summary>
    public QuillmarGoodsList nextStageWonGoods { get; set; } = new();

    public List<QuillmarGoodsList> nextStageOtherGoods { get; set; } = [];

    /// <summary>The prizes that the player has won in this run.</summary>
    public QuillmarGoodsList tierGoods { get; set; } = new();

    /// <summary>The prizes of this run that the player keeps even if a chest ends it.</summary>
    public QuillmarGoodsList keptGoods { get; set; } = new();

    public QuillmarGoodsList jackpotGoods { get; set; } = new();

    /// <summary>The narrator's next lines, in their order.</summary>
    public List<MiniGameAssistant> assistant { get; set; } = [];

    public bool isLastStage => stagesAmount == currentStage + 1;

    public int currencyAmount => mainCurrency.balance;

    public Signal onCurrencyAmountChanged => onMainCurrecyBalanceChanged;

    public Signal<string> onStateChanged { get; } = new();

    public Signal onMainCurrecyBalanceChanged { get; } = new();

    public Signal<int> onItemCurrecyBalanceChanged { get; } = new();

    public Signal<int> onCurrentStageChanged { get; } = new();

    /// <summary>Raised when new chests are put before the player.</summary>
    public Signal onGoodsChanged { get; } = new();

    public Signal<QuillmarGoodsList> onTierGoodsChanged { get; } = new();

    public Signal onGameDisqualified { get; } = new();

    public Signal onGameRevived { get; } = new();

    public Signal onFinalLevelCompleted { get; } = new();

    /// <summary>Raised with the paid prizes of a run, for the open lounge to show them.</summary>
    public Signal<QuillmarGoodsList> onPrizesCollected { get; } = new();

    /// <summary>Raised when the player has reached another stage.</summary>
    public Signal onMaxStageUpdated { get; } = new();

    public Signal onAssitantChanged { get; } = new();

    public Signal onLivesChanged { get; } = new();

    /// <summary>Raised when the player has confirmed that they stop, so that their prizes are shown.</summary>
    public Signal onCollectScreenOpenRequest { get; } = new();

    // Signals between the lounge's views.

    public Signal onChestsAppear { get; } = new();

    public Signal onChestClicked { get; } = new();

    public Signal onChestOpened { get; } = new();

    public Signal onDisqualifiedScreenOpened { get; } = new();

    /// <summary>Raised when the player wants to stop, and has to confirm it.</summary>
    public Signal onMessagePromptOpen { get; } = new();

    public Signal onMessagePromptClose { get; } = new();

    public Signal onAssistantPromptShow { get; } = new();

    public Signal onAssistantPromptHide { get; } = new();

    public bool IsInCoolDown => cooldownEndDate > DateUtils.UnixTimestamp();

    /// <summary>
    /// 1 while the player has enough stars for a run, even if the mini-game still rests after the last one; otherwise 0.
    /// </summary>
    public int indicatorCount => mainCurrency.isSufficientBalance ? 1 : 0;

    /// <summary>Whether the player can't leave yet: they have to play on, collect the prizes, or give up.</summary>
    public bool isUnderWay => state is STATE_RUNNING or STATE_DISQUALIFIED or STATE_COMPLETED;

    /// <summary>How many stages further the chosen chest brings the player.</summary>
    public int nextSteps => Math.Min(nextStageWonGoods.Steps(), stagesAmount - 1 - currentStage);

    public bool CheckIfActive() => true;

    public int GetRevivalCost() =>
        revivesLeft > 0 && revivesLeft <= reviveCostList.Count
            ? reviveCostList[reviveCostList.Count - revivesLeft]
            : NoRevival;

    public void SetState(string value)
    {
        state = value;
        onStateChanged.Raise(value);
    }

    public void UpdateMainCurrencyBalance(int balance)
    {
        mainCurrency.balance = balance;
        onMainCurrecyBalanceChanged.Raise();
    }

    /// <summary>Sets the player's gem balance, here and in the rest of the game.</summary>
    public void UpdateItemCurrencyBalance(int balance)
    {
        UpdateGemBalance(balance);
        Bg.M.player.SetTotalGems(balance);
    }

    public void UpdateGemBalance(long balance)
    {
        var gems = (int)Math.Min(balance, int.MaxValue);
        if (gems == secondaryItemCurrency.balance)
            return;
        secondaryItemCurrency.balance = gems;
        onItemCurrecyBalanceChanged.Raise(gems);
    }

    public void AddToCurrentStage(int change)
    {
        currentStage += change;
        maxStageReached = Math.Max(maxStageReached, currentStage);
        onCurrentStageChanged.Raise(currentStage);
    }

    public void SetGoods(QuillmarGoodsList wonGoods, List<QuillmarGoodsList> otherGoods)
    {
        (nextStageWonGoods, nextStageOtherGoods) = (wonGoods, otherGoods);
        onGoodsChanged.Raise();
    }

    public void UpdateTierGoods(QuillmarGoodsList goods)
    {
        tierGoods = goods;
        onTierGoodsChanged.Raise(goods);
    }

    public void SetAssistant(List<MiniGameAssistant> lines)
    {
        assistant = lines;
        onAssitantChanged.Raise();
    }

    public void SetLives(int amount)
    {
        revivesLeft = amount;
        onLivesChanged.Raise();
    }
}

/// <summary>The player's balance of a currency, and what a run of the mini-game costs in it.</summary>
public sealed class MiniGameCurrency
{
    public int balance { get; set; }

    public int entryFeeThreshold { get; set; }

    public bool isSufficientBalance => balance >= entryFeeThreshold;
}

/// <summary>A line that the mini-game's narrator says.</summary>
/// <param name="locationId">The number of the place in the lounge where the line is said.</param>
/// <param name="buttonsInMessage">The buttons below the line; see <see cref="MiniGameDialogueView"/>.</param>
/// <param name="sentenceId">A part of the text's key.</param>
/// <param name="openId">The event that opens the line.</param>
/// <param name="closeId">The event that closes the line.</param>
public sealed record MiniGameAssistant(
    int locationId,
    List<int> buttonsInMessage,
    string sentenceId,
    string openId,
    string closeId
)
{
    // The events that open a line, or close it.
    public const string NewLines = "0";
    public const string Tap = "1";
    public const string ChestOpened = "2";
    public const string Start = "3";
    public const string RunEnded = "4";
    public const string ChestsAppear = "5";
}
