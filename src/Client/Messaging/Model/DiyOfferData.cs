namespace Kestrune.Client.Messaging;

/// <summary>A bundle that the player puts together himself.</summary>
/// <param name="NumOptionsToChoose">How many of the options belong to it.</param>
/// <param name="Options">What he can choose from.</param>
public sealed record DiyOfferData(int NumOptionsToChoose, List<DiyOption> Options);

public sealed record DiyOption(int OptionId, QuillmarGoodsList Goods);
