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

/// <summary>Shows what the player has won.</summary>
public interface ILavaQuestWinScreenView
{
    void Show();

    /// <summary>Lets the prize fly to where it is counted.</summary>
    IEnumerator CollectionRoutine(OwedGoods prize, QuillmarGoodsList goods);
}

/// <summary>Tells the player of the fall, and offers another attempt.</summary>
public interface ILavaLosingScreenView
{
    void Show();
}

/// <summary>Asks after a lost game whether the player pays or gives up.</summary>
public interface ILavaQuestEndGameView
{
    /// <summary>Called when the player has paid and stays in the quest.</summary>
    void OnRevive();
}
