namespace Kestrune.Client.Features.Bingo;

/// <summary>The part of the bingo's controller that knows what was explained to the player.</summary>
public abstract partial class BaseBingoController
{
    /// <summary>The beginning of the keys that store which explanations the player has seen.</summary>
    public const string FTUE_BOOSTER = "bingo ftue booster ";
    public const string FTUE_NAME_DUPLICATION = "duplicate";
    public const string FTUE_NAME_ICE_TILE = "iceTile";
    public const string FTUE_NAME_PLUS_ONE = "plusOne";
    public const string FTUE_NAME_BOMB_TILE = "bombTile";

    /// <summary>Called when the player has seen the introduction.</summary>
    public void EndFtue()
    {
        onMainFtueClose.Raise();
        if (progress != null)
            progress.completedFtue = true;
        comms.SendFtueEndCommand();
    }

    /// <summary>
    /// Called when the server has noted that the player has seen the introduction. Does nothing, since nobody waits for it.
    /// </summary>
    public void OnFtueCompletedMessageReceived(bool isCompleted) { }

    public bool IsLocalFtueComplete(string key) => baseFeature.LoadKeyValue(key);

    public void SetLocalFTUEState(string key, bool isComplete) => baseFeature.SaveKeyValue(key, isComplete);

    /// <returns>
    /// The name of the next thing that the player has met and that wasn't explained yet; empty when there is none.
    /// </returns>
    public string GetBoosterFtue()
    {
        if (duplicationBarPoints > 0 && IsNew(FTUE_NAME_DUPLICATION))
            return FTUE_NAME_DUPLICATION;
        if (HasBlockedTiles() && IsNew(FTUE_NAME_ICE_TILE))
            return FTUE_NAME_ICE_TILE;
        foreach (var booster in boosterControllers)
            if (GetBoosterCount(booster.type) > 0 && booster.HasValidTiles() && IsNew(booster.type))
                return booster.type;
        if (HasStarTiles() && IsNew(FTUE_NAME_PLUS_ONE))
            return FTUE_NAME_PLUS_ONE;
        return HasBombedTiles() && IsNew(FTUE_NAME_BOMB_TILE) ? FTUE_NAME_BOMB_TILE : "";
    }

    /// <summary>Explains a booster of which the player has none, before the first offer of it.</summary>
    /// <returns>False when the player knows the booster.</returns>
    private bool TryExplain(string booster)
    {
        if (!IsNew(booster) || GetSubView<BingoBoosterFTUEView>()?.EnableFtueContainer(booster) != true)
            return false;
        SetLocalFTUEState(FTUE_BOOSTER + booster, true);
        return true;
    }

    private bool IsNew(string ftue) => !IsLocalFtueComplete(FTUE_BOOSTER + ftue);
}
