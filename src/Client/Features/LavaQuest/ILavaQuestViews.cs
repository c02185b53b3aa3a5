using System.Collections;

namespace Kestrune.Client.Features.LavaQuest;

/// <summary>The stones, and who stands on them.</summary>
public interface ILavaQuestBoardView
{
    /// <summary>Plays what has happened since the player looked last.</summary>
    IEnumerator MovementRoutine();

    void DisableContainer();
}

/// <summary>Says how far the player is, and how many are left.</summary>
public interface ILavaQuestMainBannerView
{
    void DisableContainer();
}

/// <summary>Shows what the player has won.</summary>
public interface ILavaQuestWinScreenView
{
    void Show();

    /// <summary>Lets it fly to where it is counted.</summary>
    IEnumerator CollectionRoutine(OwedGoods prize, QuillmarGoodsList goods);
}

/// <summary>Says that the player fell, and lets him try again.</summary>
public interface ILavaLosingScreenView
{
    void Show();
}

/// <summary>Asks after a lost game whether the player gives up.</summary>
public interface ILavaQuestEndGameView
{
    /// <summary>He has bought himself back.</summary>
    void OnRevive();
}
