namespace Kestrune.Client.Messaging;

/// <summary>Promotions that lead into features.</summary>
public class BgPromotionViewFeatureBridgeController { }
