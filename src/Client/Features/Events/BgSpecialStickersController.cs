namespace Kestrune.Client.Features.Events;

/// <summary>Special stickers; no plan is active.</summary>
public class BgSpecialStickersController { }
