namespace Kestrune.Client.Economy;

/// <summary>The store and its purchases.</summary>
public class StoreController
{
    public void Init() { }

    public void OnProductsRetreviedComplete() { }
}
