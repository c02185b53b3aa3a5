namespace Kestrune.Client.Features.Crafting;

/// <summary>The village builder; no plan is active.</summary>
public class BgCraftingController { }
