namespace Kestrune.Client.Economy;

/// <summary>The checkout of the web store.</summary>
public class AppChargeController
{
    public void Init(long userId) { }

    public bool IsProcessingPurchase() => false;
}
