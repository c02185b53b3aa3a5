namespace Kestrune.Client.Economy;

/// <summary>Who takes the money.</summary>
public enum PurchaseMethod
{
    UserChoice = 0,
    DirectInternal = 1,
    DirectExternal = 2,
}
