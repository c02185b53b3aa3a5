using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>Base of the boosters that the player aims at a tile.</summary>
public abstract class BoosterControllerBase(BaseBingoController controller)
{
    /// <summary>The booster's name in the inventory.</summary>
    public abstract string type { get; }

    protected abstract IBoosterView? boosterView { get; }

    protected BaseBingoController bingo => controller;

    protected ICardGroupView? cards => bingo.GetCardsGroupView();

    public abstract bool IsTileValid(int tierIndex, int tileIndex);

    /// <summary>
    /// Whether the cards have a tile for the booster. Only boosters that need special tiles check this; for others it is true.
    /// </summary>
    public virtual bool HasValidTiles() => true;

    /// <summary>Called when the player has clicked on a valid tile, while this booster is chosen.</summary>
    public abstract void OnTileClick(int tierIndex, int tileIndex);

    /// <summary>Called when the player has chosen the booster, before a tile is clicked.</summary>
    public virtual void OnSelected() => boosterView?.Show();

    /// <summary>Called when the booster is no longer chosen, for example because it was used or put back.</summary>
    public void OnBackClick() => boosterView?.DisableView();

    /// <summary>Called when a request has failed while the booster was chosen. The player can then aim again.</summary>
    public virtual void OnRefused() { }

    /// <summary>Ends the use of the booster: shows the whole lounge again, and how many boosters of this kind are left.</summary>
    protected void End(int balance)
    {
        bingo.DisableBoosterSelection();
        bingo.UpdateBoosterItemInventory(type, balance);
    }
}
