namespace Kestrune.Client.Features.MiniGame;

/// <summary>The answer to an action of the player: all that it has changed.</summary>
public sealed class MiniGameActionModel
{
    public MiniGameModel.PlanType planType { get; set; }

    public MiniGameModel.UserAction actionType { get; set; }

    public string state { get; set; } = "";

    public int revivesLeft { get; set; }

    public int mainCurrency { get; set; }

    public int secondaryItemCurrency { get; set; }

    public QuillmarGoodsList keptGoods { get; init; } = new();

    public QuillmarGoodsList tierGoods { get; set; } = new();

    /// <summary>The content of the opened chest, and of the others; null from servers that told it before.</summary>
    public (QuillmarGoodsList Chosen, List<QuillmarGoodsList> Others)? opened { get; init; }

    /// <summary>The content of the next chest; after a collection, what was paid.</summary>
    public QuillmarGoodsList wonGoods { get; set; } = new();

    public List<QuillmarGoodsList> otherGoods { get; set; } = [];

    public List<MiniGameAssistant> assistant { get; set; } = [];
}
