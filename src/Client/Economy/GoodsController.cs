namespace Kestrune.Client.Economy;

/// <summary>Brings goods into the balances.</summary>
public class GoodsController
{
    public void LoadCommonBundle() { }
}
