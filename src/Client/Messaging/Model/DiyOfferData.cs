namespace Kestrune.Client.Messaging;

/// <summary>A bundle that the player puts together.</summary>
/// <param name="NumOptionsToChoose">The number of options that the player has to choose.</param>
/// <param name="Options">The options from which the player can choose.</param>
/// <param name="AnchorGoods">The goods that belong to the bundle in any case.</param>
public sealed record DiyOfferData(int NumOptionsToChoose, List<DiyOption> Options, QuillmarGoodsList AnchorGoods);

/// <summary>An option for a bundle that the player puts together.</summary>
public sealed record DiyOption(int OptionId, QuillmarGoodsList Goods);
