using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>A booster that the player aims at a tile.</summary>
public abstract class BoosterControllerBase(BaseBingoController controller)
{
    /// <summary>By which the inventory knows it.</summary>
    public abstract string type { get; }

    protected abstract IBoosterView? boosterView { get; }

    protected BaseBingoController bingo => controller;

    protected ICardGroupView? cards => bingo.GetCardsGroupView();

    public abstract bool IsTileValid(int tierIndex, int tileIndex);

    /// <summary>There is something to aim at.</summary>
    public virtual bool HasValidTiles() => true;

    /// <summary>A valid tile was clicked while this one is chosen.</summary>
    public abstract IEnumerator OnTileClick(int tierIndex, int tileIndex);

    public void OnSelected() => boosterView?.Show();

    /// <summary>It was put back.</summary>
    public virtual void OnBackClick() => boosterView?.DisableView();

    /// <summary>The server didn't take what was aimed at.</summary>
    public virtual void OnRefused() { }

    /// <summary>It was used: the rest of the lounge comes back.</summary>
    protected void End(int balance)
    {
        bingo.DisableBoosterSelection();
        bingo.UpdateBoosterItemInventory(type, balance);
    }
}
