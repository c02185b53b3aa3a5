namespace Kestrune.Client.Features.BattlePass;

/// <summary>The track with the stages of a pass.</summary>
public interface IBattlepassStagesViewHandler
{
    /// <summary>Called when a claimed reward was paid: lets it fly from its card to where it is counted.</summary>
    void OnStageAwarded(BattlepasStageAwardModel model);

    /// <summary>Called when a claim was refused or got no answer: the buttons can be used again.</summary>
    void OnStageAwardFailed();

    /// <summary>The column of a stage on the track; null when the pass has no such stage.</summary>
    Node? GetStageLayout(int stageId);

    /// <summary>Scrolls the track to a place from 0 to 1.</summary>
    void SetScrollRect(float normHorPos);

    float GetCurrentNormalizedPosition();
}

/// <summary>The bar in a battle pass's lounge that fills with the player's keys.</summary>
public interface IBattlepassKeyProgressBarViewHandler;

/// <summary>Shows explanations in the lounge, one at a time.</summary>
public interface IBattlepassTooltip
{
    void ShowTooltip(string txtKey, Node rect);
}

/// <summary>The introduction to the battle pass.</summary>
public interface IBattlepassFTUEHandler
{
    void InitFtue();
}

/// <summary>The banner that gives keys for watching an advert.</summary>
public interface IBattlepassRVBanner
{
    void PlayRewardAnimation();

    /// <summary>Hides the banner when there is no further advert.</summary>
    void TryDisableRVs();
}

/// <summary>Shows what the premium side brings, and sells it.</summary>
public interface IBattlepassOfferView
{
    void OnModelRecieved(BgBattlepassController controller, BattlepassOpenOfferModel offer);

    /// <summary>Sets the picture behind the offer.</summary>
    void SetBgImage(Sprite sprite);
}

/// <summary>Shows what ended passes and the vault have paid, with the button that collects it.</summary>
public interface IBattlepassEndPlanPanel
{
    /// <summary>The node from which the goods fly.</summary>
    Node goodsContainer { get; }

    Button collectButton { get; }

    /// <param name="goods">The unclaimed rewards of both sides together.</param>
    /// <param name="vault">The content of the vault.</param>
    void Show(QuillmarGoodsList goods, QuillmarGoodsList vault);
}
