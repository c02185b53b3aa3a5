using System.Collections;

namespace Kestrune.Client.Features.MiniGame;

/// <summary>The chests of a stage.</summary>
public interface IMiniGamePrizeBoxes
{
    /// <summary>Opens the chosen one, then the others, and lets what was won fly to the prizes.</summary>
    IEnumerator OpenBoxes();
}

/// <summary>The way from stage to stage.</summary>
public interface IMiniGameStages
{
    /// <summary>The player walks on, stage by stage.</summary>
    IEnumerator MoveAvatar(int steps);
}

/// <summary>What was won is shown, and flies to where it is counted.</summary>
public interface IMiniGameCollectView
{
    IEnumerator CollectionRoutine(QuillmarGoodsList goods);
}
