namespace Kestrune.Client.Features.MiniGame;

/// <summary>How the player stands in one mini-game. Stages are counted from 0, but for the safe ones.</summary>
public sealed class MiniGameModel : IMiniGameButtonData
{
    /// <summary>No run can begin before the end of the rest, but for gems.</summary>
    public const string STATE_RESTING = "L";
    public const string STATE_RUNNING = "I";

    /// <summary>A chest has ended the run, unless the player pays to go on.</summary>
    public const string STATE_DISQUALIFIED = "D";

    /// <summary>Prizes wait to be collected.</summary>
    public const string STATE_COMPLETED = "C";

    public const int NoRevival = -1;

    /// <summary>Where a mini-game is offered; there is at most one at each place.</summary>
    public enum PlanType
    {
        Collectibles = 0,
        Lobby = 1,
        Topical = 2,
    }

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

    /// <summary>Counted from 1.</summary>
    public List<int> safeStages { get; set; } = [];

    /// <summary>Unix seconds; 0 or past for none.</summary>
    public long cooldownEndDate { get; set; }

    /// <summary>Stars, which games bring.</summary>
    public MiniGameCurrency mainCurrency { get; set; } = new();

    /// <summary>Gems.</summary>
    public MiniGameCurrency secondaryItemCurrency { get; set; } = new();

    public List<int> reviveCostList { get; set; } = [];

    public int revivesLeft { get; set; }

    /// <summary>In the chest that the player will choose.</summary>
    public QuillmarGoodsList nextStageWonGoods { get; set; } = new();

    public List<QuillmarGoodsList> nextStageOtherGoods { get; set; } = [];

    /// <summary>Won in this run so far.</summary>
    public QuillmarGoodsList tierGoods { get; set; } = new();

    /// <summary>What the player keeps of it, whatever comes.</summary>
    public QuillmarGoodsList keptGoods { get; set; } = new();

    public QuillmarGoodsList jackpotGoods { get; set; } = new();

    /// <summary>What the narrator has to say, in this order.</summary>
    public List<MiniGameAssistant> assistant { get; set; } = [];

    public bool isLastStage => stagesAmount == currentStage + 1;

    public int currencyAmount => mainCurrency.balance;

    public Signal onCurrencyAmountChanged => onMainCurrecyBalanceChanged;

    public Signal<string> onStateChanged { get; } = new();

    public Signal onMainCurrecyBalanceChanged { get; } = new();

    public Signal<int> onItemCurrecyBalanceChanged { get; } = new();

    public Signal<int> onCurrentStageChanged { get; } = new();

    /// <summary>Other chests are there.</summary>
    public Signal onGoodsChanged { get; } = new();

    public Signal<QuillmarGoodsList> onTierGoodsChanged { get; } = new();

    public Signal onGameDisqualified { get; } = new();

    public Signal onGameRevived { get; } = new();

    public Signal onFinalLevelCompleted { get; } = new();

    /// <summary>The server has paid what the player took with him.</summary>
    public Signal<QuillmarGoodsList> onPrizesCollected { get; } = new();

    /// <summary>The player has arrived at another stage.</summary>
    public Signal onMaxStageUpdated { get; } = new();

    public Signal onAssitantChanged { get; } = new();

    public Signal onLivesChanged { get; } = new();

    /// <summary>The player stops: his prizes are shown.</summary>
    public Signal onCollectScreenOpenRequest { get; } = new();

    // What views tell one another.

    public Signal onChestsAppear { get; } = new();

    public Signal onChestClicked { get; } = new();

    public Signal onChestOpened { get; } = new();

    public Signal onDisqualifiedScreenOpened { get; } = new();

    /// <summary>The player wants to stop, and has to confirm it.</summary>
    public Signal onMessagePromptOpen { get; } = new();

    public Signal onMessagePromptClose { get; } = new();

    public Signal onAssistantPromptShow { get; } = new();

    public Signal onAssistantPromptHide { get; } = new();

    public bool IsInCoolDown => cooldownEndDate > DateUtils.UnixTimestamp();

    /// <summary>A run can begin, and be paid.</summary>
    public int indicatorCount => mainCurrency.isSufficientBalance ? 1 : 0;

    /// <summary>The player can't leave: he has to play, to take his prizes, or to give up.</summary>
    public bool isUnderWay => state is STATE_RUNNING or STATE_DISQUALIFIED or STATE_COMPLETED;

    /// <summary>How many stages the chosen chest leads on.</summary>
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

    /// <summary>They are the player's gems, wherever he spends them.</summary>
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

/// <summary>Something that pays the way in.</summary>
public sealed class MiniGameCurrency
{
    public int balance { get; set; }

    public int entryFeeThreshold { get; set; }

    public bool isSufficientBalance => balance >= entryFeeThreshold;
}

/// <summary>A line of the narrator.</summary>
/// <param name="locationId">Where he says it, of the places that the lounge has for him.</param>
/// <param name="buttonsInMessage">What it offers; see <see cref="MiniGameDialogueView"/>.</param>
/// <param name="sentenceId">A part of the text's key.</param>
/// <param name="openId">What has to happen before it is said.</param>
/// <param name="closeId">What ends it.</param>
public sealed record MiniGameAssistant(
    int locationId,
    List<int> buttonsInMessage,
    string sentenceId,
    string openId,
    string closeId
)
{
    // What opens a line, or ends it.
    public const string NewLines = "0";
    public const string Tap = "1";
    public const string ChestOpened = "2";
    public const string Start = "3";
    public const string RunEnded = "4";
    public const string ChestsAppear = "5";
}
