namespace Kestrune.Client.Features.Stickers;

/// <summary>Special stickers; no plan is active.</summary>
public class BgSpecialStickersController { }
