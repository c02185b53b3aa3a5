namespace Kestrune.Client.Features.Bingo;

/// <summary>Shows a prize in a small space: coins as a text, other goods as small items.</summary>
internal static class SmallPrizes
{
    /// <summary>The scale of the amounts, which stay readable on small items.</summary>
    private const float AmountScale = 2;

    public static void PopulateSmallPrize(
        this IBaseFeature services,
        Node container,
        Node coins,
        Node otherGoods,
        QuillmarGoodsList goods,
        eGoodsPrize place
    )
    {
        services.PopulateGoodsCoinText(container, coins, otherGoods, goods, $"{place}");
        foreach (var amount in otherGoods.FindAll<Label>(includeInactive: true))
            amount.Node.SetScale(AmountScale);
    }
}
