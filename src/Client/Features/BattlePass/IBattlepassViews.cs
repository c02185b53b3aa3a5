namespace Kestrune.Client.Features.BattlePass;

/// <summary>The track of the lounge.</summary>
public interface IBattlepassStagesViewHandler
{
    /// <summary>A reward was paid, and leaves its card.</summary>
    void OnStageAwarded(BattlepasStageAwardModel model);

    /// <summary>The server has refused a claim: buttons come back.</summary>
    void OnStageAwardFailed();

    /// <summary>The column of a stage.</summary>
    Node? GetStageLayout(int stageId);

    /// <summary>From 0 to 1.</summary>
    void SetScrollRect(float normHorPos);

    float GetCurrentNormalizedPosition();
}

/// <summary>The bar of the keys.</summary>
public interface IBattlepassKeyProgressBarViewHandler;

/// <summary>The lounge's one tooltip.</summary>
public interface IBattlepassTooltip
{
    void ShowTooltip(string txtKey, Node rect);
}

/// <summary>The first steps.</summary>
public interface IBattlepassFTUEHandler
{
    void InitFtue();
}

/// <summary>Keys for watching an advert.</summary>
public interface IBattlepassRVBanner
{
    void PlayRewardAnimation();

    /// <summary>Goes away when there is no further advert.</summary>
    void TryDisableRVs();
}

/// <summary>Shows what the premium side offers, and sells it.</summary>
public interface IBattlepassOfferView
{
    void OnModelRecieved(BgBattlepassController controller, BattlepassOpenOfferModel offer);

    /// <summary>Art behind the offer.</summary>
    void SetBgImage(Sprite sprite);
}

/// <summary>One of the ways in which the end of a pass shows what it has paid.</summary>
public interface IBattlepassEndPlanPanel
{
    /// <summary>From where the goods fly.</summary>
    Node goodsContainer { get; }

    Button collectButton { get; }

    /// <param name="goods">Of both sides together.</param>
    /// <param name="vault">What was in the vault.</param>
    void Show(QuillmarGoodsList goods, QuillmarGoodsList vault);
}
