using System.Collections;

namespace Kestrune.Client.Features.LavaQuest;

/// <summary>The stones over the lava, and the competitors on them.</summary>
public interface ILavaQuestBoardView
{
    /// <summary>Shows the jumps or the fall since the player's last visit.</summary>
    IEnumerator MovementRoutine();

    void DisableContainer();
}

/// <summary>Shows how many games the player has won, and how many competitors are left.</summary>
public interface ILavaQuestMainBannerView
{
    void DisableContainer();
}

/// <summary>Shows the prize that the player has won in the lava quest.</summary>
public interface ILavaQuestWinScreenView
{
    void Show();

    /// <summary>Lets the prize fly to the player's balances.</summary>
    IEnumerator CollectionRoutine(OwedGoods prize, QuillmarGoodsList goods);
}

/// <summary>Tells the player of their fall into the lava, and offers another attempt.</summary>
public interface ILavaLosingScreenView
{
    void Show();
}

/// <summary>Asks after a lost game whether the player pays to stay in the lava quest, or gives up.</summary>
public interface ILavaQuestEndGameView
{
    /// <summary>Called when the player has paid and stays in the quest.</summary>
    void OnRevive();
}
