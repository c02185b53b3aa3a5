namespace Kestrune.Client.Features.Bingo;

/// <summary>Pictures by their names in the skin, and what the player is shown once.</summary>
public abstract partial class BaseBingoController
{
    /// <summary>Before the name of a guide, where it is kept that the player has seen it.</summary>
    public const string FTUE_BOOSTER = "bingo ftue booster ";

    public const string FTUE_NAME_DUPLICATION = "duplicate";
    public const string FTUE_NAME_ICE_TILE = "iceTile";
    public const string FTUE_NAME_PLUS_ONE = "plusOne";
    public const string FTUE_NAME_BOMB_TILE = "bombTile";

    private const string TileColors = "tileColor_";

    public virtual Sprite? GetBoosterSprite(string? boosterName) => GetSprite(GoodBingoBooster.NAME + boosterName);

    /// <summary>What the bar pays.</summary>
    public Sprite? GetCurrentBoosterSprite() => GetBoosterSprite(currentBarBooster);

    public Sprite? GetNextBoosterSprite() => GetBoosterSprite(nextBarBooster);

    /// <summary>What the skin doesn't draw looks as it does everywhere.</summary>
    public virtual Sprite? GetGoodsSprite(QuillmarGoodsList goods)
    {
        var key = goods.ResolveGoodsAssetKey();
        var (shipped, usual) = (BgAssetsCollection.shipped, $"good-{key}");
        return skin?.sprites.ContainsKey(key) != true && shipped.Pictures.Has(usual)
            ? shipped.Sprite(usual)
            : GetSprite(key);
    }

    /// <summary>One of the colours in which balls are drawn.</summary>
    public Sprite? GetCannonTileSprite(int index) => GetSprite($"{TileColors}{index}");

    public int GetCannonTileSpritesAmount() =>
        skin?.sprites.Keys.Count(name => name.StartsWith(TileColors, StringComparison.Ordinal)) ?? 0;

    public Sprite? GetBombSprite(int id) => GetSprite($"bomb_{id}");

    public Sprite? GetSprite(string key)
    {
        if (skin?.sprites.GetValueOrDefault(key) is { } sprite)
            return sprite;
        QuillmarLogger.Error($"{GetType().Name}: GetSprite: skin does not contain {key}");
        return null;
    }

    /// <summary>The player has seen how it goes.</summary>
    public void EndFtue()
    {
        // Listeners still hold back what the guide gives.
        onMainFtueClose.Raise();
        if (progress != null)
            progress.completedFtue = true;
        comms.SendFtueEndCommand();
    }

    public void OnFtueCompletedMessageReceived(bool isCompleted) { }

    public bool IsLocalFtueComplete(string key) => baseFeature.LoadKeyValue(key);

    public void SetLocalFTUEState(string key, bool isComplete) => baseFeature.SaveKeyValue(key, isComplete);

    /// <returns>What has become of interest and was never explained; empty for nothing.</returns>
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

    private bool IsNew(string ftue) => !IsLocalFtueComplete(FTUE_BOOSTER + ftue);
}
