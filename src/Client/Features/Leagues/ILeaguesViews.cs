using System.Collections;

namespace Kestrune.Client.Features.Leagues;

/// <summary>The cycles of the season, side by side.</summary>
public interface ILeaguesCycleCarouselView
{
    /// <summary>Lets the prize of a cycle fly from its card to the player's balances.</summary>
    IEnumerator DeliverCycleGoodsRoutine(int cycleIndex, QuillmarGoodsList goods);
}

/// <summary>Shows the prize of the season, which the player has got already.</summary>
public interface ILeaguesSeasonRewardCollectView
{
    void Show();
}
