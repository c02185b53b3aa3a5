namespace Kestrune.Client.Features.Bingo;

/// <summary>The part of the bingo's controller that keeps how many balls and boosters the player has.</summary>
public abstract partial class BaseBingoController
{
    public virtual void UpdateBingoItems(int balance)
    {
        if (progress != null)
            progress.bingoItemsBalance = balance;
        else if (activePlan != null)
            activePlan.bingoItemsBalance = balance;
        onBingoItemCountChanged.Raise();
    }

    /// <summary>Adds balls that the player has got outside the bingo, such as those from a pack of the album.</summary>
    public virtual void AddBingoItems(int amount) => UpdateBingoItems(bingoItemsCount + amount);

    public virtual void UpdateBoosterInventory(Dictionary<string, int> inventory)
    {
        if (progress != null)
            progress.boostersInventory = inventory;
        onBoosterInventoryChanged.Raise();
    }

    public void AddBoosterItemInventory(string boosterKey, int amount) =>
        UpdateBoosterItemInventory(boosterKey, GetBoosterCount(boosterKey) + amount);

    public virtual void UpdateBoosterItemInventory(string boosterKey, int balance) =>
        UpdateBoosterInventory(new(progress?.boostersInventory ?? []) { [boosterKey] = balance });
}
