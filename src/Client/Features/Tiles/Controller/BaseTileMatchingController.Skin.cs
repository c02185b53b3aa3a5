using System.Collections;
using static Kestrune.Client.Features.Tiles.TileMatchingTileTypes;

namespace Kestrune.Client.Features.Tiles;

/// <summary>Finds the pictures of the plan's skin, and remembers which explanations the player has seen.</summary>
public abstract partial class BaseTileMatchingController
{
    public const string SAVE_KEY_MAIN_FTUE = "TileMatching_main_ftue_shown";
    public const string SAVE_KEY_FTUE_TILE_BOOSTER = "TileMatching_booster";
    public const string SAVE_KEY_FTUE_TILE_TWIN = "TileMatching_twin";
    public const string SAVE_KEY_FTUE_TILE_MINI_JACKPOT = "TileMatching_minijackpot";
    public const string SAVE_KEY_FTUE_MATCH_THREE = "TileMatching_matchThree";

    /// <summary>In how many plans the player is shown the same explanation at most.</summary>
    private const int FTUE_SHOW_COUNT = 3;

    /// <summary>The names of the boosters' pictures, by the codes of their goods.</summary>
    protected static readonly Dictionary<string, string> BoosterNames = new()
    {
        [GoodTileMatchingBoosterHammer.CODE] = GoodTileMatchingBoosterHammer.NAME,
        [GoodTileMatchingBoosterTwin.CODE] = GoodTileMatchingBoosterTwin.NAME,
        [GoodTileMatchingBoosterPlusOne.CODE] = GoodTileMatchingBoosterPlusOne.NAME,
    };

    private const string SPRITE_TILE_ICON_PREFIX = "NC_tile_";
    private const string SPRITE_DIE_SELECTION_ICON_PREFIX = "NC_dieSelection_";

    /// <summary>
    /// Whether to show the introduction now. It needs a player in the first tier with at least one draw, or with the single tile
    /// that was drawn before the introduction was broken off.
    /// </summary>
    public bool needToShowMainFtue
    {
        get
        {
            var obstacle =
                !NeedToShowTileFtue(SAVE_KEY_MAIN_FTUE) ? "either already seen for this plan or reached the max"
                : !isFirstTier ? "not first tier"
                : mainCurrencyBalance < 1 && isTileBarEmpty ? "not enough main currency"
                : lastBarContainerTiles is [_, { isEmpty: false }, ..] ? "several tiles lie in the container"
                : isPrizeWaiting ? "a prize waits"
                : null;
            Log(obstacle == null ? "showing main ftue" : $"not showing main ftue,{obstacle}");
            return obstacle == null;
        }
    }

    public bool NeedToShowTileFtue(string key) =>
        activePlan != null && baseFeature.NeedToShowFtueByPlanId(key, FTUE_SHOW_COUNT, activePlan.id);

    public void SaveFtueShownKey(string key)
    {
        if (activePlan != null)
            baseFeature.SaveFtuePlanID(key, activePlan.id);
    }

    public void OnMainFtueFinish() => SaveFtueShownKey(SAVE_KEY_MAIN_FTUE);

    public void ResetMainFtueSaveKey() => baseFeature.SaveStringValue(SAVE_KEY_MAIN_FTUE, "");

    public void ResetNewTileFtues()
    {
        foreach (
            var key in (string[])[SAVE_KEY_FTUE_TILE_BOOSTER, SAVE_KEY_FTUE_TILE_TWIN, SAVE_KEY_FTUE_TILE_MINI_JACKPOT]
        )
            baseFeature.SaveStringValue(key, "");
    }

    public void ResetMatchThreeFtue() => baseFeature.SaveStringValue(SAVE_KEY_FTUE_MATCH_THREE, "");

    public void ResetAllFtues()
    {
        ResetMainFtueSaveKey();
        ResetNewTileFtues();
        ResetMatchThreeFtue();
    }

    /// <summary>Finds the picture of a tile; null for a free place.</summary>
    public Sprite? GetTileSprite(TileMatchingTileModel tile) =>
        tile.tileType switch
        {
            TILE_TYPE_EMPTY => null,
            TILE_TYPE_FRUIT => FindSprite($"{SPRITE_TILE_ICON_PREFIX}{tile.tileType}_{tile.id}"),
            _ => FindSprite(SPRITE_TILE_ICON_PREFIX + tile.tileType),
        };

    /// <param name="index">The index of the die: 0 for the one that shows a 1, 5 for a 6.</param>
    public Sprite? GetDieSelectionIconSprite(int index) => FindSprite($"{SPRITE_DIE_SELECTION_ICON_PREFIX}{index}");

    /// <summary>Finds the picture of a booster by the code of its good.</summary>
    public virtual Sprite? GetBoosterSprite(string goodCode) =>
        BoosterNames.TryGetValue(goodCode, out var name) ? FindSprite(name) : null;

    public Sprite? GetCurrentProgressBoosterSprite() =>
        GetBoosterSprite(currentProgressBooster?.Goods.FirstOrDefault()?.TypeCode ?? "");

    private IEnumerator TryShowNewTileFtue(TileMatchingTileModel tile)
    {
        var key = tile.tileType switch
        {
            TILE_TYPE_TWINS => SAVE_KEY_FTUE_TILE_TWIN,
            TILE_TYPE_BOOSTERS => SAVE_KEY_FTUE_TILE_BOOSTER,
            TILE_TYPE_MINIJACKPOT => SAVE_KEY_FTUE_TILE_MINI_JACKPOT,
            _ => null,
        };
        if (key == null || GetSubView<ITileMatchingNewTileFtueView>() is not { } guide || !NeedToShowTileFtue(key))
            yield break;
        yield return guide.ShowFtue(tile);
        SaveFtueShownKey(key);
    }

    private IEnumerator TryShowMatchThreeFtue()
    {
        if (
            GetSubView<ITileMatchingMatchThreeFtueView>() is not { } guide
            || !NeedToShowTileFtue(SAVE_KEY_FTUE_MATCH_THREE)
        )
            yield break;
        yield return guide.ShowFtue();
        SaveFtueShownKey(SAVE_KEY_FTUE_MATCH_THREE);
    }
}
