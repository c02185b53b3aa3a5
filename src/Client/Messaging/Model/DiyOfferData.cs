namespace Kestrune.Client.Messaging;

/// <summary>A bundle that the player puts together himself.</summary>
/// <param name="NumOptionsToChoose">How many of the options belong to it.</param>
/// <param name="Options">What he can choose from.</param>
/// <param name="AnchorGoods">What belongs to it whatever he chooses.</param>
public sealed record DiyOfferData(int NumOptionsToChoose, List<DiyOption> Options, QuillmarGoodsList AnchorGoods);

public sealed record DiyOption(int OptionId, QuillmarGoodsList Goods);
