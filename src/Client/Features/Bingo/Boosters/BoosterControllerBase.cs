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

    /// <summary>Whether there is a tile for the booster.</summary>
    public virtual bool HasValidTiles() => true;

    /// <summary>Called when the player has clicked on a valid tile, while this booster is chosen.</summary>
    public abstract IEnumerator OnTileClick(int tierIndex, int tileIndex);

    public void OnSelected() => boosterView?.Show();

    /// <summary>Called when the player has put the booster back.</summary>
    public virtual void OnBackClick() => boosterView?.DisableView();

    /// <summary>Called when the server has refused to use the booster.</summary>
    public virtual void OnRefused() { }

    /// <summary>Called when the booster was used: shows the whole lounge again, and how many are left.</summary>
    protected void End(int balance)
    {
        bingo.DisableBoosterSelection();
        bingo.UpdateBoosterItemInventory(type, balance);
    }
}
