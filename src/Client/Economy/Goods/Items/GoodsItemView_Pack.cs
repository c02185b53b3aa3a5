namespace Kestrune.Client.Economy;

/// <summary>Shows packs for the album: how many cards a pack holds, and how rare the best cards are.</summary>
public sealed class GoodsItemView_Pack : GoodsItemView
{
    private const int JokerSprites = 10;

    /// <summary>The first rarity that is shown by a picture of its own instead of a number of stars.</summary>
    private const int FirstSpecialRarity = 6;

    [FromView]
    private readonly MultiImage packImage = null!;

    [FromView(Optional = true)]
    private readonly TextField? amountText = null;

    [FromView(Optional = true)]
    private readonly TextField? minText = null;

    [FromView(Optional = true)]
    private readonly TextField? quantityText = null;

    [FromView(Optional = true)]
    private readonly Node? stars = null;

    [FromView(Optional = true)]
    private readonly Node? face = null;

    public void Init(
        int amount,
        int minAmount,
        int rarity,
        bool isJoker,
        long quantity,
        bool showQuantity,
        bool showCardsAmountInPack
    )
    {
        packImage.SetSprite($"{(isJoker ? rarity + JokerSprites : rarity)}");
        Show(amountText, showCardsAmountInPack && !(isJoker && amount == 1), amount == 0 ? "" : $"{amount}");
        Show(minText, minAmount > 0 && !isJoker && showCardsAmountInPack, Bg.M.text.GetText("MIN", minAmount));
        Show(quantityText, showQuantity, quantity > 1 ? $"x{quantity}" : "");
        // A pack without a number below it is centred, unless this place shows no numbers at all.
        if (face != null && face.Get<StackLayout>() == null && quantityText != null)
            face.Shift = new(0, showQuantity && quantity <= 1 ? quantityText.Node.Height / 2 : 0);
        if (stars == null)
            return;
        stars.Active = !isJoker;
        for (var i = 0; i < stars.Children.Count; i++)
            stars.Children[i].Active = rarity < FirstSpecialRarity ? i < rarity : i == rarity - 1;
    }

    private static void Show(TextField? field, bool isShown, string text)
    {
        if (field == null)
            return;
        field.Node.Active = isShown;
        field.text = text;
    }
}
