namespace Kestrune.Client.Features.MiniGame;

/// <summary>The answer to an action of the player in a mini-game, with all that the action has changed.</summary>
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

    /// <summary>
    /// The content of the opened chest, and of the others; null when no chest was opened, or the server has told the contents
    /// before.
    /// </summary>
    public (QuillmarGoodsList Chosen, List<QuillmarGoodsList> Others)? opened { get; init; }

    /// <summary>
    /// The content of the chest that the player will choose next; empty when the server keeps it secret. After a collection, the
    /// goods that were paid.
    /// </summary>
    public QuillmarGoodsList wonGoods { get; set; } = new();

    public List<QuillmarGoodsList> otherGoods { get; set; } = [];

    public List<MiniGameAssistant> assistant { get; set; } = [];
}
