namespace Kestrune.Client.Economy;

/// <summary>A package of coins in the store.</summary>
public class CashierItem
{
    public int id { get; set; }

    /// <summary>The package's name at whoever takes the money; empty when it can't be bought.</summary>
    public string externalId { get; set; } = "";

    public long coins { get; set; }

    /// <summary>In dollars.</summary>
    public float price { get; set; }
}
