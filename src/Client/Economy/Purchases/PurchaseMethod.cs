namespace Kestrune.Client.Economy;

/// <summary>Who takes the money for a purchase.</summary>
public enum PurchaseMethod
{
    UserChoice = 0,
    DirectInternal = 1,
    DirectExternal = 2,
}
